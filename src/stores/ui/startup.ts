import { randomUUID } from 'expo-crypto';
import * as SplashScreen from 'expo-splash-screen';
import { autorun, runInAction } from 'mobx';
import { config } from '@/config';
import { keyValue } from '@/platform/keyValue';
import { AppMetricTypeCode } from '@/services/metrics';
import { attribution } from '@/services/outside/attribution';
import type { UITheme } from '@/theme/UITheme';
import { membersOf } from './members';
import type { LakeSurveyPresentation } from './records';
import type { UIStore } from './UIStore';
import { StorageKey } from './vocabulary';

/** The web service learns of the device once the start has settled. */
const META_DATA_DELAY = 1000;

/** Keeps the splash screen up until the app knows who is using it. */
export function holdSplashScreen() {
  SplashScreen.setOptions({ duration: 1000, fade: true });
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
}

export const startupMembers = membersOf<UIStore>()({
  /** A stored text that is missing or unreadable leaves its field as it is. */
  async restore(key: string, apply: (text: string) => void): Promise<void> {
    try {
      const text = await keyValue.get(key);
      if (text) runInAction(() => apply(text));
    } catch {
      // The default stays.
    }
  },

  /** Reads what the user chose in earlier runs. */
  restorePreferences(): void {
    void this.restore(StorageKey.isDeveloperModeEnabled, (text) => {
      this.isDeveloperModeEnabled = JSON.parse(text) === true;
    });
    this.restorePatternOptions();
    void this.restore(StorageKey.uiTheme, (text) => (this.uiThemePreference = text as UITheme));
    void this.restore(StorageKey.hasUserSelectedAnyLake, () => (this.hasUserSelectedAnyLake = true));
    void this.restore(StorageKey.firstUseDate, (text) => (this.firstUseDate = Number.parseInt(text)));
    void this.restore(StorageKey.lakeSurveyPresentations, (text) => {
      this.lakeSurveyPresentations = JSON.parse(text) as LakeSurveyPresentation[];
    });
  },

  /** Keeps the outside services' idea of the user in step with the account, and records the start. */
  startUsageRecords(): void {
    const { accountStore } = this;
    attribution
      .start({
        devKey: config.attributionDevKey,
        appId: config.attributionAppId,
        isDebug: true,
        onDeepLinkListener: true,
      })
      .catch((error: unknown) => console.error(error));
    accountStore.registerLoginListener(() => this.updateAmplitudeUserId());
    accountStore.registerLogoutListener(() => this.updateAmplitudeUserId());
    setTimeout(() => void this.uploadUserMetaData(), META_DATA_DELAY);
    this.addAppMetric(AppMetricTypeCode.AppStart);
  },

  /** Restores the user's address, and from then on takes over the account's whenever that is another one. */
  async initializeUserEmail(): Promise<void> {
    let stored: string | null;
    try {
      stored = await keyValue.get(StorageKey.userEmail);
    } catch {
      return;
    }
    if (stored) this.updateUserEmail(stored, { persist: stored !== stored.toLowerCase() });
    autorun(() => {
      const { email } = this.accountStore;
      if (email && email.toLowerCase() !== this.userEmail) this.addUserEmail(email);
    });
  },

  /** Finds out who uses the app, hides the splash screen whatever happened, and shows the modals that are due. */
  async initializeUser(): Promise<void> {
    let isNewUser: boolean;
    try {
      const stored = await keyValue.get(StorageKey.userGuid);
      isNewUser = !stored;
      const guid = stored || randomUUID();
      if (!stored) keyValue.set(StorageKey.userGuid, guid).catch(() => undefined);
      runInAction(() => {
        this.userGuid = guid;
      });
      attribution.setCustomerUserId(guid);
      await Promise.all([this.accountStore.initializationPromise, this.lakesInitializationPromise]);
      this.updateAmplitudeUserId();
      void this.tryUploadUserEmail();
    } catch (error) {
      console.error('[UIStore::initializeUser]', error);
      return;
    } finally {
      SplashScreen.hide();
    }
    await this.startupModalQueue?.initialize({ isNewUser });
  },
});
