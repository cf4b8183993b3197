import { lakeSections } from '@/patterns/bestArea';
import { LakeType, MajorSectionOfLake } from '@/lakes/vocabulary';
import {
  BaitProfile,
  BaitStyle,
  Cover,
  FishingStyle,
  LineType,
  Retrieve,
  RodAction,
  RodPower,
  RodType,
  Species,
  Structure,
  TimeOfDayInput,
} from '@/patterns/vocabulary';
import { keys } from '@/helpers/tables';
import { picturedBaits } from '@/views/baits/reference/picturedBaits';
import { colorsOf } from '../baits';
import { clarities, seasons, styles } from '../combine';
import type { KnowledgeDatabase } from '../database';
import { Page, type Line } from '../Page';
import { checkTournamentPatterns } from './check';

const pages = [
  { species: Species.LargemouthBass, page: new Page('tournament/largemouth.md') },
  { species: Species.SmallmouthBass, page: new Page('tournament/smallmouth.md') },
  { species: Species.SpottedBass, page: new Page('tournament/spotted.md') },
];
/** Gear and colours are the same for every species. */
const tackleBox = new Page('largemouth/baits.md');

/** The lakes with maps of their sections, by their names in the tables. */
const lakes = { Highland: LakeType.HighlandReservoir, Lowland: LakeType.LowlandReservoir, TVA: LakeType.TVA };
const ends = {
  Lower: MajorSectionOfLake.LowerEnd,
  Mid: MajorSectionOfLake.MidLake,
  Upper: MajorSectionOfLake.UpperEnd,
};

const baitStyles = Object.values(BaitStyle);

const topwaters = new Set<Retrieve>([Retrieve.MovingTopwater, Retrieve.PoppingTopwater, Retrieve.WalkTheDogCasting]);

function timeOfDay(retrieve: Retrieve, style: FishingStyle) {
  if (topwaters.has(retrieve)) return TimeOfDayInput.SunriseOrSunset;
  return style === FishingStyle.Shallow ? TimeOfDayInput.MidMorning : TimeOfDayInput.Afternoon;
}

const tackle = new Map(tackleBox.table('Tackle').map((line) => [line.one('Bait', baitStyles), line]));
const retrieveOf = (line: Line) => line.one('Retrieve', Object.values(Retrieve));

/** One row for each lake, end and bait of a line, in every clarity in which the bait is thrown. */
function patternsOf({ species, page }: (typeof pages)[number]) {
  const baits = new Map(page.table('Baits').map((line) => [line.one('Bait', [...tackle.keys()]), line]));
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
        const rated = baits.get(bait)!;
        if (rated.rating(season) === null) line.fail(`nobody throws a ${bait} in ${season}`);
        const isThrown = (heading: string) => rated.rating(heading) !== null;
        const lakesOfBait = line.many('Lake', keys(lakes)).filter(isThrown);
        return lakesOfBait.flatMap((lake) =>
          line.many('End', keys(ends)).flatMap((end) =>
            clarities.filter(isThrown).map((clarity) => ({
              lake_type: lakes[lake],
              time_of_day: timeOfDay(retrieveOf(tackle.get(bait)!), style),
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

/** How well each species' baits do by one condition, whose values are the headings or what they stand for. */
function effectivenessOf(column: string, headings: readonly string[], values: Record<string, string> = {}) {
  return pages.flatMap(({ species, page }) =>
    page.table('Baits').flatMap((line) =>
      headings.flatMap((heading) => {
        const effectiveness = line.rating(heading);
        return effectiveness === null
          ? []
          : [{ bait_style: line.text('Bait'), species, [column]: values[heading] ?? heading, effectiveness }];
      }),
    ),
  );
}

function gearOf(bait: BaitStyle, line: Line) {
  const [lengthMin, lengthMax] = line.range('Rod length');
  const [testMin, testMax] = line.range('Test').map(Number);
  return {
    bait,
    bait_category: line.one('Profile', Object.values(BaitProfile)),
    rod_reel_type: line.one('Reel', Object.values(RodType)),
    rod_length_min: lengthMin,
    rod_length_max: lengthMax,
    rod_power: line.one('Power', Object.values(RodPower)),
    rod_action: line.one('Action', Object.values(RodAction)),
    line_type: line.one('Line', Object.values(LineType)),
    line_test_min: testMin!,
    line_test_max: testMax!,
    gear_ratio: line.text('Gear ratio'),
    retrieve: retrieveOf(line),
  };
}

/** The bait library shows each of these colours. */
function picturedColorsOf(bait: BaitStyle) {
  return colorsOf(tackleBox, bait).map((row) => {
    if (!picturedBaits.get(bait)?.pictureKeys.has(row.color)) {
      tackleBox.fail(`there is no picture of a ${bait} in ${row.color}`);
    }
    return { bait, ...row };
  });
}

/** Writes how tournaments were won, from the tables in this folder, and checks that there is advice for every day. */
export function writeTournamentPatterns(db: KnowledgeDatabase) {
  const patterns = pages.flatMap(patternsOf);
  const baits = [...tackle].filter(([bait]) => patterns.some((pattern) => pattern.bait === bait));
  db.table('tournament_patterns', patterns);
  db.table(
    'bait_color',
    baits.flatMap(([bait]) => picturedColorsOf(bait)),
  );
  db.table(
    'gear',
    baits.map(([bait, line]) => gearOf(bait, line)),
  );
  db.table('bait_clouds_effectiveness', effectivenessOf('sky', ['Sunny', 'Cloudy']));
  db.table('bait_lake_type_effectiveness', effectivenessOf('lake_type', keys(lakes), lakes));
  db.table('bait_season_effectiveness', effectivenessOf('season', seasons));
  db.table('bait_water_clarity_effectiveness', effectivenessOf('water_clarity', clarities));
  db.table('bait_wind_effectiveness', effectivenessOf('wind', ['Low', 'Medium', 'High']));
  checkTournamentPatterns(db, Object.values(lakes));
}
