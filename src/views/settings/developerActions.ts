import { reloadAppAsync } from 'expo';
import { runInAction } from 'mobx';
import { Alert } from '@/platform/alert';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { CrashlyticsService } from '@/services/CrashlyticsService';
import { tournamentAuditDb } from '@/services/TournamentAuditDatabase';
import { mapLayers, MapType } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';
import { OnboardPanel } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';

interface DeveloperAction {
  text: string;
  isDangerous?: boolean;
  run(stores: RootStore): void;
}

/** The tab switch gets so long before the app starts anew. */
const RELOAD_DELAY = 300;

interface Reset {
  message: string;
  button: string;
  reset(stores: RootStore): unknown;
  done: [title: string, message: string];
  failure: string;
  log?: string;
}

/** Asks first, and tells how it went. */
const confirmed = (text: string, { message, button, reset, done, failure, log }: Reset): DeveloperAction => ({
  text,
  run: (stores) => {
    const start = async () => {
      try {
        await reset(stores);
        Alert.alert(...done, [{ text: 'OK' }]);
      } catch (error) {
        if (log) console.error(log, error);
        Alert.alert('Error', failure);
      }
    };
    Alert.alert(text, message, [
      { text: 'Cancel', style: 'cancel' },
      { text: button, style: 'destructive', onPress: () => void start() },
    ]);
  },
});

export const developerActions: DeveloperAction[] = [
  confirmed('Clear Tooltip Data', {
    message: 'This will reset all tooltip states, allowing tooltips to be shown again. Are you sure?',
    button: 'Clear Tooltips',
    reset: ({ toolTipStore }) => toolTipStore.resetAllTooltipData(),
    done: ['Success', 'Tooltip data cleared successfully'],
    failure: 'Failed to clear tooltip data. Please try again.',
    log: '[Settings] Failed to clear tooltip data:',
  }),
  confirmed('Clear All Data', {
    message:
      'This will reset the app to a fresh state by clearing all stored data and triggering logout cleanup, but will ' +
      'preserve your login credentials. Please restart the app manually after this operation. Are you sure you want to ' +
      'continue?',
    button: 'Clear Data',
    reset: ({ accountStore }) => {
      accountStore.triggerLogoutListeners();
      return keyValue.clear();
    },
    done: ['Data Cleared', 'All data has been cleared successfully. Please restart the app to complete the reset.'],
    failure: 'Failed to clear data. Please try again.',
  }),
];

const onboardAction = (text: string, step?: OnboardPanel): DeveloperAction => ({
  text,
  run: ({ uiStore }) => {
    uiStore.closePanel();
    void uiStore.startOnboard(step);
  },
});

const mapAction = (layer: MapType): DeveloperAction => ({
  text: `Map: ${mapLayers[layer].title}`,
  run: (stores) => void restartOnMap(stores, layer),
});

/** For builds that go to testers. */
export const testActions: DeveloperAction[] = [
  { text: 'Ask for Email', run: ({ uiStore }) => uiStore.openEmailAddressPanel() },
  onboardAction('Start Onboarding Flow'),
  onboardAction('Onboarding Questions', OnboardPanel.UserProfileQuestions),
  onboardAction('Onboarding Waterbody Selection', OnboardPanel.Map),
  {
    text: 'Onboarding Notification Permission',
    run: ({ uiStore }) => uiStore.openOnboardNotificationPermissionPanel(),
  },
  { text: 'Onboarding Location Permission', run: ({ uiStore }) => uiStore.openOnboardLocationPermissionPanel() },
  { text: 'Survey', run: ({ uiStore }) => uiStore.openSurveyPanel() },
  { text: 'Update', run: ({ uiStore }) => uiStore.openUpdatePanel() },
  { text: 'Request Waterbody Info', run: ({ uiStore }) => uiStore.openRequestLakeInfoPanel() },
  { text: 'New Version Available', run: ({ uiStore }) => uiStore.tellOfNewVersion() },
  {
    text: 'Feature Unavailable',
    run: ({ lakeStore }) => lakeStore.openFeatureUnavailablePanel('Example Feature'),
  },
  {
    text: '🔥 Test Crashlytics (Will Crash App)',
    isDangerous: true,
    run: () => void CrashlyticsService.getInstance().testCrash(),
  },
  { text: 'Review', run: ({ uiStore }) => uiStore.openReviewPanel() },
  confirmed('Clear Tournament Database', {
    message: 'This will permanently delete all tournament audit events. Are you sure?',
    button: 'Clear Database',
    reset: () => tournamentAuditDb.clearAllEvents(),
    done: ['Success', 'Tournament database cleared successfully'],
    failure: 'Failed to clear tournament database. Please try again.',
    log: '[Settings] Failed to clear tournament database:',
  }),
  confirmed('Reset GetToKnowOrvel List', {
    message: 'This will reset all GetToKnowOrvel items, allowing them to be marked as unviewed again. Are you sure?',
    button: 'Reset',
    reset: ({ userEducationStore }) => userEducationStore.resetGetToKnowOrvelItemsViewed(),
    done: ['Success', 'GetToKnowOrvel list reset successfully'],
    failure: 'Failed to reset GetToKnowOrvel list. Please try again.',
    log: '[Settings] Failed to reset GetToKnowOrvel list:',
  }),
  mapAction(MapType.WindEffects),
  mapAction(MapType.Patterns),
  mapAction(MapType.BestAreas),
  mapAction(MapType.Streamflow),
  mapAction(MapType.AnnualAverageFlow),
  mapAction(MapType.Tides),
  mapAction(MapType.WaterClarity),
];

/** Shows the layer as a new user meets it. The record makes the next start open there, too. */
async function restartOnMap(stores: RootStore, mapType: MapType) {
  const { uiStore, mapStore } = stores;
  const targetBounds = uiStore.selectedLake?.bounds ?? undefined;
  try {
    await stores.toolTipStore.resetAllTooltipData();
    runInAction(() => (mapStore.selectedMapLayer = mapType));
    await keyValue.set(StorageKey.startOnMapTab, JSON.stringify({ mapType, targetBounds }));
    if (targetBounds) uiStore.frame(targetBounds);
    uiStore.tabNavigation?.navigate(Route.Map);
  } catch (error) {
    console.error('[Settings] Failed to clear tooltip data and navigate:', error);
    Alert.alert('Error', 'Failed to clear tooltip data. Please try again.');
    return;
  }
  setTimeout(() => void reloadAppAsync().catch(() => undefined), RELOAD_DELAY);
}
