import { analytics } from '@/services/outside/analytics';
import { getAppVersion } from '@/appVersion';
import { RootStore } from './RootStore';

// The app's stores, for code outside the views; views take them from `useStores`. They are built when this module
// loads, so no module may read one while it loads itself.

analytics.start(getAppVersion());

export const rootStore = new RootStore();

export const {
  accountStore,
  deviceStore,
  mapStore,
  navigationStore,
  tournamentAuditStore,
  toolTipStore,
  uiStore,
  settingsStore,
  drawingStore,
  userPropertiesService,
  customerIOService,
  authenticatedApi,
  userLakeStore,
  lakeStore,
  appMetricsStore,
  userEducationStore,
} = rootStore;
