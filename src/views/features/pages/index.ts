import { MapType } from '@/stores/mapLayers';
import type { FeatureInfo } from '../FeatureInfo';
import { BaitToolFeatureInfo } from './BaitToolFeatureInfo';
import { BestAreasFeatureInfo } from './BestAreasFeatureInfo';
import { GenerationReleasesFeatureInfo } from './GenerationReleasesFeatureInfo';
import { RecentSatelliteFeatureInfo } from './RecentSatelliteFeatureInfo';
import { StreamflowFeatureInfo } from './StreamflowFeatureInfo';
import { TidesFeatureInfo } from './TidesFeatureInfo';
import { TournamentModeFeatureInfo } from './TournamentModeFeatureInfo';
import { TournamentPatternsFeatureInfo } from './TournamentPatternsFeatureInfo';
import { WaterbodySelectionHelpFeatureInfo } from './WaterbodySelectionHelpFeatureInfo';
import { LakeLevelFeatureInfo, OutflowFeatureInfo } from './waterCharts';
import { WaterClarityFeatureInfo } from './WaterClarityFeatureInfo';
import { WaterInflowsFeatureInfo } from './WaterInflowsFeatureInfo';
import { WeatherFeatureInfo } from './WeatherFeatureInfo';
import { WindEffectsFeatureInfo } from './WindEffectsFeatureInfo';

/** The pages by what they explain. They load together, when the first one opens. */
export const featureInfos: Partial<Record<MapType, FeatureInfo>> = {
  [MapType.BestAreas]: BestAreasFeatureInfo,
  [MapType.Patterns]: TournamentPatternsFeatureInfo,
  [MapType.RecentSatellite]: RecentSatelliteFeatureInfo,
  [MapType.WaterClarity]: WaterClarityFeatureInfo,
  [MapType.WindEffects]: WindEffectsFeatureInfo,
  [MapType.Streamflow]: StreamflowFeatureInfo,
  [MapType.Tides]: TidesFeatureInfo,
  [MapType.AnnualAverageFlow]: WaterInflowsFeatureInfo,
  [MapType.TopBaits]: BaitToolFeatureInfo,
  [MapType.LakeLevel]: LakeLevelFeatureInfo,
  [MapType.Outflow]: OutflowFeatureInfo,
  [MapType.GenerationReleases]: GenerationReleasesFeatureInfo,
  [MapType.Weather]: WeatherFeatureInfo,
  [MapType.TournamentMode]: TournamentModeFeatureInfo,
  [MapType.MapOnboarding]: WaterbodySelectionHelpFeatureInfo,
  [MapType.About]: { more: ['About Fennick Tools info is now in Settings.'] },
};
