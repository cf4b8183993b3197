/*
 * Runs the real strategy SQL against a small database that the script builds, so query, folding of
 * rows and species rules are tested together. The script crosses short value lists into full
 * tables, which makes every bait fit every place and leaves the covers to tell conditions apart. A
 * single database is filled once before the tests, which then only read it. Each test changes a
 * few fields of one calm autumn day and looks at what strategies returns.
 */
import { databaseFiles } from '@/platform/sqlite';
import type { DatabaseReader } from './DatabaseWrapper';
import { strategies } from './strategies';
import type { StrategyConditions } from './strategyQuery';
import { LakeType } from '@/lakes/vocabulary';
import type { FishingStyle } from './vocabulary';

/** Every bait suits every place, each cover only what its line says. Dirty water and the offshore have no advice. */
const script = `
CREATE TABLE lakes AS SELECT column1 AS "Lake Type" FROM (VALUES ('Highland Reservoir'), ('Coosa River'), ('River System'));
CREATE TABLE clarities AS SELECT column1 AS "Water Clarity" FROM (VALUES ('Clear'), ('Stained'), ('Dirty'));
CREATE TABLE places AS SELECT column1 AS "Structure" FROM (VALUES ('Flat Bank'), ('Pocket'));
CREATE TABLE winds AS SELECT column1 AS "Wind", column2 AS band
  FROM (VALUES ('Low', '0 - 4mph'), ('Medium', '5 - 9mph'), ('High', '10+mph'));
CREATE TABLE skies AS SELECT column1 AS "Sky" FROM (VALUES ('Sunny'), ('Cloudy'));
CREATE TABLE baits AS SELECT column1 AS "Bait Style", column2 AS "Grass", column3 AS "Effectiveness"
  FROM (VALUES ('Popper', 'No', 3), ('Spinnerbait', 'No', '3'), ('Swim Jig', 'No', 4), ('Topwater Frog', 'Yes', 1));

CREATE TABLE "Cover Selection" AS SELECT column1 AS "Cover", column2 AS "Grass", column3 AS "Best Weather",
    column4 AS "Wind", column5 AS "Current", column6 AS "Water Level", 'Both' AS "Style", clarities.*
  FROM clarities, (VALUES
    ('Bank Grass', 'Yes', 'Any', 'Any', 'Any', 'Any'),
    ('Bushes', 'Both', 'Any', 'Any', 'Any', 'High'),
    ('Docks', 'Both', 'Sun', 'Any', 'Any', 'Any'),
    ('Laydown', 'Both', 'Any', 'Any', 'Any', 'Any'),
    ('Rip Rap', 'Both', 'Any', 'Any', 'Yes', 'Any'),
    ('Sea Wall', 'Both', 'Any', '5 - 9mph', 'Any', 'Any'),
    ('Shell Bed', 'Both', 'Any', 'Any', 'Any', 'Not Low'),
    ('Stumps', 'Both', 'Any', 'Any', 'Any', 'Low'));
CREATE TABLE covers AS SELECT DISTINCT "Cover" FROM "Cover Selection";

CREATE TABLE "Section Of Lake" AS SELECT *, 'Shallow' AS "Fishing Style", 'Fall' AS "Season",
    iif("Water Clarity" = 'Clear', 'Back Half of the Creek', 'Bank') AS "Section of Lake"
  FROM lakes, clarities WHERE "Water Clarity" <> 'Dirty';
CREATE TABLE "Structure Selection Season" AS SELECT *, 'Fall' AS "Season" FROM places, lakes;
CREATE TABLE "Structure Selection Weather" AS
  SELECT *, 'Shallow' AS "Style", 'Any' AS "Current", 'Any' AS "Wind", 'Any' AS "Grass" FROM places, clarities;
CREATE TABLE "Cover Types" AS SELECT * FROM covers, places;
CREATE TABLE "Cover Selection Season" AS SELECT *, 'Fall' AS "Season", 'Both' AS "Fishing Style",
  2 AS "Bass Depth Min", 6 AS "Bass Depth Max" FROM covers, lakes, clarities;

CREATE TABLE "Baits X Cover" AS SELECT "Bait Style", "Cover" FROM baits, covers;
CREATE TABLE "Baits X Structure" AS SELECT "Bait Style", "Structure" FROM baits, places;
CREATE TABLE "Bait Lake Type" AS SELECT * FROM baits, lakes;
CREATE TABLE "Bait Season" AS SELECT *, 'Fall' AS "Season" FROM baits;
CREATE TABLE "Bait Clouds" AS SELECT * FROM baits, skies;
CREATE TABLE "Bait Water Clarity" AS SELECT * FROM baits, clarities;
CREATE TABLE "Bait Wind" AS SELECT * FROM baits, winds;
CREATE TABLE "Bait Types" AS SELECT baits."Bait Style", baits."Grass", 'Shallow' AS "Offshore / Shallow",
    'Casting' AS "Reel/Rod Type", '7 ft' AS "Rod Length Minimum", '8 ft' AS "Rod Length Maximum",
    'Fast' AS "Rod Action", 'Heavy' AS "Rod Power", 'Braid' AS "Line Type", 30 AS "Line Test Minimum",
    50 AS "Line Test Maximum", '7.1:1' AS "Gear Ratio", 'Swim Jig' AS "Retrieve", clarities.*, band AS "Wind",
    column1 AS "Current", skies.*, 'Yes' AS "Fall"
  FROM baits, clarities, winds, skies, (VALUES ('Yes'), ('No'));
CREATE TABLE "Bait Color Selection" AS SELECT "Bait Style" AS "bait", column1 AS "Color", 'Fall' AS "season",
  "Water Clarity" AS "water_clarity" FROM baits, clarities, (VALUES ('White'), ('Black'));
CREATE TABLE "Retrieve Selection" AS SELECT "Bait Style", 'Moving Topwater' AS "Retrieve" FROM baits;
CREATE TABLE "Bait Ease of Use" AS SELECT "Bait Style", '4' AS "Ease of Use" FROM baits;`;

/**
 * Filled in beforeAll; ask reads it only when a test calls it, so it may be declared empty here.
 */
let reader: DatabaseReader;
beforeAll(async () => {
  const db = await databaseFiles.open('strategies-test');
  await db.exec(script);
  reader = {
    // The database type is ignored: largemouth and smallmouth questions both go to the one test
    // database.
    query: (_type, sql, ...params) => db.all(sql, params),
    // Gives undefined when no row matches, which sectionOfLake passes on as having no advice.
    queryFirst: async (_type, sql, ...params) => (await db.all<never>(sql, params))[0],
  };
});

/**
 * Under these conditions just two covers qualify, Laydown and Shell Bed. The other six each need
 * something that this day lacks, such as sun for Docks or current for Rip Rap, so a change of one
 * field shows up in the cover list.
 */
const calm: StrategyConditions & { lakeType: LakeType } = {
  lakeType: LakeType.HighlandReservoir,
  season: 'Fall',
  windSpeedCategory: 'Low',
  lakeLevel: 'Normal',
  timeOfDayInput: 'Afternoon',
  isCurrentFlowing: false,
  vegetation: false,
  isSunny: false,
  species: 'Largemouth Bass',
};
/**
 * Fields in the change win over the calm day, because they are spread last.
 */
const ask = (change: Partial<typeof calm> = {}, style: FishingStyle = 'Shallow') =>
  strategies(reader, style, { ...calm, ...change });

test('one strategy for each bait, the most effective first, for each clarity that has advice', async () => {
  const found = await ask();
  // A bait has the same value in all five effectiveness tables. Swim Jig sums to 5 × 4 = 20, and
  // 20 × 2 / 5 gives 8; Popper gives 15 and so 6. Spinnerbait holds its 3 as text and must still
  // reach 6, which needs the cast in the SQL. Popper stands before Spinnerbait because ties keep
  // the query's order by name.
  expect(found.map(({ waterClarity, bait }) => `${waterClarity} ${bait.style} ${bait.effectiveness}`)).toEqual([
    'Clear Swim Jig 8',
    'Clear Popper 6',
    'Clear Spinnerbait 6',
    'Stained Swim Jig 8',
    'Stained Popper 6',
    'Stained Spinnerbait 6',
  ]);
  // The whole object is compared, so a column that slips from the query into the bait fails here.
  // The retrieve has to come from the retrieve table: the gear table says Swim Jig in its own
  // retrieve column, and that one only serves the sorting.
  expect(found[0]).toEqual({
    sectionOfLake: 'Back Half of the Creek',
    fishingStyle: 'Shallow',
    bait: {
      style: 'Swim Jig',
      rodType: 'Casting',
      rodLengthMin: '7 ft',
      rodLengthMax: '8 ft',
      rodAction: 'Fast',
      rodPower: 'Heavy',
      lineType: 'Braid',
      lineTestMin: 30,
      lineTestMax: 50,
      // Of two colours the first in byte order.
      color: 'Black',
      fishingStyle: 'Shallow',
      retrieve: 'Moving Topwater',
      effectiveness: 8,
      easeOfUse: 4,
      gearRatio: '7.1:1',
    },
    structure: ['Flat Bank', 'Pocket'],
    coverStrategies: ['Laydown', 'Shell Bed'].map((cover) => ({ cover, depthOfFishMin: 2, depthOfFishMax: 6 })),
    waterClarity: 'Clear',
    species: 'Largemouth Bass',
  });
});

// Each row names the full list of covers in the query's alphabetical order. Low water removes
// Shell Bed, which asks for Not Low, and adds Stumps; high water satisfies both High and Not Low.
// With the sun low the cover query is asked for Cloudy, so Docks drop out again.
test.each<[string, Partial<typeof calm>, string[]]>([
  ['high water', { lakeLevel: 'High' }, ['Bushes', 'Laydown', 'Shell Bed']],
  ['low water', { lakeLevel: 'Low' }, ['Laydown', 'Stumps']],
  ['grass', { vegetation: true }, ['Bank Grass', 'Laydown', 'Shell Bed']],
  ['current', { isCurrentFlowing: true }, ['Laydown', 'Rip Rap', 'Shell Bed']],
  ['some wind', { windSpeedCategory: 'Medium' }, ['Laydown', 'Sea Wall', 'Shell Bed']],
  ['sun', { isSunny: true }, ['Docks', 'Laydown', 'Shell Bed']],
  ['sun that stands low', { isSunny: true, timeOfDayInput: 'Sunrise / Sunset' }, ['Laydown', 'Shell Bed']],
])('covers follow the conditions: %s', async (_, change, expected) => {
  // The first strategy can speak for the rest, since every bait is joined to every cover.
  const [first] = await ask(change);
  expect(first?.coverStrategies.map(({ cover }) => cover)).toEqual(expected);
});

test('baits for grass appear only in grass', async () => {
  // Grass adds to the choice and does not replace it: with vegetation the query accepts baits
  // marked No as well as Yes.
  const styles = async (vegetation: boolean) => (await ask({ vegetation })).map(({ bait }) => bait.style);
  expect(await styles(true)).toContain('Topwater Frog');
  expect(await styles(false)).not.toContain('Topwater Frog');
});

test('both styles are asked for, each with its own places', async () => {
  // Six are three baits in two clarities, all from the shallow half of the question; the offshore
  // half finds no section and adds nothing.
  expect((await ask({}, 'Both')).map(({ fishingStyle }) => fishingStyle)).toEqual(Array(6).fill('Shallow'));
  expect(await ask({}, 'Offshore')).toEqual([]);
});

test('smallmouth rivers have a name of their own', async () => {
  // The database knows this lake type only as River System. Largemouth keeps the longer name and
  // so finds no section, while smallmouth has it translated before the first query.
  expect(await ask({ lakeType: 'River System - No Smallmouth' })).toEqual([]);
  expect(await ask({ lakeType: 'River System - No Smallmouth', species: 'Smallmouth Bass' })).toHaveLength(6);
});

// The lake level is set to High to send the question through the adjustment that turns it into
// Normal for this species.
test('spotted bass live nearer to open water, use fewer places and don’t know high water', async () => {
  const spotted = { species: 'Spotted Bass', lakeLevel: 'High' } as const;
  const found = await ask(spotted);
  expect(found.map(({ waterClarity, sectionOfLake }) => [waterClarity, sectionOfLake])).toEqual(
    // In stained water the fish hold on the bank, where spotted bass don't.
    Array(3).fill(['Clear', 'First Half of the Creek']),
  );
  // Pocket is in the database answer but not among the structures that spotted bass keep, so only
  // Flat Bank remains.
  expect(found[0]).toMatchObject({ structure: ['Flat Bank'], species: 'Spotted Bass' });
  expect(found[0]?.coverStrategies.map(({ cover }) => cover)).toEqual(['Laydown', 'Shell Bed']);

  // The river rule replaces every section, so stained water counts here too, although its bank
  // section was dropped on the other lake.
  const inRiver = await ask({ ...spotted, lakeType: 'Coosa River' });
  expect(new Set(inRiver.map(({ sectionOfLake }) => sectionOfLake))).toEqual(new Set(['Main River']));
});

test('a species without a database is refused in words', async () => {
  // The species is looked up inside the async function before any query, so the error arrives as a
  // rejected promise and not as a direct throw.
  await expect(ask({ species: 'Catfish' })).rejects.toThrow('Unknown Species Catfish');
});
