import { clamp, remap } from '@/helpers/numbers';
import type { WeatherDay } from '@/lakes/weather';
import { colorAt, interpolateGraphSelectionY, type ColorRamp, type Curve } from '@/views/charts/curves';
import { xOf, type TimeScale } from '@/views/timeline/timeScale';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';
import { isKnown } from '../hourly';
import type { WeatherHour } from '../WeatherVM';

// The temperature in °F. Lengths are in points.

export const temperatureColors: ColorRamp = {
  colors: [
    '#41258b',
    '#495cdc',
    '#1e6dee',
    '#0f86fc',
    '#5ac9f6',
    '#65d4ce',
    '#acd174',
    '#fec200',
    '#ff6318',
    '#d52a22',
    '#951208',
  ],
  min: -30,
  max: 130,
};
export const getColorForTemperature = (temperature: number) => colorAt(temperatureColors, temperature);

export interface Range {
  min: number;
  max: number;
}

/** Where nothing is known yet. */
const DEFAULT_TEMPERATURE = 60;

/** Reaches beyond all periods of the days, to full fives. */
export function temperatureRange(days: readonly WeatherDay[]): Range {
  const known = days
    .flatMap(({ weatherBlocks }) => weatherBlocks.map(({ weather }) => weather?.temperature))
    .filter(isKnown);
  const temperatures = known.length ? known : [DEFAULT_TEMPERATURE];
  return {
    min: 5 * Math.round((Math.min(...temperatures) - 5) / 5) - 5,
    max: 5 * Math.round((Math.max(...temperatures) + 5) / 5) + 5,
  };
}

const MAX_LINES = 6;

/** The smallest full step that needs no more lines than there is room for. */
export function temperatureLines({ min, max }: Range): number[] {
  const linesOf = (step: number) => {
    const first = Math.ceil(min / step);
    return Array.from({ length: Math.floor(max / step) - first + 1 }, (_, index) => (first + index) * step);
  };
  const step = [5, 10, 15, 20, 25].find((candidate) => linesOf(candidate).length <= MAX_LINES) ?? 30;
  return linesOf(step);
}

export const yOfTemperature = ({ min, max }: Range, temperature: number) =>
  remap(temperature, max, min, 0, GRAPH_HEIGHT);

export interface Extreme {
  kind: 'high' | 'low';
  temperature: number;
  x: number;
  y: number;
  /** The hour that it stands for. */
  timestamp: number;
}

/** The radius of a mark: it stays whole on the plot. */
const RADIUS = 12;
/** Marks that come closer than this, across and up or down, would hide each other. */
const ROOM = { x: 36, y: 26.4 };

interface Entry {
  timestamp: number;
  temperature: number;
}
type Run = [first: number, last: number];

/** The stretches of neighbours that all pass a test. */
function runsWhere(entries: readonly Entry[], test: (entry: Entry) => boolean): Run[] {
  const runs: Run[] = [];
  entries.forEach((entry, index) => {
    if (!test(entry)) return;
    const last = runs.at(-1);
    if (last?.[1] === index - 1) last[1] = index;
    else runs.push([index, index]);
  });
  return runs;
}

/** The hours at which a day is at its warmest, as a reader of whole degrees sees it: the last ones. */
function highRun(entries: readonly Entry[], high: number): Run {
  return runsWhere(entries, ({ temperature }) => Math.round(temperature) === Math.round(high)).at(-1)!;
}

/** The longest time at which it is at its coldest, and the hours around it that read the same. */
function lowRun(entries: readonly Entry[], low: number): Run {
  const length = ([first, last]: Run) => last - first;
  const exact = runsWhere(entries, ({ temperature }) => temperature === low).reduce((best, run) =>
    length(run) >= length(best) ? run : best,
  );
  const readsTheSame = runsWhere(entries, ({ temperature }) => Math.round(temperature) === Math.round(low));
  return readsTheSame.find(([first, last]) => first <= exact[0] && exact[1] <= last)!;
}

/** The high and the low of each day, each where it lies on the curve. */
function extremesOf(scale: TimeScale, curve: Curve, days: readonly WeatherHour[][]): Extreme[] {
  return days.flatMap((hours) => {
    const entries = hours.flatMap(({ timestamp, weather }) =>
      isKnown(weather?.temperature) ? [{ timestamp, temperature: weather.temperature }] : [],
    );
    if (!entries.length) return [];
    const temperatures = entries.map(({ temperature }) => temperature);
    const mark = (kind: Extreme['kind'], temperature: number, [first, last]: Run): Extreme => {
      const middle = (xOf(scale, entries[first]!.timestamp) + xOf(scale, entries[last]!.timestamp)) / 2;
      const x = clamp(middle, RADIUS, scale.width - RADIUS);
      const y = clamp(interpolateGraphSelectionY(curve, x, 0), RADIUS, GRAPH_HEIGHT - RADIUS);
      return { kind, temperature, x, y, timestamp: entries[Math.floor((first + last) / 2)]!.timestamp };
    };
    const [high, low] = [Math.max(...temperatures), Math.min(...temperatures)];
    return [mark('high', high, highRun(entries, high)), mark('low', low, lowRun(entries, low))];
  });
}

/** Two marks that hide each other and say the same. */
const collide = (first: Extreme, second: Extreme) =>
  Math.abs(first.x - second.x) <= ROOM.x &&
  Math.abs(first.y - second.y) <= ROOM.y &&
  ((first.kind === 'low' && second.kind === 'low') ||
    Math.abs(Math.round(first.temperature) - Math.round(second.temperature)) <= 1);

/** Of two, what matters more: the low, what is still to come, the more extreme, the later. */
function preferred(kept: Extreme, next: Extreme, now: number) {
  if (kept.kind !== next.kind) return kept.kind === 'low' ? kept : next;
  const [isOver, isNextOver] = [kept.timestamp < now, next.timestamp < now];
  if (isOver !== isNextOver) return isOver ? next : kept;
  if (kept.temperature === next.temperature) return kept.x >= next.x ? kept : next;
  return kept.temperature < next.temperature === (kept.kind === 'low') ? kept : next;
}

/** The extremes of the days, as far as there is room for them. */
export function dayExtremes(scale: TimeScale, curve: Curve, days: readonly WeatherHour[][], now: number): Extreme[] {
  const kept: Extreme[] = [];
  for (const extreme of extremesOf(scale, curve, days).sort((first, second) => first.x - second.x)) {
    const index = kept.findLastIndex((other) => collide(other, extreme));
    if (index < 0) kept.push(extreme);
    else kept[index] = preferred(kept[index]!, extreme, now);
  }
  return kept;
}
