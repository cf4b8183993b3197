import { smallmouthLakeTypes } from '@/patterns/strategies';
import { StrategyTable } from '@/patterns/StrategyTable';
import { LakeType, SectionOfLake } from '@/lakes/vocabulary';
import { Cover, FishingStyle, Structure } from '@/patterns/vocabulary';
import { bands, clarities, combine, seasons, styles, yesOrNo } from './combine';
import type { KnowledgeDatabase } from './database';
import type { Line, Page } from './Page';

const lakeTypeNames = [...Object.values(LakeType), ...Object.values(smallmouthLakeTypes)];

/** "Any" as the databases' wildcard instead of one row for each value. */
const orAny = (line: Line, column: string, known: readonly string[], wildcard = 'Any') =>
  line.text(column) === 'Any' ? [wildcard] : line.many(column, known);

/** Writes where a species holds, from the tables in its places.md. */
export function writePlaces(db: KnowledgeDatabase, page: Page) {
  const lakes = page.table('Lakes');
  const lakeNames = lakes.map((lake) => lake.text('Lake'));
  const lakeTypes = new Map(lakes.map((lake) => [lake.text('Lake'), lake.one('Name in the app', lakeTypeNames)]));
  const lakeTypesOf = (line: Line) => line.many('Lakes', lakeNames).map((name) => lakeTypes.get(name)!);

  db.table(
    StrategyTable.SectionOfLake,
    page.table('Sections').flatMap((line) =>
      combine({
        'Lake Type': [lakeTypes.get(line.one('Lake', lakeNames))!],
        'Fishing Style': [line.one('Style', styles)],
        Season: seasons,
        'Water Clarity': line.many('Clarity', clarities),
      }).map((row) => ({ ...row, 'Section of Lake': line.one(row.Season, Object.values(SectionOfLake)) })),
    ),
  );

  const structureLines = page.table('Structures by style and weather');
  const structures = [...new Set(structureLines.map((line) => line.one('Structure', Object.values(Structure))))];
  db.table(
    StrategyTable.StructureSelectionSeason,
    page.table('Structures through the year').flatMap((line) =>
      combine({
        Structure: [line.one('Structure', structures)],
        Season: line.many('Seasons', seasons),
        'Lake Type': lakeTypesOf(line),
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

  const places = page.table('Covers');
  const covers = places.map((line) => line.one('Cover', Object.values(Cover)));
  db.table(
    StrategyTable.CoverTypes,
    places.flatMap((line) => combine({ Cover: [line.text('Cover')], Structure: line.many('Structures', structures) })),
  );

  const weather = new Map(
    page.table('Covers that need their weather').map((line) => [line.one('Cover', covers), line]),
  );
  db.table(
    StrategyTable.CoverSelection,
    places.flatMap((place) => {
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

  const depths = page.table('Depths');
  const deepest = new Map(lakes.map((lake) => [lake.text('Name in the app'), lake.number('Deepest')]));
  const deepestOfAll = Math.max(...deepest.values());
  /** The band for the season, drawn up in a shallow lake and cut off where the cover ends. */
  const depthOf = (cover: Line, lakeType: string, clarity: string, season: string) => {
    const style = cover.text('Style');
    const line = depths.find((each) => each.text('Style') === style && each.text('Clarity') === clarity);
    if (!line) page.fail(`there is no depth for ${style} in ${clarity} water`);
    const scale = style === FishingStyle.Offshore ? deepest.get(lakeType)! / deepestOfAll : 1;
    const [from, to] = line.range(season).map((feet) => Math.round(Number(feet) * scale)) as [number, number];
    const end = Math.min(cover.number('Deepest'), deepest.get(lakeType)!);
    return to <= end ? { from, to } : { from: Math.min(from, Math.round(end / 2)), to: end };
  };
  db.table(
    StrategyTable.CoverSelectionSeason,
    places.flatMap((line) =>
      combine({
        Cover: [line.text('Cover')],
        Season: line.many('Seasons', seasons),
        'Lake Type': lakeTypesOf(line),
        'Water Clarity': clarities,
        'Fishing Style': [line.text('Style')],
      }).map((row) => {
        const { from, to } = depthOf(line, row['Lake Type'], row['Water Clarity'], row.Season);
        return { ...row, 'Bass Depth Min': from, 'Bass Depth Max': to };
      }),
    ),
  );
  return { lakeTypes, structures, covers };
}
