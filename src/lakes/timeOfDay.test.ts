/*
 * Checks the four periods of the day, and the times of sun, moon and feeding windows for one place
 * near Chicago. The periods are tested with plain hour numbers, the rest with real dates, where
 * the lake's calendar day must hold whatever moment or zone is given.
 */
import { DateTime } from 'luxon';
import * as SolarEvent from './SolarEvent';
import { getTimeRanges, timeOfDayAt, timeOfDayIndex } from './timeOfDay';

const HOUR = 3_600_000;
const chicago = { latitude: 41.9, longitude: -87.6 };

// Dawn at 6 puts the end of the sunrise period at 7.5, and dusk at 18 puts the start of the sunset
// period at 16.5. A boundary belongs to the later period, so 7.5 is already Morning.
test.each([
  ['before dawn', 5, 'Sunrise'],
  ['at the end of the sunrise period', 7.5, 'Morning'],
  ['at noon', 12, 'Afternoon'],
  ['90 minutes before dusk', 16.5, 'Sunset'],
  ['at dusk and later', 18, 'Sunset'],
])('the period %s', (_, hour, expected) => {
  const ranges = getTimeRanges({ dawn: 6 * HOUR, noon: 12 * HOUR, dusk: 18 * HOUR });
  expect(timeOfDayAt(ranges, hour * HOUR)).toBe(expected);
});

test('on a very short day morning and afternoon are empty', () => {
  // Dawn plus 90 minutes would be 12.5 and dusk minus 90 minutes 11.5. Both are held at noon, so
  // that no range runs backwards.
  const ranges = getTimeRanges({ dawn: 11 * HOUR, noon: 12 * HOUR, dusk: 13 * HOUR });
  expect(ranges.map(({ range }) => (range.max - range.min) / HOUR)).toEqual([1, 0, 0, 1]);
  expect([timeOfDayIndex('Sunset'), timeOfDayIndex(null)]).toEqual([3, 0]);
});

test("the sun's times are those of the lake's calendar day, also just after midnight", () => {
  const day = DateTime.fromISO('2026-07-10', { zone: 'America/Chicago' });
  // 00:12 and 23:54 lie close to midnight, where a mix-up of UTC and local days would give the
  // noon of a neighbouring day.
  for (const hour of [0.2, 12, 23.9]) {
    const times = SolarEvent.forLocation(chicago, day.toMillis() + hour * HOUR, 'America/Chicago');
    const noon = DateTime.fromMillis(times.noon, { zone: day.zone });
    expect(noon.toFormat('yyyy-MM-dd HH')).toBe('2026-07-10 12');
    expect(times.altitude).toHaveLength(400);
    // With 0 digits the peak may differ from 70.3 by less than half a degree.
    expect(Math.max(...times.altitude)).toBeCloseTo(70.3, 0);
  }
});

test('windows of the moon alternate, and none comes twice', () => {
  // Sixty days span about two lunar cycles. Day 0 rolls back to 31 December.
  for (let day = 0; day < 60; day++) {
    const windows = SolarEvent.feedingWindows(chicago, Date.UTC(2026, 0, day, 17));
    expect(windows.map(({ type }) => type)).toEqual(windows.map((_, index) => (index % 2 ? 'Major' : 'Minor')));
    // Compares each window with the one two places on, which is the next of its own type. The same
    // event listed twice would give a gap near zero.
    const gaps = windows.slice(2).map(({ time }, index) => (time - windows[index]!.time) / HOUR);
    expect(Math.min(...gaps)).toBeGreaterThan(4);
    expect(windows[1]!.end - windows[1]!.start).toBe(2 * HOUR);
  }
});

// An undefined illumination means that only the name of the phase is checked.
test.each([
  ['2026-02-17T00:00', 'New Moon', 0],
  ['2026-02-24T00:00', 'First Quarter', 0.5],
  ['2026-03-03T00:00', 'Full Moon', 1],
  ['2026-02-20T00:00', 'Waxing Crescent', undefined],
  ['2026-03-06T00:00', 'Waning Gibbous', undefined],
])('the moon of %s', (date, phase, illumination) => {
  const moon = SolarEvent.getMoonPhase(DateTime.fromISO(date, { zone: 'utc' }));
  expect(moon.phase).toBe(phase);
  if (illumination !== undefined) expect(moon.illumination).toBe(illumination);
});

test('sun and moon rise and set when the almanac says so', () => {
  const date = DateTime.fromISO('2026-11-28', { zone: 'UTC-6' });
  const { sunrise, sunset } = SolarEvent.forLocation(chicago, date.toMillis(), 'UTC-6');
  const { rise, set } = SolarEvent.getMoonStateForDay(chicago, date);
  const texts = [sunrise, sunset, rise, set].map((time) =>
    DateTime.fromMillis(time!, { zone: date.zone }).toFormat('H:mm'),
  );
  expect(texts).toEqual(['6:55', '16:21', '20:55', '11:04']);
});

test("rise and set are those of the lake's own day", () => {
  const date = DateTime.fromISO('2026-07-10', { zone: 'UTC-5' });
  // Thirty days cover a whole lunar cycle. The moon rises later from day to day, so now and then a
  // day has no rise or no set, and null is allowed for one of them but not for both.
  for (let day = 0; day < 30; day++) {
    const { rise, set } = SolarEvent.getMoonStateForDay(chicago, date.plus({ days: day }));
    for (const time of [rise, set].filter((event) => event !== null)) {
      expect(DateTime.fromMillis(time, { zone: date.zone }).toISODate()).toBe(date.plus({ days: day }).toISODate());
    }
    expect(rise !== null || set !== null).toBe(true);
  }
});
