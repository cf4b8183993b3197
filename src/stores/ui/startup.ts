import * as SplashScreen from 'expo-splash-screen';
import { runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import type { UITheme } from '@/theme/UITheme';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { StorageKey } from './vocabulary';

/** Keeps the splash screen up until the app knows who is using it. */
export function holdSplashScreen() {
  SplashScreen.setOptions({ duration: 1000, fade: true });
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
}

export const startupMembers = membersOf<UIStore>()({
  async restoreTheme(): Promise<void> {
    const preference = await keyValue.get(StorageKey.uiTheme).catch(() => null);
    if (preference) runInAction(() => (this.uiThemePreference = preference as UITheme));
  },
  async initializeUser(): Promise<void> {
    try {
      await this.accountStore.initializationPromise;
    } catch (error) {
      console.error('[UIStore::initializeUser]', error);
    } finally {
      SplashScreen.hide();
    }
  },
});
