/**
 * Walks every situation on one kind of lake, through the app's own rules, and prints how often each bait leads.
 * Fails with a sentence that names the first gap. `knowledge.ts` starts one of these for each kind of lake.
 */
import type { LakeCharacteristics } from '@/lakes/conditions';
import type { DatabaseReader } from '@/patterns/DatabaseWrapper';
import { strategyComparator } from '@/patterns/filterPatterns';
import { filterCoverFromLakeCharacteristics, filterStructureFromLakeCharacteristics } from '@/patterns/lakeFeatures';
import { speciesForLake } from '@/patterns/patternOptions';
import { narrowToSpottedBass } from '@/patterns/spottedBass';
import { strategies } from '@/patterns/strategies';
import type { Strategy } from '@/patterns/strategy';
import { windBands } from '@/patterns/strategyQuery';
import { type LakeType } from '@/lakes/vocabulary';
import { Species, TimeOfDayInput, WaterLevelCategory } from '@/patterns/vocabulary';
import { keys } from '@/helpers/tables';
import { clarities, combine, seasons, styles } from './combine';
import { createDatabase, type KnowledgeDatabase } from './database';
import { writeStrategies } from './strategies';

const FEWEST_BAITS = 5;
const MOST_BAITS = 15;
const FEWEST_BAITS_OF_SPOTTED = 3;
const FEWEST_BAITS_OF_BARE_LAKE = 3;
/** Points of effectiveness between the best bait and the last, on average. */
const LEAST_SPREAD = 2;
/** Covers times structures times baits: what the query's time depends on. */
const MOST_ROWS = 500;

/** How often a bait was offered, and how often it was the first on the list. */
export type Findings = Record<string, { offered: number; leading: number }>;

const both = [true, false];

/**
 * Water clarity is not among these lists because one call of `strategies` brings back the baits
 * for all clarities, and `walk` splits them afterwards. Each value added to a list here multiplies
 * the number of queries.
 */
const situations = combine({
  season: seasons,
  style: styles,
  windSpeedCategory: keys(windBands),
  lakeLevel: Object.values(WaterLevelCategory),
  isSunny: both,
  isCurrentFlowing: both,
  vegetation: both,
});

/** A lake that has none of the covers and structures that lakes may lack. */
const bare = {} as LakeCharacteristics;
/**
 * Both halves must hold: one cover and one structure have to pass the filters for a lake without
 * features. A bait that keeps a structure but loses its last cover doesn't count.
 */
const isOnBareLake = ({ coverStrategies, structure }: Strategy) =>
  coverStrategies.some(({ cover }) => filterCoverFromLakeCharacteristics(cover, bare)) &&
  structure.some((each) => filterStructureFromLakeCharacteristics(each, bare));

/**
 * Lets the app's own query code run on the database in memory. `place` only serves the error
 * message.
 */
function readerOf(db: KnowledgeDatabase, place: string): DatabaseReader {
  const query = async <Row>(_type: unknown, sql: string, ...params: (string | number | null)[]) => {
    const rows = db.all<Row>(sql, params);
    // Exactly 500 rows still pass, 501 stop the walk. The check sits in `query`, and `queryFirst`
    // goes through it, so both are held to the limit.
    if (rows.length > MOST_ROWS) {
      throw new Error(`${place}: the baits have too many places. ${rows.length} rows are more than ${MOST_ROWS}`);
    }
    return rows;
  };
  return { query, queryFirst: async (type, sql, ...params) => (await query<never>(type, sql, ...params))[0] };
}

async function walk(folder: string, lakeType: LakeType): Promise<Findings> {
  const species = folder === 'smallmouth' ? Species.SmallmouthBass : Species.LargemouthBass;
  const hasSpotted = folder === 'largemouth' && speciesForLake(lakeType, 0).includes(Species.SpottedBass);
  const db = await createDatabase();
  writeStrategies(db, folder);
  const reader = readerOf(db, `${species}, ${lakeType}`);

  const findings: Findings = {};
  const spreads: number[] = [];
  // The style is taken out of the situation because `strategies` wants it as an argument of its
  // own, next to the conditions.
  for (const { style, ...situation } of situations) {
    const conditions = { ...situation, lakeType, species, timeOfDayInput: TimeOfDayInput.Afternoon };
    const found = await strategies(reader, style, conditions);
    for (const clarity of clarities) {
      const offered = found.filter(({ waterClarity }) => waterClarity === clarity).sort(strategyComparator);
      // Both bounds are inclusive: with 5 to 15, a list of 4 throws, while 5 and 15 return
      // quietly. The first list that misses its bounds ends the whole walk, so the message spells
      // out the full situation.
      const demand = (baits: readonly Strategy[], fewest: number, most: number, who: string) => {
        if (baits.length >= fewest && baits.length <= most) return;
        const { season, windSpeedCategory, lakeLevel, isSunny, isCurrentFlowing, vegetation } = situation;
        const weather = `${isSunny ? 'sunny' : 'cloudy'}, wind ${windSpeedCategory}, water level ${lakeLevel}`;
        const water = `${isCurrentFlowing ? 'current' : 'no current'}, ${vegetation ? 'grass' : 'no grass'}`;
        throw new Error(
          `${who}, ${lakeType}, ${season}, ${style}, ${clarity} water, ${weather}, ${water}: ` +
            `${baits.length} baits, there should be ${fewest} to ${most} (${baits.map(({ bait }) => bait.style).join(', ')})`,
        );
      };
      // Has to come before the spread is taken: it throws on an empty list, and the `!` on the
      // first and last bait below rely on there being one.
      demand(offered, FEWEST_BAITS, MOST_BAITS, species);
      demand(
        offered.filter(isOnBareLake),
        FEWEST_BAITS_OF_BARE_LAKE,
        MOST_BAITS,
        `${species} on a lake without docks, rock and grass`,
      );
      // The first bait of the sorted list minus the last, so a list running from 9 down to 6 adds
      // 3. There is one entry for each situation and clarity.
      spreads.push(offered[0]!.bait.effectiveness - offered.at(-1)!.bait.effectiveness);
      for (const [index, { bait }] of offered.entries()) {
        // Counts run over all situations and clarities of this lake, so `leading` can't exceed
        // `offered` for a bait.
        const counts = (findings[bait.style] ??= { offered: 0, leading: 0 });
        counts.offered++;
        if (index === 0) counts.leading++;
      }
      // Last, because it changes the strategies.
      if (hasSpotted) {
        demand(narrowToSpottedBass(offered, lakeType), FEWEST_BAITS_OF_SPOTTED, MOST_BAITS, Species.SpottedBass);
      }
    }
  }
  // Only the average is judged, so single lists may be flatter: spreads of 1 and 3 average 2 and
  // pass.
  const average = spreads.reduce((sum, each) => sum + each, 0) / spreads.length;
  if (average < LEAST_SPREAD) throw new Error(`${species}, ${lakeType}: the baits are rated too much alike`);
  return findings;
}

const [folder = '', lakeType = ''] = process.argv.slice(2);
walk(folder, lakeType as LakeType).then(
  (findings) => console.log(JSON.stringify(findings)),
  (error: Error) => {
    // Findings and failures both go to standard output, so the exit code is what tells them apart.
    // Setting `exitCode` instead of calling `process.exit` lets the output be written before the
    // process ends.
    console.log(error.message);
    process.exitCode = 1;
  },
);
