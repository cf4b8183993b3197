import type { ColorSchemeName } from 'react-native';
import { UITheme } from '@/theme/UITheme';
import type { ValueOf } from '@/types';
import type { LngLat } from '@/platform/mapView/types';

/** The overlay panels, of which at most one is open. Those without a row in the panel host draw nothing. */
export const Panels = {
  ONBOARD_LOCATION_PERMISSION: 'onboardLocationPermission',
  ONBOARD_SPECIES_SELECTION: 'onboardSpeciesSelection',
  USER_PROFILE_QUESTIONS: 'userProfileQuestions',
  REQUEST_PUSH_NOTIFICATION_ACCESS: 'requestPushNotificationAccess',
  LAKE_BOTTOM_SHEET: 'lakeBottomSheet',
  STRATEGY: 'strategy',
  SETTINGS: 'settings',
  EMAIL_ADDRESS: 'emailAddress',
  NOTIFICATIONS_ONBOARD: 'notificationsOnboard',
  SURVEY: 'survey',
  UPDATE: 'update',
  GET_TO_KNOW_ORVEL: 'getToKnowOrvel',
  REQUEST_LAKE_INFO: 'requestLakeInfo',
  UNITS: 'units',
  HELP: 'help',
  ABOUT: 'about',
  LEGEND: 'legend',
  DEVELOPER_MODE: 'developerMode',
  MAP: 'map',
  MAP_INFO: 'mapInfo',
  MAP_ATTRIBUTION: 'mapAttribution',
  FEATURE_UNAVAILABLE: 'featureUnavailable',
  SPECIES_SELECTION: 'speciesSelection',
  LAKE_LEVEL_CHART: 'lakeLevelChart',
  CURRENT_FLOW_CHART: 'currentFlowChart',
  GENERATION_RELEASES: 'generationReleases',
  WEATHER_MODAL: 'weatherModal',
  PATTERN_BOTTOM_SHEET: 'patternBottomSheet',
  PATTERN_OPTIONS: 'patternOptions',
  REVIEW: 'review',
  ADD_LAKE_WIZARD: 'addLakeWizard',
  LOGIN: 'login',
  BACK_CAST_DATE_PICKER: 'backCastDatePicker',
} as const;
export type Panels = ValueOf<typeof Panels>;

/** What the help sheet explains. */
export const HelpPanel = {
  PatternOptionsSeason: 0,
  PatternOptionsFishingStyle: 1,
  PatternOptionsWindProtectedArea: 2,
  PatternOptionsAquaVegetation: 3,
  PatternOptionsLakeLevel: 4,
  PatternOptionsSpecies: 5,
  OnboardingSpeciesNotSupported: 6,
} as const;
export type HelpPanel = ValueOf<typeof HelpPanel>;

/** The tabs are Home, Map, Baits, Weather and Settings; the other two are only names. */
export const Route = {
  Home: 'Home',
  Map: 'Map',
  Baits: 'Baits',
  Strategies: 'Strategies',
  Weather: 'Weather',
  Lakes: 'Lakes',
  Settings: 'Settings',
} as const;
export type Route = ValueOf<typeof Route>;

/** The sheets over the map screens, of which at most one is open. */
export const MapSubPanel = {
  PatternList: 1,
  PatternOptions: 2,
  LayerOptions: 3,
  AnglersList: 4,
  BaitFilter: 5,
  BestAreasOptions: 6,
  Flowline: 7,
  TideChart: 8,
} as const;
export type MapSubPanel = ValueOf<typeof MapSubPanel>;

export const OnboardPanel = {
  Email: 2,
  LakeFullPage: 3,
  Map: 4,
  UserProfileQuestions: 5,
  SignIn: 6,
  RequestLocationAccess: 7,
  RequestPushNotificationAccess: 8,
} as const;
export type OnboardPanel = ValueOf<typeof OnboardPanel>;

export const LakeSurveyPresentationCloseType = {
  ScrollDismissed: 'ScrollDismissed',
  CloseButtonTapped: 'CloseButtonTapped',
  SubmitButtonTapped: 'SubmitButtonTapped',
} as const;
export type LakeSurveyPresentationCloseType = ValueOf<typeof LakeSurveyPresentationCloseType>;

export const LakeFeatureType = { Lake: 1, SectionOfLake: 2 } as const;
export type LakeFeatureType = ValueOf<typeof LakeFeatureType>;

export const StrategyLoadingState = { Loading: 0, Empty: 1, Found: 2 } as const;
export type StrategyLoadingState = ValueOf<typeof StrategyLoadingState>;

/** Where a lake was selected; sent with the usage metric. */
export const SelectedLakeSource = {
  Map: 'Map',
  LakeList: 'LakeList',
  LakeListMap: 'LakeListMap',
  Onboarding: 'Onboarding',
  OnboardingRestore: 'OnboardingRestore',
  GeneratorRelease: 'GeneratorRelease',
} as const;
export type SelectedLakeSource = ValueOf<typeof SelectedLakeSource>;

/** The catalogue lake that is selected when no other is. */
export const DEFAULT_LAKE_ID = 36;
export const MAX_RECENT_LAKES_SHOWN = 5;

/** A system that doesn't tell its appearance counts as dark. */
export const convertSystemTheme = (colorScheme: ColorSchemeName | null | undefined): UITheme =>
  colorScheme === 'light' ? UITheme.Light : UITheme.Dark;

/** In degrees, without projection: good enough to tell which of two lakes is nearer. */
export const getApproximateDistanceSquared = (first: LngLat, second: LngLat) =>
  (first[0] - second[0]) ** 2 + (first[1] - second[1]) ** 2;
