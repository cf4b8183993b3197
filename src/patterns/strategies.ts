import { DatabaseType } from './DatabaseType';
import type { DatabaseReader } from './DatabaseWrapper';
import { narrowToSpottedBass } from './spottedBass';
import type { Strategy } from './strategy';
import { queryStrategies, sectionOfLake, type StrategyConditions } from './strategyQuery';
import { LakeType } from '@/lakes/vocabulary';
import { FishingStyle, Species, WaterClarity, WaterLevelCategory } from './vocabulary';

/** Spotted bass is answered from the largemouth database. */
const databases: Partial<Record<Species, DatabaseType>> = {
  [Species.LargemouthBass]: DatabaseType.Largemouth,
  [Species.SpottedBass]: DatabaseType.Largemouth,
  [Species.SmallmouthBass]: DatabaseType.Smallmouth,
};

export function getSpeciesDatabaseType(species: Species): DatabaseType {
  const type = databases[species];
  if (!type) throw new Error(`Unknown Species ${species}`);
  return type;
}

/** The smallmouth database has names of its own for two lake types. */
export const smallmouthLakeTypes: Partial<Record<LakeType, string>> = {
  [LakeType.RiverSystem]: 'River System',
  [LakeType.SmallReservoir]: 'Small Reservoir',
};

export interface FishingConditions extends StrategyConditions {
  lakeType: LakeType;
}

function adjustToSpecies(conditions: FishingConditions): StrategyConditions {
  const { species, lakeType, lakeLevel } = conditions;
  if (species === Species.SmallmouthBass) {
    return { ...conditions, lakeType: smallmouthLakeTypes[lakeType] ?? lakeType };
  }
  const isHighForSpotted = species === Species.SpottedBass && lakeLevel === WaterLevelCategory.High;
  return isHighForSpotted ? { ...conditions, lakeLevel: WaterLevelCategory.Normal } : conditions;
}

/**
 * Where and how to fish, for each clarity that the water may have: the clarities in their order, each one's strategies
 * with the most effective bait first. Rejects for a species without a database.
 */
export async function strategies(
  db: DatabaseReader,
  style: FishingStyle,
  conditions: FishingConditions,
): Promise<Strategy[]> {
  const database = getSpeciesDatabaseType(conditions.species);
  const adjusted = adjustToSpecies(conditions);
  const styles = style === FishingStyle.Both ? [FishingStyle.Shallow, FishingStyle.Offshore] : [style];

  const found: Strategy[] = [];
  for (const clarity of Object.values(WaterClarity)) {
    for (const each of styles) {
      const section = await sectionOfLake(db, database, adjusted.lakeType, each, adjusted.season, clarity);
      if (section) found.push(...(await queryStrategies(db, database, clarity, section, each, adjusted)));
    }
  }
  return conditions.species === Species.SpottedBass ? narrowToSpottedBass(found, conditions.lakeType) : found;
}
