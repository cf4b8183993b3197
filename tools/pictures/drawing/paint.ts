/** Geometry and strokes for drawings that are more than an icon. All functions return SVG text. */

import { clamp, lerp, saturate } from '@/helpers/numbers';

export type Point = readonly [x: number, y: number, more?: number];

const round = (value: number) => +value.toFixed(1);

let ids = 0;
/** A name for a gradient, pattern or mask that no other one has. */
export const uniqueId = () => `id${++ids}`;

/** Reads points as SVG writes them: `'0,10 20,30'`. */
export const pointsOf = (text: string) =>
  text.split(' ').map((pair) => pair.split(',').map(Number) as unknown as Point);

/** A path in other units. */
export const scaled = (path: string, size: number) =>
  path.replaceAll(/-?[\d.]+/g, (part) => String(round(+part * size)));

/** A smooth line through all points. */
export function curve(points: readonly Point[], closed = false) {
  const count = points.length;
  const at = (index: number) =>
    points[closed ? (index + count) % count : clamp(index, 0, count - 1)] ?? ([0, 0] as const);
  const start = at(0);
  let path = `M${round(start[0])} ${round(start[1])}`;
  for (let index = 0; index < count - (closed ? 0 : 1); index++) {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    const leave = [from[0] + (to[0] - before[0]) / 6, from[1] + (to[1] - before[1]) / 6];
    const arrive = [to[0] - (after[0] - from[0]) / 6, to[1] - (after[1] - from[1]) / 6];
    path += `C${[...leave, ...arrive, to[0], to[1]].map(round).join(' ')}`;
  }
  return closed ? `${path}Z` : path;
}

export interface Sample {
  /** From 0 at the start of the line to 1 at its end. */
  t: number;
  x: number;
  y: number;
  /** The direction away from the line, one unit long. */
  normal: Point;
}

/** Evenly spaced points along the smooth line through `points`. */
export function samples(points: readonly Point[], count: number): Sample[] {
  const last = points.length - 1;
  const at = (index: number) => points[clamp(index, 0, last)] ?? ([0, 0] as const);
  const position = (along: number): Point => {
    const index = Math.min(last - 1, Math.floor(along));
    const s = along - index;
    const [a, b, c, d] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    const axis = (k: 0 | 1) =>
      0.5 *
      (2 * b[k] +
        (c[k] - a[k]) * s +
        (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * s ** 2 +
        (3 * b[k] - a[k] - 3 * c[k] + d[k]) * s ** 3);
    return [axis(0), axis(1)];
  };
  return Array.from({ length: count + 1 }, (_, index) => {
    const along = (index / count) * last;
    const [x, y] = position(along);
    const [x1, y1] = position(Math.max(0, along - 0.01));
    const [x2, y2] = position(Math.min(last, along + 0.01));
    const length = Math.hypot(x2 - x1, y2 - y1) || 1;
    return { t: index / count, x, y, normal: [(y2 - y1) / length, -(x2 - x1) / length] };
  });
}

/** The height at x of a line with corners at the given points, which run from the left to the right. */
export function heightAt(points: readonly Point[], x: number) {
  const next = Math.max(
    1,
    points.findIndex(([at]) => at >= x),
  );
  const [[x1, y1], [x2, y2]] = [points[next - 1]!, points[next]!];
  return lerp(y1, y2, saturate((x - x1) / (x2 - x1)));
}

export const line = (path: string, colour: string, width: number, more = '') =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${round(width)}" stroke-linecap="round"
  stroke-linejoin="round" ${more}/>`;
export const area = (path: string, colour: string, more = '') => `<path d="${path}" fill="${colour}" ${more}/>`;
export const dot = (x: number, y: number, radius: number, colour: string, more = '') =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(radius)}" fill="${colour}" ${more}/>`;

/** Moves a drawing to (x, y), turned by so many degrees. */
export const turned = (x: number, y: number, degrees: number, content: string) =>
  `<g transform="translate(${round(x)} ${round(y)}) rotate(${round(degrees)})">${content}</g>`;

type Stop = readonly [offset: number, colour: string, opacity?: number];
/** From above to below, unless `direction` says otherwise. */
export const gradient = (id: string, stops: readonly Stop[], direction = 'x2="0" y2="1"') =>
  `<linearGradient id="${id}" ${direction}>${stops
    .map(
      ([offset, colour, opacity = 1]) => `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('')}</linearGradient>`;

export const blur = (id: string, radius: number) =>
  `<filter id="${id}" x="-30%" y="-60%" width="160%" height="220%"><feGaussianBlur stdDeviation="${round(radius)}"/></filter>`;

/** Darker for a negative amount, down to -1 for black; lighter for a positive one, up to 1 for white. */
export const shade = (colour: string, amount: number) =>
  `#${[1, 3, 5]
    .map((at) => parseInt(colour.slice(at, at + 2), 16))
    .map((part) => Math.round(amount < 0 ? part * (1 + amount) : part + (255 - part) * amount))
    .map((part) => part.toString(16).padStart(2, '0'))
    .join('')}`;
