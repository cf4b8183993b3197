/*
 * Runs the store against the real metrics database and reads the stored rows back, while spies
 * stand in for the network post, the clock and the analytics call. Nearly everything goes through
 * `add`, whose insert, count and upload are awaited, so the queue can be checked right afterwards.
 * The database is one module shared by all tests, which is why it is emptied after each.
 */
import type { Lake } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { baseApi } from '@/services/api';
import { appMetricsDb } from '@/services/AppMetricsDatabase';
import { CustomerIOService } from '@/services/CustomerIOService';
import { type AppMetric, AppMetricTypeCode, type UsageDetails, type UsageRecord } from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { AppMetricsStore } from './AppMetricsStore';

const event = (fields: Partial<UsageRecord> = {}): UsageRecord => ({
  userInteractionType: AppMetricTypeCode.SessionStart,
  interactionDateTime: new Date('2026-03-04T05:06:07.089Z'),
  isOrvelUser: true,
  secondsSinceAppOpened: 3,
  platform: 'android',
  appVersion: 'v1.0.0.1',
  ...fields,
});
/**
 * Each call gives a store with its own upload queue, but all of them write to the same database.
 */
const newStore = () => new AppMetricsStore(new CustomerIOService());

afterEach(async () => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  await appMetricsDb.clearAllMetrics();
});

test('events wait until there are ten, and go out as they were recorded', async () => {
  const post = vi.spyOn(baseApi, 'post').mockResolvedValue({});
  const store = newStore();
  // Leaves nine rows, one short of a batch, numbered by `lakeId` so that the order can be checked
  // later.
  for (let count = 1; count < 10; count++) await store.add(event({ lakeId: count }));
  expect(post).not.toHaveBeenCalled();
  // Two events at once bring the queue to 11. One post takes the ten oldest and one row stays, so
  // overlapping calls must not upload a batch twice.
  await Promise.all([store.add(event()), store.add(event({ userId: 'u', details: 'x', environment: 'Production' }))]);

  expect(post).toHaveBeenCalledOnce();
  const [url, batch] = post.mock.calls[0] as [string, AppMetric[]];
  expect(url).toMatch(/\/v1\.0\/UserInteractions$/);
  expect(batch).toHaveLength(10);
  // The round trip through JSON turns the date into text, as a request body would. `lakeId` 1
  // shows that the oldest event leads, and an `environment` that was never given comes back from
  // the database as null.
  expect(JSON.parse(JSON.stringify(batch[0]))).toEqual({
    ...event({ lakeId: 1, environment: null }),
    interactionDateTime: '2026-03-04T05:06:07.089Z',
  });
  expect(await appMetricsDb.getQueueCount()).toBe(1);
});

test('after an upload the next one is due ten minutes later', async () => {
  const post = vi.spyOn(baseApi, 'post').mockResolvedValue({});
  const now = vi.spyOn(Date, 'now').mockReturnValue(0);
  const store = newStore();
  // Written straight to the database, so no upload is attempted before the tenth event arrives
  // through `add`.
  await appMetricsDb.insertMetricsBatch(Array.from({ length: 9 }, () => event()));
  await store.add(event());
  now.mockReturnValue(599_999);
  await store.add(event());
  expect(post).toHaveBeenCalledTimes(1);
  // Only two rows wait here, far below ten, so this upload is due by time alone.
  now.mockReturnValue(600_001);
  await store.add(event());
  expect(post).toHaveBeenCalledTimes(2);
});

// The new event counts too: 499 + 1 = 500 are kept for another try, but 500 + 1 = 501 empties the
// whole queue instead of trimming it.
test.each([
  [499, 500],
  [500, 0],
])('a failed upload with %i older events leaves %i', async (older, left) => {
  vi.spyOn(baseApi, 'post').mockRejectedValue(new Error('offline'));
  await appMetricsDb.insertMetricsBatch(Array.from({ length: older }, () => event()));
  await newStore().add(event());
  expect(await appMetricsDb.getQueueCount()).toBe(left);
});

// An undefined last column means that analytics isn't called at all, while `{}` means a call with
// the lake's fields alone. `FavoriteLake` keeps `lakeId` 7 from the record although its details
// say 8.
test.each<[keyof typeof AppMetricTypeCode, UsageDetails | undefined, string | null, object | undefined]>([
  ['SelectLake', { source: 'Map', zoom: 0 }, '{"source":"Map","zoom":0}', { source: 'Map' }],
  ['PatternOpened', { bait: 'Jig', structure: 'Hump' }, '{"bait":"Jig","structure":"Hump"}', { bait: 'Jig' }],
  ['FavoriteLake', { lakeId: 8 }, '{"lakeId":8}', {}],
  ['BasemapChanged', 'Hybrid', '"Hybrid"', { value: 'Hybrid' }],
  ['MapTabFocus', undefined, null, {}],
  ['SelectTheme', 'Dark', 'Dark', undefined],
])('%s with %j is stored as %s and tells the outside services %j', async (kind, details, stored, told) => {
  const track = vi.spyOn(analytics, 'track').mockReturnValue();
  const lake = { id: 7, name: 'Long Lake', state: 'Texas', lakeType: 'TVA', hasTurbidityMap: false } as Lake;
  await newStore().add(event({ userInteractionType: AppMetricTypeCode[kind], details, lakeId: 7 }), lake);
  expect((await appMetricsDb.getMetricsBatch(1))[0]?.value).toBe(stored);
  const subject = { lakeId: 7, lakeName: 'Long Lake', lakeState: 'Texas', lakeType: 'TVA' };
  expect(track.mock.calls.map(([, properties]) => properties)).toEqual(told ? [{ ...subject, ...told }] : []);
});

test('events of an older version are taken over once', async () => {
  // The date is stored as text here and must come out as milliseconds. The second `init` finds the
  // key gone and adds no second row.
  await keyValue.set('appMetricQueue', JSON.stringify([event({ lakeId: 5 })]));
  await newStore().init();
  await newStore().init();
  const rows = await appMetricsDb.getMetricsBatch(10);
  expect(rows.map(({ lake_id, interaction_date_time }) => [lake_id, interaction_date_time])).toEqual([
    [5, Date.parse('2026-03-04T05:06:07.089Z')],
  ]);
});
