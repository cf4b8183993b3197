import type { ValueOf } from '@/types';
import type { MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';
import type {
  BaitColor,
  BaitStyle,
  Cover,
  FishingStyle,
  LineType,
  Retrieve,
  RodAction,
  RodPower,
  RodType,
  Species,
  Structure,
  WaterClarity,
} from './vocabulary';

/** Gear values are kept as the databases hold them: numbers in one, numeric texts in another. */
type Stored = number | string;

/** A bait with its colour, retrieve and gear. Shared, not copied: cards tell baits apart by identity. */
export interface Bait {
  readonly style: BaitStyle;
  readonly rodType: RodType;
  readonly rodLengthMin: Stored;
  readonly rodLengthMax: Stored;
  readonly rodAction: RodAction;
  readonly rodPower: RodPower;
  readonly lineType: LineType;
  readonly lineTestMin: Stored;
  readonly lineTestMax: Stored;
  readonly color: BaitColor;
  readonly fishingStyle: FishingStyle;
  readonly retrieve: Retrieve;
  /** 0 on the bait of a tournament pattern, like `easeOfUse`. */
  readonly effectiveness: number;
  readonly easeOfUse: number;
  readonly gearRatio: Stored;
}

export interface CoverStrategy {
  cover: Cover;
  /** Feet; -1 where the pattern has no depth band. */
  depthOfFishMin: number;
  depthOfFishMax: number;
}

/** How to fish the lake now. Filters narrow its section and lists in place; a strategy is never copied. */
export interface Strategy {
  sectionOfLake: SectionOfLake;
  readonly fishingStyle: FishingStyle;
  readonly bait: Bait;
  structure: Structure[];
  coverStrategies: CoverStrategy[];
  readonly waterClarity: WaterClarity;
  readonly species: Species;
}

/** A combination that tournament anglers fished under like conditions. */
export interface TournamentPattern {
  timeOfDay: string;
  species: Species;
  waterClarity: WaterClarity;
  majorSectionOfLake: MajorSectionOfLake;
  minorSectionOfLake: SectionOfLake;
  style: FishingStyle;
  structure: Structure;
  primaryCover: Cover;
  bait: Bait;
  effectiveness: number;
  /** The share of clouds and wind in `effectiveness`. */
  weatherEffectiveness: number;
  /** The tournament records behind it. */
  count: number;
}

export const UniversalPatternType = { Strategy: 'Strategy', Pattern: 'Pattern' } as const;
export type UniversalPatternType = ValueOf<typeof UniversalPatternType>;

/** The one shape in which a strategy or a tournament pattern is shown. */
export interface UniversalPattern {
  species: Species;
  waterClarity: WaterClarity;
  minorSectionOfLake: SectionOfLake;
  style: FishingStyle;
  structure: Structure[];
  coverStrategies: CoverStrategy[];
  bait: Bait;
  type: UniversalPatternType;
  effectiveness: number;
  /** It has taken the place of the one that the user opened, as other conditions have it. */
  isRenewed?: true;
}

/** The section of the lake with the most patterns. */
export interface BestAreaResult {
  major: MajorSectionOfLake;
  minor: SectionOfLake;
  patternCount: number;
  patterns: TournamentPattern[];
}

type ShownItem = Strategy | TournamentPattern | UniversalPattern;

const sectionOf = (item: ShownItem) => ('sectionOfLake' in item ? item.sectionOfLake : item.minorSectionOfLake);
const styleOf = (item: ShownItem) => ('fishingStyle' in item ? item.fishingStyle : item.style);

/** Whether two lists are the same object; a tournament pattern's single value equals a list of just that value. */
function isSamePlace(a: ShownItem, b: ShownItem): boolean {
  if ('primaryCover' in a) {
    if ('primaryCover' in b) return a.primaryCover === b.primaryCover && a.structure === b.structure;
    const [cover, ...otherCovers] = b.coverStrategies;
    const [structure, ...otherStructures] = b.structure;
    return (
      cover?.cover === a.primaryCover &&
      structure === a.structure &&
      otherCovers.length === 0 &&
      otherStructures.length === 0
    );
  }
  if ('primaryCover' in b) return isSamePlace(b, a);
  return a.coverStrategies === b.coverStrategies && a.structure === b.structure;
}

/** Whether a card shows the selected pattern. Baits and lists count by identity, so a new query ends a selection. */
export function areStrategiesEqual(a: ShownItem | null | undefined, b: ShownItem | null | undefined) {
  if (!a || !b) return false;
  return (
    sectionOf(a) === sectionOf(b) &&
    styleOf(a) === styleOf(b) &&
    a.bait === b.bait &&
    isSamePlace(a, b) &&
    a.waterClarity === b.waterClarity &&
    a.species === b.species
  );
}
