import type { LineString, Position } from 'geojson';
import { detail, isWater, onGrid, type Reservoir } from './reservoir';

/** Streams with a smaller catchment, in cells of the terrain, are left out. */
const leastCatchment = 40;

/** A stretch of a stream between two confluences, or between one and the shore. */
export interface Reach {
  id: number;
  /** The lake whose weather it has. */
  lakeId: number;
  line: LineString;
  /** Square kilometres. */
  catchment: number;
  /** Cubic feet per second on average. */
  flow: number;
  /** Whether it runs along the bottom of the lake. */
  isFlooded: boolean;
  /** Whether it ends where the lake begins. */
  isInflow: boolean;
}

/** Cuts the corners of a line, which its grid made sharp. */
function rounded(line: Position[]): Position[] {
  const cut = ([fromX, fromY]: Position, [toX, toY]: Position, part: number): Position => [
    fromX! + (toX! - fromX!) * part,
    fromY! + (toY! - fromY!) * part,
  ];
  const middle = line.slice(1).flatMap((to, index) => [cut(line[index]!, to, 0.25), cut(line[index]!, to, 0.75)]);
  return [line[0]!, ...middle, line.at(-1)!];
}

export function findReaches(reservoir: Reservoir): Reach[] {
  const { lake, terrain, frame, river } = reservoir;
  const { downstream, catchment, order } = terrain;
  const isFlooded = (cell: number) => isWater(reservoir, ...onGrid(reservoir, cell));
  const isStream = (cell: number) => catchment[cell]! >= leastCatchment;

  const donors = new Uint8Array(order.length);
  for (const cell of order) if (isStream(cell) && downstream[cell] !== cell) donors[downstream[cell]!]!++;

  const atDam = catchment[river[0]!]!;
  const squareKilometres = (frame.cell * detail) ** 2 / 1e6;
  const reaches: Reach[] = [];
  for (const start of order) {
    const above = donors[start];
    const beginsHere = above !== 1 || isFlooded(start) !== isFlooded(only(start));
    if (!isStream(start) || !beginsHere) continue;
    const flooded = isFlooded(start);
    const cells = [start];
    let last = start;
    while (downstream[last] !== last) {
      last = downstream[last]!;
      cells.push(last);
      if (donors[last]! > 1 || isFlooded(last) !== flooded) break;
    }
    if (cells.length < 2) continue;
    const size = catchment[cells.at(-2)!]!;
    reaches.push({
      id: lake.id * 100_000 + start,
      lakeId: lake.id,
      line: {
        type: 'LineString',
        coordinates: rounded(cells.map((cell) => onGrid(reservoir, cell))).map(([x, y]) => frame.toPlace(x!, y!)),
      },
      catchment: size * squareKilometres,
      flow: (lake.averageDischarge * size) / atDam,
      isFlooded: flooded,
      isInflow: !flooded && isFlooded(last),
    });
  }
  return reaches;

  /** The one stream that flows into a cell. */
  function only(cell: number) {
    const x = cell % terrain.width;
    for (let row = -1; row <= 1; row++)
      for (let column = -1; column <= 1; column++) {
        const other = cell + row * terrain.width + column;
        if (x + column < 0 || x + column >= terrain.width || other === cell) continue;
        if (downstream[other] === cell && isStream(other)) return other;
      }
    return cell;
  }
}
