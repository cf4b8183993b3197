import { LakeType } from '@/lakes/vocabulary';
import {
  FishingStyle,
  Species,
  WindSpeedCategory,
  type Season,
  type TimeOfDayInput,
  type WaterLevelCategory,
} from './vocabulary';

/** The angler's settings that steer the pattern engine, in the order of the stored JSON. */
export interface PatternOptionSet {
  season: Season;
  species: Species;
  /** Whether grass is present. */
  vegetation: boolean;
  /** None means any style. */
  style: Exclude<FishingStyle, typeof FishingStyle.Both> | null;
  lakeLevel: WaterLevelCategory | null;
  waterClarity: null;
  liveSonar: null;
  sightFishing: null;
  timeOfDay: TimeOfDayInput | null;
  /** The sky and the wind replace the forecast in developer mode only; none means the forecast. */
  sunny: boolean | null;
  wind: WindSpeedCategory | null;
  /** Counts the wind as low in every mode. */
  windProtected: boolean;
  /** The last three apply in developer mode only; otherwise the defaults do. */
  minEffectiveness: number;
  isDynamicFilterActive: boolean;
  isLakeCharacteristicsFilterActive: boolean;
}

/** What the engine uses outside developer mode, and what a stored record without these fields gets. */
export const minEffectiveness = 6;
export const isDynamicFilterActive = true;
export const isLakeCharacteristicsFilterActive = true;

/** What holds until the angler picks something else. The season comes from the calendar. */
export const defaultPatternOptions: Omit<PatternOptionSet, 'season'> = {
  species: Species.LargemouthBass,
  vegetation: true,
  style: null,
  lakeLevel: null,
  waterClarity: null,
  liveSonar: null,
  sightFishing: null,
  timeOfDay: null,
  sunny: true,
  wind: WindSpeedCategory.Low,
  windProtected: false,
  minEffectiveness,
  isDynamicFilterActive,
  isLakeCharacteristicsFilterActive,
};

const { LargemouthBass, SmallmouthBass, SpottedBass } = Species;

const speciesByLakeType: Record<LakeType, Species[]> = {
  [LakeType.HighlandReservoir]: [LargemouthBass, SmallmouthBass, SpottedBass],
  [LakeType.LowlandReservoir]: [LargemouthBass, SmallmouthBass, SpottedBass],
  [LakeType.NaturalLake]: [LargemouthBass, SmallmouthBass],
  [LakeType.GreatLake]: [LargemouthBass, SmallmouthBass],
  [LakeType.TVA]: [LargemouthBass, SmallmouthBass],
  [LakeType.CoosaRiver]: [LargemouthBass, SpottedBass],
  [LakeType.RiverSystem]: [LargemouthBass],
  [LakeType.FloridaLake]: [LargemouthBass],
  [LakeType.SmallReservoir]: [LargemouthBass],
  [LakeType.BluebackHerring]: [LargemouthBass],
};

/** Rivers hold smallmouth bass only north of this latitude. */
const SMALLMOUTH_RIVER_LATITUDE = 39.696291;

/** The species that make sense for a lake, in the order in which they are offered. */
export const speciesForLake = (lakeType: LakeType, latitude: number): Species[] =>
  lakeType === LakeType.RiverSystem && latitude > SMALLMOUTH_RIVER_LATITUDE
    ? [LargemouthBass, SmallmouthBass]
    : speciesByLakeType[lakeType];
