import type { List, ListChanges, PropertyValue, UserPropertyRecord } from './types';

export const FAVORITES = 'favorite_lake_ids';
/** Marks the lakes that were removed from the favourites, so that no other device brings them back. */
export const REMOVED_FAVORITES = 'deleted_favorite_lake_ids';
/** They come together from several devices, lake by lake. */
export const ARRAY_PROPERTIES: readonly string[] = [FAVORITES, REMOVED_FAVORITES];

/**
 * The web service takes lists whole, so two devices that change one at the same moment can undo each other. By then each
 * sees what the other wrote: reading and writing take 20 seconds each at most.
 */
export const SETTLING_MS = 45_000;

/** The favourites and their removal marks. */
export interface Lists {
  favorites: List;
  marks: List;
}

export const noChanges: ListChanges = { added: [], removed: [] };

const isList = (value: unknown): value is PropertyValue[] => Array.isArray(value);
export const listOf = (value: unknown): List => (isList(value) ? value : []);
export const without = (list: List, others: List): PropertyValue[] => list.filter((item) => !others.includes(item));
export const union = (first: List, second: List): PropertyValue[] => [...new Set([...first, ...second])];

/** The order of the items doesn't matter. */
export function arraysEqual(a: unknown, b: unknown): boolean {
  return isList(a) && isList(b) && a.length === b.length && isEmpty(differences(a, b));
}

export const isEmpty = ({ added, removed }: ListChanges): boolean => !added.length && !removed.length;

export function differences(before: List, after: List): ListChanges {
  return { added: without(after, before), removed: without(before, after) };
}

export function applyChanges({ favorites, marks }: Lists, { added, removed, offered = [] }: ListChanges): Lists {
  const stars = union(favorites, without(offered, marks));
  return { favorites: union(without(stars, removed), added), marks: union(without(marks, added), removed) };
}

/** Both changes as one. */
export function joinChanges(first: ListChanges, second: ListChanges): ListChanges {
  return {
    added: union(without(first.added, second.removed), second.added),
    removed: union(without(first.removed, second.added), second.removed),
    offered: union(without(first.offered ?? [], second.removed), second.offered ?? []),
  };
}

/**
 * Which changes of the favourites another device undid without meaning to, by writing a list that it had read before
 * they arrived, at `storedAt`. Who means it changes both lists, and later. Where the device had no signal until both had
 * changed for other reasons, the two can't be told apart: the lists stay as they are.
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
