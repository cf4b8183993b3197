import * as SecureStore from 'expo-secure-store';

/** Secrets, readable once the device has been unlocked after a restart. */
export interface Secrets {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK };

export const secureStore: Secrets = {
  get: (key) => SecureStore.getItemAsync(key, options),
  set: (key, value) => SecureStore.setItemAsync(key, value, options),
  remove: (key) => SecureStore.deleteItemAsync(key, options),
};
