import type { ValueOf } from '@/types';
import { localDatabase } from './localDatabase';

/** The kinds of entries. The values are stored. */
export const TournamentEventType = {
  AppOpened: 'app_opened',
  AppBackgrounded: 'app_backgrounded',
  ModeEnabled: 'mode_enabled',
  ModeDisabled: 'mode_disabled',
} as const;
export type TournamentEventType = ValueOf<typeof TournamentEventType>;

export interface TournamentEvent {
  id: number;
  event_type: TournamentEventType;
  /** Milliseconds since the epoch. */
  timestamp: number;
}

/** Without kinds every kind counts, without a bound that end is open. Both bounds belong to the range. */
export interface TournamentEventFilter {
  kinds: readonly TournamentEventType[];
  from: number | null;
  to: number | null;
}

const use = localDatabase(
  'tournament_audit.db',
  `CREATE TABLE IF NOT EXISTS tournament_events (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    event_type TEXT NOT NULL,
    timestamp INTEGER NOT NULL
  );
  CREATE INDEX IF NOT EXISTS idx_timestamp ON tournament_events (timestamp DESC);
  CREATE INDEX IF NOT EXISTS idx_event_type_timestamp ON tournament_events (event_type, timestamp DESC);`,
  'Failed to initialize tournament audit database:',
);

/** The history of tournament mode. Entries are never changed. */
export const tournamentAuditDb = {
  insertEvent: (kind: TournamentEventType) =>
    use('Failed to insert tournament event:', (db) =>
      db.run('INSERT INTO tournament_events (event_type, timestamp) VALUES (?, ?)', [kind, Date.now()]),
    ),

  /** The newest first. */
  getEventsFilteredPaginated: (limit: number, offset: number, { kinds, from, to }: TournamentEventFilter) =>
    use('Failed to get filtered paginated tournament events:', (db) => {
      const conditions = [
        kinds.length > 0 && `event_type IN (${kinds.map(() => '?').join(', ')})`,
        from !== null && 'timestamp >= ?',
        to !== null && 'timestamp <= ?',
      ].filter((condition) => condition !== false);
      const where = conditions.length ? ` WHERE ${conditions.join(' AND ')}` : '';
      return db.all<TournamentEvent>(
        // Entries of the same moment need an order too, or a page could repeat one and miss another.
        `SELECT id, event_type, timestamp FROM tournament_events${where} ORDER BY timestamp DESC, id DESC LIMIT ? OFFSET ?`,
        [...kinds, from, to, limit, offset].filter((parameter) => parameter !== null),
      );
    }),

  clearAllEvents: () => use('Failed to clear tournament events:', (db) => db.run('DELETE FROM tournament_events')),
};
