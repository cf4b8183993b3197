import { makeAutoObservable } from 'mobx';
import type { SourceProps } from '@/platform/mapView/types';
import type { RootStore } from '@/stores/RootStore';
import { layerView, type LayerModel } from './layerView';
import { tileUrl, vectorTiles } from './style';

/** Sources of tiles that several layers read. Who reads one draws nothing until its path is known. */
export const SharedSource = {
  /** "nhdwaterbody", "nhdarea" and "nhdflowline". */
  Hydrography: 'annual_average_flow_source',
  /** "lake_polygon" and "lake_label". */
  Lakes: 'lake_source',
} as const;

export class ViewModel implements LayerModel {
  readonly layers = [];

  constructor(readonly stores: RootStore) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get sources(): SourceProps[] {
    const { baseMapUrl, lakePolygonsUrl } = this.stores.mapStore.baseMapUrls ?? {};
    const paths = { [SharedSource.Hydrography]: baseMapUrl, [SharedSource.Lakes]: lakePolygonsUrl };
    return Object.entries(paths).flatMap(([id, path]) => (path ? { id, spec: vectorTiles(tileUrl(path)) } : []));
  }
}

export const SharedSources = layerView(ViewModel);
