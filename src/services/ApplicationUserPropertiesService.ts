import { type AxiosInstance, isAxiosError } from 'axios';
import { makeAutoObservable, runInAction } from 'mobx';
import { hasPassed } from '@/helpers/hasPassed';
import { HOUR } from '@/helpers/time';
import { oneAtATime } from '@/platform/oneAtATime';
import { otherTabs } from '@/platform/otherTabs';
import { statusOf } from './api';
import { authenticatedEndpoints } from './endpoints';
import {
  ARRAY_PROPERTIES,
  arraysEqual,
  FAVORITES,
  listOf,
  REMOVED_FAVORITES,
  SETTLING_MS,
} from './userProperties/lists';
import { LocalProperties } from './userProperties/LocalProperties';
import {
  confirm,
  isDue,
  isList,
  isOffer,
  listsWith,
  note,
  postpone,
  QUIET_MS,
  receive,
  refresh,
  undo,
} from './userProperties/steps';
import type { PendingOperation, PropertyValue, UserPropertyRecord } from './userProperties/types';

export type { PropertyValue };

/** What the service needs to know of the user's account. */
interface Account {
  readonly isLoggedIn: boolean;
  readonly accountId: string | null;
  /** Who was signed in last. */
  readonly lastAccountId: string | null;
  readonly initializationPromise: Promise<void>;
  readonly authenticatedApi: AxiosInstance;
  ensureActiveAccessToken(): Promise<string | null>;
  registerLoginListener(listener: (accountId: string) => void | Promise<void>): void;
  registerLogoutListener(listener: () => void): void;
}

/** How long a value is served without asking the web service. */
const CACHE_TTL = 300_000;
/** The least time between two pulls of all properties. */
const SYNC_INTERVAL = HOUR;
/** A queued change that the web service refused this often is given up. */
const MAX_RETRY_COUNT = 5;
const RETRY_DELAY_BASE = 1000;
const RETRY_DELAY_MAX = 30_000;

/** What the web service has after a change, and whether it had anything to delete. */
interface Answer {
  records: readonly UserPropertyRecord[];
  wasFound: boolean;
}

/** Named values that follow the user from device to device, with a copy here that answers at once. */
export class ApplicationUserPropertiesService {
  lastSyncTime: Date | null = null;
  lastSyncError: string | null = null;

  private local = new LocalProperties(null);
  private isInitialized = false;
  private initializationPromise: Promise<void> | null = null;
  /** Each account is loaded once: requests of an earlier sign-in may still have something to note. */
  private readonly accounts = new Map<string, Promise<LocalProperties>>();
  private readonly sending = new Set<string>();
  private readonly retryTimeouts = new Map<string, ReturnType<typeof setTimeout>>();
  private lastServerSyncTime = 0;
  /** Whether the last request found the web service. */
  private isReachable = true;

  constructor(readonly accountStore: Account) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
    void this.ensureInitialized();
    accountStore.registerLoginListener(this.onLogin);
    accountStore.registerLogoutListener(this.onLogout);
    otherTabs.onNotified(() => void this.local.save());
  }

  get isLoggedIn(): boolean {
    return this.accountStore.isLoggedIn;
  }

  /** Whose properties these are; null are the signed-out user's. Right after signing in they still change over. */
  get accountId(): string | null {
    return this.local.accountId;
  }

  get pendingOperationsCount(): number {
    return this.local.waitingOperations.length;
  }

  // One property

  /** Observable; never asks the web service. */
  getCachedValue(key: string): PropertyValue | null {
    return this.local.shown.get(key) ?? null;
  }

  async getProperty(key: string): Promise<PropertyValue | null> {
    await this.ensureInitialized();
    const { local } = this;
    const { known } = local.data;
    const isOld = hasPassed(CACHE_TTL, known[key]?.lastSynced ?? 0);
    if (isOld && !local.isAhead(key) && this.isSignedInTo(local)) {
      try {
        // The favourites are right only together with their removal marks.
        if (isList(key)) {
          await this.refresh(local);
          void this.processPendingQueue();
        } else {
          local.take(receive(key, known, await this.fetchProperty(local, key)));
        }
      } catch (error) {
        if (statusOf(error) || !(local.shown.has(key) || isList(key))) {
          this.handleError(`getProperty(${key})`, error);
          throw error;
        }
      }
    }
    return local.shown.get(key) ?? null;
  }

  async hasProperty(key: string): Promise<boolean> {
    return (await this.getProperty(key)) !== null;
  }

  /** Rejects when the web service refuses the value, which is then undone. Without a network the value waits. */
  async setProperty(key: string, value: PropertyValue): Promise<UserPropertyRecord> {
    if ((value as PropertyValue | null | undefined) == null) {
      throw new Error('setProperty requires a non-null value.');
    }
    // Once loaded, the change shows before anyone can read the key again.
    if (!this.isInitialized) await this.ensureInitialized();
    const answer = await this.write('set', key, value);
    return answer?.records.find((record) => record.key === key) ?? placeholderOf({ key, value });
  }

  /** Tells whether there was something to delete. */
  async deleteProperty(key: string): Promise<boolean> {
    if (!this.isInitialized) await this.ensureInitialized();
    const wasCached = this.local.shown.has(key);
    return (await this.write('delete', key))?.wasFound ?? wasCached;
  }

  async setProperties(properties: Readonly<Record<string, PropertyValue>>): Promise<void> {
    await Promise.all(Object.entries(properties).map(([key, value]) => this.setProperty(key, value)));
  }

  // All properties

  /** Reads everything when the app becomes active, at most once an hour. Never rejects. */
  async checkForServerChanges(): Promise<void> {
    await this.ensureInitialized();
    const { local } = this;
    if (!this.isSignedInTo(local)) return;
    if (hasPassed(SYNC_INTERVAL, this.lastServerSyncTime)) {
      const now = Date.now();
      try {
        await this.refresh(local);
        this.lastServerSyncTime = now;
        this.noteSync();
      } catch (error) {
        console.error('[ApplicationUserPropertiesService] Failed to sync with server:', error);
        runInAction(() => (this.lastSyncError = messageOf(error) ?? 'Failed to sync with server'));
      }
    }
    await this.processPendingQueue();
  }

  async getAllProperties(): Promise<UserPropertyRecord[]> {
    await this.ensureInitialized();
    const { local } = this;
    if (this.isSignedInTo(local)) {
      try {
        const records = await this.refresh(local);
        void this.processPendingQueue();
        return records;
      } catch (error) {
        if (statusOf(error)) {
          this.handleError('getAllProperties', error);
          throw error;
        }
      }
    }
    return [...local.shown].map(([key, value]) => placeholderOf({ key, value }));
  }

  async getAllPropertiesAsObject(): Promise<Record<string, PropertyValue>> {
    return Object.fromEntries((await this.getAllProperties()).map(({ key, value }) => [key, value]));
  }

  // Changes that wait

  async getPendingOperationsCount(): Promise<number> {
    await this.ensureInitialized();
    return this.pendingOperationsCount;
  }

  async getPendingOperations(): Promise<PendingOperation[]> {
    await this.ensureInitialized();
    return this.local.waitingOperations.sort((a, b) => a.timestamp - b.timestamp);
  }

  // Signing in and out

  /** Changes over to the account, which takes in what the signed-out user did. */
  async onLogin(accountId: string): Promise<void> {
    await this.ensureInitialized();
    const local = await this.open(accountId);
    if (this.accountStore.accountId !== accountId) return;
    const signedOut = this.local.accountId === null ? this.local : null;
    this.cancelRetries();
    if (signedOut) local.takeOver(signedOut);
    local.offerAll();
    runInAction(() => (this.local = local));
    await local.save();
    try {
      await signedOut?.clear();
      await this.refresh(local);
    } catch (error) {
      console.error('[ApplicationUserPropertiesService] Failed to sync on login:', error);
    }
    await this.processPendingQueue();
  }

  /** The signed-out user goes on with what the account showed. */
  onLogout(): void {
    this.cancelRetries();
    // A start without an account comes here before anything is loaded.
    if (!this.isInitialized || this.local.accountId === null) return;
    this.local = new LocalProperties(null, this.local);
  }

  /** Leaves nothing of an account on the device, nor of what the signed-out user still saw of it. */
  async forget(accountId: string): Promise<void> {
    await this.ensureInitialized();
    await Promise.all([await this.open(accountId), this.local].map((local) => local.clear()));
    this.accounts.delete(accountId);
    runInAction(() => (this.local = new LocalProperties(null)));
  }

  private ensureInitialized(): Promise<void> {
    return (this.initializationPromise ??= this.initializeOfflineSupport());
  }

  private async initializeOfflineSupport(): Promise<void> {
    await this.accountStore.initializationPromise;
    const { accountId, lastAccountId } = this.accountStore;
    const lastAccount = lastAccountId === null ? undefined : await this.open(lastAccountId);
    const signedOut = await LocalProperties.load(null, accountId === null ? lastAccount : undefined);
    const local = accountId === null ? signedOut : await this.open(accountId);
    if (local !== signedOut && signedOut.shown.size) {
      // The app was closed while it signed in. Older versions left here what the account had already.
      if (!signedOut.isOfOlderVersion) local.takeOver(signedOut);
      await local.save();
      await signedOut.clear();
    }
    runInAction(() => (this.local = local));
    this.isInitialized = true;
    if (accountId !== null && this.accountStore.accountId === null) this.onLogout();
    void this.processPendingQueue();
  }

  private open(accountId: string): Promise<LocalProperties> {
    const local = this.accounts.get(accountId) ?? LocalProperties.load(accountId);
    this.accounts.set(accountId, local);
    return local;
  }

  private isSignedInTo({ accountId }: LocalProperties): boolean {
    return this.isLoggedIn && accountId !== null && accountId === this.accountStore.accountId;
  }

  // Sending

  /** Changes a key here and then there. Gives nothing when the web service will hear of it later. */
  private async write(type: 'set' | 'delete', key: string, value?: PropertyValue): Promise<Answer | null> {
    const { local } = this;
    const operation = local.change({ type, key, value });
    // Stored before it is sent, so that it survives the end of the app.
    await local.save();
    let failure: unknown;
    if (this.isSignedInTo(local)) {
      try {
        const answer = await this.send(local, operation);
        if (answer) return answer;
      } catch (error) {
        // Nobody would hear of it after signing out.
        if (isRefusal(error) && this.isSignedInTo(local) && local.has(operation)) {
          local.take(undo(operation));
          void this.processPendingQueue();
          this.handleError(`${type}Property(${key})`, error);
          throw error;
        }
        failure = error;
      }
    }
    local.take(postpone(operation));
    if (failure) this.noteFailure(local, operation, failure);
    return null;
  }

  /** Sends everything that waits, each key in its own turn. */
  private async processPendingQueue(): Promise<void> {
    const { local } = this;
    const keys = new Set(local.data.changes.map(({ key }) => key));
    await Promise.all([...keys].map((key) => this.sendQueued(local, key)));
  }

  private async sendQueued(local: LocalProperties, key: string): Promise<void> {
    const operation = local.newest(key);
    if (!operation || operation.isGivenUp || this.sending.has(operation.id) || !this.isSignedInTo(local)) return;
    if (operation.storedAt) {
      await this.lookAgain(local, operation);
      return;
    }
    try {
      if (await this.send(local, operation)) this.noteSync();
    } catch (error) {
      this.noteFailure(local, operation, error);
    }
  }

  /** Sees whether a change of the favourites is still there, and sends again what is not. */
  private async lookAgain(local: LocalProperties, operation: PendingOperation): Promise<void> {
    try {
      if (isDue(operation)) await this.refresh(local);
    } catch {
      // There will be another look.
    }
    const rest = local.newest(operation.key);
    if (rest && !rest.storedAt) await this.sendQueued(local, rest.key);
    else this.scheduleOperationRetry(local, operation.key);
  }

  /** Sends a change in its key's turn, unless a newer one or another tab of the browser has done so meanwhile. */
  private async send(local: LocalProperties, operation: PendingOperation): Promise<Answer | null> {
    const { id, key } = operation;
    this.sending.add(id);
    try {
      return await oneAtATime(`user-properties:${local.accountId}:${key}`, async () => {
        await local.save();
        // Without a signal only the newest is worth the wait.
        if (!local.has(operation) || !(this.isReachable || local.newest(key)?.id === id)) return null;
        const answer = await this.deliver(local, operation);
        local.take(confirm(operation, answer.records));
        this.scheduleOperationRetry(local, key);
        await local.save();
        return answer;
      });
    } finally {
      this.sending.delete(id);
    }
  }

  private async deliver(local: LocalProperties, operation: PendingOperation): Promise<Answer> {
    const { type, key, value, isFallback } = operation;
    if (key === FAVORITES) return { records: await this.deliverFavorites(local, operation), wasFound: true };
    if (type === 'delete') {
      const answer = await this.request(local, 'DELETE', authenticatedEndpoints.userProperty(key)).catch(
        ignoreNotFound,
      );
      return { records: [], wasFound: answer !== undefined };
    }
    const stored = isFallback && (await this.fetchProperty(local, key));
    return { records: [stored || (await this.put(local, key, value!))], wasFound: true };
  }

  /** What other devices did to the lists must stand beside what was done here. Gives those that had to change. */
  private async deliverFavorites(local: LocalProperties, operation: PendingOperation): Promise<UserPropertyRecord[]> {
    await this.refresh(local);
    if (!local.has(operation)) return [];
    const { known } = local.data;
    const { favorites, marks } = listsWith(operation, local.data);
    const changed = Object.entries({ [FAVORITES]: favorites, [REMOVED_FAVORITES]: marks }).filter(
      ([key, list]) => !arraysEqual(listOf(known[key]?.value), list),
    );
    const answers = await Promise.allSettled(changed.map(([key, list]) => this.put(local, key, [...list])));
    const written = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
    const failures = answers.flatMap((answer) => (answer.status === 'rejected' ? [answer.reason as unknown] : []));
    // Refused is only what can't have arrived by half.
    if (failures.length && written.length) throw new Error('Only half of the change has arrived');
    if (failures.length) throw failures.find((failure) => !isRefusal(failure)) ?? failures[0];
    return written;
  }

  private noteFailure(local: LocalProperties, { id, key }: PendingOperation, error: unknown): void {
    const operation = local.newest(key);
    if (operation?.id !== id) return;
    const status = statusOf(error);
    const retryCount = operation.retryCount + 1;
    const refusalCount = (operation.refusalCount ?? 0) + (isRefusal(error) ? 1 : 0);
    const reason = messageOf(error) ?? 'Unknown error';
    const isGivenUp = status === 400 || status === 403 || refusalCount === MAX_RETRY_COUNT;
    local.take(note(operation, { retryCount, refusalCount, isGivenUp, lastAttempt: Date.now(), error: reason }));
    if (isGivenUp) {
      const details = { id, type: operation.type, key, error: reason, retryCount };
      console.error('[ApplicationUserPropertiesService] Operation permanently failed:', details);
    } else {
      this.scheduleOperationRetry(local, key);
    }
  }

  /** Comes back to what the queue holds for a key. */
  private scheduleOperationRetry(local: LocalProperties, key: string): void {
    const operation = local.newest(key);
    if (!operation || local !== this.local || !this.isSignedInTo(local)) return;
    const { retryCount, storedAt } = operation;
    const waiting = isOffer(operation) ? QUIET_MS : Math.min(RETRY_DELAY_BASE * 2 ** retryCount, RETRY_DELAY_MAX);
    const pause = storedAt ? SETTLING_MS : waiting;
    const delay = pause + Math.random() * 1000;
    clearTimeout(this.retryTimeouts.get(key));
    this.retryTimeouts.set(
      key,
      setTimeout(() => void this.sendQueued(local, key), delay),
    );
  }

  private cancelRetries(): void {
    this.retryTimeouts.forEach(clearTimeout);
    this.retryTimeouts.clear();
  }

  // The web service

  /** Brings the cache in line with the web service. */
  private async refresh(local: LocalProperties): Promise<UserPropertyRecord[]> {
    const { known } = local.data;
    const records = await this.fetchAllPropertiesFromServer(local);
    local.take(refresh(records, known));
    return records;
  }

  private async fetchAllPropertiesFromServer(local: LocalProperties): Promise<UserPropertyRecord[]> {
    const records =
      (await this.request(local, 'GET', authenticatedEndpoints.userProperties).catch(ignoreNotFound)) ??
      (await this.fetchLists(local));
    if (!Array.isArray(records)) throw new Error(NO_ANSWER);
    return (records as UserPropertyRecord[]).filter(({ value }) => value != null);
  }

  /** A 404 means an account without properties, or comes from something on the way. The lists would be written over. */
  private async fetchLists(local: LocalProperties): Promise<UserPropertyRecord[]> {
    const records = await Promise.all(ARRAY_PROPERTIES.map((key) => this.fetchProperty(local, key)));
    return records.filter((record) => record !== undefined);
  }

  private async fetchProperty(local: LocalProperties, key: string): Promise<UserPropertyRecord | undefined> {
    const record = await this.request(local, 'GET', authenticatedEndpoints.userProperty(key)).catch(ignoreNotFound);
    return record === undefined ? undefined : asRecord(record);
  }

  private async put(local: LocalProperties, key: string, value: PropertyValue): Promise<UserPropertyRecord> {
    return asRecord(await this.request(local, 'PUT', authenticatedEndpoints.userProperty(key), { value }));
  }

  private async request(local: LocalProperties, method: string, url: string, data?: unknown): Promise<unknown> {
    const token = await this.accountStore.ensureActiveAccessToken();
    // Meanwhile the user may have signed out, or in to another account.
    if (!token || !this.isSignedInTo(local)) throw new Error('There is no access token for this account');
    const { accountId } = local;
    try {
      const answer = await this.accountStore.authenticatedApi.request<unknown>({
        ...{ method, url, data, accountId },
        // The queue has its own times for trying again.
        'axios-retry': { retries: 0 },
      });
      this.isReachable = true;
      return answer.data ?? null;
    } catch (error) {
      this.isReachable = statusOf(error) !== undefined;
      throw error;
    }
  }

  private noteSync(): void {
    runInAction(() => {
      this.lastSyncTime = new Date();
      this.lastSyncError = null;
    });
  }

  private handleError(operation: string, error: unknown): void {
    const status = statusOf(error);
    const reason = isAxiosError<{ message?: string } | null>(error) ? error.response?.data?.message : undefined;
    console.error(`[ApplicationUserPropertiesService] ${operation} failed:`, status, reason ?? messageOf(error), error);
    if (status === 401) {
      console.warn('[ApplicationUserPropertiesService] Unauthorized - user may need to re-login');
    }
  }
}

const NO_ANSWER = 'The answer is not from the web service';

function messageOf(error: unknown): string | undefined {
  return error instanceof Error ? error.message : undefined;
}

/** Without an answer nothing is known of a change, and a refused token says nothing of it either. */
function isRefusal(error: unknown): boolean {
  const status = statusOf(error);
  return status !== undefined && status !== 401;
}

function ignoreNotFound(error: unknown): undefined {
  if (statusOf(error) !== 404) throw error;
}

function asRecord(answer: unknown): UserPropertyRecord {
  const record = answer as Partial<UserPropertyRecord> | null;
  if (typeof record !== 'object' || record?.value == null) throw new Error(NO_ANSWER);
  return record as UserPropertyRecord;
}

function placeholderOf({ key, value }: { key: string; value: PropertyValue }): UserPropertyRecord {
  return { id: 0, applicationUserId: 0, key, value, createdAt: '', updatedAt: '' };
}
