import { clamp, remap } from '@/helpers/numbers';

// Where the times of the map's timeline lie. Times are in milliseconds since the epoch, lengths in points.

const MINUTE = 60_000;
export const DAY = 24 * 60 * MINUTE;
/** From the day before yesterday on. */
export const DAYS = 9;
const PAST_DAYS = 2;

/** Nine whole days side by side. */
export interface Timeline {
  min: number;
  max: number;
  /** The start of today, or of the past day that the user looks back at. */
  referenceDay: number;
  /** A fixed offset such as "UTC-6". */
  zone: string;
  daySize: number;
  contentWidth: number;
}

export function createTimeline(referenceDay: number, zone: string, isTablet: boolean): Timeline {
  const daySize = isTablet ? 210 : 175;
  const min = referenceDay - PAST_DAYS * DAY;
  return { min, max: min + DAYS * DAY, referenceDay, zone, daySize, contentWidth: DAYS * daySize };
}

/** The minute under the line. The end of the timeline is its last minute: the next one belongs to a day without weather. */
export function getTimestampFromScrollOffset(x: number, min: number, daySize: number) {
  'worklet';
  const time = Math.round((min + (x / daySize) * DAY) / MINUTE) * MINUTE;
  return clamp(time, min, min + DAYS * DAY - MINUTE);
}

export const getScrollOffsetFromTimestamp = ({ min, max, contentWidth }: Timeline, time: number) =>
  remap(time, min, max, 0, contentWidth);

/** The map follows the finger only as fast as it can draw. */
const MIN_DELTA_PX = 8;
const MIN_INTERVAL_MS = 50;

/** Whether the map is to hear of a move, so far and so long after the last one that it heard of. */
export function isPreviewDue(distance: number, interval: number) {
  'worklet';
  return Math.abs(distance) > MIN_DELTA_PX && interval > MIN_INTERVAL_MS;
}

/** So near, a time counts as now. */
export function isNearNow(time: number, now: number) {
  'worklet';
  return Math.abs(time - now) < 10 * MINUTE;
}

/** As on a clock: "3:05 PM". `offset` is the zone's, in milliseconds. */
export function clockText(time: number, offset: number) {
  'worklet';
  const minutes = Math.floor((time + offset) / MINUTE) % (24 * 60);
  const hour = Math.floor(minutes / 60);
  const minute = minutes % 60;
  return `${hour % 12 || 12}:${minute < 10 ? '0' : ''}${minute} ${hour < 12 ? 'AM' : 'PM'}`;
}
