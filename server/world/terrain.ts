import { lerp } from '@/helpers/numbers';
import { noise, random, roughness } from './noise';

/** A landscape that a river and its creeks have cut. The river enters at the last row and leaves at the first. */
export interface Terrain {
  width: number;
  length: number;
  /** Rises from 0 where the river leaves; the unit has no meaning. */
  heights: Float32Array;
  /** The neighbour that each cell drains to; itself where the river leaves. */
  downstream: Int32Array;
  /** How many cells drain through each, the river's catchment beyond the terrain included. */
  catchment: Float32Array;
  /** Every cell, each after the one that it drains to. */
  order: Int32Array;
  /** Where the river comes in. */
  inlet: number;
}

const stepsX = [1, 1, 0, -1, -1, -1, 0, 1];
const stepsY = [0, 1, 1, 1, 0, -1, -1, -1];

/** Calls `visit` with each neighbour of a cell and its direction, 0 to 7; odd ones lie diagonally. */
export function forNeighbours(
  cell: number,
  width: number,
  length: number,
  visit: (neighbour: number, direction: number) => void,
) {
  const x = cell % width;
  const y = (cell - x) / width;
  for (let direction = 0; direction < 8; direction++) {
    const nextX = x + stepsX[direction]!;
    const nextY = y + stepsY[direction]!;
    if (nextX >= 0 && nextY >= 0 && nextX < width && nextY < length) visit(nextY * width + nextX, direction);
  }
}

/** Raises every hollow until its water finds a way to the outlet. */
function fillHollows(heights: Float32Array, width: number, length: number, outlet: number) {
  // A heap with the lowest shore of the water so far on top.
  const heap = new Int32Array(heights.length);
  const reached = new Uint8Array(heights.length);
  let size = 0;
  const push = (cell: number) => {
    let place = size++;
    while (place > 0) {
      const parent = (place - 1) >> 1;
      if (heights[heap[parent]!]! <= heights[cell]!) break;
      heap[place] = heap[parent]!;
      place = parent;
    }
    heap[place] = cell;
    reached[cell] = 1;
  };
  const pop = () => {
    const lowest = heap[0]!;
    const cell = heap[--size]!;
    let place = 0;
    for (let child = 1; child < size; child = 2 * place + 1) {
      if (child + 1 < size && heights[heap[child + 1]!]! < heights[heap[child]!]!) child++;
      if (heights[heap[child]!]! >= heights[cell]!) break;
      heap[place] = heap[child]!;
      place = child;
    }
    heap[place] = cell;
    return lowest;
  };

  push(outlet);
  while (size > 0) {
    const shore = pop();
    const least = heights[shore]! + 1e-5;
    forNeighbours(shore, width, length, (cell) => {
      if (reached[cell]) return;
      if (heights[cell]! < least) heights[cell] = least;
      push(cell);
    });
  }
}

/** Lets the water run for some ages: the more of it passes a cell, the deeper it cuts. */
function erode(
  { heights, downstream, catchment, order, inlet, width, length }: Terrain,
  outlet: number,
  /** The side of a cell, in cells of the finished terrain. */
  cellSize: number,
  ages: number,
  riverCatchment: number,
  seed: number,
) {
  const count = width * length;
  const firstDonor = new Int32Array(count);
  const nextDonor = new Int32Array(count);
  const distance = new Float32Array(count);
  // Water prefers some directions a little, or all valleys would run along the grid.
  const preference = Float32Array.from(
    { length: 4096 },
    (_, index) => (0.65 + 0.7 * random(index, seed)) / (index & 1 ? Math.SQRT2 : 1),
  );

  for (let age = 0; age < ages; age++) {
    firstDonor.fill(-1);
    for (let cell = 0; cell < count; cell++) {
      const x = cell % width;
      const y = (cell - x) / width;
      let steepest = 0;
      let target = cell;
      for (let direction = 0; direction < 8; direction++) {
        const nextX = x + stepsX[direction]!;
        const nextY = y + stepsY[direction]!;
        if (nextX < 0 || nextY < 0 || nextX >= width || nextY >= length) continue;
        const next = nextY * width + nextX;
        const slope = (heights[cell]! - heights[next]!) * preference[(cell * 40 + direction) & 4095]!;
        if (slope <= steepest) continue;
        steepest = slope;
        target = next;
        distance[cell] = direction & 1 ? Math.SQRT2 : 1;
      }
      downstream[cell] = target;
      if (target === cell) continue;
      nextDonor[cell] = firstDonor[target]!;
      firstDonor[target] = cell;
    }

    order[0] = outlet;
    for (let done = 0, found = 1; done < found; done++)
      for (let cell = firstDonor[order[done]!]!; cell >= 0; cell = nextDonor[cell]!) order[found++] = cell;

    catchment.fill(cellSize ** 2);
    catchment[inlet]! += riverCatchment;
    for (let place = count - 1; place > 0; place--) catchment[downstream[order[place]!]!]! += catchment[order[place]!]!;

    for (let place = 1; place < count; place++) {
      const cell = order[place]!;
      const cut = (0.05 * Math.sqrt(catchment[cell]!)) / (distance[cell]! * cellSize);
      heights[cell] = (heights[cell]! + 0.02 + cut * heights[downstream[cell]!]!) / (1 + cut);
    }
  }
}

function enlarge(heights: Float32Array, from: [number, number], to: [number, number], seed: number) {
  const larger = new Float32Array(to[0] * to[1]);
  for (let y = 0; y < to[1]; y++) {
    const oldY = (y / (to[1] - 1)) * (from[1] - 1);
    const row = Math.min(from[1] - 2, Math.floor(oldY));
    for (let x = 0; x < to[0]; x++) {
      const oldX = (x / (to[0] - 1)) * (from[0] - 1);
      const column = Math.min(from[0] - 2, Math.floor(oldX));
      const at = row * from[0] + column;
      const near = lerp(heights[at]!, heights[at + 1]!, oldX - column);
      const far = lerp(heights[at + from[0]]!, heights[at + from[0] + 1]!, oldX - column);
      larger[y * to[0] + x] = lerp(near, far, oldY - row) + 0.02 * random(x, y, seed);
    }
  }
  return larger;
}

/** `riverCatchment` tells how much land beyond the terrain feeds its river, in terrains. */
export function makeTerrain(seed: number, width: number, length: number, riverCatchment: number): Terrain {
  // The large valleys form on a coarse grid, where an age costs little, the small ones on finer grids.
  const passes = [
    { part: 4, ages: 60 },
    { part: 2, ages: 14 },
    { part: 1, ages: 4 },
  ];
  const course = (v: number) => 0.5 + 0.18 * Math.min(1, v * 5) * noise(v * 3, seed, seed);

  let heights: Float32Array | undefined;
  let size: [number, number] = [0, 0];
  for (const { part, ages } of passes) {
    const next: [number, number] = [Math.ceil(width / part), Math.ceil(length / part)];
    const [columns, rows] = next;
    const count = columns * rows;
    if (heights) heights = enlarge(heights, size, next, seed + part);
    else {
      heights = new Float32Array(count);
      for (let cell = 0; cell < count; cell++) {
        const u = (cell % columns) / (columns - 1);
        const v = Math.floor(cell / columns) / (rows - 1);
        const rough = 0.6 * roughness((u * 5 * width) / length, v * 5, seed, 4) + 0.2 * random(cell, seed);
        heights[cell] = 1 + rough + 0.6 * v + 1.4 * Math.abs(u - course(v));
      }
    }
    size = next;
    const outlet = Math.round((columns - 1) * course(0));
    heights[outlet] = 0;
    fillHollows(heights, columns, rows, outlet);
    const terrain: Terrain = {
      width: columns,
      length: rows,
      heights,
      downstream: new Int32Array(count),
      catchment: new Float32Array(count),
      order: new Int32Array(count),
      inlet: (rows - 1) * columns + Math.round((columns - 1) * course(1)),
    };
    erode(terrain, outlet, part, ages, riverCatchment * width * length, seed + part);
    if (part === 1) return terrain;
  }
  throw new Error('A terrain needs a pass at full size');
}
