import { LakeType } from '@/lakes/vocabulary';
import { BaitStyle, FishingStyle, Season } from '@/patterns/vocabulary';
import { run } from '../run';
import type { Findings } from './checkLake';
import type { KnowledgeDatabase } from './database';

/** The kinds of lake for which there must be advice. */
const lakesOf: Record<string, LakeType[]> = {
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

/** No bait may be the answer to everything. */
const LARGEST_SHARE = 1 / 4;

/** Bass are shallower in the spawn than in the heat and in the cold. */
function checkDepths(db: KnowledgeDatabase, folder: string) {
  const depths = db.all<{ lake: string; style: string; season: Season; depth: number }>(
    `SELECT "Lake Type" AS lake, "Fishing Style" AS style, "Season" AS season, avg("Bass Depth Max") AS depth
      FROM "Cover Selection Season" GROUP BY 1, 2, 3`,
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
      FROM "Bait Color Selection" AS clear JOIN "Bait Color Selection" AS dirty USING ("bait", "season")
      WHERE clear."water_clarity" = 'Clear' AND dirty."water_clarity" = 'Dirty'`,
  );
  if (!colors || colors.different < colors.total * 0.75) {
    throw new Error(`${folder}: too many baits have the same colour in clear and in dirty water`);
  }
}

/** Fails with a sentence that names a gap in what is known of a species. The lakes are walked side by side. */
export async function checkStrategies(db: KnowledgeDatabase, folder: string) {
  checkDepths(db, folder);
  checkColors(db, folder);

  const results = await Promise.all(
    lakesOf[folder]!.map((lakeType) => run(`node --import tsx tools/knowledge/checkLake.ts ${folder} "${lakeType}"`)),
  );
  const gaps = results.filter(({ succeeded }) => !succeeded).map(({ output }) => output.trim());
  if (gaps.length > 0) throw new Error(gaps.join('\n'));

  const findings = results.map(({ output }) => JSON.parse(output) as Findings);
  const sum = (count: (findings: Findings) => number) => findings.reduce((total, each) => total + count(each), 0);
  const situations = sum((each) => Object.values(each).reduce((total, { leading }) => total + leading, 0));
  for (const { bait } of db.all<{ bait: BaitStyle }>(`SELECT "Bait Style" AS bait FROM "Bait Ease of Use"`)) {
    if (sum((each) => each[bait]?.offered ?? 0) === 0) throw new Error(`${folder}: a ${bait} is never offered`);
    const share = sum((each) => each[bait]?.leading ?? 0) / situations;
    if (share > LARGEST_SHARE) {
      throw new Error(`${folder}: a ${bait} is the best bait in ${Math.round(share * 100)} of 100 situations`);
    }
  }
  return situations;
}
