import { clamp } from '@/helpers/numbers';

/** For each interval the coefficients of 1, x, x² and x³, x counting from its start. */
export type Spline = readonly (readonly [number, number, number, number])[];

/** The smoothest curve through the points. Null unless there are two or more, in strictly ascending order. */
export function buildNaturalCubicSpline(hours: readonly number[], values: readonly number[]): Spline | null {
  const last = hours.length - 1;
  const steps = hours.slice(1).map((hour, index) => hour - hours[index]!);
  if (last < 1 || !steps.every((step) => step > 0) || !values.every(Number.isFinite)) return null;
  const slopes = steps.map((step, index) => (values[index + 1]! - values[index]!) / step);

  // The curvature at each point, 0 at both ends: a tridiagonal system, solved from the front and then from the back.
  const curvature = hours.map(() => 0);
  const passed = hours.map(() => 0);
  for (let at = 1; at < last; at++) {
    const [before, after] = [steps[at - 1]!, steps[at]!];
    const pivot = 2 * (before + after) - before * passed[at - 1]!;
    passed[at] = after / pivot;
    curvature[at] = (6 * (slopes[at]! - slopes[at - 1]!) - before * curvature[at - 1]!) / pivot;
  }
  for (let at = last - 1; at > 0; at--) curvature[at]! -= passed[at]! * curvature[at + 1]!;

  return steps.map((step, at) => {
    const [from, to] = [curvature[at]!, curvature[at + 1]!];
    return [values[at]!, slopes[at]! - (step * (2 * from + to)) / 6, from / 2, (to - from) / (6 * step)];
  });
}

/** The interval that holds a time, and how far into it that lies. The first and the last reach on outwards. */
function locate(spline: Spline, hours: readonly number[], t: number) {
  const next = hours.findIndex((hour) => hour > t);
  const at = next < 0 ? spline.length - 1 : Math.max(0, next - 1);
  return { interval: spline[at]!, x: t - hours[at]! };
}

export function splineEvaluate(spline: Spline, hours: readonly number[], t: number) {
  const { interval, x } = locate(spline, hours, t);
  const [a, b, c, d] = interval;
  return a + x * (b + x * (c + x * d));
}

export function splineDerivative(spline: Spline, hours: readonly number[], t: number) {
  const { interval, x } = locate(spline, hours, t);
  const [, b, c, d] = interval;
  return b + x * (2 * c + x * 3 * d);
}

/** Where a x² + b x + c is 0. This way no digits are lost when `a` is tiny. */
function solveQuadratic(a: number, b: number, c: number) {
  const q = -(b + (b < 0 ? -1 : 1) * Math.sqrt(b * b - 4 * a * c)) / 2;
  return [q / a, c / q].filter(Number.isFinite).sort((x, y) => x - y);
}

/** Far less than the hours between two extrema, far more than a rounding error. */
const tolerance = 1e-6;

/** The times at which the curve runs level, in ascending order. */
export function findExtremaInSpline(spline: Spline, hours: readonly number[]): number[] {
  const times: number[] = [];
  spline.forEach(([, b, c, d], at) => {
    const [start, end] = [hours[at]!, hours[at + 1]!];
    for (const x of solveQuadratic(3 * d, 2 * c, b)) {
      const time = start + x;
      const isInside = time >= start - tolerance && time <= end + tolerance;
      // An extremum on a point belongs to the intervals on both sides.
      if (isInside && !(time - times.at(-1)! < tolerance * 2)) times.push(clamp(time, start, end));
    }
  });
  return times;
}
