import { runInAction } from 'mobx';
import { Bait, type TournamentPattern } from '@/patterns/strategy';
import { RootStore } from '@/stores/RootStore';
import { LakeFeatureType } from '@/stores/ui/vocabulary';

export const bait = new Bait(
  'Texas Rigged Creature Bait',
  'Casting',
  `7'`,
  `7'6"`,
  'Fast',
  'Heavy',
  'Fluorocarbon',
  10,
  '17.5',
  'Green Pumpkin',
  'Shallow',
  'Pitch to Cover Casting',
  0,
  0,
  '7.1:1',
);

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
