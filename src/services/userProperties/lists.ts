import type { PropertyValue } from './types';

export const FAVORITES = 'favorite_lake_ids';
/** Marks the lakes that were removed from the favourites, so that no other device brings them back. */
export const REMOVED_FAVORITES = 'deleted_favorite_lake_ids';
/** Lists that come together from several devices, item by item. */
export const ARRAY_PROPERTIES: readonly string[] = [FAVORITES, REMOVED_FAVORITES];

/** Two lists that were changed further apart than this are joined newest first. */
const SAME_TIME_MS = 60_000;

export type List = readonly PropertyValue[];

/** What was done to a list. Doing it twice is the same as doing it once. */
export interface ListChanges {
  added: List;
  removed: List;
}

const isList = (value: unknown): value is PropertyValue[] => Array.isArray(value);
export const listOf = (value: PropertyValue | undefined): List => (isList(value) ? value : []);
export const without = (list: List, others: List): PropertyValue[] => list.filter((item) => !others.includes(item));
const union = (first: List, second: List): PropertyValue[] => [...new Set([...first, ...second])];

/** The order of the items doesn't matter. */
export function arraysEqual(a: PropertyValue | undefined, b: PropertyValue | undefined): boolean {
  if (!isList(a) || !isList(b) || a.length !== b.length) return false;
  const { added, removed } = differences(a, b);
  return !added.length && !removed.length;
}

export function differences(before: List, after: List): ListChanges {
  return { added: without(after, before), removed: without(before, after) };
}

export function applyChanges(list: List, { added, removed }: ListChanges): PropertyValue[] {
  return union(without(list, removed), added);
}

/** Both changes as one. */
export function joinChanges(first: ListChanges, second: ListChanges): ListChanges {
  return {
    added: union(without(first.added, second.removed), second.added),
    removed: union(without(first.removed, second.added), second.removed),
  };
}

/** Joins the web service's list with the device's. Removal marks only concern the favourites. */
export function mergeArrayProperty(
  key: string,
  server: PropertyValue | undefined,
  local: PropertyValue | undefined,
  serverUpdatedAt?: string,
  localUpdatedAt?: string,
  serverMarks: List = [],
  localMarks: List = [],
): PropertyValue[] {
  const isFavorites = key === FAVORITES;
  if (!isList(server)) return without(listOf(local), isFavorites ? serverMarks : []);
  if (!isList(local)) return without(server, isFavorites ? localMarks : []);
  if (!isFavorites) return union(server, local);
  const [serverTime, localTime] = [serverUpdatedAt, localUpdatedAt].map((time) => (time ? Date.parse(time) : 0));
  const isLocalNewer = localTime! - serverTime! > SAME_TIME_MS;
  return without(isLocalNewer ? union(local, server) : union(server, local), [...serverMarks, ...localMarks]);
}
