import { or, type Read } from '@/helpers/reading';
import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { readCharacteristics, readGenerationSchedules, readLakeLevels, readSectionBounds } from './conditions';
import { readLakeMaps } from './mapData';

/** One kind of what the app keeps of each lake. Older versions kept it as the web service sent it. */
const cache = <Value>(prefix: string, read: Read<Value>) => ({
  get: async (lakeId: number) => or(read, null)(await readJson(prefix + lakeId, null)),
  save: (lakeId: number, value: Value) => writeJson(prefix + lakeId, value),
});

/** What the conditions of a lake said last. */
export const lakeCaches = {
  levels: cache(StorageKey.lakeLevels, readLakeLevels),
  characteristics: cache(StorageKey.lakeCharacteristics, readCharacteristics),
  sectionBounds: cache(StorageKey.sectionOfLakeBounds, readSectionBounds),
  generationSchedules: cache(StorageKey.generationSchedules, readGenerationSchedules),
  maps: cache(StorageKey.lakeMaps, readLakeMaps),
};
