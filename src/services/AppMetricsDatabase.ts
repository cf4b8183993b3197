/*
 * Keeps usage events in a local SQLite table until they are uploaded. Metrics are flattened into
 * columns on the way in, and rows come out raw, with the ids that a later deletion needs. Reading
 * a batch removes nothing: until its ids are deleted, the next read returns the same rows.
 */
import type { SqlValue } from '@/platform/sqlite/types';
import { localDatabase } from './localDatabase';
import type { AppEnvironment, AppMetric, AppMetricTypeCode } from './metrics';

/**
 * Field names must equal the column names, because `SELECT *` rows get this type without a check.
 */
interface StoredMetric {
  id: number;
  user_id: string | null;
  user_interaction_type: AppMetricTypeCode;
  value: string | null;
  lake_id: number | null;
  /** Milliseconds since the epoch, as all times of the table. */
  interaction_date_time: number;
  is_orvel_user: number;
  seconds_since_app_opened: number;
  platform: string;
  app_version: string;
  environment: AppEnvironment | null;
  session_id: string | null;
  /**
   * When the row was stored, not when the event happened; batches are ordered by it.
   */
  created_at: number;
}

/**
 * `IF NOT EXISTS` leaves an existing table as it is, so a column added here doesn't reach devices
 * that already have one.
 */
const use = localDatabase(
  'app_metrics.db',
  `CREATE TABLE IF NOT EXISTS app_metrics (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id TEXT,
    user_interaction_type INTEGER NOT NULL,
    value TEXT,
    lake_id INTEGER,
    interaction_date_time INTEGER NOT NULL,
    is_orvel_user INTEGER NOT NULL,
    seconds_since_app_opened INTEGER NOT NULL,
    platform TEXT NOT NULL,
    app_version TEXT NOT NULL,
    environment TEXT,
    session_id TEXT,
    created_at INTEGER NOT NULL DEFAULT (strftime('%s', 'now') * 1000)
  );
  CREATE INDEX IF NOT EXISTS idx_app_metrics_created_at ON app_metrics (created_at ASC);`,
  '[AppMetricsDatabase] Failed to initialize database:',
);

/**
 * Twelve columns, twelve placeholders, filled by position: a change here needs the same change in
 * `parameters`.
 */
const insertion = `INSERT INTO app_metrics (
  user_id, user_interaction_type, value, lake_id, interaction_date_time, is_orvel_user, seconds_since_app_opened,
  platform, app_version, environment, session_id, created_at
) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`;

/**
 * SQLite has no booleans or dates, so these become 1 or 0 and milliseconds, and absent values
 * become null. `storedToAppMetric` reverses this.
 */
const parameters = (metric: AppMetric): SqlValue[] => [
  metric.userId ?? null,
  metric.userInteractionType,
  metric.value ?? null,
  metric.lakeId ?? null,
  metric.interactionDateTime.getTime(),
  metric.isOrvelUser ? 1 : 0,
  metric.secondsSinceAppOpened,
  metric.platform,
  metric.appVersion,
  metric.environment ?? null,
  metric.sessionId ?? null,
  Date.now(),
];

/** A row as the web service wants it. */
export const storedToAppMetric = (row: StoredMetric): AppMetric => ({
  userId: row.user_id ?? undefined,
  userInteractionType: row.user_interaction_type,
  value: row.value ?? undefined,
  lakeId: row.lake_id ?? undefined,
  interactionDateTime: new Date(row.interaction_date_time),
  isOrvelUser: row.is_orvel_user === 1,
  secondsSinceAppOpened: row.seconds_since_app_opened,
  platform: row.platform,
  appVersion: row.app_version,
  environment: row.environment,
  sessionId: row.session_id ?? undefined,
});

/** Usage events that wait for their upload. */
export const appMetricsDb = {
  insertMetric: (metric: AppMetric) =>
    use('[AppMetricsDatabase] Failed to insert metric:', (db) => db.run(insertion, parameters(metric))),

  /** Stores all of them or none. */
  insertMetricsBatch: (metrics: readonly AppMetric[]) =>
    use('[AppMetricsDatabase] Failed to batch insert metrics:', (db) =>
      db.transaction(async (tx) => {
        // One transaction spans the loop, so a failing insert rejects the whole batch.
        for (const metric of metrics) await tx.run(insertion, parameters(metric));
      }),
    ),

  /** The oldest first. */
  getMetricsBatch: (limit: number) =>
    use('[AppMetricsDatabase] Failed to get metrics batch:', (db) =>
      db.all<StoredMetric>('SELECT * FROM app_metrics ORDER BY created_at ASC LIMIT ?', [limit]),
    ),

  // Each id gets its own placeholder: `[4, 7]` gives `IN (?, ?)`. An empty list gives `IN ()`,
  // which SQLite accepts and which matches no row.
  deleteMetricsByIds: (ids: readonly number[]) =>
    use('[AppMetricsDatabase] Failed to delete metrics:', (db) =>
      db.run(`DELETE FROM app_metrics WHERE id IN (${ids.map(() => '?').join(', ')})`, [...ids]),
    ),

  getQueueCount: () =>
    use('[AppMetricsDatabase] Failed to get queue count:', async (db) => {
      const [row] = await db.all<{ count: number }>('SELECT COUNT(*) AS count FROM app_metrics');
      return row?.count ?? 0;
    }),

  // `AUTOINCREMENT` doesn't reuse ids even after this, so a late deletion by id can't hit newer
  // rows.
  clearAllMetrics: () =>
    use('[AppMetricsDatabase] Failed to clear metrics:', (db) => db.run('DELETE FROM app_metrics')),
};
