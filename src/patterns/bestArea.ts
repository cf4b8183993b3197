import type { SectionOfLakeBounds } from '@/lakes/conditions';
import { tournamentPatternComparator } from './filterPatterns';
import type { BestAreaResult, TournamentPattern } from './strategy';
import { MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';

const { UpperEnd, MidLake, LowerEnd } = MajorSectionOfLake;
const { MainLake, FirstHalfOfCreek, BackHalfOfCreek, MainRiver, Backwater } = SectionOfLake;

/** Whether a pattern, or whatever else belongs to a section of the lake, belongs to this one. */
export const isInSection = (
  { majorSectionOfLake, minorSectionOfLake }: Pick<TournamentPattern, 'majorSectionOfLake' | 'minorSectionOfLake'>,
  major: MajorSectionOfLake | undefined,
  minor: SectionOfLake | undefined,
) => majorSectionOfLake === major && minorSectionOfLake === minor;

/** The sections for which tournament patterns are counted. Of equal ones the first wins. */
export const lakeSections = [UpperEnd, MidLake, LowerEnd].flatMap((major) =>
  [MainLake, FirstHalfOfCreek, BackHalfOfCreek, MainRiver, Backwater].map((minor) => ({ major, minor })),
);

/**
 * The section in which most of the patterns were fished. `bounds` are the sections that the lake has; without any,
 * every section counts.
 */
export function findBestArea(
  patterns: TournamentPattern[] | null | undefined,
  bounds: SectionOfLakeBounds[] | null | undefined,
): BestAreaResult | null {
  const candidates = bounds?.length
    ? lakeSections.filter(({ major, minor }) => bounds.some((each) => isInSection(each, major, minor)))
    : lakeSections;
  let best: BestAreaResult | null = null;
  for (const { major, minor } of candidates) {
    const found = (patterns ?? []).filter((each) => isInSection(each, major, minor));
    if (found.length > (best?.patternCount ?? 0)) best = { major, minor, patternCount: found.length, patterns: found };
  }
  best?.patterns.sort(tournamentPatternComparator);
  return best;
}
