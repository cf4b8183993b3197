/** Writes the three fishing databases from the tables in this folder, if they hold good advice: `npm run knowledge`. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { checkStrategies } from './check';
import { createDatabase, type KnowledgeDatabase } from './database';
import { writeStrategies } from './strategies';
import { writeTournamentPatterns } from './tournament';

const target = join(import.meta.dirname, '../../assets/databases');

async function make(file: string, write: (db: KnowledgeDatabase) => void | Promise<void>) {
  const db = await createDatabase();
  await write(db);
  const bytes = db.bytes();
  writeFileSync(join(target, file), bytes);
  console.log(`${file}: ${Math.round(bytes.length / 1000)} kB`);
}

async function writeAndCheck(db: KnowledgeDatabase, folder: string) {
  writeStrategies(db, folder);
  console.log(`Looking at every situation for ${folder} …`);
  console.log(`${folder}: good advice in ${await checkStrategies(db, folder)} situations`);
}

async function run() {
  mkdirSync(target, { recursive: true });
  await make('tournament_patterns.sqlite', writeTournamentPatterns);
  await make('strategy.sqlite', (db) => writeAndCheck(db, 'largemouth'));
  await make('smallmouth.sqlite', (db) => writeAndCheck(db, 'smallmouth'));
}

run().catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
