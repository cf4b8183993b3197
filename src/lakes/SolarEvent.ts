import { DateTime } from 'luxon';
import { getMoonIllumination, getMoonPosition, getMoonTimes, getPosition, getTimes } from 'suncalc';
import { DAY, MINUTE } from '@/helpers/time';
import type { Location } from './Lake';
import {
  type FeedingWindow,
  FeedingWindowType,
  MoonPhaseCategory,
  type MoonPosition,
  type MoonState,
  type SolarTimes,
} from './timeOfDay';

// Sun and moon over a lake; import it whole, as `SolarEvent`. Times are instants in milliseconds since the epoch.

/** Of each day. */
export const SAMPLES = 400;

/** The first sample lies on the start, the last on the end. */
const sample = <T>(start: number, end: number, at: (time: Date) => T) =>
  Array.from({ length: SAMPLES }, (_, index) => at(new Date(start + ((end - start) * index) / (SAMPLES - 1))));

/** The sun's times on the solar day, from midnight to midnight by the sun, that holds `time`. */
export function sunTimes({ latitude, longitude }: Location, time: number): Omit<SolarTimes, 'altitude'> {
  const { dawn, sunrise, solarNoon, sunset, dusk } = getTimes(new Date(time), latitude, longitude);
  // Far north some days have no such moment.
  const timeOf = (event: Date | null) => event?.getTime() ?? NaN;
  return {
    dawn: timeOf(dawn),
    sunrise: timeOf(sunrise),
    sunset: timeOf(sunset),
    dusk: timeOf(dusk),
    noon: timeOf(solarNoon),
  };
}

/** Whether it is dark at the lake. */
export function isNight(location: Location, time: number) {
  const { dawn, dusk } = sunTimes(location, time);
  return time < dawn || time > dusk;
}

/** The sun on the calendar day that holds `time` in a zone, by default the device's. */
export function forLocation(location: Location, time: number, zoneName = 'local'): SolarTimes {
  const start = DateTime.fromMillis(time, { zone: zoneName }).startOf('day').toMillis();
  let altitude: number[] | undefined;
  return {
    // At noon the solar day and the calendar day agree, wherever the lake lies in its zone.
    ...sunTimes(location, start + DAY / 2),
    // Only charts need it, and of few days.
    get altitude() {
      return (altitude ??= sample(
        start,
        start + DAY,
        (moment) => getPosition(moment, location.latitude, location.longitude).altitude,
      ));
    },
  };
}

type MoonEvent = { time: number; isRise: boolean };

/** The latest answers: neighbouring days ask for the same, and finding it takes long. */
const moonTimes = new Map<string, ReturnType<typeof getMoonTimes>>();

function moonTimesOf(day: number, latitude: number, longitude: number) {
  const key = `${day} ${latitude} ${longitude}`;
  const times = moonTimes.get(key) ?? getMoonTimes(new Date(day), latitude, longitude);
  if (moonTimes.size > 50) moonTimes.clear();
  moonTimes.set(key, times);
  return times;
}

/** Every moonrise and moonset from the UTC day of `from` to that of `to`, in order. */
function moonEvents({ latitude, longitude }: Location, from: number, to: number): MoonEvent[] {
  const events: MoonEvent[] = [];
  for (let day = Math.floor(from / DAY) * DAY; day <= to; day += DAY) {
    const { rise, set } = moonTimesOf(day, latitude, longitude);
    if (rise) events.push({ time: +rise, isRise: true });
    if (set) events.push({ time: +set, isRise: false });
  }
  events.sort((first, second) => first.time - second.time);
  // An event at midnight can be found from both sides.
  return events.filter(({ time, isRise }, index) => {
    const previous = events[index - 1];
    return !previous || previous.isRise !== isRise || time - previous.time > 60 * MINUTE;
  });
}

/**
 * When fish feed: for an hour around moonrise and moonset, for two hours around the middle between them. The windows of
 * the day of `time` and of its neighbours, in order; they may overlap.
 */
export function feedingWindows(location: Location, time: number): FeedingWindow[] {
  const around = (type: FeedingWindow['type'], middle: number): FeedingWindow => {
    const half = (type === FeedingWindowType.Major ? 60 : 30) * MINUTE;
    return { type, time: middle, start: middle - half, end: middle + half };
  };
  return moonEvents(location, time - DAY, time + DAY).flatMap((event, index, events) => {
    const next = events[index + 1];
    const minor = around(FeedingWindowType.Minor, event.time);
    return next ? [minor, around(FeedingWindowType.Major, (event.time + next.time) / 2)] : [minor];
  });
}

const quarters = [
  { before: 0.25, turn: MoonPhaseCategory.FirstQuarter, illumination: 0.5, until: MoonPhaseCategory.WaxingCrescent },
  { before: 0.5, turn: MoonPhaseCategory.FullMoon, illumination: 1, until: MoonPhaseCategory.WaxingGibbous },
  { before: 0.75, turn: MoonPhaseCategory.LastQuarter, illumination: 0.5, until: MoonPhaseCategory.WaningGibbous },
];

/** The phase of the 24 hours from `date`; one in which the moon turns is named after the turn. */
export function getMoonPhase(date: DateTime): Pick<MoonState, 'phase' | 'illumination'> {
  const first = getMoonIllumination(date.toJSDate());
  const last = getMoonIllumination(date.plus({ days: 1 }).toJSDate());
  if (last.phase < first.phase) return { phase: MoonPhaseCategory.NewMoon, illumination: 0 };
  const turn = quarters.find(({ before }) => first.phase < before && last.phase >= before);
  if (turn) return { phase: turn.turn, illumination: turn.illumination };
  return {
    phase: quarters.find(({ before }) => last.phase < before)?.until ?? MoonPhaseCategory.WaningCrescent,
    illumination: (first.fraction + last.fraction) / 2,
  };
}

/** The moon on the calendar day of `date`, in the date's zone. */
export function getMoonStateForDay(location: Location, date: DateTime): MoonState {
  const [start, end] = [date.startOf('day').toMillis(), date.endOf('day').toMillis()];
  const events = moonEvents(location, start, end).filter(({ time }) => time >= start && time <= end);
  let position: MoonPosition[] | undefined;
  return {
    ...getMoonPhase(date),
    // Only charts need it, and of few days.
    get position() {
      // Nor do they need every value of every sample.
      return (position ??= sample(start, end, (time) => ({
        get altitude() {
          return getMoonPosition(time, location.latitude, location.longitude).altitude;
        },
        get illumination() {
          return getMoonIllumination(time).fraction;
        },
        get phase() {
          return getMoonIllumination(time).phase;
        },
      })));
    },
    rise: events.find(({ isRise }) => isRise)?.time ?? null,
    set: events.find(({ isRise }) => !isRise)?.time ?? null,
  };
}
