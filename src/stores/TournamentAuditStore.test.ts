import { DateTime } from 'luxon';
import { keyValue } from '@/platform/keyValue';
import { tournamentAuditDb } from '@/services/TournamentAuditDatabase';
import { MapType } from './mapLayers';
import { TournamentAuditStore } from './TournamentAuditStore';

function build(selectedMapLayer: MapType = MapType.BestAreas) {
  const metrics = { add: vi.fn<(metric: object) => Promise<void>>(async () => {}) };
  const map = { selectedMapLayer };
  return { store: new TournamentAuditStore(metrics, map), metrics, map };
}

// Storage and events outlive a single store, so leftovers would change the next test's settings
// and event counts.
afterEach(async () => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  await Promise.all([tournamentAuditDb.clearAllEvents(), keyValue.clear()]);
});

test.each([
  [MapType.BestAreas, MapType.WindEffects],
  [MapType.Patterns, MapType.WindEffects],
  [MapType.Tides, MapType.Tides],
])('tournament mode over %s shows %s', (layer, expected) => {
  const { store, map } = build(layer);
  store.setTournamentModeEnabled(true);
  expect(map.selectedMapLayer).toBe(expected);
});

test('an app that starts in tournament mode shows no hidden layer', async () => {
  await keyValue.set('isTournamentModeEnabled', 'true');
  const { store, map } = build(MapType.BestAreas);
  await store.init();
  expect(map.selectedMapLayer).toBe(MapType.WindEffects);
});

test('the mode is kept, and leaves its traces in the history and in the usage records', async () => {
  await keyValue.set('tournamentFilterShowAppOpens', 'false');
  const { store, metrics } = build();
  await store.init();
  expect(store.tournamentFilterShowAppOpens).toBe(false);

  // Switching the mode writes no history by itself, hence the separate log call.
  store.setTournamentModeEnabled(true);
  await store.logModeEnabled();
  await store.logAppBackgrounded();
  // The backgrounding event is missing here because the restored filter hides app opens and
  // backgroundings alike.
  expect(await store.getHistoryPaginated(10, 0)).toMatchObject([{ event_type: 'mode_enabled' }]);
  expect(metrics.add).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ userInteractionType: 90, secondsSinceAppOpened: 0, environment: 'Production' }),
  );

  // The setter returns before the value is stored, so the test polls until it arrives.
  await vi.waitFor(async () => expect(await keyValue.get('isTournamentModeEnabled')).toBe('true'));
  const next = build().store;
  await next.init();
  expect(next.isTournamentModeEnabled).toBe(true);
});

test('the history shows whole days, newest first, page by page', async () => {
  const now = vi.spyOn(Date, 'now');
  const { store } = build();
  const day = DateTime.local(2026, 5, 9);
  // One millisecond before the day, its first, its last twice, and the next day's first.
  for (const time of [day.minus(1), day, day.endOf('day'), day.endOf('day'), day.plus({ days: 1 })]) {
    now.mockReturnValue(time.toMillis());
    await store.logAppOpened();
  }
  const times = async (limit: number, offset: number) =>
    (await store.getHistoryPaginated(limit, offset)).map(({ id, timestamp }) => [id % 5, timestamp - day.toMillis()]);

  // The hour must not matter: 15:00 counts from midnight, which drops only the first event.
  store.setTournamentFilterStartDate(day.set({ hour: 15 }));
  expect(await times(9, 0)).toHaveLength(4);
  store.setTournamentFilterEndDate(day.set({ hour: 3 }));
  const [first, second] = [await times(2, 0), await times(2, 2)];
  expect([...first, ...second].map(([, time]) => time)).toEqual([86_399_999, 86_399_999, 0]);
  // Equal timestamps can't tell rows apart, so the ids prove that no page repeats one.
  expect(new Set([...first, ...second].map(([id]) => id)).size).toBe(3);

  store.setTournamentFilterShowAppOpens(false);
  expect(await times(9, 0)).toEqual([]);
  // With both switches off the list of kinds is empty, which filters by date alone.
  store.setTournamentFilterShowModeToggles(false);
  expect(await times(9, 0)).toHaveLength(3);
});
