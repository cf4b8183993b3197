import initSqlJs, { type BindParams } from 'sql.js';

type Row = Record<string, string | number | null>;

/** A database under construction. The same tables in the same order give the same bytes. */
export interface KnowledgeDatabase {
  /** Creates a table with the columns of its first row, and writes the rows. Columns keep numbers and texts as given. */
  table(name: string, rows: readonly Row[]): void;
  /** What a query finds, to check what was written. */
  all<T>(sql: string, params?: BindParams): T[];
  /** The bytes of the database file. */
  bytes(): Uint8Array;
}

const quote = (name: string) => `"${name}"`;

export async function createDatabase(): Promise<KnowledgeDatabase> {
  const db = new (await initSqlJs()).Database();
  return {
    table(name, rows) {
      const columns = Object.keys(rows[0] ?? {});
      // No indexes: the engine's queries are slower with them.
      db.run(`CREATE TABLE ${quote(name)} (${columns.map(quote).join(', ')})`);
      const insert = db.prepare(`INSERT INTO ${quote(name)} VALUES (${columns.map(() => '?').join(', ')})`);
      db.run('BEGIN');
      for (const row of rows) insert.run(columns.map((column) => row[column] ?? null));
      db.run('COMMIT');
      insert.free();
    },
    all<T>(sql: string, params?: BindParams) {
      const statement = db.prepare(sql, params);
      const found: T[] = [];
      while (statement.step()) found.push(statement.getAsObject() as T);
      statement.free();
      return found;
    },
    bytes: () => db.export(),
  };
}
