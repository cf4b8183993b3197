import { makeAutoObservable, observable } from 'mobx';

/** Any JSON value but null: a key without a value is absent. */
export type PropertyValue = string | number | boolean | PropertyValue[] | { [key: string]: PropertyValue | null };

export interface PropertyCacheEntry {
  key: string;
  value: PropertyValue;
  /** When the entry was last written, in milliseconds since the epoch. */
  lastSynced: number;
  /** The web service has yet to confirm the value. */
  isDirty: boolean;
  createdAt?: string;
  updatedAt?: string;
}

/** What the service needs to know of the user's account. */
interface Account {
  readonly isLoggedIn: boolean;
  registerLoginListener(listener: (accountId: string) => void | Promise<void>): void;
  registerLogoutListener(listener: () => void): void;
}

/** Named values that follow the user from device to device, with a copy here that answers at once. */
export class ApplicationUserPropertiesService {
  readonly cache = observable.map<string, PropertyCacheEntry>({}, { deep: false });

  constructor(readonly accountStore: Account) {
    makeAutoObservable(this, { cache: false, accountStore: false }, { autoBind: true, deep: false });
    accountStore.registerLoginListener((accountId) => this.onLogin(accountId));
    accountStore.registerLogoutListener(() => this.onLogout());
  }

  get isLoggedIn() {
    return this.accountStore.isLoggedIn;
  }

  /** Observable; never asks the web service. */
  getCachedValue(key: string): PropertyValue | null {
    return this.cache.get(key)?.value ?? null;
  }

  async getProperty(key: string) {
    return this.getCachedValue(key);
  }

  async setProperty(key: string, value: PropertyValue) {
    this.cache.set(key, { key, value, lastSynced: Date.now(), isDirty: true });
  }

  async deleteProperty(key: string) {
    return this.cache.delete(key);
  }

  /** Changes over to the account's properties. */
  async onLogin(_accountId: string) {}

  /** Changes over to the properties of the signed-out user. */
  onLogout() {}
}
