import { makeAutoObservable } from 'mobx';
import { isInSection } from '@/patterns/bestArea';
import type { ExpressionSpecification, LayerProps, SourceProps } from '@/platform/mapView/types';
import { MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { LakeFeatureType } from '@/stores/ui/vocabulary';
import { overlayView, type LayerModel, type MapLayerProps } from './layerView';
import { isSection, sectionFill, sectionLine, sectionTileUrl } from './sections';
import { above, firstOf, mapColorsOf, vectorTiles } from './style';

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.BestAreasBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get tilePath() {
    return sectionTileUrl(this.stores.uiStore);
  }

  get bestAreaColor(): ExpressionSpecification | string {
    const { uiStore } = this.stores;
    const { waterBlankMap } = mapColorsOf(uiStore, this.props.basemap);
    const area = this.props.isPreview ? uiStore.bestCurrentAreaResults : uiStore.bestAreaResults;
    if (!area) return waterBlankMap;
    const selected = uiStore.selectedLakeFeature;
    const isSelected =
      selected?.type === LakeFeatureType.SectionOfLake && isInSection(selected, area.major, area.minor);
    return firstOf([[isSection(area), isSelected ? 'white' : uiStore.colors.vibrantBlue]], waterBlankMap);
  }

  get sources(): SourceProps[] {
    return this.tilePath ? [vectorTiles(this.tilePath)] : [];
  }

  get layers(): LayerProps[] {
    const source = this.tilePath;
    if (!source) return [];
    return [
      above(MapLayer.BestAreasBase, sectionFill('bestAreaFill', source, this.bestAreaColor)),
      above('bestAreaFill', sectionLine('bestAreaLine', source, this.stores.uiStore)),
    ];
  }
}

/** The section of the selected lake with the most tournament patterns. */
export const BestAreas = overlayView(ViewModel);
