/*
 * Writes lake names on the map, from two sources that share one style: the catalogue's vector
 * tiles and the lakes that the user added. User lakes are turned into points with the same
 * property names as the tiles, so one filter and one label builder serve both. The labels change
 * to a button look when the selected lake is out of focus. Previews get no names.
 */
import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { MapContainerType, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { layerView, type LayerModel, type MapLayerProps } from './layerView';
import { lakeTiles } from './SharedSources';
import { above, allOf, firstOf, mapColorsOf, squareKilometresOf } from './style';

/**
 * Links the source to the layer of the user's lakes, so both must use this id.
 */
const userLakeSource = 'user_lake_source';

/** Square kilometres. */
const area: ExpressionSpecification = ['get', 'area'];
/**
 * Up to and including zoom 7 a lake needs at least 25 square kilometres; closer in, every lake
 * qualifies.
 */
const isVisibleFromHere = firstOf(
  [
    [
      ['<=', ['zoom'], 7],
      ['>=', area, 25],
    ],
  ],
  true,
);
/**
 * The first match counts, so the sizes run from large to small: a lake of 120 square kilometres
 * fails the first test and gets 16.5.
 */
const textSize = firstOf(
  [
    [['>=', area, 150], 17],
    [['>=', area, 100], 16.5],
    [['>=', area, 10], 15.25],
    [['>=', area, 1], 14],
  ],
  13,
);

export class ViewModel implements LayerModel {
  /**
   * Separate places in the layer stack for the user's lakes and for the catalogue, matching the
   * two labels in layers.
   */
  readonly anchors = [{ layerId: MapLayer.UserLakeSeparator }, { layerId: MapLayer.LakeSeparator }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get tilePath() {
    return lakeTiles(this.stores.mapStore);
  }

  /**
   * Leaves out the name of the selected lake, except during onboarding. The value -1 stands for
   * hiding none. The same filter applies to both sources.
   */
  get lakeLabelFilter(): ExpressionSpecification {
    const isOnboarding = this.props.mapContainerType === MapContainerType.Onboard;
    const hidden = isOnboarding ? -1 : (this.stores.uiStore.selectedLake?.id ?? -1);
    return allOf(['!=', ['get', 'lake_id'], hidden], isVisibleFromHere);
  }

  /** When the user has left the selected lake, the names look like buttons that pick another one. */
  get areButtons() {
    return this.props.mapContainerType === MapContainerType.MapPanel && !this.stores.uiStore.selectedLakeInFocus;
  }

  /**
   * The properties must be named lake_id, lake_name and area, because the shared filter, text and
   * sort key read them. GeoJSON puts longitude before latitude.
   */
  get userLakePositions(): GeoJSON.FeatureCollection | null {
    const { userLakes } = this.stores.userLakeStore;
    if (userLakes.length === 0) return null;
    return {
      type: 'FeatureCollection',
      features: userLakes.map((lake) => ({
        type: 'Feature',
        geometry: { type: 'Point', coordinates: [lake.location.longitude, lake.location.latitude] },
        properties: { lake_id: lake.id, lake_name: lake.name, area: squareKilometresOf(lake) },
      })),
    };
  }

  get sources(): SourceProps[] {
    const { userLakePositions: data } = this;
    return data && !this.props.isPreview ? [{ id: userLakeSource, spec: { type: 'geojson', data, maxzoom: 12 } }] : [];
  }

  /**
   * Tiles need the name of a layer within them and GeoJSON has none, so the key is added only when
   * a name is given.
   */
  private label(id: string, source: string, sourceLayer?: string): LayerSpecification {
    const { uiStore } = this.stores;
    const { lakeLabel, lakeLabelHalo } = mapColorsOf(uiStore, this.props.basemap);
    return {
      id,
      type: 'symbol',
      source,
      ...(sourceLayer && { 'source-layer': sourceLayer }),
      filter: this.lakeLabelFilter,
      layout: {
        'text-field': ['get', 'lake_name'],
        'text-font': ['Open Sans Bold'],
        'text-size': textSize,
        // Large lakes first.
        'symbol-sort-key': ['-', 0, area],
        'icon-image': this.areButtons ? 'lakeLabelBlueBackground' : '',
        'icon-text-fit': 'both',
        'icon-text-fit-padding': [-5, 0, -5, 0],
      },
      paint: {
        'text-color': this.areButtons ? uiStore.colors.white : lakeLabel,
        'text-halo-color': lakeLabelHalo,
        'text-halo-width': this.areButtons ? 0 : 1,
      },
    };
  }

  /**
   * Each label depends on its own data, so the user's lakes still get names while the tile path is
   * missing, and the other way round.
   */
  get layers(): LayerProps[] {
    if (this.props.isPreview) return [];
    const { UserLakeSeparator, UserLakeLabel, LakeSeparator, LakeLabel } = MapLayer;
    const layers: LayerProps[] = [];
    if (this.userLakePositions) layers.push(above(UserLakeSeparator, this.label(UserLakeLabel, userLakeSource)));
    if (this.tilePath) layers.push(above(LakeSeparator, this.label(LakeLabel, this.tilePath, 'lake_label')));
    return layers;
  }
}

/** The names of the lakes. */
export const LakeLabels = layerView(ViewModel);
