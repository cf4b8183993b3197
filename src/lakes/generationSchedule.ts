import { DateTime } from 'luxon';
import { DAY, HOUR } from '@/helpers/time';
import type { GenerationSchedule } from './conditions';

// When the generators of dams run. Times are in milliseconds since the epoch.

/** From here to the next point, so many generators run. */
export interface GenerationTimelinePoint {
  timestamp: number;
  generators: number;
  /** At least so many. */
  isOrMore: boolean;
  /** Nobody knows what happens from here to the next point. */
  isDataMissing: boolean;
}

export interface TimelineRange {
  min: number;
  max: number;
}

export const mapScheduleToData = (schedule: GenerationSchedule | null): GenerationTimelinePoint[] =>
  (schedule?.generationSchedule ?? [])
    .map(({ date, generators, isOrMore }) => ({
      timestamp: Date.parse(date),
      generators: Math.max(0, generators),
      isOrMore,
      isDataMissing: false,
    }))
    .sort((first, second) => first.timestamp - second.timestamp);

/** Some messages stand in place of the timeline. */
export const willScheduleRenderTimeline = (schedule: GenerationSchedule | null): schedule is GenerationSchedule =>
  schedule !== null && schedule.messages.every(({ displayGeneration }) => displayGeneration);

export function findFirstValidScheduleIndex(schedules: readonly GenerationSchedule[] | null): number | null {
  const index = schedules?.findIndex(willScheduleRenderTimeline) ?? -1;
  return index < 0 ? null : index;
}

/**
 * What all timelines of a lake show: everything that is known, and at least two hours before and after now. A past day
 * shows from midnight to midnight.
 */
export function sharedTimelineRange(
  schedules: readonly GenerationTimelinePoint[][],
  now: number,
  zone: string,
  isPastDay: boolean,
): TimelineRange {
  const today = DateTime.fromMillis(now, { zone }).startOf('day');
  if (isPastDay) return { min: today.toMillis(), max: today.plus({ days: 1 }).toMillis() };
  const times = schedules.flat().map(({ timestamp }) => timestamp);
  if (times.length === 0) return { min: today.toMillis(), max: today.toMillis() + DAY };
  return {
    min: Math.min(...times, now - 2 * HOUR),
    max: Math.max(Math.max(...times) + HOUR, now + 2 * HOUR),
  };
}

/** Marks the time that a schedule leaves out: an entry tells of one hour at most. */
export function fillGaps(
  points: readonly GenerationTimelinePoint[],
  { min, max }: TimelineRange,
): GenerationTimelinePoint[] {
  const unknownFrom = (timestamp: number) => ({ timestamp, generators: 0, isOrMore: false, isDataMissing: true });
  const [first] = points;
  if (!first) return [unknownFrom(min), unknownFrom(max)];

  const filled = first.timestamp > min ? [unknownFrom(min)] : [];
  points.forEach((point, index) => {
    const end = point.timestamp + HOUR;
    filled.push(point);
    if (end < (points[index + 1]?.timestamp ?? max)) filled.push(unknownFrom(end));
  });
  const last = filled.at(-1)!;
  if (last.timestamp < max) filled.push(unknownFrom(max));
  else filled[filled.length - 1] = { ...last, timestamp: max };
  return filled;
}

/** How many generators run, ran or will run at the selected time. */
export function getGeneratorText(
  generators: number,
  selectedTime: number,
  isOrMore: boolean,
  isNowSelected: boolean,
  now: number,
  isMissing: boolean,
): string {
  if (isMissing) return 'No Data';
  const verb = isNowSelected ? 'running' : selectedTime < now ? 'ran' : 'will run';
  const count = isOrMore && generators > 1 ? `${generators} or more` : generators;
  return `${count} ${generators === 1 ? 'generator' : 'generators'} ${verb}`;
}
