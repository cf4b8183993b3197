import { clear, createStore, delMany, get, getMany, keys, promisifyRequest } from 'idb-keyval';
import type { KeyValue } from './keyValue';

// IndexedDB holds more than the 5 MB of the browser's local storage.
const store = createStore('key-value', 'items');

/** Each function is asynchronous, so that a browser without storage fails the same way as a full one. */
export const keyValue: KeyValue = {
  get: async (key) => (await get<string>(key, store)) ?? null,
  getMany: async (names) => (await getMany<string | undefined>(names, store)).map((value) => value ?? null),
  set: async (key, value) =>
    store('readwrite', (items) => {
      items.put(value, key);
      // Without waiting for an answer: the page may be closing.
      items.transaction.commit();
      return promisifyRequest(items.transaction);
    }),
  remove: async (names) => delMany(names, store),
  keys: async () => keys<string>(store),
  clear: async () => clear(store),
};
