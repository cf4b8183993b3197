/*
 * Holds the fixed texts for kinds of lake and for the parts of a lake, each set with a type of the
 * same name made from its values.
 */
import type { ValueOf } from '@/types';

export const LakeType = {
  HighlandReservoir: 'Highland Reservoir',
  LowlandReservoir: 'Lowland Reservoir',
  RiverSystem: 'River System - No Smallmouth',
  NaturalLake: 'Natural Lake',
  SmallReservoir: 'Small Reservoir -No Smallmouth',
  TVA: 'TVA',
  FloridaLake: 'Florida Lake',
  GreatLake: 'Great Lake',
  CoosaRiver: 'Coosa River',
  BluebackHerring: 'Blueback Herring Lakes',
} as const;
export type LakeType = ValueOf<typeof LakeType>;

/**
 * Section bounds are read against these texts, so they must match what is sent to the letter. Key
 * and text can differ: `OutsideEdgeOfTheFlat` is "Edge of the Flat".
 */
export const SectionOfLake = {
  FirstHalfOfCreek: 'First Half of the Creek',
  BackHalfOfCreek: 'Back Half of the Creek',
  MainLake: 'Main Lake',
  MainRiver: 'Main River',
  Backwater: 'Backwater',
  OutsideEdgeOfTheFlat: 'Edge of the Flat',
  OffOfTheFlat: 'Off of the Flat',
  OnTheFlat: 'On the Flat',
  Bank: 'Bank',
  InsideEdgeOfTheFlat: 'Inside Edge of the Flat',
} as const;
export type SectionOfLake = ValueOf<typeof SectionOfLake>;

export const MajorSectionOfLake = { LowerEnd: 'Lower End', MidLake: 'Mid Lake', UpperEnd: 'Upper End' } as const;
export type MajorSectionOfLake = ValueOf<typeof MajorSectionOfLake>;
