import { DateTime } from 'luxon';
import type { WeatherDay } from '@/lakes/weather';
import { selectedBar } from '@/views/charts/WindBars';
import type { TimeScale } from '@/views/timeline/timeScale';
import { arrowPath, windArrows, windBars } from './windMarks';

const time = (text: string) => DateTime.fromISO(text, { zone: 'UTC-5' }).toMillis();
const scale: TimeScale = { min: time('2026-10-18'), max: time('2026-10-27'), zone: 'UTC-5', width: 1575 };
const noon = time('2026-10-20T12:00');

/** Nine days of the same wind, but for the hours that a test changes. */
const windy = (weatherAt: (hour: number) => object | null) =>
  Array.from({ length: 9 }, (_, day) => ({
    hourlyBlocks: Array.from({ length: 24 }, (_unused, hour) => ({ weather: weatherAt(day * 24 + hour) })),
  })) as unknown as WeatherDay[];

test.each([
  ['a breeze with gusts', 15, 45, 20, 40],
  ['a calm', 0, 0, 1, 1],
  ['a storm', 60, 90, 40, 40],
])('%s', (_, windSpeed, windGust, height, gustHeight) => {
  const bars = windBars(
    scale,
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
  const bars = windBars(scale, days, noon);
  expect(selectedBar(bars, 1575, 100)).toBeNull();
  expect(selectedBar(bars, 1575, 502)?.x).toBe(500);
  expect(selectedBar(bars, 1575, 1575)?.x).toBe(1570);
  expect(selectedBar([], 1575, 0)).toBeNull();
  const arrows = windArrows(scale, days, noon);
  expect(arrows[0]).toEqual({ x: 360, rotation: 180, isPast: true });
  expect(arrows.at(-1)).toMatchObject({ x: 1560, isPast: false });
});

test.each([
  ['north', 0, 'M112.0,5.5'],
  ['east', 90, 'M118.5,12.0'],
  ['south', 180, 'M112.0,18.5'],
])('the tip of an arrow for wind that blows %s', (_, rotation, tip) => {
  expect(arrowPath({ x: 100, rotation, isPast: false }).split('L')[0]).toBe(tip);
});
