import { lakeSections } from '@/patterns/bestArea';
import { LakeType, MajorSectionOfLake } from '@/lakes/vocabulary';
import { Cover, FishingStyle, Retrieve, Species, Structure, TimeOfDayInput } from '@/patterns/vocabulary';
import { keys } from '@/helpers/tables';
import { commonPage, linesOf, readColors, readTackle } from '../baits';
import { clarities, seasons, styles } from '../combine';
import type { KnowledgeDatabase } from '../database';
import { inchesOf, Page } from '../Page';

/** Each species' tournaments, and the folder that knows what it eats in which season. */
const sources = [
  { species: Species.LargemouthBass, file: 'largemouth.md', folder: 'largemouth' },
  { species: Species.SmallmouthBass, file: 'smallmouth.md', folder: 'smallmouth' },
  { species: Species.SpottedBass, file: 'spotted.md', folder: 'largemouth' },
];

/** The lakes with maps of their sections, by their names in the tables. */
const lakes = { Highland: LakeType.HighlandReservoir, Lowland: LakeType.LowlandReservoir, TVA: LakeType.TVA };
const ends = {
  Lower: MajorSectionOfLake.LowerEnd,
  Mid: MajorSectionOfLake.MidLake,
  Upper: MajorSectionOfLake.UpperEnd,
};

const topwaters = new Set<Retrieve>([Retrieve.MovingTopwater, Retrieve.PoppingTopwater, Retrieve.WalkTheDogCasting]);

function timeOfDay(retrieve: Retrieve, style: FishingStyle) {
  if (topwaters.has(retrieve)) return TimeOfDayInput.SunriseOrSunset;
  return style === FishingStyle.Shallow ? TimeOfDayInput.MidMorning : TimeOfDayInput.Afternoon;
}

type Tackle = ReturnType<typeof readTackle>[number];

/** Patterns of every species show a bait with one tackle, so it is what all of them use. */
function sharedTackle(first: Tackle, second: Tackle): Tackle {
  for (const part of ['reel', 'action', 'power', 'lineType', 'gearRatio', 'retrieve'] as const) {
    const [one, other] = [first[part], second[part]];
    if (one !== other) second.line.fail(`tournaments are won with one tackle, not with ${one} here and ${other} there`);
  }
  const byInches = (a: string, b: string) => inchesOf(a) - inchesOf(b);
  const shared = {
    ...first,
    lengthMin: [first.lengthMin, second.lengthMin].sort(byInches)[1]!,
    lengthMax: [first.lengthMax, second.lengthMax].sort(byInches)[0]!,
    testMin: Math.max(first.testMin, second.testMin),
    testMax: Math.min(first.testMax, second.testMax),
  };
  const isThere = byInches(shared.lengthMin, shared.lengthMax) < 0 && shared.testMin < shared.testMax;
  return isThere ? shared : second.line.fail('no rod and line suit the tournaments of every species');
}

/** Reads a species' tables. */
function readSource({ species, file, folder }: (typeof sources)[number]) {
  const page = new Page(`tournament/${file}`);
  const foods = new Page(`${folder}/baits.md`);
  const gear = new Map(readTackle(foods).map((each) => [each.bait, each]));
  const inSeason = new Map(
    linesOf(foods, 'Seasons and conditions', [...gear.keys()]).map(({ bait, line }) => [bait, line]),
  );
  const baits = new Map(
    page.table('Baits', 'Bait').map((line) => {
      const bait = line.one('Bait', [...gear.keys()]);
      return [bait, { line, season: inSeason.get(bait)!, gear: gear.get(bait)! }];
    }),
  );
  return { species, page, baits };
}
type Source = ReturnType<typeof readSource>;

/** One row for each lake, end and bait of a line, in every clarity in which the bait is thrown. */
function patternsOf({ species, page, baits }: Source) {
  return seasons.flatMap((season) =>
    page.table(season).flatMap((line) => {
      const style = line.one('Style', styles);
      const place = {
        minor_section_of_lake: line.one(
          'Section',
          lakeSections.map(({ minor }) => minor),
        ),
        style,
        structure: line.one('Structure', Object.values(Structure)),
        primary_cover: line.one('Cover', Object.values(Cover)),
      };
      return line.many('Baits', [...baits.keys()]).flatMap((bait) => {
        const { line: rated, season: inSeason, gear } = baits.get(bait)!;
        if (inSeason.rating(season) === null) line.fail(`nobody throws a ${bait} in the season ${season}`);
        const isThrown = (heading: string) => rated.rating(heading) !== null;
        const lakesOfBait = line.many('Lake', keys(lakes)).filter(isThrown);
        return lakesOfBait.flatMap((lake) =>
          line.many('End', keys(ends)).flatMap((end) =>
            clarities.filter(isThrown).map((clarity) => ({
              lake_type: lakes[lake],
              time_of_day: timeOfDay(gear.retrieve, style),
              species,
              season,
              water_clarity: clarity,
              major_section_of_lake: ends[end],
              ...place,
              bait,
            })),
          ),
        );
      });
    }),
  );
}

/** Writes how tournaments were won, from the tables in this folder. */
export function writeTournamentPatterns(db: KnowledgeDatabase) {
  const species = sources.map(readSource);
  db.table('tournament_patterns', species.flatMap(patternsOf));

  // Of every bait, thrown in tournaments or not: the bait library takes its gear from here.
  const tackle = readTackle(new Page('largemouth/baits.md')).map((usual) =>
    species.map(({ baits }) => baits.get(usual.bait)?.gear ?? usual).reduce(sharedTackle),
  );
  const baits = tackle.map(({ bait }) => bait);
  db.table(
    'bait_color',
    readColors(commonPage(), baits).map(({ bait, color, season, clarity }) => {
      return { bait, color, season, water_clarity: clarity };
    }),
  );
  db.table(
    'gear',
    tackle.map((each) => ({
      bait: each.bait,
      bait_category: each.profile,
      rod_reel_type: each.reel,
      rod_length_min: each.lengthMin,
      rod_length_max: each.lengthMax,
      rod_power: each.power,
      rod_action: each.action,
      line_type: each.lineType,
      line_test_min: each.testMin,
      line_test_max: each.testMax,
      gear_ratio: each.gearRatio,
      retrieve: each.retrieve,
    })),
  );

  /** How well each species' baits do by one condition, whose values are the headings or what they stand for. */
  const rate = (table: string, column: string, headings: readonly string[], values: Record<string, string> = {}) =>
    db.table(
      `bait_${table}_effectiveness`,
      species.flatMap((source) =>
        [...source.baits].flatMap(([bait_style, { line, season }]) =>
          headings
            .map((heading) => ({
              bait_style,
              species: source.species,
              [column]: values[heading] ?? heading,
              effectiveness: (column === 'season' ? season : line).rating(heading),
            }))
            .filter(({ effectiveness }) => effectiveness !== null),
        ),
      ),
    );
  rate('clouds', 'sky', ['Sunny', 'Cloudy']);
  rate('lake_type', 'lake_type', keys(lakes), lakes);
  rate('season', 'season', seasons);
  rate('water_clarity', 'water_clarity', clarities);
  rate('wind', 'wind', ['Low', 'Medium', 'High']);
}
