import type { ImageSourcePropType } from 'react-native';
import { hasLayer, MapType, pickableLayers } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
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
type ThemedImage = readonly [light: ImageSourcePropType, dark: ImageSourcePropType];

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

const basemapRow = (basemap: Basemap) => basemapRows.find(({ type }) => type === basemap);

export const basemapNameForType = (basemap: Basemap): string => basemapRow(basemap)?.name ?? basemap;
export const imageForBasemapButton = (basemap: Basemap, theme: UITheme) =>
  basemapRow(basemap)?.images[theme === UITheme.Light ? 0 : 1];

/** Few lakes have tides: the others don't offer them. */
export const layerOptions = (maps: SelectedLakeMaps | null): LayerOption[] =>
  pickableLayers
    .map((layer) => ({ layer, enabled: hasLayer(maps, layer) === true }))
    .filter(({ layer, enabled }) => enabled || layer !== MapType.Tides);
