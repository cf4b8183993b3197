import { keys } from '@/helpers/tables';
import type { LakeCharacteristics } from '@/lakes/conditions';
import { LakeType } from '@/lakes/vocabulary';
import { strategyComparator } from '@/patterns/filterPatterns';
import { filterCoverFromLakeCharacteristics, filterStructureFromLakeCharacteristics } from '@/patterns/lakeFeatures';
import { speciesForLake } from '@/patterns/patternOptions';
import { narrowToSpottedBass } from '@/patterns/spottedBass';
import type { Strategy } from '@/patterns/strategy';
import { windBands } from '@/patterns/strategyQuery';
import { StrategyTable } from '@/patterns/StrategyTable';
import {
  BaitStyle,
  FishingStyle,
  Retrieve,
  Season,
  Species,
  TimeOfDayInput,
  WaterLevelCategory,
  WindSpeedCategory,
} from '@/patterns/vocabulary';
import { adviserOf, type Situation } from './adviser';
import { pointsOf } from './baits';
import { clarities, combine, seasons, styles } from './combine';
import type { KnowledgeDatabase } from './database';

/** The kinds of lake for which there must be advice. */
const lakesOf = {
  largemouth: Object.values(LakeType),
  smallmouth: [
    LakeType.HighlandReservoir,
    LakeType.LowlandReservoir,
    LakeType.RiverSystem,
    LakeType.NaturalLake,
    LakeType.SmallReservoir,
    LakeType.TVA,
    LakeType.GreatLake,
  ],
};

const FEWEST_BAITS = 4;
const MOST_BAITS = 22;
const FEWEST_BAITS_OF_SPOTTED = 3;
/** On a lake without docks, rock, grass, timber and a channel. */
const FEWEST_BAITS_OF_BARE_LAKE = 1;
/** Points of effectiveness between the best bait and the last, on average. */
const LEAST_SPREAD = 2;
/** Covers times structures times baits: what the time of the app's query depends on. */
const MOST_ROWS = 500;
/** No bait may be the answer to everything. */
const LARGEST_SHARE = 1 / 4;
/** Of two baits that come out alike, the alphabet puts one first, and no angler would. */
const LARGEST_SHARE_OF_TIES = 0.15;
/** A cover or structure that stands on nearly every card tells nobody where to go. */
const LARGEST_SHARE_OF_PLACE = 0.6;

const both = [true, false];

export const situations = combine({
  season: seasons,
  style: styles,
  clarity: clarities,
  windSpeedCategory: keys(windBands),
  lakeLevel: Object.values(WaterLevelCategory),
  isSunny: both,
  isCurrentFlowing: both,
  vegetation: both,
});

function describe({ lakeType, season, style, clarity, ...situation }: Situation) {
  const { windSpeedCategory, lakeLevel, isSunny, isCurrentFlowing, vegetation } = situation;
  const weather = `${isSunny ? 'sunny' : 'cloudy'}, wind ${windSpeedCategory}, water level ${lakeLevel}`;
  const water = `${isCurrentFlowing ? 'current' : 'no current'}, ${vegetation ? 'grass' : 'no grass'}`;
  return `${lakeType}, ${season}, ${style}, ${clarity} water, ${weather}, ${water}`;
}

const placesOn = ({ coverStrategies, structure }: Strategy): string[] => [
  ...coverStrategies.map(({ cover }) => cover),
  ...structure,
];

/** A lake that has none of the covers and structures that lakes may lack. */
const bare = {} as LakeCharacteristics;
const isOnBareLake = ({ coverStrategies, structure }: Strategy) =>
  coverStrategies.some(({ cover }) => filterCoverFromLakeCharacteristics(cover, bare)) &&
  structure.some((each) => filterStructureFromLakeCharacteristics(each, bare));

/** Where in the water a bait works. */
const Level = { Bottom: 'bottom', Middle: 'middle', Top: 'top' } as const;
const levels: Partial<Record<Retrieve, 'bottom' | 'top'>> = {
  [Retrieve.LiftAndFallCasting]: Level.Bottom,
  [Retrieve.LiftAndFallSpinning]: Level.Bottom,
  [Retrieve.LifAndFallSpinning]: Level.Bottom,
  [Retrieve.PitchToCoverCasting]: Level.Bottom,
  [Retrieve.SlowDragCasting]: Level.Bottom,
  [Retrieve.SlowDragSpinning]: Level.Bottom,
  [Retrieve.MovingTopwater]: Level.Top,
  [Retrieve.PoppingTopwater]: Level.Top,
  [Retrieve.WalkTheDogCasting]: Level.Top,
};
const topwaterSeasons = new Set<Season>([Season.PostSpawn, Season.Summer, Season.Fall]);

/** The levels of the water for which every shallow list must hold something. */
const levelsFor = ({ season, windSpeedCategory, style }: Situation) => {
  if (style === FishingStyle.Offshore) return [];
  const isForTopwaters = topwaterSeasons.has(season) && windSpeedCategory !== WindSpeedCategory.High;
  return [Level.Bottom, Level.Middle, ...(isForTopwaters ? [Level.Top] : [])];
};

/** Counts how often something happened of how often it could. */
class Tally {
  private readonly counts = new Map<string, { happened: number; possible: number }>();

  add(name: string, hasHappened: boolean) {
    let count = this.counts.get(name);
    if (!count) this.counts.set(name, (count = { happened: 0, possible: 0 }));
    if (hasHappened) count.happened++;
    count.possible++;
  }

  /** What happened more often than that, the most frequent first: "Popper 12%". */
  above(least: number) {
    return [...this.counts]
      .map(([name, { happened, possible }]) => ({ name, share: happened / possible }))
      .filter(({ share }) => share > least)
      .sort((a, b) => b.share - a.share)
      .map(({ name, share }) => `${name} ${Math.round(share * 100)}%`);
  }
}

const average = (values: number[]) => values.reduce((sum, each) => sum + each, 0) / values.length;

/** Bass are shallower in the spawn than in the heat and in the cold. */
function checkDepths(db: KnowledgeDatabase, folder: string) {
  const depths = db.all<{ lake: string; style: string; season: Season; depth: number }>(
    `SELECT "Lake Type" AS lake, "Fishing Style" AS style, "Season" AS season, avg("Bass Depth Max") AS depth
      FROM "${StrategyTable.CoverSelectionSeason}" GROUP BY 1, 2, 3`,
  );
  for (const { lake, style, depth } of depths.filter(({ season }) => season === Season.Spawn)) {
    for (const season of style === FishingStyle.Offshore ? [Season.Winter, Season.Summer] : [Season.Winter]) {
      const other = depths.find((each) => each.lake === lake && each.style === style && each.season === season);
      if (!other || other.depth <= depth) {
        throw new Error(`${folder}, ${lake}, ${style}: bass should be deeper in ${season} than in the spawn`);
      }
    }
  }
}

/** Most baits look different in clear and in dirty water. */
function checkColors(db: KnowledgeDatabase, folder: string) {
  const [colors] = db.all<{ different: number; total: number }>(
    `SELECT sum(clear."Color" <> dirty."Color") AS different, count(*) AS total
      FROM "${StrategyTable.BaitColorSelection}" AS clear
      JOIN "${StrategyTable.BaitColorSelection}" AS dirty USING ("bait", "season")
      WHERE clear."water_clarity" = 'Clear' AND dirty."water_clarity" = 'Dirty'`,
  );
  if (!colors || colors.different < colors.total * 0.75) {
    throw new Error(`${folder}: too many baits have the same colour in clear and in dirty water`);
  }
}

/**
 * Walks every situation on every lake, through the app's own rules. Returns what was counted; fails with a sentence for
 * each gap in what is known of the species.
 */
export function checkStrategies(db: KnowledgeDatabase, folder: 'largemouth' | 'smallmouth'): string {
  checkDepths(db, folder);
  checkColors(db, folder);

  const species = folder === 'smallmouth' ? Species.SmallmouthBass : Species.LargemouthBass;
  const adviceFor = adviserOf(db, species);
  const allBaits = db.all<{ bait: BaitStyle }>(`SELECT "Bait Style" AS bait FROM "${StrategyTable.BaitEaseOfUse}"`);
  const leading = new Tally();
  const ties = new Tally();
  const firstPlaces = new Tally();
  const named = new Tally();
  const shown = new Set<string>();
  const spreads: number[] = [];
  /** The first gap of each kind on a lake, so that a slip isn't told a thousand times. */
  const gaps = new Map<string, string>();

  const walk = (situation: Situation) => {
    const { lakeType, style } = situation;
    const { offers, places } = adviceFor(situation);
    offers.sort((a, b) => strategyComparator(a.strategy, b.strategy));
    const baits = offers.map(({ strategy }) => strategy);

    const demand = (isMet: boolean, who: string, what: string, found: readonly Strategy[]) => {
      const kind = `${who}, ${lakeType}, ${what}`;
      if (isMet || gaps.has(kind)) return;
      const list = found.map(({ bait }) => bait.style).join(', ');
      gaps.set(kind, `${who}, ${describe(situation)}: there should be ${what}, there are ${found.length} (${list})`);
    };
    const demandBaits = (found: readonly Strategy[], fewest: number, who: string) =>
      demand(found.length >= fewest && found.length <= MOST_BAITS, who, `${fewest} to ${MOST_BAITS} baits`, found);
    demandBaits(baits, FEWEST_BAITS, species);
    const onBareLake = baits.filter(isOnBareLake);
    demandBaits(onBareLake, FEWEST_BAITS_OF_BARE_LAKE, `${species} on a lake without docks, rock and grass`);
    for (const level of levelsFor(situation)) {
      const isMet = baits.some(({ bait }) => (levels[bait.retrieve] ?? Level.Middle) === level);
      demand(isMet, species, `a bait for the ${level} of the water`, baits);
    }
    const rows = offers.reduce((total, offer) => total + offer.rows, 0);
    demand(rows <= MOST_ROWS, species, `fewer places for these baits, ${MOST_ROWS} instead of ${rows}`, baits);

    const [best, second] = offers;
    if (best) {
      const { bait } = best.strategy;
      for (const each of allBaits) leading.add(each.bait, each.bait === bait.style);
      ties.add('shared', second?.strategy.bait.effectiveness === bait.effectiveness);
      firstPlaces.add(
        'with a better rated bait below',
        offers.some(({ points }) => points > best.points),
      );
      firstPlaces.add('for a bait with a 1 or 2 for the season', best.pointsOfSeason < pointsOf.season[2]!);
      spreads.push(bait.effectiveness - offers.at(-1)!.strategy.bait.effectiveness);
    }
    /** A card that names every place; what it could name is what the others are measured by. */
    const nameAll = (card: Strategy): Strategy => ({
      ...card,
      structure: [...new Set(places.flatMap((place) => place.structures))],
      coverStrategies: places.map(({ cover, depths }) => ({ cover, ...depths })),
    });
    const countNamed = (who: Species, cards: readonly Strategy[], everywhere: Strategy | undefined) => {
      const names = cards.map(placesOn);
      for (const place of everywhere ? placesOn(everywhere) : []) {
        const name = `${place} (${style}, ${who})`;
        for (const each of names) named.add(name, each.includes(place));
      }
    };
    countNamed(species, baits, baits[0] && nameAll(baits[0]));
    for (const card of baits) for (const place of placesOn(card)) shown.add(`${card.bait.style}, ${place}`);

    // Last, because it changes the strategies.
    if (folder === 'largemouth' && speciesForLake(lakeType, 0).includes(Species.SpottedBass)) {
      const ofSpotted = narrowToSpottedBass(baits, lakeType);
      demandBaits(ofSpotted, FEWEST_BAITS_OF_SPOTTED, Species.SpottedBass);
      countNamed(Species.SpottedBass, ofSpotted, narrowToSpottedBass(ofSpotted.slice(0, 1).map(nameAll), lakeType)[0]);
    }
  };
  for (const lakeType of lakesOf[folder]) {
    for (const situation of situations) walk({ ...situation, lakeType, timeOfDayInput: TimeOfDayInput.Afternoon });
  }

  const thrownAt = db.all<{ bait: BaitStyle; place: string }>(
    `SELECT "Bait Style" AS bait, "Cover" AS place FROM "${StrategyTable.BaitByCover}"
      UNION ALL SELECT "Bait Style", "Structure" FROM "${StrategyTable.BaitByStructure}"`,
  );
  const complaints = [
    ...gaps.values(),
    ...thrownAt
      .filter(({ bait, place }) => !shown.has(`${bait}, ${place}`))
      .map(({ bait, place }) => `${bait}: nobody will ever see ${place}, since bait and bass never meet there`),
    ...leading.above(LARGEST_SHARE).map((each) => `${each} of all lists begin with the same bait`),
    ...ties.above(LARGEST_SHARE_OF_TIES).map((each) => `the first place is ${each}: rate the best baits apart`),
    ...named
      .above(LARGEST_SHARE_OF_PLACE)
      .map((each) => `${each} of the cards that could name it do, so it tells nothing`),
  ];
  if (average(spreads) < LEAST_SPREAD) complaints.push('the baits are rated too much alike');
  if (complaints.length > 0) throw new Error(complaints.map((each) => `${folder}: ${each}`).join('\n'));

  return [
    `${folder}: good advice in ${spreads.length} situations`,
    `  On the first place: ${leading.above(0).slice(0, 10).join(', ')}`,
    `  The first place is ${[...ties.above(0), ...firstPlaces.above(0)].join(', ')}`,
    `  Named on the cards that could: ${named.above(0).slice(0, 10).join(', ')}`,
  ].join('\n');
}
