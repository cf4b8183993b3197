import type { LakeCharacteristics } from '@/lakes/conditions';
import { invlerp, lerp, saturate } from '@/helpers/numbers';
import { groupBy } from '@/helpers/tables';
import { filterCoverFromLakeCharacteristics, filterStructureFromLakeCharacteristics } from './lakeFeatures';
import type { PatternOptionSet } from './patternOptions';
import type { Strategy, TournamentPattern } from './strategy';
import { Cover, WaterLevelCategory } from './vocabulary';

/** The order of strategy lists: the most effective first, then by bait and clarity from Z to A. */
export const strategyComparator = (first: Strategy, second: Strategy) =>
  second.bait.effectiveness - first.bait.effectiveness ||
  second.bait.style.localeCompare(first.bait.style) ||
  second.waterClarity.localeCompare(first.waterClarity);

/** The order of tournament patterns: those that suit the weather best first, then by their texts from Z to A. */
export const tournamentPatternComparator = (first: TournamentPattern, second: TournamentPattern) =>
  second.weatherEffectiveness - first.weatherEffectiveness ||
  second.bait.style.localeCompare(first.bait.style) ||
  second.waterClarity.localeCompare(first.waterClarity) ||
  second.majorSectionOfLake.localeCompare(first.majorSectionOfLake) ||
  second.minorSectionOfLake.localeCompare(first.minorSectionOfLake);

/** The strategies that fit the lake, ranked. Narrows their covers and structures in place. */
export function filterLegacyPatterns(
  strategies: readonly Strategy[],
  characteristics: LakeCharacteristics | null,
): Strategy[] {
  for (const strategy of strategies) {
    strategy.coverStrategies = strategy.coverStrategies.filter(({ cover }) =>
      filterCoverFromLakeCharacteristics(cover, characteristics),
    );
    strategy.structure = strategy.structure.filter((structure) =>
      filterStructureFromLakeCharacteristics(structure, characteristics),
    );
  }
  return strategies
    .filter(({ coverStrategies, structure }) => coverStrategies.length > 0 && structure.length > 0)
    .sort(strategyComparator);
}

const FEWEST_IN_SECTION = 3;
const MOST_IN_SECTION = { atMinimum: 8, atBest: 12 };
const BEST_WEATHER_EFFECTIVENESS = 10;

/** Where a value lies in a range, from 0 to 1. In an empty range it lies at the top. */
function fraction(value: number, from: number, to: number) {
  return from === to ? 1 : saturate(invlerp(from, to, value));
}

/**
 * The tournament patterns that fit the lake, section by section, the best first. The more patterns a section has, the
 * more it keeps; how many the largest one keeps depends on how well they suit the weather.
 */
export function filterTournamentPatterns(
  patterns: TournamentPattern[],
  options: Pick<
    PatternOptionSet,
    'lakeLevel' | 'isLakeCharacteristicsFilterActive' | 'isDynamicFilterActive' | 'minEffectiveness'
  >,
  characteristics: LakeCharacteristics | null,
): TournamentPattern[] {
  const { lakeLevel, isLakeCharacteristicsFilterActive, isDynamicFilterActive, minEffectiveness } = options;
  const fitting = patterns.filter(
    ({ primaryCover, structure }) =>
      // Low water leaves the bushes dry.
      !(lakeLevel === WaterLevelCategory.Low && primaryCover === Cover.Bushes) &&
      (!isLakeCharacteristicsFilterActive ||
        (filterCoverFromLakeCharacteristics(primaryCover, characteristics) &&
          filterStructureFromLakeCharacteristics(structure, characteristics))),
  );
  if (!isDynamicFilterActive || fitting.length === 0) return fitting;

  const sections = Object.values(
    groupBy(fitting, ({ majorSectionOfLake, minorSectionOfLake }) => `${majorSectionOfLake}, ${minorSectionOfLake}`),
  ) as TournamentPattern[][];
  const sizes = sections.map(({ length }) => length);
  const largest = Math.max(...sizes);
  const smallest = Math.min(...sizes);
  const weakest = Math.min(...sections[sizes.indexOf(largest)]!.map((each) => each.weatherEffectiveness));
  const { atMinimum, atBest } = MOST_IN_SECTION;
  const most = lerp(atMinimum, atBest, fraction(weakest, minEffectiveness, BEST_WEATHER_EFFECTIVENESS));

  return sections.flatMap((section) => {
    const share = fraction(section.length, smallest, largest);
    const count = Math.round(lerp(FEWEST_IN_SECTION, most, share));
    return section.sort(tournamentPatternComparator).slice(0, count);
  });
}
