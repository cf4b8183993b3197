import { DateTime } from 'luxon';
import { clamp } from '@/helpers/numbers';
import { DAY, HOUR, MINUTE } from '@/helpers/time';
import type { Location } from '@/lakes/Lake';
import { sunTimes } from '@/lakes/SolarEvent';

// Where the times of a timeline lie. Times are in milliseconds since the epoch, lengths in points.

/** The time from `min` to `max`, spread evenly over a width. */
export interface TimeScale {
  min: number;
  max: number;
  /** Its clocks may change on the way. */
  zone: string;
  width: number;
}

/** Times beyond the ends lie beyond them. */
export function xOf({ min, max, width }: TimeScale, time: number) {
  'worklet';
  return max > min ? ((time - min) / (max - min)) * width : 0;
}

export function timeAt({ min, max, width }: TimeScale, x: number) {
  'worklet';
  return width > 0 ? min + (x / width) * (max - min) : min;
}

/** How wide a length of time is. */
export const widthOf = ({ min, max, width }: TimeScale, duration: number) => (duration / (max - min)) * width;

/** Where a strip stands for a time: it can't go beyond its ends. */
export function getScrollOffsetFromTimestamp(scale: TimeScale, time: number) {
  'worklet';
  return clamp(xOf(scale, time), 0, scale.width);
}

/** The minute at a place, cut as on a clock. The end of a scale is its last minute: the next one belongs to another day. */
export function minuteAt(scale: TimeScale, x: number) {
  'worklet';
  // A place computed from a full minute may lie a hair before it.
  return clamp(Math.floor((timeAt(scale, x) + 1) / MINUTE) * MINUTE, scale.min, scale.max - MINUTE);
}

/** Midnight so many days later, whatever clocks do in between. */
export const plusDays = (midnight: number, days: number, zone: string) =>
  DateTime.fromMillis(midnight, { zone }).plus({ days }).toMillis();

/** How far a zone's clocks are ahead of UTC, in milliseconds. Animations can't ask the zone. */
export interface Clock {
  offset: number;
  /** When clocks change, and their offset from then on. */
  change: number;
  nextOffset: number;
}

/** The clocks from one end of a scale to the other, between which they change once at most. */
export function clockOf({ min, max, zone }: Pick<TimeScale, 'min' | 'max' | 'zone'>): Clock {
  const offsetAt = (time: number) => DateTime.fromMillis(time, { zone }).offset * MINUTE;
  const [offset, nextOffset] = [offsetAt(min), offsetAt(max)];
  let change = min;
  if (offset !== nextOffset) while (offsetAt(change) === offset) change += HOUR;
  return { offset, change, nextOffset };
}

/** Counts as if the clocks showed UTC. */
export function localTime(time: number, { offset, change, nextOffset }: Clock) {
  'worklet';
  return time + (time < change ? offset : nextOffset);
}

/** As on a clock: "3:05 PM". */
export function clockText(time: number, clock: Clock) {
  'worklet';
  const minutes = Math.floor(localTime(time, clock) / MINUTE) % (24 * 60);
  const hour = Math.floor(minutes / 60);
  const minute = minutes % 60;
  return `${hour % 12 || 12}:${minute < 10 ? '0' : ''}${minute} ${hour < 12 ? 'AM' : 'PM'}`;
}

export interface HourMark {
  time: number;
  text: string;
}

/** From the middle of "NOW" to that of a label beside it. */
const NOW_REACH = 36;

/** The hours whose labels "NOW" doesn't cover. */
export const besideNow = (scale: TimeScale, hours: readonly HourMark[], now: number) =>
  hours.filter(({ time }) => Math.abs(xOf(scale, time) - xOf(scale, now)) > NOW_REACH);

export interface DayMark {
  /** Midnight. */
  start: number;
  date: string;
  weekday: string;
}

/** `relativeNames`: the days around the reference day go by "Yesterday", "Today" and "Tomorrow". */
export function getWeekdayText(day: DateTime, referenceDay: DateTime, relativeNames: boolean) {
  const distance = Math.round((day.startOf('day').toMillis() - referenceDay.startOf('day').toMillis()) / DAY);
  const name = relativeNames ? ['Yesterday', 'Today', 'Tomorrow'][distance + 1] : undefined;
  return name ?? day.toFormat('cccc');
}

/** The days that begin before the last one. `today` is the start of the day that goes by that name, if any does. */
export function daysOf({ min, max, zone }: TimeScale, today: number | null): DayMark[] {
  const last = DateTime.fromMillis(max, { zone }).startOf('day');
  const days: DayMark[] = [];
  for (let day = DateTime.fromMillis(min, { zone }).startOf('day'); day < last; day = day.plus({ days: 1 })) {
    const reference = today === null ? day : DateTime.fromMillis(today, { zone });
    const weekday = getWeekdayText(day, reference, today !== null);
    days.push({ start: day.toMillis(), date: day.toFormat('MMM d'), weekday });
  }
  return days;
}

export interface Night {
  dusk: number;
  dawn: number;
}

/** The first and the last night may reach beyond the ends. Far north some days have neither dusk nor dawn. */
export function nightsOf({ min, max, zone }: TimeScale, location: Location): Night[] {
  // At noon the sun's day and the calendar's are the same.
  const noon = DateTime.fromMillis(min, { zone }).startOf('day').toMillis() + DAY / 2;
  const nights: Night[] = [];
  for (let day = noon - DAY; day < max; day += DAY) {
    const { dusk } = sunTimes(location, day);
    const { dawn } = sunTimes(location, day + DAY);
    if (dawn > dusk && dawn > min && dusk < max) nights.push({ dusk, dawn });
  }
  return nights;
}
