/** Numbers that look random and are always the same, for textures and for nature's irregularities. */

import { invlerp, lerp, saturate } from '@/helpers/numbers';

/** 0 up to `start`, 1 from `end` on, and a soft slope between. */
export function ramp(start: number, end: number, value: number) {
  const share = saturate(invlerp(start, end, value));
  return share * share * (3 - 2 * share);
}

/** Between 0 and 1 for each crossing of a grid. */
export function lattice(x: number, y: number, seed: number) {
  const sum = Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(seed, 1274126177);
  const mixed = Math.imul(sum ^ (sum >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

/** Soft hills between -1 and 1, about one for each unit. */
export function noise(x: number, y: number, seed: number) {
  const [column, row] = [Math.floor(x), Math.floor(y)];
  const [right, down] = [ramp(0, 1, x - column), ramp(0, 1, y - row)];
  const above = lerp(lattice(column, row, seed), lattice(column + 1, row, seed), right);
  const below = lerp(lattice(column, row + 1, seed), lattice(column + 1, row + 1, seed), right);
  return lerp(above, below, down) * 2 - 1;
}

/** Hills with smaller hills on them. */
export const rough = (x: number, y: number, seed: number) =>
  noise(x, y, seed) * 0.6 + noise(x * 2.3, y * 2.3, seed + 1) * 0.28 + noise(x * 5.2, y * 5.2, seed + 2) * 0.12;

/** The next number between 0 and 1 with each call. */
export function sequence(seed: number) {
  let state = seed >>> 0;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}
