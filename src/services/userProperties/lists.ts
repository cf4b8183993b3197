import type { List, ListChanges, PropertyValue, UserPropertyRecord } from './types';

export const FAVORITES = 'favorite_lake_ids';
/** Marks the lakes that were removed from the favourites, so that no other device brings them back. */
export const REMOVED_FAVORITES = 'deleted_favorite_lake_ids';
/** Lists that come together from several devices, item by item. */
export const ARRAY_PROPERTIES: readonly string[] = [FAVORITES, REMOVED_FAVORITES];

/** Two lists that were changed further apart than this are joined newest first. */
const SAME_TIME_MS = 60_000;

/**
 * The web service takes lists whole, so two devices that change one at the same moment can undo each other. By then each
 * sees what the other wrote: reading and writing take 20 seconds each at most.
 */
export const SETTLING_MS = 45_000;

const isList = (value: unknown): value is PropertyValue[] => Array.isArray(value);
export const listOf = (value: PropertyValue | undefined): List => (isList(value) ? value : []);
export const without = (list: List, others: List): PropertyValue[] => list.filter((item) => !others.includes(item));
export const union = (first: List, second: List): PropertyValue[] => [...new Set([...first, ...second])];

/** The order of the items doesn't matter. */
export function arraysEqual(a: PropertyValue | undefined, b: PropertyValue | undefined): boolean {
  return isList(a) && isList(b) && a.length === b.length && isEmpty(differences(a, b));
}

export const isEmpty = ({ added, removed }: ListChanges): boolean => !added.length && !removed.length;

export function differences(before: List, after: List): ListChanges {
  return { added: without(after, before), removed: without(before, after) };
}

export function applyChanges(list: List, { added, removed }: ListChanges): PropertyValue[] {
  return union(without(list, removed), added);
}

/** What a change of the favourites does to their removal marks. */
export const toMarks = ({ added, removed }: ListChanges): ListChanges => ({ added: removed, removed: added });

/** Both changes as one. */
export function joinChanges(first: ListChanges, second: ListChanges): ListChanges {
  return {
    added: union(without(first.added, second.removed), second.added),
    removed: union(without(first.removed, second.added), second.removed),
  };
}

/**
 * Which changes of the favourites another device undid without meaning to, by writing a list that it had read before
 * they arrived, at `storedAt`. Who means it changes both lists, and later.
 */
export function lostChanges(
  { added, removed }: ListChanges,
  storedAt: number,
  favorites: UserPropertyRecord | undefined,
  marks: UserPropertyRecord | undefined,
): ListChanges {
  const isLater = [favorites, marks].every((record) => timeOf(record?.updatedAt) - storedAt > SETTLING_MS);
  const isLost = (lake: PropertyValue, isFavorite: boolean) => {
    const isListed = listOf(favorites?.value).includes(lake) === isFavorite;
    const isMarked = listOf(marks?.value).includes(lake) === !isFavorite;
    const isTakenBack = isLater && !isListed && !isMarked;
    return !(isListed && isMarked) && !isTakenBack;
  };
  return {
    added: added.filter((lake) => isLost(lake, true)),
    removed: removed.filter((lake) => isLost(lake, false)),
  };
}

export const timeOf = (text: string | undefined): number => (text && Date.parse(text)) || 0;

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
  const isLocalNewer = timeOf(localUpdatedAt) - timeOf(serverUpdatedAt) > SAME_TIME_MS;
  return without(isLocalNewer ? union(local, server) : union(server, local), [...serverMarks, ...localMarks]);
}
