import { Lake } from '@/lakes/Lake';
import { LakeType } from '@/lakes/vocabulary';

/** A plain lake without maps, apart from what a test wants of it. */
export const testLake = (wanted: Partial<Lake> = {}): Lake =>
  new Lake({
    id: 7,
    name: 'Long Lake',
    location: { longitude: -86, latitude: 34 },
    state: 'Alabama',
    county: 'Marshall',
    lakeType: LakeType.TVA,
    fullPool: null,
    averageDischarge: null,
    hasTurbidityMap: false,
    hasSectionOfLakeMap: false,
    tidalAreaKey: null,
    bounds: null,
    surfaceAcres: 900,
    polygonIds: null,
    ...wanted,
  });
