/*
 * Turns the two stored texts, cache and queue, into the `known` and `changes` that the steps work
 * on. Clean entries and queued changes pass through. Dirty entries and lists that were queued
 * whole are recast as changes, or give up what a queued change will add again.
 */
import { parseStored } from '@/platform/stored';
import { FAVORITES, listOf, noChanges, REMOVED_FAVORITES, without } from './lists';
import { isList, type PropertyData } from './steps';
import type { PendingOperation, PropertyCacheEntry } from './types';

/**
 * Reads what is stored. Older versions kept the values there as the user saw them, marked as dirty until the web service
 * had confirmed them, and of a change of the favourites the whole list. Some of them gave changes up early.
 */
export function restore(cache: string | null, queue: string | null): PropertyData {
  const entries = Object.values(parse<Record<string, PropertyCacheEntry>>(cache, {}, 'cache') ?? {}).filter(hasKey);
  const operations = (parse<PendingOperation[]>(queue, [], 'pending queue') ?? []).filter(hasKey).sort(byAge);
  const changes = operations.filter(({ key, changes: done }) => done || !isList(key));
  const added = changes.flatMap(({ changes: done }) => done?.added ?? []);
  const removed = changes.flatMap(({ changes: done }) => done?.removed ?? []);
  const isFavoritesChanged = changes.some(({ key }) => key === FAVORITES);

  const dirty = entries.filter(({ isDirty }) => isDirty);
  const known = entries.filter(({ isDirty }) => !isDirty);
  for (const entry of dirty) {
    const { key, value, lastSynced } = entry;
    const operation = { id: `dirty_${key}`, type: 'set', key, timestamp: lastSynced, retryCount: 0 } as const;
    // Dirty entries don't get into `known`, so without a queued change of its key the value would
    // be lost here.
    if (!isList(key) && !changes.some((change) => change.key === key)) {
      changes.push({ ...operation, value, isGivenUp: true });
    }
    if (isList(key) && isFavoritesChanged) {
      // `listsOf` applies the queued changes on top of this list, so they are taken out of it
      // first. If A and B are stored and the addition of B is queued, A alone is known.
      known.push({ ...entry, isDirty: false, value: without(listOf(value), key === FAVORITES ? added : removed) });
    }
  }

  const [favorites, marks] = [FAVORITES, REMOVED_FAVORITES].map(
    (key) =>
      operations.findLast((operation) => operation.key === key && !operation.changes) ??
      dirty.find((entry) => entry.key === key),
  );
  if (!isFavoritesChanged && (favorites || marks)) {
    const listed = listOf((favorites ?? entries.find(({ key }) => key === FAVORITES))?.value);
    // An operation on the marks wins even over a later one on the favourites. With neither queued,
    // `wholeList` stays undefined and `completed` leaves the change as it is.
    const queued =
      operations.findLast(({ key }) => key === REMOVED_FAVORITES) ?? operations.findLast(({ key }) => isList(key));
    changes.unshift({
      ...{ id: `dirty_${FAVORITES}`, type: 'set', key: FAVORITES, retryCount: 0 },
      ...{ wholeList: queued?.key, timestamp: queued?.timestamp ?? 0 },
      changes: { ...noChanges, removed: without(listOf(marks?.value), listed), offered: listed },
    });
  }
  return { known: Object.fromEntries(known.map((entry) => [entry.key, entry])), changes };
}

/**
 * Null lets the caller go on with an empty cache or queue, so damage to one text doesn't cost the
 * other.
 */
function parse<Value>(text: string | null, sample: Partial<Value>, what: string): Value | null {
  try {
    return parseStored(text, sample);
  } catch (error) {
    console.error(`[ApplicationUserPropertiesService] Failed to load ${what}:`, error);
    return null;
  }
}

/** What was damaged may hold anything. */
const hasKey = (stored: { key?: unknown } | null) => typeof stored?.key === 'string';

/**
 * Operations without a number count as -1 and come before number 0. Among equals the timestamp
 * decides.
 */
const byAge = (first: PendingOperation, second: PendingOperation) =>
  (first.seq ?? -1) - (second.seq ?? -1) || first.timestamp - second.timestamp;
