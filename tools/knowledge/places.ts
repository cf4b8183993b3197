/*
 * Turns the tables of one page into the database tables that say where bass hold: sections of a
 * lake, structures, covers and depths. The lakes are read first, because their names on the page
 * are the vocabulary for the tables after them; the app's names are put in when rows are made. In
 * the same way the structures and covers found early limit what later tables may name. The order
 * of the `db.table` calls is part of the result, since it shapes the bytes of the file.
 */
import { smallmouthLakeTypes } from '@/patterns/strategies';
import { StrategyTable } from '@/patterns/StrategyTable';
import { LakeType, SectionOfLake } from '@/lakes/vocabulary';
import { Cover, Structure } from '@/patterns/vocabulary';
import { bands, clarities, combine, seasons, styles, yesOrNo } from './combine';
import type { KnowledgeDatabase } from './database';
import type { Line, Page } from './Page';

/**
 * The page of either species is read with this one list, so it holds the app's general lake types
 * and those for smallmouth.
 */
const lakeTypeNames = [...Object.values(LakeType), ...Object.values(smallmouthLakeTypes)];

/** Deeper than anyone fishes for bass. */
const DEEPEST = 100;

/** "Any" as the databases' wildcard instead of one row for each value. */
const orAny = (line: Line, column: string, known: readonly string[], wildcard = 'Any') =>
  line.text(column) === 'Any' ? [wildcard] : line.many(column, known);

/** Writes where a species holds, from the tables in its places.md. */
export function writePlaces(db: KnowledgeDatabase, page: Page) {
  // Naming the column "Lake" makes a repeated lake an error, so the maps below can't lose a line
  // to a later one.
  const lakes = page.table('Lakes', 'Lake');
  const lakeNames = lakes.map((lake) => lake.text('Lake'));
  const lakeTypes = new Map(lakes.map((lake) => [lake.text('Lake'), lake.one('Name in the app', lakeTypeNames)]));
  const deepest = new Map(lakes.map((lake) => [lake.text('Lake'), lake.number('Deepest', 1, DEEPEST)]));

  /** The one line that speaks of a style, a lake and a clarity. */
  const bySituation = (heading: string, lakesOf: (line: Line) => string[]) => {
    const known = new Map<string, Line>();
    for (const line of page.table(heading)) {
      const lists = {
        style: [line.one('Style', styles)],
        lake: lakesOf(line),
        clarity: line.many('Clarity', clarities),
      };
      // A line is filed under each combination it covers: one style, two lakes and three clarities
      // make six entries that all point to the same line.
      for (const { style, lake, clarity } of combine(lists)) {
        const place = `${lake}, ${style}, ${clarity} water`;
        // Without this, the later of two lines would silently replace the earlier one.
        if (known.has(place)) line.fail(`another line speaks of ${place} too`);
        known.set(place, line);
      }
    }
    // Gaps show up only here, when a combination is asked for, so a table needs no lines for
    // combinations that nobody looks up.
    return (lake: string, style: string, clarity: string) => {
      const place = `${lake}, ${style}, ${clarity} water`;
      return known.get(place) ?? page.fail(`no line of the table "${heading}" speaks of ${place}`);
    };
  };

  const sectionOf = bySituation('Sections', (line) => [line.one('Lake', lakeNames)]);
  // The table has one column for each season, so the line is found without the season, which then
  // picks the cell.
  db.table(
    StrategyTable.SectionOfLake,
    combine({ lake: lakeNames, style: styles, season: seasons, clarity: clarities }).map(
      ({ lake, style, season, clarity }) => ({
        'Lake Type': lakeTypes.get(lake)!,
        'Fishing Style': style,
        Season: season,
        'Water Clarity': clarity,
        'Section of Lake': sectionOf(lake, style, clarity).one(season, Object.values(SectionOfLake)),
      }),
    ),
  );

  // A structure may have several lines here, one for each kind of weather, hence the set. It
  // becomes the list of names that the other tables may use, so a structure without a line here is
  // refused there.
  const structureLines = page.table('Structures by style and weather');
  const structures = [...new Set(structureLines.map((line) => line.one('Structure', Object.values(Structure))))];
  db.table(
    StrategyTable.StructureSelectionSeason,
    page.table('Structures through the year').flatMap((line) =>
      combine({
        Structure: [line.one('Structure', structures)],
        Season: line.many('Seasons', seasons),
        'Lake Type': line.many('Lakes', lakeNames).map((name) => lakeTypes.get(name)!),
      }),
    ),
  );
  db.table(
    StrategyTable.StructureSelectionWeather,
    structureLines.flatMap((line) =>
      combine({
        Structure: [line.text('Structure')],
        'Water Clarity': line.many('Clarity', clarities),
        Style: [line.one('Style', styles)],
        Current: orAny(line, 'Current', yesOrNo),
        Wind: orAny(line, 'Wind', bands),
        Grass: orAny(line, 'Grass', yesOrNo),
      }),
    ),
  );

  const places = page.table('Covers', 'Cover');
  const covers = places.map((line) => line.one('Cover', Object.values(Cover)));
  db.table(
    StrategyTable.CoverTypes,
    places.flatMap((line) => combine({ Cover: [line.text('Cover')], Structure: line.many('Structures', structures) })),
  );

  const weather = new Map(
    page.table('Covers that need their weather', 'Cover').map((line) => [line.one('Cover', covers), line]),
  );
  db.table(
    StrategyTable.CoverSelection,
    places.flatMap((place) => {
      // A cover without a line in the weather table gets the wildcards and all clarities, so it is
      // never held back by weather. The wildcard for grass is "Both", while the other columns use
      // "Any".
      const line = weather.get(place.one('Cover', covers));
      return combine({
        Cover: [place.text('Cover')],
        'Water Clarity': line?.many('Clarity', clarities) ?? clarities,
        Grass: line ? orAny(line, 'Grass', yesOrNo, 'Both') : ['Both'],
        'Best Weather': line ? orAny(line, 'Sky', ['Sun', 'Cloudy']) : ['Any'],
        Wind: line ? orAny(line, 'Wind', bands) : ['Any'],
        Current: line ? orAny(line, 'Current', yesOrNo) : ['Any'],
        'Water Level': line ? orAny(line, 'Level', ['High', 'Normal', 'Low', 'Not Low']) : ['Any'],
        Style: [place.one('Style', styles)],
      });
    }),
  );

  // Lakes keep their names from the page here, because `depthOf` looks up depths by them. They are
  // translated when the rows are made.
  const inSeason = page.table('Covers through the year').flatMap((line) =>
    combine({
      cover: [line.one('Cover', covers)],
      lake: line.many('Lakes', lakeNames),
      season: line.many('Seasons', seasons),
    }),
  );
  const depthsOf = bySituation('Depths', (line) => line.many('Lakes', lakeNames));
  /** The band for the season, cut off where the cover or the lake ends. */
  const depthOf = (cover: Line, lake: string, clarity: string, season: string) => {
    const [from, to] = depthsOf(lake, cover.text('Style'), clarity).range(season);
    // The shallower of the two ends counts: a cover that goes down to 30 feet in a lake of 20 ends
    // at 20.
    const end = Math.min(cover.number('Deepest', 1, DEEPEST), deepest.get(lake)!);
    // A band that fits is left alone. Otherwise it stops at the end and starts no deeper than two
    // thirds of it, so it keeps some height even if it lay wholly below: 20 - 30 with an end of 15
    // becomes 10 - 15, while 4 - 20 becomes 4 - 15.
    return to <= end ? { from, to } : { from: Math.min(from, Math.floor((end * 2) / 3)), to: end };
  };
  // Rows exist only for the lakes and seasons that "Covers through the year" gives a cover; a
  // cover without a line there gets none.
  const depths = places.flatMap((line) =>
    inSeason
      .filter(({ cover }) => cover === line.text('Cover'))
      .flatMap(({ cover, lake, season }) =>
        clarities.map((clarity) => {
          const { from, to } = depthOf(line, lake, clarity, season);
          return {
            Cover: cover,
            Season: season,
            'Lake Type': lakeTypes.get(lake)!,
            'Water Clarity': clarity,
            'Fishing Style': line.text('Style'),
            'Bass Depth Min': from,
            'Bass Depth Max': to,
          };
        }),
      ),
  );
  // The same rows are written and returned, so the caller can work with the depths after the cut
  // without querying for them.
  db.table(StrategyTable.CoverSelectionSeason, depths);
  return { lakeTypes, structures, covers, depths };
}
