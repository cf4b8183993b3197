import type { ReactNode } from 'react';
import type { RootStore } from '@/stores/RootStore';
import type { AnyPanel } from '@/stores/StartupModalQueue';
import { MapSubPanel, Panels } from '@/stores/ui/vocabulary';
import { laterView } from '@/views/laterView';
import type { AppVM } from './AppVM';
import { EmptyLakeMap } from './EmptyTab';

export interface PanelRow {
  /** The panel's name. Onboarding's first page is "onboarding". */
  id: string;
  isOpen(stores: RootStore): boolean;
  /** How the host places it; sheets place themselves. */
  frame?: Extract<keyof AppVM['styles'], `popup${string}`>;
  close(stores: RootStore): void;
  render(close: () => void, stores: RootStore): ReactNode;
}

const BackCastDatePickerSheet = laterView('BackCastDatePickerSheet');
const FeatureUnavailableSheet = laterView('FeatureUnavailableSheet');
const LakeListBottomSheetView = laterView('LakeListBottomSheetView');
const PatternBottomSheetView = laterView('PatternBottomSheetView');
const PatternListBottomSheetView = laterView('PatternListBottomSheetView');
const ReviewPromptView = laterView('ReviewPromptView');
const SignInBottomSheetView = laterView('SignInBottomSheetView');
const TournamentHistoryFilterSheet = laterView('TournamentHistoryFilterSheet');

/** A row for a value of `activePanel`. */
const panelRow = (panel: Panels, render: PanelRow['render']): PanelRow => ({
  id: panel,
  isOpen: ({ uiStore }) => uiStore.activePanel === panel,
  // A sheet may report its end late, when another panel has opened.
  close: ({ uiStore }) => {
    if (uiStore.activePanel === panel) uiStore.closePanel();
  },
  render,
});

/** Everything that can cover the tabs, from back to front. */
export const panels: PanelRow[] = [
  {
    id: 'PatternList',
    isOpen: ({ uiStore }) => uiStore.activeMapSubPanel === MapSubPanel.PatternList,
    close: ({ uiStore }) => {
      if (uiStore.activeMapSubPanel === MapSubPanel.PatternList) uiStore.closeMapSubPanel(MapSubPanel.PatternList);
    },
    render: (close) => <PatternListBottomSheetView onClose={close} />,
  },
  panelRow(Panels.PATTERN_BOTTOM_SHEET, (close) => <PatternBottomSheetView onClose={close} />),
  panelRow(Panels.LAKE_BOTTOM_SHEET, (close) => <LakeListBottomSheetView onClose={close} />),
  {
    id: 'selectLakeMap',
    isOpen: ({ mapStore }) => mapStore.showSelectLakeMap,
    frame: 'popupFullScreenAbsolute',
    close: ({ uiStore }) => uiStore.onboardMapClosedCallback?.(false),
    render: (close) => <EmptyLakeMap onClose={close} />,
  },
  panelRow(Panels.FEATURE_UNAVAILABLE, (close) => <FeatureUnavailableSheet onClose={close} />),
  panelRow(Panels.BACK_CAST_DATE_PICKER, (close) => <BackCastDatePickerSheet onClose={close} />),
  {
    ...panelRow(Panels.REVIEW, (close) => <ReviewPromptView onClose={close} />),
    isOpen: ({ uiStore, toolTipStore }) => uiStore.activePanel === Panels.REVIEW && !toolTipStore.isAnyTooltipShowing,
  },
  {
    id: 'tournamentHistoryFilter',
    isOpen: ({ tournamentAuditStore }) => tournamentAuditStore.isTournamentFilterModalVisible,
    close: ({ tournamentAuditStore }) => tournamentAuditStore.closeTournamentFilterModal(),
    render: (close) => <TournamentHistoryFilterSheet onClose={close} />,
  },
  panelRow(Panels.LOGIN, (close) => <SignInBottomSheetView onClose={close} />),
];

/** Whether the host has a view for it. */
export const hasPanel = (panel: AnyPanel) => panels.some(({ id }) => id === panel);
