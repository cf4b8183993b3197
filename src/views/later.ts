// Every view but the first screen, loaded as one: what two separate loads share would stand in the first screen's script.
export { SignInBottomSheetView } from './account/SignInBottomSheetView';
export { SignInPage } from './account/SignInPage';
export { BackCastDatePickerSheet } from './backCast/BackCastDatePickerSheet';
export { BaitsView } from './baits/BaitsView';
export { HelpPanelSheet } from './baits/HelpPanelSheet';
export {
  PatternOptionsOnMapView,
  PatternOptionsSpeciesView,
  YourConditionsView,
} from './baits/options/PatternOptionsView';
export { BaitFilterView } from './baits/BaitFilterView';
export { MapInfoPanel } from './features/MapInfoPanel';
export { FeatureTourView } from './features/tour/FeatureTourView';
export { GenerationReleases } from './home/GenerationReleases';
export { PatternBottomSheetView } from './home/patterns/PatternBottomSheetView';
export { PatternListBottomSheetView } from './home/patterns/PatternListBottomSheetView';
export { MapView } from './map/MapView';
export { MapPanel } from './map/panel/MapPanel';
export { AnglersListView } from './map/sheets/AnglersListView';
export { BestAreasOptionsView } from './map/sheets/BestAreasOptionsView';
export { FeatureUnavailableSheet } from './map/sheets/FeatureUnavailableSheet';
export { GenerationReleasesModalView } from './map/sheets/generation/GenerationReleasesModalView';
export { LakeLevelChart, OutflowChart } from './map/sheets/lakeLevel/ChartModalView';
export { FlowlineView } from './map/sheets/streamflow/FlowlineView';
export { MapAttributionView } from './map/sheets/MapAttributionView';
export { TideChart } from './map/sheets/tides/TideChart';
export { AddLakeWizardView } from './onboarding/addLake/AddLakeWizardView';
export { EmailAddressView } from './onboarding/EmailAddressView';
export { LakeListBottomSheetView } from './onboarding/lakeList/LakeListBottomSheetView';
export { LakeListPage } from './onboarding/lakeList/LakeListPage';
export { OnboardMapPanel } from './onboarding/map/OnboardMapPanel';
export { LocationOnboardView } from './onboarding/prompts/LocationOnboardView';
export { NotificationsOnboardView } from './onboarding/prompts/NotificationsOnboardView';
export { LakeSurveyView } from './onboarding/surveys/LakeSurveyView';
export { UserSurveyView } from './onboarding/surveys/UserSurveyView';
export { UserProfileQuestions } from './onboarding/UserProfileQuestions';
export { ReviewPromptView } from './review/ReviewPromptView';
export { SettingsStack } from './settings/SettingsStack';
export { TournamentHistoryFilterSheet } from './tournament/TournamentHistoryFilterSheet';
export { UpdateBottomSheetView } from './updates/UpdateBottomSheetView';
export { WeatherModalView } from './weather/WeatherModalView';
export { WeatherView } from './weather/WeatherView';
export { TooltipHost } from './tooltips/TooltipHost';
