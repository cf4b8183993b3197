import type { ComponentType } from 'react';
import { MapType } from '@/stores/mapLayers';
import { BestAreas } from './BestAreas';
import { FlowForecastMap } from './FlowForecastMap';
import { InflowPoints } from './InflowPoints';
import type { MapLayerProps } from './layerView';
import { RecentSatelliteLayer } from './RecentSatelliteLayer';
import { TidesMap } from './TidesMap';
import { TournamentPatterns } from './TournamentPatterns';
import { WaterClarity } from './WaterClarity';
import { WaveImpacts } from './WaveImpacts';

export type { MapLayerProps };

// On every map, from bottom to top. The overlay comes between the outlines and the names.
export { SharedSources } from './SharedSources';
export { NHDMap } from './NHDMap';
export { LakePolygon } from './LakePolygon';
export { LakeLabels } from './LakeLabels';
export { LakeNameLabels } from './LakeNameLabels';

/** The one layer that the map type asks for. */
export const overlays: Partial<Record<MapType, ComponentType<MapLayerProps>>> = {
  [MapType.Streamflow]: FlowForecastMap,
  [MapType.AnnualAverageFlow]: InflowPoints,
  [MapType.WaterClarity]: WaterClarity,
  [MapType.Tides]: TidesMap,
  [MapType.Patterns]: TournamentPatterns,
  [MapType.BestAreas]: BestAreas,
  [MapType.WindEffects]: WaveImpacts,
  [MapType.RecentSatellite]: RecentSatelliteLayer,
};
