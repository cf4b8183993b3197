import { distance } from '@turf/distance';
import { getTidalAreaMapFrameRange, type TidalAreaMap } from '@/lakes/mapData';
import type { Feature, LngLat, ScreenPoint } from '@/platform/mapView/types';
import type { SelectedFlowline, SelectedLakeFeature, SelectedTideForecast } from '@/stores/ui/records';
import { LakeFeatureType } from '@/stores/ui/vocabulary';
import { hourKey } from './layers/style';
import { computeTideForecast } from './layers/Tides';

// What the features under a finger say.

export type Properties = NonNullable<Feature['properties']>;
export type SectionFeature = Extract<SelectedLakeFeature, { type: typeof LakeFeatureType.SectionOfLake }>;

/** The rectangle in which a map looks for features near a point of the screen. */
export const around = ([x, y]: ScreenPoint, reach: number) => ({
  left: x - reach,
  top: y - reach,
  right: x + reach,
  bottom: y + reach,
});

/** Relative to the start of the forecast run. */
const flowHours = Array.from({ length: 83 }, (_, index) => -66 + 3 * index);
const monthKeys = Array.from({ length: 12 }, (_, index) => `qe_${String(index + 1).padStart(2, '0')}`);

/** A reach may lack some hours and months. */
export const readFlowline = (reach: Properties, cycle: string | undefined): SelectedFlowline => ({
  comid: reach.comid,
  cycle,
  forecast: flowHours
    .filter((hour) => reach[hourKey(hour)] !== undefined)
    .map((hour) => ({ hour, value: reach[hourKey(hour)] })),
  monthlyAverages: monthKeys.map((key) => reach[key]),
});

/** The reach whose flow changes most; negative flows mark the paths through lakes. */
export function findLiveliestReach(hits: Feature[], cycle: string | undefined): SelectedFlowline | null {
  const reaches = new Map<number, SelectedFlowline>();
  for (const { properties } of hits) {
    if (properties && properties.f000 >= 0 && properties.comid !== undefined && !reaches.has(properties.comid)) {
      reaches.set(properties.comid, readFlowline(properties, cycle));
    }
  }
  const spreadOf = ({ forecast }: SelectedFlowline) => {
    const flows = forecast.map(({ value }) => value);
    return Math.max(...flows) - Math.min(...flows);
  };
  let liveliest: SelectedFlowline | null = null;
  for (const reach of reaches.values()) if (!liveliest || spreadOf(reach) > spreadOf(liveliest)) liveliest = reach;
  return liveliest;
}

export const readSection = ({ id, subtype, majorsectiontype }: Properties): SectionFeature => ({
  type: LakeFeatureType.SectionOfLake,
  id,
  minorSectionOfLake: subtype,
  majorSectionOfLake: majorsectiontype,
});

/** Null when an hour is missing. */
function readWaterLevels(dot: Properties, { min, max }: { min: number; max: number }) {
  const levels = Array.from({ length: max - min + 1 }, (_, frame) => ({
    hour: min + frame,
    value: dot[hourKey(frame)] / 10_000,
  }));
  return levels.some(({ value }) => Number.isNaN(value)) ? null : levels;
}

/** The tide at the dot nearest to a place. The `position` is the dot's. */
export function readTide(hits: Feature[], near: LngLat, map: TidalAreaMap | null): SelectedTideForecast | null {
  if (!map?.tilePath || !hits.some(({ properties }) => properties?.tide_max !== undefined)) return null;
  const dots = hits.flatMap(({ geometry, properties }) =>
    geometry.type === 'Point' && geometry.coordinates.length >= 2 && properties?.f000 !== undefined
      ? [{ properties, position: geometry.coordinates as LngLat, away: distance(near, geometry.coordinates) }]
      : [],
  );
  const [dot] = dots.sort((a, b) => a.away - b.away);
  if (!dot) return null;
  const range = getTidalAreaMapFrameRange(map.tilePath);
  const waterLevels = readWaterLevels(dot.properties, range);
  const tide = waterLevels && computeTideForecast(waterLevels, (range.max - range.min) * 10);
  if (!waterLevels || !tide) return null;
  return { position: dot.position, cycle: map.cycle, waterLevels, forecast: tide.waterLevels, extrema: tide.extrema };
}
