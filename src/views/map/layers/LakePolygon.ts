/*
 * Fills and outlines the lakes from the shared lake tiles, in colors that depend on the map layer
 * on show. Where the tiles carry a flag for the data that layer needs, lakes without it get a
 * different color. The selected lake is kept out of the general pair of layers outside onboarding,
 * and a second pair draws it only when needed. Without tiles, or for recent satellite pictures,
 * there are no layers.
 */
import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, LayerSpecification } from '@/platform/mapView/types';
import { hasLayer, mapLayers, MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { layerView, type LayerModel, type MapLayerProps } from './layerView';
import { lakeTiles } from './SharedSources';
import { above, firstOf, has, mapColorsOf, never } from './style';

/** How the tiles tell which lakes have the map that a layer needs. Of other maps they say nothing. */
const flags: { [Type in MapType]?: string } = {
  [MapType.WaterClarity]: 'has_turbidity_map',
  [MapType.Patterns]: 'has_section_of_lake_map',
};
/** Null for a layer that shows all lakes alike. */
export function flagOf(layer: MapType | null): string | null {
  // Null has three causes: no layer is given, the layer needs no other map, or the tiles have no
  // flag for the map it needs. Callers treat them alike and use one color for all lakes.
  const needs = layer && mapLayers[layer].needs;
  return (needs && flags[needs]) ?? null;
}

export class ViewModel implements LayerModel {
  /**
   * The layers draw from the tiles of SharedSources, so there is no source to declare here.
   */
  readonly sources = [];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Recent satellite pictures show the lakes as they are. */
  get isHidden() {
    return this.props.mapType === MapType.RecentSatellite;
  }
  /** Not on top of all: the layer may come back when the rest is drawn. */
  get anchors() {
    return this.isHidden ? [] : [{ layerId: MapLayer.LakePolygonSeparator, belowLayerId: MapLayer.OverlayBase }];
  }
  get tilePath() {
    return lakeTiles(this.stores.mapStore);
  }
  get mapColors() {
    return mapColorsOf(this.stores.uiStore, this.props.basemap);
  }
  get isOnboarding() {
    return this.props.mapType === MapType.MapOnboarding;
  }
  get selectedLakeId() {
    // With no selection this is -1, which keeps the filters valid.
    return this.stores.uiStore.selectedLake?.id ?? -1;
  }
  /**
   * Marks the lake found during onboarding, which gets a white and thicker outline.
   */
  get isOnboardingLake(): ExpressionSpecification {
    return has('lake_id', this.stores.uiStore.onboardMapQueryResult?.lakeId ?? -1);
  }

  /** All lakes but the selected one, which the layer on show draws. */
  get lakeFilter(): ExpressionSpecification {
    // Without a map type no lake passes. During onboarding the comparison is with -1, so the
    // selected lake stays in the general layers.
    if (!this.props.mapType) return never;
    return ['!=', ['get', 'lake_id'], this.isOnboarding ? -1 : this.selectedLakeId];
  }
  /**
   * With a flag, only lakes where it is true get the usual color. Onboarding replaces the usual
   * color with the one for searching.
   */
  get lakeFillColor(): ExpressionSpecification | string {
    const { reservoir, reservoirSearch, lakeWithoutMap } = this.mapColors;
    const lakeColor = this.isOnboarding ? reservoirSearch : reservoir;
    const flag = flagOf(this.props.mapType);
    return flag ? firstOf([[has(flag, true), lakeColor]], lakeWithoutMap) : lakeColor;
  }
  /**
   * The white outline of the onboarding lake applies only when the layer has no flag; with a flag,
   * the data alone decides.
   */
  get lakeOutlineColor(): ExpressionSpecification {
    const { lakeWithMapOutline, lakeWithoutMapOutline } = this.mapColors;
    const flag = flagOf(this.props.mapType);
    return flag
      ? firstOf([[has(flag, true), lakeWithMapOutline]], lakeWithoutMapOutline)
      : firstOf([[this.isOnboardingLake, 'white']], lakeWithMapOutline);
  }

  /** The selected lake's fill and outline while the layer on show doesn't draw it. */
  get selectedLakeColors(): { fill: string; outline: string } | null {
    // Handles two cases. Average flow on the simple base map colors the selected lake as one with
    // a map. Otherwise colors are given only if the layer has a flag and the selected lake's maps
    // lack it. Null means this model leaves the lake undrawn.
    const { mapType, basemap } = this.props;
    const { lakeWithMap, lakeWithoutMap, lakeWithoutMapOutline } = this.mapColors;
    if (mapType === MapType.AnnualAverageFlow && basemap === Basemap.Simple) {
      return { fill: lakeWithMap, outline: lakeWithMap };
    }
    const isMissing = mapType && flagOf(mapType) && !hasLayer(this.stores.uiStore.selectedLakeMaps, mapType);
    return isMissing ? { fill: lakeWithoutMap, outline: lakeWithoutMapOutline } : null;
  }

  get layers(): LayerProps[] {
    const source = this.tilePath;
    if (this.isHidden || !source) return [];
    const { LakePolygonSeparator, LakeFill, LakeLine, SelectedLakeFill, SelectedLakeLine } = MapLayer;
    const { selectedLakeColors: selected } = this;
    // When the lake needs no drawing, the filter matches nothing instead of the layers being
    // dropped. The same four layers thus stay in the stack, and the black fallback colors below
    // never show.
    const selectedLakeFilter: ExpressionSpecification = selected ? has('lake_id', this.selectedLakeId) : never;
    // The helper closes over source, which is known to be non-null here. Using satisfies checks
    // the shape while keeping the exact type of the literal.
    const fill = (id: string, filter: ExpressionSpecification, color: ExpressionSpecification | string) =>
      ({
        id,
        type: 'fill',
        source,
        'source-layer': 'lake_polygon',
        filter,
        paint: { 'fill-color': color },
      }) satisfies LayerSpecification;
    // Takes a width too, because the general outline varies it by lake while the selected one is
    // fixed.
    const line = (
      id: string,
      filter: ExpressionSpecification,
      color: ExpressionSpecification | string,
      width: ExpressionSpecification | number,
    ) =>
      ({
        id,
        type: 'line',
        source,
        'source-layer': 'lake_polygon',
        filter,
        paint: { 'line-color': color, 'line-width': width },
      }) satisfies LayerSpecification;
    // Each layer names the one beneath it, so the order is fill, outline, then the selected lake's
    // fill and outline on top. The onboarding lake's outline is 1 pixel wide, the others 0.5.
    return [
      above(LakePolygonSeparator, fill(LakeFill, this.lakeFilter, this.lakeFillColor)),
      above(
        LakeFill,
        line(LakeLine, this.lakeFilter, this.lakeOutlineColor, firstOf([[this.isOnboardingLake, 1]], 0.5)),
      ),
      above(LakeLine, fill(SelectedLakeFill, selectedLakeFilter, selected?.fill ?? 'black')),
      above(SelectedLakeFill, line(SelectedLakeLine, selectedLakeFilter, selected?.outline ?? 'black', 0.5)),
    ];
  }
}

/** The lakes of the catalogue; grey are those without data for the layer on show. */
export const LakePolygon = layerView(ViewModel);
