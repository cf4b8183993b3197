import type { MultiPolygon, Position } from 'geojson';
import { contours } from 'd3-contour';
import type { Reservoir } from './reservoir';

/** Adds up the square of five by five points around each. */
function sumAround(grid: Float32Array, width: number) {
  for (const step of [1, width]) {
    const sums = new Float32Array(grid.length);
    // Nothing lies at the edges of a grid, so no sum takes in what lies on the other side.
    for (let cell = 2 * step; cell < grid.length - 2 * step; cell++)
      sums[cell] =
        grid[cell - 2 * step]! + grid[cell - step]! + grid[cell]! + grid[cell + step]! + grid[cell + 2 * step]!;
    grid = sums;
  }
  return grid;
}

/** Makes a function that evens out values of a lake's water. */
export function blurOf({ water, width }: Reservoir) {
  const counts = sumAround(new Float32Array(water), width);
  const once = (values: Float32Array) =>
    sumAround(values, width).map((sum, cell) => (water[cell] ? sum / counts[cell]! : 0));
  return (values: Float32Array) => once(once(values));
}

/** Feet from the surface, and never none: the shore lies between two points. */
const depthAt = ({ heights }: Reservoir, cell: number) => Math.max(0.01, Math.abs(heights[cell]!));

/** Where a square of the grid, told by its first corner, has its piece of shore: the middle of it. */
function shoreIn(reservoir: Reservoir, column: number, row: number): Position | null {
  const { water, width } = reservoir;
  const corners = [
    [column, row],
    [column + 1, row],
    [column + 1, row + 1],
    [column, row + 1],
  ] as const;
  const crossings = corners.flatMap(([x, y], index) => {
    const [nextX, nextY] = corners[(index + 1) % 4]!;
    const [from, to] = [y * width + x, nextY * width + nextX];
    if (water[from] === water[to]) return [];
    const part = depthAt(reservoir, from) / (depthAt(reservoir, from) + depthAt(reservoir, to));
    return [[x + (nextX - x) * part, y + (nextY - y) * part]];
  });
  const [from, to, more] = crossings as [number, number][];
  return from && to && !more ? [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2] : null;
}

/** Whether a point of a contour lies between two points of the water, not on the shore. */
const isOffshore = ({ water, width }: Reservoir, [x, y]: Position) =>
  water[Math.floor(y!) * width + Math.floor(x!)] === 1 && water[Math.ceil(y!) * width + Math.ceil(x!)] === 1;

/** A contour leaves the shore with a short cut. Parts that meet there would leave a gap between them and the land. */
const followShore = (reservoir: Reservoir, ring: Position[]) =>
  ring.flatMap((from, index) => {
    const to = ring[index + 1];
    if (!to || isOffshore(reservoir, from) === isOffshore(reservoir, to)) return [from];
    const corner = shoreIn(reservoir, Math.floor((from[0]! + to[0]!) / 2), Math.floor((from[1]! + to[1]!) / 2));
    return corner ? [from, corner] : [from];
  });

function sizeOf(ring: Position[]) {
  let doubled = 0;
  for (let i = 1; i < ring.length; i++) doubled += ring[i - 1]![0]! * ring[i]![1]! - ring[i]![0]! * ring[i - 1]![1]!;
  return Math.abs(doubled) / 2;
}

/** The places where `values` are above 0, in points of the grid. */
function contour({ width }: Reservoir, values: Float32Array): Position[][][] {
  // Contours cost by the point, so only the part that holds the shape is looked at.
  let [left, right, bottom, top] = [width, 0, values.length, 0];
  for (let cell = 0; cell < values.length; cell++) {
    if (values[cell]! <= 0) continue;
    const x = cell % width;
    const y = (cell - x) / width;
    left = Math.min(left, x - 1);
    right = Math.max(right, x + 1);
    bottom = Math.min(bottom, y - 1);
    top = Math.max(top, y + 1);
  }
  if (left > right) return [];
  const columns = right - left + 1;
  const part = new Float32Array(columns * (top - bottom + 1));
  for (let y = bottom; y <= top; y++)
    part.set(values.subarray(y * width + left, y * width + right + 1), (y - bottom) * columns);

  return (
    contours()
      .size([columns, top - bottom + 1])
      // The types know lists only; any row of numbers does.
      .contour(part as unknown as number[], 0)
      // It counts from a point's corner, not from its middle.
      .coordinates.map((polygon) => polygon.map((ring) => ring.map(([x, y]) => [x! + left - 0.5, y! + bottom - 0.5])))
  );
}

/**
 * The part of a lake where `values` are above 0. Parts whose values are opposite meet in a line; for a smooth one, values
 * should come to 1 about a point away from it. Specks of less than `least` points are left out.
 */
export function partOf(reservoir: Reservoir, values: Float32Array, least = 1): MultiPolygon {
  const { water, width, frame } = reservoir;
  const shares = values.map((value, cell) => (water[cell] ? Math.min(1, value) || -1e-4 : 0));
  const inside = new Float32Array(water.length).fill(-1);
  for (let cell = width; cell < water.length - width; cell++) {
    // Land is as strong as the water beside it, so that the shore stays where the depths put it.
    const share =
      shares[cell] || -Math.max(shares[cell - 1]!, shares[cell + 1]!, shares[cell - width]!, shares[cell + width]!);
    inside[cell] = depthAt(reservoir, cell) * (share || -1);
  }
  return {
    type: 'MultiPolygon',
    coordinates: contour(reservoir, inside)
      .map((polygon) => polygon.filter((ring) => sizeOf(ring) >= least))
      .filter((polygon) => polygon.length > 0)
      .map((polygon) => polygon.map((ring) => followShore(reservoir, ring).map(([x, y]) => frame.toPlace(x!, y!)))),
  };
}

export const drawOutline = (reservoir: Reservoir) => partOf(reservoir, new Float32Array(reservoir.water), 4);
