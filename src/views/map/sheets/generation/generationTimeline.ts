import { DateTime } from 'luxon';
import { HOUR, MINUTE } from '@/helpers/time';
import type { GenerationTimelinePoint, TimelineRange } from '@/lakes/generationSchedule';
import type { MapColors } from '@/theme/palettes';
import type { HourMark, TimeScale } from '@/views/timeline/timeScale';

// What the timelines of the dams show. Times are in milliseconds since the epoch.

export const createScale = ({ min, max }: TimelineRange, zone: string, isTablet: boolean): TimeScale => ({
  min,
  max,
  zone,
  width: ((max - min) / HOUR) * (isTablet ? 35 : 30),
});

/** A time during which the same number of generators runs. */
export interface GeneratorBlock {
  start: number;
  end: number;
  generators: number;
  isOrMore: boolean;
  isMissing: boolean;
}

/** Each point lasts until the next one, the last for an hour; equal neighbours are one block. */
export function generatorBlocks(
  points: readonly GenerationTimelinePoint[],
  { min, max }: TimelineRange,
): GeneratorBlock[] {
  const blocks: GeneratorBlock[] = [];
  points.forEach(({ timestamp, generators, isOrMore, isDataMissing: isMissing }, index) => {
    const start = Math.max(timestamp, min);
    const end = Math.min(points[index + 1]?.timestamp ?? timestamp + HOUR, max);
    if (end <= start) return;
    const previous = blocks.at(-1);
    if (previous?.generators === generators && previous.isMissing === isMissing) previous.end = end;
    else blocks.push({ start, end, generators, isOrMore, isMissing });
  });
  return blocks;
}

/** The block at a time. Whoever is beyond the ends gets the nearest one. */
export function blockIndexAt(starts: readonly number[], time: number) {
  'worklet';
  let index = starts.length - 1;
  while (index > 0 && starts[index]! > time) index--;
  return index;
}

/** More than four generators count as four. */
const generatorColors = [
  'generationReleasesZero',
  'generationReleasesOne',
  'generationReleasesTwo',
  'generationReleasesThree',
  'generationReleasesFour',
] as const;
export const getGeneratorColor = (generators: number, colors: MapColors) =>
  colors[generatorColors[Math.min(generators, 4)] ?? 'generationReleasesZero'];

/** "Mon 3 PM". `today` is the start of the day that goes by that name. */
export function formatTimeLabel(time: number, zone: string, today: number | null) {
  const moment = DateTime.fromMillis(time, { zone });
  const isToday = moment.startOf('day').toMillis() === today;
  return `${isToday ? 'Today' : moment.toFormat('ccc')} ${moment.toFormat('h a')}`;
}

/** Every third full hour. */
export function hourTicks({ min, max, zone }: TimeScale): HourMark[] {
  const ticks: HourMark[] = [];
  let time = DateTime.fromMillis(min, { zone }).startOf('hour').toMillis();
  if (time < min) time += HOUR;
  for (; time <= max; time += 3 * HOUR) {
    ticks.push({ time, text: DateTime.fromMillis(time, { zone }).toFormat('ha') });
  }
  return ticks;
}

/** A line that stood at now leaves it later than another one comes back. */
export function isAtNow(time: number, now: number, wasAtNow: boolean) {
  'worklet';
  return Math.abs(time - now) < (wasAtNow ? 12 : 8) * MINUTE;
}

/** One turn of the generator's picture, in milliseconds; none while it stands still. */
export const turnTime = (generators: number) =>
  [null, 10_000, 7500, 5000][generators] ?? (generators > 3 ? 1200 : null);
