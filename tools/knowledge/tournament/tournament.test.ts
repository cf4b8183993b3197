import { createDatabase, type KnowledgeDatabase } from '../database';
import { writeTournamentPatterns } from '.';
import { checkTournamentPatterns } from './check';

/** Writes everything except the patterns that `isForgotten` picks. */
async function writeWithout(isForgotten: (pattern: Record<string, unknown>) => boolean) {
  const db = await createDatabase();
  const forgetful: KnowledgeDatabase = {
    ...db,
    table: (name, rows) =>
      db.table(name, name === 'tournament_patterns' ? rows.filter((row) => !isForgotten(row)) : rows),
  };
  writeTournamentPatterns(forgetful);
  checkTournamentPatterns(db);
}

test.each([
  ['a season', { season: 'Winter' }, 'Largemouth Bass, Highland Reservoir, Winter, sunny, wind Low: 0 sections'],
  ['a clarity', { water_clarity: 'Dirty' }, '0 patterns for Dirty water, at least 3 are needed'],
  ['a clarity offshore', { water_clarity: 'Dirty', style: 'Offshore' }, 'best area for Offshore: 2 clarities'],
  ['a section', { major_section_of_lake: 'Mid Lake', minor_section_of_lake: 'Backwater' }, 'Mid Lake, Backwater'],
])('a gap is told in words: %s', async (_, gap, message) => {
  const isForgotten = (row: Record<string, unknown>) => Object.entries(gap).every(([key, value]) => row[key] === value);
  await expect(writeWithout(isForgotten)).rejects.toThrow(message);
});

test('there is advice for every day', { timeout: 30_000 }, async () => {
  await expect(writeWithout(() => false)).resolves.toBeUndefined();
});
