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
import { bands, clarities, combine, seasons, styles, yesOrNo } from './combine';
import type { KnowledgeDatabase } from './database';
import type { Page } from './Page';
import type { writePlaces } from './places';

const skies = ['Sunny', 'Cloudy'];

/** A bait's colour for each season and clarity. A line for some seasons wins over the line for all. */
export function colorsOf(page: Page, bait: BaitStyle) {
  const lines = page.table('Colours').filter((line) => line.one('Bait', Object.values(BaitStyle)) === bait);
  return seasons.flatMap((season) => {
    const fitting = lines.filter((line) => line.many('Seasons', seasons).includes(season));
    const line = fitting.find((each) => each.text('Seasons') !== 'Any') ?? fitting[0];
    if (!line) page.fail(`there is no colour for ${bait} in the season ${season}`);
    return clarities.map((clarity) => {
      return { color: line.one(clarity, Object.values(BaitColor)), season, water_clarity: clarity };
    });
  });
}

/** Writes what a species eats, from the tables in its baits.md. */
export function writeBaits(db: KnowledgeDatabase, page: Page, known: ReturnType<typeof writePlaces>) {
  const tackle = page.table('Tackle');
  const baits = tackle.map((line) => line.one('Bait', Object.values(BaitStyle)));

  /** The table's line for each bait; none may be missing. */
  const linesOf = (heading: string) => {
    const lines = page.table(heading);
    return baits.map((bait) => {
      const line =
        lines.find((each) => each.one('Bait', baits) === bait) ??
        page.fail(`there is no line for ${bait} in the table "${heading}"`);
      return { bait, line };
    });
  };
  const conditions = linesOf('Seasons and conditions');

  /** One row for each value that a bait is rated for. */
  const writeRatings = (
    table: StrategyTable,
    column: string,
    lines: typeof conditions,
    values: Iterable<[heading: string, value: string]>,
  ) => {
    const headings = [...values];
    db.table(
      table,
      lines.flatMap(({ bait, line }) =>
        headings
          .map(([heading, value]) => ({ 'Bait Style': bait, [column]: value, Effectiveness: line.rating(heading) }))
          .filter(({ Effectiveness }) => Effectiveness !== null),
      ),
    );
  };
  const same = (values: readonly string[]) => values.map((value): [string, string] => [value, value]);
  writeRatings(StrategyTable.BaitLakeType, 'Lake Type', linesOf('Lakes'), known.lakeTypes);
  writeRatings(StrategyTable.BaitSeason, 'Season', conditions, same(seasons));
  writeRatings(StrategyTable.BaitClouds, 'Sky', conditions, same(skies));
  writeRatings(StrategyTable.BaitWaterClarity, 'Water Clarity', conditions, same(clarities));
  writeRatings(
    StrategyTable.BaitWind,
    'Wind',
    conditions,
    Object.entries(windBands).map(([wind, band]) => [band, wind]),
  );

  const places = linesOf('Where they are thrown');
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
    tackle.flatMap((line, index) => {
      const { bait, line: rated } = conditions[index]!;
      const [lengthMin, lengthMax] = line.range('Rod length');
      const [testMin, testMax] = line.range('Test').map(Number);
      const gear = {
        'Bait Style': bait,
        'Bait Category': line.one('Profile', Object.values(BaitProfile)),
        'Reel/Rod Type': line.one('Reel', Object.values(RodType)),
        'Rod Length Minimum': lengthMin,
        'Rod Length Maximum': lengthMax,
        'Rod Action': line.one('Action', Object.values(RodAction)),
        'Rod Power': line.one('Power', Object.values(RodPower)),
        'Line Type': line.one('Line', Object.values(LineType)),
        'Line Test Minimum': testMin!,
        'Line Test Maximum': testMax!,
        'Gear Ratio': line.text('Gear ratio'),
        Retrieve: line.one('Retrieve', Object.values(Retrieve)),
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
    baits.flatMap((bait) => colorsOf(page, bait).map(({ color, ...row }) => ({ bait, ...row, Color: color }))),
  );
  db.table(
    StrategyTable.RetrieveSelection,
    tackle.map((line) => ({ 'Bait Style': line.text('Bait'), Retrieve: line.text('Retrieve') })),
  );
  db.table(
    StrategyTable.BaitEaseOfUse,
    tackle.map((line) => ({ 'Bait Style': line.text('Bait'), 'Ease of Use': line.number('Ease') })),
  );
}
