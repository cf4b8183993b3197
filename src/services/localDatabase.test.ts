import { createStore, get, set } from 'idb-keyval';
import { databaseFiles } from '@/platform/sqlite';
import { tournamentAuditDb, TournamentEventType } from './TournamentAuditDatabase';

const file = 'tournament_audit.db';
const files = createStore('databases', 'files');
const history = async () =>
  (await tournamentAuditDb.getEventsFilteredPaginated(9, 0, { kinds: [], from: null, to: null })).length;

test.each([
  ['cut in half', (bytes: Uint8Array) => bytes.slice(0, bytes.length / 2)],
  ['overwritten', (bytes: Uint8Array) => bytes.fill(7)],
])('a database that was %s is kept, and a new one takes the next entries', async (_, damage) => {
  vi.spyOn(console, 'error').mockReturnValue();
  await tournamentAuditDb.insertEvent(TournamentEventType.AppOpened);
  await set(file, damage((await get<Uint8Array>(file, files))!), files);
  await set(`version:${file}`, Math.random(), files);

  const entries = [TournamentEventType.ModeEnabled, TournamentEventType.ModeDisabled];
  await Promise.all(entries.map(tournamentAuditDb.insertEvent));
  expect(await history()).toBe(2);
  expect(await databaseFiles.exists(`${file}.damaged`)).toBe(true);
});
