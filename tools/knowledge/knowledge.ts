/** Writes the three fishing databases from the tables in this folder, if they hold good advice: `npm run knowledge`. */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { run } from '../run';
import { checkStrategies } from './check';
import { createDatabase, type KnowledgeDatabase } from './database';
import { writeStrategies } from './strategies';
import { writeTournamentPatterns } from './tournament';
import { checkTournamentPatterns, startFrom } from './tournament/check';

const target = join(import.meta.dirname, '../../assets/databases');

async function make(write: (db: KnowledgeDatabase) => void) {
  const db = await createDatabase();
  write(db);
  return db;
}

async function makeAll() {
  // All tables are read before the first situation is looked at, so that a slip is told at once.
  const largemouth = await make((db) => writeStrategies(db, 'largemouth'));
  const smallmouth = await make((db) => writeStrategies(db, 'smallmouth'));
  const tournament = await make(writeTournamentPatterns);
  console.log('The tables are fine. Looking at every situation …');

  console.log(checkStrategies(largemouth, 'largemouth'));
  console.log(checkStrategies(smallmouth, 'smallmouth'));
  checkTournamentPatterns(tournament, startFrom(largemouth, smallmouth));

  const files = {
    'strategy.sqlite': largemouth,
    'smallmouth.sqlite': smallmouth,
    'tournament_patterns.sqlite': tournament,
  };
  for (const [file, db] of Object.entries(files)) writeFileSync(join(target, file), db.bytes());
  const { succeeded, output } = await run('oxfmt tools/knowledge');
  if (!succeeded) throw new Error(`The databases are written, but the tables couldn't be formatted: ${output}`);
}

makeAll().catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
