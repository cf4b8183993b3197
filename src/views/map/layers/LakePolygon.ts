import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, LayerSpecification } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { layerView, type LayerModel, type MapLayerProps } from './layerView';
import { lakeTiles } from './SharedSources';
import { above, firstOf, has, mapColorsOf, never } from './style';

/** The layers that only some lakes have data for, and how lakes tell. */
const dataOf: Partial<Record<MapType, { flag: string; map: typeof MapType.WaterClarity | typeof MapType.Patterns }>> = {
  [MapType.WaterClarity]: { flag: 'has_turbidity_map', map: MapType.WaterClarity },
  [MapType.BestAreas]: { flag: 'has_section_of_lake_map', map: MapType.Patterns },
  [MapType.Patterns]: { flag: 'has_section_of_lake_map', map: MapType.Patterns },
};

export class ViewModel implements LayerModel {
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
    return this.stores.uiStore.selectedLake?.id ?? -1;
  }
  get isOnboardingLake(): ExpressionSpecification {
    return has('lake_id', this.stores.uiStore.onboardMapQueryResult?.lakeId ?? -1);
  }

  /** All lakes but the selected one, which the layer on show draws. */
  get lakeFilter(): ExpressionSpecification {
    if (!this.props.mapType) return never;
    return ['!=', ['get', 'lake_id'], this.isOnboarding ? -1 : this.selectedLakeId];
  }
  get lakeFillColor(): ExpressionSpecification | string {
    const { reservoir, reservoirSearch, lakeWithoutMap } = this.mapColors;
    const lakeColor = this.isOnboarding ? reservoirSearch : reservoir;
    const data = this.props.mapType && dataOf[this.props.mapType];
    return data ? firstOf([[has(data.flag, true), lakeColor]], lakeWithoutMap) : lakeColor;
  }
  get lakeOutlineColor(): ExpressionSpecification {
    const { lakeWithMapOutline, lakeWithoutMapOutline } = this.mapColors;
    const data = this.props.mapType && dataOf[this.props.mapType];
    return data
      ? firstOf([[has(data.flag, true), lakeWithMapOutline]], lakeWithoutMapOutline)
      : firstOf([[this.isOnboardingLake, 'white']], lakeWithMapOutline);
  }

  /** The selected lake's fill and outline while the layer on show doesn't draw it. */
  get selectedLakeColors(): { fill: string; outline: string } | null {
    const { mapType, basemap } = this.props;
    const { lakeWithMap, lakeWithoutMap, lakeWithoutMapOutline } = this.mapColors;
    if (mapType === MapType.AnnualAverageFlow && basemap === Basemap.Simple) {
      return { fill: lakeWithMap, outline: lakeWithMap };
    }
    const data = mapType && dataOf[mapType];
    const isMissing = data && !this.stores.uiStore.selectedLakeMaps?.[data.map].hasMap;
    return isMissing ? { fill: lakeWithoutMap, outline: lakeWithoutMapOutline } : null;
  }

  get layers(): LayerProps[] {
    const source = this.tilePath;
    if (this.isHidden || !source) return [];
    const { LakePolygonSeparator, LakeFill, LakeLine, SelectedLakeFill, SelectedLakeLine } = MapLayer;
    const { selectedLakeColors: selected } = this;
    const selectedLakeFilter: ExpressionSpecification = selected ? has('lake_id', this.selectedLakeId) : never;
    const fill = (id: string, filter: ExpressionSpecification, color: ExpressionSpecification | string) =>
      ({
        id,
        type: 'fill',
        source,
        'source-layer': 'lake_polygon',
        filter,
        paint: { 'fill-color': color },
      }) satisfies LayerSpecification;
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
