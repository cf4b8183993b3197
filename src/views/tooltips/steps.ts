import { MapType } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';
import type { TooltipId, TooltipPosition } from '@/stores/tooltipFeatures';
import { MapSubPanel, Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { revealAnchor } from '@/views/shared/TooltipAnchor';

export interface Frame {
  width: number;
  height: number;
  isTablet: boolean;
  /** The width of the tools over the map. */
  mapSheetWidth: number;
}

type Sides = 'above' | 'below' | 'left' | 'right';

export interface TooltipStep {
  /** "*bold*" marks what matters. */
  text: string | ((stores: RootStore) => string);
  /** The layer that it explains in the middle of the map. Any other tooltip points at the `TooltipAnchor` of its name. */
  layer?: MapType;
  /** Which part of the target shows through, when it isn't the target itself. */
  opening?: (target: TooltipPosition, frame: Frame) => TooltipPosition;
  radius?: number;
  /** Where the bubble lies, on phones and on tablets. */
  side?: Sides;
  sideOnTablet?: Sides;
  /** Of a bubble with few words. */
  width?: number;
  /** The gesture to try: the target takes touches then, and a finger shows the way until the user has touched it. */
  gesture?: 'tap' | 'swipeLeft' | 'swipeRight' | 'pressAndSwipe';
  /** Where in the opening, from 0 to 1 across and down, if not in its middle. */
  gestureAt?: { x?: number; y?: number };
  /** Whether there is anything yet to try it on. */
  canTry?: (stores: RootStore) => boolean;
  /** Whether the button calls for a press. Otherwise it does once there is nothing left to try. */
  isCalling?: boolean;
  /** A dark edge keeps the white outline visible on bright pictures. */
  hasDarkEdge?: boolean;
  /** So many points at the top of the opening take no touches, for what lies there leads elsewhere. */
  restingTop?: number;
  /** Beyond being the active tooltip. */
  isThere?: (stores: RootStore) => boolean;
  /** The map looks for what it shows. With a weak signal that takes longer than a control needs to come. */
  isSought?: true;
  /** Whenever it comes into sight. */
  onAppear?: (stores: RootStore) => void;
  /** Before the next one shows. */
  onNext?: (stores: RootStore) => void;
  wishes?: { switchToFilter?: boolean; switchToOverview?: boolean };
}

const onHome = ({ uiStore }: RootStore) => uiStore.activeTab === Route.Home;
const overSheet =
  (sheet: MapSubPanel) =>
  ({ uiStore }: RootStore) =>
    uiStore.activeMapSubPanel === sheet;

const closeMapSheet = ({ uiStore }: RootStore) => {
  if (uiStore.activeMapSubPanel !== null) uiStore.closeMapSubPanel(uiStore.activeMapSubPanel);
};

/** As wide as the tools that lie along the lower edge of the map. */
const strip =
  (above = 0) =>
  ({ x, y, width, height }: TooltipPosition, { mapSheetWidth }: Frame): TooltipPosition => ({
    x: x + (width - mapSheetWidth) / 2 + 10,
    y: y - above,
    width: mapSheetWidth - 20,
    height: height + 2 * above,
  });
/** The charts on the sheets over the map, with what lies below them. */
const sheetBelow = ({ x, y, width }: TooltipPosition, { height }: Frame): TooltipPosition => ({
  x,
  y: y - 8,
  width,
  height: height - y + 8,
});
const releases = {
  overview:
    'This lake is influenced by dam activity. Any Inflow or Outflow *generation releases* are always shown right here on the Home tab.',
  count: 'See the *number of generators* running during a period.',
  span: 'This *time span* shows when that generator count applies. Slide the timeline to inspect past and future blocks.',
};
const overTimeline = { y: 0.75 };
const weather =
  'All of your weather data in one place. You can *press on the graphs to slide* through different times to see how the weather might change your plans. Up to *7 days future and 2 days past.*';
/** With the way to the other lake and to the explanation. */
const TITLE_HEIGHT = 44;

/** One record for each tooltip. One view draws them all. */
export const tooltipSteps: Record<TooltipId, TooltipStep> = {
  // Wave impacts
  windEffectsMap: {
    text: 'With the *Wave Impacts Map*, colors on the bank show how much the waves are hitting it. Colors over the water represent wave direction and intensity.',
    layer: MapType.WindEffects,
  },
  windEffectsTimeline: {
    text: 'You can *slide through time* to see how the waves might change your plan. Up to *7 days future and 2 days past*. Bars show the wind intensity and arrows show the direction.',
    opening: strip(),
    gesture: 'swipeLeft',
  },
  selectWindLayer: { text: 'Please select a wind layer.', width: 140 },

  // Water clarity
  waterClarityMap: {
    text: 'See *Water clarity* everywhere, instantly. Updated every time we get cloud-free, high-quality satellite data and built for high accuracy.',
    layer: MapType.WaterClarity,
  },
  waterClarityFilterButton: {
    text: "See everything at once or *filter down* to find the water clarity you're looking for.",
    // Fingers have more room than the switch shows.
    opening: ({ x, y, width, height }) => ({ x: x - 2, y: y + 5, width: width + 4, height: height - 10 }),
    radius: 17,
    gesture: 'tap',
    gestureAt: { x: 0.75 },
    wishes: { switchToFilter: true },
  },
  waterClarityFilterSlider: {
    text: 'Use the filter slider to *find a specific clarity*. The bar shows you the range of water clarity present.',
    opening: strip(10),
    gesture: 'swipeLeft',
    wishes: { switchToOverview: true },
  },
  waterClarityTimeline: {
    text: 'Browse the last *30 days of history*. Snapshots exist where we got cloud-free, high-quality data from the satellite.',
    opening: strip(),
    gesture: 'swipeLeft',
  },

  // Recent satellite
  recentSatelliteMap: {
    text: 'Recent Satellite shows the latest available satellite pass for current conditions. Because this is recent raw imagery, zoomed-in detail looks softer than standard satellite maps.',
    hasDarkEdge: true,
    layer: MapType.RecentSatellite,
  },
  recentSatelliteTimeline: {
    text: 'Browse the last 30 days of passes to spot changes in water color, vegetation, and cloud cover. Images are usually received every few days. For sharper map detail, switch to the Satellite Only view found in Basemaps, which often uses older imagery.',
    opening: strip(),
    gesture: 'swipeLeft',
    canTry: ({ mapStore }) => mapStore.recentSatelliteAvailableDates.length > 0,
  },

  // Water inflows
  waterInflowsMap: {
    text: 'Dots on the map represent where *water flows into the lake*. Their size and color are defined by their average annual inflow rate.',
    layer: MapType.AnnualAverageFlow,
  },
  waterInflowsFilterSlider: {
    text: 'Drag the slider to *hide weaker inflows* and focus on the biggest contributors feeding this waterbody.',
    gesture: 'swipeRight',
    // The thumb stands at the start.
    gestureAt: { x: 0.2 },
  },

  // Streamflow
  streamflowMap: {
    text: 'See *forecasted flow* for streams and rivers. See their color-coded intensities and connection points to the main body of water.',
    layer: MapType.Streamflow,
    onNext: ({ uiStore }) => {
      uiStore.shouldAutoSelectStreamflowSegment = true;
    },
  },
  streamflowGraph: {
    text: 'Tap on any stream to see this *graph view*. Move the slider knob on the graph to see the details change over time.',
    opening: sheetBelow,
    gesture: 'pressAndSwipe',
    isThere: overSheet(MapSubPanel.Flowline),
    isSought: true,
    onNext: closeMapSheet,
  },
  streamflowTimeline: {
    text: 'You can *slide through time* to see how the big-picture streamflow might change your plan. Up to *7 days future and 2 days past.*',
    opening: strip(),
    gesture: 'swipeLeft',
  },

  // Tides
  tidesMap: {
    text: 'Quickly see color-coded *tide conditions* across the entire fishery.',
    layer: MapType.Tides,
    onNext: ({ uiStore }) => {
      uiStore.shouldAutoSelectTidePoint = true;
    },
  },
  tidesGraph: {
    text: 'Tap anywhere on the water to access detailed information for that specific spot. Scroll through this *graph view* to see changes over time.',
    opening: sheetBelow,
    gesture: 'swipeLeft',
    isThere: overSheet(MapSubPanel.TideChart),
    isSought: true,
    onNext: closeMapSheet,
  },
  tidesTimeline: {
    text: 'You can *slide through time* to see how the tides might change your plan. Up to *2 days future and 2 days past*.',
    opening: strip(),
    gesture: 'swipeLeft',
  },

  // Best areas and proven patterns
  bestAreasMap: {
    text: 'Backed by real tournament data, *blue areas* are the best areas to fish. There can be multiple areas to try. See details by tapping an area or the big blue button below.',
    layer: MapType.BestAreas,
    onNext: ({ uiStore }) => {
      uiStore.shouldAutoSelectBestArea = true;
    },
  },
  bestAreasList: {
    text: 'See the *top patterns* to try in these areas. You can tap them for even more detailed information. Further refine results by filtering your observed water clarity.',
    radius: 0,
    isThere: overSheet(MapSubPanel.PatternList),
    onNext: closeMapSheet,
  },
  tournamentPatternsMap: {
    text: 'Each numbered circle shows how many *real-world patterns* are most likely to work in that area, based on your weather and water conditions.',
    layer: MapType.Patterns,
    onAppear: ({ uiStore }) => uiStore.resetMapView(),
  },
  tournamentPatternsList: {
    text: 'When you tap on the numbered circles you get the *top patterns* to try in these areas. Tap the patterns for even more detailed information. Further refine results by filtering your observed water clarity.',
    radius: 0,
    isThere: overSheet(MapSubPanel.PatternList),
    onNext: closeMapSheet,
  },

  // Baits
  baitToolList: {
    text: 'See the *top patterns* to try. You can tap them for even more detailed information. Further refine results by filtering your observed water clarity.',
    opening: (target, { height, isTablet }) =>
      isTablet ? target : { ...target, y: target.y - 10, height: height / 3 + 20 },
    side: 'below',
    sideOnTablet: 'right',
  },
  baitToolYourConditions: {
    text: 'Get the most out of the bait tool by making sure you *update your conditions*.',
    gesture: 'tap',
    sideOnTablet: 'below',
  },

  // Weather
  weatherSliding: {
    text: weather,
    opening: ({ x, y, width }, { height }) => ({ x, y, width, height: Math.max(150, height - 300 - y) }),
    side: 'below',
    gesture: 'swipeLeft',
  },
  weatherModalSliding: {
    text: weather,
    opening: (target, { height }) => ({ ...target, height: Math.min(target.height, height / 2) }),
    side: 'below',
    gesture: 'swipeLeft',
    isThere: ({ uiStore }) => uiStore.activePanel === Panels.WEATHER_MODAL,
  },

  // Generation releases
  generationReleasesOverview: {
    text: releases.overview,
    sideOnTablet: 'right',
    gesture: 'swipeLeft',
    gestureAt: overTimeline,
    restingTop: TITLE_HEIGHT,
    isThere: onHome,
    onAppear: () => revealAnchor('generationReleasesOverview'),
  },
  generationReleasesNumberOfGenerators: {
    text: releases.count,
    sideOnTablet: 'right',
    isThere: onHome,
  },
  generationReleasesGeneratorsTimeSpan: {
    text: releases.span,
    radius: 6,
    sideOnTablet: 'right',
    isThere: onHome,
  },
  generationReleasesModalOverview: {
    text: releases.overview,
    side: 'below',
    gesture: 'swipeLeft',
    gestureAt: overTimeline,
  },
  generationReleasesModalNumberOfGenerators: {
    text: releases.count,
    side: 'below',
  },
  generationReleasesModalGeneratorsTimeSpan: {
    text: releases.span,
    radius: 6,
    side: 'below',
  },

  // Lake level and outflow
  chartModal: {
    text: ({ uiStore }) =>
      `This is the ${uiStore.activePanel === Panels.LAKE_LEVEL_CHART ? 'Lake Level' : 'Outflow'} over the past week. You can press on the graph to slide through different times and see data.`,
    gesture: 'pressAndSwipe',
  },
  chartModalTimeSpan: {
    text: 'Switch between *Day* and *Week* to change the time span the chart covers.',
    side: 'below',
    gesture: 'tap',
    // The sheet opens with the week.
    gestureAt: { x: 0.25 },
  },

  // Controls of several tools
  lakeSearch: {
    text: '*Search* for lakes, rivers, and other waterbodies here.',
    side: 'right',
    isCalling: false,
  },
  mapInfo: {
    text: "*Videos, tips, how-to's* ... anything you ever need to know about this map is always right here.",
    side: 'left',
    isCalling: false,
  },
  mapLayers: {
    text: 'Change the *map layer* or *map style* here.',
    side: 'below',
    gesture: 'tap',
    isCalling: false,
  },
  patternOptions: {
    text: 'Always change these *important options* to see the best patterns for your situation.',
    side: 'below',
    gesture: 'tap',
    isCalling: true,
  },
  quickAccessButtons: {
    text: 'Quickly access *other lake data* without leaving the map.',
    side: 'right',
    isCalling: false,
  },
};
