import { DateTime } from 'luxon';
import { keyValue } from '@/platform/keyValue';
import { zoneOfDays } from './lakeZone';
import type { WeatherTimeSliceResource } from './weather';
import { weatherDb } from './WeatherDatabase';
import { buildWeather } from './weatherDays';
import { readWeatherSlices, restoreWeatherDetails, toWeatherDetail } from './weatherDetails';
import { WeatherService } from './WeatherService';

const lake = { id: 36, location: { latitude: 34.1, longitude: -86.4 } };

/** Hourly weather whose temperature counts the hours from the first. */
function slices(from: string, count: number, zone = 'America/Chicago'): WeatherTimeSliceResource[] {
  const start = DateTime.fromISO(from, { zone });
  return Array.from({ length: count }, (_, hour) => ({
    dateTime: start.plus({ hours: hour }).toISO()!,
    temperature: hour,
    pressure: 30,
    precipitationProbability: 0,
    windSpeed: 5,
    windDirectionDegrees: 337.4,
    skyCondition: 'Sunny',
  }));
}
const details = (...args: Parameters<typeof slices>) =>
  slices(...args).map((slice) => toWeatherDetail(slice, lake.location, DateTime.utc()));
const at = (text: string) => DateTime.fromISO(text, { zone: 'America/Chicago' }).toUTC();

test('an hour of the web service in the form of the app', () => {
  const [slice] = slices('2026-03-01T23:00', 1);
  const detail = toWeatherDetail({ ...slice!, cloudCoverPercentage: 40 }, lake.location, DateTime.utc());
  expect(detail).toMatchObject({ cloudPercent: 40, windGust: 5, windDirection: 'NW', isNight: true });
  expect(detail.dateTime.zoneName).toBe('UTC-6');
  const [stored] = JSON.parse(JSON.stringify([detail])) as [object];
  expect(
    restoreWeatherDetails([{ ...stored, cloudPercent: undefined, cloudCoverPercentage: 7, uvIndex: '3' }]),
  ).toEqual([expect.objectContaining({ cloudPercent: 7, uvIndex: undefined, dateTime: detail.dateTime })]);
});

test.each([true, false, null, undefined])('whether it is cloudy stays as the web service says: %s', (isCloudy) => {
  const [slice] = readWeatherSlices(slices('2026-03-01', 1).map((each) => ({ ...each, isCloudy })));
  const detail = toWeatherDetail(slice!, lake.location, DateTime.utc());
  const [restored] = restoreWeatherDetails(JSON.parse(JSON.stringify([detail])));
  expect([detail.isCloudy, restored!.isCloudy]).toEqual([isCloudy, isCloudy]);
});

test('in the afternoon what is over has no weather, and the present one is that of now', () => {
  const list = details('2026-03-01T00:00', 9 * 24);
  const now = at('2026-03-03T15:10');
  const days = buildWeather(lake.location, list, now, false)!;
  expect(days.map(({ dayIndex }) => dayIndex)).toEqual([-2, -1, 0, 1, 2, 3, 4, 5, 6]);
  const temperatures = days.map((day) => day.weatherBlocks.map(({ weather }) => weather?.temperature ?? null));
  expect(temperatures.slice(0, 3)).toEqual([
    [null, null, null, null],
    [null, null, null, null],
    [null, null, 63, 65],
  ]);
  expect(days[2]!.hourlyBlocks.map(({ weather }) => weather?.temperature)).toEqual(
    Array.from({ length: 24 }, (_, hour) => 48 + hour),
  );

  const late = buildWeather(lake.location, list, at('2026-03-03T22:00'), false)![2]!;
  expect(late.weatherBlocks[3]!.weather).toMatchObject({ temperature: 70, isNight: true });
  const past = buildWeather(lake.location, list, at('2026-03-03T22:00'), true)![0]!;
  expect(past.weatherBlocks.every(({ weather }) => weather && !weather.isNight)).toBe(true);

  // After a long time without a network.
  expect(buildWeather(lake.location, list, at('2026-03-20T08:00'), false)).toBeNull();
});

test.each([
  ['spring forward', '2026-03-06', '2026-03-08T00:30'],
  ['fall back', '2026-10-30', '2026-11-01T00:30'],
  ['the night before', '2026-10-30', '2026-10-31T23:30'],
])('when clocks change every day keeps its date, its offset and its sun: %s', (_, from, now) => {
  const days = buildWeather(lake.location, details(from, 9 * 24), at(now), false)!;
  expect(zoneOfDays(days)).toBe('America/Chicago');
  const today = DateTime.fromISO(now.slice(0, 10), { zone: 'America/Chicago' });
  for (const { dayIndex, date, localZoneName, hourlyBlocks, solarEvent } of days) {
    const midnight = today.plus({ days: dayIndex });
    const noon = midnight.set({ hour: 12 });
    expect([date.toISODate(), localZoneName]).toEqual([noon.toISODate(), `UTC${noon.offset / 60}`]);
    // No hour belongs to two days, or to none.
    const [first, last] = [hourlyBlocks[0]!.timestamp, hourlyBlocks.at(-1)!.timestamp + 3_600_000];
    expect([first, last]).toEqual([midnight.toMillis(), midnight.plus({ days: 1 }).toMillis()]);
    expect(Math.abs(solarEvent.noon - noon.toMillis()) / 3_600_000).toBeLessThan(1);
  }
});

test('weather survives a restart, and history joins it', async () => {
  const service = new WeatherService();
  const now = at('2026-03-03T15:10');
  expect(await service.setHistoricalWeatherForLake(lake, slices('2026-03-01', 24), now)).toBeNull();
  service.setWeatherForLake(lake, slices('2026-03-03', 100), now);
  const merged = await service.setHistoricalWeatherForLake(lake, slices('2026-03-02', 30), now);
  expect(merged![1]!.hourlyBlocks[3]!.weather?.temperature).toBe(3);
  expect(merged![2]!.hourlyBlocks[3]!.weather?.temperature).toBe(3);

  const kept = await new WeatherService().getWeather(lake, now);
  expect(kept![1]!.hourlyBlocks[3]!.weather?.temperature).toBe(3);
  const past = at('2025-03-03T12:00');
  expect(await service.getWeather(lake, past, '2025-03-03')).toBeNull();
  service.setWeatherForLake(lake, slices('2025-03-03', 24), past, '2025-03-03');
  await vi.waitFor(async () => expect(await service.getWeather(lake, past, '2025-03-03')).not.toBeNull());
});

test('the weather of older versions moves into the database once', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const old = { location: lake.location, lakeId: 5, refreshedOn: '2024-01-01T00:00:00Z', weatherDetails: [] };
  await keyValue.set('weather_lakeId5', JSON.stringify(old));
  await keyValue.set('weather_lakeId6', '{}');
  await weatherDb.migrateFromKeyValueStore();
  expect((await weatherDb.getWeatherForLake(5))?.refreshedOn.toMillis()).toBe(Date.parse(old.refreshedOn));
  expect((await keyValue.keys()).filter((key) => key.startsWith('weather_'))).toEqual(['weather_migration_complete']);
  expect(warn).toHaveBeenCalledOnce();
});
