/*
 * Counts the tournament patterns that fit each lake section and turns those counts into map
 * layers. The list of sections, sorted with the most patterns first, is the shared input: a
 * section's place in it picks the colour and marker, while its count gives the label text and the
 * placement priority. These expressions feed a stack of fill, outline, circle and symbol layers
 * that all draw from one vector tile source. Without a tile path there are neither sources nor
 * layers.
 */
import { makeAutoObservable } from 'mobx';
import { isInSection, lakeSections } from '@/patterns/bestArea';
import type { ExpressionSpecification, LayerProps, SourceProps } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { commonColors } from '@/theme/palettes';
import { Legend, Periods } from '../tools/toolBars';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { patternCards, patternOptions, periodTimeline } from './pageTexts';
import { isSection, sectionFill, sectionLine, sectionTileUrl } from './sections';
import { above, firstOf, growing, has, mapColorsOf, never, vectorTiles } from './style';

/** By rank, from the most patterns. The last entry serves all that follow. */
const rankColors = [
  commonColors.tournamentPatternsDensityOne,
  commonColors.tournamentPatternsDensityTwo,
  commonColors.tournamentPatternsDensityThree,
  commonColors.tournamentPatternsDensityFour,
  commonColors.tournamentPatternsDensityFive,
  commonColors.tournamentPatternsDensitySix,
  commonColors.tournamentPatternsDensitySeven,
  commonColors.tournamentPatternsDensityEight,
  commonColors.tournamentPatternsDensityNine,
];
/**
 * Gives mapIconCircleA to mapIconCircleF, so the marker stops changing at the sixth rank while the
 * colours go on to the ninth.
 */
const rankMarkers = ['A', 'B', 'C', 'D', 'E', 'F'].map((letter) => `mapIconCircle${letter}`);
/**
 * Ranks start at 0 and are held at the last entry: rank 7 takes the eighth colour but the sixth
 * marker. A list must not be empty, because the assertion would hide the undefined result.
 */
const ofRank = (list: readonly string[], rank: number) => list[Math.min(rank, list.length - 1)]!;

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.TournamentPatternsBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    // The getters become computed values, so while the map observes them one count serves all the
    // expressions built on it. With deep off, stores and props are kept as plain references.
    makeAutoObservable(this, {}, { deep: false });
  }

  get tilePath() {
    return sectionTileUrl(this.stores.uiStore);
  }

  /** Every section with its number of patterns, the most first. */
  get layersWithPatternCount() {
    const { currentTournamentPatterns, patternsOnMap } = this.stores.uiStore;
    // A missing list counts as empty, so the sections are still listed, each with 0.
    const patterns = (this.props.isPreview ? currentTournamentPatterns : patternsOnMap) ?? [];
    // Sorting works on the new array that map returns, so lakeSections keeps its own order. The
    // sort is stable: sections with equal counts stay in the order of lakeSections and still get
    // different ranks.
    return lakeSections
      .map((section) => ({
        ...section,
        patternCount: patterns.filter((each) => isInSection(each, section.major, section.minor)).length,
      }))
      .sort((a, b) => b.patternCount - a.patternCount);
  }
  get layersFilterExpression(): ExpressionSpecification {
    const sections = this.layersWithPatternCount.filter(({ patternCount }) => patternCount > 0);
    // When no section has a pattern, the filter falls back to one fixed expression instead of an
    // 'any' without conditions.
    return sections.length > 0 ? ['any', ...sections.map(isSection)] : never;
  }
  get isSelected(): ExpressionSpecification {
    const selected = this.stores.uiStore.selectedLakeFeature;
    // A selected feature without an id, or with a falsy one, is compared as 'none', so the
    // expression has a value to compare with in any case.
    return has('id', (selected && 'id' in selected && selected.id) || 'none');
  }

  get emptySectionOfLakeColor() {
    return mapColorsOf(this.stores.uiStore, this.props.basemap).waterBlankMap;
  }
  get sectionOfLakeColorExpression(): ExpressionSpecification {
    const empty = this.emptySectionOfLakeColor;
    // Rank alone does not decide the colour. With counts 5, 2 and 0 the sections get the first
    // colour, the second colour and the colour of blank water.
    const colors = this.layersWithPatternCount.map(
      (section, rank) => [isSection(section), section.patternCount > 0 ? ofRank(rankColors, rank) : empty] as const,
    );
    // The selection stands first, so white wins over the colour by rank. Sections outside the list
    // look like empty ones.
    return firstOf([[this.isSelected, 'white'], ...colors], empty);
  }
  get sectionOfLakeCountExpression(): ExpressionSpecification {
    // The text field needs a string, hence the conversion. The -1 is for a feature that matches no
    // listed section, which the label filter keeps off the map.
    return firstOf(
      this.layersWithPatternCount.map((section) => [isSection(section), String(section.patternCount)]),
      '-1',
    );
  }
  get sectionOfLakePriorityExpression(): ExpressionSpecification {
    // Symbols with a lower sort key are placed first, so the negated count lets 7 patterns (-7)
    // win a collision against 2 (-2). The fallback 1 comes after every listed section, whose keys
    // are 0 or less.
    return firstOf(
      this.layersWithPatternCount.map((section) => [isSection(section), -section.patternCount]),
      1,
    );
  }
  get sectionOfLakeIconImageExpression(): ExpressionSpecification {
    // Unlike the colours, the markers make no exception for a count of 0: the symbol layer's
    // filter already drops those sections.
    const markers = this.layersWithPatternCount.map(
      (section, rank) => [isSection(section), ofRank(rankMarkers, rank)] as const,
    );
    return firstOf([[this.isSelected, 'mapIconCircleSelected'], ...markers], '');
  }

  get sources(): SourceProps[] {
    // Must be empty under the same condition as layers, which name the tile path as their source.
    return this.tilePath ? [vectorTiles(this.tilePath)] : [];
  }

  get layers(): LayerProps[] {
    const source = this.tilePath;
    if (!source) return [];
    // Circle and symbol share this filter, so a number never appears without its circle. The fill
    // and the outline are built without it and also cover sections that have no patterns.
    const labels = { source, 'source-layer': 'minor_section_label', filter: this.layersFilterExpression };
    // Each entry names the id of the one before it as the layer to lie above. Renaming or removing
    // one means changing the next entry too.
    return [
      above(
        MapLayer.TournamentPatternsBase,
        sectionFill('sectionOfLakeFill', source, this.sectionOfLakeColorExpression),
      ),
      above('sectionOfLakeFill', sectionLine('sectionOfLakeLine', source, this.stores.uiStore)),
      above('sectionOfLakeLine', {
        id: 'sectionOfLakeSymbolCircle',
        type: 'circle',
        ...labels,
        paint: {
          'circle-radius': growing([10, 2], [14, 4]),
          'circle-color': this.sectionOfLakeColorExpression,
          'circle-stroke-width': growing([10, 0.25], [14, 1]),
          'circle-stroke-color': '#111317',
        },
      }),
      above('sectionOfLakeSymbolCircle', {
        id: 'sectionOfLakeSymbol',
        type: 'symbol',
        ...labels,
        layout: {
          'text-field': this.sectionOfLakeCountExpression,
          'text-font': ['Open Sans Bold'],
          'text-size': 15,
          'symbol-sort-key': this.sectionOfLakePriorityExpression,
          'icon-image': this.sectionOfLakeIconImageExpression,
          'icon-size': 0.35,
          'icon-padding': 8,
        },
        paint: {
          'text-color': firstOf([[this.isSelected, 'black']], 'white'),
          'text-halo-color': '#2c445d',
          'text-halo-width': 0,
          'text-halo-blur': 0.5,
        },
      }),
    ];
  }
}

/** The sections of the selected lake, coloured and numbered by their tournament patterns. */
export const tournamentPatterns: Overlay = {
  Model: ViewModel,
  tools: [Legend, Periods],
  page: {
    route: 'AboutToolsTournamentPatterns',
    badge: 'Exclusive',
    summary: {
      text: 'Real patterns that earned top finishes in professional tournaments, and where to use them on your lake.',
      facts: { 'Best For': 'Everyone', Coverage: '600+ top lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'Each circle stands on a part of the lake. Its number tells how many winning patterns suit that part in your weather and water. Tap a circle to see them.',
      { picture: 'mapInfoMapTournamentPatterns', ratio: 719 / 1179 },
      { subtitle: 'Legend' },
      'Bright blue areas have the most patterns, light grey ones the fewest.',
      { legend: MapType.Patterns },
      ...patternOptions,
      { picture: 'mapInfoPatternOptionsTournamentPatterns', ratio: 719 / 1179 },
      ...patternCards,
      ...periodTimeline,
    ],
    more: [
      { title: 'Benefits' },
      'Skip the guesswork. Instead of one area you compare all of them, each with patterns that professionals have won money with in conditions like yours.',
      { title: "How It's Made" },
      'We break down top finishes into bait, retrieve, structure, cover and season. The app then picks the ones that match the characteristics of your lake, the pattern options, and the weather and water at the time you choose.',
      { view: 'seal' },
    ],
  },
};
