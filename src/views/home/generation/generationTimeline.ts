import { DateTime } from 'luxon';
import type { GenerationTimelinePoint, TimelineRange } from '@/lakes/generationSchedule';
import type { Location } from '@/lakes/Lake';
import { sunTimes } from '@/lakes/SolarEvent';
import type { MapColors } from '@/theme/palettes';
import { getWeekdayText } from '@/views/map/scrubber/timelineMarks';

// What the timelines of the dams show. Times are in milliseconds since the epoch; lengths, in points, count from the
// start of the timeline.

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

export interface Timeline extends TimelineRange {
  zone: string;
  hourSize: number;
  contentWidth: number;
}

export const createTimeline = ({ min, max }: TimelineRange, zone: string, isTablet: boolean): Timeline => {
  const hourSize = isTablet ? 35 : 30;
  return { min, max, zone, hourSize, contentWidth: ((max - min) / HOUR) * hourSize };
};

export const xOf = ({ min, hourSize }: Timeline, time: number) => ((time - min) / HOUR) * hourSize;

export function timeAt({ min, hourSize }: Timeline, x: number) {
  'worklet';
  return min + (x / hourSize) * HOUR;
}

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

export interface Mark {
  x: number;
  text: string;
}

/** Every third full hour. */
export function hourTicks(timeline: Timeline): Mark[] {
  const { min, max, zone } = timeline;
  const ticks: Mark[] = [];
  let hour = DateTime.fromMillis(min, { zone }).startOf('hour').toMillis();
  if (hour < min) hour += HOUR;
  for (; hour <= max; hour += 3 * HOUR) {
    ticks.push({ x: xOf(timeline, hour), text: DateTime.fromMillis(hour, { zone }).toFormat('ha') });
  }
  return ticks;
}

/** The days that begin before the last one. `today` is the start of the day that goes by that name. */
export function dayLabels(timeline: Timeline, today: number | null): (Mark & { weekday: string })[] {
  const { min, max, zone } = timeline;
  const last = DateTime.fromMillis(max, { zone }).startOf('day');
  const labels = [];
  for (let day = DateTime.fromMillis(min, { zone }).startOf('day'); day < last; day = day.plus({ days: 1 })) {
    const reference = today === null ? day : DateTime.fromMillis(today, { zone });
    labels.push({
      x: xOf(timeline, day.toMillis()) + 6,
      text: day.toFormat('MMM d'),
      weekday: getWeekdayText(day, reference, today !== null),
    });
  }
  return labels;
}

export interface Night {
  x: number;
  width: number;
  /** The share of the night during which it gets dark, and light again. */
  twilight: number;
}

/** From dusk to dawn; the first and the last night may reach beyond the ends. Far north some days have neither. */
export function nights(timeline: Timeline, location: Location): Night[] {
  const { min, max, hourSize, zone } = timeline;
  const noon = DateTime.fromMillis(min, { zone }).startOf('day').toMillis() + DAY / 2;
  const found: Night[] = [];
  for (let day = noon - DAY; day < max; day += DAY) {
    const { dusk } = sunTimes(location, day);
    const { dawn } = sunTimes(location, day + DAY);
    if (!(dawn > dusk && dawn > min && dusk < max)) continue;
    const x = xOf(timeline, dusk);
    const width = xOf(timeline, dawn) - x;
    found.push({ x, width, twilight: Math.min(hourSize / width, 0.5) });
  }
  return found;
}

/** A line that stood at now leaves it later than another one comes back. */
export function isAtNow(time: number, now: number, wasAtNow: boolean) {
  'worklet';
  return Math.abs(time - now) < (wasAtNow ? 12 : 8) * MINUTE;
}

/** One turn of the generator's picture, in milliseconds; none while it stands still. */
export const turnTime = (generators: number) =>
  [null, 10_000, 7500, 5000][generators] ?? (generators > 3 ? 1200 : null);
