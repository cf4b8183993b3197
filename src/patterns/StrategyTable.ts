/*
 * Gives the tables short keys for use in code; the names contain spaces, so SQL has to quote them.
 */
import type { ValueOf } from '@/types';

/** The tables of the two strategy databases. */
export const StrategyTable = {
  SectionOfLake: 'Section Of Lake',
  StructureSelectionSeason: 'Structure Selection Season',
  StructureSelectionWeather: 'Structure Selection Weather',
  CoverTypes: 'Cover Types',
  CoverSelection: 'Cover Selection',
  CoverSelectionSeason: 'Cover Selection Season',
  BaitLakeType: 'Bait Lake Type',
  BaitSeason: 'Bait Season',
  BaitClouds: 'Bait Clouds',
  BaitWaterClarity: 'Bait Water Clarity',
  BaitWind: 'Bait Wind',
  BaitByCover: 'Baits X Cover',
  BaitByStructure: 'Baits X Structure',
  BaitTypes: 'Bait Types',
  BaitColorSelection: 'Bait Color Selection',
  RetrieveSelection: 'Retrieve Selection',
  BaitEaseOfUse: 'Bait Ease of Use',
} as const;
/**
 * The union of the table names, not of the keys. It shares the object's name, so one import brings
 * both value and type.
 */
export type StrategyTable = ValueOf<typeof StrategyTable>;
