import { runInAction } from 'mobx';
import type { TournamentPattern } from '@/patterns/strategy';
import { testBait } from '@/patterns/testStrategy';
import { RootStore } from '@/stores/RootStore';
import { LakeFeatureType } from '@/stores/ui/vocabulary';

export const bait = testBait({ style: 'Texas Rigged Creature Bait', effectiveness: 0, easeOfUse: 0 });

export const patternWith = (changes: Partial<TournamentPattern>): TournamentPattern => ({
  timeOfDay: 'Morning',
  species: 'Largemouth Bass',
  waterClarity: 'Clear',
  majorSectionOfLake: 'Mid Lake',
  minorSectionOfLake: 'Main Lake',
  style: 'Shallow',
  structure: 'Hump',
  primaryCover: 'Docks',
  bait,
  effectiveness: 7,
  weatherEffectiveness: 6,
  count: 1,
  ...changes,
});

/** The app's stores with a section of the lake selected and these patterns in it. */
export function storesWith(patterns: TournamentPattern[] | null, windowWidth = 390) {
  const stores = new RootStore();
  runInAction(() => {
    stores.uiStore.tournamentPatterns = patterns;
    stores.uiStore.selectedLakeFeature = {
      type: LakeFeatureType.SectionOfLake,
      majorSectionOfLake: 'Mid Lake',
      minorSectionOfLake: 'Main Lake',
    };
    stores.deviceStore.window = { width: windowWidth, height: 800 };
  });
  return stores;
}
