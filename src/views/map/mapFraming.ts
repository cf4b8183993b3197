import { config } from '@/config';
import type { Box, Padding } from '@/platform/mapView/types';
import { mapLayers, type MapType } from '@/stores/mapLayers';
import { Basemap, MapContainerType } from '@/stores/mapVocabulary';
import { MapSubPanel } from '@/stores/panels';
import { UITheme } from '@/theme/UITheme';

// What the map shows of the world, by the place where it is mounted.

export const MAX_ZOOM = 18;
/** A flat camera. The map service takes 0 for "as it is". */
export const FLAT_PITCH = 0.00001;

/** Until the lake is known. */
export const defaultBox: Box = [-95.79403040135325, 32.75786007832368, -95.39670595067336, 33.02171284223965];

export function styleURLOf(basemap: Basemap, theme: UITheme) {
  const { satellite, hybrid, light, dark } = config.mapStyles;
  if (basemap === Basemap.SatelliteOnly) return satellite;
  if (basemap === Basemap.Satellite) return hybrid;
  return theme === UITheme.Light ? light : dark;
}

export function minZoomOf(container: MapContainerType, mapType: MapType | null) {
  if (container === MapContainerType.Onboard) return 4;
  return (mapType && mapLayers[mapType].minZoom) ?? 6;
}

const padding = (paddingLeft: number, paddingTop: number, paddingBottom: number, paddingRight: number): Padding => ({
  paddingLeft,
  paddingTop,
  paddingBottom,
  paddingRight,
});
const noPadding = padding(0, 0, 0, 0);
const previewPadding = padding(10, 10, 10, 10);
/** These cards have a caption at the bottom. */
const captionedPreviewPadding = padding(10, 10, 40, 10);

export function paddingOf(container: MapContainerType, mapType: MapType | null): Padding {
  if (container === MapContainerType.Onboard) return noPadding;
  return mapType && mapLayers[mapType].hasCaption ? captionedPreviewPadding : previewPadding;
}

/** How high the sheets stand over the map, in points. The map makes no room for one that isn't listed. */
const sheetHeights: Partial<Record<MapSubPanel, (windowHeight: number) => number>> = {
  [MapSubPanel.PatternList]: (windowHeight) => 0.6 * windowHeight,
  [MapSubPanel.PatternOptions]: (windowHeight) => 0.4 * windowHeight,
  [MapSubPanel.LayerOptions]: () => 480,
  [MapSubPanel.Flowline]: () => 400,
  [MapSubPanel.TideChart]: () => 450,
  [MapSubPanel.BaitFilter]: (windowHeight) => 0.6 * windowHeight,
  [MapSubPanel.BestAreasOptions]: (windowHeight) => 0.4 * windowHeight,
};

export const sheetHeightOf = (panel: MapSubPanel, windowHeight: number) => sheetHeights[panel]?.(windowHeight) ?? 0;
