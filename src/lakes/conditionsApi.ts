/*
 * Asks the web service for the conditions of a lake or a user's own place, or for hourly weather
 * between two moments, and turns the raw answers into typed values. Each exported request picks a
 * path, parameters and a reader; one shared helper sends it and hands the body to that reader. The
 * lake reader builds on the place reader and adds what is read for catalogue lakes. Nothing is
 * kept here: merging maps into those already known returns a new object.
 */
import type { DateTime } from 'luxon';
import { object, or, type Read } from '@/helpers/reading';
import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import { readCharacteristics, readGenerationSchedules, readLakeLevels, readSectionBounds } from './conditions';
import type { Lake } from './Lake';
import { renewLake } from './LakeService';
import { readLakeMaps, type LakeMaps } from './mapData';
import { isUserLake } from './UserLake';
import { readWeatherSlices } from './weatherDetails';

/** The conditions at a user's own lake. */
const readPlaceConditions = (sent: unknown) => ({
  schedules: readGenerationSchedules(sent),
  weather: or(readWeatherSlices, [])(object(sent).weather),
});
/**
 * Derived from the reader, so a field added there appears here by itself.
 */
export type PlaceConditions = ReturnType<typeof readPlaceConditions>;

/** The conditions of a lake of the catalogue. */
function readLakeConditions(sent: unknown) {
  // Held by `describe` below as well, so the whole raw answer stays in memory as long as the
  // conditions do.
  const answer = object(sent);
  return {
    ...readPlaceConditions(answer),
    characteristics: readCharacteristics(answer),
    sectionBounds: or(readSectionBounds, [])(answer.sectionsOfLakeBounds),
    levels: or(readLakeLevels, [])(answer.lakeLevels),
    maps: readLakeMaps({ ...answer, waterClarityMaps: answer.lakeTurbidityMaps }),
    /** The record of the lake, renewed. */
    describe: (lake: Lake) => renewLake(lake, answer),
  };
}
export type LakeConditions = ReturnType<typeof readLakeConditions>;

/**
 * The body stays `unknown` until `read` has given it a type. A failed or aborted request rejects
 * before `read` runs, and an error thrown by `read` rejects the same promise.
 */
async function get<Answer>(path: string, params: Record<string, unknown>, signal: AbortSignal, read: Read<Answer>) {
  const { data } = await baseApi.get<unknown>(path, { params, signal });
  return read(data);
}

/** The present conditions, or those of a past day, given as yyyy-MM-dd. */
export const getLakeConditions = (lake: Lake, date: string | null, signal: AbortSignal) =>
  get(
    endpoints.conditions(lake.id),
    { lakeLevelDaysLimit: 7, lakeTurbidityDaysLimit: 60, daysOfHistory: 3, ...(date && { date }) },
    signal,
    readLakeConditions,
  );

/**
 * The path carries no id here, so the coordinates tell the place. Spreading a null `date` adds
 * nothing, which leaves the parameter out.
 */
export const getPlaceConditions = ({ location }: Lake, date: string | null, signal: AbortSignal) =>
  get(
    endpoints.conditions(),
    { latitude: location.latitude, longitude: location.longitude, ...(date && { date }) },
    signal,
    readPlaceConditions,
  );

/** The hourly weather between two moments, both included. */
export function getWeatherHistory(lake: Lake, start: DateTime, end: DateTime, signal: AbortSignal) {
  const { latitude, longitude } = lake.location;
  // Each text keeps the UTC offset of its own DateTime. Milliseconds are dropped only when they
  // are zero, as in 2026-07-10T05:00:00-05:00.
  const [startDate, endDate] = [start, end].map((time) => time.toISO({ suppressMilliseconds: true }));
  return get(
    endpoints.historicWeather(isUserLake(lake) ? undefined : lake.id),
    { ...(isUserLake(lake) && { latitude, longitude }), startDate, endDate },
    signal,
    readWeatherSlices,
  );
}

/** A map that an answer leaves out stays as it is. */
export const renewMaps = (known: LakeMaps | null, maps: LakeMaps): LakeMaps => ({
  sectionOfLakeMap: maps.sectionOfLakeMap ?? known?.sectionOfLakeMap ?? null,
  waterClarityMaps: maps.waterClarityMaps ?? known?.waterClarityMaps ?? null,
  lakePolygonMap: maps.lakePolygonMap ?? known?.lakePolygonMap ?? null,
  tidalAreaMap: maps.tidalAreaMap ?? known?.tidalAreaMap ?? null,
});
