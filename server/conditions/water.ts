import { DateTime } from 'luxon';
import {
  lakeCharacteristics,
  type GenerationSchedule,
  type GenerationScheduleEntry,
  type GenerationSchedules,
  type LakeCharacteristics,
  type LakeLevelReading,
} from '@/lakes/conditions';
import { effect, frontsAround } from './weather';
import { TVA, worldLakes, type WorldLake } from '../world/lakes';
import { noise, random } from '../world/noise';

const hour = 3_600_000;

/** The river's lakes from its source to its mouth. Each dam has generators. */
const river = worldLakes.filter(({ lakeType }) => lakeType === TVA).sort((a, b) => b.fullPool! - a.fullPool!);

/** How many generators run at a lake's dam: few at night, most when people wake and when they come home. */
function generatorsAt({ id, timeZone }: WorldLake, time: number) {
  const local = DateTime.fromMillis(time * hour, { zone: timeZone });
  const peak = Math.max(Math.exp(-(((local.hour - 7) / 2.5) ** 2)), Math.exp(-(((local.hour - 18) / 3.5) ** 2)));
  const demand = 0.5 + 0.5 * random(id, local.ordinal, local.year);
  return Math.round(6 * peak * demand);
}

/** What the rain of the last days adds to a lake. */
const runoff = (lake: WorldLake, time: number) => effect(frontsAround(lake, time), time, 30, 18, 70);

/** Feet above mean sea level. */
function levelAt(lake: WorldLake, time: number) {
  const ripple = 0.05 * noise(time / 6, 1, lake.id);
  if (lake.fullPool === null) return 1.3 * Math.cos((2 * Math.PI * time) / 12.42) + ripple;
  // Lakes are drawn down for the winter, those that hold back floods the most.
  const winter = 0.5 + 0.5 * Math.cos((2 * Math.PI * (time / 24 - 20)) / 365.2425);
  return lake.fullPool - (lake.lakeType === TVA ? 5 : 2) * winter + 1.2 * runoff(lake, time) - 0.4 + ripple;
}

/** Cubic feet per second. */
function dischargeAt(lake: WorldLake, time: number) {
  const share = lake.lakeType === TVA ? 0.15 + 0.4 * generatorsAt(lake, time) : 0.9 + 0.2 * noise(time / 8, 2, lake.id);
  return lake.averageDischarge * share * (0.7 + 0.9 * runoff(lake, time));
}

/** A reading for each full hour between two times. */
export function lakeLevels(lake: WorldLake, start: DateTime, end: DateTime): LakeLevelReading[] {
  const first = Math.ceil(start.toMillis() / hour);
  const count = Math.floor(end.toMillis() / hour) - first + 1;
  return Array.from({ length: Math.max(0, count) }, (_, index) => ({
    date: new Date((first + index) * hour).toISOString(),
    level: Number(levelAt(lake, first + index).toFixed(2)),
    discharge: Math.round(dischargeAt(lake, first + index)),
  }));
}

/** From the day before until the day after; the count of a full house is "or more". */
function scheduleOf(lake: WorldLake, day: DateTime): GenerationScheduleEntry[] {
  const first = day.minus({ days: 1 }).toMillis() / hour;
  const last = day.plus({ days: 2 }).toMillis() / hour;
  return Array.from({ length: last - first }, (_, index) => {
    const generators = generatorsAt(lake, first + index);
    const date = DateTime.fromMillis((first + index) * hour, { zone: day.zone }).toISO({ suppressMilliseconds: true })!;
    return { date, generators, isOrMore: generators >= 5 };
  });
}

/** The generators at the two dams above a lake and at its own. `day` begins at midnight at the lake. */
export function generationSchedules(lake: WorldLake, day: DateTime): GenerationSchedules {
  const place = river.indexOf(lake);
  if (place < 0) return { inflowGenerationSchedules: null, outflowGenerationSchedule: null };

  const [near, far] = [river[place - 1], river[place - 2]];
  const inflows: GenerationSchedule[] = [];
  if (near) {
    inflows.push({
      lakeId: near.id,
      lakeName: near.name,
      messages: [],
      // This dam doesn't say what it does in the small hours.
      generationSchedule: scheduleOf(near, day).filter(({ date }) => !/T0[1-3]/.test(date)),
    });
  }
  if (far) {
    const message = `No schedule is published for ${far.name} at the moment.`;
    inflows.push({
      lakeId: far.id,
      lakeName: far.name,
      messages: [{ message, displayGeneration: false }],
      generationSchedule: [],
    });
  }
  const below = river[place + 1];
  const outflow: GenerationSchedule = {
    ...(below && { lakeId: below.id, lakeName: below.name }),
    messages: [{ message: 'Water may be released at any time, without notice.', displayGeneration: true }],
    generationSchedule: scheduleOf(lake, day),
  };
  return { inflowGenerationSchedules: inflows, outflowGenerationSchedule: outflow };
}

const everywhere =
  'DefinedChannel RoadBridge Docks ShallowRock RipRap RockPiles Stumps ThreadfinShad GizzardShad BluegillBream Crawfish';
/** What each kind of lake is known for beside that, by the web service's number for it. */
const typical = {
  1: 'BluffWalls Boulders StandingTimber RoadBed BluebackHerring',
  2: 'BankGrass GrassMats LilyPads Reeds CyprusTrees OffshoreGrass Canal GoldenShiner',
  7: 'BluffWalls BankGrass GrassMats OffshoreGrass RoadBed SeaWalls Alewife',
};

/** Of the rest, half is unknown. */
export function characteristicsOf({ id, lakeType }: WorldLake): LakeCharacteristics {
  const known = `${everywhere} ${typical[lakeType]}`.split(' ');
  const entries = lakeCharacteristics.map((name, index) => {
    const isKnown = known.includes(name.slice('has'.length));
    return [name, isKnown || (random(id, index, 3) < 0.5 ? null : false)] as const;
  });
  return Object.fromEntries(entries) as LakeCharacteristics;
}
