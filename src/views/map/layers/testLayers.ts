import {
  createPropertyExpression,
  featureFilter,
  latest,
  validateStyleMin,
  type StyleSpecification,
} from '@maplibre/maplibre-gl-style-spec';
import type { LayerSpecification } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { defaultBestAreaOptions, MapContainerType, MapTool, Basemap } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { commonColors, darkColors, lightColors } from '@/theme/palettes';
import { UITheme } from '@/theme/UITheme';
import type { LayerModel, LayerModelClass, MapLayerProps } from './layerView';

type Fields<Store> = { [Field in keyof Store]?: unknown };
export interface Situation {
  uiStore?: Fields<RootStore['uiStore']>;
  mapStore?: Fields<RootStore['mapStore']>;
  settingsStore?: Fields<RootStore['settingsStore']>;
  userLakes?: unknown[];
  props?: Partial<MapLayerProps>;
}

/** A layer's model on the dark simple map, or whatever a test says. */
export function modelOf<Model extends LayerModel>(Model: LayerModelClass<Model>, situation: Situation = {}): Model {
  const uiTheme = situation.uiStore?.uiTheme ?? UITheme.Dark;
  const stores = {
    uiStore: {
      uiTheme,
      colors: { ...commonColors, ...(uiTheme === UITheme.Dark ? darkColors : lightColors) },
      selectedLake: null,
      selectedLakeMaps: null,
      bestAreasOptions: defaultBestAreaOptions,
      flowFilterEnabled: true,
      flowFilterValue: 0,
      waterClarityFilterValue: 0.6,
      anglersOnMap: [],
      ...situation.uiStore,
    },
    mapStore: {
      baseMapUrls: {
        baseMapUrl: 'water',
        lakePolygonsUrl: 'lakes',
        inflowsUrl: 'inflows',
        windEffects: 'shores',
        windEffectsV2: 'dots',
      },
      ...situation.mapStore,
    },
    settingsStore: { ...situation.settingsStore },
    userLakeStore: { userLakes: situation.userLakes ?? [] },
  } as unknown as RootStore;
  return new Model(stores, {
    mapType: MapType.WindEffects,
    basemap: Basemap.Simple,
    isPreview: false,
    mapContainerType: MapContainerType.MapPanel,
    waterClarityTool: MapTool.Overview,
    ...situation.props,
  });
}

export const layerOf = (model: LayerModel, id: string): LayerSpecification => {
  const layer = model.layers.find(({ spec }) => spec.id === id);
  if (!layer) throw new Error(`No layer ${id} among ${model.layers.map(({ spec }) => spec.id).join(', ')}`);
  return layer.spec;
};

/** What the map finds wrong with the layers' rules. */
export function faultsOf(model: LayerModel): string[] {
  const sources = Object.fromEntries(model.sources.map(({ id, spec }) => [id, spec]));
  const layers = model.layers.map(({ spec }) => spec);
  for (const { source } of layers) sources[source] ??= { type: 'vector', tiles: ['shared'] };
  const style = { version: 8, sources, layers } as StyleSpecification;
  return validateStyleMin(style).map(({ message }) => message);
}

type Properties = Record<string, unknown>;

/** A property of a layer for one feature, as the map computes it. */
export function valueOf(
  layer: LayerSpecification,
  part: 'paint' | 'layout',
  name: string,
  properties: Properties,
  zoom = 12,
) {
  const rules = (layer[part] ?? {}) as Record<string, never>;
  const expression = createPropertyExpression(rules[name]!, latest[`${part}_${layer.type}`][name]);
  if (expression.result === 'error') throw new Error(expression.value.map(({ message }) => message).join());
  const value = expression.value.evaluate({ zoom }, { type: 1, properties });
  return typeof value === 'object' && value !== null ? String(value) : value;
}

/** A colour as the map computes it. */
export const rgb = (color: string) =>
  valueOf({ id: 'color', type: 'fill', source: '', paint: { 'fill-color': color } }, 'paint', 'fill-color', {});

export const isDrawn = (layer: LayerSpecification, properties: Properties, zoom = 12) =>
  featureFilter(layer.filter).filter({ zoom } as never, { type: 1, properties });
