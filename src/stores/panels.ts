import type { ValueOf } from '@/types';
import type { RootStore } from './RootStore';

/** The overlay panels, of which at most one is open. Those without a row below draw nothing. */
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

export interface PanelRow<View extends string = string> {
  /** The panel's name. */
  id: string;
  isOpen(stores: RootStore): boolean;
  /** It fills the screen, and screen readers call it so. Sheets place and name themselves. */
  pageName?: string;
  close(stores: RootStore): void;
  /** Whether it leaves the tabs in use, as sheets without a backdrop do. */
  isBesideTabs?(stores: RootStore): boolean;
  /** Only what it holds leads out of it, so that it can't be left while it loads. */
  isLocked?: boolean;
  /** What `src/views/later.ts` calls the view. The panel host refuses what can't be closed. */
  view: View;
}

/** What screen readers call the pages that cover the whole screen. */
const pageNames = {
  EmailAddressView: 'News by email',
  LakeListPage: 'Lakes',
  LocationOnboardView: 'Your location',
  NotificationsOnboardView: 'Notifications',
  OnboardMapPanel: 'Find your waterbody',
  SignInPage: 'Sign in',
  UserProfileQuestions: 'Your fishing',
};
type PageView = keyof typeof pageNames;

/** A row for a value of `activePanel`. */
const panelRow = <View extends string>(panel: Panels, view: View): PanelRow<View> => ({
  id: panel,
  isOpen: ({ uiStore }) => uiStore.activePanel === panel,
  // A sheet may report its end late, when another panel has opened.
  close: ({ uiStore }) => {
    if (uiStore.activePanel === panel) uiStore.closePanel();
  },
  view,
});

/** A row for a value of `activeMapSubPanel`. */
const subPanelRow = <View extends string>(name: keyof typeof MapSubPanel, view: View): PanelRow<View> => ({
  id: name,
  isOpen: ({ uiStore }) => uiStore.activeMapSubPanel === MapSubPanel[name],
  close: ({ uiStore }) => {
    if (uiStore.activeMapSubPanel === MapSubPanel[name]) uiStore.closeMapSubPanel(MapSubPanel[name]);
  },
  view,
});

/** Leaves the map in use. */
const besideMap = <View extends string>(row: PanelRow<View>): PanelRow<View> => ({ ...row, isBesideTabs: () => true });

/** Covers the whole screen. */
const pageRow = <View extends PageView>(row: PanelRow<View>): PanelRow<View> => ({
  ...row,
  pageName: pageNames[row.view],
});

/** A row for a page of onboarding, which closes when the user goes on. */
const onboardRow = <View extends PageView>(name: keyof typeof OnboardPanel, view: View): PanelRow<View> =>
  pageRow({
    id: name,
    isOpen: ({ uiStore }) => uiStore.activeOnboardPanel === OnboardPanel[name],
    close: ({ uiStore }) => void uiStore.nextOnboardStep(false, OnboardPanel[name]),
    isLocked: true,
    view,
  });

/** Waits for a guided tooltip to end. */
const betweenTooltips = <View extends string>(row: PanelRow<View>): PanelRow<View> => ({
  ...row,
  isOpen: (stores) => row.isOpen(stores) && !stores.toolTipStore.isAnyTooltipShowing,
});

/** Remembers which views the rows name. */
const namingViews = <View extends string>(rows: PanelRow<View>[]) => rows;

/** Everything that can cover the tabs, from back to front. */
export const panels = namingViews([
  {
    ...subPanelRow('PatternList', 'PatternListBottomSheetView'),
    // In a low window it leaves no room for the map, and has a backdrop.
    isBesideTabs: ({ deviceStore }) => !deviceStore.isLow,
  },
  besideMap(subPanelRow('Flowline', 'FlowlineView')),
  besideMap(subPanelRow('TideChart', 'TideChart')),
  besideMap(subPanelRow('PatternOptions', 'PatternOptionsOnMapView')),
  panelRow(Panels.PATTERN_OPTIONS, 'YourConditionsView'),
  panelRow(Panels.SPECIES_SELECTION, 'PatternOptionsSpeciesView'),
  besideMap(subPanelRow('AnglersList', 'AnglersListView')),
  besideMap(subPanelRow('BaitFilter', 'BaitFilterView')),
  besideMap(subPanelRow('BestAreasOptions', 'BestAreasOptionsView')),
  panelRow(Panels.PATTERN_BOTTOM_SHEET, 'PatternBottomSheetView'),
  panelRow(Panels.LAKE_BOTTOM_SHEET, 'LakeListBottomSheetView'),
  panelRow(Panels.UPDATE, 'UpdateBottomSheetView'),
  pageRow({
    id: 'selectLakeMap',
    // It would show the same map as onboarding.
    isOpen: ({ mapStore, uiStore }) => mapStore.showSelectLakeMap && uiStore.activeOnboardPanel === null,
    close: ({ uiStore }) => uiStore.onClosedOnboardMap(false),
    view: 'OnboardMapPanel',
  }),
  pageRow(panelRow(Panels.EMAIL_ADDRESS, 'EmailAddressView')),
  pageRow(panelRow(Panels.ONBOARD_LOCATION_PERMISSION, 'LocationOnboardView')),
  pageRow(panelRow(Panels.NOTIFICATIONS_ONBOARD, 'NotificationsOnboardView')),
  onboardRow('SignIn', 'SignInPage'),
  onboardRow('UserProfileQuestions', 'UserProfileQuestions'),
  onboardRow('RequestLocationAccess', 'LocationOnboardView'),
  onboardRow('RequestPushNotificationAccess', 'NotificationsOnboardView'),
  onboardRow('Email', 'EmailAddressView'),
  onboardRow('LakeFullPage', 'LakeListPage'),
  onboardRow('Map', 'OnboardMapPanel'),
  {
    ...panelRow(Panels.ADD_LAKE_WIZARD, 'AddLakeWizardView'),
    close: ({ uiStore }) => {
      if (uiStore.activePanel === Panels.ADD_LAKE_WIZARD) uiStore.addLakeWizardClose();
    },
  },
  panelRow(Panels.LAKE_LEVEL_CHART, 'LakeLevelChart'),
  panelRow(Panels.CURRENT_FLOW_CHART, 'OutflowChart'),
  panelRow(Panels.GENERATION_RELEASES, 'GenerationReleasesModalView'),
  panelRow(Panels.WEATHER_MODAL, 'WeatherModalView'),
  panelRow(Panels.FEATURE_UNAVAILABLE, 'FeatureUnavailableSheet'),
  {
    id: Panels.MAP_INFO,
    isOpen: ({ mapStore }) => mapStore.selectedMapInfoLayerType !== null,
    close: ({ uiStore }) => uiStore.closeMapInfoPanel(),
    view: 'MapInfoPanel',
  },
  panelRow(Panels.MAP_ATTRIBUTION, 'MapAttributionView'),
  panelRow(Panels.BACK_CAST_DATE_PICKER, 'BackCastDatePickerSheet'),
  betweenTooltips(panelRow(Panels.REVIEW, 'ReviewPromptView')),
  betweenTooltips(panelRow(Panels.REQUEST_LAKE_INFO, 'LakeSurveyView')),
  panelRow(Panels.SURVEY, 'UserSurveyView'),
  {
    id: 'tournamentHistoryFilter',
    isOpen: ({ tournamentAuditStore }) => tournamentAuditStore.isTournamentFilterModalVisible,
    close: ({ tournamentAuditStore }) => tournamentAuditStore.closeTournamentFilterModal(),
    view: 'TournamentHistoryFilterSheet',
  },
  panelRow(Panels.GET_TO_KNOW_ORVEL, 'FeatureTourView'),
  panelRow(Panels.LOGIN, 'SignInBottomSheetView'),
  {
    id: 'help',
    isOpen: ({ uiStore }) => uiStore.activeHelpPanel !== null,
    close: ({ uiStore }) => uiStore.closeHelpPanel(),
    view: 'HelpPanelSheet',
  },
]);

/** Whether a panel has to close before what lies behind it can be used. */
export const isCovering = (row: Omit<PanelRow, 'view'>, stores: RootStore) =>
  row.isOpen(stores) && !row.isBesideTabs?.(stores);

/** Whether something lies over the tabs that has to close before they can be used. */
export const areTabsCovered = (stores: RootStore) => panels.some((row) => isCovering(row, stores));
