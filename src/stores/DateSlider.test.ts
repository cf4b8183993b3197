/*
 * Checks the day arithmetic and the slider built on it against fixed dates, so the real clock has
 * no influence.
 */
import { DateTime } from 'luxon';
import { calendarDayDiffFromIsoDate, DateSlider } from './DateSlider';

test("calendar days count on each side's own calendar", () => {
  // In UTC this moment is already 5 March, so the 0 below holds only if the reference keeps its
  // own zone's date.
  const reference = DateTime.fromISO('2026-03-04T23:30', { zone: 'America/Chicago' });
  expect(calendarDayDiffFromIsoDate('2026-03-04', reference)).toBe(0);
  expect(calendarDayDiffFromIsoDate('2026-03-05', reference)).toBe(-1);
  expect(calendarDayDiffFromIsoDate('soon', reference)).toBeNull();
});

const today = DateTime.utc(2026, 3, 31);
/**
 * Ages count back from `today`; a negative one lies in the future, so -1 is 1 April.
 */
const agedBy = (...ages: number[]) => ages.map((days) => ({ date: today.minus({ days }).toISODate()! }));
const sliderOver = (dates: { date: string }[]) =>
  new DateSlider({ all: () => dates, today: () => today, ageText: (days) => `${days}` });

test.each([
  [1, 'Mar 31', { start: 1, end: 1 }],
  [0.95, 'Mar 28', { start: 0.9, end: 1 }],
  // A finger on the tick, a little beside its middle.
  [0.89, 'Mar 28', { start: 0.9, end: 1 }],
  [0.5, 'Mar 16', { start: 0.5, end: 0.9 }],
  // Before the oldest one there is nothing else to pick.
  [0.2, 'Mar 16', { start: 0.5, end: 0.9 }],
])('the slider at %s picks the date at or before its day', (value, dateText, highlight) => {
  // A tick sits at 1 - age / 30: 3 days give 0.9 and 15 give 0.5. Tomorrow's date and the one 31
  // days old fall outside 0 to 1 and get none.
  const slider = sliderOver(agedBy(-1, 0, 3, 15, 31));
  expect(slider.ticks).toEqual([1, 0.9, 0.5]);
  slider.setValue(value);
  expect([slider.dateText, slider.highlight]).toEqual([dateText, highlight]);
});

// Nothing can be selected in either case; `isOutOfReach` tells dates that are too old from no
// dates at all.
test.each([
  ['none', agedBy(), false],
  ['only an old one', agedBy(31), true],
])('without a date to pick: %s', (_, dates, isOutOfReach) => {
  const slider = sliderOver(dates);
  expect([slider.selected, slider.ageText, slider.highlight]).toEqual([null, null, null]);
  expect(slider.isOutOfReach).toBe(isOutOfReach);
});
