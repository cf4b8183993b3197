/*
 * Checks how patterns and strategies are matched to a lake, ranked and thinned out, and how the
 * best area is picked. Small factories build the data: `pattern` makes one tournament pattern,
 * `lake` a set of characteristics, `sections` and `inSection` groups of a given size. A test
 * changes only the fields it is about, so that the outcome hangs on a single rule.
 */
import { lakeCharacteristics, readCharacteristics, type LakeCharacteristics } from '@/lakes/conditions';
import { findBestArea } from './bestArea';
import { filterLegacyPatterns, filterTournamentPatterns } from './filterPatterns';
import { defaultPatternOptions as options } from './patternOptions';
import type { TournamentPattern } from './strategy';
import { testBait, testStrategy } from './testStrategy';
import type { MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';
import type { Cover, Structure } from './vocabulary';

const swimJig = testBait({ style: 'Swim Jig' });
/**
 * The change is spread last and wins over the defaults. Patterns made without one are equal in
 * everything the comparator reads.
 */
const pattern = (change: Partial<TournamentPattern> = {}): TournamentPattern => ({
  timeOfDay: 'Afternoon',
  species: 'Largemouth Bass',
  waterClarity: 'Clear',
  majorSectionOfLake: 'Mid Lake',
  minorSectionOfLake: 'Main Lake',
  style: 'Shallow',
  structure: 'Flat Bank',
  primaryCover: 'Laydown',
  bait: swimJig,
  effectiveness: 8,
  weatherEffectiveness: 8,
  count: 1,
  ...change,
});

/**
 * Characteristics that aren't named become null, which means unknown and lets their features pass.
 * A bare `{}` is stricter, as a missing one counts as no.
 */
const lake = (flags: Partial<LakeCharacteristics>) =>
  Object.fromEntries(lakeCharacteristics.map((name) => [name, flags[name] ?? null])) as LakeCharacteristics;

// The last column tells whether the pattern is shown. Dam and Bass Fry have no rule, so they pass
// only while nothing at all is known of the lake.
test.each<[string, Structure, Cover, LakeCharacteristics | null, boolean]>([
  ['nothing is known of the lake', 'Dam', 'Bass Fry', null, true],
  ['nothing is known of its docks', 'Flat Bank', 'Docks', readCharacteristics({ hasDocks: null }), true],
  ['it has docks', 'Flat Bank', 'Docks', lake({ hasDocks: true }), true],
  ['it has none', 'Flat Bank', 'Docks', lake({ hasDocks: false }), false],
  ['the web service tells nothing of docks', 'Flat Bank', 'Docks', readCharacteristics({ hasCanal: true }), false],
  ['it has no channel', 'Creek Channel', 'Laydown', lake({ hasDefinedChannel: false }), false],
  ['bushes grow everywhere', 'Flat Bank', 'Bushes', {} as LakeCharacteristics, true],
  ['a cover that no lake is known for', 'Flat Bank', 'Clay Bank', lake({}), false],
  ['a structure that no lake is known for', 'Dam', 'Laydown', lake({}), false],
])('patterns fit the lake: %s', (_, structure, cover, characteristics, isShown) => {
  const tournament = [pattern({ structure, primaryCover: cover })];
  expect(filterTournamentPatterns(tournament, options, characteristics)).toHaveLength(isShown ? 1 : 0);
  expect(
    filterTournamentPatterns(tournament, { ...options, isLakeCharacteristicsFilterActive: false }, characteristics),
  ).toHaveLength(1);

  // With one cover and one structure, losing either is enough to drop the strategy.
  const covers = [{ cover, depthOfFishMin: 1, depthOfFishMax: 5 }];
  const strategy = testStrategy({ structure: [structure], coverStrategies: covers });
  expect(filterLegacyPatterns([strategy], characteristics)).toEqual(isShown ? [strategy] : []);
});

test('strategies keep what the lake has, the most effective bait first', () => {
  const strategies = (
    [
      ['Popper', 7],
      ['Tube', 7],
      ['Jerkbait', 9],
    ] as const
  ).map(([style, effectiveness]) => {
    const covers = (['Docks', 'Laydown'] as const).map((cover) => ({ cover, depthOfFishMin: 1, depthOfFishMax: 5 }));
    const bait = testBait({ style, effectiveness });
    return testStrategy({ bait, structure: ['Dam', 'Flat Bank'], coverStrategies: covers });
  });
  const found = filterLegacyPatterns(strategies, lake({ hasDocks: false }));
  // Tube and Popper tie at 7, and the texts run from Z to A.
  expect(found.map(({ bait }) => bait.style)).toEqual(['Jerkbait', 'Tube', 'Popper']);
  // The same object comes back, narrowed in place, and not a copy.
  expect(found[0]).toBe(strategies[2]);
  expect(found[0]?.structure).toEqual(['Flat Bank']);
  expect(found[0]?.coverStrategies.map(({ cover }) => cover)).toEqual(['Laydown']);
});

test('low water leaves the bushes dry', () => {
  const bushes = [pattern({ primaryCover: 'Bushes' })];
  // With null characteristics the lake rules let everything pass, so the water level alone
  // decides.
  expect(filterTournamentPatterns(bushes, { ...options, lakeLevel: 'Low' }, null)).toEqual([]);
  expect(filterTournamentPatterns(bushes, { ...options, lakeLevel: 'Normal' }, null)).toEqual(bushes);
});

/**
 * The position of a size in `sizes` picks the section here, so a row can have four sizes at most.
 */
const minors: SectionOfLake[] = ['Main Lake', 'Main River', 'Backwater', 'Bank'];

/** Sections of these sizes, in which the weakest pattern reaches `weakest`. */
const sections = (sizes: number[], weakest: number) =>
  sizes.flatMap((size, index) =>
    Array.from({ length: size }, (_, rank) =>
      pattern({ minorSectionOfLake: minors[index]!, weatherEffectiveness: rank === 0 ? weakest : 10 }),
    ),
  );

// In the first row the weakest pattern, 8, lies halfway from 6 to 10, so the largest section keeps
// 10, halfway from 8 to 12. The section of 11 has a share of 10/19, which gives 3 + 7 × 0.53 =
// 6.7, rounded to 7. The small ones have fewer patterns than they might keep and stay whole.
test.each([
  ['the largest suits the weather fairly', [20, 11, 3, 1], 8, 6, [10, 7, 3, 1]],
  ['the largest just reaches the minimum', [21, 11, 1], 6, 6, [8, 6, 1]],
  ['the largest suits the weather best', [4, 7, 10], 10, 6, [3, 7, 10]],
  ['a single section', [20], 6, 6, [8]],
  ['sections of equal size', [20, 20], 8, 6, [10, 10]],
  ['only the best will do', [20, 1], 10, 10, [12, 1]],
])('how many patterns a section keeps: %s', (_, sizes, weakest, minEffectiveness, expected) => {
  const all = sections(sizes, weakest);
  const kept = filterTournamentPatterns([...all], { ...options, minEffectiveness }, null);
  const countIn = (minor: SectionOfLake) =>
    kept.filter(({ minorSectionOfLake }) => minorSectionOfLake === minor).length;
  expect(minors.slice(0, sizes.length).map(countIn)).toEqual(expected);
  // Without the dynamic filter nothing is cut and the order of the input stays.
  expect(filterTournamentPatterns([...all], { ...options, isDynamicFilterActive: false }, null)).toEqual(all);
});

test('within a section the weather decides, then the texts from Z to A', () => {
  // All five share one section, which may keep 9 (the weakest, 7, lies a quarter of the way from 6
  // to 10), so the test sees the order and no cut.
  const expected = [
    pattern({ weatherEffectiveness: 10 }),
    pattern({ bait: testBait({ style: 'Tube' }) }),
    pattern({ waterClarity: 'Stained' }),
    pattern({ waterClarity: 'Dirty' }),
    pattern({ weatherEffectiveness: 7, bait: testBait({ style: 'Tube' }) }),
  ];
  expect(filterTournamentPatterns(expected.toReversed(), options, null)).toEqual(expected);
});

const inSection = (majorSectionOfLake: MajorSectionOfLake, minorSectionOfLake: SectionOfLake, size: number) =>
  Array.from({ length: size }, () => pattern({ majorSectionOfLake, minorSectionOfLake }));
/**
 * Only the names of the section matter to `findBestArea`; the box just completes the type.
 */
const bounds = (majorSectionOfLake: MajorSectionOfLake, minorSectionOfLake: SectionOfLake) => ({
  majorSectionOfLake,
  minorSectionOfLake,
  bounds: { minLongitude: 0, minLatitude: 0, maxLongitude: 1, maxLatitude: 1 },
});
/**
 * Mid Lake stands first on purpose: Upper End must win through the order of `lakeSections`, not
 * through that of the patterns.
 */
const tie = [...inSection('Mid Lake', 'Backwater', 3), ...inSection('Upper End', 'Main Lake', 3)];
const river = [...tie, ...inSection('Lower End', 'Main River', 1)];

// An empty list of bounds counts like none. Bank and On the Flat aren't among `lakeSections`, so
// they can't win even when they hold all the patterns.
test.each([
  ['of equal sections the first in the list', tie, [], ['Upper End', 'Main Lake', 3]],
  ['the lake has only one section', river, [bounds('Lower End', 'Main River')], ['Lower End', 'Main River', 1]],
  ['no patterns in the lake’s section', tie, [bounds('Lower End', 'Main River')], null],
  ['the lake’s sections are others', tie, [bounds('Mid Lake', 'Bank')], null],
  ['patterns of no section', inSection('Mid Lake', 'On the Flat', 3), null, null],
  ['no patterns', null, null, null],
])('findBestArea: %s', (_, patterns, lakeBounds, expected) => {
  const best = findBestArea(patterns, lakeBounds);
  // Lets null through as it is, so that the rows without a best area can expect null.
  expect(best && [best.major, best.minor, best.patternCount]).toEqual(expected);
});
