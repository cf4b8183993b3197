import { createDatabase, type KnowledgeDatabase } from '../database';
import { writeStrategies } from '../strategies';
import { writeTournamentPatterns } from '.';
import { checkTournamentPatterns, startFrom } from './check';

let startOf: ReturnType<typeof startFrom>;
beforeAll(async () => {
  const [largemouth, smallmouth] = [await createDatabase(), await createDatabase()];
  writeStrategies(largemouth, 'largemouth');
  writeStrategies(smallmouth, 'smallmouth');
  startOf = startFrom(largemouth, smallmouth);
});

/** Writes everything except the patterns that `isForgotten` picks. */
async function writeWithout(isForgotten: (pattern: Record<string, unknown>) => boolean) {
  const db = await createDatabase();
  const forgetful: KnowledgeDatabase = {
    ...db,
    table: (name, rows) =>
      db.table(name, name === 'tournament_patterns' ? rows.filter((row) => !isForgotten(row)) : rows),
  };
  writeTournamentPatterns(forgetful);
  checkTournamentPatterns(db, startOf);
}

test.each([
  ['a season', { season: 'Winter' }, 'Largemouth Bass, Highland Reservoir, Winter, sunny, wind Low: 0 sections'],
  ['a clarity', { water_clarity: 'Dirty' }, '0 patterns for Dirty water, at least 3 are needed'],
  ['a clarity offshore', { water_clarity: 'Dirty', style: 'Offshore' }, 'best area for Offshore: 2 clarities'],
  ['what is won where the baits are', { minor_section_of_lake: 'First Half of the Creek' }, 'Winter, sunny, wind Low'],
  ['a section', { major_section_of_lake: 'Mid Lake', minor_section_of_lake: 'Backwater' }, 'Mid Lake, Backwater'],
])('a gap is told in words: %s', async (_, gap, message) => {
  const isForgotten = (row: Record<string, unknown>) => Object.entries(gap).every(([key, value]) => row[key] === value);
  await expect(writeWithout(isForgotten)).rejects.toThrow(message);
});

test('there is advice for every day', { timeout: 30_000 }, async () => {
  await expect(writeWithout(() => false)).resolves.toBeUndefined();
});
