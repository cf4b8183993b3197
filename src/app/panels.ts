import type { ComponentType } from 'react';
import type { RootStore } from '@/stores/RootStore';
import { MapSubPanel, OnboardPanel, Panels } from '@/stores/ui/vocabulary';
import { laterView } from '@/views/laterView';
import type { AppVM } from './AppVM';

export interface PanelRow {
  /** The panel's name. */
  id: string;
  isOpen(stores: RootStore): boolean;
  /** How the host places it; sheets place themselves. */
  frame?: Extract<keyof AppVM['styles'], `popup${string}`>;
  close(stores: RootStore): void;
  /** Whether it leaves the tabs in use, as sheets without a backdrop do. */
  isBesideTabs?: boolean;
  /** Only what it holds leads out of it, so that it can't be left while it loads. */
  isLocked?: boolean;
  view: ComponentType<{ onClose: () => void }>;
}

/** A row for a value of `activePanel`. */
const panelRow = (panel: Panels, view: PanelRow['view']): PanelRow => ({
  id: panel,
  isOpen: ({ uiStore }) => uiStore.activePanel === panel,
  // A sheet may report its end late, when another panel has opened.
  close: ({ uiStore }) => {
    if (uiStore.activePanel === panel) uiStore.closePanel();
  },
  view,
});

/** A row for a value of `activeMapSubPanel`. */
const subPanelRow = (name: keyof typeof MapSubPanel, view: PanelRow['view']): PanelRow => ({
  id: name,
  isOpen: ({ uiStore }) => uiStore.activeMapSubPanel === MapSubPanel[name],
  close: ({ uiStore }) => {
    if (uiStore.activeMapSubPanel === MapSubPanel[name]) uiStore.closeMapSubPanel(MapSubPanel[name]);
  },
  view,
});

/** Leaves the map in use. */
const besideMap = (row: PanelRow): PanelRow => ({ ...row, isBesideTabs: true });

/** Covers the whole screen. */
const pageRow = (row: PanelRow): PanelRow => ({ ...row, frame: 'popupFullScreenScrollable' });

/** A row for a page of onboarding, which closes when the user goes on. */
const onboardRow = (name: keyof typeof OnboardPanel, view: PanelRow['view']): PanelRow =>
  pageRow({
    id: name,
    isOpen: ({ uiStore }) => uiStore.activeOnboardPanel === OnboardPanel[name],
    close: ({ uiStore }) => void uiStore.nextOnboardStep(false, OnboardPanel[name]),
    isLocked: true,
    view,
  });

/** Waits for a guided tooltip to end. */
const betweenTooltips = (row: PanelRow): PanelRow => ({
  ...row,
  isOpen: (stores) => row.isOpen(stores) && !stores.toolTipStore.isAnyTooltipShowing,
});

/** Everything that can cover the tabs, from back to front. */
export const panels: PanelRow[] = [
  subPanelRow('PatternList', laterView('PatternListBottomSheetView')),
  besideMap(subPanelRow('Flowline', laterView('FlowlineView'))),
  besideMap(subPanelRow('TideChart', laterView('TideChart'))),
  besideMap(subPanelRow('PatternOptions', laterView('PatternOptionsOnMapView'))),
  panelRow(Panels.PATTERN_OPTIONS, laterView('YourConditionsView')),
  panelRow(Panels.SPECIES_SELECTION, laterView('PatternOptionsSpeciesView')),
  besideMap(subPanelRow('AnglersList', laterView('AnglersListView'))),
  besideMap(subPanelRow('BaitFilter', laterView('BaitFilterView'))),
  besideMap(subPanelRow('BestAreasOptions', laterView('BestAreasOptionsView'))),
  panelRow(Panels.PATTERN_BOTTOM_SHEET, laterView('PatternBottomSheetView')),
  panelRow(Panels.LAKE_BOTTOM_SHEET, laterView('LakeListBottomSheetView')),
  panelRow(Panels.UPDATE, laterView('UpdateBottomSheetView')),
  pageRow({
    id: 'selectLakeMap',
    // It would show the same map as onboarding.
    isOpen: ({ mapStore, uiStore }) => mapStore.showSelectLakeMap && uiStore.activeOnboardPanel === null,
    close: ({ uiStore }) => uiStore.onClosedOnboardMap(false),
    view: laterView('OnboardMapPanel'),
  }),
  pageRow(panelRow(Panels.EMAIL_ADDRESS, laterView('EmailAddressView'))),
  pageRow(panelRow(Panels.ONBOARD_LOCATION_PERMISSION, laterView('LocationOnboardView'))),
  pageRow(panelRow(Panels.NOTIFICATIONS_ONBOARD, laterView('NotificationsOnboardView'))),
  onboardRow('SignIn', laterView('SignInPage')),
  onboardRow('UserProfileQuestions', laterView('UserProfileQuestions')),
  onboardRow('RequestLocationAccess', laterView('LocationOnboardView')),
  onboardRow('RequestPushNotificationAccess', laterView('NotificationsOnboardView')),
  onboardRow('Email', laterView('EmailAddressView')),
  onboardRow('LakeFullPage', laterView('LakeListPage')),
  onboardRow('Map', laterView('OnboardMapPanel')),
  {
    ...panelRow(Panels.ADD_LAKE_WIZARD, laterView('AddLakeWizardView')),
    close: ({ uiStore }) => {
      if (uiStore.activePanel === Panels.ADD_LAKE_WIZARD) uiStore.addLakeWizardClose();
    },
  },
  panelRow(Panels.LAKE_LEVEL_CHART, laterView('LakeLevelChart')),
  panelRow(Panels.CURRENT_FLOW_CHART, laterView('OutflowChart')),
  panelRow(Panels.GENERATION_RELEASES, laterView('GenerationReleasesModalView')),
  panelRow(Panels.WEATHER_MODAL, laterView('WeatherModalView')),
  panelRow(Panels.FEATURE_UNAVAILABLE, laterView('FeatureUnavailableSheet')),
  {
    id: Panels.MAP_INFO,
    isOpen: ({ mapStore }) => mapStore.selectedMapInfoLayerType !== null,
    close: ({ uiStore }) => uiStore.closeMapInfoPanel(),
    view: laterView('MapInfoPanel'),
  },
  panelRow(Panels.MAP_ATTRIBUTION, laterView('MapAttributionView')),
  panelRow(Panels.BACK_CAST_DATE_PICKER, laterView('BackCastDatePickerSheet')),
  betweenTooltips(panelRow(Panels.REVIEW, laterView('ReviewPromptView'))),
  betweenTooltips(panelRow(Panels.REQUEST_LAKE_INFO, laterView('LakeSurveyView'))),
  panelRow(Panels.SURVEY, laterView('UserSurveyView')),
  {
    id: 'tournamentHistoryFilter',
    isOpen: ({ tournamentAuditStore }) => tournamentAuditStore.isTournamentFilterModalVisible,
    close: ({ tournamentAuditStore }) => tournamentAuditStore.closeTournamentFilterModal(),
    view: laterView('TournamentHistoryFilterSheet'),
  },
  panelRow(Panels.GET_TO_KNOW_ORVEL, laterView('FeatureTourView')),
  panelRow(Panels.LOGIN, laterView('SignInBottomSheetView')),
  {
    id: 'help',
    isOpen: ({ uiStore }) => uiStore.activeHelpPanel !== null,
    close: ({ uiStore }) => uiStore.closeHelpPanel(),
    view: laterView('HelpPanelSheet'),
  },
];

/** Whether something lies over the tabs that has to close before they can be used. */
export const areTabsCovered = (stores: RootStore) => panels.some((row) => !row.isBesideTabs && row.isOpen(stores));
