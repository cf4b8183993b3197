/*
 * Pins down the keys of strategies and tournament patterns: which fields go in, in which order and
 * with which separators. The first test fixes `hashString` by literal results; the others spell
 * out the joined text by hand and hash it with that same function.
 */
import type { Bait, TournamentPattern } from './strategy';
import { testStrategy } from './testStrategy';
import { getStrategyKey, getTournamentPatternKey, hashString } from './keys';

// An empty text leaves the start value 5381, which is 45h in base 36.
test.each([
  ['', '45h'],
  ['abc', '3772q3'],
  ['x'.repeat(40), 'gi4yt7'], // more than 32 bits
])('hashString of "%s" is %s', (text, expected) => {
  expect(hashString(text)).toBe(expected);
});

/**
 * Holds just the bait fields that the keys read, hence the cast.
 */
const bait = { style: 'Drop Shot', color: 'Black', retrieve: 'Swim Jig', effectiveness: 7 } as Bait;

test('getStrategyKey covers what a card shows, in whatever order', () => {
  const docks = { cover: 'Docks', depthOfFishMin: 2.5, depthOfFishMax: 10 } as const;
  const reeds = { cover: 'Reeds', depthOfFishMin: 1, depthOfFishMax: 3 } as const;
  const key = getStrategyKey(
    testStrategy({ sectionOfLake: 'Main Lake', bait, structure: ['Ledge', 'Hump'], coverStrategies: [reeds, docks] }),
  );
  // Ledge and Reeds were passed first, but the text has both lists sorted.
  const text =
    'Drop Shot::Black::Swim Jig::7::Main Lake::Shallow::Hump|Ledge::Docks:2.5:10|Reeds:1:3::Clear::Largemouth Bass';
  expect(key).toBe(`s_${hashString(text)}`);
});

test('getTournamentPatternKey', () => {
  const pattern: TournamentPattern = {
    timeOfDay: 'Morning',
    species: 'Spotted Bass',
    waterClarity: 'Dirty',
    majorSectionOfLake: 'Mid Lake',
    minorSectionOfLake: 'Bank',
    style: 'Offshore',
    structure: 'Hump',
    primaryCover: 'Stumps',
    bait,
    effectiveness: 8,
    weatherEffectiveness: 6.5,
    count: 12,
  };
  // Split where the vegetation flag goes, so that both of its forms can be tested.
  const start = 'Spotted Bass::Dirty::Mid Lake::Bank::Offshore::Hump::Stumps';
  const end = 'Morning::Drop Shot::Black::Swim Jig::nols::nosf::8::6.5::12';
  expect(getTournamentPatternKey(pattern)).toBe(`tp_${hashString(`${start}::noveg::${end}`)}`);
  expect(getTournamentPatternKey({ ...pattern, vegetation: true })).toBe(`tp_${hashString(`${start}::veg::${end}`)}`);
});
