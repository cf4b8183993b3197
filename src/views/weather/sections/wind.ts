import { clamp, remap } from '@/helpers/numbers';
import { DAY } from '@/helpers/time';
import type { WeatherDetail } from '@/lakes/weather';
import { windSlots, type WindSlot } from '@/lakes/wind';
import type { WindBar } from '@/views/charts/WindBars';
import { timeAt, type TimeScale } from '@/views/timeline/timeScale';
import { isKnown } from '../hourly';
import type { WeatherHour } from '../WeatherVM';

// The wind in mph. Lengths are in points.

export const MAX_WIND_BAR_HEIGHT = 60;
const MIN_WIND_BAR_HEIGHT = 2;
const MAX_WIND_SCALE_SPEED = 30;
export const BAR_WIDTH = 5;
const BAR_GAP = 1;

/** As many slots as there is room for bars. */
export function slotsOf({ min, max, width }: TimeScale, hours: readonly WeatherHour[]): (WindSlot | null)[] {
  const days = Math.max(1, Math.round((max - min) / DAY));
  const perDay = Math.max(1, Math.floor((width / days + BAR_GAP) / (BAR_WIDTH + BAR_GAP)));
  return windSlots(
    hours.map(({ weather }) => weather),
    perDay * days,
  );
}

const heightOf = (speed: number) =>
  Math.max(MIN_WIND_BAR_HEIGHT, remap(speed, 0, MAX_WIND_SCALE_SPEED, 0, MAX_WIND_BAR_HEIGHT));

export const barsOf = (scale: TimeScale, slots: readonly (WindSlot | null)[], now: number): (WindBar | null)[] =>
  slots.map((slot, index) => {
    const x = (index / slots.length) * scale.width;
    return slot && { x, height: heightOf(slot.speed), gustHeight: heightOf(slot.gust), isPast: timeAt(scale, x) < now };
  });

export const windAxis = {
  unit: 'mph',
  marks: [5, 10, 15, 20, 25, 30].map((speed) => ({
    at: MAX_WIND_BAR_HEIGHT - heightOf(speed),
    text: `${speed}`,
  })),
};

const CALM = 1.5;

/** "NW 12 / Gust 18". The slot tells how strong it is, the hour where it comes from. */
export function windText(slot: WindSlot | null, weather: WeatherDetail | null) {
  if (!slot || !isKnown(weather?.windSpeed)) return '--';
  if (slot.speed < CALM) return 'Calm';
  const from = weather.windDirection ? `${weather.windDirection} ` : '';
  return `${from}${Math.round(slot.speed)} / Gust ${Math.round(slot.gust)}`;
}

/** Gusts that differ by no more are one peak. */
const TOLERANCE = 0.25;
/** Peaks of one day that are closer are one cluster, with one label. */
const CLUSTER = 68;
const LABEL_SPACING = 54;
const LABELS_PER_DAY = 3;

interface Peak {
  x: number;
  speed: number;
  gust: number;
  /** How far it rises above what lies beside it. */
  prominence: number;
}

const hasGust = ({ gust, speed }: Peak) => gust > speed;

/** The order of peaks, the most telling first. */
export const compareWindPeakCandidates = (first: Peak, second: Peak) =>
  Number(hasGust(second)) - Number(hasGust(first)) ||
  second.gust - first.gust ||
  first.speed - second.speed ||
  second.prominence - first.prominence ||
  first.x - second.x;

/** Where the gusts are stronger than before and after, even if they stay so for a while. */
function peaksOf(scale: TimeScale, slots: readonly (WindSlot | null)[]): Peak[] {
  const peaks: Peak[] = [];
  const gustAt = (index: number) => slots[index]?.gust ?? -Infinity;
  for (let start = 0, end; start < slots.length; start = end + 1) {
    const gust = gustAt(start);
    end = start;
    while (Math.abs(gustAt(end + 1) - gust) <= TOLERANCE) end++;
    const [before, after] = [gustAt(start - 1), gustAt(end + 1)];
    if (gust < Math.max(before, after) || gust === Math.min(before, after)) continue;
    const best = slots
      .slice(start, end + 1)
      .map((slot, index) => ({ ...slot!, index: start + index }))
      .reduce((top, slot) => (slot.gust > top.gust || (slot.gust === top.gust && slot.speed > top.speed) ? slot : top));
    peaks.push({
      x: ((best.index + 0.5) / slots.length) * scale.width,
      speed: Math.round(best.speed),
      gust: Math.round(best.gust),
      prominence: gust - Math.max(0, before, after),
    });
  }
  return peaks;
}

/** The gusts worth a label, from left to right. `dayOf` tells which day a place belongs to. */
export function gustLabels(scale: TimeScale, slots: readonly (WindSlot | null)[], dayOf: (x: number) => number) {
  const clusters: Peak[][] = [];
  for (const peak of peaksOf(scale, slots)) {
    const last = clusters.at(-1)?.at(-1);
    if (last && dayOf(last.x) === dayOf(peak.x) && peak.x - last.x < CLUSTER) clusters.at(-1)!.push(peak);
    else clusters.push([peak]);
  }
  const candidates = clusters
    .map((cluster) => cluster.sort(compareWindPeakCandidates)[0]!)
    .filter(hasGust)
    .sort(compareWindPeakCandidates);
  const labels: Peak[] = [];
  const countOfDay = new Map<number, number>();
  for (const peak of candidates) {
    const day = dayOf(peak.x);
    const count = countOfDay.get(day) ?? 0;
    if (count >= LABELS_PER_DAY) continue;
    countOfDay.set(day, count + 1);
    if (labels.every(({ x }) => Math.abs(x - peak.x) >= LABEL_SPACING)) labels.push(peak);
  }
  return labels
    .sort((first, second) => first.x - second.x)
    .map(({ x, gust }) => ({ x, text: `Gust ${gust}`, y: MAX_WIND_BAR_HEIGHT - heightOf(gust) }));
}

const ARROWS_PER_DAY = 12;

/** The tip, the wings and the notch of an arrow that points up, around its middle. */
const arrow = [
  [0, -8],
  [6.5, 7],
  [0, 4],
  [-6.5, 7],
] as const;

/** Arrows that show where the wind blows to, the larger the stronger. Their middles lie at the height `y`. */
export function arrowsPath(scale: TimeScale, hours: readonly WeatherHour[], y: number) {
  const count = Math.max(ARROWS_PER_DAY, Math.round((hours.length / 24) * ARROWS_PER_DAY));
  const arrows = Array.from({ length: count }, (_, index) => {
    const share = (index + 0.5) / count;
    const weather = hours[clamp(Math.floor(share * hours.length), 0, hours.length - 1)]?.weather;
    if (weather?.windDirectionDegrees === undefined) return '';
    const angle = ((weather.windDirectionDegrees + 180) * Math.PI) / 180;
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    const size = remap(weather.windSpeed ?? 0, 2, 20, 0.5, 1.2);
    const points = arrow.map(([right, down]) => [
      (share * scale.width + size * (right * cos - down * sin)).toFixed(1),
      (y + size * (right * sin + down * cos)).toFixed(1),
    ]);
    return `M${points.map((point) => point.join(' ')).join('L')}Z`;
  });
  return arrows.join('');
}
