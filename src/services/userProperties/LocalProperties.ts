import { observable, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { oneAtATime } from '@/platform/oneAtATime';
import {
  applyChanges,
  ARRAY_PROPERTIES,
  arraysEqual,
  differences,
  FAVORITES,
  joinChanges,
  type ListChanges,
  listOf,
  mergeArrayProperty,
  REMOVED_FAVORITES,
  without,
} from './lists';
import type { PendingOperation, PropertyCacheEntry, PropertyValue, UserPropertyRecord } from './types';

const loadFailure = (what: string) => `[ApplicationUserPropertiesService] Failed to load ${what}:`;
const saveFailure = (what: string) => `[ApplicationUserPropertiesService] Failed to save ${what}:`;

/** Followed by the id of the account that voted. */
export const REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX = 'requested_unavailable_feature_votes:';

type Change = Pick<PendingOperation, 'type' | 'key' | 'value' | 'isFallback'>;

/** What there is of a key. */
interface State {
  entry?: PropertyCacheEntry;
  operation?: PendingOperation;
}

/** What the web service says to a change. */
export interface Answer {
  record?: UserPropertyRecord;
  wasFound: boolean;
  needsCheck?: boolean;
}

/**
 * One user's properties on this device: an account's, or without an account those of the signed-out user. Work that
 * began for one user keeps this object, so that nothing of it reaches the next.
 */
export class LocalProperties {
  readonly cache = observable.map<string, PropertyCacheEntry>({}, { deep: false });
  /** By key: a new change takes the place of the one that waits, and carries what that one did to a list. */
  readonly queue = observable.map<string, PendingOperation>({}, { deep: false });
  /** By key: the last request for it. */
  private readonly turns = new Map<string, Promise<unknown>>();
  private readonly lastSeq = new Map<string, number>();
  /** The ids of the stored changes that are this tab's to keep or remove. */
  private readonly ownOperations = new Set<string>();
  /** By key: what stands again when the changes that are on their way are refused. */
  private readonly settled = new Map<string, State>();
  private nextWrite: Promise<void> | null = null;

  constructor(readonly accountId: string | null) {}

  static async load(accountId: string | null): Promise<LocalProperties> {
    const local = new LocalProperties(accountId);
    const [entries, operations] = await Promise.all([
      readJson<Record<string, PropertyCacheEntry>>(local.cacheKey, {}, loadFailure('cache')),
      readJson<PendingOperation[]>(local.queueKey, [], loadFailure('pending queue')),
    ]);
    runInAction(() => {
      local.cache.replace(entries ?? {});
      for (const operation of (operations ?? []).sort(byAge)) {
        const { id, key, seq = -1 } = operation;
        local.ownOperations.add(id);
        local.queue.set(key, joinOperations(local.queue.get(key), operation));
        local.lastSeq.set(key, seq);
      }
      // The cache may have been stored last by a tab that knew nothing of a change.
      for (const operation of local.queue.values()) {
        const { key, value, changes, storedAt } = operation;
        const entry = local.cache.get(key);
        if (storedAt || (entry?.isDirty && !changes)) continue;
        const known = changes && entry ? applyChanges(listOf(entry.value), changes) : value;
        local.put(key, { entry: unconfirmed(key, known), operation });
      }
    });
    return local;
  }

  private get cacheKey() {
    return `${StorageKey.userProperties}${this.accountId ?? 'anonymous'}:cache`;
  }

  private get queueKey() {
    return `${StorageKey.userProperties}${this.accountId ?? 'anonymous'}:pendingQueue`;
  }

  /** Stores everything as it is when the storage gets to it. Never rejects. */
  save(): Promise<void> {
    this.nextWrite ??= inStorageOrder(async () => {
      this.nextWrite = null;
      // What another tab of the browser still has to send stays.
      const stored = (await readJson<PendingOperation[]>(this.queueKey, [], loadFailure('pending queue'))) ?? [];
      for (const { id } of this.queue.values()) this.ownOperations.add(id);
      const others = stored.filter(({ id }) => !this.ownOperations.has(id));
      // The queue comes first: a value that the queue doesn't know would never be sent.
      await writeJson(this.queueKey, [...others, ...this.queue.values()], saveFailure('pending queue'));
      await writeJson(this.cacheKey, Object.fromEntries(this.cache), saveFailure('cache'));
    });
    return this.nextWrite;
  }

  async clear(): Promise<void> {
    runInAction(() => {
      this.cache.clear();
      this.queue.clear();
    });
    await inStorageOrder(() => keyValue.remove([this.cacheKey, this.queueKey]));
  }

  /** The requests for one key go out one after another. */
  inTurn<T>(key: string, work: () => Promise<T>): Promise<T> {
    const turn = (this.turns.get(key) ?? Promise.resolve()).then(work, work);
    this.turns.set(key, turn);
    return turn;
  }

  /** Takes a change over at once and gives what has to be sent. */
  change({ value: wanted, ...change }: Change): PendingOperation {
    const { type, key } = change;
    const value = key === REMOVED_FAVORITES && wanted !== undefined ? this.soundMarks(wanted) : wanted;
    const isList = type === 'set' && ARRAY_PROPERTIES.includes(key);
    const changes = isList ? differences(listOf(this.cache.get(key)?.value), listOf(value)) : undefined;
    return runInAction(() => {
      const operation = this.enqueue({ ...change, value }, changes);
      this.put(key, { entry: unconfirmed(key, value), operation });
      if (changes) this.markRemoved(key, changes);
      return operation;
    });
  }

  /** Like `change`, for one that can still be undone. */
  tryChange(change: Change): PendingOperation {
    const { key } = change;
    if (!this.settled.has(key)) this.settled.set(key, { entry: this.cache.get(key), operation: this.queue.get(key) });
    return this.change(change);
  }

  /** Without those that only wait for a last look. */
  get waitingOperations(): PendingOperation[] {
    return [...this.queue.values()].filter(({ storedAt }) => !storedAt);
  }

  isNewest(operation: PendingOperation): boolean {
    return this.queue.get(operation.key) === operation;
  }

  /** The web service took a change over; for one that set a value it gave the record. */
  confirm(operation: PendingOperation, { record, needsCheck }: Answer): void {
    const { key } = operation;
    const entry = record && entryOf(record);
    if (this.isNewest(operation)) {
      this.settled.delete(key);
      const check = { ...operation, storedAt: Date.now(), retryCount: 0 };
      this.put(key, { entry, operation: needsCheck ? check : undefined });
    } else if (this.settled.has(key)) {
      this.settled.set(key, { entry });
    }
  }

  /** A change waits for a better time to be sent, and stands until then, whatever comes of later ones. */
  postpone(operation: PendingOperation): void {
    const { key, value } = operation;
    if (this.isNewest(operation)) this.settled.delete(key);
    else if (this.settled.has(key)) this.settled.set(key, { entry: unconfirmed(key, value), operation });
  }

  undo(operation: PendingOperation): void {
    const { key } = operation;
    if (!this.isNewest(operation)) return;
    const before = this.settled.get(key) ?? {};
    const changes = differences(listOf(this.cache.get(key)?.value), listOf(before.entry?.value));
    this.settled.delete(key);
    this.put(key, before);
    this.markRemoved(key, changes);
  }

  /** Takes an answer of the web service for a key that nobody has changed since `before`. */
  receive(key: string, before: PropertyCacheEntry | undefined, record?: UserPropertyRecord): void {
    if (this.cache.get(key) === before && !this.queue.has(key)) this.put(key, { entry: record && entryOf(record) });
  }

  /** Rebuilds the cache from all of the web service's properties, as they were at or after `before`. */
  rebuild(records: readonly UserPropertyRecord[], before: ReadonlyMap<string, PropertyCacheEntry>): void {
    const serverKeys = new Set(records.map(({ key }) => key));
    const lists = new Map(ARRAY_PROPERTIES.map((key) => [key, this.mergeList(key, records)]));
    const isChanged = (key: string) => this.cache.get(key) !== before.get(key);
    runInAction(() => {
      for (const record of records) {
        const { key } = record;
        if (isChanged(key)) continue;
        this.settle(record);
        const current = this.cache.get(key);
        const operation = this.queue.get(key);
        const list = lists.get(key);
        if (list) {
          // The same list as before is the same value, or every view of it would draw itself again.
          const value = arraysEqual(current?.value, list) ? current!.value : list;
          this.cache.set(key, { ...entryOf(record), value, isDirty: !arraysEqual(list, record.value) });
          // Two devices that write at the same moment can lose an item of one.
          const lost = without(list, applyChanges(listOf(record.value), changesOf(operation)));
          if (lost.length) this.enqueue({ type: 'set', key, value }, { added: lost, removed: [] });
          else if (operation?.isFallback) this.queue.delete(key);
        } else if (operation?.isFallback) {
          this.queue.delete(key);
          this.cache.set(key, entryOf(record));
        } else if (!operation && !current?.isDirty) {
          this.cache.set(key, entryOf(record));
        }
      }
      for (const [key, entry] of this.cache) {
        if (!serverKeys.has(key) && !entry.isDirty && !this.queue.has(key) && !isChanged(key)) this.cache.delete(key);
      }
    });
  }

  /** A change that is refused later must leave alone what has come from other devices since. */
  private settle(record: UserPropertyRecord): void {
    const { key } = record;
    const state = this.settled.get(key);
    if (!state) return;
    const { operation } = state;
    if (!operation) this.settled.set(key, { entry: entryOf(record) });
    else if (operation.changes) {
      const value = applyChanges(listOf(record.value), operation.changes);
      this.settled.set(key, { entry: { ...entryOf(record), value, isDirty: true }, operation });
    }
  }

  /** What a list becomes when the web service's items and this device's come together. */
  mergeList(key: string, records: readonly UserPropertyRecord[]): PropertyValue[] {
    const recordOf = (listKey: string) => records.find((record) => record.key === listKey);
    const withChanges = (listKey: string) =>
      applyChanges(listOf(recordOf(listKey)?.value), changesOf(this.queue.get(listKey)));
    // A mark that only this device still has was taken back on another.
    const marks = withChanges(REMOVED_FAVORITES);
    if (key === REMOVED_FAVORITES) return marks;
    const local = this.cache.get(key);
    return mergeArrayProperty(
      key,
      withChanges(key),
      local?.value,
      recordOf(key)?.updatedAt,
      local?.updatedAt,
      marks,
      marks,
    );
  }

  /** Brings what the signed-out user did into the account. */
  takeOver(signedOut: LocalProperties): void {
    const marks = [this, signedOut].map(({ cache }) => listOf(cache.get(REMOVED_FAVORITES)?.value));
    for (const key of new Set([...ARRAY_PROPERTIES, ...signedOut.cache.keys()])) {
      const { value, updatedAt } = signedOut.cache.get(key) ?? {};
      const own = this.cache.get(key);
      if (value === undefined) continue;
      if (ARRAY_PROPERTIES.includes(key)) {
        const merged = mergeArrayProperty(key, own?.value, value, own?.updatedAt, updatedAt, ...marks);
        if (!arraysEqual(own?.value, merged)) this.change({ type: 'set', key, value: merged });
      } else if (!own && !isVoteOfOther(key, this.accountId)) {
        this.change({ type: 'set', key, value, isFallback: true });
      }
    }
  }

  /** Offers the web service what only this device may know. */
  offerAll(): void {
    for (const [key, { value }] of this.cache) {
      if (!this.queue.has(key)) this.change({ type: 'set', key, value, isFallback: true });
    }
  }

  /** What the signed-out user goes on with. The account keeps its own. */
  copyForSignedOut(): LocalProperties {
    const copy = new LocalProperties(null);
    const isKept = ([key]: [string, unknown]) => !key.startsWith(REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX);
    copy.cache.replace([...this.cache].filter(isKept));
    copy.queue.replace([...this.queue].filter(isKept));
    return copy;
  }

  private put(key: string, { entry, operation }: State): void {
    runInAction(() => {
      if (entry) this.cache.set(key, entry);
      else this.cache.delete(key);
      if (operation) this.queue.set(key, operation);
      else this.queue.delete(key);
    });
  }

  private enqueue(change: Change, changes?: ListChanges): PendingOperation {
    const { type, key } = change;
    const waiting = this.queue.get(key);
    const seq = (this.lastSeq.get(key) ?? 0) + 1;
    this.lastSeq.set(key, seq);
    const now = Date.now();
    const operation: PendingOperation = {
      ...change,
      id: [type, key, now, Math.random()].join('_'),
      seq,
      timestamp: now,
      retryCount: 0,
      changes: changes && joinChanges(changesOf(waiting), changes),
    };
    this.queue.delete(key); // so that the new one comes last
    this.queue.set(key, operation);
    return operation;
  }

  /** A mark that comes late, after the user has changed his mind about the lake, must not say the opposite. */
  private soundMarks(marks: PropertyValue): PropertyValue[] {
    const favorites = listOf(this.cache.get(FAVORITES)?.value);
    const current = listOf(this.cache.get(REMOVED_FAVORITES)?.value);
    const { added, removed } = differences(current, listOf(marks));
    return applyChanges(current, {
      added: without(added, favorites),
      removed: removed.filter((id) => favorites.includes(id)),
    });
  }

  /** A removed favourite is marked in the same step, so that a change can't arrive by half. */
  private markRemoved(key: string, { added, removed }: ListChanges): void {
    if (key !== FAVORITES) return;
    const marks = listOf(this.cache.get(REMOVED_FAVORITES)?.value);
    const value = applyChanges(marks, { added: removed, removed: added });
    if (!arraysEqual(marks as PropertyValue, value)) this.change({ type: 'set', key: REMOVED_FAVORITES, value });
  }
}

function entryOf({ key, value, createdAt, updatedAt }: UserPropertyRecord): PropertyCacheEntry {
  return { key, value, lastSynced: Date.now(), isDirty: false, createdAt, updatedAt };
}

/** None for a deleted key. */
function unconfirmed(key: string, value?: PropertyValue): PropertyCacheEntry | undefined {
  return value === undefined ? undefined : { key, value, lastSynced: Date.now(), isDirty: true };
}

/** Changes that an older version queued only tell the whole list. */
function changesOf(operation?: PendingOperation): ListChanges {
  return operation?.changes ?? { added: listOf(operation?.value), removed: [] };
}

const byAge = (first: PendingOperation, second: PendingOperation) =>
  (first.seq ?? -1) - (second.seq ?? -1) || first.timestamp - second.timestamp;

/** The later change of a key counts. What two tabs of a browser did to a list counts together. */
function joinOperations(first: PendingOperation | undefined, second: PendingOperation): PendingOperation {
  if (!first?.changes || !second.changes) return second;
  const changes = joinChanges(first.changes, second.changes);
  return {
    ...second,
    id: `${first.id}+${second.id}`,
    value: applyChanges(listOf(second.value), changes),
    changes,
    storedAt: first.storedAt && second.storedAt,
  };
}

const isVoteOfOther = (key: string, accountId: string | null) =>
  key.startsWith(REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX) &&
  key !== REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX + accountId;

/** The signed-out user's data can belong to one object after another, so the order is one for all. */
const inStorageOrder = (work: () => Promise<void>) => oneAtATime('user-properties', work);
