/*
 * Builds the bait library by merging the tournament database with the two strategy databases.
 * Tournament rows come first and settle gear, profile and retrieve; the strategy rows then add
 * colours to styles already listed and whole entries for new ones. The order of the reads is
 * therefore part of the result. Held-back styles are dropped at the end, whichever database named
 * them.
 */
import type { BaitEntry, BaitGear } from './BaitEntry';
import { DatabaseType } from './DatabaseType';
import type { DatabaseReader } from './DatabaseWrapper';
import { StrategyTable as Table } from './StrategyTable';
import { BaitStyle, LineType, type BaitColor, type BaitProfile, type Retrieve } from './vocabulary';

/**
 * The names must match the aliases in the SQL below, because the row type is only asserted.
 */
type GearRow = BaitGear & { bait: BaitStyle; profile: BaitProfile; retrieve: Retrieve | null };
type ColorRow = { bait: BaitStyle; color: BaitColor };

const notInLibrary = new Set<BaitStyle>([
  BaitStyle.HollowBodySwimbait,
  BaitStyle.DamikiRig,
  BaitStyle.StraightTailSwimbait,
]);

const tournamentColors = 'SELECT DISTINCT bait, color FROM bait_color';

const tournamentGear = `
SELECT bait, bait_category AS profile, rod_reel_type AS rodType, rod_length_min AS rodLengthMin,
  rod_length_max AS rodLengthMax, rod_power AS rodPower, rod_action AS rodAction, line_type AS lineType,
  line_test_min AS lineTestMin, line_test_max AS lineTestMax, gear_ratio AS gearRatio, retrieve
FROM gear`;

/**
 * The join yields a row for each colour and repeats the gear. Sorting by all twelve columns fixes
 * which row comes first, and with it the gear of a new style and the order of its colours.
 */
const strategyBaits = `
SELECT DISTINCT "Bait Style" AS bait, "Bait Category" AS profile, "Reel/Rod Type" AS rodType,
  "Rod Length Minimum" AS rodLengthMin, "Rod Length Maximum" AS rodLengthMax, "Rod Power" AS rodPower,
  "Rod Action" AS rodAction, "Line Test Minimum" AS lineTestMin, "Line Test Maximum" AS lineTestMax,
  "Gear Ratio" AS gearRatio, "Retrieve" AS retrieve, "Color" AS color
FROM "${Table.BaitTypes}" JOIN "${Table.BaitColorSelection}" ON "bait" = "Bait Style"
ORDER BY 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12`;

/**
 * Whatever isn't taken out by name lands in `gear`, so a column added to a query ends up there
 * too.
 */
const entryOf = ({ bait, profile, retrieve, ...gear }: GearRow, colors: BaitColor[]): BaitEntry => ({
  bait,
  colors,
  profile,
  gear,
  retrieve,
});

/** Every bait style of the library: as tournament anglers fish it, completed from the strategy databases. */
export async function getBaitEntries(db: DatabaseReader): Promise<BaitEntry[]> {
  const colors = await db.query<ColorRow>(DatabaseType.Tournament, tournamentColors);
  const gear = await db.query<GearRow>(DatabaseType.Tournament, tournamentGear);
  const entries = gear.map((row) =>
    entryOf(
      row,
      colors.filter(({ bait }) => bait === row.bait).map(({ color }) => color),
    ),
  );

  for (const type of [DatabaseType.Largemouth, DatabaseType.Smallmouth]) {
    for (const { color, ...row } of await db.query<Omit<GearRow, 'lineType'> & ColorRow>(type, strategyBaits)) {
      // Also finds entries pushed by earlier rows: a new style with rows for Black and White is
      // added with Black, then gets White.
      const known = entries.find(({ bait }) => bait === row.bait);
      // The strategy query reads no line type, so new styles get monofilament.
      if (!known) entries.push(entryOf({ ...row, lineType: LineType.Monofilament }, [color]));
      else if (!known.colors.includes(color)) known.colors.push(color);
    }
  }
  return entries.filter(({ bait }) => !notInLibrary.has(bait)).sort((a, b) => a.bait.localeCompare(b.bait));
}
