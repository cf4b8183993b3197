import type { ValueOf } from '@/types';

// Times are instants in milliseconds since the epoch.

/** The four fishing periods of a lake's day, in order. */
export const TimeOfDay = {
  Sunrise: 'Sunrise',
  Morning: 'Morning',
  Afternoon: 'Afternoon',
  Sunset: 'Sunset',
} as const;
export type TimeOfDay = ValueOf<typeof TimeOfDay>;

export interface SolarTimes {
  /** Start of the morning twilight. */
  dawn: number;
  sunrise: number;
  sunset: number;
  /** End of the evening twilight. */
  dusk: number;
  noon: number;
  /** Degrees above the horizon: 400 samples spread evenly over the day. */
  altitude: number[];
}

export interface TimeOfDayRange {
  timeOfDay: TimeOfDay;
  /** `min` belongs to the period, `max` to the next one. */
  range: { min: number; max: number };
}

const EDGE = 90 * 60_000;

/** The four periods of a day, cut at 90 minutes after dawn, at noon and at 90 minutes before dusk. */
export function getTimeRanges({ dawn, noon, dusk }: Pick<SolarTimes, 'dawn' | 'noon' | 'dusk'>): TimeOfDayRange[] {
  const [sunriseEnd, sunsetStart] = [Math.min(dawn + EDGE, noon), Math.max(noon, dusk - EDGE)];
  return [
    { timeOfDay: TimeOfDay.Sunrise, range: { min: dawn, max: sunriseEnd } },
    { timeOfDay: TimeOfDay.Morning, range: { min: sunriseEnd, max: noon } },
    { timeOfDay: TimeOfDay.Afternoon, range: { min: noon, max: sunsetStart } },
    { timeOfDay: TimeOfDay.Sunset, range: { min: sunsetStart, max: dusk } },
  ];
}

/** The period that holds `time`. Before dawn that is the first one, after dusk the last one. */
export const timeOfDayAt = (ranges: readonly TimeOfDayRange[], time: number): TimeOfDay =>
  ranges.find(({ range }) => range.max > time)?.timeOfDay ?? TimeOfDay.Sunset;

/** The place of a period in the day; 0 for none. */
export const timeOfDayIndex = (timeOfDay: TimeOfDay | null) =>
  Math.max(0, Object.values(TimeOfDay).indexOf(timeOfDay as TimeOfDay));

export const MoonPhaseCategory = {
  NewMoon: 'New Moon',
  WaxingCrescent: 'Waxing Crescent',
  FirstQuarter: 'First Quarter',
  WaxingGibbous: 'Waxing Gibbous',
  FullMoon: 'Full Moon',
  WaningGibbous: 'Waning Gibbous',
  LastQuarter: 'Last Quarter',
  WaningCrescent: 'Waning Crescent',
} as const;
export type MoonPhaseCategory = ValueOf<typeof MoonPhaseCategory>;

export interface MoonPosition {
  /** Degrees above the horizon. */
  altitude: number;
  /** The lit fraction, 0 to 1. */
  illumination: number;
  /** The fraction of the lunar cycle, 0 to 1. */
  phase: number;
}

export interface MoonState {
  phase: MoonPhaseCategory;
  /** The lit fraction, 0 to 1. */
  illumination: number;
  /** 400 samples spread evenly over the day. */
  position: MoonPosition[];
  /** Null on a day without a moonrise. */
  rise: number | null;
  /** Null on a day without a moonset. */
  set: number | null;
}

/** `None`: no window is selected. */
export const FeedingWindowType = { Major: 'Major', Minor: 'Minor', None: 'None' } as const;
export type FeedingWindowType = ValueOf<typeof FeedingWindowType>;

export interface FeedingWindow {
  type: Exclude<FeedingWindowType, 'None'>;
  /** The middle of the window. */
  time: number;
  start: number;
  end: number;
}
