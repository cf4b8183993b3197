import type { ColorSchemeName } from 'react-native';
import { UITheme } from '@/theme/UITheme';
import type { ValueOf } from '@/types';
import type { LngLat } from '@/platform/mapView/types';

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
