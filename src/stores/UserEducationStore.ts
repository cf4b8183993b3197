import { makeAutoObservable } from 'mobx';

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
  async init() {}
}
