import { clear, createStore, delMany, get, getMany, keys, set } from 'idb-keyval';
import type { KeyValue } from './keyValue';

// IndexedDB holds more than the 5 MB of the browser's local storage.
const store = createStore('key-value', 'items');

export const keyValue: KeyValue = {
  get: async (key) => (await get<string>(key, store)) ?? null,
  getMany: async (names) => (await getMany<string | undefined>(names, store)).map((value) => value ?? null),
  set: (key, value) => set(key, value, store),
  remove: (names) => delMany(names, store),
  keys: () => keys<string>(store),
  clear: () => clear(store),
};
