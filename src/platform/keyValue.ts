import AsyncStorage from '@react-native-async-storage/async-storage';

/** Texts that outlast the app. */
export interface KeyValue {
  get(key: string): Promise<string | null>;
  getMany(keys: string[]): Promise<(string | null)[]>;
  set(key: string, value: string): Promise<void>;
  remove(keys: string[]): Promise<void>;
  keys(): Promise<readonly string[]>;
  clear(): Promise<void>;
}

export const keyValue: KeyValue = {
  get: (key) => AsyncStorage.getItem(key),
  getMany: async (keys) => (await AsyncStorage.multiGet(keys)).map(([, value]) => value),
  set: (key, value) => AsyncStorage.setItem(key, value),
  remove: (keys) => AsyncStorage.multiRemove(keys),
  keys: () => AsyncStorage.getAllKeys(),
  clear: () => AsyncStorage.clear(),
};
