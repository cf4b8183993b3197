import { makeAutoObservable, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { savedFields } from './savedFields';

const nothingViewed: Readonly<Record<string, boolean>> = {
  LakeWeather: false,
  generationReleases: false,
  outflowHistory: false,
  lakeLevel: false,
  recentSatellite: false,
  windEffects: false,
  waterClarity: false,
  streamflow: false,
  waterInflows: false,
  tides: false,
  bestAreas: false,
  tournamentPatterns: false,
  baitTool: false,
  baitLibrary: false,
  tournamentMode: false,
  backCast: false,
};

/** Which items of the feature tour the user has viewed. */
export class UserEducationStore {
  /** Replaced on every change, never changed in place. */
  getToKnowOrvelItemsViewed = nothingViewed;
  initializationPromise: Promise<void> | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** Restores what was viewed. Never rejects. */
  async init() {
    await renameLakeConditions();
    await savedFields(
      this,
      { getToKnowOrvelItemsViewed: StorageKey.tourItemsViewed },
      {
        loadComplaint: '[UserEducationStore] Failed to load getToKnowOrvelItemsViewed:',
        saveComplaint: '[UserEducationStore] Failed to persist getToKnowOrvelItemsViewed:',
      },
    );
  }

  markGetToKnowOrvelItemViewed(item: string) {
    this.getToKnowOrvelItemsViewed = { ...this.getToKnowOrvelItemsViewed, [item]: true };
  }

  /** Rejects when the device can't forget it. */
  async resetGetToKnowOrvelItemsViewed() {
    await keyValue.remove([StorageKey.tourItemsViewed]);
    runInAction(() => (this.getToKnowOrvelItemsViewed = nothingViewed));
  }
}

/** Older versions of the app kept the item "LakeWeather" under another name. */
async function renameLakeConditions() {
  const stored = await readJson<Record<string, boolean>>(StorageKey.tourItemsViewed, {});
  if (!stored || !('LakeConditions' in stored)) return;
  const { LakeConditions, ...items } = stored;
  await writeJson(StorageKey.tourItemsViewed, { LakeWeather: LakeConditions, ...items });
}
