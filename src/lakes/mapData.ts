import type { AxiosInstance } from 'axios';
import { DateTime } from 'luxon';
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
  revision: number;
  /** The day of the map, as ISO text. */
  date: string;
  tilePath: string;
  /** 0 is clear, 1 dirty. */
  minTurbidity: number;
  maxTurbidity: number;
  /** `date` in milliseconds since the epoch. */
  timestamp: number;
}

export interface TidalAreaMap {
  id: number;
  /** The start of the run as yyyyMMdd_HH in UTC. */
  cycle?: string;
  /** Ends in the hours that the run covers, such as "_h024_f048": 24 back to 48 ahead. */
  tilePath?: string;
  minZoomLevel: number;
  maxZoomLevel: number;
}

/** The maps of one lake. The order of the fields is that of the stored JSON. */
export interface LakeMaps {
  sectionOfLakeMap: { tilePath: string } | null;
  waterClarityMaps: WaterClarityMap[] | null;
  lakePolygonMap: { tilePath: string } | null;
  tidalAreaMap: TidalAreaMap | null;
}

const baseMapFields = ['baseMapUrl', 'lakePolygonsUrl', 'inflowsUrl', 'windEffects', 'windEffectsV2'] as const;

/** Null when the web service has nothing to say. */
export async function getBaseMaps(): Promise<BaseMapUrls | null> {
  const { data } = await baseApi.get<{ baseMapType: number; tilePath: string }[] | null>(endpoints.baseMap);
  if (!data) return null;
  const urls: BaseMapUrls = {};
  for (const { baseMapType, tilePath } of data) {
    const field = baseMapFields[baseMapType - 1];
    if (field) urls[field] = tilePath;
  }
  return urls;
}

/** The run of the streamflow forecast that began at `cycle`, or the latest one. */
export async function getFlowForecastMap(cycle?: string): Promise<FlowForecastMapInfo | null> {
  const { data } = await baseApi.get<FlowForecastMapInfo[]>(endpoints.flowForecastMaps, {
    params: { cycle, recordCount: 1 },
  });
  if (!Array.isArray(data)) throw new Error('Not a list of forecast runs');
  return data[0] ?? null;
}

/** The days with recent satellite imagery in a box. */
export async function getSatelliteDates(api: AxiosInstance, [west, south, east, north]: Box): Promise<SatelliteDate[]> {
  const params = { west, south, east, north };
  const { data } = await api.get<{ dates: SatelliteDate[] }>(authenticatedEndpoints.satelliteDates, { params });
  return data.dates;
}

const HOUR = 3_600_000;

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
  if (start === null || !tilePath) return null;
  const { min, max } = getTidalAreaMapFrameRange(tilePath);
  return { min: start + min * HOUR, max: start + max * HOUR };
}

export function isTimestampInTidalAreaMapRange(map: TidalAreaMap, timestamp: number | null): boolean {
  const range = getTidalAreaMapTimestampRange(map);
  return timestamp !== null && range !== null && timestamp >= range.min && timestamp <= range.max;
}
