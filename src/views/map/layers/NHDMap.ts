/*
 * Draws lakes, rivers and streams from vector tiles as fills, outlines and lines, styled by map
 * type, basemap and the user's own lakes. The getters read the stores and props and build filters
 * and colors, which `layers` puts together into one stack above a single anchor. Without a tile
 * address that stack is empty. The model brings no source of its own: its layers name the tile
 * address as their source, and `SharedSources` supplies those tiles.
 */
import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, LayerSpecification } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import type { MapColors } from '@/theme/palettes';
import { flowClasses, flowColor, flowThreshold } from './flowClasses';
import { flagOf } from './LakePolygon';
import { layerView, type LayerModel, type MapLayerProps } from './layerView';
import { hydrographyTiles } from './SharedSources';
import { above, allOf, firstOf, growing, has, isOneOf, mapColorsOf, never } from './style';

/** The base style's layer under which all water lies. */
export const baseLayerId = 'tunnel-minor-case';

/** The codes of the National Hydrography Dataset. */
const FeatureType = {
  BayOrInlet: 312,
  CanalOrDitch: 336,
  DamOrWeir: 343,
  Foreshore: 364,
  LakeOrPond: 390,
  InundationArea: 403,
  Reservoir: 436,
  SeaOrOcean: 445,
  StreamOrRiver: 460,
  SwampOrMarsh: 466,
  Estuary: 493,
  /** The course of a stream through a lake. */
  ArtificialPath: 558,
  Levee: 568,
} as const;

const { LakeOrPond, Reservoir, StreamOrRiver, SwampOrMarsh, ArtificialPath } = FeatureType;
/** What anglers call water. */
export const openWater = [Reservoir, LakeOrPond, StreamOrRiver];
/**
 * Swamps are left out because they have a fill of their own at the bottom of the stack, see
 * `polygonSwampMarshFilter`.
 */
const drawnTypes = Object.values(FeatureType).filter((type) => type !== SwampOrMarsh);

const identifier = 'permanent_identifier';
/**
 * Drops the lines that run through lakes, which would otherwise show as streams on top of the
 * water.
 */
const isStream: ExpressionSpecification = ['!=', ['get', 'ftype'], ArtificialPath];

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.NHDSeparatorBase, belowLayerId: baseLayerId }];
  readonly sources = [];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    // Getters become computed values, and `deep: false` keeps the stores and props as plain
    // references. Methods such as `fill` stay tracked when a getter calls them, so `layers`
    // follows what they read.
    makeAutoObservable(this, {}, { deep: false });
  }

  get isOnboarding() {
    return this.props.mapType === MapType.MapOnboarding;
  }
  get tilePath() {
    return hydrographyTiles(this.stores.mapStore);
  }
  get mapColors(): MapColors {
    return mapColorsOf(this.stores.uiStore, this.props.basemap);
  }
  get userPolygonIds() {
    return this.stores.userLakeStore.userLakes.flatMap(({ polygonIds }) => polygonIds ?? []);
  }

  /**
   * The simple basemap is asked first, so it shows the wide choice of types even during
   * onboarding.
   */
  get nhdPolygonFilter(): ExpressionSpecification {
    if (this.props.basemap === Basemap.Simple) return isOneOf('ftype', drawnTypes);
    const isOpenWater = isOneOf('ftype', openWater);
    if (this.isOnboarding) return isOpenWater;
    // Pictures from above show the water themselves. The user's own lakes stand out, but for the one that is selected.
    const selected = this.stores.uiStore.selectedLake?.polygonIds ?? [];
    // With own polygons a and b and a lake selected that has a, only b is filled, and the picture
    // of a stays uncovered.
    return allOf(isOpenWater, isOneOf(identifier, this.userPolygonIds), ['!', isOneOf(identifier, selected)]);
  }
  /**
   * Off the simple basemap the layer stays but matches nothing, because `NHDAreaFill` is placed on
   * top of it.
   */
  get polygonSwampMarshFilter(): ExpressionSpecification {
    return this.props.basemap === Basemap.Simple ? has('ftype', SwampOrMarsh) : never;
  }
  /**
   * Without a query result the id is 'none', so the outline layers remain in the stack and draw
   * nothing.
   */
  get nhdLakeOutlineFilter(): ExpressionSpecification {
    return has(identifier, this.stores.uiStore.onboardMapQueryResult?.nhdPolygon?.id ?? 'none');
  }

  get nhdPolygonFillColor(): ExpressionSpecification {
    const { mapColors: colors } = this;
    const lakeColor = this.isOnboarding ? colors.reservoirSearch : colors.reservoir;
    // Nobody has made maps of the user's own lakes.
    const isWithoutMap = flagOf(this.props.mapType) !== null;
    const byType: [type: number, color: string][] = [
      [FeatureType.InundationArea, colors.inundationArea],
      [FeatureType.Reservoir, lakeColor],
      [FeatureType.LakeOrPond, lakeColor],
      [FeatureType.SwampOrMarsh, colors.swampOrMarsh],
      [FeatureType.StreamOrRiver, colors.streamOrRiver],
      [FeatureType.DamOrWeir, colors.damOrWeir],
      [FeatureType.CanalOrDitch, colors.canalOrDitch],
      [FeatureType.Levee, colors.levee],
      [FeatureType.SeaOrOcean, colors.seaOrOcean],
      [FeatureType.BayOrInlet, colors.bayOrInlet],
      [FeatureType.Estuary, colors.estuary],
      [FeatureType.Foreshore, colors.foreshore],
    ];
    // The first match wins, so the user's lakes must come before the types. After them the order
    // is free, since each type has its own code. Purple is left for a type that has no entry.
    return firstOf(
      [
        [isOneOf(identifier, this.userPolygonIds), isWithoutMap ? colors.lakeWithoutMap : lakeColor],
        ...byType.map(([type, color]) => [has('ftype', type), color] as const),
      ],
      'purple',
    );
  }

  /** The streams, the largest first. On the map of inflows they have the colours of their flow. */
  get flowLineLayers(): LayerSpecification[] {
    const { mapColors, props } = this;
    const isAboutFlow = props.mapType === MapType.AnnualAverageFlow;
    const threshold = isAboutFlow ? flowThreshold(this.stores.uiStore, props.isPreview) : 0;
    // Each class becomes a layer with its index in the id, so a new order in `flowClasses` changes
    // ids as well as stacking. Only the inflow map on the simple basemap keeps the artificial
    // paths, so there the flow runs on through lakes.
    return flowClasses.map(({ isInClass, color, minZoom, width }, index) => ({
      id: `flow_flowline_${index}`,
      type: 'line',
      source: this.tilePath!,
      'source-layer': 'nhdflowline',
      filter: isAboutFlow && props.basemap === Basemap.Simple ? isInClass : allOf(isInClass, isStream),
      paint: {
        'line-color': isAboutFlow ? flowColor(mapColors[color], mapColors, threshold) : mapColors.streamOrRiver,
        'line-width': growing([minZoom, isAboutFlow ? 0.75 : 0.5], [13, width]),
      },
    }));
  }

  /**
   * The tile address is asserted here and in `outline`, which holds because `layers` returns early
   * without one.
   */
  private fill(id: string, sourceLayer: string, filter: ExpressionSpecification): LayerSpecification {
    return {
      id,
      type: 'fill',
      source: this.tilePath!,
      'source-layer': sourceLayer,
      filter,
      paint: { 'fill-color': this.nhdPolygonFillColor },
    };
  }
  private outline(id: string, sourceLayer: string): LayerSpecification {
    return {
      id,
      type: 'line',
      source: this.tilePath!,
      'source-layer': sourceLayer,
      filter: this.nhdLakeOutlineFilter,
      paint: { 'line-color': 'white', 'line-width': 1 },
    };
  }

  get layers(): LayerProps[] {
    if (!this.tilePath) return [];
    const { NHDSeparatorBase, NHDWaterbodyFillBase, NHDAreaFill, NHDAreaLine } = MapLayer;
    const { NHDWaterbodyFill, NHDWaterbodyLine } = MapLayer;
    // Each entry goes directly above the layer it names, so that layer must already be there. From
    // the bottom this gives swamps, area fill, area outline, waterbody fill, waterbody outline,
    // then the streams with index 0 on top.
    return [
      above(NHDSeparatorBase, this.fill(NHDWaterbodyFillBase, 'nhdwaterbody', this.polygonSwampMarshFilter)),
      above(NHDWaterbodyFillBase, this.fill(NHDAreaFill, 'nhdarea', this.nhdPolygonFilter)),
      above(NHDAreaFill, this.outline(NHDAreaLine, 'nhdarea')),
      // What comes later lies lower: streams over all water, large ones over small ones.
      ...this.flowLineLayers.map((layer) => above(NHDAreaLine, layer)),
      above(NHDAreaLine, this.fill(NHDWaterbodyFill, 'nhdwaterbody', this.nhdPolygonFilter)),
      above(NHDWaterbodyFill, this.outline(NHDWaterbodyLine, 'nhdwaterbody')),
    ];
  }
}

/** All surface water: lakes, rivers, streams. */
export const NHDMap = layerView(ViewModel);
