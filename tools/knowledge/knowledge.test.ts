/*
 * Holds the databases, the adviser and the page reader to what the tables and the app say. The
 * first tests write databases in memory and compare them with the files in `assets`, with the
 * app's own `strategies` query, and with the texts about baits. The later ones need no database:
 * they build tiny Markdown pages and check how cells are read, which sentence a mistake gives, and
 * how reach and colours are worked out. Each test makes its own database or page, so their order
 * doesn't matter.
 */
import { readFileSync } from 'node:fs';
import { LakeType } from '@/lakes/vocabulary';
import type { DatabaseReader } from '@/patterns/DatabaseWrapper';
import { speciesForLake } from '@/patterns/patternOptions';
import { strategies } from '@/patterns/strategies';
import { BaitStyle, Species, type Cover, type Season } from '@/patterns/vocabulary';
import { descriptionForBait } from '@/views/baits/reference/descriptionForBait';
import { adviserOf } from './adviser';
import { readColors } from './baits';
import { situations } from './check';
import { createDatabase, type KnowledgeDatabase } from './database';
import { Page, type Line } from './Page';
import { reachOf } from './reach';
import { writeStrategies } from './strategies';
import { writeTournamentPatterns } from './tournament';

test.each<[string, (db: KnowledgeDatabase) => void]>([
  ['strategy.sqlite', (db) => writeStrategies(db, 'largemouth')],
  ['smallmouth.sqlite', (db) => writeStrategies(db, 'smallmouth')],
  ['tournament_patterns.sqlite', writeTournamentPatterns],
])('%s is what the tables say; if not, run "npm run knowledge"', async (file, write) => {
  const db = await createDatabase();
  write(db);
  // The comparison is by bytes, not by content. Writing the same rows in another order, or the
  // tables in another sequence, fails here too until the files in `assets` are written again.
  expect(Buffer.from(db.bytes()).equals(readFileSync(`assets/databases/${file}`))).toBe(true);
});

test.each([
  ['largemouth', Species.LargemouthBass, LakeType.TVA],
  ['smallmouth', Species.SmallmouthBass, LakeType.RiverSystem],
])('the situations are judged by what the app will say: %s', { timeout: 30_000 }, async (folder, species, lakeType) => {
  const db = await createDatabase();
  writeStrategies(db, folder);
  // Answers the app's queries from the database in memory, so both sides of the comparison below
  // start from the same rows.
  const reader: DatabaseReader = {
    query: (_type, sql, ...params) => Promise.resolve(db.all(sql, params)),
    queryFirst: (_type, sql, ...params) => Promise.resolve(db.all<never>(sql, params)[0]),
  };
  const adviceFor = adviserOf(db, species);
  // Brings both sides into one comparable form. Baits, covers and structures are sorted because
  // the two sides may list them in different orders, so this test says nothing about the ranking
  // of the baits.
  const briefly = (found: Awaited<ReturnType<typeof strategies>>) =>
    found
      .map(({ bait, coverStrategies, structure, ...strategy }) => ({
        ...strategy,
        bait: [bait.style, bait.color, bait.retrieve, bait.effectiveness],
        covers: coverStrategies.map((each) => Object.values(each).join()).sort(),
        structures: [...structure].sort(),
      }))
      .sort((a, b) => String(a.bait).localeCompare(String(b.bait)));

  // A step that shares no factor with the lists that the situations combine meets each of their values.
  for (let index = 0; index < situations.length; index += 149) {
    const situation = { ...situations[index]!, lakeType, timeOfDayInput: 'Afternoon' as const };
    // The species goes into the conditions here, while `adviceFor` was given it when it was made.
    const asked = await strategies(reader, situation.style, { ...situation, species });
    const { offers } = adviceFor(situation);
    // `strategies` answers for all clarities at once and the adviser for the one in the situation,
    // so the app's list is narrowed before the two are compared.
    expect(briefly(offers.map(({ strategy }) => strategy))).toEqual(
      briefly(asked.filter(({ waterClarity }) => waterClarity === situation.clarity)),
    );
  }
});

/** What the texts say, and between which depths the middle of a card may then lie: bass move a little for a bait. */
const depthsInTexts: [BaitStyle, text: string, from: number, to: number][] = [
  ['Deep Diving Crankbait', '15 feet and more', 12, 27],
  ['Deep Diving Jerkbait', 'ten feet or deeper', 9, 32],
  ['Football Jig', 'between 5 and 40 feet', 5, 40],
  ['Medium Diving Crankbait', 'between 6 and 12 feet', 5, 12],
  ['Squarebill Crankbait', 'the top six feet', 1, 7],
];

test.each([
  ['largemouth', Species.LargemouthBass],
  ['smallmouth', Species.SmallmouthBass],
])('no depth on a card contradicts the text about its bait: %s', { timeout: 30_000 }, async (folder, species) => {
  const db = await createDatabase();
  writeStrategies(db, folder);
  const adviceFor = adviserOf(db, species);
  const cards = Object.values(LakeType)
    .filter((lakeType) => speciesForLake(lakeType, 45).includes(species))
    .flatMap((lakeType) =>
      situations
        .filter(({ lakeLevel, vegetation }) => lakeLevel === 'High' && vegetation)
        .flatMap((situation) => adviceFor({ ...situation, lakeType, timeOfDayInput: 'Afternoon' }).offers),
    )
    .map(({ strategy }) => strategy);
  for (const [style, text, from, to] of depthsInTexts) {
    // Pins the wording that the numbers rest on. If the description of a bait changes, this fails
    // first, and the range in `depthsInTexts` has to be looked at again.
    expect(descriptionForBait(style)).toContain(text);
    // One middle for each cover of each card: bass between 10 and 20 feet count as 15. A band may
    // therefore stick out of the range as long as its middle lies within.
    const middles = cards
      .filter(({ bait }) => bait.style === style)
      .flatMap(({ coverStrategies }) => coverStrategies.map((each) => (each.depthOfFishMin + each.depthOfFishMax) / 2));
    // For a bait without cards, `Math.min` gives Infinity and `Math.max` gives -Infinity, so a
    // style that this species isn't offered passes both checks. The second argument names the bait
    // when a check fails.
    expect(Math.min(...middles), style).toBeGreaterThanOrEqual(from);
    expect(Math.max(...middles), style).toBeLessThanOrEqual(to);
  }
});

const colors = ['Black', 'Bone', 'White'] as const;
const pageOf = (...lines: string[]) => new Page('baits.md', ['# Baits', '## Lakes', ...lines, ''].join('\r\n'));
const lineOf = (cell: string) => pageOf('| Bait | Color |', '| --- | --- |', `| Popper | ${cell} |`).table('Lakes')[0]!;

// The result follows the order of the known names, not of the cell: "White, Black" comes back as
// Black, White.
test('a list names what it wants, what it does not want, or everything', () => {
  const read = (cell: string) => lineOf(cell).many('Color', colors);
  expect([read('White, Black'), read('not Bone'), read('Any')]).toEqual([
    ['Black', 'White'],
    ['Black', 'White'],
    colors,
  ]);
});

// Each row holds the cell, the sentence expected and the way the cell is read. The "Fall" row has
// a fine rating in its cell; it fails because the table has no such column.
test.each<[string, string, (cell: Line) => unknown]>([
  ['Bonne', '"Bonne" is not a name for "Color"', (cell) => cell.one('Color', colors)],
  ['Bone, Wite', '"Wite" is not a name for "Color"', (cell) => cell.many('Color', colors)],
  ['', '"Color" is empty', (cell) => cell.many('Color', colors)],
  ['5', 'the table has no column "Fall"', (cell) => cell.rating('Fall')],
  ['6', '"Color" should be 1 to 5 or a dash', (cell) => cell.rating('Color')],
  ['9', '"Color" should be a whole number from 1 to 5', (cell) => cell.number('Color', 1, 5)],
  ['4', '"Color" should look like 4 - 12, the smaller number first', (cell) => cell.range('Color')],
  ['15 - 8', '"Color" should look like 4 - 12', (cell) => cell.range('Color')],
  ['six - eight', '"Color" should look like 4 - 12', (cell) => cell.range('Color')],
  [`7'3" - 6'10"`, `"Color" should look like 7'0" - 7'3"`, (cell) => cell.lengths('Color')],
])('a mistake is told in a sentence: %s', (cell, message, read) => {
  // `toThrow` with a string looks for a part of the message, so the rows above may give just the
  // beginning of a sentence.
  expect(() => read(lineOf(cell))).toThrow(`baits.md, line 5 ("Lakes", Popper): ${message}`);
});

test('a table without its heading, a line too many and a cell too few are told in a sentence', () => {
  const header = ['| Bait | Color |', '| --- | --- |'];
  expect(() => pageOf().table('Colours')).toThrow('baits.md: there is no table "Colours", only "Lakes"');
  expect(() => pageOf(...header, '| Popper |').table('Lakes')).toThrow('line 5 ("Lakes", Popper): 1 cells');
  expect(() => pageOf(...header, '| Popper | 1 |', '| Popper | 2 |').table('Lakes', 'Bait')).toThrow(
    'line 6 ("Lakes", Popper): line 5 is about Popper too',
  );
});

test('a bait is for the bass that it reaches, and for no place where it never does', () => {
  const depths = pageOf('| Bait | Feet |', '| - | - |', '| Popper | 4 - 12 |').table('Lakes')[0]!;
  // Depth counts downwards, so `highest` is the smaller number of feet.
  const bassAt = (season: Season, highest: number, lowest: number, cover: Cover = 'Docks') =>
    ({
      Cover: cover,
      Season: season,
      'Water Clarity': 'Clear',
      'Fishing Style': 'Shallow',
      'Bass Depth Min': highest,
      'Bass Depth Max': lowest,
    }) as const;
  // The bait works at 4 to 12 feet, and the middles of these bands are 3, 13 and 12. Only the last
  // is within reach, which shows that overlapping isn't enough: 1 - 5 and 8 - 18 both overlap 4 -
  // 12 and are still refused.
  const bass = [bassAt('Spawn', 1, 5), bassAt('Summer', 8, 18), bassAt('Fall', 7, 17)];
  const isReached = reachOf(depths, lineOf('Docks'), bass);
  expect(bass.map(({ Season }) => isReached('Shallow', 'Clear', Season))).toEqual([false, false, true]);
  // Docks are missed in two seasons without complaint because fall is reached. The bluff wall is
  // reached in none, and then `reachOf` itself throws, before any season is asked about.
  expect(() => reachOf(depths, lineOf('Docks'), [...bass, bassAt('Fall', 12, 20, 'Bluff Wall')])).toThrow(
    'line 5 ("Lakes", Popper): it reaches 4 - 12 feet, but at "Bluff Wall" the bass are at 12 - 20',
  );
});

test('a colour needs a picture, and one line for each season', () => {
  const read = (...lines: string[]) => {
    const header = ['| Bait | Seasons | Clear | Stained | Dirty |', '| - | - | - | - | - |'];
    const text = ['## Colours', ...header, ...lines].join('\n');
    return readColors(new Page('baits.md', text), [BaitStyle.Buzzbait]);
  };
  const usual = '| Buzzbait | Any | White | White | Black |';
  expect(read(usual, '| Buzzbait | Fall | White | White | White |').at(-1)?.color).toBe('White');
  expect(() => read('| Buzzbait | Any | White | Red | Black |')).toThrow('there is no picture of a Buzzbait in Red');
  // A line for "Any" may stand beside one for a single season, as above, but two lines for "Any"
  // clash.
  expect(() => read(usual, usual)).toThrow('another line has the colours of Buzzbait in the season Winter too');
});
