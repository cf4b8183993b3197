/*
 * Works out in memory which baits and places fit a situation, from the strategy tables of one
 * species. `adviserOf` reads the tables once and groups their rows by the columns that will be
 * asked for; the function it returns only looks up and filters, so it doesn't see later changes to
 * the database. Each call first joins suitable covers and structures into places. A bait then
 * becomes an offer if its conditions fit, it has all five ratings and it is thrown at one of those
 * places.
 */
import type { LakeType, SectionOfLake } from '@/lakes/vocabulary';
import { smallmouthLakeTypes } from '@/patterns/strategies';
import type { Bait, Strategy } from '@/patterns/strategy';
import { seasonColumns, strategyParameters, type StrategyConditions } from '@/patterns/strategyQuery';
import { StrategyTable as Table } from '@/patterns/StrategyTable';
import {
  Species,
  type BaitStyle,
  type Cover,
  type FishingStyle,
  type Structure,
  type WaterClarity,
} from '@/patterns/vocabulary';
import type { KnowledgeDatabase } from './database';

type Row = Record<string, string>;

/**
 * The species is left out because `adviserOf` fixes it for all situations.
 */
export interface Situation extends Omit<StrategyConditions, 'species'> {
  lakeType: LakeType;
  style: FishingStyle;
  clarity: WaterClarity;
}

export interface Offer {
  strategy: Strategy;
  /** Of 25, which the app makes one of ten. */
  points: number;
  /**
   * The part of `points` that comes from the season's rating.
   */
  pointsOfSeason: number;
  /** How many rows the app's query returns for the bait. */
  rows: number;
}

/** Finds a table's rows by their texts in some of its columns. */
function rowsBy(db: KnowledgeDatabase, table: Table, ...columns: string[]) {
  // The texts of a lookup must come in the order of `columns`, because both are joined into one
  // key. Rows with the same key stay in the order in which the query returned them.
  const groups = new Map<string, Row[]>();
  for (const row of db.all<Row>(`SELECT * FROM "${table}"`)) {
    const key = columns.map((column) => row[column]).join('|');
    const group = groups.get(key);
    if (group) group.push(row);
    else groups.set(key, [row]);
  }
  return (...texts: string[]) => groups.get(texts.join('|')) ?? [];
}

const textsOf = <Text extends string>(rows: Row[], column: string) => rows.map((row) => row[column] as Text);
/**
 * "Any" and "Both" in a row fit every situation. Otherwise the row needs one of the wanted texts.
 */
const isWanted = (value: string | undefined, ...wanted: string[]) =>
  value === 'Any' || value === 'Both' || wanted.includes(value!);

/**
 * Answers what the app's strategy query answers, but so fast that every situation can be looked at. A test holds the
 * two together.
 */
export function adviserOf(db: KnowledgeDatabase, species: Species) {
  const sections = rowsBy(db, Table.SectionOfLake, 'Lake Type', 'Fishing Style', 'Season', 'Water Clarity');
  const structuresOfSeason = rowsBy(db, Table.StructureSelectionSeason, 'Season', 'Lake Type');
  const structuresOfWeather = rowsBy(db, Table.StructureSelectionWeather, 'Water Clarity', 'Style');
  const coversOfSeason = rowsBy(
    db,
    Table.CoverSelectionSeason,
    'Season',
    'Lake Type',
    'Water Clarity',
    'Fishing Style',
  );
  const coversOfWeather = rowsBy(db, Table.CoverSelection, 'Water Clarity', 'Style');
  const structuresOfCover = rowsBy(db, Table.CoverTypes, 'Cover');
  const baitTypes = rowsBy(db, Table.BaitTypes, 'Water Clarity', 'Wind', 'Current', 'Sky', 'Offshore / Shallow');
  const colors = rowsBy(db, Table.BaitColorSelection, 'bait', 'season', 'water_clarity');
  /** The covers and structures for each bait. */
  const placesOfBait = new Map<string, Set<string>>();
  // Covers and structures go into one set for each bait, which is later asked about both.
  for (const [table, column] of [
    [Table.BaitByCover, 'Cover'] as const,
    [Table.BaitByStructure, 'Structure'] as const,
  ]) {
    for (const row of db.all<Row>(`SELECT * FROM "${table}"`)) {
      const known = placesOfBait.get(row['Bait Style']!) ?? new Set();
      placesOfBait.set(row['Bait Style']!, known.add(row[column]!));
    }
  }
  const ratings = {
    lake: rowsBy(db, Table.BaitLakeType, 'Bait Style', 'Lake Type'),
    season: rowsBy(db, Table.BaitSeason, 'Bait Style', 'Season'),
    sky: rowsBy(db, Table.BaitClouds, 'Bait Style', 'Sky'),
    clarity: rowsBy(db, Table.BaitWaterClarity, 'Bait Style', 'Water Clarity'),
    wind: rowsBy(db, Table.BaitWind, 'Bait Style', 'Wind'),
  };

  return (situation: Situation) => {
    const { lakeType, style, clarity } = situation;
    // For smallmouth, some lake types are looked up under another one. The lookups below must use
    // `lake`, not `lakeType`.
    const lake = (species === Species.SmallmouthBass && smallmouthLakeTypes[lakeType]) || lakeType;
    const texts = strategyParameters(clarity, style, { ...situation, lakeType: lake, species });
    // The values are taken by position: `current` is the fifth, `wind` the twelfth. A change of
    // order in `strategyParameters` has to be followed here, and a missing value would become an
    // empty text instead of an error.
    const [season = '', , , , current = '', band = '', grass = '', weather = '', level = '', levelBand = ''] = texts;
    const [sky = '', wind = ''] = texts.slice(10);

    // A structure has to pass twice: listed for the season on this lake, and fitting today's
    // weather.
    const inSeason = new Set(textsOf(structuresOfSeason(season, lake), 'Structure'));
    // "No" is always among the wanted texts for grass, so such a row fits water with grass too,
    // while a "Yes" row needs `grass` to be "Yes".
    const structures = structuresOfWeather(clarity, style).filter(
      (row) =>
        inSeason.has(row['Structure']!) &&
        isWanted(row['Current'], current) &&
        isWanted(row['Wind'], band) &&
        isWanted(row['Grass'], 'No', grass),
    );
    // The water level may match by its own name or by its band.
    const covers = coversOfWeather(clarity, style).filter(
      (row) =>
        isWanted(row['Grass'], 'No', grass) &&
        isWanted(row['Best Weather'], weather) &&
        isWanted(row['Wind'], band) &&
        isWanted(row['Current'], current) &&
        isWanted(row['Water Level'], level, levelBand),
    );
    // Covers and structures share this set. Below, a cover stays only if it is in here and at
    // least one of its structures is too.
    const suitable = new Set([...textsOf(structures, 'Structure'), ...textsOf(covers, 'Cover')]);
    /** Where bass are, whether or not a bait is thrown there. */
    const places = coversOfSeason(season, lake, clarity, style)
      .filter(({ Cover: cover }) => suitable.has(cover!))
      .map((row) => ({
        cover: row['Cover'] as Cover,
        depths: { depthOfFishMin: Number(row['Bass Depth Min']), depthOfFishMax: Number(row['Bass Depth Max']) },
        structures: textsOf<Structure>(structuresOfCover(row['Cover']!), 'Structure').filter((each) =>
          suitable.has(each),
        ),
      }))
      .filter((place) => place.structures.length > 0);

    // There must be a row for every combination of lake, style, season and clarity; without one
    // this throws, even if no bait would fit.
    const sectionOfLake = sections(lake, style, season, clarity)[0]!['Section of Lake'] as SectionOfLake;
    const offers = baitTypes(clarity, band, current, sky, style).flatMap((type): Offer[] => {
      const bait = type['Bait Style'] as BaitStyle;
      if (!isWanted(type['Grass'], 'No', grass) || type[seasonColumns[situation.season]] !== 'Yes') return [];
      // The season has to stay second, since `pointsOfSeason` is read by index. A bait without a
      // row for one of these values gets NaN there.
      const rated = [
        ratings.lake(bait, lake),
        ratings.season(bait, season),
        ratings.sky(bait, sky),
        ratings.clarity(bait, clarity),
        ratings.wind(bait, wind),
      ].map(([row]) => Number(row?.['Effectiveness']));
      // One NaN makes the whole sum NaN, so a single missing rating drops the bait; a rating worth
      // 0 points doesn't. With 8 + 6 + 4 + 4 + 3 = 25 points the effectiveness is 50 / 5 = 10,
      // with 18 it is 7.2, rounded to 7.
      const points = rated.reduce((total, each) => total + each, 0);
      if (Number.isNaN(points)) return [];

      const isThrownAt = placesOfBait.get(bait)!;
      // Narrows the places to this bait: first the covers, then the structures of each. A cover
      // left without a structure goes too. The copies keep `places` whole for the next bait.
      const own = places
        .filter(({ cover }) => isThrownAt.has(cover))
        .map((place) => ({ ...place, structures: place.structures.filter((each) => isThrownAt.has(each)) }))
        .filter((place) => place.structures.length > 0);
      if (own.length === 0) return [];
      const strategy: Strategy = {
        sectionOfLake,
        fishingStyle: style,
        structure: [...new Set(own.flatMap((place) => place.structures))],
        coverStrategies: own.map(({ cover, depths }) => ({ cover, ...depths })),
        bait: {
          style: bait,
          retrieve: type['Retrieve'],
          color: colors(bait, season, clarity)[0]!['Color'],
          // As the app rounds it.
          effectiveness: Math.round((points * 2) / 5),
        } as Bait,
        waterClarity: clarity,
        species,
      };
      // Counts pairs of cover and structure. Two covers with 3 and 2 structures make 5 rows, even
      // if they share a structure that the strategy names once.
      const rows = own.reduce((total, place) => total + place.structures.length, 0);
      return [{ strategy, points, pointsOfSeason: rated[1]!, rows }];
    });
    return { offers, places };
  };
}
