/*
 * Asks one species database where to fish and with what, and folds the flat answer into
 * strategies. A caller first gets the section for a clarity and style, and only if there is one
 * passes it to queryStrategies. That builds the SQL for the season, binds the twelve values from
 * strategyParameters and keeps one strategy for each bait style. The SQL's sort order and the
 * folding belong together: the first row of a bait supplies its gear and colour, and later rows
 * only add places.
 */
import type { DatabaseType } from './DatabaseType';
import type { DatabaseReader } from './DatabaseWrapper';
import type { Bait, Strategy } from './strategy';
import { StrategyTable as Table } from './StrategyTable';
import type { SectionOfLake } from '@/lakes/vocabulary';
import {
  Season,
  TimeOfDayInput,
  WaterLevelCategory,
  WindSpeedCategory,
  type BaitStyle,
  type Cover,
  type FishingStyle,
  type Species,
  type Structure,
  type WaterClarity,
} from './vocabulary';

export interface StrategyConditions {
  /** As the species' database names it. */
  lakeType: string;
  /**
   * Used twice: as a bound value for the season tables and, through seasonColumns, as the name of
   * a column in the gear table.
   */
  season: Season;
  windSpeedCategory: WindSpeedCategory;
  /**
   * Bound as two values, itself and Low or Not Low. High water thus matches rows that say Any,
   * High or Not Low, and normal water those that say Any, Normal or Not Low.
   */
  lakeLevel: WaterLevelCategory;
  timeOfDayInput: TimeOfDayInput;
  /**
   * Gear rows must match this exactly, while structures and covers may also say Any.
   */
  isCurrentFlowing: boolean;
  /**
   * True widens the search: rows for grass join those without it. False leaves only the rows that
   * don't need grass.
   */
  vegetation: boolean;
  isSunny: boolean;
  /**
   * Not part of the SQL; it is only copied into the strategies. The caller picks the database that
   * fits it.
   */
  species: Species;
}

/** The column of "Bait Types" that tells whether a row serves a season. */
export const seasonColumns: Record<Season, string> = {
  [Season.Winter]: 'Winter',
  [Season.PreSpawn]: 'PreSpawn',
  [Season.Spawn]: 'Spawn',
  [Season.PostSpawn]: 'PostSpawn',
  [Season.Summer]: 'Summer',
  [Season.Fall]: 'Fall',
};

/**
 * The spelling of the wind in the structure, cover and gear tables. The table of bait
 * effectiveness by wind uses the category's own name instead, so both forms are bound.
 */
export const windBands: Record<WindSpeedCategory, string> = {
  [WindSpeedCategory.Low]: '0 - 4mph',
  [WindSpeedCategory.Medium]: '5 - 9mph',
  [WindSpeedCategory.High]: '10+mph',
};

/** Where to fish, on a lake of this type; none when the database has no advice. */
export async function sectionOfLake(
  db: DatabaseReader,
  database: DatabaseType,
  lakeType: string,
  style: FishingStyle,
  season: Season,
  waterClarity: WaterClarity,
) {
  const row = await db.queryFirst<{ section: SectionOfLake }>(
    database,
    `SELECT "Section of Lake" AS section FROM "${Table.SectionOfLake}"
      WHERE "Lake Type" = ? AND "Fishing Style" = ? AND "Season" = ? AND "Water Clarity" = ?`,
    lakeType,
    style,
    season,
    waterClarity,
  );
  // Undefined means that this style and clarity have no advice, and the caller then skips the
  // strategy query.
  return row?.section;
}

/** One way to fish one bait at one place. */
interface Row extends Bait {
  cover: Cover;
  depthMin: number;
  /**
   * SQLite takes this bare column from the row that holds the minimum depth, so both ends belong
   * to one band. Bands of 2 to 6 and 4 to 12 feet give 2 to 6, not 2 to 12.
   */
  depthMax: number;
  structure: Structure;
}

/**
 * First the places: structures that suit the season and the weather, with the covers found there that suit them too.
 * Then the baits for these places. The order is part of the answer, because a bait's first row decides its colour and
 * its gear.
 */
export const strategySql = (season: Season) => `
WITH
  structures AS (
    SELECT "Structure" FROM "${Table.StructureSelectionSeason}"
    WHERE "Season" = ?1 AND "Lake Type" = ?2
    INTERSECT
    SELECT "Structure" FROM "${Table.StructureSelectionWeather}"
    WHERE "Water Clarity" = ?3 AND "Style" = ?4 AND "Current" IN ('Any', ?5) AND "Wind" IN ('Any', ?6)
      AND "Grass" IN ('Any', 'No', ?7)
  ),
  covers AS (
    SELECT "Cover", min("Bass Depth Min") AS depthMin, "Bass Depth Max" AS depthMax
    FROM "${Table.CoverSelectionSeason}"
    WHERE "Season" = ?1 AND "Lake Type" = ?2 AND "Water Clarity" = ?3 AND "Fishing Style" IN ('Both', ?4)
      AND "Cover" IN (
        SELECT "Cover" FROM "${Table.CoverSelection}"
        WHERE "Water Clarity" = ?3 AND "Grass" IN ('Both', 'No', ?7) AND "Best Weather" IN ('Any', ?8)
          AND "Wind" IN ('Any', ?6) AND "Current" IN ('Any', ?5) AND "Water Level" IN ('Any', ?9, ?10)
          AND "Style" IN ('Both', ?4)
      )
    GROUP BY "Cover"
  ),
  places AS (
    SELECT DISTINCT "Cover", "Structure", depthMin, depthMax
    FROM "${Table.CoverTypes}" JOIN covers USING ("Cover") JOIN structures USING ("Structure")
  ),
  baits AS MATERIALIZED (
    SELECT types.*, colors."Color", retrieves."Retrieve" AS "Selected Retrieve", ease."Ease of Use",
      lakes."Effectiveness" AS byLake, seasons."Effectiveness" AS bySeason, clouds."Effectiveness" AS byClouds,
      clarities."Effectiveness" AS byClarity, winds."Effectiveness" AS byWind
    FROM "${Table.BaitTypes}" AS types
    JOIN "${Table.BaitColorSelection}" AS colors ON colors."bait" = types."Bait Style"
    JOIN "${Table.RetrieveSelection}" AS retrieves USING ("Bait Style")
    JOIN "${Table.BaitEaseOfUse}" AS ease USING ("Bait Style")
    JOIN "${Table.BaitLakeType}" AS lakes USING ("Bait Style")
    JOIN "${Table.BaitSeason}" AS seasons USING ("Bait Style")
    JOIN "${Table.BaitClouds}" AS clouds USING ("Bait Style")
    JOIN "${Table.BaitWaterClarity}" AS clarities USING ("Bait Style")
    JOIN "${Table.BaitWind}" AS winds USING ("Bait Style")
    WHERE types."Water Clarity" = ?3 AND types."Wind" = ?6 AND types."Grass" IN ('No', ?7) AND types."Current" = ?5
      AND types."Sky" = ?11 AND types."Offshore / Shallow" = ?4 AND types."${seasonColumns[season]}" = 'Yes'
      AND colors."season" = ?1 AND colors."water_clarity" = ?3
      AND lakes."Lake Type" = ?2 AND seasons."Season" = ?1 AND clouds."Sky" = ?11
      AND clarities."Water Clarity" = ?3 AND winds."Wind" = ?12
  )
SELECT "Bait Style" AS style, "Offshore / Shallow" AS fishingStyle, "Reel/Rod Type" AS rodType,
  "Rod Length Minimum" AS rodLengthMin, "Rod Length Maximum" AS rodLengthMax, "Rod Action" AS rodAction,
  "Rod Power" AS rodPower, "Line Type" AS lineType, "Line Test Minimum" AS lineTestMin,
  "Line Test Maximum" AS lineTestMax, "Gear Ratio" AS gearRatio, "Color" AS color, "Cover" AS cover, depthMin, depthMax,
  "Structure" AS structure, "Selected Retrieve" AS retrieve, CAST("Ease of Use" AS INTEGER) AS easeOfUse,
  CAST(byLake AS INTEGER) + CAST(bySeason AS INTEGER) + CAST(byClouds AS INTEGER) + CAST(byClarity AS INTEGER)
    + CAST(byWind AS INTEGER) AS effectiveness
FROM places
JOIN "${Table.BaitByCover}" USING ("Cover")
JOIN "${Table.BaitByStructure}" USING ("Structure", "Bait Style")
JOIN baits USING ("Bait Style")
ORDER BY "Bait Style", "Offshore / Shallow", "Reel/Rod Type", "Rod Length Minimum", "Rod Length Maximum", "Rod Action",
  "Line Type", "Line Test Minimum", "Line Test Maximum", baits."Retrieve", "Gear Ratio", "Color", "Cover", depthMin,
  depthMax, "Structure", "Selected Retrieve", "Ease of Use", byLake, bySeason, byClouds, byClarity, byWind`;

/** What `strategySql` asks for, in the order of its numbered parameters. */
export function strategyParameters(waterClarity: WaterClarity, style: FishingStyle, conditions: StrategyConditions) {
  const { season, lakeType, windSpeedCategory, lakeLevel, timeOfDayInput } = conditions;
  // When the sun stands low, the fish behave as under clouds.
  const isSunny = conditions.isSunny && timeOfDayInput !== TimeOfDayInput.SunriseOrSunset;
  // The position is the parameter number, from ?1 for the season to ?12 for the wind category, so
  // a value added in the middle would shift all that follow. Sky and wind each appear in two
  // spellings because the tables differ: covers say Sun where baits say Sunny.
  return [
    season,
    lakeType,
    waterClarity,
    style,
    conditions.isCurrentFlowing ? 'Yes' : 'No',
    windBands[windSpeedCategory],
    conditions.vegetation ? 'Yes' : 'No',
    isSunny ? 'Sun' : 'Cloudy',
    lakeLevel,
    lakeLevel === WaterLevelCategory.Low ? 'Low' : 'Not Low',
    isSunny ? 'Sunny' : 'Cloudy',
    windSpeedCategory,
  ];
}

/** One strategy for each suitable bait style, the most effective first. */
export async function queryStrategies(
  db: DatabaseReader,
  database: DatabaseType,
  waterClarity: WaterClarity,
  section: SectionOfLake,
  style: FishingStyle,
  conditions: StrategyConditions,
): Promise<Strategy[]> {
  // The season has to be known before binding, since a column name can't be a bound parameter.
  const sql = strategySql(conditions.season);
  // There is a row for each combination of gear, colour, cover and structure. A bait with two
  // colours, two covers and two structures comes back as eight rows and leaves the loop as one
  // strategy with two entries in each list.
  const rows = await db.query<Row>(database, sql, ...strategyParameters(waterClarity, style, conditions));

  // A Map keeps the order of insertion, so the strategies start out in the query's order by bait
  // style.
  const strategies = new Map<BaitStyle, Strategy>();
  for (const row of rows) {
    // Everything that isn't taken out by name stays on the bait, so a column added to the SELECT
    // would end up there too.
    const { cover, depthMin, depthMax, structure, ...bait } = row;
    const place = { cover, depthOfFishMin: depthMin, depthOfFishMax: depthMax };
    // The style alone is the key: rows with other gear or another colour for a known style add
    // places but never change its bait.
    const known = strategies.get(row.style);
    if (!known) {
      // Five values of 4 sum to 20 and become 8; a sum of 17 gives 6.8 and is rounded to 7.
      strategies.set(row.style, {
        sectionOfLake: section,
        fishingStyle: style,
        // Five values of up to 5 become one of up to 10.
        bait: { ...bait, effectiveness: Math.round((row.effectiveness * 2) / 5) },
        structure: [structure],
        coverStrategies: [place],
        waterClarity,
        species: conditions.species,
      });
      continue;
    }
    if (!known.structure.includes(structure)) known.structure.push(structure);
    // Compared by cover name, because each row builds a new place object and an identity check
    // would let duplicates in.
    if (!known.coverStrategies.some((each) => each.cover === cover)) known.coverStrategies.push(place);
  }
  // The sort is stable, so baits of equal effectiveness stay in the order of their names.
  return [...strategies.values()].sort((a, b) => b.bait.effectiveness - a.bait.effectiveness);
}
