import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { LakeType } from './vocabulary';
import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import { decodeLakeType, encodeLakeType, Lake, type LakeRecord } from './Lake';

const POLL_INTERVAL = 2 * 3_600_000;
/** The types of lakes that the catalogue offers. */
const catalogueTypes = [LakeType.LowlandReservoir, LakeType.HighlandReservoir, LakeType.TVA];

/** A lake as the web service describes it. */
export interface LakeResource {
  id: number;
  name: string;
  longitude: number;
  latitude: number;
  state: string;
  county: string;
  /** A code for `decodeLakeType`. */
  lakeType: number;
  fullPoolFtAMSL: number | null;
  averageDischarge: number | null;
  hasTurbidityMap?: boolean;
  hasSectionOfLakeMap?: boolean;
  tidalAreaKey?: string | null;
  minLongitude?: number | null;
  minLatitude?: number | null;
  maxLongitude?: number | null;
  maxLatitude?: number | null;
  surfaceAcres: number;
  polygonIds?: string[] | null;
}

export function toLake(resource: LakeResource): Lake {
  const { longitude, latitude, minLongitude, minLatitude, maxLongitude, maxLatitude } = resource;
  const hasBounds = minLongitude != null && minLatitude != null && maxLongitude != null && maxLatitude != null;
  return new Lake({
    id: resource.id,
    name: resource.name,
    location: { longitude, latitude },
    state: resource.state,
    county: resource.county,
    lakeType: decodeLakeType(resource.lakeType),
    fullPool: resource.fullPoolFtAMSL,
    averageDischarge: resource.averageDischarge,
    hasTurbidityMap: resource.hasTurbidityMap ?? false,
    hasSectionOfLakeMap: resource.hasSectionOfLakeMap ?? false,
    tidalAreaKey: resource.tidalAreaKey ?? null,
    bounds: hasBounds
      ? {
          min: { longitude: minLongitude, latitude: minLatitude },
          max: { longitude: maxLongitude, latitude: maxLatitude },
        }
      : null,
    surfaceAcres: resource.surfaceAcres,
    polygonIds: resource.polygonIds ?? null,
  });
}

/** A lake read back from what `JSON.stringify` made of it. Older versions knew less of a lake. */
export const restoreLake = (stored: LakeRecord) =>
  new Lake({
    ...stored,
    hasTurbidityMap: stored.hasTurbidityMap ?? false,
    hasSectionOfLakeMap: stored.hasSectionOfLakeMap ?? false,
    tidalAreaKey: stored.tidalAreaKey ?? null,
    polygonIds: stored.polygonIds ?? null,
  });

/** From each map polygon to the lakes that hold it, in the order of the catalogue. */
export function buildLookupTable(lakes: readonly Lake[]) {
  const table = new Map<string, number[]>();
  for (const { id, polygonIds } of lakes) {
    for (const polygonId of polygonIds ?? []) table.set(polygonId, [...(table.get(polygonId) ?? []), id]);
  }
  return table;
}

/** The catalogue of lakes: the device's copy at once, the web service's at most every two hours. */
export class LakeService {
  private lakeList: Lake[] | null = null;
  /** Of the last answer, in milliseconds since the epoch. */
  private lastLakePollTime: number | null = null;

  /** Never asks the web service and never fails. Null when the device holds no catalogue. */
  async getCachedLakes(): Promise<Lake[] | null> {
    if (!this.lakeList?.length) {
      const stored = await readJson<LakeRecord[]>(StorageKey.lakes, []);
      if (stored) this.lakeList = stored.map(restoreLake);
    }
    return this.lakeList;
  }

  /** Never fails: without an answer the device's copy stays. Null when the answer isn't a catalogue. */
  async getLakes(force: boolean): Promise<Lake[] | null> {
    const cached = await this.getCachedLakes();
    if (!force && this.lastLakePollTime !== null && Date.now() - this.lastLakePollTime < POLL_INTERVAL) return cached;
    try {
      const query = new URLSearchParams(
        catalogueTypes.map((type) => ['supportedMapLakeTypes', `${encodeLakeType(type)}`]),
      );
      const { data } = await baseApi.get<unknown>(`${endpoints.lakes}?${query}`);
      if (!Array.isArray(data)) return null;
      const lakes = (data as LakeResource[]).map(toLake);
      void writeJson(StorageKey.lakes, lakes);
      this.lastLakePollTime = Date.now();
      this.lakeList = lakes;
    } catch {
      // The cached catalogue will do.
    }
    return this.lakeList;
  }
}
