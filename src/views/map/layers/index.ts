import { MapType, type PickableLayer } from '@/stores/mapLayers';
import { bestAreas } from './BestAreas';
import { streamflow } from './FlowForecastMap';
import { waterInflows } from './InflowPoints';
import type { Overlay } from './layerView';
import { recentSatellite } from './RecentSatelliteLayer';
import { tides } from './TidesMap';
import { tournamentPatterns } from './TournamentPatterns';
import { waterClarity } from './WaterClarity';
import { waveImpacts } from './WaveImpacts';

/** The layers that the user can pick. The map shows one of them, between the outlines of the water and the names. */
export const overlays: Readonly<Record<PickableLayer, Overlay>> = {
  [MapType.Streamflow]: streamflow,
  [MapType.AnnualAverageFlow]: waterInflows,
  [MapType.WaterClarity]: waterClarity,
  [MapType.Tides]: tides,
  [MapType.Patterns]: tournamentPatterns,
  [MapType.BestAreas]: bestAreas,
  [MapType.WindEffects]: waveImpacts,
  [MapType.RecentSatellite]: recentSatellite,
};
