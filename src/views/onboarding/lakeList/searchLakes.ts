import type { Lake } from '@/lakes/Lake';
import type { Position } from '@/platform/geolocation';
import { getDistanceFromLatLonInMiles } from '@/helpers/geo';
import { LakeListSectionType, type LakeListEntry } from './LakeListEntry';

// From the catalogue, the user's choices and the device's position to the rows of a lake list.

/** Whole miles from the device, by lake id. */
export type Distances = ReadonlyMap<number, number>;

const CLOSEST_MATCHES = 3;
/** They are part of most names. */
const ignoredWords = new Set(['', 'lake', 'reservoir']);

/** By character codes, so that every capital letter comes before every small one. */
const compare = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);

export const sortLakes = (lakes: readonly Lake[]) =>
  [...lakes].sort((a, b) => compare(a.state, b.state) || compare(a.name, b.name));

export const measureLakes = (lakes: readonly Lake[], [longitude, latitude]: Position): Distances =>
  new Map(
    lakes.map(({ id, location }) => [
      id,
      Math.round(getDistanceFromLatLonInMiles(location.latitude, location.longitude, latitude, longitude)),
    ]),
  );

/** Equally distant lakes keep their order. */
export const nearestFirst = (lakes: readonly Lake[], distances: Distances) =>
  [...lakes].sort((a, b) => distances.get(a.id)! - distances.get(b.id)!);

/** The first row of a section carries its heading. */
export const sectionOf = (
  section: LakeListSectionType,
  lakes: readonly Lake[],
  favoriteIds: ReadonlySet<number>,
  distances?: Distances | null,
): LakeListEntry[] =>
  lakes.map((lake, index) => ({
    lake,
    section,
    isSectionStart: index === 0,
    isFavorite: favoriteIds.has(lake.id),
    distance: distances?.get(lake.id),
  }));

const clean = (text: string) => text.toLowerCase().replace(/[^a-z0-9 -]/g, '');

/** What to look for. Without a word there is no search. */
export const searchWordsOf = (text: string) =>
  clean(text)
    .split(' ')
    .filter((word) => !ignoredWords.has(word));

/** The rows whose lake's state or name holds every word, with a heading for each state. */
export function filterLakes(entries: readonly LakeListEntry[], words: readonly string[]): LakeListEntry[] {
  const isMatch = ({ lake }: LakeListEntry) => {
    const state = (lake?.state ?? '').toLowerCase();
    const name = clean(lake?.name ?? '');
    return words.every((word) => state.includes(word) || name.includes(word));
  };
  const matches = words.length ? entries.filter(isMatch) : entries;
  return matches.map((entry, index) => ({
    ...entry,
    isSectionStart: index === 0 || entry.lake?.state !== matches[index - 1]?.lake?.state,
  }));
}

/** Of the lakes that a search has found, those nearest to the device. None while nobody knows where that is. */
export const closestMatches = (matches: readonly LakeListEntry[]): LakeListEntry[] =>
  matches
    .filter(({ distance }) => distance !== undefined)
    .sort((a, b) => a.distance! - b.distance!)
    .slice(0, CLOSEST_MATCHES)
    .map((entry, index) => ({ ...entry, section: LakeListSectionType.ClosestToMe, isSectionStart: index === 0 }));
