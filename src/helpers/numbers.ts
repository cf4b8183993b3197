// Worklets capture what they call when they are defined, so each stands below the ones that it uses.

export function lerp(a: number, b: number, t: number) {
  'worklet';
  return a + (b - a) * t;
}

/** Where `v` lies between `a` (0) and `b` (1). */
export function invlerp(a: number, b: number, v: number) {
  'worklet';
  return (v - a) / (b - a);
}

/** With `min` above `max`, `max` wins. */
export function clamp(value: number, min: number, max: number) {
  'worklet';
  return Math.min(Math.max(value, min), max);
}

export function saturate(v: number) {
  'worklet';
  return clamp(v, 0, 1);
}

/** Moves a value from one range to another and keeps it there. Either range may run downwards. */
export function remap(value: number, inMin: number, inMax: number, outMin: number, outMax: number) {
  'worklet';
  return lerp(outMin, outMax, saturate(invlerp(inMin, inMax, value)));
}

export function remapUnclamped(value: number, inMin: number, inMax: number, outMin: number, outMax: number) {
  return lerp(outMin, outMax, invlerp(inMin, inMax, value));
}

/** Samples a list: 0 is its first element, 1 its last, anything between is interpolated. */
export function linearInterpolation(list: readonly number[], fraction: number) {
  const position = saturate(fraction) * (list.length - 1);
  const from = list[Math.floor(position)] ?? 0;
  const to = list[Math.ceil(position)] ?? 0;
  return lerp(from, to, position % 1);
}

/** A random whole number from `minimum` up to the largest safe one. */
export function generateRandomIntAbove(minimum: number) {
  return Math.floor(Math.random() * (Number.MAX_SAFE_INTEGER - minimum + 1)) + minimum;
}

/** A random whole number with that many decimal digits. */
export function randomNumber(digits: number) {
  const low = 10 ** (Math.max(1, digits) - 1);
  return Math.floor(Math.random() * (9 * low)) + low;
}

/** With two decimals: "+1.25", "-0.40", "0.00". */
export const withSign = (value: number) => `${value > 0 ? '+' : ''}${value.toFixed(2)}`;
