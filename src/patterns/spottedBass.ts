/*
 * Turns a list of strategies into the shorter list that holds for spotted bass. Each strategy gets
 * a new section and has its bait checked, then loses the covers and structures outside the sets
 * below, and is dropped if either list ends up empty. Run it once per list: a second pass would
 * move a strategy from the first half of the creek on to the main lake.
 */
import type { Strategy } from './strategy';
import { LakeType, SectionOfLake } from '@/lakes/vocabulary';
import { BaitStyle, Cover, Structure } from './vocabulary';

// Spotted bass has no database of its own: it is largemouth advice, moved towards open water and narrowed to what
// spotted bass take and where they live.

const sections: Partial<Record<SectionOfLake, SectionOfLake>> = {
  [SectionOfLake.BackHalfOfCreek]: SectionOfLake.FirstHalfOfCreek,
  [SectionOfLake.FirstHalfOfCreek]: SectionOfLake.MainLake,
  [SectionOfLake.MainLake]: SectionOfLake.MainLake,
};

/**
 * A strategy has a single bait, so a style outside this set drops it whole, while a foreign cover
 * or structure only shortens a list.
 */
const baits = new Set<BaitStyle>([
  BaitStyle.FootballJig,
  BaitStyle.DeepDivingCrankbait,
  BaitStyle.CarolinaRig,
  BaitStyle.Spinnerbait,
  BaitStyle.FinesseSwimbait,
  BaitStyle.Buzzbait,
  BaitStyle.SwimJig,
  BaitStyle.WalkingTopwater,
  BaitStyle.NedRig,
  BaitStyle.FlippingJig,
  BaitStyle.WackyRiggedWorm,
  BaitStyle.FinesseJig,
  BaitStyle.MediumDivingCrankbait,
  BaitStyle.Jerkbait,
  BaitStyle.DeepDivingJerkbait,
  BaitStyle.SquarebillCrankbait,
  BaitStyle.UmbrellaRig,
  BaitStyle.HairJig,
  BaitStyle.PloppingTopwater,
  BaitStyle.Popper,
  BaitStyle.ShakyHead,
  BaitStyle.StickWorm,
  BaitStyle.JiggingSpoon,
  BaitStyle.DropShot,
  BaitStyle.FlatSidedCrankbait,
  BaitStyle.NekoRig,
  BaitStyle.SwingHead,
  BaitStyle.SoftJerkbait,
]);

const covers = new Set<Cover>([
  Cover.Baitfish,
  Cover.BankGrass,
  Cover.BluffWall,
  Cover.BassBeds,
  Cover.Boulder,
  Cover.BreamBeds,
  Cover.BrushPiles,
  Cover.ChunkRock,
  Cover.Docks,
  Cover.Laydown,
  Cover.PeaGravel,
  Cover.RipRap,
  Cover.RockPile,
  Cover.RockTransition,
  Cover.ShellBed,
  Cover.StandingTimber,
  Cover.Stumps,
]);

const structures = new Set<Structure>([
  Structure.ChannelSwingBank,
  Structure.ChannelSwingPoint,
  Structure.Ditch,
  Structure.FlatBank,
  Structure.HighSpot,
  Structure.Hump,
  Structure.Ledge,
  Structure.OffshoreFlat,
  Structure.RidgeShoal,
  Structure.Roadbed,
  Structure.RoadBridge,
  Structure.RoundedPoint,
]);

/** Changes the strategies that it keeps. */
export const narrowToSpottedBass = (strategies: Strategy[], lakeType: LakeType) =>
  strategies.filter((strategy) => {
    // On the Coosa River every section becomes the main river, even one that the table lacks.
    // Elsewhere a section without an entry, such as the bank, gives undefined and ends the
    // strategy.
    const section = lakeType === LakeType.CoosaRiver ? SectionOfLake.MainRiver : sections[strategy.sectionOfLake];
    if (!section || !baits.has(strategy.bait.style)) return false;
    strategy.sectionOfLake = section;
    // Assigns new arrays and leaves the bait object alone, so identity comparisons must use the
    // lists as they are after this step.
    strategy.coverStrategies = strategy.coverStrategies.filter(({ cover }) => covers.has(cover));
    strategy.structure = strategy.structure.filter((structure) => structures.has(structure));
    return strategy.coverStrategies.length > 0 && strategy.structure.length > 0;
  });
