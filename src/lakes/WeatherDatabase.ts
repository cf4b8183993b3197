import { DateTime } from 'luxon';
import { keyValue } from '@/platform/keyValue';
import { LegacyKey } from '@/platform/StorageKey';
import type { Connection } from '@/platform/sqlite/types';
import { localDatabase } from '@/services/localDatabase';
import type { Location } from './Lake';
import type { LakeWeather } from './weather';
import { restoreWeatherDetails } from './weatherDetails';

interface StoredWeather {
  lake_id: number;
  latitude: number;
  longitude: number;
  /** Milliseconds since the epoch, as all times of the table. */
  refreshed_on: number;
  weather_details: string;
}

const use = localDatabase(
  'weather.db',
  `CREATE TABLE IF NOT EXISTS lake_weather (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    lake_id INTEGER NOT NULL UNIQUE,
    latitude REAL NOT NULL,
    longitude REAL NOT NULL,
    refreshed_on INTEGER NOT NULL,
    weather_details TEXT NOT NULL,
    created_at INTEGER NOT NULL DEFAULT (strftime('%s', 'now') * 1000),
    updated_at INTEGER NOT NULL DEFAULT (strftime('%s', 'now') * 1000)
  );
  CREATE INDEX IF NOT EXISTS idx_lake_weather_lake_id ON lake_weather(lake_id);
  CREATE TABLE IF NOT EXISTS past_weather (
    lake_id INTEGER NOT NULL,
    day TEXT NOT NULL,
    weather TEXT NOT NULL,
    PRIMARY KEY (lake_id, day)
  );`,
  '[WeatherDatabase] Failed to initialize database:',
);

async function write(db: Connection, { lakeId, location, refreshedOn, weatherDetails }: LakeWeather) {
  const now = Date.now();
  await db.run(
    `INSERT OR REPLACE INTO lake_weather
      (lake_id, latitude, longitude, refreshed_on, weather_details, created_at, updated_at)
    VALUES (?, ?, ?, ?, ?, COALESCE((SELECT created_at FROM lake_weather WHERE lake_id = ?), ?), ?)`,
    [
      lakeId,
      location.latitude,
      location.longitude,
      refreshedOn.toMillis(),
      JSON.stringify(weatherDetails),
      lakeId,
      now,
      now,
    ],
  );
}

/** So many past days stay: each takes some 76 kB. */
const PAST_DAYS = 20;

/** The latest weather of every lake that was looked at, and the past days that were looked back at last. */
export const weatherDb = {
  getWeatherForLake: (lakeId: number): Promise<LakeWeather | null> =>
    use('[WeatherDatabase] Failed to get weather for lake:', async (db) => {
      const [row] = await db.all<StoredWeather>('SELECT * FROM lake_weather WHERE lake_id = ?', [lakeId]);
      return row
        ? {
            location: { longitude: row.longitude, latitude: row.latitude },
            lakeId: row.lake_id,
            refreshedOn: DateTime.fromMillis(row.refreshed_on),
            weatherDetails: restoreWeatherDetails(JSON.parse(row.weather_details)),
          }
        : null;
    }),

  saveWeatherForLake: (weather: LakeWeather) =>
    use('[WeatherDatabase] Failed to save weather for lake:', (db) => write(db, weather)),

  /** `day` as yyyy-MM-dd. */
  getPastWeather: (lakeId: number, day: string): Promise<LakeWeather | null> =>
    use('[WeatherDatabase] Failed to get past weather:', async (db) => {
      const [row] = await db.all<{ weather: string }>(
        'SELECT weather FROM past_weather WHERE lake_id = ? AND day = ?',
        [lakeId, day],
      );
      return row ? parseLakeWeather(row.weather) : null;
    }),
  savePastWeather: (weather: LakeWeather, day: string) =>
    use('[WeatherDatabase] Failed to save past weather:', (db) =>
      db.transaction(async (tx) => {
        await tx.run('INSERT OR REPLACE INTO past_weather (lake_id, day, weather) VALUES (?, ?, ?)', [
          weather.lakeId,
          day,
          JSON.stringify(weather),
        ]);
        // Replaced rows count as new.
        await tx.run(
          'DELETE FROM past_weather WHERE rowid NOT IN (SELECT rowid FROM past_weather ORDER BY rowid DESC LIMIT ?)',
          [PAST_DAYS],
        );
      }),
    ),
  /** Older versions kept each past day in the key-value store, until that was full. Never rejects. */
  async forgetPastDaysOfOlderVersions(): Promise<void> {
    try {
      const keys = (await keyValue.keys()).filter((key) => key.startsWith(LegacyKey.pastWeather));
      if (keys.length) await keyValue.remove(keys);
    } catch (error) {
      console.error('[WeatherDatabase] Old past days are left:', error);
    }
  },

  /** Writes all of them or none. */
  insertWeatherBatch: (list: readonly LakeWeather[]) =>
    use('[WeatherDatabase] Failed to batch insert weather:', (db) =>
      db.transaction(async (tx) => {
        for (const weather of list) await write(tx, weather);
      }),
    ),

  /** Older versions kept each lake's weather in the key-value store. Never rejects. */
  async migrateFromKeyValueStore(): Promise<void> {
    try {
      if ((await keyValue.get(LegacyKey.weatherMigrated)) === 'true') return;
      const keys = (await keyValue.keys()).filter((key) => key.startsWith(LegacyKey.weather));
      const texts = keys.length ? await keyValue.getMany(keys) : [];
      const list = texts.flatMap((text, index) => {
        try {
          return text ? [parseLakeWeather(text)] : [];
        } catch (error) {
          console.warn(`[WeatherDatabase] Failed to parse weather entry for key ${keys[index]}:`, error);
          return [];
        }
      });
      if (list.length) await weatherDb.insertWeatherBatch(list);
      if (keys.length) await keyValue.remove(keys);
      await keyValue.set(LegacyKey.weatherMigrated, 'true');
    } catch (error) {
      console.error('[WeatherDatabase] Migration failed, will retry on next launch:', error);
    }
  },
};

/** Reads what `JSON.stringify` made of a lake's weather; throws when something is missing. */
export function parseLakeWeather(text: string): LakeWeather {
  const stored = JSON.parse(text) as {
    location?: Location;
    lakeId?: number;
    refreshedOn?: string;
    weatherDetails?: [];
  };
  const { location, lakeId, refreshedOn, weatherDetails } = stored;
  if (!location || lakeId == null || !refreshedOn || !Array.isArray(weatherDetails)) {
    throw new Error('Incomplete weather');
  }
  return {
    location,
    lakeId,
    refreshedOn: DateTime.fromISO(refreshedOn),
    weatherDetails: restoreWeatherDetails(weatherDetails),
  };
}
