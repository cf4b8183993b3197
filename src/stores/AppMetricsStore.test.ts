import { keyValue } from '@/platform/keyValue';
import { baseApi } from '@/services/api';
import { appMetricsDb } from '@/services/AppMetricsDatabase';
import { CustomerIOService } from '@/services/CustomerIOService';
import { type AppMetric, AppMetricTypeCode } from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { AppMetricsStore } from './AppMetricsStore';

const event = (details: Partial<AppMetric> = {}): AppMetric => ({
  userInteractionType: AppMetricTypeCode.SessionStart,
  interactionDateTime: new Date('2026-03-04T05:06:07.089Z'),
  isOrvelUser: true,
  secondsSinceAppOpened: 3,
  platform: 'android',
  appVersion: 'v1.0.0.1',
  ...details,
});
const newStore = () => new AppMetricsStore(new CustomerIOService());

afterEach(async () => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  await appMetricsDb.clearAllMetrics();
});

test('events wait until there are ten, and go out as they were recorded', async () => {
  const post = vi.spyOn(baseApi, 'post').mockResolvedValue({});
  const store = newStore();
  for (let count = 1; count < 10; count++) await store.add(event({ lakeId: count }));
  expect(post).not.toHaveBeenCalled();
  await Promise.all([store.add(event()), store.add(event({ userId: 'u', value: '"x"', environment: 'Production' }))]);

  expect(post).toHaveBeenCalledOnce();
  const [url, batch] = post.mock.calls[0] as [string, AppMetric[]];
  expect(url).toMatch(/\/v1\.0\/UserInteractions$/);
  expect(batch).toHaveLength(10);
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
  await appMetricsDb.insertMetricsBatch(Array.from({ length: 9 }, () => event()));
  await store.add(event());
  now.mockReturnValue(600_000);
  await store.add(event());
  expect(post).toHaveBeenCalledTimes(1);
  now.mockReturnValue(600_001);
  await store.add(event());
  expect(post).toHaveBeenCalledTimes(2);
});

test.each([
  [499, 500],
  [500, 0],
])('a failed upload with %i older events leaves %i', async (older, left) => {
  vi.spyOn(baseApi, 'post').mockRejectedValue(new Error('offline'));
  await appMetricsDb.insertMetricsBatch(Array.from({ length: older }, () => event()));
  await newStore().add(event());
  expect(await appMetricsDb.getQueueCount()).toBe(left);
});

test('the outside services get the named details that say something', async () => {
  const track = vi.spyOn(analytics, 'track').mockReturnValue();
  const lake = { id: 7, name: 'Long Lake', state: 'Texas', lakeType: 'TVA', hasTurbidityMap: false };
  const value = JSON.stringify({ source: 'Map', zoom: 0, secret: 'x' });
  const store = newStore();
  await store.add(event({ userInteractionType: AppMetricTypeCode.SelectLake, value, lakeId: 7 }), ['source', 'zoom'], {
    ...lake,
  } as never);
  await store.add(event({ userInteractionType: AppMetricTypeCode.MapTabFocus, value: '"Hybrid"' }));
  await store.add(event());
  expect(track.mock.calls).toEqual([
    ['select_lake', { lakeId: 7, lakeName: 'Long Lake', lakeState: 'Texas', lakeType: 'TVA', source: 'Map' }],
    ['map_tab_focus', { value: 'Hybrid' }],
  ]);
});

test('events of an older version are taken over once', async () => {
  await keyValue.set('appMetricQueue', JSON.stringify([event({ lakeId: 5 })]));
  await newStore().init();
  await newStore().init();
  const rows = await appMetricsDb.getMetricsBatch(10);
  expect(rows.map(({ lake_id, interaction_date_time }) => [lake_id, interaction_date_time])).toEqual([
    [5, Date.parse('2026-03-04T05:06:07.089Z')],
  ]);
});
