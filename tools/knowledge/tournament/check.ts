import { findBestArea, lakeSections } from '@/patterns/bestArea';
import { filterTournamentPatterns } from '@/patterns/filterPatterns';
import { defaultPatternOptions, speciesForLake } from '@/patterns/patternOptions';
import { narrowToSpottedBass } from '@/patterns/spottedBass';
import type { TournamentPattern } from '@/patterns/strategy';
import {
  tournamentParameters,
  tournamentPatternsOf,
  tournamentSql,
  type TournamentRow,
} from '@/patterns/tournamentStrategies';
import { LakeType, type SectionOfLake } from '@/lakes/vocabulary';
import { Species, TimeOfDayInput, WaterLevelCategory, type Season } from '@/patterns/vocabulary';
import { adviserOf } from '../adviser';
import { situations } from '../check';
import { clarities, seasons, styles } from '../combine';
import type { KnowledgeDatabase } from '../database';

const FEWEST_SECTIONS = 8;
const FEWEST_SECTIONS_OF_STYLE = 4;
const FEWEST_PATTERNS_OF_CLARITY = 3;
const FEWEST_BAITS_OF_SECTION = 3;
const FEWEST_BEST_AREAS_OF_YEAR = 5;

const lakesWithSections = [LakeType.HighlandReservoir, LakeType.LowlandReservoir, LakeType.TVA];
const skies = [true, false];
const winds = ['Low', 'Medium', 'High'] as const;

const sectionOf = (pattern: TournamentPattern) => `${pattern.majorSectionOfLake}, ${pattern.minorSectionOfLake}`;
const count = (values: Iterable<unknown>) => new Set(values).size;

function demand(place: string, found: number, needed: number, what: string) {
  if (found < needed) throw new Error(`${place}: ${found} ${what}, at least ${needed} are needed`);
}

/** What an angler sees who changes nothing, with low water and without grass, the poorest case. */
const shown = (patterns: TournamentPattern[]) =>
  filterTournamentPatterns([...patterns], { ...defaultPatternOptions, lakeLevel: WaterLevelCategory.Low }, null);

/** Tells in which part of a lake the baits of a season are thrown. */
type StartOf = (lakeType: LakeType, species: Species, season: Season) => SectionOfLake;

/** As the strategies' databases know it. */
export function startFrom(largemouth: KnowledgeDatabase, smallmouth: KnowledgeDatabase): StartOf {
  const forLargemouth = adviserOf(largemouth, Species.LargemouthBass);
  const forSmallmouth = adviserOf(smallmouth, Species.SmallmouthBass);
  return (lakeType, species, season) => {
    const advise = species === Species.SmallmouthBass ? forSmallmouth : forLargemouth;
    const { offers } = advise({
      ...situations.find((each) => each.season === season)!,
      lakeType,
      timeOfDayInput: TimeOfDayInput.Afternoon,
    });
    const cards = offers.map(({ strategy }) => strategy);
    return (species === Species.SpottedBass ? narrowToSpottedBass(cards, lakeType) : cards)[0]!.sectionOfLake;
  };
}

/** The best area under each sky and wind of a season, after a look at what else there is. */
function bestAreas(db: KnowledgeDatabase, startOf: StartOf, lakeType: LakeType, species: Species, season: Season) {
  const place = `${species}, ${lakeType}, ${season}`;
  const inSeason: TournamentPattern[] = [];
  const start = startOf(lakeType, species, season);
  const areas = skies.map((sunny) =>
    winds.map((wind) => {
      const options = { ...defaultPatternOptions, species, season, sunny, wind, vegetation: false };
      const rows = db.all<TournamentRow>(tournamentSql, tournamentParameters(lakeType, options));
      const patterns = tournamentPatternsOf(rows, options);
      inSeason.push(...tournamentPatternsOf(rows, { ...options, vegetation: true }));

      const day = `${place}, ${sunny ? 'sunny' : 'cloudy'}, wind ${wind}`;
      const all = shown(patterns);
      const usual = findBestArea(filterTournamentPatterns([...patterns], defaultPatternOptions, null), null);
      if (usual && usual.minor !== start) {
        throw new Error(`${day}: the best area is the ${usual.minor}, but the baits are for the ${start}`);
      }
      demand(day, count(all.map(sectionOf)), FEWEST_SECTIONS, 'sections with patterns');
      for (const clarity of clarities) {
        const ofClarity = all.filter(({ waterClarity }) => waterClarity === clarity);
        demand(day, ofClarity.length, FEWEST_PATTERNS_OF_CLARITY, `patterns for ${clarity} water`);
      }
      /** The best area has something for water of every clarity. */
      const bestOf = (found: TournamentPattern[], what: string) => {
        const best = findBestArea(found, null);
        const inArea = count(best?.patterns.map(({ waterClarity }) => waterClarity) ?? []);
        demand(`${day}, ${what}`, inArea, clarities.length, 'clarities');
        return best && `${best.major}, ${best.minor}`;
      };
      for (const style of styles) {
        const ofStyle = shown(patterns.filter((pattern) => pattern.style === style));
        demand(day, count(ofStyle.map(sectionOf)), FEWEST_SECTIONS_OF_STYLE, `sections with ${style} patterns`);
        bestOf(ofStyle, `best area for ${style}`);
      }
      return bestOf(all, 'best area');
    }),
  );

  for (const { major, minor } of lakeSections) {
    const baits = inSeason
      .filter((pattern) => sectionOf(pattern) === `${major}, ${minor}`)
      .map(({ bait }) => bait.style);
    demand(place, count(baits), FEWEST_BAITS_OF_SECTION, `baits in the section ${major}, ${minor}`);
  }
  const [sunny = [], cloudy = []] = areas;
  if (sunny.every((area, index) => area === cloudy[index])) {
    throw new Error(`${place}: the best area doesn't move with the sky`);
  }
  demand(place, Math.max(...areas.map(count)), 2, 'best area whatever the wind');
  return areas.flat();
}

/** Walks every season, sky and wind of every lake and species that the app asks for, through the app's own rules. */
export function checkTournamentPatterns(db: KnowledgeDatabase, startOf: StartOf) {
  for (const lakeType of lakesWithSections) {
    for (const species of speciesForLake(lakeType, 0)) {
      // Lowland lakes have only largemouth patterns of their own; for the others the app takes the highland ones.
      if (lakeType === LakeType.LowlandReservoir && species !== Species.LargemouthBass) continue;
      const areas = seasons.flatMap((season) => bestAreas(db, startOf, lakeType, species, season));
      demand(`${species}, ${lakeType}`, count(areas), FEWEST_BEST_AREAS_OF_YEAR, 'best areas in the whole year');
    }
  }
}
