import type { MultiPolygon, Position } from 'geojson';
import { contours } from 'd3-contour';
import { lerp } from '../../src/helpers/numbers';
import { detail, onGrid, type Reservoir } from './reservoir';

const unreached = 1e9;

/** How far the points of a grid lie from the nearest of some sources, without leaving what is passable. */
interface Spread {
  /** In cells; very large where no way leads. */
  distances: Float32Array;
  /** The index of the nearest source. */
  nearest: Int32Array;
}

export function spread(sources: number[], passable: Uint8Array, width: number): Spread {
  const distances = new Float32Array(passable.length).fill(unreached);
  const nearest = new Int32Array(passable.length).fill(-1);
  // A straight step costs 5 and a diagonal one 7, so that eight lists take the place of a sorted queue.
  const waiting: number[][] = Array.from({ length: 8 }, () => []);
  sources.forEach((cell, index) => {
    distances[cell] = 0;
    nearest[cell] = index;
    waiting[0]!.push(cell);
  });
  const steps = [1, 1 + width, width, width - 1, -1, -1 - width, -width, 1 - width];
  for (let cost = 0, idle = 0; idle < 8; cost++) {
    const list = waiting[cost % 8]!;
    idle = list.length === 0 ? idle + 1 : 0;
    for (const cell of list) {
      if (distances[cell] !== cost) continue;
      for (let direction = 0; direction < 8; direction++) {
        const next = cell + steps[direction]!;
        const nextCost = cost + (direction & 1 ? 7 : 5);
        // Nothing passable lies at the edge of a grid, so no step comes out on the other side.
        if (!passable[next] || distances[next]! <= nextCost) continue;
        distances[next] = nextCost;
        nearest[next] = nearest[cell]!;
        waiting[nextCost % 8]!.push(next);
      }
    }
    list.length = 0;
  }
  for (let cell = 0; cell < distances.length; cell++) if (distances[cell]! < unreached) distances[cell]! /= 5;
  return { distances, nearest };
}

/** The places where `values` are above 0. Of specks, only those of at least `least` cells stay. */
export function region({ width, frame }: Reservoir, values: Float32Array, least = 4): MultiPolygon {
  // Contours cost by the cell, so only the part that holds the region is looked at.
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
  if (left > right) return { type: 'MultiPolygon', coordinates: [] };
  const columns = right - left + 1;
  const part = new Float32Array(columns * (top - bottom + 1));
  for (let y = bottom; y <= top; y++)
    part.set(values.subarray(y * width + left, y * width + right + 1), (y - bottom) * columns);

  const { coordinates } = contours()
    .size([columns, top - bottom + 1])
    // The types know lists only; any row of numbers does.
    .contour(part as unknown as number[], 0);
  return {
    type: 'MultiPolygon',
    coordinates: coordinates
      .map((polygon) => polygon.filter((ring) => ringSize(ring) >= least))
      .filter((polygon) => polygon.length > 0)
      // The contours count from a cell's corner, the frame from its middle.
      .map((polygon) => polygon.map((ring) => ring.map(([x, y]) => frame.toPlace(x! + left - 0.5, y! + bottom - 0.5)))),
  };
}

function ringSize(ring: Position[]) {
  let doubled = 0;
  for (let i = 1; i < ring.length; i++) doubled += ring[i - 1]![0]! * ring[i]![1]! - ring[i]![0]! * ring[i - 1]![1]!;
  return Math.abs(doubled) / 2;
}

/** Above 0 in the lake and below on land, so that the shore lies where the two meet. */
export function wetness({ heights, water }: Reservoir) {
  return heights.map((height, cell) => (water[cell] ? Math.max(-height, 0.01) : -Math.max(height, 0.01)));
}

/** Where each part of a lake lies in it. */
export interface Waters {
  /** Cells to the shore. */
  toShore: Float32Array;
  /** The part of the old river bed that each point belongs to: 0 at the dam, 1 where the lake begins. */
  upriver: Float32Array;
  /** How far up its creek a point lies: 0 or less in the main lake, 1 where the creek's water ends. */
  upcreek: Float32Array;
  /** The length of a point's creek, in cells of water. */
  creekLength: Float32Array;
  /** Cells to the old river bed. */
  toRiver: Float32Array;
}

export function surveyWaters(reservoir: Reservoir): Waters {
  const { terrain, corner, water, river, width } = reservoir;
  const banks: number[] = [];
  for (let cell = width; cell < water.length - width; cell++)
    if (!water[cell] && (water[cell - 1] || water[cell + 1] || water[cell - width] || water[cell + width]))
      banks.push(cell);
  const toShore = spread(banks, water, width).distances.map((distance) => (distance < unreached ? distance : 0));

  // The terrain's cells lie some points apart; the ones between them belong to the bed too.
  const bed = river.flatMap((cell, place) => {
    const [x, y] = onGrid(reservoir, cell);
    const [nextX, nextY] = onGrid(reservoir, river[place + 1] ?? cell);
    return Array.from({ length: detail }, (_, step) => {
      const part = step / detail;
      return Math.round(lerp(y, nextY, part)) * width + Math.round(lerp(x, nextX, part));
    });
  });
  const { distances: toRiver, nearest } = spread(bed, water, width);
  // The main lake is as wide as the water beside the river bed, taken over a stretch of it.
  const reach = 8 * detail;
  const halfWidth = bed.map((_, place) => {
    const stretch = bed.slice(Math.max(0, place - reach), place + reach + 1);
    return stretch.reduce((sum, cell) => sum + toShore[cell]!, 0) / stretch.length;
  });

  // Every cell of the terrain belongs to the creek by which its water reaches the river.
  const placeInRiver = new Map(river.map((cell, place) => [cell, place]));
  const creek = new Int32Array(terrain.order.length);
  for (const cell of terrain.order) {
    const next = terrain.downstream[cell]!;
    creek[cell] = placeInRiver.has(cell) || placeInRiver.has(next) ? cell : creek[next]!;
  }
  const creekOf = (cell: number) => {
    const x = Math.round(((cell % width) - corner[0]) / detail);
    const y = Math.round((Math.floor(cell / width) - corner[1]) / detail);
    return creek[y * terrain.width + x]!;
  };

  const upriver = new Float32Array(water.length);
  const upcreek = new Float32Array(water.length);
  const creekLength = new Float32Array(water.length);
  const lengths = new Float32Array(terrain.order.length);
  for (let cell = 0; cell < water.length; cell++) {
    if (!water[cell] || nearest[cell]! < 0) continue;
    upriver[cell] = nearest[cell]! / bed.length;
    upcreek[cell] = toRiver[cell]! - 1.25 * halfWidth[nearest[cell]!]!;
    const own = creekOf(cell);
    lengths[own] = Math.max(lengths[own]!, upcreek[cell]!);
  }
  for (let cell = 0; cell < water.length; cell++) {
    if (!water[cell]) continue;
    const own = creekOf(cell);
    creekLength[cell] = lengths[own]!;
    upcreek[cell]! /= Math.max(1, creekLength[cell]!);
    // A creek belongs as a whole to the part of the river that it flows into.
    const mouth = placeInRiver.get(terrain.downstream[own]!);
    if (upcreek[cell]! > 0 && mouth !== undefined) upriver[cell] = mouth / river.length;
  }
  return { toShore, toRiver, upriver, upcreek, creekLength };
}
