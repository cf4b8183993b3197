import { clamp, remap } from '@/helpers/numbers';
import type { WeatherDay } from '@/lakes/weather';
import type { ValueOf } from '@/types';
import { xOf, type TimeScale } from '@/views/timeline/timeScale';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';
import { isKnown } from '../hourly';
import type { WeatherHour } from '../WeatherVM';
import type { Range } from './temperature';

// The pressure in inHg. Lengths are in points.

export const PressureChange = { Up: 1, Down: 2, None: 3 } as const;
export type PressureChange = ValueOf<typeof PressureChange>;

/** A run in which the pressure changes by no more is steady. */
const TREND = 0.1;
const STEP = 0.5;

/** A time over which the pressure moves one way, from its first reading to its last. */
export interface PressureTrend {
  change: PressureChange;
  points: { timestamp: number; pressure: number }[];
}

/** Cuts the readings into runs that meet at their ends. Steady ones next to each other are one. */
export function pressureTrends(hours: readonly WeatherHour[]): PressureTrend[] {
  const points = hours.flatMap(({ timestamp, weather }) =>
    isKnown(weather?.pressure) ? [{ timestamp, pressure: weather.pressure }] : [],
  );
  const runs: PressureTrend[] = [];
  points.forEach((point, index) => {
    const previous = points[index - 1];
    if (!previous) return;
    const direction = Math.sign(point.pressure - previous.pressure);
    const change = direction > 0 ? PressureChange.Up : direction < 0 ? PressureChange.Down : PressureChange.None;
    const run = runs.at(-1);
    if (run?.change === change && change !== PressureChange.None) run.points.push(point);
    else runs.push({ change, points: [previous, point] });
  });

  const trends: PressureTrend[] = [];
  for (const run of runs) {
    const isTrend = Math.abs(run.points.at(-1)!.pressure - run.points[0]!.pressure) > TREND;
    const last = trends.at(-1);
    if (isTrend) trends.push(run);
    else if (last?.change === PressureChange.None) last.points.push(...run.points.slice(1));
    else trends.push({ change: PressureChange.None, points: run.points });
  }
  return trends;
}

/** Half an inch beyond all periods of the days. */
export function pressureRange(days: readonly WeatherDay[]): Range {
  const known = days
    .flatMap(({ weatherBlocks }) => weatherBlocks.map(({ weather }) => weather?.pressure))
    .filter(isKnown);
  const pressures = known.length ? known : [0, 1];
  return {
    min: Math.round((Math.min(...pressures) - 0.25) / STEP) * STEP - STEP,
    max: Math.round((Math.max(...pressures) + 0.25) / STEP) * STEP + STEP,
  };
}

export const pressureLines = ({ min, max }: Range) =>
  Array.from({ length: Math.floor(1 + (max - min) / STEP) }, (_, index) => min + index * STEP);

export const yOfPressure = ({ min, max }: Range, pressure: number) => remap(pressure, max, min, 0, GRAPH_HEIGHT);

export const LABEL_HEIGHT = 14;
export const LABEL_WIDTH = 54;
const LABEL_GAP = 4;

/** By how much the pressure changes, above a rise and below a fall. */
export function trendLabel(scale: TimeScale, range: Range, { change, points }: PressureTrend) {
  const [first, last] = [points[0]!, points.at(-1)!];
  const ys = [first, last].map(({ pressure }) => yOfPressure(range, pressure));
  const isRise = change === PressureChange.Up;
  const by = Math.round(Math.abs(last.pressure - first.pressure) * 100) / 100;
  const middle = (xOf(scale, first.timestamp) + xOf(scale, last.timestamp)) / 2;
  return {
    text: `${isRise ? '+' : '-'}${by.toFixed(2)}`,
    x: clamp(middle, LABEL_WIDTH / 2, scale.width - LABEL_WIDTH / 2),
    top: isRise
      ? Math.max(0, Math.min(...ys) - LABEL_HEIGHT - LABEL_GAP)
      : Math.min(GRAPH_HEIGHT - LABEL_HEIGHT, Math.max(...ys) + LABEL_GAP),
  };
}
