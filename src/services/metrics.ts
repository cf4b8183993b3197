import type { ValueOf } from '@/types';

export const AppEnvironment = {
  Development: 'Development',
  /** A build handed out for testing. */
  Staging: 'Staging',
  Production: 'Production',
} as const;
export type AppEnvironment = ValueOf<typeof AppEnvironment>;

/** The kinds of usage events. The numbers are stored and sent: they never change, and a retired one is never reused. */
export const AppMetricTypeCode = {
  SelectLake: 1,
  FavoriteLake: 2,
  SelectWaterClarity: 3,
  SelectWaterTemperature: 4,
  SelectWindBlownArea: 5,
  SelectAquaticVegetation: 6,
  SelectFishingStyle: 7,
  SelectSpecies: 8,
  SelectTheme: 9,
  StrategyOpened: 10,
  NoStrategiesForInputs: 12,
  StartedIntroVideoFromSettings: 13,
  LocationPermissionRequested: 14,
  LakeSurveyPresentation: 15,
  LEGACYAppOpened: 17,
  MapOpened: 18,
  MapClosed: 19,
  SessionStart: 20,
  SessionEnd: 21,
  MapChanged: 22,
  PatternOptionsOpened: 23,
  PatternOptionsClosed: 24,
  PatternOptionsSeasonChanged: 25,
  PatternListOpened: 26,
  PatternListClarityChanged: 27,
  PatternOpened: 28,
  WaterClarityMapToolSelected: 29,
  WaterClarityMapToolFilterSliderChanged: 30,
  WaterInflowPointsToolSelected: 31,
  WaterInflowPointsToolFilterSliderChanged: 32,
  MapTabFocus: 33,
  WeatherTabFocus: 34,
  LakesTabFocus: 35,
  SettingsTabFocus: 36,
  LayerOptionsOpened: 37,
  LayerChanged: 38,
  SelectLakeFromMap: 39,
  BasemapChanged: 40,
  MapHelpOpened: 41,
  MapAttributionOpened: 42,
  BestAreaSelected: 43,
  StrategyListOpened: 44,
  MapCameraButtonPressed: 46,
  OnboardVideoClosed: 47,
  OnboardVideoSkipped: 48,
  OverviewVideoClosedFromSettings: 49,
  HomeTabFocus: 50,
  WaterClarityLayerSelected: 51,
  WaterInflowPointsLayerSelected: 52,
  BestAreasLayerSelected: 53,
  TournamentPatternsLayerSelected: 54,
  PatternsLayerSelected: 55,
  LakeLevelChartOpened: 56,
  CurrentFlowChartOpened: 57,
  OnboardStart: 58,
  OnboardEmailViewed: 60,
  OnboardLakeListViewed: 61,
  BaitsTabFocus: 63,
  AppReviewFeedback: 64,
  PanelOpened: 65,
  OnboardMapViewed: 66,
  UserLakeAdded: 67,
  AppStart: 68,
  LearnMore: 69,
  OnboardVideoViewed: 70,
  OnboardQuestionAnswered: 71,
  OnboardQuestionsViewed: 72,
  BaitLibraryOpened: 73,
  BaitLibraryItemOpened: 74,
  StreamflowLayerSelected: 76,
  StreamflowLineSelected: 77,
  WaveImpactsLayerSelected: 78,
  TidesLayerSelected: 79,
  GenerationReleasesLayerSelected: 80,
  TidePointSelected: 81,
  ValuableUserOnboardComplete: 82,
  SignInViewed: 83,
  SignedIn: 84,
  CreatedAccount: 85,
  SignedOut: 86,
  ForgotPassword: 87,
  VerificationEmailRequested: 88,
  ChangeEmail: 89,
  TournamentModeEnabled: 90,
  TournamentModeDisabled: 91,
  TooltipSequenceStarted: 92,
  TooltipViewed: 93,
  TooltipSequenceCompleted: 94,
  TooltipSkipped: 95,
  TooltipSkipAllForApp: 96,
  UserEducationViewed: 98,
  UserEducationFeatureViewed: 99,
  RecentSatelliteLayerSelected: 100,
} as const;
export type AppMetricTypeCode = ValueOf<typeof AppMetricTypeCode>;

/** One usage event. The order of the fields is that of the uploaded JSON. */
export interface AppMetric {
  /** The id of this installation. */
  userId?: string;
  userInteractionType: AppMetricTypeCode;
  /** Details, as a rule JSON text. */
  value?: string;
  lakeId?: number;
  interactionDateTime: Date;
  isOrvelUser: boolean;
  secondsSinceAppOpened: number;
  platform: string;
  appVersion: string;
  environment?: AppEnvironment | null;
  /** Absent between two sessions. */
  sessionId?: string;
}

export type UsageDetails = object | string;

/** One usage event as the app records it: its details are what `value` tells in text. */
export interface UsageRecord extends Omit<AppMetric, 'value'> {
  details?: UsageDetails;
}

/** The text that is stored and sent of an event's details. */
export function detailsText({ userInteractionType, details }: UsageRecord): string | undefined {
  // A theme has always been sent as a bare word.
  if (userInteractionType === AppMetricTypeCode.SelectTheme && typeof details === 'string') return details;
  return JSON.stringify(details);
}

type Kind = keyof typeof AppMetricTypeCode;

/** Kinds that only our own web service hears of. */
const internalKinds: Kind[] = [
  'SelectWaterClarity',
  'SelectWaterTemperature',
  'SelectWindBlownArea',
  'SelectAquaticVegetation',
  'SelectFishingStyle',
  'SelectSpecies',
  'SelectTheme',
  'StrategyOpened',
  'NoStrategiesForInputs',
  'LocationPermissionRequested',
  'LEGACYAppOpened',
  'MapOpened',
  'MapClosed',
  'SessionStart',
  'SessionEnd',
  'MapChanged',
  'PatternOptionsOpened',
  'WaterClarityMapToolFilterSliderChanged',
  'WaterInflowPointsToolFilterSliderChanged',
  'LayerChanged',
  'MapAttributionOpened',
];

/** Kinds that the event logger doesn't hear of either. */
const unloggedKinds: Kind[] = [
  ...internalKinds,
  'SelectLake',
  'FavoriteLake',
  'StartedIntroVideoFromSettings',
  'LakeSurveyPresentation',
  'PatternOptionsClosed',
  'PatternOptionsSeasonChanged',
  'PatternListClarityChanged',
  'WaterClarityMapToolSelected',
  'WaterInflowPointsToolSelected',
  'SettingsTabFocus',
  'LayerOptionsOpened',
  'SelectLakeFromMap',
  'BasemapChanged',
  'MapCameraButtonPressed',
  'OnboardVideoSkipped',
  'OverviewVideoClosedFromSettings',
  'AppReviewFeedback',
  'PanelOpened',
  'AppStart',
  'VerificationEmailRequested',
  'UserEducationViewed',
  'UserEducationFeatureViewed',
];

/** Kinds of which the outside services learn only these details. Of all others they learn each one. */
const sharedDetails: ReadonlyMap<number, readonly string[]> = new Map([
  [AppMetricTypeCode.FavoriteLake, []],
  [AppMetricTypeCode.LakeSurveyPresentation, []],
  [
    AppMetricTypeCode.PatternOptionsClosed,
    ['season', 'species', 'style', 'windProtected', 'vegetation', 'lakeLevel', 'closePanelSource'],
  ],
  [AppMetricTypeCode.PatternOpened, ['bait', 'waterClarity', 'season', 'species', 'style']],
  [AppMetricTypeCode.UserLakeAdded, ['placeName', 'state', 'surfaceAcres']],
]);

/** What the outside services learn of an event's details; a single value stands under "value". */
export function sharedDetailsOf({ userInteractionType, details }: UsageRecord): [string, unknown][] {
  if (typeof details !== 'object') return [['value', details]];
  const shared = sharedDetails.get(userInteractionType);
  return Object.entries(details).filter(([key]) => !shared || shared.includes(key));
}

function eventName(kind: Kind) {
  // The layer was renamed; its events keep their name, so that reports stay whole.
  if (kind === 'WaveImpactsLayerSelected') return 'wind_effects_layer_selected';
  return kind.replace(/(?!^)[A-Z]/g, '_$&').toLowerCase();
}

const eventNames = (without: Kind[]) =>
  new Map<number, string>(
    (Object.keys(AppMetricTypeCode) as Kind[])
      .filter((kind) => !without.includes(kind))
      .map((kind) => [AppMetricTypeCode[kind], eventName(kind)]),
  );

const analyticsNames = eventNames(internalKinds);
const loggerNames = eventNames(unloggedKinds);

/** The name of an event for the product-analytics and messaging services. */
export const mapFennickEventIdToAmplitudeEventId = (kind: number) => analyticsNames.get(kind);

/** The name of an event for the event logger. */
export const mapFennickEventIdToFirebaseEventId = (kind: number) => loggerNames.get(kind);
