import { makeAutoObservable } from 'mobx';
import type { SourceProps } from '@/platform/mapView/types';
import type { MapStore } from '@/stores/MapStore';
import type { RootStore } from '@/stores/RootStore';
import { layerView, type LayerModel } from './layerView';
import { tileUrl, vectorTiles } from './style';

type Paths = Pick<MapStore, 'baseMapUrls'>;

/** "nhdwaterbody", "nhdarea" and "nhdflowline". Null until the web service has told. */
export const hydrographyTiles = ({ baseMapUrls }: Paths): string | null =>
  baseMapUrls?.baseMapUrl ? tileUrl(baseMapUrls.baseMapUrl) : null;

/** "lake_polygon" and "lake_label". Null until the web service has told. */
export const lakeTiles = ({ baseMapUrls }: Paths): string | null =>
  baseMapUrls?.lakePolygonsUrl ? tileUrl(baseMapUrls.lakePolygonsUrl) : null;

export class ViewModel implements LayerModel {
  readonly layers = [];

  constructor(readonly stores: RootStore) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get sources(): SourceProps[] {
    const { mapStore } = this.stores;
    return [hydrographyTiles(mapStore), lakeTiles(mapStore)].flatMap((url) => (url ? vectorTiles(url) : []));
  }
}

/** The tiles that several layers read. */
export const SharedSources = layerView(ViewModel);
