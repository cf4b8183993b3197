import { keyValue } from '@/platform/keyValue';
import type { GenerationSchedule, LakeCharacteristics, LakeLevelReading, SectionOfLakeBounds } from './conditions';
import type { LakeMaps } from './mapData';

/** One kind of what the app keeps of each lake. Reading never fails, and a failed write is ignored. */
const cache = <Value>(prefix: string) => ({
  async get(lakeId: number): Promise<Value | null> {
    try {
      return JSON.parse((await keyValue.get(prefix + lakeId)) ?? 'null') as Value | null;
    } catch {
      return null;
    }
  },
  async save(lakeId: number, value: Value): Promise<void> {
    await keyValue.set(prefix + lakeId, JSON.stringify(value)).catch(() => undefined);
  },
});

/** What the conditions of a lake said last. */
export const lakeCaches = {
  levels: cache<LakeLevelReading[]>('lakeLevels-'),
  characteristics: cache<LakeCharacteristics>('lakeCharacteristics-'),
  sectionBounds: cache<SectionOfLakeBounds[]>('sectionOfLakeBounds-'),
  generationSchedules: cache<{
    inflowGenerationSchedules: GenerationSchedule[] | null;
    outflowGenerationSchedule: GenerationSchedule | null;
  }>('generationSchedules-'),
  maps: cache<LakeMaps>('LakeMaps-'),
};
