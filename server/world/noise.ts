import { invlerp, lerp, saturate } from '@/helpers/numbers';

/** From 0 to below 1: always the same for the same whole numbers, and far apart for similar ones. */
export function random(a: number, b = 0, c = 0) {
  let hash = Math.imul(a, 374761393) + Math.imul(b, 668265263) + Math.imul(c, 1274126177);
  hash = Math.imul(hash ^ (hash >>> 13), 1274126177);
  hash = Math.imul(hash ^ (hash >>> 16), 2246822519);
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32;
}

export function smoothstep(from: number, to: number, value: number) {
  const t = saturate(invlerp(from, to, value));
  return t * t * (3 - 2 * t);
}

/** Smooth noise from -1 to 1 whose hills are about one unit apart. */
export function noise(x: number, y: number, seed: number) {
  const i = Math.floor(x);
  const j = Math.floor(y);
  const u = (x - i) ** 2 * (3 - 2 * (x - i));
  const v = (y - j) ** 2 * (3 - 2 * (y - j));
  const south = lerp(random(i, j, seed), random(i + 1, j, seed), u);
  const north = lerp(random(i, j + 1, seed), random(i + 1, j + 1, seed), u);
  return lerp(south, north, v) * 2 - 1;
}

/** Noise with ever finer detail, from about -1 to 1. */
export function roughness(x: number, y: number, seed: number, octaves: number) {
  let sum = 0;
  for (let octave = 0, size = 0.5; octave < octaves; octave++, size /= 2) {
    sum += noise(x, y, seed + octave) * size;
    // Each octave is turned a little, or its grid would show.
    [x, y] = [x * 1.6 + y * 1.2, y * 1.6 - x * 1.2];
  }
  return sum;
}
