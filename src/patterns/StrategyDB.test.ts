/*
 * Puts whole fishing situations to the engine over real databases and checks the advice that comes
 * back. One `db` serves all the tests, and the strategy tests spread their own changes over
 * `calmFall`, so each names only what differs from a calm, grey fall afternoon. The first ones
 * read the engine's raw answer; later ones go through `cardsFor`, which ranks it and keeps a
 * single water clarity. The expectations rest on the rows of the databases, so a change of data
 * can fail them as well as a change of code.
 */
import type { LakeType } from '@/lakes/vocabulary';
import { DatabaseWrapper } from './DatabaseWrapper';
import { filterLegacyPatterns } from './filterPatterns';
import type { FishingConditions } from './strategies';
import { StrategyDB } from './StrategyDB';
import { BaitStyle, type FishingStyle, type Season, type WaterClarity } from './vocabulary';

// Stories over the databases that ship with the app.
const db = new StrategyDB(new DatabaseWrapper());

/**
 * Complete in itself, so that a partial change spread over it still gives full conditions. The
 * tests share this object and must copy it, never alter it.
 */
const calmFall: FishingConditions = {
  lakeType: 'Lowland Reservoir',
  season: 'Fall',
  windSpeedCategory: 'Low',
  lakeLevel: 'Normal',
  timeOfDayInput: 'Afternoon',
  isCurrentFlowing: false,
  vegetation: false,
  isSunny: false,
  species: 'Largemouth Bass',
};

test('a warm, windy fall day on a muddy reservoir: moving baits, shallow, in colours that show', async () => {
  const found = await db.strategies('Shallow', { ...calmFall, windSpeedCategory: 'High' });
  // The raw answer mixes clarities and hasn't been through `filterLegacyPatterns`, so taking the
  // first one as the best also relies on the order in which `strategies` returns them.
  const [best] = found.filter(({ waterClarity }) => waterClarity === 'Dirty');
  expect(best?.bait).toMatchObject({ style: 'Spinnerbait', color: 'Chartreuse' });
  // Takes the deepest end over all the covers: a single cover that reaches down to 6 fails the
  // test.
  expect(Math.max(...best!.coverStrategies.map(({ depthOfFishMax }) => depthOfFishMax))).toBeLessThan(6);
});

test('a calm winter day on a clear northern lake: finesse on deep rock for smallmouth', async () => {
  const found = await db.strategies('Offshore', {
    ...calmFall,
    lakeType: 'Great Lake',
    season: 'Winter',
    timeOfDayInput: 'Mid-Morning',
    isSunny: true,
    species: 'Smallmouth Bass',
  });
  const clear = found.filter(({ waterClarity }) => waterClarity === 'Clear');
  expect(clear[0]?.bait.rodType).toBe('Spinning');
  // The minimum is the shallow end of the range, so even the highest fish on the first cover must
  // be deeper than 20.
  expect(clear[0]?.coverStrategies[0]?.depthOfFishMin).toBeGreaterThan(20);
  const baits = clear.map(({ bait }) => bait.style);
  expect(baits).toContain('Ice Fishing Jig');
  expect(baits).not.toContain('Walking Topwater');
});

/** The cards for one clarity, in the order in which the app shows them. */
async function cardsFor(
  style: FishingStyle,
  conditions: Partial<FishingConditions>,
  clarity: WaterClarity = 'Stained',
) {
  // Without characteristics every cover and structure passes, so the filter merely drops
  // strategies that have none and sorts the rest by effectiveness.
  const found = filterLegacyPatterns(await db.strategies(style, { ...calmFall, ...conditions }), null);
  return found.filter(({ waterClarity }) => waterClarity === clarity);
}
const baitsFor = async (...question: Parameters<typeof cardsFor>) =>
  (await cardsFor(...question)).map(({ bait }) => bait.style);

test.each(['Winter', 'Pre Spawn'] as const)('a calm, grey February day on a grass lake: %s', async (season) => {
  const baits = await baitsFor('Shallow', { season, vegetation: true });
  // Both baits must be among the first three, in any order; the third place is free.
  expect(baits.slice(0, 3)).toEqual(expect.arrayContaining(['Lipless Crankbait', 'Bladed Jig']));
});

test.each<[BaitStyle, Season, LakeType]>([
  ['Umbrella Rig', 'Winter', 'Lowland Reservoir'],
  ['Deep Diving Crankbait', 'Summer', 'Lowland Reservoir'],
  ['Swing Head', 'Summer', 'Lowland Reservoir'],
  ['Deep Diving Crankbait', 'Summer', 'Small Reservoir -No Smallmouth'],
  ['Swing Head', 'Summer', 'Small Reservoir -No Smallmouth'],
  ['Deep Diving Crankbait', 'Post-Spawn', 'River System - No Smallmouth'],
])('out of the wind and without current the %s is still offered: %s, %s', async (bait, season, lakeType) => {
  // `calmFall` already has low wind and no current, so a row needs only the season and the lake.
  // The rank doesn't matter here.
  expect(await baitsFor('Offshore', { season, lakeType })).toContain(bait);
});

test.each([true, false])(
  'in clear, calm water the drop shot comes before the crankbait; sunny: %s',
  async (isSunny) => {
    const baits = await baitsFor('Offshore', { season: 'Summer', isSunny }, 'Clear');
    // Here the order counts, unlike in the tests that only look for a bait somewhere in the list.
    expect(baits.slice(0, 2)).toEqual(['Drop Shot', 'Deep Diving Crankbait']);
  },
);

test('high water that runs through the bushes calls for the flipping jig', async () => {
  const flood = { season: 'Pre Spawn', lakeLevel: 'High', isCurrentFlowing: true, isSunny: true } as const;
  // A jig ranked fourth or lower isn't found, which leaves `undefined` and fails the expectation
  // below.
  const jig = (await cardsFor('Shallow', flood)).slice(0, 3).find(({ bait }) => bait.style === 'Flipping Jig');
  expect(jig?.coverStrategies.map(({ cover }) => cover)).toContain('Bushes');
});

test.each([true, false])("the Coosa's spotted bass chase on a July dawn; current: %s", async (isCurrentFlowing) => {
  const baits = await baitsFor('Shallow', {
    lakeType: 'Coosa River',
    species: 'Spotted Bass',
    season: 'Summer',
    timeOfDayInput: 'Sunrise / Sunset',
    windSpeedCategory: 'Medium',
    isCurrentFlowing,
  });
  // The buzzbait must lead with and without current, while the jig only has to be on offer.
  expect(baits[0]).toBe('Buzzbait');
  expect(baits).toContain('Flipping Jig');
});

test.each<[Partial<FishingConditions>, BaitStyle]>([
  [{ lakeType: 'TVA' }, '10"+ Worm'],
  [{ lakeType: 'Coosa River', species: 'Spotted Bass' }, 'Drop Shot'],
])('offshore the current decides a calm summer day: %o', async (lake, slowBait) => {
  // Asks the same question with nothing but the current changed, so a different first bait can
  // only come from the current.
  const firstBait = async (isCurrentFlowing: boolean) =>
    (await baitsFor('Offshore', { ...lake, season: 'Summer', isSunny: true, isCurrentFlowing }))[0];
  expect([await firstBait(true), await firstBait(false)]).toEqual(['Deep Diving Crankbait', slowBait]);
});

test('a species without a database is refused in words', async () => {
  // Not awaited here: the rejection has to reach `rejects` as a promise, or it would end the test
  // first.
  const asked = db.strategies('Shallow', { ...calmFall, species: 'Catfish' });
  await expect(asked).rejects.toThrow('Unknown Species Catfish');
});

test('the library lists each bait style once, with its colours', async () => {
  const entries = await db.getBaitEntries();
  const styles = entries.map(({ bait }) => bait);
  expect(new Set(styles).size).toBe(styles.length);
  // Sorts a copy, since `sort` works in place and the list would otherwise be compared with
  // itself.
  expect(styles).toEqual([...styles].sort((a, b) => a.localeCompare(b)));
  // Of the seven styles left out, `notInLibrary` accounts for three; the other four have no row in
  // the databases. A new style without a row changes the number.
  expect(styles).toHaveLength(Object.keys(BaitStyle).length - 7);
  expect(entries.find(({ bait }) => bait === 'Hair Jig')).toMatchObject({ colors: ['White', 'Black'] });
  // Nobody wins a tournament with it, but its line is no guess.
  expect(entries.find(({ bait }) => bait === 'Swimming Frog')?.gear.lineType).toBe('Braid');
  // Colours are merged from several databases, so the same one may turn up more than once on the
  // way.
  for (const { colors } of entries) expect(new Set(colors).size).toBe(colors.length);
});
