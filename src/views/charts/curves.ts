import { clamp, lerp, saturate } from '@/helpers/numbers';
import { interpolateColors } from '@/theme/colors';

// Curves of charts. Lengths are in points, from the left and from the top.

/** Its points from left to right. A height that isn't a number interrupts the curve. */
export interface Curve {
  xs: readonly number[];
  ys: readonly number[];
}

/** The last point that doesn't lie to the right of `x`; left of all points the first one, without any -1. */
export function getGraphSelectionPointIndex(xs: readonly number[], x: number) {
  'worklet';
  let [low, high] = [0, xs.length - 1];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (xs[middle]! <= x) low = middle;
    else high = middle - 1;
  }
  return Math.min(low, xs.length - 1);
}

/** The height of a curve at `x`, on a straight line between its points; beyond its ends that of the end. */
export function interpolateGraphSelectionY({ xs, ys }: Curve, x: number, fallbackY: number) {
  'worklet';
  const index = getGraphSelectionPointIndex(xs, x);
  if (index < 0) return fallbackY;
  const next = Math.min(index + 1, xs.length - 1);
  const gap = xs[next]! - xs[index]!;
  return gap > 0 ? lerp(ys[index]!, ys[next]!, saturate((x - xs[index]!) / gap)) : ys[next]!;
}

/**
 * The stretches of a curve that are drawn, as first and last index. What runs along the `floor` isn't: there is nothing
 * to see but the way up and down.
 */
export function runsOf({ ys }: Curve, floor = Infinity): [first: number, last: number][] {
  const runs: [number, number][] = [];
  for (let index = 1; index < ys.length; index++) {
    const [from, to] = [ys[index - 1]!, ys[index]!];
    if (Number.isNaN(from + to) || (from >= floor && to >= floor)) continue;
    const run = runs.at(-1);
    // A curve that touches the floor at a single point begins anew there.
    if (run?.[1] === index - 1 && from < floor) run[1] = index;
    else runs.push([index - 1, index]);
  }
  return runs;
}

const pointsOf = ({ xs, ys }: Curve, [first, last]: [number, number]) =>
  xs
    .slice(first, last + 1)
    .map((x, index) => `${x.toFixed(1)} ${ys[first + index]!.toFixed(1)}`)
    .join('L');

export const linePath = (curve: Curve, floor?: number) =>
  runsOf(curve, floor)
    .map((run) => `M${pointsOf(curve, run)}`)
    .join('');

/** What lies between a curve and a level. */
export const areaPath = (curve: Curve, level: number, floor?: number) =>
  runsOf(curve, floor)
    .map((run) => `M${pointsOf(curve, run)}L${curve.xs[run[1]]} ${level}L${curve.xs[run[0]]} ${level}Z`)
    .join('');

/** Colours spread evenly over a range of values. What isn't a number has the first one. */
export interface ColorRamp {
  colors: readonly string[];
  min: number;
  max: number;
}

export function colorAt({ colors, min, max }: ColorRamp, value: number) {
  'worklet';
  const place = (saturate((value - min) / (max - min)) || 0) * (colors.length - 1);
  const index = clamp(Math.floor(place), 0, colors.length - 2);
  return interpolateColors(colors[index]!, colors[index + 1]!, place - index);
}
