import { DateTime } from 'luxon';
import type { WeatherDay } from '@/lakes/weather';
import { createTimeline } from './timeline';
import { dayBlocks, getWeekdayText, nightBlocks, selectedBar, windArrows, windBars } from './timelineMarks';

const zone = 'UTC-5';
const today = DateTime.fromISO('2026-10-20', { zone });
const timeline = createTimeline(today.toMillis(), zone, false);
const noon = today.set({ hour: 12 }).toMillis();

/** Nine days of the same wind, but for the hours that a test changes. */
const windy = (weatherAt: (hour: number) => object | null) =>
  Array.from({ length: 9 }, (_, day) => ({
    hourlyBlocks: Array.from({ length: 24 }, (_unused, hour) => ({ weather: weatherAt(day * 24 + hour) })),
  })) as unknown as WeatherDay[];

test.each([
  [-1, true, 'Yesterday'],
  [0, true, 'Today'],
  [1, true, 'Tomorrow'],
  [2, true, 'Thursday'],
  [0, false, 'Tuesday'],
])('%s days from now (relative names: %s) is %s', (days, relativeNames, text) => {
  expect(getWeekdayText(today.plus({ days }), today, relativeNames)).toBe(text);
});

test('nights are dark from dusk to dawn, in two parts that meet at midnight', () => {
  const nights = nightBlocks(dayBlocks(timeline, { longitude: -86, latitude: 34 }, true));
  expect(nights).toHaveLength(18);
  expect([nights[0]!.start, nights[0]!.isSunsetToMidnight]).toEqual([0, false]);
  const [, evening, morning] = nights;
  expect(evening!.start + evening!.width).toBe(175);
  expect(morning!.start).toBe(175);
  // Dawn is shortly before 7 there, dusk shortly after half past 6.
  expect(morning!.width / 175).toBeCloseTo(6.5 / 24, 1);
  expect(evening!.width / 175).toBeCloseTo(5.4 / 24, 1);
});

test.each([
  ['a breeze with gusts', 15, 45, 20, 40],
  ['a calm', 0, 0, 1, 1],
  ['a storm', 60, 90, 40, 40],
])('%s', (_, windSpeed, windGust, height, gustHeight) => {
  const bars = windBars(
    timeline,
    windy(() => ({ windSpeed, windGust })),
    noon,
  );
  expect(bars).toHaveLength(315);
  expect(bars[100]).toMatchObject({ x: 500, height: expect.closeTo(height), gustHeight: expect.closeTo(gustHeight) });
  // Half of the third day is over.
  expect(bars.findIndex((bar) => !bar!.isPast)).toBe(88);
});

test('hours without weather have neither bar nor arrow, and the bars after them stay in place', () => {
  const days = windy((hour) => (hour < 48 ? null : { windSpeed: 6, windGust: 6 }));
  const bars = windBars(timeline, days, noon);
  expect(selectedBar(bars, 100)).toBeNull();
  expect(selectedBar(bars, 502)?.x).toBe(500);
  expect(selectedBar(bars, 1575)?.x).toBe(1570);
  expect(selectedBar([], 0)).toBeNull();
  const arrows = windArrows(timeline, days, noon);
  expect(arrows[0]).toEqual({ x: 360, rotation: 180, isPast: true });
  expect(arrows.at(-1)).toMatchObject({ x: 1560, isPast: false });
});
