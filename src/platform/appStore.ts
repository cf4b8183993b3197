import { checkForUpdate } from 'expo-in-app-updates';
import { isAvailableAsync, requestReview } from 'expo-store-review';

/** The store that the app was installed from. */
export interface AppStore {
  /** The newest version there, and whether it is newer than this one; null when the store has none. */
  lookUpVersion(): Promise<{ version: string; needsUpdate: boolean } | null>;
  canRequestReview(): Promise<boolean>;
  /** Shows the store's own review sheet, or nothing if the store finds that it has asked often enough. */
  requestReview(): Promise<void>;
}

export const appStore: AppStore = {
  async lookUpVersion() {
    const { storeVersion, updateAvailable } = await checkForUpdate();
    // Google Play answers with the number of the build.
    return storeVersion ? { version: String(storeVersion), needsUpdate: updateAvailable } : null;
  },
  canRequestReview: isAvailableAsync,
  requestReview,
};
