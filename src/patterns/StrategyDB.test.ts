import { DatabaseWrapper } from './DatabaseWrapper';
import type { FishingConditions } from './strategies';
import { StrategyDB } from './StrategyDB';
import { BaitStyle } from './vocabulary';

// Stories over the databases that ship with the app.
const db = new StrategyDB(new DatabaseWrapper());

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
  const [best] = found.filter(({ waterClarity }) => waterClarity === 'Dirty');
  expect(best?.bait).toMatchObject({ style: 'Spinnerbait', color: 'Chartreuse' });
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
  expect(clear[0]?.coverStrategies[0]?.depthOfFishMin).toBeGreaterThan(20);
  const baits = clear.map(({ bait }) => bait.style);
  expect(baits).toContain('Ice Fishing Jig');
  expect(baits).not.toContain('Walking Topwater');
});

test('a species without a database is refused in words', async () => {
  const asked = db.strategies('Shallow', { ...calmFall, species: 'Catfish' });
  await expect(asked).rejects.toThrow('Unknown Species Catfish');
});

test('the library lists each bait style once, with its colours', async () => {
  const entries = await db.getBaitEntries();
  const styles = entries.map(({ bait }) => bait);
  expect(new Set(styles).size).toBe(styles.length);
  expect(styles).toEqual([...styles].sort((a, b) => a.localeCompare(b)));
  expect(styles).toHaveLength(Object.keys(BaitStyle).length - 7);
  expect(entries.find(({ bait }) => bait === 'Hair Jig')).toMatchObject({ colors: ['White', 'Black'] });
  // Nobody wins a tournament with it, but its line is no guess.
  expect(entries.find(({ bait }) => bait === 'Swimming Frog')?.gear.lineType).toBe('Braid');
  for (const { colors } of entries) expect(new Set(colors).size).toBe(colors.length);
});
