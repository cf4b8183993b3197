import type { ImageSourcePropType } from 'react-native';
import { AppMetricTypeCode } from '@/services/metrics';
import { Basemap, MapType } from '@/stores/mapVocabulary';
import type { SelectedLakeMaps } from '@/stores/ui/map';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';

export interface LayerOption {
  layer: MapType;
  /** Whether the selected lake has what the layer shows. */
  enabled: boolean;
}

export interface BasemapOption {
  type: Basemap;
  name: string;
  description: string;
  /** Follows the description. */
  descriptionBold?: string;
}

/** For the light theme and for the dark one. */
type ThemedImage = [light: ImageSourcePropType, dark: ImageSourcePropType];

interface LayerRow {
  layer: MapType;
  images: ThemedImage;
  /** Recorded when the user picks the layer. */
  metric: AppMetricTypeCode;
  /** The map of the lake that it can't do without. */
  needs?: keyof SelectedLakeMaps;
}

/** In the order of the buttons. */
const layerRows: LayerRow[] = [
  {
    layer: MapType.BestAreas,
    images: [ImageAssets.mapTypeBestAreasLightMode, ImageAssets.mapTypeBestAreasDarkMode],
    metric: AppMetricTypeCode.BestAreasLayerSelected,
    needs: MapType.Patterns,
  },
  {
    layer: MapType.Patterns,
    images: [ImageAssets.mapTypeTournamentPatternsLightMode, ImageAssets.mapTypeTournamentPatternsDarkMode],
    metric: AppMetricTypeCode.TournamentPatternsLayerSelected,
    needs: MapType.Patterns,
  },
  {
    layer: MapType.Tides,
    images: [ImageAssets.mapTypeTidesLightMode, ImageAssets.mapTypeTidesDarkMode],
    metric: AppMetricTypeCode.TidesLayerSelected,
    needs: MapType.Tides,
  },
  {
    layer: MapType.WaterClarity,
    images: [ImageAssets.mapTypeWaterClarityLightMode, ImageAssets.mapTypeWaterClarityDarkMode],
    metric: AppMetricTypeCode.WaterClarityLayerSelected,
    needs: MapType.WaterClarity,
  },
  {
    layer: MapType.Streamflow,
    images: [ImageAssets.mapTypeStreamflowLightMode, ImageAssets.mapTypeStreamflowDarkMode],
    metric: AppMetricTypeCode.StreamflowLayerSelected,
  },
  {
    layer: MapType.AnnualAverageFlow,
    images: [ImageAssets.mapTypeWaterInflowPointsLightMode, ImageAssets.mapTypeWaterInflowPointsDarkMode],
    metric: AppMetricTypeCode.WaterInflowPointsLayerSelected,
  },
  {
    layer: MapType.WindEffects,
    images: [ImageAssets.mapTypeWaveImpactsLightMode, ImageAssets.mapTypeWaveImpactsDarkMode],
    metric: AppMetricTypeCode.WaveImpactsLayerSelected,
  },
  {
    layer: MapType.RecentSatellite,
    images: [ImageAssets.mapTypeRecentSatellite, ImageAssets.mapTypeRecentSatellite],
    metric: AppMetricTypeCode.RecentSatelliteLayerSelected,
  },
];

const basemapRows: (BasemapOption & { images: ThemedImage })[] = [
  {
    type: Basemap.Simple,
    name: 'Simple',
    images: [ImageAssets.mapTypeSimpleLightMode, ImageAssets.mapTypeSimpleDarkMode],
    description:
      'A clean, distraction-free map designed to make data stand out. Perfect for clearly seeing overlays without visual clutter.',
  },
  {
    type: Basemap.Satellite,
    name: 'Hybrid',
    images: [ImageAssets.mapTypeSatellite, ImageAssets.mapTypeSatellite],
    description:
      'High-res satellite imagery combined with map data overlays. Get real-world visual context while still seeing the insights that matter.',
  },
  {
    type: Basemap.SatelliteOnly,
    name: 'Satellite Only',
    images: [ImageAssets.mapTypeSatelliteOnly, ImageAssets.mapTypeSatelliteOnly],
    description:
      'Just high-res satellite imagery (not always recent). Good for zooming in closely to shore and specific structures. ',
    descriptionBold: 'For recent imagery pick the Recent Satellite layer in the Layers.',
  },
];
export const basemapOptions: readonly BasemapOption[] = basemapRows;

const layerRow = (layer: MapType) => layerRows.find((row) => row.layer === layer);
const basemapRow = (basemap: Basemap) => basemapRows.find(({ type }) => type === basemap);
const imageFor = (images: ThemedImage | undefined, theme: UITheme) => images?.[theme === UITheme.Light ? 0 : 1];

export const layerNameForMapType = (layer: MapType): string => (layer === MapType.Patterns ? 'Proven Patterns' : layer);
export const imageForLayerButton = (layer: MapType, theme: UITheme) => imageFor(layerRow(layer)?.images, theme);
export const metricForLayer = (layer: MapType) => layerRow(layer)?.metric;

export const basemapNameForType = (basemap: Basemap): string => basemapRow(basemap)?.name ?? basemap;
export const imageForBasemapButton = (basemap: Basemap, theme: UITheme) => imageFor(basemapRow(basemap)?.images, theme);

/** `maps` is null while nobody knows which ones the lake has. Few lakes have tides: the others don't offer them. */
export const layerOptions = (maps: SelectedLakeMaps | null): LayerOption[] =>
  layerRows
    .map(({ layer, needs }) => ({ layer, enabled: !needs || maps?.[needs]?.hasMap === true }))
    .filter(({ layer, enabled }) => enabled || layer !== MapType.Tides);

/** Tournament rules forbid what these layers tell. */
export const isLockedByTournamentMode = (layer: MapType) => layer === MapType.BestAreas || layer === MapType.Patterns;
