import { flag, list, number, oneOf, or, record, text, time } from '@/helpers/reading';
import { MajorSectionOfLake, SectionOfLake } from './vocabulary';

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

/** Null: nothing is known, which rules nothing out. What is missing counts as false. */
export type LakeCharacteristics = Partial<Record<(typeof lakeCharacteristics)[number], boolean | null>>;

const characteristic = (sent: unknown) => (sent === undefined ? undefined : or(flag, null)(sent));
export const readCharacteristics = record<LakeCharacteristics>(
  Object.fromEntries(lakeCharacteristics.map((name) => [name, characteristic])) as Record<
    keyof LakeCharacteristics,
    typeof characteristic
  >,
);

export interface SectionOfLakeBounds {
  majorSectionOfLake: MajorSectionOfLake;
  minorSectionOfLake: SectionOfLake;
  /** In degrees. */
  bounds: { minLongitude: number; minLatitude: number; maxLongitude: number; maxLatitude: number };
}

export const readSectionBounds = list(
  record<SectionOfLakeBounds>({
    majorSectionOfLake: oneOf(MajorSectionOfLake),
    minorSectionOfLake: oneOf(SectionOfLake),
    bounds: record({ minLongitude: number, minLatitude: number, maxLongitude: number, maxLatitude: number }),
  }),
);

export interface LakeLevelReading {
  date: string;
  /** Feet above mean sea level, as the lake's full pool. */
  level: number | null;
  discharge: number | null;
}

const levelReadings = list(
  record<LakeLevelReading>({
    date: time,
    // The web service writes an unknown level as 0.
    level: or((sent) => number(sent || null), null),
    discharge: or(number, null),
  }),
);
/** The latest first. */
export const readLakeLevels = (sent: unknown) =>
  levelReadings(sent).sort((first, second) => Date.parse(second.date) - Date.parse(first.date));

/** When the generators of a dam next to the lake run. */
export interface GenerationSchedule {
  /** The lake on the other side of the dam. */
  lakeId?: number;
  lakeName?: string;
  messages: GenerationScheduleMessage[];
  /** In any order. */
  generationSchedule: GenerationScheduleEntry[];
}

export interface GenerationScheduleMessage {
  message: string;
  /** Unless true, the message stands in place of the timeline. */
  displayGeneration: boolean;
}

export interface GenerationScheduleEntry {
  /** The start of the hour, as ISO text with its UTC offset. */
  date: string;
  generators: number;
  /** At least so many generators. */
  isOrMore: boolean;
}

const generationSchedule = record<GenerationSchedule>({
  lakeId: or(number, undefined),
  lakeName: or(text, undefined),
  messages: or(list(record<GenerationScheduleMessage>({ message: text, displayGeneration: or(flag, false) })), []),
  generationSchedule: or(
    list(record<GenerationScheduleEntry>({ date: time, generators: number, isOrMore: or(flag, false) })),
    [],
  ),
});

/** The dams above the lake and its own. */
export interface GenerationSchedules {
  inflowGenerationSchedules: GenerationSchedule[] | null;
  outflowGenerationSchedule: GenerationSchedule | null;
}

export const readGenerationSchedules = record<GenerationSchedules>({
  inflowGenerationSchedules: or(list(generationSchedule), null),
  outflowGenerationSchedule: or(generationSchedule, null),
});
