import { Linking, Platform } from 'react-native';
import { appStore } from '@/platform/appStore';
import { Url } from '@/addresses';
import type { ValueOf } from '@/types';
import { MapType } from '../mapLayers';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { Route } from './vocabulary';

/** The one-line notices at the top of the main screens, the most important first. */
export const GrowlId = {
  OFFLINE: 'offline',
  CREATE_ACCOUNT: 'create_account',
  VERIFY_ACCOUNT: 'verify_account',
  WATER_CLARITY_RECENT_SATELLITE_TIP: 'water_clarity_recent_satellite_tip',
  NEW_VERSION: 'new_version',
} as const;
export type GrowlId = ValueOf<typeof GrowlId>;

/** A forecast older than this many hours is old news. */
const MAX_FORECAST_AGE = 6;
/** After so many days, recent satellite imagery tells more of the water's clarity than its latest map. */
const MAX_CLARITY_MAP_AGE = 5;
/** The store is asked at most this often, in milliseconds. */
const UPDATE_CHECK_INTERVAL = 15 * 60_000;

const noticeOf = (version: string) => `${GrowlId.NEW_VERSION}_${version}`;

/** Long enough to be read on a boat. */
const PASSING_TIME = 8000;
let passing: ReturnType<typeof setTimeout> | undefined;

const isDue: Record<GrowlId, (uiStore: UIStore) => boolean> = {
  [GrowlId.OFFLINE]: (uiStore) => {
    const { hasRefreshFailed, isBackCastActive, isRefreshingCurrentConditions, weatherForecastAgeInHours } = uiStore;
    if (weatherForecastAgeInHours === null || isRefreshingCurrentConditions) return false;
    // The weather of a past day doesn't age.
    return hasRefreshFailed || (!isBackCastActive && weatherForecastAgeInHours > MAX_FORECAST_AGE);
  },
  [GrowlId.CREATE_ACCOUNT]: ({ accountStore }) => accountStore.isLoaded && accountStore.needsReLogin,
  [GrowlId.VERIFY_ACCOUNT]: ({ accountStore }) => accountStore.isLoggedIn && !accountStore.isEmailVerified,
  [GrowlId.WATER_CLARITY_RECENT_SATELLITE_TIP]: (uiStore) => {
    const isInView = uiStore.activeTab === Route.Map && uiStore.mapStore.selectedMapLayer === MapType.WaterClarity;
    if (!isInView || !uiStore.selectedLakeMaps?.[MapType.WaterClarity].hasMap) return false;
    return uiStore.waterClarityHistoryUnavailable || (uiStore.waterClaritySlider.age ?? 0) > MAX_CLARITY_MAP_AGE;
  },
  [GrowlId.NEW_VERSION]: ({ isNewVersionAvailable }) => isNewVersionAvailable,
};

export const growlMembers = membersOf<UIStore>()({
  /** Whether a notice has something to tell and was not closed. Screens show the first such one. */
  isGrowlActive(id: GrowlId): boolean {
    return !this.isGrowlDismissed(id) && isDue[id](this);
  },
  isGrowlDismissed(id: string): boolean {
    return this.dismissedGrowls.has(id);
  },
  /** Closes a notice until the app restarts. That of a new version comes back with a still newer one. */
  dismissGrowl(id: GrowlId): void {
    this.dismissedGrowls.add(id);
    if (id !== GrowlId.NEW_VERSION) return;
    if (this.latestStoreVersionInfo) this.dismissedGrowls.add(noticeOf(this.latestStoreVersionInfo.version));
    this.isNewVersionAvailable = false;
  },

  /** Says for a moment what has just happened, over whatever is open. */
  showPassingNotice(text: string): void {
    this.passingNotice = text;
    clearTimeout(passing);
    passing = setTimeout(this.closePassingNotice, PASSING_TIME);
  },
  closePassingNotice(): void {
    this.passingNotice = null;
  },

  /** Asks the store whether there is a newer version. Never rejects. */
  async checkForAppUpdate(): Promise<void> {
    const lastChecked = this.latestStoreVersionInfo?.lastChecked ?? -Infinity;
    if (this.isCheckingForNewVersion || Date.now() - lastChecked < UPDATE_CHECK_INTERVAL) return;
    this.isCheckingForNewVersion = true;
    try {
      const latest = await appStore.lookUpVersion();
      if (latest) this.applyStoreVersion(latest);
    } catch (error) {
      console.error('Error checking for app updates:', error);
    } finally {
      this.isCheckingForNewVersion = false;
    }
  },
  applyStoreVersion(latest: { version: string; needsUpdate: boolean }): void {
    this.latestStoreVersionInfo = { ...latest, lastChecked: Date.now() };
    if (latest.needsUpdate && !this.isGrowlDismissed(noticeOf(latest.version))) this.tellOfNewVersion();
  },
  tellOfNewVersion(): void {
    this.isNewVersionAvailable = true;
    this.dismissedGrowls.delete(GrowlId.NEW_VERSION);
  },

  /** Opens the app's page in the store. */
  openAppStore(): void {
    Linking.openURL(Platform.OS === 'ios' ? Url.FennickAppStore : Url.FennickGooglePlay).catch((error: unknown) =>
      console.error('[UIStore::openAppStore]', error),
    );
  },
});
