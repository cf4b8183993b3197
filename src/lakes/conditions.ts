import type { MajorSectionOfLake, SectionOfLake } from './vocabulary';

/** What a lake may hold. The names are those of the web service and of the stored JSON, misspelt ones included. */
export const lakeCharacteristics = [
  'hasDefinedChannel',
  'hasCanal',
  'hasJetty',
  'hasRoadBridge',
  'hasRoadBed',
  'hasBankGrass',
  'hasBluffWalls',
  'hasBoulders',
  'hasCyprusTrees',
  'hasDocks',
  'hasGrassMats',
  'hasLilyPads',
  'hasShallowRock',
  'hasOffshoreGrass',
  'hasReeds',
  'hasRipRap',
  'hasRockPiles',
  'hasSeaWalls',
  'hasStandingTimber',
  'hasStumps',
  'hasThreadfinShad',
  'hasGizzardShad',
  'hasBluebackHerring',
  'hasAlewife',
  'hasBluegillBream',
  'hasGobySculpin',
  'hasCrawfish',
  'hasGoldenShiner',
  'hasPerch',
  'hasTrout',
  'hasTalapia',
] as const;

/** Null: nothing is known, which rules nothing out. */
export type LakeCharacteristics = Record<(typeof lakeCharacteristics)[number], boolean | null>;

export interface SectionOfLakeBounds {
  majorSectionOfLake: MajorSectionOfLake;
  minorSectionOfLake: SectionOfLake;
  /** In degrees. */
  bounds: { minLongitude: number; minLatitude: number; maxLongitude: number; maxLatitude: number };
}

export interface LakeLevelReading {
  date: string;
  /** Feet above mean sea level, as the lake's full pool. */
  level: number | null;
  discharge: number | null;
}

/** When the generators of a dam next to the lake run. */
export interface GenerationSchedule {
  /** The lake on the other side of the dam. */
  lakeId?: number;
  lakeName?: string;
  messages?: GenerationScheduleMessage[];
  /** In any order. */
  generationSchedule?: GenerationScheduleEntry[];
}

export interface GenerationScheduleMessage {
  message: string;
  /** Unless true, the message stands in place of the timeline. */
  displayGeneration?: boolean;
}

export interface GenerationScheduleEntry {
  /** The start of the hour, as ISO text with its UTC offset. */
  date: string;
  generators: number;
  /** At least so many generators. */
  isOrMore: boolean;
}
