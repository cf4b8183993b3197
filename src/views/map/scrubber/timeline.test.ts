import {
  clockText,
  createTimeline,
  getScrollOffsetFromTimestamp,
  getTimestampFromScrollOffset,
  isPreviewDue,
} from './timeline';

const today = Date.parse('2026-10-20T05:00Z');
const HOUR = 3_600_000;
const timeline = createTimeline(today, 'UTC-5', false);

test.each([
  ['the start of the day before yesterday', 0, '2026-10-18T05:00Z'],
  ['today', 350, '2026-10-20T05:00Z'],
  // Of the 493.7 seconds that a point is wide.
  ['to the minute', 351, '2026-10-20T05:08Z'],
  ['past the left end', -20, '2026-10-18T05:00Z'],
  ['the last minute of the last day', 1575, '2026-10-27T04:59Z'],
])('the line over %s', (_, x, expected) => {
  expect(getTimestampFromScrollOffset(x, timeline.min, timeline.daySize)).toBe(Date.parse(expected));
});

test.each([
  ['noon', 12, 437.5],
  ['long ago', -100, 0],
  ['next month', 900, 1575],
])('the strip goes to %s', (_, hours, x) => {
  expect(getScrollOffsetFromTimestamp(timeline, today + hours * HOUR)).toBe(x);
});

test.each([
  [0, '12:00 AM'],
  [9.1, '9:06 AM'],
  [12.5, '12:30 PM'],
  [23.99, '11:59 PM'],
])('%s hours after midnight the clock says %s', (hours, text) => {
  expect(clockText(today + hours * HOUR, -5 * HOUR)).toBe(text);
});

test.each([
  ['far and late enough', -10, 60, true],
  ['too soon', 10, 40, false],
  ['hardly moved, however late', 8, 9999, false],
])('the map hears of a move: %s', (_, distance, interval, expected) => {
  expect(isPreviewDue(distance, interval)).toBe(expected);
});
