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
} from '@/patterns/vocabulary';
import { picturedBaits } from '@/views/baits/reference/picturedBaits';
import { bands, clarities, combine, seasons, styles, yesOrNo } from './combine';
import type { KnowledgeDatabase } from './database';
import type { Page } from './Page';
import type { writePlaces } from './places';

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

/** Every bait's colours by season and clarity, each of them pictured. A line for some seasons wins over the one for all. */
export function readColors(page: Page, baits: readonly BaitStyle[]) {
  const lines = page.table('Colours').map((line) => {
    const bait = line.one('Bait', baits);
    for (const clarity of clarities) {
      const color = line.one(clarity, Object.values(BaitColor));
      if (!picturedBaits.get(bait)?.pictureKeys.has(color)) line.fail(`there is no picture of a ${bait} in ${color}`);
    }
    return { bait, line, isForAll: line.text('Seasons') === 'Any', seasons: line.many('Seasons', seasons) };
  });
  return combine({ bait: baits, season: seasons }).flatMap(({ bait, season }) => {
    const fitting = lines.filter((each) => each.bait === bait && each.seasons.includes(season));
    const special = fitting.filter(({ isForAll }) => !isForAll);
    const [chosen, second] = special.length > 0 ? special : fitting;
    if (!chosen) page.fail(`there is no colour for ${bait} in the season ${season}`);
    if (second) second.line.fail(`another line has the colours of ${bait} in the season ${season} too`);
    return clarities.map((clarity) => ({ bait, season, clarity, color: chosen.line.text(clarity) }));
  });
}

/** The table's line for each bait; none may be missing. */
export function linesOf(page: Page, heading: string, baits: readonly BaitStyle[]) {
  const lines = new Map(page.table(heading, 'Bait').map((line) => [line.one('Bait', baits), line]));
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
  const conditions = linesOf(page, 'Seasons and conditions', baits);

  /** One row for each value that a bait is rated for. */
  const writeRatings = (
    table: StrategyTable,
    column: string,
    lines: typeof conditions,
    values: Iterable<[heading: string, value: string]>,
    worth: readonly number[],
  ) => {
    const headings = [...values];
    db.table(
      table,
      lines.flatMap(({ bait, line }) =>
        headings.flatMap(([heading, value]) => {
          const rating = line.rating(heading);
          return rating === null ? [] : [{ 'Bait Style': bait, [column]: value, Effectiveness: worth[rating - 1]! }];
        }),
      ),
    );
  };
  const same = (values: readonly string[]) => values.map((value): [string, string] => [value, value]);
  writeRatings(StrategyTable.BaitLakeType, 'Lake Type', linesOf(page, 'Lakes', baits), known.lakeTypes, pointsOf.lake);
  writeRatings(StrategyTable.BaitSeason, 'Season', conditions, same(seasons), pointsOf.season);
  writeRatings(StrategyTable.BaitClouds, 'Sky', conditions, same(skies), pointsOf.sky);
  writeRatings(StrategyTable.BaitWaterClarity, 'Water Clarity', conditions, same(clarities), pointsOf.clarity);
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

  db.table(
    StrategyTable.BaitTypes,
    tackle.flatMap(({ line, ...each }, index) => {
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
      const inSeason = Object.fromEntries(
        seasons.map((season) => [seasonColumns[season], rated.rating(season) === null ? 'No' : 'Yes']),
      );
      const isRated = (value: string) => rated.rating(value) !== null;
      return combine({
        'Offshore / Shallow': line.many('Style', styles),
        'Water Clarity': clarities.filter(isRated),
        Wind: bands.filter(isRated),
        Grass: [line.one('Grass', yesOrNo)],
        Current: yesOrNo,
        Sky: skies.filter(isRated),
      }).map((row) => ({ ...gear, ...row, ...inSeason }));
    }),
  );

  db.table(
    StrategyTable.BaitColorSelection,
    readColors(page, baits).map(({ bait, season, clarity, color }) => {
      return { bait, season, water_clarity: clarity, Color: color };
    }),
  );
  db.table(
    StrategyTable.RetrieveSelection,
    tackle.map(({ bait, retrieve }) => ({ 'Bait Style': bait, Retrieve: retrieve })),
  );
  db.table(
    StrategyTable.BaitEaseOfUse,
    tackle.map(({ bait, line }) => ({ 'Bait Style': bait, 'Ease of Use': line.number('Ease', 1, 5) })),
  );
}
