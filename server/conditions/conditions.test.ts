/*
 * Checks the conditions endpoints through real requests while the date stands still at a fixed
 * moment. The expected hours and counts follow from that moment, so a test that moves the clock
 * has to set it back. Besides the shape of the answers, the tests check that the generated weather
 * agrees between endpoints and changes gradually from hour to hour.
 */
import { DateTime } from 'luxon';
import { lakeCharacteristics } from '@/lakes/conditions';
import { SkyCondition } from '@/lakes/weather';
import { startService } from '../testService';

type Slice = Record<'temperature' | 'pressure' | 'windSpeed' | 'precipitationAmountInches' | 'uvIndex', number> & {
  dateTime: string;
  skyCondition: string;
};

/**
 * This is 10:20 at the lakes asked for here, five hours behind UTC, so the current weather slice
 * is that of 10:00.
 */
const now = DateTime.fromISO('2026-07-10T15:20:00Z');
const service = await startService();

beforeAll(() => {
  // Only the date is faked. Timers keep running, as the requests to the service may depend on
  // them.
  vi.useFakeTimers({ toFake: ['Date'], now: now.toMillis() });
});

afterAll(() => {
  vi.useRealTimers();
  service.stop();
});

const get = async (path: string, options?: Parameters<typeof service.call>[1]) =>
  (await service.call(`GET ${path}`, options)).body;

test('the conditions of a lake with dams above and below', async () => {
  const { weather, lakeLevels, ...lake } = await get('/v1.0/Conditions/18?lakeLevelDaysLimit=7&daysOfHistory=3');
  expect(lake).toMatchObject({ lakeId: 18, lakeName: 'Millrace Lake', lakeType: 7 });
  for (const name of lakeCharacteristics) expect([true, false, null]).toContain(lake[name]);

  // Three days of history including today, July 8 to 10, and the six days after it make nine days.
  expect(weather).toHaveLength(9 * 24);
  expect([weather[0].dateTime, weather.at(-1).dateTime]).toEqual([
    '2026-07-08T00:00:00-05:00',
    '2026-07-16T23:00:00-05:00',
  ]);
  for (const slice of weather as Slice[]) expect(Object.values(SkyCondition)).toContain(slice.skyCondition);

  // Seven days back from 15:20 UTC, the first full hour is 16:00 on July 3 and the last is 15:00
  // on July 10: 168 readings. A precision of -1 below allows the level to be off by less than 5
  // feet.
  expect(lakeLevels).toHaveLength(7 * 24);
  expect(lakeLevels.at(-1)).toEqual({
    date: '2026-07-10T15:00:00.000Z',
    level: expect.closeTo(556, -1),
    discharge: expect.any(Number),
  });

  const [near, far] = lake.inflowGenerationSchedules;
  // The nearer dam leaves out the hours from 1 to 3, which makes 63 entries instead of 72.
  expect(near.generationSchedule.length).toBeLessThan(3 * 24);
  expect(far.messages).toEqual([{ message: expect.any(String), displayGeneration: false }]);
  const outflow = lake.outflowGenerationSchedule.generationSchedule;
  expect(outflow).toHaveLength(3 * 24);
  expect(outflow[0].date).toBe('2026-07-09T00:00:00-05:00');
  expect(outflow.some(({ isOrMore }: { isOrMore: boolean }) => isOrMore)).toBe(true);
});

test('an hour has the same weather whenever and however somebody asks', async () => {
  const slicesOf = async (path: string): Promise<Map<string, Slice>> => {
    const answer = await get(path);
    // Lake and place answers wrap the slices in `weather`; historic weather is a bare array.
    return new Map((answer.weather ?? answer).map((slice: Slice) => [slice.dateTime, slice]));
  };
  const hour = '2026-07-11T06:00:00-05:00';
  const expected = (await slicesOf('/v1.0/Conditions/36')).get(hour);
  expect(expected).toBeDefined();

  // Two days later the hour lies in the past, yet each path below still covers it.
  vi.setSystemTime(now.plus({ days: 2 }).toMillis());
  const span = `startDate=${encodeURIComponent(hour)}&endDate=${encodeURIComponent('2026-07-11T07:00:00-05:00')}`;
  for (const path of [
    '/v1.0/Conditions/36',
    '/v1.0/Conditions/36?date=2026-07-09',
    '/v1.0/Conditions?latitude=32.89&longitude=-95.6',
    `/v1.0/Conditions/historic-weather/36?${span}`,
    `/v1.0/Conditions/historic-weather?latitude=32.89&longitude=-95.6&${span}`,
  ]) {
    expect((await slicesOf(path)).get(hour), path).toEqual(expected);
  }
  // Both ends count: the slices of 6:00 and 7:00.
  expect((await slicesOf(`/v1.0/Conditions/historic-weather/36?${span}`)).size).toBe(2);
  vi.setSystemTime(now.toMillis());
});

test('the pressure falls before rain, and no hour jumps', async () => {
  const march = 'startDate=2026-03-01T00:00:00Z&endDate=2026-03-31T00:00:00Z';
  const slices: Slice[] = await get(`/v1.0/Conditions/historic-weather/36?${march}`);
  const isWet = (slice?: Slice) => (slice?.precipitationAmountInches ?? 0) > 0;
  // Finds each hour where rain sets in. Starting after index 12 ensures that there is a slice
  // twelve hours earlier to compare with.
  const beginnings = slices.flatMap((slice, index) =>
    index > 12 && isWet(slice) && !isWet(slices[index - 1]) ? index : [],
  );
  // Without this the loop below would pass when no rain was found.
  expect(beginnings.length).toBeGreaterThan(1);
  for (const index of beginnings) expect(slices[index]!.pressure).toBeLessThan(slices[index - 12]!.pressure);

  slices.slice(1).forEach((slice, index) => {
    // The slice(1) shifts the indexes by one, so the same index in the full list is the hour
    // before.
    const before = slices[index]!;
    expect(Math.abs(slice.temperature - before.temperature)).toBeLessThan(8);
    expect(Math.abs(slice.pressure - before.pressure)).toBeLessThan(0.1);
    expect(Math.abs(slice.windSpeed - before.windSpeed)).toBeLessThan(8);
  });
});

test.each([
  ['calm', ({ windSpeed, precipitationAmountInches }: Slice) => windSpeed < 4 && precipitationAmountInches === 0],
  ['storm', ({ windSpeed, skyCondition }: Slice) => windSpeed > 20 && skyCondition === 'Strong Storms'],
] as const)('%s now', async (situation, isSo) => {
  const { weather } = await get('/v1.0/Conditions/36', { situation });
  const current = weather.find(({ dateTime }: Slice) => dateTime === '2026-07-10T10:00:00-05:00');
  expect(current).toSatisfy(isSo);
});

test('no data', async () => {
  const { weather, lakeLevels, lakeName } = await get('/v1.0/Conditions/36', { situation: 'no-data' });
  expect({ weather, lakeLevels, lakeName }).toEqual({ weather: [], lakeLevels: [], lakeName: 'Lake Tarrow' });
});
