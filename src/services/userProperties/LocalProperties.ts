import { observable, runInAction } from 'mobx';
import { takeTurns } from '@/helpers/takeTurns';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { oneAtATime } from '@/platform/oneAtATime';
import { serviceNow } from '../api';
import {
  applyChanges,
  ARRAY_PROPERTIES,
  arraysEqual,
  differences,
  FAVORITES,
  isEmpty,
  joinChanges,
  listOf,
  lostChanges,
  mergeArrayProperty,
  REMOVED_FAVORITES,
  SETTLING_MS,
  timeOf,
  toMarks,
  union,
  without,
} from './lists';
import type {
  List,
  ListChanges,
  PendingOperation,
  PropertyCacheEntry,
  PropertyValue,
  UserPropertyRecord,
} from './types';

const loadFailure = (what: string) => `[ApplicationUserPropertiesService] Failed to load ${what}:`;
const saveFailure = (what: string) => `[ApplicationUserPropertiesService] Failed to save ${what}:`;

/** Followed by the id of the account that voted. */
export const REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX = 'requested_unavailable_feature_votes:';

/**
 * Favourites that the web service has lost go back to it when nobody has written for so long. Before, another device may
 * still be about to say that it removed them.
 */
const QUIET_MS = 10 * 60_000;

/** Two devices that keep taking a lake from each other must come to an end. */
const MAX_REPAIRS = 3;

const noChanges: ListChanges = { added: [], removed: [] };

type Change = Pick<PendingOperation, 'type' | 'key' | 'value' | 'isFallback'>;

/** The favourites and their removal marks are one thing: a change of either waits as one of the favourites. */
const isList = (key: string) => ARRAY_PROPERTIES.includes(key);
const unitOf = (key: string) => (isList(key) ? FAVORITES : key);

/** What the web service says to a change: what it has now, and whether it had anything to delete. */
export interface Answer {
  records: readonly UserPropertyRecord[];
  wasFound: boolean;
}

/**
 * One user's properties on this device: an account's, or without an account those of the signed-out user. Work that
 * began for one user keeps this object, so that nothing of it reaches the next.
 *
 * The user sees what the web service had when it was last heard of, with the waiting changes on top. So a change that is
 * refused takes nothing else with it.
 */
export class LocalProperties {
  /** By key: what the web service had, or wouldn't take. */
  readonly known = observable.map<string, PropertyCacheEntry>({}, { deep: false });
  /** By key: a new change takes the place of the one that waits. One of the favourites carries what that one did. */
  readonly queue = observable.map<string, PendingOperation>({}, { deep: false });
  /** By key: what waits again when the changes that are on their way are refused. */
  private readonly settled = new Map<string, PendingOperation | undefined>();
  /** The requests for one key go out one after another. */
  readonly inTurn = takeTurns();
  private readonly lastSeq = new Map<string, number>();
  /** The ids of the stored changes that are this tab's to keep or remove. */
  private readonly ownOperations = new Set<string>();
  private nextWrite: Promise<void> | null = null;

  constructor(readonly accountId: string | null) {}

  static async load(accountId: string | null): Promise<LocalProperties> {
    const local = new LocalProperties(accountId);
    const [entries, operations] = await Promise.all([
      readJson<Record<string, PropertyCacheEntry>>(local.cacheKey, {}, loadFailure('cache')),
      readJson<PendingOperation[]>(local.queueKey, [], loadFailure('pending queue')),
    ]);
    runInAction(() => {
      local.known.replace(entries ?? {});
      for (const operation of (operations ?? []).sort(byAge).map(asFavorites)) {
        const { id, key, seq = -1 } = operation;
        local.ownOperations.add(id);
        local.queue.set(key, joinOperations(local.queue.get(key), operation));
        local.lastSeq.set(key, seq);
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

  // What the user sees

  get(key: string): PropertyCacheEntry | undefined {
    const known = this.known.get(key);
    const operation = this.queue.get(unitOf(key));
    if (!operation) return known;
    const entry = { lastSynced: operation.timestamp, ...known, key, isDirty: !operation.storedAt };
    if (!isList(key)) return operation.type === 'set' ? { ...entry, value: operation.value! } : undefined;
    const list = listOf(known?.value);
    const changes = changesOf(operation);
    const value = applyChanges(list, key === FAVORITES ? changes : toMarks(changes));
    // The same list as before is the same value, or every view of it would draw itself again.
    return { ...entry, value: known && arraysEqual(known.value, value) ? known.value : value };
  }

  get entries(): PropertyCacheEntry[] {
    return [...new Set([...this.known.keys(), ...this.queue.keys()])].flatMap((key) => this.get(key) ?? []);
  }

  // On the device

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
      const cache = Object.fromEntries(this.entries.map((entry) => [entry.key, entry]));
      await writeJson(this.cacheKey, cache, saveFailure('cache'));
    });
    return this.nextWrite;
  }

  async clear(): Promise<void> {
    runInAction(() => {
      this.known.clear();
      this.queue.clear();
    });
    await inStorageOrder(() => keyValue.remove([this.cacheKey, this.queueKey]));
  }

  // Changes

  /** Takes a change over at once and gives what has to be sent. */
  change(change: Change): PendingOperation {
    if (!isList(change.key)) return this.enqueue(change);
    const { key, value } = change;
    const favorites = listOf(this.get(FAVORITES)?.value);
    const changes = differences(listOf(this.get(key)?.value), listOf(value));
    // A mark that comes late, after the user has changed his mind about the lake, must not say the opposite.
    return this.changeFavorites(
      key === FAVORITES ? changes : { added: [], removed: without(changes.added, favorites) },
    );
  }

  /** Like `change`, for one that can still be undone. */
  tryChange(change: Change): PendingOperation {
    const key = unitOf(change.key);
    if (!this.settled.has(key)) this.settled.set(key, this.queue.get(key));
    return this.change(change);
  }

  /** Without those that only wait for a last look. */
  get waitingOperations(): PendingOperation[] {
    return [...this.queue.values()].filter(({ storedAt }) => !storedAt);
  }

  isNewest(operation: PendingOperation): boolean {
    return this.queue.get(operation.key) === operation;
  }

  /** The web service took a change over. */
  confirm(operation: PendingOperation, { records }: Answer): void {
    const { key, changes } = operation;
    const storedAt = Math.max(...records.map(({ updatedAt }) => Date.parse(updatedAt) || 1));
    const isSettled = !changes || isEmpty(changes);
    const rest = isSettled ? undefined : { ...operation, storedAt, lastAttempt: Date.now(), retryCount: 0 };
    runInAction(() => {
      if (!records.some((record) => record.key === key)) this.known.delete(key);
      const marks = records.find((record) => record.key === REMOVED_FAVORITES);
      for (const record of records) this.take(record, marks);
      if (this.isNewest(operation)) this.wait(key, rest);
      else if (this.settled.has(key)) this.settled.set(key, rest);
    });
  }

  /** A change waits for a better time to be sent, and stands until then, whatever comes of later ones. */
  postpone(operation: PendingOperation): void {
    const { key } = operation;
    if (this.isNewest(operation)) this.settled.delete(key);
    else if (this.settled.has(key)) this.settled.set(key, operation);
  }

  undo(operation: PendingOperation): void {
    const { key } = operation;
    if (this.isNewest(operation)) runInAction(() => this.wait(key, this.settled.get(key)));
  }

  /** The web service won't have it: the value stays on this device. */
  giveUp({ key }: PendingOperation): void {
    runInAction(() => {
      for (const each of key === FAVORITES ? ARRAY_PROPERTIES : [key]) {
        const entry = this.get(each);
        if (entry) this.known.set(each, { ...entry, isDirty: true });
        else this.known.delete(each);
      }
      this.wait(key, undefined);
    });
  }

  // From the web service

  /** Takes an answer for a key of which nothing has been heard since `before`. */
  receive(key: string, before: PropertyCacheEntry | undefined, record?: UserPropertyRecord): void {
    if (this.known.get(key) !== before) return;
    runInAction(() => {
      if (record) this.take(record, undefined);
      else this.known.delete(key);
    });
  }

  /** Takes over all of the web service's properties, as they were at or after `before`. */
  rebuild(records: readonly UserPropertyRecord[], before: ReadonlyMap<string, PropertyCacheEntry>): void {
    const isUnheard = (key: string) => this.known.get(key) === before.get(key);
    const [favorites, marks] = ARRAY_PROPERTIES.map((key) => records.find((record) => record.key === key));
    runInAction(() => {
      if (isUnheard(FAVORITES) && isUnheard(REMOVED_FAVORITES)) this.review(favorites, marks);
      for (const record of records) {
        const { key } = record;
        if (!isUnheard(key)) continue;
        // What the web service wouldn't take stays.
        const isOwn = this.known.get(key)?.isDirty && !this.queue.has(key) && !isList(key);
        if (!isOwn) this.take(record, marks);
        if (this.queue.get(key)?.isFallback && !this.known.get(key)?.isDirty) this.queue.delete(key);
      }
      const isElsewhere = new Set(records.map(({ key }) => key));
      for (const [key, { isDirty }] of this.known) {
        const isWaiting = this.queue.has(unitOf(key));
        if (!isElsewhere.has(key) && !isDirty && !isWaiting && isUnheard(key)) this.known.delete(key);
      }
    });
  }

  /** What the favourites and their marks become when the web service's and a change come together. */
  mergeFavorites(operation: PendingOperation, records: readonly UserPropertyRecord[]): Record<string, PropertyValue[]> {
    const known = ARRAY_PROPERTIES.map((key) => records.find((record) => record.key === key) ?? this.known.get(key));
    const [favorites, marks] = known.map((entry) => listOf(entry?.value)) as [List, List];
    const isQuiet = known.every((entry) => serviceNow() - timeOf(entry?.updatedAt) > QUIET_MS);
    const lost = isQuiet ? listOf(this.known.get(FAVORITES)?.value) : [];
    const changes = changesOf(operation);
    return {
      [FAVORITES]: applyChanges(union(favorites, lost), changes),
      [REMOVED_FAVORITES]: applyChanges(marks, toMarks(changes)),
    };
  }

  // Another user

  /** Brings what the signed-out user did into the account. */
  takeOver(signedOut: LocalProperties): void {
    for (const operation of signedOut.queue.values()) {
      const { type, key, value } = operation;
      if (key === FAVORITES) this.changeFavorites(changesOf(operation));
      else if (type === 'set' && !this.get(key) && !isVoteOfOther(key, this.accountId)) {
        this.enqueue({ type, key, value, isFallback: true });
      }
    }
  }

  /** Offers the web service what only this device may know. */
  offerAll(): void {
    for (const { key, value } of this.entries) {
      if (this.queue.has(key) || key === REMOVED_FAVORITES) continue;
      this.enqueue({ type: 'set', key, value, isFallback: true }, key === FAVORITES ? noChanges : undefined);
    }
  }

  /** What the signed-out user goes on seeing. It stays the account's own. */
  copyForSignedOut(): LocalProperties {
    const copy = new LocalProperties(null);
    const kept = this.entries.filter(({ key }) => !key.startsWith(REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX));
    runInAction(() => copy.known.replace(kept.map((entry) => [entry.key, entry])));
    return copy;
  }

  private changeFavorites(changes: ListChanges): PendingOperation {
    const value = applyChanges(listOf(this.get(FAVORITES)?.value), changes);
    const joined = joinChanges(changesOf(this.queue.get(FAVORITES)), changes);
    return this.enqueue({ type: 'set', key: FAVORITES, value }, joined);
  }

  private enqueue(change: Change, changes?: ListChanges): PendingOperation {
    const { type, key } = change;
    const seq = (this.lastSeq.get(key) ?? 0) + 1;
    this.lastSeq.set(key, seq);
    const now = Date.now();
    const id = [type, key, now, Math.random()].join('_');
    const operation: PendingOperation = { ...change, id, seq, timestamp: now, retryCount: 0, changes };
    runInAction(() => {
      this.queue.delete(key); // so that the new one comes last
      this.queue.set(key, operation);
    });
    return operation;
  }

  private take(record: UserPropertyRecord, marks: UserPropertyRecord | undefined): void {
    const { key } = record;
    const known = this.known.get(key);
    const entry = { key, lastSynced: Date.now(), createdAt: record.createdAt, updatedAt: record.updatedAt };
    const value = key === FAVORITES ? joinFavorites(record, known, listOf(marks?.value)) : record.value;
    this.known.set(key, {
      ...entry,
      // The same list as before is the same value, or every view of it would draw itself again.
      value: known && arraysEqual(known.value, value) ? known.value : value,
      // Favourites that the web service has lost
      isDirty: key === FAVORITES && without(listOf(value), listOf(record.value)).length > 0,
    });
  }

  /** What is left to do for a key. */
  private wait(key: string, operation: PendingOperation | undefined): void {
    this.settled.delete(key);
    if (operation) this.queue.set(key, operation);
    else this.queue.delete(key);
  }

  /** The last look at a change of the favourites that the web service has taken over: is it still there? */
  private review(favorites: UserPropertyRecord | undefined, marks: UserPropertyRecord | undefined): void {
    const operation = this.queue.get(FAVORITES);
    if (!operation?.storedAt || !isDue(operation)) return;
    const { storedAt, repairCount = 0 } = operation;
    const changes = lostChanges(changesOf(operation), storedAt, favorites, marks);
    const isOver = isEmpty(changes) || repairCount === MAX_REPAIRS;
    this.wait(
      FAVORITES,
      isOver ? undefined : { ...operation, changes, storedAt: undefined, repairCount: repairCount + 1 },
    );
  }
}

/** Whether it is time for the last look at a change. The device's date may have been set back since. */
export const isDue = ({ lastAttempt = 0 }: PendingOperation): boolean =>
  Math.abs(Date.now() - lastAttempt) >= SETTLING_MS;

const joinFavorites = (
  { key, value, updatedAt }: UserPropertyRecord,
  known: PropertyCacheEntry | undefined,
  marks: List,
) => mergeArrayProperty(key, value, known?.value, updatedAt, known?.updatedAt, marks, marks);

/** Older versions queued the removal marks for themselves. */
const asFavorites = (operation: PendingOperation): PendingOperation =>
  operation.key === REMOVED_FAVORITES
    ? { ...operation, key: FAVORITES, changes: { added: [], removed: listOf(operation.value) } }
    : operation;

/** Changes that an older version queued only tell the whole list. */
function changesOf(operation?: PendingOperation): ListChanges {
  return operation?.changes ?? { added: listOf(operation?.value), removed: [] };
}

const byAge = (first: PendingOperation, second: PendingOperation) =>
  (first.seq ?? -1) - (second.seq ?? -1) || first.timestamp - second.timestamp;

/** The later change of a key counts. What two tabs of a browser did to the favourites counts together. */
function joinOperations(first: PendingOperation | undefined, second: PendingOperation): PendingOperation {
  if (!first || second.key !== FAVORITES) return second;
  return {
    ...second,
    id: `${first.id}+${second.id}`,
    changes: joinChanges(changesOf(first), changesOf(second)),
    storedAt: first.storedAt && second.storedAt,
  };
}

const isVoteOfOther = (key: string, accountId: string | null) =>
  key.startsWith(REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX) &&
  key !== REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX + accountId;

/** The signed-out user's data can belong to one object after another, so the order is one for all. */
const inStorageOrder = (work: () => Promise<void>) => oneAtATime('user-properties', work);
