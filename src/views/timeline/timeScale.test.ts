import { DateTime } from 'luxon';
import { HOUR } from '@/helpers/time';
import {
  clockOf,
  clockText,
  daysOf,
  getScrollOffsetFromTimestamp,
  getWeekdayText,
  localTime,
  minuteAt,
  nightsOf,
  plusDays,
  type TimeScale,
} from './timeScale';
import { isPreviewDue } from './useMomentStrip';

const zone = 'UTC-5';
const today = DateTime.fromISO('2026-10-20', { zone });
const time = (text: string) => DateTime.fromISO(text, { zone }).toMillis();
/** Nine days, each 175 points wide. */
const scale: TimeScale = { min: time('2026-10-18'), max: time('2026-10-27'), zone, width: 1575 };

test.each([
  ['the start of the first day', 0, '2026-10-18T00:00'],
  ['the start of another day', 350, '2026-10-20T00:00'],
  // Of the 493.7 seconds that a point is wide.
  ['to the minute', 351, '2026-10-20T00:08'],
  ['cut, not rounded', 352.1, '2026-10-20T00:17'],
  ['past the left end', -20, '2026-10-18T00:00'],
  ['the last minute of the last day', 1575, '2026-10-26T23:59'],
])('the line over %s', (_, x, expected) => {
  expect(minuteAt(scale, x)).toBe(time(expected));
});

test('a full minute stays that minute', () => {
  for (let minute = scale.min; minute < scale.max; minute += 7 * 60_000) {
    expect(minuteAt(scale, getScrollOffsetFromTimestamp(scale, minute))).toBe(minute);
  }
});

test.each([
  ['noon', '2026-10-20T12:00', 437.5],
  ['long ago', '2026-10-01', 0],
  ['next month', '2026-11-20', 1575],
])('the strip goes to %s', (_, when, x) => {
  expect(getScrollOffsetFromTimestamp(scale, time(when))).toBe(x);
});

test.each([
  [0, '12:00 AM'],
  [9.1, '9:06 AM'],
  [12.5, '12:30 PM'],
  [23.99, '11:59 PM'],
])('%s hours after midnight the clock says %s', (hours, text) => {
  expect(clockText(today.toMillis() + hours * HOUR, clockOf(scale))).toBe(text);
});

test.each([
  ['2026-10-28', '2026-11-01T06:59Z', '1:59 AM', 4],
  ['2026-10-28', '2026-11-01T07:00Z', '1:00 AM', 4],
  ['2026-10-28', '2026-11-02T05:59Z', '11:59 PM', 4],
  ['2026-03-06', '2026-03-08T08:00Z', '3:00 AM', 2],
  ['2026-03-06', '2026-03-10T05:00Z', '12:00 AM', 4],
])('where clocks change, from %s on, %s is %s', (from, moment, text, dayIndex) => {
  const central = 'America/Chicago';
  const min = DateTime.fromISO(from, { zone: central }).toMillis();
  const clock = clockOf({ min, max: plusDays(min, 9, central), zone: central });
  expect(clockText(Date.parse(moment), clock)).toBe(text);
  expect(Math.floor((localTime(Date.parse(moment), clock) - localTime(min, clock)) / (24 * HOUR))).toBe(dayIndex);
});

test.each([
  [-1, true, 'Yesterday'],
  [0, true, 'Today'],
  [1, true, 'Tomorrow'],
  [2, true, 'Thursday'],
  [0, false, 'Tuesday'],
])('%s days from now (relative names: %s) is %s', (days, relativeNames, text) => {
  expect(getWeekdayText(today.plus({ days }), today, relativeNames)).toBe(text);
});

test('days are named from today, or by the weekday in the past', () => {
  const cut: TimeScale = { ...scale, min: time('2026-10-19T10:00'), max: time('2026-10-22T03:00') };
  const texts = (reference: number | null) => daysOf(cut, reference).map(({ date, weekday }) => `${date} ${weekday}`);
  expect(texts(today.toMillis())).toEqual(['Oct 19 Yesterday', 'Oct 20 Today', 'Oct 21 Tomorrow']);
  expect(texts(null)).toEqual(['Oct 19 Monday', 'Oct 20 Tuesday', 'Oct 21 Wednesday']);
  expect(daysOf(scale, null)).toHaveLength(9);
});

test('nights reach from dusk to dawn, where there are any', () => {
  const night = { ...scale, min: time('2026-10-19T10:00'), max: time('2026-10-21T03:00') };
  const found = nightsOf(night, { longitude: -86, latitude: 34 });
  expect(found).toHaveLength(2);
  // Dusk is shortly after half past 6 there, dawn shortly before 7.
  expect((found[0]!.dusk - time('2026-10-19')) / HOUR).toBeCloseTo(18.5, 0);
  expect((found[0]!.dawn - time('2026-10-20')) / HOUR).toBeCloseTo(6.5, 0);
  const arctic = { ...night, min: time('2026-12-19'), max: time('2026-12-21') };
  expect(nightsOf(arctic, { longitude: 15, latitude: 89 })).toEqual([]);
});

test.each([
  ['far and late enough', -10, 60, true],
  ['too soon', 10, 40, false],
  ['hardly moved, however late', 8, 9999, false],
])('the map hears of a move: %s', (_, distance, interval, expected) => {
  expect(isPreviewDue(distance, interval)).toBe(expected);
});
