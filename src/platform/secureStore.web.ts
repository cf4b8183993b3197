import { createStore, del, get, set } from 'idb-keyval';
import { oneAtATime } from './oneAtATime';
import type { Secrets } from './secureStore';

interface Item {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const items = createStore('secure-store', 'items');

/** Scripts can use this key but never read it. One tab makes it, the others wait. */
const key = () =>
  oneAtATime('secure-store', async () => {
    const stored = await get<CryptoKey>('key', items);
    if (stored) return stored;
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
    await set('key', made, items);
    return made;
  });

/** Browsers have no keychain: each secret is stored encrypted. */
const encrypted: Secrets = {
  get: async (name) => {
    const item = await get<Item>(`item:${name}`, items);
    if (!item) return null;
    const { iv, data } = item;
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await key(), data));
  },
  set: async (name, value) => {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await key(), new TextEncoder().encode(value));
    await set(`item:${name}`, { iv, data } satisfies Item, items);
  },
  remove: (name) => del(`item:${name}`, items),
};

const remembered = new Map<string, string>();
/** For as long as the page is open. */
const inMemory: Secrets = {
  get: async (name) => remembered.get(name) ?? null,
  set: async (name, value) => void remembered.set(name, value),
  remove: async (name) => void remembered.delete(name),
};

/** Without a secure address browsers encrypt nothing. */
export const secureStore = 'subtle' in crypto ? encrypted : inMemory;
