import { databaseFiles } from '@/platform/sqlite';
import type { Database } from '@/platform/sqlite/types';

type Use = <T>(failure: string, work: (database: Database) => Promise<T>) => Promise<T>;

const isDamage = (error: unknown) => /malformed|not a database/i.test(String(error));

/**
 * Gives access to a database that the app fills itself. Whoever comes first opens it and creates what the schema asks
 * for; the others wait for the same opening. After a failure the next call tries again. A damaged file stays on the
 * device under another name, and a new one takes its place.
 *
 * Every failure is logged, an opening's as `openingFailure` and an operation's as its own text, and reaches the caller.
 */
export function localDatabase(file: string, schema: string, openingFailure: string): Use {
  let opening: Promise<Database> | null = null;

  async function open(isDamaged = false) {
    try {
      if (isDamaged) await databaseFiles.setAside(file);
      const database = await databaseFiles.open(file);
      await database.exec(schema);
      return database;
    } catch (error) {
      opening = null;
      console.error(openingFailure, error);
      throw error;
    }
  }

  async function run<T>(database: Promise<Database>, failure: string, work: (database: Database) => Promise<T>) {
    const opened = await database;
    try {
      return await work(opened);
    } catch (error) {
      console.error(failure, error);
      throw error;
    }
  }

  return async (failure, work) => {
    const used = (opening ??= open());
    try {
      return await run(used, failure, work);
    } catch (error) {
      if (!isDamage(error)) throw error;
      // Whoever sees the damage first replaces the file for all.
      if (opening === used || opening === null) opening = open(true);
      return run(opening, failure, work);
    }
  };
}
