import type { WeatherDay } from './weather';
import { dayAt, hourlyWind, windAt } from './wind';

const HOUR = 3_600_000;

/** Two hours a day; the wind's speed counts the hours. */
const days = [0, 24, 48].map((start) => ({
  localZoneName: 'UTC-6',
  hourlyBlocks: [start, start + 1].map((hour) => ({
    timestamp: hour * HOUR,
    timeOfDay: 'Morning',
    weather: { windSpeed: hour, windDirectionDegrees: 90, windDirection: 'E', windGust: null },
  })),
})) as unknown as WeatherDay[];

test.each([
  ['before the first day', -1, 0],
  ['at the start of a day', 24, 24],
  ['within a day', 47, 24],
  ['after the last day', 99, 48],
])('the day %s', (_, hour, start) => {
  expect(dayAt(days, hour * HOUR)!.hourlyBlocks[0]!.timestamp).toBe(start * HOUR);
});

test.each([
  ['before the first hour', 10, 24],
  ['within an hour', 25.9, 25],
  ['after the last hour', 30, 25],
])('the wind %s', (_, hour, speed) => {
  const wind = windAt(hourlyWind(days[1]!), hour * HOUR);
  expect(wind).toEqual({ speed, gust: speed, direction: 90, directionString: 'E' });
});

test('an hour without weather has no wind', () => {
  const [day] = days;
  const silent = { ...day!, hourlyBlocks: [{ ...day!.hourlyBlocks[0]!, weather: null }] };
  expect([windAt(hourlyWind(silent), 0), windAt([], 0), windAt(null, 0)]).toEqual([null, null, null]);
});
