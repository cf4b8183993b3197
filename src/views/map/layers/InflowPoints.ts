/*
 * Draws a circle at each point where water enters a lake, with one map layer for each flow class.
 * The class decides the color, the flow decides the radius, and a limit on the area that shrinks
 * with the zoom hides small streams from afar. The model turns the inflow address of the map store
 * into a tile path, which both the source and the layers use. The overlay at the end adds the
 * filter tool and the help page.
 */
import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, SourceProps } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { lightColors } from '@/theme/palettes';
import { InflowFilter } from '../tools/toolBars';
import { flow, flowClasses, flowColor, flowThreshold } from './flowClasses';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { inflowBenefits, inflowTips } from './pageTexts';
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
/**
 * The radius goes from 2 pixels at a flow value of -3 to 9 pixels at 4, so negative values are a
 * normal part of this scale.
 */
const flowpointRadius = interpolated(flow, [
  [-3, 2],
  [4, 9],
]);

/**
 * Keeps no state of its own; the tile path, source and layers follow from the stores and props.
 */
export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.InflowPointsBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /**
   * Null until the map store has the address, and then both sources and layers are empty.
   */
  get tilePath(): string | null {
    const path = this.stores.mapStore.baseMapUrls?.inflowsUrl;
    return path ? tileUrl(path) : null;
  }
  get sources(): SourceProps[] {
    return this.tilePath ? [vectorTiles(this.tilePath)] : [];
  }

  /**
   * All classes share the tiles, the anchor and the radius, and differ in filter, color and id.
   */
  get layers(): LayerProps[] {
    const source = this.tilePath;
    if (!source) return [];
    const { uiStore } = this.stores;
    const mapColors = mapColorsOf(uiStore, this.props.basemap);
    // Comes from the user interface store and is handed to flowColor for each class, together with
    // the preview flag.
    const threshold = flowThreshold(uiStore, this.props.isPreview);
    // A point must be in the class and large enough for the zoom. At zoom 10.5 the first two zoom
    // limits fail and the third applies, so the stream needs 0.1 square kilometres. Beyond zoom 12
    // the minimum is 0, and only there do points with a missing area appear. The index makes the
    // layer ids unique, so they follow the order of flowClasses.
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
export const waterInflows: Overlay = {
  Model: ViewModel,
  tools: [InflowFilter],
  page: {
    route: 'AboutToolsWaterInflows',
    badge: 'Exclusive',
    video: ['water-inflows', '0:34'],
    summary: {
      text: 'Every place where water enters your lake, and how much flows in during an average year.',
      facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'Each dot is a creek or river that runs into the lake. The bigger the dot, the more water it brings. Colors go from blue for a trickle to pink for the strongest. Zoom in and the smallest ones appear.',
      { subtitle: 'Legend' },
      { legend: MapType.AnnualAverageFlow },
      ...inflowTips,
    ],
    more: [
      { title: 'Benefits' },
      'Knowing where water comes in, and how strongly, gives you a list of spots to try on a lake that you have never fished.',
      ...inflowBenefits,
      { title: "How It's Made" },
      'The points come from the National Hydrography Dataset of the USGS, which lists even small creeks. We turn it into dots that read well on a phone.',
    ],
  },
};
