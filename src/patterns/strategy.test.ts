import { areStrategiesEqual, Bait, Strategy, UniversalPatternType, type UniversalPattern } from './strategy';

const bait = () =>
  new Bait('Tube', 'Casting', 7, 7, 'Fast', 'Heavy', 'Braid', 20, 30, 'Red', 'Shallow', 'Swim Jig', 8, 1, '7:1');
const strategy = () =>
  new Strategy(
    'Bank',
    'Shallow',
    bait(),
    ['Ledge'],
    [{ cover: 'Docks', depthOfFishMin: 1, depthOfFishMax: 5 }],
    'Clear',
    'Largemouth Bass',
  );
const one = strategy();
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
const tournament = {
  timeOfDay: 'Afternoon',
  species: one.species,
  waterClarity: one.waterClarity,
  majorSectionOfLake: 'Mid Lake' as const,
  minorSectionOfLake: one.sectionOfLake,
  style: one.fishingStyle,
  structure: 'Ledge' as const,
  primaryCover: 'Docks' as const,
  bait: one.bait,
  effectiveness: 8,
  weatherEffectiveness: 6,
  count: 2,
};
const twoCovers = { ...shown, coverStrategies: [...shown.coverStrategies, ...shown.coverStrategies] };

test.each([
  ['a strategy and what is shown of it', one, shown, true],
  ['the same advice from a later query', one, strategy(), false],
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
