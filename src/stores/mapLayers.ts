import type { ImageSourcePropType } from 'react-native';
import { keys } from '@/helpers/tables';
import { AppMetricTypeCode } from '@/services/metrics';
import { blend, pieces } from '@/theme/colorBar';
import { ImageAssets } from '@/theme/images';
import type { ThemedPicture } from '@/theme/images/themedPicture';
import type { Colors, MapColors } from '@/theme/palettes';
import type { ValueOf } from '@/types';
import type { FeatureName } from './tooltipFeatures';
import type { SelectedLakeMaps } from './ui/map';

/** A map layer, a tool or a help topic. The texts also identify them in usage metrics; screens have titles of their own. */
export const MapType = {
  Patterns: 'Tournament Patterns',
  WaterClarity: 'Water Clarity',
  LakePolygon: 'Lake Polygon',
  AnnualAverageFlow: 'Water Inflows',
  BestAreas: 'Best Areas',
  WindEffects: 'Wave Impacts',
  MapOnboarding: 'Waterbody Selection Help',
  Streamflow: 'Streamflow',
  Tides: 'Tides',
  GenerationReleases: 'Generation Releases',
  RecentSatellite: 'Recent Satellite',
  TournamentMode: 'Tournament Mode',
  LakeLevel: 'Lake Level',
  Outflow: 'Outflow',
  TopBaits: 'Bait Tool',
  Weather: 'Weather',
  About: 'About',
} as const;
export type MapType = ValueOf<typeof MapType>;

/** What its colours mean: a bar under two or three words. */
export interface Legend {
  labels: readonly string[];
  /** The bar's gradient. Tides and patterns look the same on every base map. */
  bar(colors: Colors, mapColors: MapColors): string;
  /** Where the gradient is transparent, hatching shows through. */
  isHatched?: boolean;
}

/** What every screen says of a map layer, a tool or a help topic. */
export interface MapTopicInfo {
  /** What every screen calls it. Its `MapType` names it in usage metrics. */
  title: string;
  /** Takes the colour of the text beside it. */
  icon?: ImageSourcePropType;
  /** Shows it in lists and on buttons. */
  picture?: ThemedPicture;
  /** What its card on the Home tab says of it. */
  card?: string;
  legend?: Legend;
}

/** A layer that the user can pick. What draws and explains it stands in `views/map/layers`. */
export interface MapLayerInfo extends MapTopicInfo {
  icon: ImageSourcePropType;
  picture: ThemedPicture;
  card: string;
  /** Recorded when the user picks it. */
  metric: AppMetricTypeCode;
  /** What links call it, without dashes and blanks. */
  links: readonly string[];
  /** Its guided tooltips. */
  tooltips?: FeatureName;
  /** The map of the lake that it can't do without. */
  needs?: keyof SelectedLakeMaps;
  /** Shows areas by what the tournament patterns say of them, for a period of the day. Tournament rules forbid that. */
  isAdvice?: boolean;
  /** Changes from hour to hour. */
  isTimed?: boolean;
  /** How far the map zooms out, if not to 6. */
  minZoom?: number;
  /** What a small map of it frames, if not the whole lake. */
  previewBounds?: 'previewMapBestAreaBounds' | 'previewMapWaterClarityBounds';
  /** The room below for a caption on a small map. */
  hasCaption?: boolean;
}

const flowRates = ['Lower Flow Rate', 'Higher Flow Rate'];

/** In the order of their buttons. */
const layers = {
  [MapType.BestAreas]: {
    title: 'Best Areas',
    card: 'Not sure where to start on the lake? The Best Areas map puts you in the right areas to dramatically improve your chances of catching fish.',
    icon: ImageAssets.mapPin,
    picture: 'mapTypeBestAreas',
    tooltips: 'bestAreas',
    metric: AppMetricTypeCode.BestAreasLayerSelected,
    links: ['bestareas'],
    needs: MapType.Patterns,
    isAdvice: true,
    previewBounds: 'previewMapBestAreaBounds',
    hasCaption: true,
  },
  [MapType.Patterns]: {
    title: 'Proven Patterns',
    card: 'Browse real patterns collected from top finishes in professional tournaments and the best areas to use them.',
    icon: ImageAssets.strategiesIcon,
    legend: {
      labels: ['Less Patterns', 'More Patterns'],
      bar: (colors) =>
        pieces([
          colors.tournamentPatternsDensitySix,
          colors.tournamentPatternsDensityFive,
          colors.tournamentPatternsDensityFour,
          colors.tournamentPatternsDensityThree,
          colors.tournamentPatternsDensityTwo,
          colors.tournamentPatternsDensityOne,
        ]),
    },
    picture: 'mapTypeTournamentPatterns',
    tooltips: 'tournamentPatterns',
    metric: AppMetricTypeCode.TournamentPatternsLayerSelected,
    links: ['tournamentpatterns', 'patterns'],
    needs: MapType.Patterns,
    isAdvice: true,
    previewBounds: 'previewMapBestAreaBounds',
  },
  [MapType.Tides]: {
    title: 'Tides',
    card: 'Track tidal movements and plan your fishing around optimal tide conditions for your area.',
    icon: ImageAssets.tides,
    legend: {
      labels: ['Low Tide', 'High Tide'],
      bar: ({ map: { tides } }) =>
        blend([
          [tides.legend[7]!, 0],
          [tides.legend[6]!, 0.1],
          [tides.legend[5]!, 0.2],
          [tides.legend[3]!, 0.25],
          [tides.legend[4]!, 0.5],
          [tides.legend[3]!, 0.75],
          [tides.legend[2]!, 0.8],
          [tides.legend[1]!, 0.9],
          [tides.legend[0]!, 1],
        ]),
    },
    picture: 'mapTypeTides',
    tooltips: 'tides',
    metric: AppMetricTypeCode.TidesLayerSelected,
    links: ['tides'],
    needs: MapType.Tides,
    isTimed: true,
    minZoom: 8,
  },
  [MapType.WaterClarity]: {
    title: 'Water Clarity',
    card: 'For the more advanced user, leverage our water clarity estimate to know before you go.',
    icon: ImageAssets.weatherIconWaterClarity,
    legend: {
      labels: ['Clear', 'Stained', 'Dirty'],
      bar: (_, { waterClarityClear, waterClarityStained, waterClarityDirty }) =>
        blend([
          [waterClarityClear, 0.1],
          [waterClarityStained, 0.5],
          [waterClarityDirty, 0.9],
        ]),
    },
    picture: 'mapTypeWaterClarity',
    tooltips: 'waterClarity',
    metric: AppMetricTypeCode.WaterClarityLayerSelected,
    links: ['waterclarity', 'clarity'],
    needs: MapType.WaterClarity,
    previewBounds: 'previewMapWaterClarityBounds',
    hasCaption: true,
  },
  [MapType.Streamflow]: {
    title: 'Streamflow',
    card: 'See forecasted flow for streams and rivers, complete with their intensity and connection points into the lake.',
    icon: ImageAssets.streamflow,
    legend: { labels: flowRates, bar: (_, map) => pieces(map.flowForecastAbsolute.legend) },
    picture: 'mapTypeStreamflow',
    tooltips: 'streamflow',
    metric: AppMetricTypeCode.StreamflowLayerSelected,
    links: ['streamflow'],
    isTimed: true,
  },
  [MapType.AnnualAverageFlow]: {
    title: 'Water Inflows',
    card: 'Know where the sneaky hidden spots are on your lake that gather fish.',
    icon: ImageAssets.weatherIconWaterInflow,
    legend: {
      labels: flowRates,
      bar: (_, map) =>
        pieces([
          map.waterInflowOne,
          map.waterInflowTwo,
          map.waterInflowThree,
          map.waterInflowFour,
          map.waterInflowFive,
        ]),
    },
    picture: 'mapTypeWaterInflowPoints',
    tooltips: 'waterInflows',
    metric: AppMetricTypeCode.WaterInflowPointsLayerSelected,
    links: ['waterinflows', 'inflows', 'annualaverageflow'],
  },
  [MapType.WindEffects]: {
    title: 'Wave Impacts',
    card: 'See bank impacts, wave areas, and calm areas, and how they might change throughout the day.',
    icon: ImageAssets.weatherIconWaveImpacts,
    legend: {
      labels: ['Lower Intensity', 'Higher Intensity'],
      bar: (_, map) => pieces([map.waveImpactsLow, map.waveImpactsMedium, map.waveImpactsHigh]),
    },
    picture: 'mapTypeWaveImpacts',
    tooltips: 'windEffects',
    metric: AppMetricTypeCode.WaveImpactsLayerSelected,
    links: ['waveimpacts', 'wave', 'windeffects', 'wind'],
    isTimed: true,
    previewBounds: 'previewMapWaterClarityBounds',
  },
  [MapType.RecentSatellite]: {
    title: 'Recent Satellite',
    card: 'See recent satellite imagery of your waterbody.',
    icon: ImageAssets.weatherIconRecentSatellite,
    legend: {
      labels: ['Heavy Clouds', 'Clear Skies'],
      bar: () => 'linear-gradient(90deg, rgba(255,255,255,1), rgba(255,255,255,0))',
      isHatched: true,
    },
    picture: 'mapTypeRecentSatellite',
    tooltips: 'recentSatellite',
    metric: AppMetricTypeCode.RecentSatelliteLayerSelected,
    links: [],
    minZoom: 7,
  },
} satisfies { [Type in MapType]?: MapLayerInfo };

/** A layer that the user can pick. */
export type PickableLayer = keyof typeof layers;

const topics: Record<Exclude<MapType, PickableLayer>, MapTopicInfo> = {
  [MapType.GenerationReleases]: {
    title: 'Generation Releases',
    icon: ImageAssets.weatherIconGenerator,
    picture: 'mapTypeGenerationReleases',
    legend: {
      labels: ['Fewer Generators', 'More Generators'],
      bar: (_, map) =>
        pieces([
          map.generationReleasesZero,
          map.generationReleasesOne,
          map.generationReleasesTwo,
          map.generationReleasesThree,
          map.generationReleasesFour,
        ]),
    },
  },
  [MapType.LakeLevel]: { title: 'Lake Level', icon: ImageAssets.weatherIconLakeLevel, picture: 'mapTypeLakeLevel' },
  [MapType.Outflow]: { title: 'Outflow History', icon: ImageAssets.outflow, picture: 'mapTypeCurrentFlow' },
  [MapType.TopBaits]: {
    title: 'Bait Tool',
    icon: ImageAssets.tabView.baitsIcon,
    picture: 'mapTypeTopBaits',
    card: 'Know the best baits to throw based on weather and water conditions that you control.',
  },
  [MapType.Weather]: { title: 'Weather', icon: ImageAssets.weatherIconSunnyLightMode, picture: 'mapTypeWeather' },
  [MapType.TournamentMode]: {
    title: 'Tournament Mode',
    icon: ImageAssets.tournamentCup,
    picture: 'featureThumbTournamentMode',
  },
  [MapType.MapOnboarding]: { title: 'Waterbody Selection Help', icon: ImageAssets.tabView.mapIcon },
  [MapType.About]: {
    title: 'About Fennick Tools',
    icon: ImageAssets.tools,
    card: "Fennick has a variety of tools, from super simple to advanced. Learn about our different tools, why they matter, how to use them, and the skill level they're best suited for.",
  },
  // Only names the outline of a lake among its maps.
  [MapType.LakePolygon]: { title: '' },
};

/** All that is known of each map layer, and of the tools and topics beside them. */
export const mapLayers: Readonly<Record<MapType, MapTopicInfo & Partial<MapLayerInfo>>> = { ...layers, ...topics };

export const pickableLayers = keys(layers);
export const isPickable = (type: MapType | null): type is PickableLayer => type !== null && type in layers;

/** Whether a lake has what the layer shows. Null while nobody knows which maps it has. */
export function hasLayer(maps: SelectedLakeMaps | null, layer: MapType): boolean | null {
  const { needs } = mapLayers[layer];
  return !needs || (maps && maps[needs]?.hasMap === true);
}
