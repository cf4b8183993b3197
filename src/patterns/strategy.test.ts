/*
 * Checks when two items on display count as the same selection, across the three shapes that a
 * pattern can have. The fixtures share one bait object and, where they have lists, the same
 * arrays, because the comparison goes by identity for these.
 */
import { areStrategiesEqual, UniversalPatternType, type UniversalPattern } from './strategy';
import { testStrategy } from './testStrategy';

const one = testStrategy();
const shown: UniversalPattern = {
  species: one.species,
  waterClarity: one.waterClarity,
  minorSectionOfLake: one.sectionOfLake,
  style: one.fishingStyle,
  structure: one.structure,
  coverStrategies: one.coverStrategies,
  bait: one.bait,
  type: UniversalPatternType.Strategy,
  effectiveness: 8,
};
/**
 * Its single structure and cover must match the only entries of the lists in the shown pattern.
 * The time of day, the count and the effectiveness play no part in the comparison.
 */
const tournament = {
  timeOfDay: 'Afternoon',
  species: one.species,
  waterClarity: one.waterClarity,
  majorSectionOfLake: 'Mid Lake' as const,
  minorSectionOfLake: one.sectionOfLake,
  style: one.fishingStyle,
  structure: 'Flat Bank' as const,
  primaryCover: 'Docks' as const,
  bait: one.bait,
  effectiveness: 8,
  weatherEffectiveness: 6,
  count: 2,
};
/**
 * Doubling the list breaks the match, as a tournament pattern equals only a list of exactly one
 * cover.
 */
const twoCovers = { ...shown, coverStrategies: [...shown.coverStrategies, ...shown.coverStrategies] };

test.each([
  ['a strategy and what is shown of it', one, shown, true],
  ['the same advice from a later query', one, testStrategy(), false],
  ['a tournament pattern and what is shown of it', tournament, shown, true],
  ['what is shown and its tournament pattern', shown, tournament, true],
  ['a tournament pattern and a place with two covers', tournament, twoCovers, false],
  ['two tournament patterns alike', tournament, { ...tournament }, true],
  ['another clarity', tournament, { ...tournament, waterClarity: 'Dirty' as const }, false],
  ['nothing selected', one, null, false],
  ['nothing at all', undefined, null, false],
])('areStrategiesEqual: %s', (_, a, b, expected) => {
  expect(areStrategiesEqual(a, b)).toBe(expected);
});
