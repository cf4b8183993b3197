import { lerp } from '@/helpers/numbers';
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
  /** From the dam up, how many cells the main lake reaches to each side of the old river bed. */
  widths: number[];
}

/** The arms of a lake: how many cells each point lies up one, less than 0 in the main lake, and which. */
interface Arms {
  beyond: Float32Array;
  armOf(cell: number): number;
  /** The place along the river where an arm's water comes in; undefined where there is no one place. */
  mouthOf(arm: number): number | undefined;
}

/** The valleys of the creeks that flow into a dammed river. */
function findCreeks(reservoir: Reservoir, beyond: Float32Array): Arms {
  const { terrain, corner, river, width } = reservoir;
  // Every cell of the terrain belongs to the creek by which its water reaches the river.
  const placeInRiver = new Map(river.map((cell, place) => [cell, place]));
  const creek = new Int32Array(terrain.order.length);
  for (const cell of terrain.order) {
    const next = terrain.downstream[cell]!;
    creek[cell] = placeInRiver.has(cell) || placeInRiver.has(next) ? cell : creek[next]!;
  }
  return {
    beyond,
    armOf(cell) {
      const x = Math.round(((cell % width) - corner[0]) / detail);
      const y = Math.round((Math.floor(cell / width) - corner[1]) / detail);
      return creek[y * terrain.width + x]!;
    },
    mouthOf: (arm) => placeInRiver.get(terrain.downstream[arm]!),
  };
}

/** The bays around the open water of a natural lake. */
function findBays({ water, width }: Reservoir, toShore: Float32Array): Arms {
  const open = 0.3 * toShore.reduce((most, distance) => Math.max(most, distance), 0);
  const middle = [...toShore.keys()].filter((cell) => toShore[cell]! >= open);
  const beyond = spread(middle, water, width).distances.map((distance) => distance - 1.1 * open);
  const bays = new Int32Array(water.length);
  for (let first = 0; first < water.length; first++) {
    if (!water[first] || beyond[first]! <= 0 || bays[first]) continue;
    const bay = [first];
    bays[first] = first;
    for (const cell of bay)
      for (const next of [cell - 1, cell + 1, cell - width, cell + width]) {
        if (!water[next] || beyond[next]! <= 0 || bays[next]) continue;
        bays[next] = first;
        bay.push(next);
      }
  }
  return { beyond, armOf: (cell) => bays[cell]!, mouthOf: () => undefined };
}

export function surveyWaters(reservoir: Reservoir): Waters {
  const { lake, water, river, width } = reservoir;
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
  const widths = bed.map((_, place) => {
    const stretch = bed.slice(Math.max(0, place - reach), place + reach + 1);
    return stretch.reduce((sum, cell) => sum + toShore[cell]!, 0) / stretch.length;
  });

  const { beyond, armOf, mouthOf } = lake.isNatural
    ? findBays(reservoir, toShore)
    : findCreeks(
        reservoir,
        toRiver.map((distance, cell) => distance - 1.25 * (widths[nearest[cell]!] ?? 0)),
      );
  const lengths = new Float32Array(water.length);
  const upriver = new Float32Array(water.length);
  const upcreek = new Float32Array(water.length);
  const creekLength = new Float32Array(water.length);
  for (let cell = 0; cell < water.length; cell++) {
    if (!water[cell]) continue;
    const arm = armOf(cell);
    lengths[arm] = Math.max(lengths[arm]!, beyond[cell]!);
  }
  for (let cell = 0; cell < water.length; cell++) {
    if (!water[cell]) continue;
    const arm = armOf(cell);
    creekLength[cell] = lengths[arm]!;
    upcreek[cell] = beyond[cell]! / Math.max(1, lengths[arm]!);
    // A creek belongs as a whole to the part of the river that it flows into.
    const mouth = upcreek[cell]! > 0 ? mouthOf(arm) : undefined;
    upriver[cell] = mouth === undefined ? nearest[cell]! / bed.length : mouth / river.length;
  }
  return { toShore, upriver, upcreek, creekLength, widths };
}
