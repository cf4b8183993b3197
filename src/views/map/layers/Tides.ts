import { remap } from '@/helpers/numbers';
import type { ValueOf } from '@/types';
import {
  buildNaturalCubicSpline,
  findExtremaInSpline,
  splineDerivative,
  splineEvaluate,
  type Spline,
} from './naturalCubicSpline';

export const ExtremumType = { Peak: 0, Trough: 1, Unknown: 2 } as const;
export type ExtremumType = ValueOf<typeof ExtremumType>;

export const TideDirection = { Rising: 0, Falling: 1 } as const;
export type TideDirection = ValueOf<typeof TideDirection>;

// Hours count from the start of the tide map's run, levels are in feet.

export interface WaterLevel {
  hour: number;
  value: number;
}

export interface Extremum {
  time: number;
  value: number;
  kind: ExtremumType;
}

export interface TideForecast {
  extrema: Extremum[];
  /** `tidePercent` runs from -1 at low water to 1 at high water, evenly in time. */
  waterLevels: (WaterLevel & { tidePercent: number })[];
}

const moment = 0.001;
/** No level so near to a high water may be higher, and none so near to a low water lower. */
const reach = 4;
/** Two high waters, or two low ones, that differ by less are one. */
const leastDifference = 0.1;

export function classifyExtrema(spline: Spline, hours: readonly number[], times: readonly number[]): Extremum[] {
  return times.map((time) => {
    const before = splineDerivative(spline, hours, time - moment);
    const after = splineDerivative(spline, hours, time + moment);
    let kind: ExtremumType = ExtremumType.Unknown;
    if (before > 0 && after < 0) kind = ExtremumType.Peak;
    if (before < 0 && after > 0) kind = ExtremumType.Trough;
    return { time, value: splineEvaluate(spline, hours, time), kind };
  });
}

/** Drops the ripples between the tides. */
export function filterExtrema(extrema: readonly Extremum[], hours: readonly number[], values: readonly number[]) {
  const outstanding = extrema.filter(({ time, value, kind }) =>
    values.every((level, index) => {
      if (Math.abs(hours[index]! - time) > reach || kind === ExtremumType.Unknown) return true;
      return kind === ExtremumType.Peak ? level <= value : level >= value;
    }),
  );
  return outstanding.filter(({ kind, value }, index) => {
    const next = outstanding[index + 1];
    return next?.kind !== kind || Math.abs(next.value - value) > leastDifference;
  });
}

/** Whether the tide rises, and where it stands between low water (-1) and high water (1). */
export function classifyTidePoint(
  hour: number,
  _level: number,
  extrema: readonly Extremum[],
): [direction: TideDirection, tidePercent: number] {
  'worklet';
  if (extrema.length === 0) throw new Error('Cannot classify tide point with no extrema');
  const next = extrema.findIndex(({ time }) => time >= hour);
  const index = next < 0 ? extrema.length - 1 : next;
  const { time, kind } = extrema[index]!;
  const isPeak = kind === ExtremumType.Peak;

  // Beyond the first and the last extremum the nearest tide repeats itself, mirrored.
  let [start, end, isRising] = [time, time, isPeak];
  if (index === 0) start = time - (extrema[1]!.time - time);
  else if (hour < time) start = extrema[index - 1]!.time;
  else [end, isRising] = [time + (time - extrema[index - 1]!.time), !isPeak];

  const passed = remap(hour, start, end, -1, 1);
  return isRising ? [TideDirection.Rising, passed] : [TideDirection.Falling, -passed];
}

/** The tide behind hourly levels, drawn with so many points. Null when they make no tide. */
export function computeTideForecast(samples: readonly WaterLevel[], sampleCount: number): TideForecast | null {
  const hours = samples.map(({ hour }) => hour);
  const values = samples.map(({ value }) => value);
  const spline = buildNaturalCubicSpline(hours, values);
  if (!spline) return null;
  const extrema = filterExtrema(classifyExtrema(spline, hours, findExtremaInSpline(spline, hours)), hours, values);
  if (extrema.length < 3) return null;

  const [first, last] = [hours[0]!, hours.at(-1)!];
  const waterLevels = Array.from({ length: sampleCount }, (_, index) => {
    const hour = first + ((last - first) * index) / (sampleCount - 1);
    const value = splineEvaluate(spline, hours, hour);
    return { hour, value, tidePercent: classifyTidePoint(hour, value, extrema)[1] };
  });
  return { extrema, waterLevels };
}
