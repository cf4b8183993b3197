import { observer } from 'mobx-react-lite';
import { memo, useEffect, useMemo, type ComponentProps } from 'react';
import { Layer, MovingPicture, Source } from '@/platform/mapView';
import type { LayerProps, SourceProps } from '@/platform/mapView/types';
import type { MapType } from '@/stores/mapLayers';
import type { Basemap, MapContainerType, MapTool } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { useStores } from '@/stores/StoresContext';
import type { ToolPage } from '@/views/shared/article/FeatureInfo';
import { LayerSeparator } from '../LayerSeparator';
import type { ToolBar } from '../tools/toolBars';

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
}

/** What a layer puts on the map, as data. Each list is in the order in which its entries are added. */
export interface LayerModel {
  readonly anchors?: readonly ComponentProps<typeof LayerSeparator>[];
  readonly sources: readonly SourceProps[];
  readonly layers: readonly LayerProps[];
  /** By the names that its rules use: the pictures that they stand for at the moment. */
  readonly movingPictures?: Readonly<Record<string, string>>;
  /** Starts what moves; returns what stops it. */
  activate?(): () => void;
}

export type LayerModelClass<Model extends LayerModel = LayerModel> = new (
  stores: RootStore,
  props: MapLayerProps,
) => Model;

/** All that draws, steers and explains a layer that the user can pick. */
export interface Overlay {
  Model: LayerModelClass;
  /** Shows pictures of the water, and so over bare satellite pictures, too. */
  isPicture?: boolean;
  /** Over the lower edge of the map, from top to bottom. */
  tools: readonly ToolBar[];
  page: ToolPage;
}

// When the time moves, only what it changes is drawn again.
const [StillSeparator, StillSource, StillLayer] = [memo(LayerSeparator), memo(Source), memo(Layer)];

/** Draws a model, and again whatever changes of it. */
const LayerContent = observer(function LayerContent({ model }: { model: LayerModel }) {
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

const MovingPictures = observer(function MovingPictures({ model }: { model: LayerModel }) {
  return Object.entries(model.movingPictures ?? {}).map(([id, shows]) => (
    <MovingPicture key={id} id={id} shows={shows} />
  ));
});

/** Draws what a model makes of the map's properties: another one as soon as they change. */
export function LayerView({ Model, ...props }: MapLayerProps & { Model: LayerModelClass }) {
  const stores = useStores();
  const { mapType, basemap, isPreview, mapContainerType, waterClarityTool } = props;
  const model = useMemo(
    () => new Model(stores, { mapType, basemap, isPreview, mapContainerType, waterClarityTool }),
    [Model, stores, mapType, basemap, isPreview, mapContainerType, waterClarityTool],
  );
  useEffect(() => model.activate?.(), [model]);
  return (
    <>
      <MovingPictures model={model} />
      <LayerContent model={model} />
    </>
  );
}

export const layerView = (Model: LayerModelClass) =>
  function MapLayerView(props: MapLayerProps) {
    return <LayerView Model={Model} {...props} />;
  };
