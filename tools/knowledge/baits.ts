/*
 * Turns the tables on baits into rows of the strategy tables. `writeBaits` reads the tackle first,
 * whose lines decide which baits there are and in what order; `linesOf` brings the other tables
 * into that order, so one index means the same bait throughout. Colours and depths come from the
 * common page, the rest from the page of the species. `writePlaces` has to run before, because its
 * result supplies the covers, structures, lake types and depths. A wrong cell throws, possibly
 * after some tables have been written.
 */
import { StrategyTable } from '@/patterns/StrategyTable';
import { seasonColumns, windBands } from '@/patterns/strategyQuery';
import {
  BaitColor,
  BaitProfile,
  BaitStyle,
  LineType,
  Retrieve,
  RodAction,
  RodPower,
  RodType,
  type Season,
} from '@/patterns/vocabulary';
import { picturedBaits } from '@/views/baits/reference/picturedBaits';
import { bands, clarities, combine, seasons, styles, yesOrNo } from './combine';
import type { KnowledgeDatabase } from './database';
import { Page } from './Page';
import type { writePlaces } from './places';
import { reachOf } from './reach';

/**
 * These are both the column headings on the page and the values written for the sky.
 */
const skies = ['Sunny', 'Cloudy'];

/**
 * What the ratings from 1 to 5 count for. The season decides most, then what the weather does today; a bait that has a 5
 * everywhere reaches the 25 points that fill the app's scale.
 */
export const pointsOf = {
  season: [0, 1, 3, 6, 8],
  wind: [0, 1, 2, 4, 6],
  sky: [0, 1, 2, 3, 4],
  lake: [0, 1, 2, 3, 4],
  clarity: [0, 0, 1, 2, 3],
};

/** What is true of a bait for every species. */
export const commonPage = () => new Page('baits.md');

/** Every bait's colours by season and clarity, each of them pictured. A line for some seasons wins over the one for all. */
export function readColors(page: Page, baits: readonly BaitStyle[]) {
  // Every line is checked for all clarities, even if its bait isn't among `baits`. Only the word
  // "Any" makes a line the general one; a line that lists all seasons by name counts as special.
  const lines = page.table('Colours').map((line) => {
    const bait = line.one('Bait', Object.values(BaitStyle));
    for (const clarity of clarities) {
      const color = line.one(clarity, Object.values(BaitColor));
      if (!picturedBaits.get(bait)?.pictureKeys.has(color)) line.fail(`there is no picture of a ${bait} in ${color}`);
    }
    return { bait, line, isForAll: line.text('Seasons') === 'Any', seasons: line.many('Seasons', seasons) };
  });
  return combine({ bait: baits, season: seasons }).flatMap(({ bait, season }) => {
    // With one line for "Any" and one for "Fall", Fall takes the second and the other seasons the
    // first. Two special lines for the same season fail, as do two general ones where no special
    // line steps in.
    const fitting = lines.filter((each) => each.bait === bait && each.seasons.includes(season));
    const special = fitting.filter(({ isForAll }) => !isForAll);
    const [chosen, second] = special.length > 0 ? special : fitting;
    if (!chosen) page.fail(`there is no colour for ${bait} in the season ${season}`);
    if (second) second.line.fail(`another line has the colours of ${bait} in the season ${season} too`);
    return clarities.map((clarity) => ({ bait, season, clarity, color: chosen.line.text(clarity) }));
  });
}

/** The table's line for each bait; none may be missing. `known` are those that it may speak of. */
export function linesOf(page: Page, heading: string, baits: readonly BaitStyle[], known = baits) {
  // The key "Bait" makes `table` refuse a second line for a bait, so the map can't lose one. A
  // line for a bait in `known` but not in `baits` is passed over; one outside `known` fails.
  const lines = new Map(page.table(heading, 'Bait').map((line) => [line.one('Bait', known), line]));
  return baits.map((bait) => {
    const line = lines.get(bait) ?? page.fail(`there is no line for ${bait} in the table "${heading}"`);
    return { bait, line };
  });
}

/** The tackle of each bait of a species. */
export const readTackle = (page: Page) =>
  page.table('Tackle', 'Bait').map((line) => {
    const [lengthMin, lengthMax] = line.lengths('Rod length');
    const [testMin, testMax] = line.range('Test');
    // The line itself is kept because `writeBaits` still reads the style, grass and ease from it.
    return {
      line,
      bait: line.one('Bait', Object.values(BaitStyle)),
      profile: line.one('Profile', Object.values(BaitProfile)),
      reel: line.one('Reel', Object.values(RodType)),
      lengthMin,
      lengthMax,
      action: line.one('Action', Object.values(RodAction)),
      power: line.one('Power', Object.values(RodPower)),
      lineType: line.one('Line', Object.values(LineType)),
      testMin,
      testMax,
      gearRatio: line.text('Gear ratio'),
      retrieve: line.one('Retrieve', Object.values(Retrieve)),
    };
  });

/** Writes what a species eats, from the tables in its baits.md. */
export function writeBaits(db: KnowledgeDatabase, page: Page, known: ReturnType<typeof writePlaces>) {
  const tackle = readTackle(page);
  const baits = tackle.map(({ bait }) => bait);
  const common = commonPage();
  const conditions = linesOf(page, 'Seasons and conditions', baits);

  /** One row for each value that a bait is rated for. */
  const writeRatings = (
    table: StrategyTable,
    column: string,
    lines: typeof conditions,
    values: Iterable<[heading: string, value: string]>,
    worth: readonly number[],
  ) => {
    // The values are walked again for each bait, so they are first copied into an array.
    const headings = [...values];
    db.table(
      table,
      lines.flatMap(({ bait, line }) =>
        headings.flatMap(([heading, value]) => {
          // A dash writes no row, and `adviserOf` leaves out a bait whose row is missing. A 1 does
          // write a row, worth 0 points. For the season, a 4 is worth `worth[3]`, which is 6.
          const rating = line.rating(heading);
          return rating === null ? [] : [{ 'Bait Style': bait, [column]: value, Effectiveness: worth[rating - 1]! }];
        }),
      ),
    );
  };
  const same = (values: readonly string[]) => values.map((value): [string, string] => [value, value]);
  const lakes = linesOf(page, 'Lakes', baits);
  writeRatings(StrategyTable.BaitLakeType, 'Lake Type', lakes, known.lakeTypes, pointsOf.lake);
  writeRatings(StrategyTable.BaitSeason, 'Season', conditions, same(seasons), pointsOf.season);
  writeRatings(StrategyTable.BaitClouds, 'Sky', conditions, same(skies), pointsOf.sky);
  writeRatings(StrategyTable.BaitWaterClarity, 'Water Clarity', conditions, same(clarities), pointsOf.clarity);
  // The page rates bands of wind, while the table wants each wind. Winds of the same band
  // therefore get the same rating.
  writeRatings(
    StrategyTable.BaitWind,
    'Wind',
    conditions,
    Object.entries(windBands).map(([wind, band]) => [band, wind]),
    pointsOf.wind,
  );

  const places = linesOf(page, 'Where they are thrown', baits);
  db.table(
    StrategyTable.BaitByCover,
    places.flatMap(({ bait, line }) => combine({ 'Bait Style': [bait], Cover: line.many('Covers', known.covers) })),
  );
  db.table(
    StrategyTable.BaitByStructure,
    places.flatMap(({ bait, line }) =>
      combine({ 'Bait Style': [bait], Structure: line.many('Structures', known.structures) }),
    ),
  );

  // The common page may speak of baits that this species doesn't have, so all styles are known
  // here.
  const depths = linesOf(common, 'Depths', baits, Object.values(BaitStyle));
  /** When the bait at this index gets to the bass, wherever it is thrown. */
  const isReachedBy = (index: number) => {
    const place = places[index]!.line;
    const covers = place.many('Covers', known.covers);
    // A dash for a lake means that the bait isn't used there, so the bass of that lake don't
    // count.
    const lakeTypes = [...known.lakeTypes].filter(([name]) => lakes[index]!.line.rating(name) !== null);
    // Keeps the depths of bass at covers where this bait is thrown, on lakes for which it is
    // rated.
    const bass = known.depths.filter(
      (each) => covers.includes(each.Cover) && lakeTypes.some(([, type]) => type === each['Lake Type']),
    );
    return reachOf(depths[index]!.line, place, bass);
  };
  db.table(
    StrategyTable.BaitTypes,
    tackle.flatMap(({ line, ...each }, index) => {
      // The index fits because `conditions` was built from `baits`, which has the order of
      // `tackle`.
      const { line: rated } = conditions[index]!;
      const gear = {
        'Bait Style': each.bait,
        'Bait Category': each.profile,
        'Reel/Rod Type': each.reel,
        'Rod Length Minimum': each.lengthMin,
        'Rod Length Maximum': each.lengthMax,
        'Rod Action': each.action,
        'Rod Power': each.power,
        'Line Type': each.lineType,
        'Line Test Minimum': each.testMin,
        'Line Test Maximum': each.testMax,
        'Gear Ratio': each.gearRatio,
        Retrieve: each.retrieve,
      };
      const isRated = (value: string) => rated.rating(value) !== null;
      const waters = { 'Offshore / Shallow': line.many('Style', styles), 'Water Clarity': clarities.filter(isRated) };
      const isReached = isReachedBy(index);
      // A season counts only if the bait is rated for it and also gets down or up to the bass in
      // this style and clarity.
      const serves = (season: Season, water: ReturnType<typeof combine<typeof waters>>[number]) =>
        isRated(season) && isReached(water['Offshore / Shallow'], water['Water Clarity'], season);
      // One water in which the bait reaches the bass is enough for a season. If there is none, the
      // rating could never lead to advice, so the page has to be corrected.
      const inVain = seasons.find((each) => isRated(each) && !combine(waters).some((water) => serves(each, water)));
      if (inVain) rated.fail(`it is rated for the season ${inVain}, but doesn't reach the bass then`);
      // Each combination becomes a row. One style, two clarities, two bands of wind, one value for
      // grass, both for current and both skies make 1 * 2 * 2 * 1 * 2 * 2 = 16.
      return combine({
        ...waters,
        Wind: bands.filter(isRated),
        Grass: [line.one('Grass', yesOrNo)],
        Current: rated.many('Current', yesOrNo),
        Sky: skies.filter(isRated),
      }).map((row) => {
        // Seasons don't multiply the rows; each is a column with "Yes" or "No", which `adviserOf`
        // reads to drop a bait out of season.
        const inSeason = seasons.map((season) => [seasonColumns[season], serves(season, row) ? 'Yes' : 'No']);
        return { ...gear, ...row, ...Object.fromEntries(inSeason) };
      });
    }),
  );

  db.table(
    StrategyTable.BaitColorSelection,
    readColors(common, baits).map(({ bait, season, clarity, color }) => {
      // The keys are the column names of this table, in which only `Color` has a capital.
      return { bait, season, water_clarity: clarity, Color: color };
    }),
  );
  db.table(
    StrategyTable.RetrieveSelection,
    tackle.map(({ bait, retrieve }) => ({ 'Bait Style': bait, Retrieve: retrieve })),
  );
  // `checkStrategies` takes its list of all baits from this table, so each bait needs exactly one
  // row.
  db.table(
    StrategyTable.BaitEaseOfUse,
    tackle.map(({ bait, line }) => ({ 'Bait Style': bait, 'Ease of Use': line.number('Ease', 1, 5) })),
  );
}
