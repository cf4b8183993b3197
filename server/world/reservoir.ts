import { clamp, lerp } from '@/helpers/numbers';
import { Frame, squareMetresPerAcre } from './frame';
import { TVA, type WorldLake } from './lakes';
import { roughness, smoothstep } from './noise';
import { forNeighbours, makeTerrain, type Terrain } from './terrain';

/** Grid points of the reservoir for each of the terrain, so that shores are smooth. */
export const detail = 3;
/** Feet of a dam above the full pool. */
const bankHeight = 8;
/** How much of its terrain each type of lake covers: in flat land the water spreads. */
const floodedPart: Record<WorldLake['lakeType'], number> = { 1: 0.1, 2: 0.145, 7: 0.12 };

/** A lake's valley, flooded to its full pool. */
export interface Reservoir {
  lake: WorldLake;
  terrain: Terrain;
  frame: Frame;
  /** The grids cover the water and a little land around it. They run from the dam up the river, row by row. */
  width: number;
  length: number;
  /** Where the terrain's first cell lies on the grid. */
  corner: readonly [x: number, y: number];
  /** Feet above full pool; below it, less than 0. */
  heights: Float32Array;
  /** 1 in the lake, 0 on land and in waters that don't belong to it. */
  water: Uint8Array;
  /** The terrain's cells along the old river bed, from the dam up to where the lake begins. */
  river: number[];
}

/** Where a cell of the terrain lies on the reservoir's grid, or beyond it. */
export const onGrid = ({ terrain, corner }: Pick<Reservoir, 'terrain' | 'corner'>, cell: number): [number, number] => [
  corner[0] + (cell % terrain.width) * detail,
  corner[1] + Math.floor(cell / terrain.width) * detail,
];

export function isWater({ water, width, length }: Reservoir, x: number, y: number) {
  const [column, row] = [Math.round(x), Math.round(y)];
  return column >= 0 && row >= 0 && column < width && row < length && water[row * width + column] === 1;
}

/** Reads a grid between its points. */
export function sample(grid: Float32Array | Uint8Array, width: number, length: number, x: number, y: number) {
  const column = Math.min(width - 2, Math.max(0, Math.floor(x)));
  const row = Math.min(length - 2, Math.max(0, Math.floor(y)));
  const at = row * width + column;
  const u = x - column;
  return lerp(lerp(grid[at]!, grid[at + 1]!, u), lerp(grid[at + width]!, grid[at + width + 1]!, u), y - row);
}

/** How much the four neighbours of a point count when it lies the part `t` between the middle two. */
const spline = (t: number) => [
  (1 - t) ** 3 / 6,
  (3 * t ** 3 - 6 * t ** 2 + 4) / 6,
  (-3 * t ** 3 + 3 * t ** 2 + 3 * t + 1) / 6,
  t ** 3 / 6,
];
const splines = Array.from({ length: detail }, (_, index) => spline(index / detail));

/** Samples a terrain's heights more finely; the spline rounds what the water cut sharply. */
function smooth({ heights, width, length }: Terrain) {
  const along = (source: Float32Array, count: number, rows: number) => {
    const finer = (count - 1) * detail + 1;
    const result = new Float32Array(finer * rows);
    for (let place = 0; place < finer; place++) {
      const [before, at, after, beyond] = [-1, 0, 1, 2].map((step) =>
        clamp(Math.floor(place / detail) + step, 0, count - 1),
      ) as [number, number, number, number];
      const [a, b, c, d] = splines[place % detail] as [number, number, number, number];
      // Turned over, so that the second call works on the other direction.
      for (let row = 0, start = 0; row < rows; row++, start += count)
        result[place * rows + row] =
          source[start + before]! * a +
          source[start + at]! * b +
          source[start + after]! * c +
          source[start + beyond]! * d;
    }
    return result;
  };
  return along(along(heights, width, length), length, (width - 1) * detail + 1);
}

/** The smooth height of a terrain between its cells, at least one cell away from its edge. */
export function heightAt({ heights, width }: Terrain, x: number, y: number) {
  const [column, row] = [Math.floor(x), Math.floor(y)];
  const [across, along] = [spline(x - column), spline(y - row)];
  let sum = 0;
  for (let j = 0; j < 4; j++)
    for (let i = 0; i < 4; i++) sum += heights[(row + j - 1) * width + column + i - 1]! * across[i]! * along[j]!;
  return sum;
}

/** A grid over the whole terrain while its lake is filled. */
interface Valley {
  terrain: Terrain;
  corner: readonly [0, 0];
  width: number;
  length: number;
  heights: Float32Array;
}

/** The points that a lake covers, and the way that its river takes from the outlet up. */
interface Filling {
  flooded: number[];
  river: number[];
}

export function makeReservoir(lake: WorldLake): Reservoir {
  const isLong = lake.lakeType === TVA;
  const terrain = makeTerrain(lake.id, isLong ? 140 : 200, isLong ? 280 : 200, isLong ? 5 : 2);
  closeEdges(terrain);
  const river = [terrain.inlet];
  while (terrain.downstream[river[0]!] !== river[0]) river.unshift(terrain.downstream[river[0]!]!);

  const width = (terrain.width - 1) * detail + 1;
  const length = (terrain.length - 1) * detail + 1;
  const valley: Valley = { terrain, corner: [0, 0], width, length, heights: smooth(terrain) };
  const { flooded, river: course } = (lake.isNatural ? fillHollow : fillValley)(lake, valley, river);

  const water = new Uint8Array(valley.heights.length);
  for (const cell of flooded) water[cell] = 1;
  const columns = flooded.map((cell) => cell % width);
  const rows = flooded.map((cell) => Math.floor(cell / width));
  const [left, right] = extremes(columns, width);
  const [first, last] = extremes(rows, length);
  const size = [right - left + 1, last - first + 1] as const;
  const crop = <Grid extends Float32Array | Uint8Array>(grid: Grid, cropped: Grid) => {
    for (let row = first; row <= last; row++)
      cropped.set(grid.subarray(row * width + left, row * width + right + 1), (row - first) * size[0]);
    return cropped;
  };

  const placed = { terrain, corner: [-left, -first] as const };
  const bed = course.filter((cell) => {
    const [x, y] = onGrid(valley, cell);
    return water[y * width + x];
  });
  // The lake's own place lies on its water, and a cell is as large as the lake's area asks for.
  const middle = onGrid(placed, bed[Math.floor(bed.length * 0.4)]!);
  const cell = Math.sqrt((lake.surfaceAcres * squareMetresPerAcre) / flooded.length);
  return {
    lake,
    ...placed,
    frame: new Frame(lake.longitude, lake.latitude, middle, cell, lake.outflow - 180),
    width: size[0],
    length: size[1],
    heights: crop(valley.heights, new Float32Array(size[0] * size[1])),
    water: crop(water, new Uint8Array(size[0] * size[1])),
    river: bed,
  };
}

/** Dams the river, and turns the valley's heights into feet above the pool. */
function fillValley(lake: WorldLake, valley: Valley, river: number[]): Filling {
  const { terrain, width, heights } = valley;
  // The pool covers its part of the terrain; then the dam goes where it needs to be shortest.
  const valleyCells = drainingTo(terrain, river[Math.round(terrain.length * 0.1)]!);
  const valleyHeights = terrain.heights.filter((_, cell) => valleyCells[cell]).sort();
  const pool = valleyHeights[Math.round(terrain.order.length * floodedPart[lake.lakeType])]!;
  const outlet = findDamSite(terrain, river, pool);
  const [dam, below, above] = [river[outlet]!, river[outlet - 4]!, river[outlet + 4]!];

  const feet = lake.depth / (pool - terrain.heights[dam]!);
  for (let cell = 0; cell < heights.length; cell++) {
    const height = (heights[cell]! - pool) * feet;
    // Only the shore shows small bays and points.
    const isShore = Math.abs(height) < lake.depth * 0.1;
    const rough = isShore ? roughness((cell % width) / 9, Math.floor(cell / width) / 9, lake.id, 2) : 0;
    heights[cell] = height + lake.depth * 0.05 * rough;
  }
  buildDam(valley, dam, below, above);
  const flooded = flood(valley, above, drainingTo(terrain, river[outlet - 2]!));
  return { flooded, river: river.slice(outlet + 1) };
}

/** Leaves a wide shallow hollow on the river's way, as sinking ground or a glacier does. */
function fillHollow(lake: WorldLake, valley: Valley, river: number[]): Filling {
  const { terrain, width, length, heights } = valley;
  const middle = river[Math.round(river.length / 2)]!;
  for (let cell = 0; cell < heights.length; cell++) {
    const [u, v] = [((cell % width) / width - 0.5) / 0.25, (Math.floor(cell / width) / length - 0.5) / 0.3];
    const fromShore = Math.hypot(u, v) - 1 + 0.85 * roughness(u * 2.1 + 7, v * 2.1, lake.id, 5);
    heights[cell] = Math.max(-lake.depth, 3 * lake.depth * fromShore);
  }
  const flooded = flood(valley, middle, new Uint8Array(terrain.order.length).fill(1));
  // The water finds its way straight across.
  const through = river.filter((cell) => {
    const [x, y] = onGrid(valley, cell);
    return heights[y * width + x]! < 0;
  });
  const [first, last] = [through[0]!, through.at(-1)!];
  const rows = Math.floor(last / terrain.width) - Math.floor(first / terrain.width);
  const straight = Array.from({ length: rows + 1 }, (_, row) => {
    const column = Math.round(lerp(first % terrain.width, last % terrain.width, row / rows));
    return (Math.floor(first / terrain.width) + row) * terrain.width + column;
  });
  return { flooded, river: straight };
}

/** 1 for each cell whose water comes past a place. */
function drainingTo({ order, downstream }: Terrain, place: number) {
  const drains = new Uint8Array(order.length);
  drains[place] = 1;
  for (const cell of order) if (drains[downstream[cell]!]) drains[cell] = 1;
  return drains;
}

/** The place along the river's lowest stretch where the valley is narrowest at the height of the pool. */
function findDamSite({ width, length, heights }: Terrain, river: number[], pool: number) {
  const places = Array.from({ length: Math.round(length * 0.18) }, (_, index) => Math.round(length * 0.06) + index);
  const valleyWidth = (place: number) => {
    const [below, above, cell] = [river[place - 3]!, river[place + 3]!, river[place]!];
    const [alongX, alongY] = [(above % width) - (below % width), Math.floor(above / width) - Math.floor(below / width)];
    const reach = Math.hypot(alongX, alongY);
    const toSlope = (side: number) => {
      for (let step = 1; ; step++) {
        const x = Math.round((cell % width) + (side * step * alongY) / reach);
        const y = Math.round(Math.floor(cell / width) - (side * step * alongX) / reach);
        if (x < 0 || y < 0 || x >= width || y >= length) return width;
        if (heights[y * width + x]! > pool) return step;
      }
    };
    return toSlope(1) + toSlope(-1);
  };
  return places.reduce((best, place) => (valleyWidth(place) < valleyWidth(best) ? place : best));
}

/** Lets the land climb towards the edges beside and above the lake, or it would reach them. */
function closeEdges({ heights, width, length }: Terrain) {
  const highest = heights.reduce((most, height) => Math.max(most, height), 0);
  for (let cell = 0; cell < heights.length; cell++) {
    const u = (cell % width) / width;
    const v = Math.floor(cell / width) / length;
    heights[cell]! += 0.35 * highest * (smoothstep(0.8, 1, v) + smoothstep(0.4, 0.5, Math.abs(u - 0.5)));
  }
}

/** Every point that the water reaches from a cell above the dam. */
function flood(valley: Valley, start: number, holds: Uint8Array) {
  const { terrain, width, length, heights } = valley;
  const [startX, startY] = onGrid(valley, start);
  const reached = new Uint8Array(heights.length);
  const flooded = [startY * width + startX];
  reached[flooded[0]!] = 1;
  for (const cell of flooded)
    forNeighbours(cell, width, length, (next, direction) => {
      if (direction & 1 || reached[next] || heights[next]! >= 0) return;
      const x = Math.round((next % width) / detail);
      const y = Math.round(Math.floor(next / width) / detail);
      if (!holds[y * terrain.width + x]) return;
      reached[next] = 1;
      flooded.push(next);
    });
  return flooded;
}

/** The least and the greatest of some columns or rows, with a margin that stays within the grid. */
function extremes(values: number[], count: number): [number, number] {
  const margin = 4;
  const least = values.reduce((low, value) => Math.min(low, value), count);
  const greatest = values.reduce((high, value) => Math.max(high, value), 0);
  return [Math.max(0, least - margin), Math.min(count - 1, greatest + margin)];
}

/** Raises a straight bank across the river, from one slope of the valley to the other. */
function buildDam(valley: Valley, dam: number, below: number, above: number) {
  const { width, length, heights } = valley;
  const [x, y] = onGrid(valley, dam);
  const [fromX, fromY] = onGrid(valley, below);
  const [toX, toY] = onGrid(valley, above);
  const reach = Math.hypot(toX - fromX, toY - fromY);
  const [alongX, alongY] = [(toX - fromX) / reach, (toY - fromY) / reach];
  for (const side of [-0.5, 0.5]) {
    // Once on dry land the bank goes on a little, in case a hollow lies behind the first slope.
    for (let step = 0, dry = 0; dry < 12 && step < width; step++) {
      const [bankX, bankY] = [x + alongY * step * side, y - alongX * step * side];
      const crest = heights[Math.round(bankY) * width + Math.round(bankX)]!;
      dry = crest > 0.5 && crest !== bankHeight ? dry + 0.5 : 0;
      for (let up = -12; up < 8; up += 0.5) {
        const [column, row] = [Math.round(bankX + alongX * up), Math.round(bankY + alongY * up)];
        if (column < 0 || row < 0 || column >= width || row >= length) continue;
        // It slopes into the lake, which makes its shore straight.
        const toCrest = (column - x) * alongX + (row - y) * alongY + 1;
        const at = row * width + column;
        heights[at] = Math.max(heights[at]!, Math.min(bankHeight, -toCrest * bankHeight));
      }
    }
  }
}
