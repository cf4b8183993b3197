import type { BaitGear } from './BaitEntry';
import { DatabaseType } from './DatabaseType';
import type { DatabaseWrapper } from './DatabaseWrapper';
import type { PatternOptionSet } from './patternOptions';
import type { Bait, TournamentPattern } from './strategy';
import type { LakeType } from '@/lakes/vocabulary';
import { BaitStyle, Cover, Structure, TimeOfDayInput } from './vocabulary';

export type TournamentRow = Omit<TournamentPattern, 'bait' | 'effectiveness' | 'weatherEffectiveness'> &
  BaitGear &
  Pick<Bait, 'color' | 'retrieve'> &
  Record<'byClouds' | 'byLakeType' | 'bySeason' | 'byClarity' | 'byWind', number | null> & { bait: BaitStyle };

/** What makes two records one pattern, in the order in which patterns come. Lake type, species and season are given. */
const pattern = `patterns.water_clarity, patterns.major_section_of_lake, patterns.minor_section_of_lake, patterns.style,
  patterns.structure, patterns.primary_cover, patterns.bait, colors.color, gear.rod_reel_type, gear.rod_length_min,
  gear.rod_length_max, gear.rod_power, gear.rod_action, gear.line_type, gear.line_test_min, gear.line_test_max,
  gear.retrieve, gear.gear_ratio, byClouds, byLakeType, bySeason, byClarity, byWind`;

export const tournamentSql = `
SELECT min(patterns.time_of_day) AS timeOfDay, patterns.species AS species, patterns.water_clarity AS waterClarity,
  patterns.major_section_of_lake AS majorSectionOfLake, patterns.minor_section_of_lake AS minorSectionOfLake,
  patterns.style AS style, patterns.structure AS structure, patterns.primary_cover AS primaryCover,
  patterns.bait AS bait, colors.color AS color, gear.rod_reel_type AS rodType, gear.rod_length_min AS rodLengthMin,
  gear.rod_length_max AS rodLengthMax, gear.rod_power AS rodPower, gear.rod_action AS rodAction,
  gear.line_type AS lineType, gear.line_test_min AS lineTestMin, gear.line_test_max AS lineTestMax,
  gear.retrieve AS retrieve, gear.gear_ratio AS gearRatio,
  clouds.effectiveness AS byClouds, lakes.effectiveness AS byLakeType, seasons.effectiveness AS bySeason,
  clarities.effectiveness AS byClarity, winds.effectiveness AS byWind, count(*) AS count
FROM tournament_patterns AS patterns
JOIN bait_color AS colors
  ON colors.bait = patterns.bait AND colors.season = patterns.season AND colors.water_clarity = patterns.water_clarity
JOIN gear ON gear.bait = patterns.bait
JOIN bait_clouds_effectiveness AS clouds
  ON clouds.bait_style = patterns.bait AND clouds.species = patterns.species AND clouds.sky = ?4
JOIN bait_lake_type_effectiveness AS lakes
  ON lakes.bait_style = patterns.bait AND lakes.species = patterns.species AND lakes.lake_type = patterns.lake_type
JOIN bait_season_effectiveness AS seasons
  ON seasons.bait_style = patterns.bait AND seasons.species = patterns.species AND seasons.season = patterns.season
JOIN bait_wind_effectiveness AS winds
  ON winds.bait_style = patterns.bait AND winds.species = patterns.species AND winds.wind = ?5
LEFT JOIN bait_water_clarity_effectiveness AS clarities
  ON clarities.bait_style = patterns.bait AND clarities.species = patterns.species
    AND clarities.water_clarity = patterns.water_clarity
WHERE patterns.lake_type = ?1 AND patterns.species = ?2 AND patterns.season = ?3 AND ?6 IN ('Any', patterns.style)
GROUP BY ${pattern}
ORDER BY ${pattern}`;

const grass = new Set<Cover>([Cover.OffshoreGrass, Cover.BankGrass, Cover.GrassMats, Cover.Reeds, Cover.LilyPads]);

/** The records know these too, but the app has no pictures and no words for them. */
const unexplained = {
  baits: new Set<BaitStyle>([BaitStyle.BilledSwimbait, BaitStyle.PropBait, BaitStyle.TailSpinner, BaitStyle.UnderSpin]),
  structures: new Set<Structure>([
    Structure.Marina,
    Structure.Spillway,
    Structure.Breakline,
    Structure.Dam,
    Structure.Depression,
    Structure.MainLakePoint,
    Structure.ShippingChannel,
  ]),
  covers: new Set<Cover>([
    Cover.BargePilings,
    Cover.BassFry,
    Cover.BridgePilings,
    Cover.ClayBank,
    Cover.GravelBar,
    Cover.HouseFoundation,
    Cover.Marina,
    Cover.Sand,
    Cover.SlateRock,
    Cover.TrashMats,
    Cover.WaterRunIns,
  ]),
};

function patternOf(row: TournamentRow): TournamentPattern {
  const byWeather = (row.byClouds ?? 0) + (row.byWind ?? 0);
  const sum = byWeather + (row.byLakeType ?? 0) + (row.bySeason ?? 0) + (row.byClarity ?? 0);
  return {
    timeOfDay: row.timeOfDay,
    species: row.species,
    waterClarity: row.waterClarity,
    majorSectionOfLake: row.majorSectionOfLake,
    minorSectionOfLake: row.minorSectionOfLake,
    style: row.style,
    structure: row.structure,
    primaryCover: row.primaryCover,
    bait: {
      style: row.bait,
      rodType: row.rodType,
      rodLengthMin: row.rodLengthMin,
      rodLengthMax: row.rodLengthMax,
      rodAction: row.rodAction,
      rodPower: row.rodPower,
      lineType: row.lineType,
      lineTestMin: row.lineTestMin,
      lineTestMax: row.lineTestMax,
      color: row.color,
      fishingStyle: row.style,
      retrieve: row.retrieve,
      effectiveness: 0,
      easeOfUse: 0,
      gearRatio: row.gearRatio,
    },
    // Five values of up to 5 become one of up to 10.
    effectiveness: Math.round((sum * 10) / 25),
    weatherEffectiveness: byWeather,
    count: row.count,
  };
}

/** What `tournamentSql` asks for, in the order of its numbered parameters. */
export function tournamentParameters(lakeType: LakeType, options: PatternOptionSet) {
  const { species, season, style, timeOfDay, sunny, wind } = options;
  // When the sun stands low, the fish behave as under clouds.
  const sky = sunny && timeOfDay !== TimeOfDayInput.SunriseOrSunset ? 'Sunny' : 'Cloudy';
  return [lakeType, species, season, sky, wind, style ?? 'Any'];
}

/** The patterns of the rows that suit the weather and the angler's options. */
export const tournamentPatternsOf = (
  rows: TournamentRow[],
  { vegetation, minEffectiveness }: PatternOptionSet,
): TournamentPattern[] =>
  rows
    .map(patternOf)
    .filter(
      ({ weatherEffectiveness, primaryCover, structure, bait }) =>
        weatherEffectiveness >= minEffectiveness &&
        (vegetation || !grass.has(primaryCover)) &&
        !unexplained.baits.has(bait.style) &&
        !unexplained.structures.has(structure) &&
        !unexplained.covers.has(primaryCover),
    );

/** What tournament anglers did under like conditions, in water of every clarity. */
export async function tournamentStrategies(
  db: DatabaseWrapper,
  lakeType: LakeType,
  options: PatternOptionSet,
): Promise<TournamentPattern[]> {
  const parameters = tournamentParameters(lakeType, options);
  const rows = await db.query<TournamentRow>(DatabaseType.Tournament, tournamentSql, ...parameters);
  return tournamentPatternsOf(rows, options);
}
