import { makeObservable, observable, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { oneAtATime } from '@/platform/oneAtATime';
import { otherTabs } from '@/platform/otherTabs';
import { StorageKey } from '@/platform/StorageKey';
import { ARRAY_PROPERTIES, differences, FAVORITES, listOf, noChanges, without } from './lists';
import { restore } from './restore';
import {
  add,
  type Change,
  isList,
  isOffer,
  isSame,
  listsOf,
  note,
  operationOf,
  type PropertyData,
  type Step,
  unitOf,
  valueOf,
} from './steps';
import type { PendingOperation, PropertyValue } from './types';

/** Followed by the id of the account that voted. */
export const REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX = 'requested_unavailable_feature_votes:';
const isVote = (key: string) => key.startsWith(REQUESTED_UNAVAILABLE_FEATURE_VOTES_PREFIX);

const nothing: PropertyData = { known: {}, changes: [] };

/**
 * One user's properties on this device: an account's, or without an account those of the signed-out user. Work that
 * began for one user keeps this object, so that nothing of it reaches the next.
 *
 * The device keeps what the web service last said and what was done since. All tabs of a browser share that: each takes
 * its steps from what is stored.
 */
export class LocalProperties {
  /** What the user sees, by key. */
  readonly shown = observable.map<string, PropertyValue>({}, { deep: false });
  data = nothing;
  /** Of the signed-out user only older versions kept more than the changes. */
  isOfOlderVersion = false;
  /** The steps that the storage has yet to take. */
  private untaken: Step[] = [];
  private nextSave: Promise<void> | null = null;
  private isCleared = false;

  /** The signed-out user goes on seeing what the last account did. */
  constructor(
    readonly accountId: string | null,
    private readonly lastAccount?: LocalProperties,
  ) {
    makeObservable(this, { data: observable.ref });
    this.show(nothing);
  }

  static async load(accountId: string | null, lastAccount?: LocalProperties): Promise<LocalProperties> {
    const local = new LocalProperties(accountId, lastAccount);
    await local.save();
    return local;
  }

  private get keys() {
    const prefix = `${StorageKey.userProperties}${this.accountId ?? 'anonymous'}`;
    return { cache: `${prefix}:cache`, queue: `${prefix}:pendingQueue` };
  }

  /** Stores what is new here, and shows what other tabs have stored. Never rejects. */
  save(): Promise<void> {
    this.nextSave ??= inStorageOrder(async () => {
      this.nextSave = null;
      if (this.isCleared) return;
      const steps = [...this.untaken];
      const { cache, queue } = this.keys;
      try {
        const [cacheText, queueText] = [await keyValue.get(cache), await keyValue.get(queue)];
        this.isOfOlderVersion = this.accountId === null && cacheText !== null;
        const stored = restore(cacheText, queueText);
        const data = steps.reduce((before, step) => step(before), stored);
        if (steps.length) {
          // The changes come first: a value that the web service has can be asked for again.
          await keyValue.set(queue, JSON.stringify(data.changes));
          if (this.accountId !== null) await keyValue.set(cache, JSON.stringify(data.known));
          otherTabs.notify();
        }
        this.untaken.splice(0, steps.length);
        this.show(this.untaken.reduce((before, step) => step(before), data));
      } catch (error) {
        console.error('[ApplicationUserPropertiesService] Failed to save the properties:', error);
      }
    });
    return this.nextSave;
  }

  /** Leaves nothing on the device, whatever is still to come. */
  async clear(): Promise<void> {
    this.isCleared = true;
    this.show(nothing);
    await inStorageOrder(() => keyValue.remove(Object.values(this.keys)));
    otherTabs.notify();
  }

  /** What it changes shows at once. */
  take(step: Step): void {
    this.untaken.push(step);
    this.show(step(this.data));
    void this.save();
  }

  private show(data: PropertyData): void {
    runInAction(() => {
      this.data = data;
      const { visible } = this;
      const changed = data.changes.flatMap(({ key }) => (isList(key) ? ARRAY_PROPERTIES : key));
      const keys = [...Object.keys(visible.known), ...changed, ...this.shown.keys()];
      for (const key of new Set(keys)) {
        const value = valueOf(visible, key);
        if (value === undefined) this.shown.delete(key);
        // The same list as before is the same value, or every view of it would draw itself again.
        else if (!isSame(value, this.shown.get(key))) this.shown.set(key, value);
      }
    });
  }

  private get visible(): PropertyData {
    const { data, lastAccount } = this;
    if (!lastAccount) return data;
    const entries = [...lastAccount.shown].filter(([key]) => !isVote(key));
    const known = Object.fromEntries(
      entries.map(([key, value]) => [key, { key, value, lastSynced: 0, isDirty: false }] as const),
    );
    return { ...data, known: { ...known, ...data.known } };
  }

  // Changes

  /** The newest change of a key that is still to be sent or looked after. */
  newest(key: string): PendingOperation | undefined {
    return this.data.changes.findLast((change) => change.key === unitOf(key));
  }

  /** Whether the web service has yet to hear of a key's value. */
  isAhead(key: string): boolean {
    const change = this.newest(key);
    return change !== undefined && !change.storedAt && !isOffer(change);
  }

  /** The newest change of each key that the web service has yet to hear of. */
  get waitingOperations(): PendingOperation[] {
    const newest = new Map(this.data.changes.map((change) => [change.key, change]));
    return [...newest.values()].filter(({ storedAt, isGivenUp }) => !storedAt && !isGivenUp);
  }

  has({ id }: PendingOperation): boolean {
    return this.data.changes.some((change) => change.id === id);
  }

  /** Takes a change over at once, and gives what has to be sent. */
  change(change: Change): PendingOperation {
    const { key, value } = change;
    if (!isList(key)) return this.add(change);
    const { favorites, marks } = listsOf(this.visible);
    // A mark that comes late, after the user has changed his mind about the lake, must not say the opposite.
    const changes =
      key === FAVORITES
        ? differences(favorites, listOf(value))
        : { added: [], removed: without(listOf(value), [...marks, ...favorites]) };
    return this.add({ type: 'set', key: FAVORITES, value, changes });
  }

  private add(change: Change): PendingOperation {
    const operation = operationOf(change, this.newest(change.key)?.seq);
    this.take(add(operation));
    return operation;
  }

  // Another user

  /** Brings what the signed-out user did into the account. */
  takeOver(signedOut: LocalProperties): void {
    for (const change of signedOut.data.changes) {
      const { type, key, value, changes } = change;
      const isWanted = type === 'set' && !this.shown.has(key) && (!isVote(key) || key.endsWith(`:${this.accountId}`));
      if (changes) this.add({ type, key, value, changes });
      else if (isWanted) this.add({ type, key, value, isFallback: true });
    }
  }

  /** Offers the web service what only this device may know. */
  offerAll(): void {
    for (const change of this.data.changes) {
      if (change.isGivenUp) this.take(note(change, { isGivenUp: false, isFallback: true, refusalCount: 0 }));
    }
    for (const { key, value } of Object.values(this.data.known)) {
      if (key === FAVORITES) this.add({ type: 'set', key, value, changes: { ...noChanges, offered: listOf(value) } });
      else if (!isList(key) && !this.newest(key)) this.add({ type: 'set', key, value, isFallback: true });
    }
  }
}

/** The signed-out user's data can belong to one object after another, so the order is one for all. */
const inStorageOrder = (work: () => Promise<void>) => oneAtATime('user-properties', work);
