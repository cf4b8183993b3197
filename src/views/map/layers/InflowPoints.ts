import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, SourceProps } from '@/platform/mapView/types';
import { MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { lightColors } from '@/theme/palettes';
import { flow, flowClasses, flowColor, flowThreshold } from './flowClasses';
import { overlayView, type LayerModel, type MapLayerProps } from './layerView';
import { above, allOf, firstOf, interpolated, mapColorsOf, tileUrl, vectorTiles } from './style';

/** Square kilometres; missing counts as 0. */
const area: ExpressionSpecification = ['to-number', ['get', 'next_areasqkm'], 0];
/** From afar only the mouths of large streams. */
const isLargeEnough: ExpressionSpecification = [
  '>=',
  area,
  firstOf(
    [
      [['<=', ['zoom'], 9], 10],
      [['<=', ['zoom'], 10], 1],
      [['<=', ['zoom'], 11], 0.1],
      [['<=', ['zoom'], 12], 0.01],
    ],
    0,
  ),
];
const flowpointRadius = interpolated(flow, [
  [-3, 2],
  [4, 9],
]);

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.InflowPointsBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get tilePath(): string | null {
    const path = this.stores.mapStore.baseMapUrls?.inflowsUrl;
    return path ? tileUrl(path) : null;
  }
  get sources(): SourceProps[] {
    return this.tilePath ? [vectorTiles(this.tilePath)] : [];
  }

  get layers(): LayerProps[] {
    const source = this.tilePath;
    if (!source) return [];
    const { uiStore } = this.stores;
    const mapColors = mapColorsOf(uiStore, this.props.basemap);
    const threshold = flowThreshold(uiStore, this.props.isPreview);
    return flowClasses.map(({ isInClass, color }, index) =>
      above(MapLayer.InflowPointsBase, {
        id: `flowpoints_circle_${index}`,
        type: 'circle',
        source,
        'source-layer': 'flowpoints',
        filter: allOf(isInClass, isLargeEnough),
        paint: {
          // The same on every base map.
          'circle-color': flowColor(lightColors.map[color], mapColors, threshold),
          'circle-stroke-color': mapColors.inflowPointOutline,
          'circle-stroke-width': 1,
          'circle-radius': flowpointRadius,
        },
      }),
    );
  }
}

/** Where streams flow into the lakes. */
export const InflowPoints = overlayView(ViewModel);
