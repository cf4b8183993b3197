import { DateTime } from 'luxon';
import { tournamentAuditDb, TournamentEventType, type TournamentEvent } from '@/services/TournamentAuditDatabase';
import { TournamentAuditStore } from '@/stores/TournamentAuditStore';
import { HistoryFilterModel } from './HistoryFilterModel';
import { HistoryModel } from './HistoryModel';

const entry = (id: number): TournamentEvent => ({ id, event_type: TournamentEventType.AppOpened, timestamp: id });

/** A store over a list of entries, the newest first. */
function build(count: number) {
  const entries = Array.from({ length: count }, (_, index) => entry(count - index));
  const store = new TournamentAuditStore({ add: async () => {} }, { selectedMapLayer: 'Tides' });
  const read = vi
    .spyOn(tournamentAuditDb, 'getEventsFilteredPaginated')
    .mockImplementation(async (limit, offset) => entries.slice(offset, offset + limit));
  return { entries, history: new HistoryModel(store), read, store };
}

afterEach(() => void vi.restoreAllMocks());

test.each([
  [60, 3],
  // A full page may be the last.
  [25, 2],
  [3, 1],
])('%i entries take %i reads', async (count, reads) => {
  const { entries, history, read } = build(count);
  await history.load();
  while (history.hasMore) await history.loadMore();
  await history.loadMore();
  expect(history.events).toEqual(entries);
  expect(read).toHaveBeenCalledTimes(reads);
});

test('entries written while the user reads repeat nothing', async () => {
  const { entries, history } = build(60);
  await history.load();
  entries.unshift(entry(62), entry(61));
  await history.loadMore();
  expect(history.events.map(({ id }) => id)).toEqual(Array.from({ length: 48 }, (_, index) => 60 - index));
});

test('an entry that follows a whole page pushes none out', async () => {
  const { entries, history } = build(25);
  await history.load();
  await history.loadMore();
  entries.unshift(entry(26));
  await history.load();
  expect(history.events).toEqual(entries);
});

test('a page that comes after the filter has changed is dropped', async () => {
  const { history, read, store } = build(60);
  const stop = history.activate();
  await vi.waitFor(() => expect(history.events).toHaveLength(25));
  const late = history.loadMore();
  read.mockResolvedValueOnce([entry(7)]);
  store.setTournamentFilterShowAppOpens(false);
  await late;
  await vi.waitFor(() => expect(history.isLoading).toBe(false));
  expect(history.events).toEqual([entry(7)]);
  expect(history.isFiltered).toBe(true);
  stop();
});

test('the filter is taken over as a whole, and only if it changes something', () => {
  const { store } = build(0);
  const filter = new HistoryFilterModel(store);
  expect([filter.canApply, filter.rangeText]).toEqual([false, 'Select date range']);

  filter.toggleAppOpens();
  filter.toggleModeToggles();
  expect(filter.canApply).toBe(false);
  filter.toggleModeToggles();
  filter.setStartDate(DateTime.local(2026, 3, 7));
  filter.setEndDate(DateTime.local(2026, 3, 12));
  expect([filter.canApply, filter.rangeText]).toEqual([true, 'Mar 7, 2026 - Mar 12, 2026']);
  expect(store.tournamentFilterShowAppOpens).toBe(true);

  filter.apply();
  expect(filter.canApply).toBe(false);
  expect(store.tournamentFilterShowAppOpens).toBe(false);
  expect(store.tournamentFilterEndDate?.day).toBe(12);
});
