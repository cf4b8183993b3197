import { hasPassed } from '@/helpers/hasPassed';
import { serviceNow } from '../api';
import {
  applyChanges,
  ARRAY_PROPERTIES,
  arraysEqual,
  differences,
  FAVORITES,
  isEmpty,
  joinChanges,
  type Lists,
  listOf,
  lostChanges,
  noChanges,
  REMOVED_FAVORITES,
  SETTLING_MS,
  timeOf,
  without,
} from './lists';
import type { PendingOperation, PropertyCacheEntry, PropertyValue, UserPropertyRecord } from './types';

export type Known = Readonly<Record<string, PropertyCacheEntry>>;

/** What the device keeps of one user's properties. What the user sees follows from it. */
export interface PropertyData {
  /** By key: what the web service last said. */
  readonly known: Known;
  /** What was done since, the oldest first. */
  readonly changes: readonly PendingOperation[];
}

/** Leads from one state to the next. It can be taken again, from what another tab of the browser has stored meanwhile. */
export type Step = (data: PropertyData) => PropertyData;

/**
 * Favourites that the web service has lost go back to it when nobody has written for so long. Before, another device may
 * still be about to say that it removed them.
 */
export const QUIET_MS = 10 * 60_000;

/** Two devices that keep taking a lake from each other must come to an end. */
const MAX_REPAIRS = 3;

export const isList = (key: string) => ARRAY_PROPERTIES.includes(key);
/** The favourites and their removal marks are one thing: a change of either is one of the favourites. */
export const unitOf = (key: string) => (isList(key) ? FAVORITES : key);

// What the user sees

export function listsOf({ known, changes }: PropertyData): Lists {
  const [favorites, marks] = ARRAY_PROPERTIES.map((key) => listOf(known[key]?.value)) as [
    Lists['marks'],
    Lists['marks'],
  ];
  const before = { favorites: without(favorites, marks), marks };
  return changes.reduce<Lists>((lists, { changes: done }) => (done ? applyChanges(lists, done) : lists), before);
}

export function valueOf(data: PropertyData, key: string): PropertyValue | undefined {
  const value = data.known[key]?.value;
  if (isList(key)) {
    const { favorites, marks } = listsOf(data);
    const list = [...(key === FAVORITES ? favorites : marks)];
    return list.length || value !== undefined ? list : undefined;
  }
  const change = data.changes.findLast((each) => each.key === key && !(each.isFallback && value !== undefined));
  return change ? change.value : value;
}

// What the user does

export type Change = Pick<PendingOperation, 'type' | 'key' | 'value' | 'isFallback' | 'changes'>;

/** A change that is still to be sent, and comes after the one with the number before. */
export function operationOf(change: Change, lastSeq = -1): PendingOperation {
  const now = Date.now();
  const id = [change.type, change.key, now, Math.random()].join('_');
  return { ...change, id, seq: lastSeq + 1, timestamp: now, retryCount: 0 };
}

export const add =
  (operation: PendingOperation): Step =>
  ({ known, changes }) => ({ known, changes: [...changes.filter(({ id }) => id !== operation.id), operation] });

export const undo =
  (operation: PendingOperation): Step =>
  ({ known, changes }) => ({ known, changes: changes.filter(({ id }) => id !== operation.id) });

export const note =
  (operation: PendingOperation, news: Partial<PendingOperation>): Step =>
  ({ known, changes }) => ({
    known,
    changes: changes.map((each) => (each.id === operation.id ? { ...each, ...news } : each)),
  });

/**
 * The change stands for the earlier ones of its key, too, until it gets to the web service. Not for those that wait for a
 * look at the lists there: what the service has taken would be sent as new, whatever another device has done since.
 */
export const postpone =
  (operation: PendingOperation): Step =>
  ({ known, changes }) => {
    const joinable = changes.filter((change) => !awaitsLook(change));
    const rest = settle(joinable, operation, (joined) => joined);
    return {
      known,
      changes: changes.flatMap((change) => (awaitsLook(change) ? change : rest.filter(({ id }) => id === change.id))),
    };
  };

const awaitsLook = ({ storedAt, wholeList }: PendingOperation) => storedAt !== undefined || wholeList !== undefined;

/** The lists as the web service should have them once it knows of a change. */
export function listsWith({ id }: PendingOperation, { known, changes }: PropertyData): Lists {
  const isQuiet = ARRAY_PROPERTIES.every((key) => serviceNow() - timeOf(known[key]?.updatedAt) > QUIET_MS);
  const sent = changes.slice(0, changes.findIndex((change) => change.id === id) + 1);
  const withoutOffers = sent.map((each) => ({ ...each, changes: each.changes && { ...each.changes, offered: [] } }));
  return listsOf({ known, changes: isQuiet ? sent : withoutOffers });
}

/** Puts what is left to do in the place of a change and of the earlier ones of its key. */
function settle(
  changes: PropertyData['changes'],
  { id, key }: PendingOperation,
  restOf: (joined: PendingOperation) => PendingOperation | PendingOperation[],
): PropertyData['changes'] {
  const place = changes.findIndex((each) => each.id === id);
  return changes.flatMap((each, index) => {
    if (index > place || each.key !== key) return each;
    if (index < place) return [];
    const earlier = changes.slice(0, place + 1).flatMap((one) => (one.key === key && one.changes) || []);
    return restOf(earlier.length ? { ...each, changes: earlier.reduce(joinChanges) } : each);
  });
}

// What the web service says

const omit = (known: Known, omitted: string): Known =>
  Object.fromEntries(Object.entries(known).filter(([key]) => key !== omitted));

const entryOf = ({ key, value, createdAt, updatedAt }: UserPropertyRecord, now: number): PropertyCacheEntry => ({
  ...{ key, value, createdAt, updatedAt },
  lastSynced: now,
  isDirty: false,
});

/** The web service took a change over, and has these records now. What it wasn't offered yet waits. */
export function confirm(operation: PendingOperation, records: readonly UserPropertyRecord[]): Step {
  const now = Date.now();
  const offer = operationOf({ type: 'set', key: operation.key });
  return (data) => {
    const before = operation.type === 'delete' ? omit(data.known, operation.key) : data.known;
    const known = { ...before, ...Object.fromEntries(records.map((record) => [record.key, entryOf(record, now)])) };
    const storedAt = Math.max(1, ...ARRAY_PROPERTIES.map((key) => timeOf(known[key]?.updatedAt)));
    const changes = settle(data.changes, operation, ({ changes: done = noChanges, ...joined }) => [
      { ...offer, changes: { ...noChanges, offered: done.offered } },
      { ...joined, changes: { ...done, offered: [] }, storedAt, lastAttempt: now, retryCount: 0 },
    ]);
    return { known, changes: changes.filter((change) => change.key !== operation.key || !isPointless(change, known)) };
  };
}

/** Takes the answer for one key, unless something was heard of it since `before`. */
export function receive(key: string, before: Known, record: UserPropertyRecord | undefined): Step {
  const now = Date.now();
  return (data) => {
    if (isHeard(key, data.known, before)) return data;
    const known = omit(data.known, key);
    return { ...data, known: record ? { ...known, [key]: entryOf(record, now) } : known };
  };
}

/** Takes over all of the web service's properties, as they were at or after `before`. */
export function refresh(records: readonly UserPropertyRecord[], before: Known): Step {
  const offer = operationOf({ type: 'set', key: FAVORITES });
  const now = Date.now();
  const [favorites, marks] = ARRAY_PROPERTIES.map((key) => records.find((record) => record.key === key));
  return (data) => {
    const isNews = (key: string) =>
      isList(key)
        ? !ARRAY_PROPERTIES.some((each) => isHeard(each, data.known, before))
        : !isHeard(key, data.known, before);
    const known = Object.fromEntries([
      ...Object.entries(data.known).filter(([key]) => !isNews(key)),
      ...records.filter(({ key }) => isNews(key)).map((record) => [record.key, entryOf(record, now)] as const),
    ]);
    if (!isNews(FAVORITES)) return { known, changes: data.changes.filter((change) => !isPointless(change, known)) };

    // Another device may have written a list that it had read long ago. What it removed on purpose is marked.
    const had = listOf(data.known[FAVORITES]?.value);
    // Without a list there, a change must not become the whole of it.
    const isWanted = favorites !== undefined || data.changes.some(({ key }) => key === FAVORITES);
    const offered = isWanted ? without(had, [...listOf(favorites?.value), ...listOf(marks?.value)]) : [];
    const changes = data.changes.flatMap(
      (change) => reviewed(completed(change, favorites, marks), favorites, marks) ?? [],
    );
    return {
      known,
      changes: [{ ...offer, changes: { ...noChanges, offered } }, ...changes].filter(
        (change) => !isPointless(change, known),
      ),
    };
  };
}

const isHeard = (key: string, known: Known, before: Known) =>
  known[key]?.lastSynced !== before[key]?.lastSynced || known[key]?.updatedAt !== before[key]?.updatedAt;

/** Whether there is nothing but favourites that only this device knows of. */
export const isOffer = ({ changes }: Pick<PendingOperation, 'changes'>) => changes !== undefined && isEmpty(changes);

/** Whether a value that only counts when the web service has none has lost its sense. */
function isPointless({ key, changes, isFallback }: PendingOperation, known: Known): boolean {
  if (!changes) return !!isFallback && key in known;
  if (!isOffer({ changes })) return false;
  const { favorites } = listsOf({ known, changes: [] });
  const marks = listOf(known[REMOVED_FAVORITES]?.value);
  return !without(changes.offered ?? [], [...favorites, ...marks]).length;
}

/** Whether it is time for the last look at a change. */
export const isDue = ({ lastAttempt = 0 }: PendingOperation): boolean => hasPassed(SETTLING_MS, lastAttempt);

/** The last look at a change of the favourites that the web service has taken over: is it still there? */
function reviewed(
  operation: PendingOperation,
  favorites: UserPropertyRecord | undefined,
  marks: UserPropertyRecord | undefined,
): PendingOperation | undefined {
  const { storedAt, repairCount = 0, changes } = operation;
  if (!storedAt || !isDue(operation)) return operation;
  const lost = lostChanges(changes!, storedAt, favorites, marks);
  if (isEmpty(lost) || repairCount === MAX_REPAIRS) return undefined;
  return { ...operation, changes: lost, storedAt: undefined, repairCount: repairCount + 1 };
}

/**
 * What an older version did by a whole list shows beside the web service's, unless that was written since. A difference
 * may also be another device's doing that this one never heard of. So it counts only where it is the only one, or where
 * marks were to be taken away.
 */
function completed(
  { wholeList, ...operation }: PendingOperation,
  favorites: UserPropertyRecord | undefined,
  marks: UserPropertyRecord | undefined,
): PendingOperation {
  if (!wholeList) return operation;
  const { changes = noChanges, timestamp } = operation;
  const there = without(listOf(favorites?.value), listOf(marks?.value));
  const { added, removed } = differences(there, listOf(changes.offered));
  const isOnly = wholeList === FAVORITES && added.length + removed.length === 1;
  // A removal writes the marks over as well, and says nothing of other lakes.
  const isStarredAgain = wholeList === REMOVED_FAVORITES && !without(changes.removed, listOf(marks?.value)).length;
  const found = {
    added: (isOnly || isStarredAgain) && timeOf(marks?.updatedAt) <= timestamp ? added : [],
    removed: isOnly && timeOf(favorites?.updatedAt) <= timestamp ? removed : [],
  };
  return { ...operation, changes: joinChanges(changes, found) };
}

export const isSame = (first: PropertyValue | undefined, second: PropertyValue | undefined) =>
  first === second || arraysEqual(first, second) || JSON.stringify(first) === JSON.stringify(second);
