import { keys, startingWith } from '@/helpers/tables';
import { MapType, pickableLayers, type PickableLayer } from '@/stores/mapLayers';
import { overlays } from '@/views/map/layers';
import type { FeatureInfo, ToolPage } from '@/views/shared/article/FeatureInfo';
import { BaitToolFeatureInfo } from './BaitToolFeatureInfo';
import { GenerationReleasesFeatureInfo } from './GenerationReleasesFeatureInfo';
import { TournamentModeFeatureInfo } from './TournamentModeFeatureInfo';
import { WaterbodySelectionHelpFeatureInfo } from './WaterbodySelectionHelpFeatureInfo';
import { LakeLevelFeatureInfo, OutflowFeatureInfo } from './waterCharts';
import { WeatherFeatureInfo } from './WeatherFeatureInfo';

const tools = {
  [MapType.TopBaits]: BaitToolFeatureInfo,
  [MapType.LakeLevel]: LakeLevelFeatureInfo,
  [MapType.Outflow]: OutflowFeatureInfo,
  [MapType.GenerationReleases]: GenerationReleasesFeatureInfo,
  [MapType.Weather]: WeatherFeatureInfo,
  [MapType.TournamentMode]: TournamentModeFeatureInfo,
} satisfies { [Type in MapType]?: ToolPage };

const help: Record<Exclude<MapType, PickableLayer | keyof typeof tools | typeof MapType.LakePolygon>, FeatureInfo> = {
  [MapType.MapOnboarding]: WaterbodySelectionHelpFeatureInfo,
  [MapType.About]: { more: ['About Fennick Tools info is now in Settings.'] },
};

// In the order in which the settings list them

/** Each stands with its layer. */
export const layerPages = startingWith(
  [
    MapType.BestAreas,
    MapType.Patterns,
    MapType.RecentSatellite,
    MapType.WaterClarity,
    MapType.WindEffects,
    MapType.Streamflow,
    MapType.Tides,
    MapType.AnnualAverageFlow,
  ],
  pickableLayers,
).map((topic) => ({ topic, ...overlays[topic].page }));
export const toolPages = keys(tools).map((topic) => ({ topic, ...tools[topic] }));

/** All pages by what they explain. */
export const featureInfos: { readonly [Type in MapType]?: FeatureInfo } = {
  ...help,
  ...Object.fromEntries([...layerPages, ...toolPages].map((page) => [page.topic, page])),
};
