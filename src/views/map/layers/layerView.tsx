import { observer } from 'mobx-react-lite';
import { memo, useMemo, type ComponentProps } from 'react';
import { Layer, Source } from '@/platform/mapView';
import type { LayerProps, SourceProps } from '@/platform/mapView/types';
import type { MapType } from '@/stores/mapLayers';
import { Basemap, type MapContainerType, type MapTool, type WaveImpactsTool } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { useStores } from '@/stores/StoresContext';
import { LayerSeparator } from '../LayerSeparator';

/** What the map view tells every layer. */
export interface MapLayerProps {
  /** None: only the base map and the labels. */
  mapType: MapType | null;
  /** The one that the map shows: lake-picking maps have imagery, whatever the user chose. */
  basemap: Basemap;
  /** On a card of the Home tab. */
  isPreview: boolean;
  mapContainerType: MapContainerType;
  waterClarityTool: MapTool;
  windEffectsTool: WaveImpactsTool;
}

/** What a layer puts on the map, as data. Each list is in the order in which its entries are added. */
export interface LayerModel {
  readonly anchors?: readonly ComponentProps<typeof LayerSeparator>[];
  readonly sources: readonly SourceProps[];
  readonly layers: readonly LayerProps[];
}

export type LayerModelClass<Model extends LayerModel = LayerModel> = new (
  stores: RootStore,
  props: MapLayerProps,
) => Model;

/** A model for as long as the properties are the same. */
export function useLayerModel<Model extends LayerModel>(Model: LayerModelClass<Model>, props: MapLayerProps): Model {
  const stores = useStores();
  const { mapType, basemap, isPreview, mapContainerType, waterClarityTool, windEffectsTool } = props;
  return useMemo(
    () => new Model(stores, { mapType, basemap, isPreview, mapContainerType, waterClarityTool, windEffectsTool }),
    [Model, stores, mapType, basemap, isPreview, mapContainerType, waterClarityTool, windEffectsTool],
  );
}

// When the time moves, only what it changes is drawn again.
const [StillSeparator, StillSource, StillLayer] = [memo(LayerSeparator), memo(Source), memo(Layer)];

/** Draws a model, and again whatever changes of it. */
export const LayerContent = observer(function LayerContent({ model }: { model: LayerModel }) {
  return (
    <>
      {model.anchors?.map((anchor) => (
        <StillSeparator key={String(anchor.layerId)} {...anchor} />
      ))}
      {model.sources.map((source) => (
        <StillSource key={source.id} {...source} />
      ))}
      {model.layers.map((layer) => (
        // Phones never move a layer to another source.
        <StillLayer key={`${layer.spec.id} ${layer.spec.source}`} {...layer} />
      ))}
    </>
  );
});

export const layerView = (Model: LayerModelClass) =>
  function MapLayerView(props: MapLayerProps) {
    return <LayerContent model={useLayerModel(Model, props)} />;
  };

/** A layer that leaves bare satellite pictures alone. */
export function overlayView(Model: LayerModelClass) {
  const View = layerView(Model);
  return (props: MapLayerProps) => (props.basemap === Basemap.SatelliteOnly ? null : <View {...props} />);
}
