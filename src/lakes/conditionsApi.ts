import type { DateTime } from 'luxon';
import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import {
  lakeCharacteristics,
  type GenerationSchedule,
  type LakeCharacteristics,
  type LakeLevelReading,
  type SectionOfLakeBounds,
} from './conditions';
import type { Lake } from './Lake';
import { toLake, type LakeResource } from './LakeService';
import type { LakeMaps, WaterClarityMap } from './mapData';
import { isUserLake } from './UserLake';
import type { WeatherTimeSliceResource } from './weather';

/** The conditions at a user's own lake. */
export interface PlaceConditions {
  inflowGenerationSchedules?: GenerationSchedule[] | null;
  outflowGenerationSchedule?: GenerationSchedule | null;
  weather?: WeatherTimeSliceResource[] | null;
}

/** The conditions of a lake of the catalogue. */
export interface LakeConditions
  extends PlaceConditions, Omit<LakeResource, 'id' | 'name' | 'surfaceAcres' | 'polygonIds'>, LakeCharacteristics {
  lakeName: string;
  sectionsOfLakeBounds?: SectionOfLakeBounds[] | null;
  lakeLevels?: LakeLevelReading[] | null;
  sectionOfLakeMap?: LakeMaps['sectionOfLakeMap'];
  lakeTurbidityMaps?: Omit<WaterClarityMap, 'timestamp'>[] | null;
  lakePolygonMap?: LakeMaps['lakePolygonMap'];
  tidalAreaMap?: LakeMaps['tidalAreaMap'];
}

async function get<Answer>(path: string, params: Record<string, unknown>, signal: AbortSignal) {
  const { data } = await baseApi.get<Answer | null>(path, { params, signal });
  return data;
}

/** The present conditions, or those of a past day, given as yyyy-MM-dd. */
export const getLakeConditions = (lake: Lake, date: string | null, signal: AbortSignal) =>
  get<LakeConditions>(
    endpoints.conditions(lake.id),
    { lakeLevelDaysLimit: 7, lakeTurbidityDaysLimit: 60, daysOfHistory: 3, ...(date && { date }) },
    signal,
  );

export const getPlaceConditions = ({ location }: Lake, date: string | null, signal: AbortSignal) =>
  get<PlaceConditions>(
    endpoints.conditions(),
    { latitude: location.latitude, longitude: location.longitude, ...(date && { date }) },
    signal,
  );

/** The hourly weather between two moments, both included. */
export function getWeatherHistory(lake: Lake, start: DateTime, end: DateTime, signal: AbortSignal) {
  const { latitude, longitude } = lake.location;
  const [startDate, endDate] = [start, end].map((time) => time.toISO({ suppressMilliseconds: true }));
  return get<WeatherTimeSliceResource[]>(
    endpoints.historicWeather(isUserLake(lake) ? undefined : lake.id),
    { ...(isUserLake(lake) && { latitude, longitude }), startDate, endDate },
    signal,
  );
}

// What an answer says

/** The lake's record. The answer tells neither its area nor its polygons, so `known` lends them. */
export const lakeOf = (answer: LakeConditions, { id, surfaceAcres, polygonIds }: Lake): Lake =>
  toLake({
    ...answer,
    id,
    name: answer.lakeName,
    state: answer.state ?? '',
    county: answer.county ?? '',
    surfaceAcres,
    polygonIds,
  });

export const characteristicsOf = (answer: LakeConditions) =>
  Object.fromEntries(lakeCharacteristics.map((name) => [name, answer[name]])) as LakeCharacteristics;

/** The latest first. */
export const lakeLevelsOf = ({ lakeLevels }: LakeConditions) =>
  [...(lakeLevels ?? [])].sort((first, second) => Date.parse(second.date) - Date.parse(first.date));

/** A map that the answer leaves out stays as it is. */
export function lakeMapsOf(answer: LakeConditions, known: LakeMaps | null): LakeMaps {
  const waterClarityMaps = answer.lakeTurbidityMaps?.map(
    ({ revision, date, tilePath, minTurbidity, maxTurbidity }) => ({
      revision,
      date,
      tilePath,
      minTurbidity,
      maxTurbidity,
      timestamp: Date.parse(date),
    }),
  );
  return {
    sectionOfLakeMap: answer.sectionOfLakeMap ?? known?.sectionOfLakeMap ?? null,
    waterClarityMaps: waterClarityMaps ?? known?.waterClarityMaps ?? null,
    lakePolygonMap: answer.lakePolygonMap ?? known?.lakePolygonMap ?? null,
    tidalAreaMap: answer.tidalAreaMap ?? known?.tidalAreaMap ?? null,
  };
}
