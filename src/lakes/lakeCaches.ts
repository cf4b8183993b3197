import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import type { GenerationSchedule, LakeCharacteristics, LakeLevelReading, SectionOfLakeBounds } from './conditions';
import type { LakeMaps } from './mapData';

/** One kind of what the app keeps of each lake. */
const cache = <Value>(prefix: string, sample: Partial<Value>) => ({
  get: (lakeId: number) => readJson(prefix + lakeId, sample),
  save: (lakeId: number, value: Value) => writeJson(prefix + lakeId, value),
});

/** What the conditions of a lake said last. */
export const lakeCaches = {
  levels: cache<LakeLevelReading[]>(StorageKey.lakeLevels, []),
  characteristics: cache<LakeCharacteristics>(StorageKey.lakeCharacteristics, {}),
  sectionBounds: cache<SectionOfLakeBounds[]>(StorageKey.sectionOfLakeBounds, []),
  generationSchedules: cache<{
    inflowGenerationSchedules: GenerationSchedule[] | null;
    outflowGenerationSchedule: GenerationSchedule | null;
  }>(StorageKey.generationSchedules, {}),
  maps: cache<LakeMaps>(StorageKey.lakeMaps, {}),
};
