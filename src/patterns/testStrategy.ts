import type { Bait, Strategy } from './strategy';

/** A plain bait, apart from what a test wants of it. */
export const testBait = (wanted: Partial<Bait> = {}): Bait => ({
  style: 'Tube',
  rodType: 'Casting',
  rodLengthMin: `7'`,
  rodLengthMax: `7'6"`,
  rodAction: 'Fast',
  rodPower: 'Heavy',
  lineType: 'Fluorocarbon',
  lineTestMin: 10,
  lineTestMax: '17.5',
  color: 'Green Pumpkin',
  fishingStyle: 'Shallow',
  retrieve: 'Pitch to Cover Casting',
  effectiveness: 8,
  easeOfUse: 3,
  gearRatio: '7.1:1',
  ...wanted,
});

export const testStrategy = (wanted: Partial<Strategy> = {}): Strategy => ({
  sectionOfLake: 'Bank',
  fishingStyle: 'Shallow',
  bait: testBait(),
  structure: ['Flat Bank'],
  coverStrategies: [{ cover: 'Docks', depthOfFishMin: 1, depthOfFishMax: 5 }],
  waterClarity: 'Clear',
  species: 'Largemouth Bass',
  ...wanted,
});
