import { Lake } from '@/lakes/Lake';
import { LakeType } from '@/lakes/vocabulary';

/** A plain lake without maps, apart from what a test wants of it. */
export const testLake = (wanted: Partial<Lake> = {}): Lake =>
  Object.assign(
    new Lake(
      7,
      'Long Lake',
      { longitude: -86, latitude: 34 },
      'Alabama',
      'Marshall',
      LakeType.TVA,
      null,
      null,
      false,
      false,
      null,
      null,
      900,
    ),
    wanted,
  );
