import type { Lake } from '@/lakes/Lake';
import type { ValueOf } from '@/types';

/** The sections of every list of lakes. */
export const LakeListSectionType = {
  SelectedLake: 0,
  Favorites: 1,
  RecentLakes: 2,
  ClosestToMe: 3,
  State: 4,
  PickOnMap: 5,
  LakeNotFound: 6,
} as const;
export type LakeListSectionType = ValueOf<typeof LakeListSectionType>;

/** One row of a list of lakes. A lake may have a row in several sections. */
export interface LakeListEntry {
  /** Rows without a lake offer something else: the map, the device's position, a lake of one's own. */
  lake?: Lake;
  section: LakeListSectionType;
  /** The section's heading stands above this row. */
  isSectionStart: boolean;
  isFavorite?: boolean;
  /** Whole miles from the device. */
  distance?: number;
}

const headings: Record<Exclude<LakeListSectionType, typeof LakeListSectionType.State>, string> = {
  [LakeListSectionType.SelectedLake]: 'Selected',
  [LakeListSectionType.Favorites]: 'Favorites',
  [LakeListSectionType.RecentLakes]: 'Recents',
  [LakeListSectionType.ClosestToMe]: 'Closest to Me',
  [LakeListSectionType.PickOnMap]: '',
  [LakeListSectionType.LakeNotFound]: 'Lake not found',
};

export const headingOf = ({ section, lake }: LakeListEntry) =>
  section === LakeListSectionType.State ? (lake?.state ?? '') : headings[section];

export const keyOf = ({ section, lake }: LakeListEntry) =>
  [section, lake?.id, lake?.name, lake?.state, lake?.lakeType].join('|');
