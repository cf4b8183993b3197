/*
 * Decides whether a cover or a structure may be shown for a lake. Two tables map features to the
 * characteristic that proves them, or to 'always', and `isAllowed` weighs such a rule against what
 * is known of the lake. The exported functions only choose the table. When nothing is known of the
 * lake, the tables don't matter and everything passes.
 */
import type { LakeCharacteristics } from '@/lakes/conditions';
import { Cover, Structure } from './vocabulary';

/**
 * Tying the rules to the keys of `LakeCharacteristics` makes a misspelt or removed characteristic
 * a type error.
 */
type Rule = keyof LakeCharacteristics | 'always';

/** What tells whether a lake has a cover. One that isn't listed is never shown for a lake that we know. */
const covers: Partial<Record<Cover, Rule>> = {
  [Cover.Baitfish]: 'always',
  [Cover.BankGrass]: 'hasBankGrass',
  [Cover.BassBeds]: 'always',
  [Cover.BluffWall]: 'hasBluffWalls',
  [Cover.Boulder]: 'hasBoulders',
  [Cover.BreamBeds]: 'always',
  [Cover.BrushPiles]: 'always',
  [Cover.Bushes]: 'always',
  [Cover.ChunkRock]: 'hasShallowRock',
  [Cover.CyprusTrees]: 'hasCyprusTrees',
  [Cover.Docks]: 'hasDocks',
  [Cover.GrassMats]: 'hasGrassMats',
  [Cover.Laydown]: 'always',
  [Cover.LilyPads]: 'hasLilyPads',
  [Cover.OffshoreGrass]: 'hasOffshoreGrass',
  [Cover.PeaGravel]: 'hasShallowRock',
  [Cover.Reeds]: 'hasReeds',
  [Cover.RipRap]: 'hasRipRap',
  [Cover.RockPile]: 'hasRockPiles',
  [Cover.RockTransition]: 'hasShallowRock',
  [Cover.SeaWall]: 'hasSeaWalls',
  [Cover.ShellBed]: 'always',
  [Cover.StandingTimber]: 'hasStandingTimber',
  [Cover.Stumps]: 'hasStumps',
  [Cover.LedgeRock]: 'hasShallowRock',
  [Cover.BridgePilings]: 'hasRoadBridge',
  [Cover.Marina]: 'always',
  [Cover.Sand]: 'always',
  [Cover.TrashMats]: 'always',
  [Cover.WaterRunIns]: 'always',
  [Cover.BargePilings]: 'always',
};

/**
 * Works like `covers`: a structure without an entry, such as Dam, is hidden as soon as the lake
 * has characteristics.
 */
const structures: Partial<Record<Structure, Rule>> = {
  [Structure.Canal]: 'hasCanal',
  [Structure.ChannelSwingBank]: 'hasDefinedChannel',
  [Structure.ChannelSwingPoint]: 'hasDefinedChannel',
  [Structure.Ditch]: 'always',
  [Structure.FlatBank]: 'always',
  [Structure.HighSpot]: 'always',
  [Structure.Hump]: 'always',
  [Structure.InsideGrassLine]: 'always',
  [Structure.Jetty]: 'hasJetty',
  [Structure.Ledge]: 'hasDefinedChannel',
  [Structure.OffshoreFlat]: 'always',
  [Structure.OutsideGrassLine]: 'always',
  [Structure.RidgeShoal]: 'always',
  [Structure.Roadbed]: 'hasRoadBed',
  [Structure.RoadBridge]: 'hasRoadBridge',
  [Structure.RoundedPoint]: 'always',
  [Structure.ShallowFlat]: 'always',
  [Structure.SteepBank]: 'always',
  [Structure.CreekChannel]: 'hasDefinedChannel',
  [Structure.Pocket]: 'always',
  [Structure.Saddle]: 'always',
  [Structure.SecondaryPoint]: 'always',
  [Structure.Marina]: 'always',
  [Structure.Spillway]: 'always',
};

/**
 * An undefined `rule` stands for a feature that its table doesn't list.
 */
function isAllowed(rule: Rule | undefined, characteristics: LakeCharacteristics | null | undefined) {
  // Has to come before the check for a missing rule, so that even unlisted features pass for an
  // unknown lake.
  if (!characteristics || rule === 'always') return true;
  // Null: nobody knows. Missing: the web service doesn't tell it, which counts as no.
  return rule !== undefined && (characteristics[rule] === null || characteristics[rule] === true);
}

/**
 * Covers can share a characteristic: with `hasShallowRock` false, chunk rock, pea gravel, rock
 * transitions and ledge rock all disappear, while null keeps all four.
 */
export const filterCoverFromLakeCharacteristics = (
  cover: Cover,
  characteristics: LakeCharacteristics | null | undefined,
) => isAllowed(covers[cover], characteristics);

/**
 * In the same way `hasDefinedChannel` decides over ledges, creek channels and both kinds of
 * channel swing.
 */
export const filterStructureFromLakeCharacteristics = (
  structure: Structure,
  characteristics: LakeCharacteristics | null | undefined,
) => isAllowed(structures[structure], characteristics);
