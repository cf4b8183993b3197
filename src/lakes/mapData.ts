import type { AxiosInstance } from 'axios';
import { DateTime } from 'luxon';
import { list, number, or, record, text, time } from '@/helpers/reading';
import { HOUR } from '@/helpers/time';
import type { Box } from '@/platform/mapView/types';
import { baseApi } from '@/services/api';
import { authenticatedEndpoints, endpoints } from '@/services/endpoints';

/** Tile paths of the base data layers; the web service may leave any out. */
export interface BaseMapUrls {
  /** Water bodies, water areas and flowlines. */
  baseMapUrl?: string;
  /** Lake outlines and labels. */
  lakePolygonsUrl?: string;
  inflowsUrl?: string;
  /** Shore fetch and wind arrows. */
  windEffects?: string;
  /** Waves, calm water and eddies. */
  windEffectsV2?: string;
}

/** One run of the streamflow forecast. */
export interface FlowForecastMapInfo {
  /** The start of the run as yyyyMMddHH in UTC. */
  cycle: string;
  /** Ends in ".pmtiles". */
  tilePath: string;
}

/** A day with recent satellite imagery. */
export interface SatelliteDate {
  /** ISO text. */
  date: string;
}

export interface WaterClarityMap {
  revision: number | null;
  /** The day of the map, as ISO text. */
  date: string;
  tilePath: string;
  /** 0 is clear, 1 dirty. */
  minTurbidity: number | null;
  maxTurbidity: number | null;
  /** `date` in milliseconds since the epoch. */
  timestamp: number;
}

export interface TidalAreaMap {
  id?: number;
  /** The start of the run as yyyyMMdd_HH in UTC. */
  cycle?: string;
  /** Ends in the hours that the run covers, such as "_h024_f048": 24 back to 48 ahead. */
  tilePath: string;
  minZoomLevel?: number;
  maxZoomLevel?: number;
}

/** The maps of one lake. The order of the fields is that of the stored JSON. */
export interface LakeMaps {
  sectionOfLakeMap: { tilePath: string } | null;
  waterClarityMaps: WaterClarityMap[] | null;
  lakePolygonMap: { tilePath: string } | null;
  /** Undefined while nobody knows whether the shown day has one. */
  tidalAreaMap: TidalAreaMap | null | undefined;
}

const tiles = record({ tilePath: text });
const waterClarityMap = record<Omit<WaterClarityMap, 'timestamp'>>({
  revision: or(number, null),
  date: time,
  tilePath: text,
  minTurbidity: or(number, null),
  maxTurbidity: or(number, null),
});
const tidalAreaMap = record<TidalAreaMap>({
  id: or(number, undefined),
  cycle: or(text, undefined),
  tilePath: text,
  minZoomLevel: or(number, undefined),
  maxZoomLevel: or(number, undefined),
});

export const readLakeMaps = record<LakeMaps>({
  sectionOfLakeMap: or(tiles, null),
  waterClarityMaps: or(
    list((sent) => {
      const map = waterClarityMap(sent);
      return { ...map, timestamp: Date.parse(map.date) };
    }),
    null,
  ),
  lakePolygonMap: or(tiles, null),
  tidalAreaMap: or(tidalAreaMap, null),
});

const baseMapFields = ['baseMapUrl', 'lakePolygonsUrl', 'inflowsUrl', 'windEffects', 'windEffectsV2'] as const;

const readBaseMaps = list(record({ baseMapType: number, tilePath: text }));

/** Null when the web service has nothing to say. */
export async function getBaseMaps(): Promise<BaseMapUrls | null> {
  const { data } = await baseApi.get<unknown>(endpoints.baseMap);
  const maps = or(readBaseMaps, null)(data);
  if (!maps) return null;
  const urls: BaseMapUrls = {};
  for (const { baseMapType, tilePath } of maps) {
    const field = baseMapFields[baseMapType - 1];
    if (field) urls[field] = tilePath;
  }
  return urls;
}

const readFlowForecastMaps = list(record<FlowForecastMapInfo>({ cycle: text, tilePath: text }));

/** The run of the streamflow forecast that began at `cycle`, or the latest one. */
export async function getFlowForecastMap(cycle?: string): Promise<FlowForecastMapInfo | null> {
  const { data } = await baseApi.get<unknown>(endpoints.flowForecastMaps, { params: { cycle, recordCount: 1 } });
  return readFlowForecastMaps(data ?? [])[0] ?? null;
}

const readSatelliteDates = or(record({ dates: list(record<SatelliteDate>({ date: time })) }), { dates: [] });

/** The days with recent satellite imagery in a box. */
export async function getSatelliteDates(api: AxiosInstance, [west, south, east, north]: Box): Promise<SatelliteDate[]> {
  const params = { west, south, east, north };
  const { data } = await api.get<unknown>(authenticatedEndpoints.satelliteDates, { params });
  return readSatelliteDates(data).dates;
}

/** The hours before and after the start of its run that a tidal map covers, told by the end of its path. */
export function getTidalAreaMapFrameRange(tilePath: string): { min: number; max: number } {
  const ends = tilePath.match(/_([hf])(\d+)[^_]*_([hf])(\d+)[^_]*$/);
  if (!ends) return { min: 0, max: 48 };
  const hours = [1, 3].map((place) => Number(ends[place + 1]) * (ends[place] === 'h' ? -1 : 1));
  return { min: Math.min(...hours), max: Math.max(...hours) };
}

/** When a run began, in milliseconds since the epoch; null when its name doesn't tell. */
export function startOfRun(cycle: string | undefined): number | null {
  const start = DateTime.fromFormat(cycle?.replace('_', '') ?? '', 'yyyyMMddHH', { zone: 'utc' });
  return start.isValid ? start.toMillis() : null;
}

/** In milliseconds since the epoch; null when the map doesn't tell. */
export function getTidalAreaMapTimestampRange({ cycle, tilePath }: TidalAreaMap): { min: number; max: number } | null {
  const start = startOfRun(cycle);
  if (start === null) return null;
  const { min, max } = getTidalAreaMapFrameRange(tilePath);
  return { min: start + min * HOUR, max: start + max * HOUR };
}

export function isTimestampInTidalAreaMapRange(map: TidalAreaMap, timestamp: number | null): boolean {
  const range = getTidalAreaMapTimestampRange(map);
  return timestamp !== null && range !== null && timestamp >= range.min && timestamp <= range.max;
}
