/*
 * Describes the guided tooltips of each feature as data: the steps in their order, and what the
 * stores do when a sequence starts or a step comes and goes. The hooks get the stores through a
 * `TooltipContext` from whoever runs the sequence; nothing here runs one or records progress. The
 * id types and the lookups at the end are derived from the same table, so a step added there is
 * known to them without further changes. The initial "seen" records are built from it as the
 * module loads.
 */
import type { MapStore } from './MapStore';
import { MapType } from './mapLayers';
import { Basemap } from './mapVocabulary';
import type { UIStore } from './ui/UIStore';

/** What the steps of a tooltip sequence work with. */
export interface TooltipContext {
  uiStore: UIStore;
  mapStore: MapStore;
}

/** The rectangle of a control, in points from the window's top left corner below the status bar. */
export interface TooltipPosition {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Steps that explain controls of several features. Each shows once, with the first feature that the user meets. */
export const NON_CORE_TOOLTIP_IDS = [
  'mapInfo',
  'patternOptions',
  'lakeSearch',
  'mapLayers',
  'quickAccessButtons',
] as const;
/**
 * The union of the five literals above, so an id added to the list becomes part of the type.
 */
export type NonCoreTooltipId = (typeof NON_CORE_TOOLTIP_IDS)[number];

/**
 * `Id` carries the literal ids of the table through to `TooltipId`; with plain `string` a mistyped
 * id would pass the compiler.
 */
interface Step<Id extends string = string> {
  id: Id;
  /** The step's name in the usage records. */
  analyticsName: string;
  /** The step asks the user to operate the control, and waits for it. */
  hasInteractionTracking?: true;
  /** Runs when a sequence starts with this step. */
  onShow?: (context: TooltipContext) => void;
  /** Runs when the user leaves the step, before the next one shows. */
  onHide?: (context: TooltipContext) => void;
}

interface Feature<Id extends string = string> {
  /**
   * The order here is the order of the sequence, and `getTooltipIndexInSequence` reports positions
   * in it.
   */
  coreSequence: readonly Step<Id>[];
  /** What follows when the app has started the sequence by itself. */
  nonCoreSequence: readonly NonCoreTooltipId[];
  /** `isMapPlaced`: the map shows what it should, and stays. */
  onSequenceStart?: (context: TooltipContext, isMapPlaced: boolean) => void;
  /** A sheet's sequence counts as that of its tab. */
  sharesCoreSeenWith?: string;
}

/**
 * Shared by the map features, so a change of order here affects all of them. The two pattern
 * features put 'patternOptions' in front.
 */
const mapControls: readonly NonCoreTooltipId[] = ['mapInfo', 'quickAccessButtons', 'lakeSearch', 'mapLayers'];
/**
 * Without `as const` the value would widen to `boolean`, which the step's type, `true` or absent,
 * doesn't accept.
 */
const tracked = { hasInteractionTracking: true } as const;

/**
 * Returns its argument unchanged and exists for the types: it checks every entry as a `Feature`
 * while it infers the feature names and step ids as literals. `Id` is one union over all features,
 * so the compiler doesn't tell which feature a step belongs to.
 */
const featuresOf = <Id extends string, Name extends string>(features: Record<Name, Feature<Id>>) => features;

/**
 * A feature without hooks leaves the stores alone. The two modal entries with `sharesCoreSeenWith`
 * have step ids of their own, since `getFeatureForTooltip` finds a feature by its step and would
 * return the first of two with the same id.
 */
export const FEATURE_DEFINITIONS = featuresOf({
  windEffects: {
    coreSequence: [
      { id: 'windEffectsMap', analyticsName: 'map' },
      { id: 'windEffectsTimeline', analyticsName: 'timeline', ...tracked },
    ],
    nonCoreSequence: mapControls,
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      // A map that is already placed keeps its view; the other features that check `isMapPlaced`
      // follow the same rule.
      if (!isMapPlaced) uiStore.resetMapView();
    },
  },
  waterClarity: {
    coreSequence: [
      { id: 'waterClarityMap', analyticsName: 'map' },
      {
        id: 'waterClarityFilterButton',
        analyticsName: 'filterButton',
        ...tracked,
        // Runs before the slider step shows, so that step starts from the value set here and not
        // from wherever the user left the filter.
        onHide: ({ uiStore }) => uiStore.setWaterClarityFilterToCenter(),
      },
      { id: 'waterClarityFilterSlider', analyticsName: 'filterSlider', ...tracked },
      {
        id: 'waterClarityTimeline',
        analyticsName: 'timeline',
        ...tracked,
        onHide: ({ uiStore }) => uiStore.setWaterClarityTimeValueToMax(),
      },
    ],
    nonCoreSequence: mapControls,
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      // Set even if the map is placed, since `isMapPlaced` spares just the view. The value holds
      // for the first steps, until leaving the button step sets the filter again.
      uiStore.waterClarityFilterValue = 0.6;
      if (!isMapPlaced) uiStore.resetWaterClarityMapView();
    },
  },
  recentSatellite: {
    coreSequence: [
      { id: 'recentSatelliteMap', analyticsName: 'map' },
      {
        id: 'recentSatelliteTimeline',
        analyticsName: 'timeline',
        ...tracked,
        // The same call as at the start of the sequence, so whatever time the user picked while
        // trying the timeline doesn't outlast the step.
        onHide: ({ uiStore }) => uiStore.setRecentSatelliteTimeValueToMax(),
      },
    ],
    nonCoreSequence: mapControls,
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      // Stands outside the condition: a placed map keeps its view, but its time is still set.
      uiStore.setRecentSatelliteTimeValueToMax();
      if (!isMapPlaced) uiStore.resetMapView();
    },
  },
  waterInflows: {
    coreSequence: [
      { id: 'waterInflowsMap', analyticsName: 'map' },
      { id: 'waterInflowsFilterSlider', analyticsName: 'filterSlider', ...tracked },
    ],
    nonCoreSequence: mapControls,
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      // The filter starts at 0 on every run of the sequence, whatever value an earlier use left
      // behind.
      uiStore.flowFilterValue = 0;
      if (!isMapPlaced) uiStore.resetMapView();
    },
  },
  streamflow: {
    coreSequence: [
      {
        id: 'streamflowMap',
        analyticsName: 'map',
        onShow: ({ uiStore }) => {
          uiStore.clearShouldAutoSelectStreamflowSegment();
          uiStore.resetMapView();
        },
      },
      { id: 'streamflowGraph', analyticsName: 'graph', ...tracked },
      { id: 'streamflowTimeline', analyticsName: 'timeline', ...tracked },
    ],
    nonCoreSequence: mapControls,
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      if (!isMapPlaced) uiStore.resetMapView();
    },
  },
  tides: {
    coreSequence: [
      { id: 'tidesMap', analyticsName: 'map' },
      {
        id: 'tidesGraph',
        analyticsName: 'graph',
        ...tracked,
        // Undoes a time chosen on the graph before the timeline step, which comes next, is shown.
        onHide: ({ uiStore }) => uiStore.followClock(),
      },
      { id: 'tidesTimeline', analyticsName: 'timeline', ...tracked },
    ],
    nonCoreSequence: mapControls,
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      if (!isMapPlaced) uiStore.resetMapView();
    },
  },
  bestAreas: {
    coreSequence: [
      {
        id: 'bestAreasMap',
        analyticsName: 'map',
        onShow: ({ uiStore }) => uiStore.clearShouldAutoSelectFirstPattern(),
        // The selection that `onShow` held back is made here, so it is in place before the list
        // step shows.
        onHide: ({ uiStore }) => uiStore.selectBestArea(),
      },
      { id: 'bestAreasList', analyticsName: 'list' },
    ],
    nonCoreSequence: ['patternOptions', ...mapControls],
    onSequenceStart: ({ uiStore }) => uiStore.resetBestAreasMapView(),
  },
  tournamentPatterns: {
    coreSequence: [
      {
        id: 'tournamentPatternsMap',
        analyticsName: 'map',
        // Works as in `bestAreas`: the request for an automatic selection is dropped on the map
        // step, and leaving that step selects instead.
        onShow: ({ uiStore }) => uiStore.clearShouldAutoSelectFirstPattern(),
        onHide: ({ uiStore }) => uiStore.selectBestArea(),
      },
      { id: 'tournamentPatternsList', analyticsName: 'list' },
    ],
    nonCoreSequence: ['patternOptions', ...mapControls],
    onSequenceStart: ({ uiStore }, isMapPlaced) => {
      if (!isMapPlaced) uiStore.resetMapView();
    },
  },
  baitTool: {
    coreSequence: [
      { id: 'baitToolList', analyticsName: 'list' },
      { id: 'baitToolYourConditions', analyticsName: 'yourConditions', ...tracked },
    ],
    nonCoreSequence: ['lakeSearch'],
  },
  weather: {
    coreSequence: [{ id: 'weatherSliding', analyticsName: 'sliding', ...tracked }],
    nonCoreSequence: ['lakeSearch'],
  },
  weatherModal: {
    coreSequence: [{ id: 'weatherModalSliding', analyticsName: 'modalSliding' }],
    nonCoreSequence: [],
    sharesCoreSeenWith: 'weather',
  },
  generationReleases: {
    coreSequence: [
      { id: 'generationReleasesOverview', analyticsName: 'overview', ...tracked },
      { id: 'generationReleasesNumberOfGenerators', analyticsName: 'numberOfGenerators' },
      { id: 'generationReleasesGeneratorsTimeSpan', analyticsName: 'generatorsTimeSpan' },
    ],
    nonCoreSequence: ['lakeSearch'],
  },
  generationReleasesModal: {
    coreSequence: [
      { id: 'generationReleasesModalOverview', analyticsName: 'modalOverview' },
      { id: 'generationReleasesModalNumberOfGenerators', analyticsName: 'modalNumberOfGenerators' },
      { id: 'generationReleasesModalGeneratorsTimeSpan', analyticsName: 'modalGeneratorsTimeSpan' },
    ],
    nonCoreSequence: [],
    sharesCoreSeenWith: 'generationReleases',
  },
  chartModal: {
    coreSequence: [
      { id: 'chartModal', analyticsName: 'overview', ...tracked },
      { id: 'chartModalTimeSpan', analyticsName: 'timeSpan', ...tracked },
    ],
    nonCoreSequence: ['lakeSearch'],
  },
});
export type FeatureName = keyof typeof FEATURE_DEFINITIONS;
/**
 * Indexing with the whole of `FeatureName` and then `number` gathers the ids of all core steps
 * into one union.
 */
type CoreTooltipId = (typeof FEATURE_DEFINITIONS)[FeatureName]['coreSequence'][number]['id'];

/**
 * 'selectWindLayer' stands in no sequence of the table, so `getFeatureForTooltip` gives null for
 * it and `isNonCoreTooltip` gives false.
 */
export type TooltipId = CoreTooltipId | NonCoreTooltipId | 'selectWindLayer';

/**
 * `Object.keys` is typed as `string[]`; the cast holds because the table has no keys beyond those
 * in its type.
 */
const featureNames = Object.keys(FEATURE_DEFINITIONS) as FeatureName[];

/**
 * Searches core steps alone: 'tidesGraph' gives 'tides', whereas 'mapInfo' gives null because
 * several features share it.
 */
export const getFeatureForTooltip = (id: string): FeatureName | null =>
  featureNames.find((name) => FEATURE_DEFINITIONS[name].coreSequence.some((step) => step.id === id)) ?? null;

/**
 * Compares with `some` because `includes` on a list of literals wouldn't take a plain string. A
 * true result also narrows the id for the caller.
 */
export const isNonCoreTooltip = (id: string): id is NonCoreTooltipId =>
  NON_CORE_TOOLTIP_IDS.some((each) => each === id);

/**
 * Counts from 0 and gives -1 for a step of another feature or a shared one:
 * 'waterClarityFilterSlider' is 2 in 'waterClarity' and -1 in 'tides'.
 */
export const getTooltipIndexInSequence = (id: string, feature: FeatureName) =>
  FEATURE_DEFINITIONS[feature].coreSequence.findIndex((step) => step.id === id);

/** Under which name it is kept that a feature was seen. */
export const getCoreSeenFeature = (feature: FeatureName) =>
  (FEATURE_DEFINITIONS[feature].sharesCoreSeenWith as FeatureName | undefined) ?? feature;

/**
 * Leaves out the shared steps that may follow: 'streamflow' counts 3, although four more are
 * listed after them.
 */
export const getVisibleCoreCount = (feature: FeatureName) => FEATURE_DEFINITIONS[feature].coreSequence.length;

/**
 * `Object.fromEntries` forgets which keys it was given, so the cast restores them.
 */
const unseen = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, false])) as Readonly<Record<Name, boolean>>;

/**
 * Features that count as another one get no entry, which is why the type is `Partial`. Look up
 * 'weatherModal' by way of `getCoreSeenFeature`, which leads to 'weather'; a direct lookup gives
 * undefined, not false.
 */
export const INITIAL_CORE_SET_SEEN: Readonly<Partial<Record<FeatureName, boolean>>> = unseen(
  featureNames.filter((name) => getCoreSeenFeature(name) === name),
);
/**
 * Kept per step and not per feature, so a shared step seen in one feature can be left out in the
 * next.
 */
export const INITIAL_NON_CORE_SEEN = unseen(NON_CORE_TOOLTIP_IDS);

/** Whether the map asks for one of its wave layers: without any it looks broken. */
export const needsWindLayer = ({ uiStore, mapStore }: TooltipContext) =>
  mapStore.selectedMapLayer === MapType.WindEffects &&
  !uiStore.isAnyWindLayerEnabled &&
  uiStore.selectedBasemap !== Basemap.SatelliteOnly;
