import type { Strategy, TournamentPattern } from './strategy';

/** A text's hash in base 36. Only the shifted term is cut to 32 bits; the sum stays exact for millions of letters. */
export function hashString(text: string) {
  let hash = 5381;
  for (let i = 0; i < text.length; i++) hash += (hash << 5) + text.charCodeAt(i);
  return Math.abs(hash).toString(36);
}

/** Strategies that differ only in the order of their structures or covers share a key. */
export function getStrategyKey(strategy: Strategy) {
  const { bait, structure, coverStrategies } = strategy;
  const covers = coverStrategies.map((each) => `${each.cover}:${each.depthOfFishMin}:${each.depthOfFishMax}`);
  const fields = [
    bait.style,
    bait.color,
    bait.retrieve,
    bait.effectiveness,
    strategy.sectionOfLake,
    strategy.fishingStyle,
    [...structure].sort().join('|'),
    covers.sort().join('|'),
    strategy.waterClarity,
    strategy.species,
  ];
  return `s_${hashString(fields.join('::'))}`;
}

/** What a pattern may also tell; patterns of the tournament database leave it out. */
interface Flags {
  vegetation?: boolean;
  livescope?: boolean;
  sightFishing?: boolean;
}

export function getTournamentPatternKey(pattern: TournamentPattern & Flags) {
  const fields = [
    pattern.species,
    pattern.waterClarity,
    pattern.majorSectionOfLake,
    pattern.minorSectionOfLake,
    pattern.style,
    pattern.structure,
    pattern.primaryCover,
    pattern.vegetation ? 'veg' : 'noveg',
    pattern.timeOfDay,
    pattern.bait.style,
    pattern.bait.color,
    pattern.bait.retrieve,
    pattern.livescope ? 'ls' : 'nols',
    pattern.sightFishing ? 'sf' : 'nosf',
    pattern.effectiveness,
    pattern.weatherEffectiveness,
    pattern.count,
  ];
  return `tp_${hashString(fields.join('::'))}`;
}
