/*
 * Draws the sections of a lake from vector tiles and highlights the one that holds the best area.
 * The tile path feeds both the source and the layers, so without a path nothing is drawn. The fill
 * takes its color from the best area results and from what the user has tapped, and a line layer
 * goes on top of it. MobX recomputes these values when the stores they read change. The exported
 * overlay joins this model with its toolbar and the content of its help page.
 */
import { makeAutoObservable } from 'mobx';
import { isInSection } from '@/patterns/bestArea';
import type { ExpressionSpecification, LayerProps, SourceProps } from '@/platform/mapView/types';
import { MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { LakeFeatureType } from '@/stores/ui/vocabulary';
import { Periods } from '../tools/toolBars';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { patternCards, patternOptions, periodTimeline } from './pageTexts';
import { isSection, sectionFill, sectionLine, sectionTileUrl } from './sections';
import { above, firstOf, mapColorsOf, vectorTiles } from './style';

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.BestAreasBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    // The getters become cached computed values. With deep turned off, the stores and props are
    // tracked as references and their contents are not converted.
    makeAutoObservable(this, {}, { deep: false });
  }

  get tilePath() {
    return sectionTileUrl(this.stores.uiStore);
  }

  /**
   * Builds one expression for the whole section layer: the section that matches the result is
   * blue, or white once the user has selected it, and the others get the blank water color.
   * Previews read the current result instead of the one for the map. Without a result the plain
   * color string is enough.
   */
  get bestAreaColor(): ExpressionSpecification | string {
    const { uiStore } = this.stores;
    const { waterBlankMap } = mapColorsOf(uiStore, this.props.basemap);
    const area = this.props.isPreview ? uiStore.bestCurrentAreaResults : uiStore.bestAreaResults;
    if (!area) return waterBlankMap;
    const selected = uiStore.selectedLakeFeature;
    // Both the type and the section numbers must match, so selecting another kind of lake feature,
    // or another section, leaves the best area blue.
    const isSelected =
      selected?.type === LakeFeatureType.SectionOfLake && isInSection(selected, area.major, area.minor);
    return firstOf([[isSection(area), isSelected ? 'white' : uiStore.colors.vibrantBlue]], waterBlankMap);
  }

  get sources(): SourceProps[] {
    return this.tilePath ? [vectorTiles(this.tilePath)] : [];
  }

  /**
   * The line is anchored to the id of the fill, so 'bestAreaFill' has to be the same in both
   * entries.
   */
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
export const bestAreas: Overlay = {
  Model: ViewModel,
  tools: [Periods],
  page: {
    route: 'AboutToolsBestAreas',
    video: ['best-areas', '0:42'],
    summary: {
      text: 'The best areas of your lake to fish, and the patterns to try there, backed by tournament results.',
      facts: { 'Best For': 'Everyone', Coverage: '600+ top lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'Blue marks where to fish in your situation. It can be one creek arm or half the lake. Tap it to see which patterns fit, as in the picture.',
      { picture: 'mapInfoMapBestAreas', ratio: 719 / 1179 },
      ...patternOptions,
      { picture: 'mapInfoPatternOptionsBestAreas', ratio: 719 / 1179 },
      ...patternCards,
      ...periodTimeline,
    ],
    more: [
      { title: 'Benefits' },
      'You know where to make your first cast before you leave the ramp. The area fits the structure and cover of your lake, the options you set, and the weather and water of the day.',
      { title: "How It's Made" },
      'Fennick keeps the patterns behind top finishes in professional tournaments. It matches them with your lake, your options and the conditions, and marks the area where most of them work.',
      { view: 'seal' },
    ],
  },
};
