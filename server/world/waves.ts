import { clamp } from '@/helpers/numbers';
import type { OpenWater } from './openWater';
import { sample } from './reservoir';
import { extent, metresAcross, toDegrees, toMetres, toWorld, type Tile, type TileFeature } from './tile';

/** Clockwise from north, as the names of the dots' properties end. */
const directions = ['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw'];

/** Measures open water from points of a lake. */
class Winds {
  /** For each direction, the step of one cell on the lake's grid. */
  private readonly steps: [number, number][];

  constructor(private readonly lake: OpenWater) {
    const { frame, bounds } = lake;
    const [west, south] = bounds;
    const [x, y] = frame.toGrid(west, south);
    const [northX, northY] = frame.toGrid(west, south + 0.01);
    const length = Math.hypot(northX - x, northY - y);
    const north = [(northX - x) / length, (northY - y) / length] as const;
    this.steps = directions.map((_, index) => {
      const [cos, sin] = [Math.cos((index * Math.PI) / 4), Math.sin((index * Math.PI) / 4)];
      return [north[0] * cos + north[1] * sin, north[1] * cos - north[0] * sin];
    });
  }

  toShore(x: number, y: number) {
    const { toShore, width, length } = this.lake;
    return sample(toShore, width, length, x, y);
  }

  isWater(x: number, y: number) {
    const { water, width, length } = this.lake;
    return sample(water, width, length, Math.round(x), Math.round(y)) === 1;
  }

  /**
   * The middle of a square if it lies in the water, or else the place around it that is farthest from the shore. Most
   * lakes are narrower than the squares that a whole one is seen in.
   */
  wettest(x: number, y: number, side: number): [x: number, y: number] | null {
    if (this.isWater(x, y)) return [x, y];
    // Places in neighbouring squares mustn't meet.
    const reach = 0.45 * side;
    let best: [number, number] | null = null;
    let most = 0;
    for (let row = Math.ceil(y - reach); row <= y + reach; row++)
      for (let column = Math.ceil(x - reach); column <= x + reach; column++) {
        if (!this.isWater(column, row) || Math.hypot(column - x, row - y) > reach) continue;
        const open = this.toShore(column, row);
        if (open > most) [best, most] = [[column, row], open];
      }
    return best;
  }

  /** Calls `visit` for the wettest place of each square of a tile's grid. */
  forWater(
    tile: Tile,
    across: number,
    visit: (x: number, y: number, place: [number, number], position: [number, number]) => void,
  ) {
    const { frame } = this.lake;
    const side = metresAcross(tile) / across / frame.cell;
    forGrid(tile, this.lake, across, (middleX, middleY) => {
      const wettest = this.wettest(middleX, middleY, side);
      if (!wettest) return;
      const place = frame.toPlace(...wettest) as [number, number];
      const [worldX, worldY] = toWorld(...place);
      const inTile = (world: number, corner: number) => Math.round((world * 2 ** tile.z - corner) * extent);
      visit(...wettest, place, [inTile(worldX, tile.x), inTile(worldY, tile.y)]);
    });
  }

  /** Metres of open water from a point of the lake towards a direction; a point on the bank counts as well. */
  fetch(x: number, y: number, direction: number) {
    const [stepX, stepY] = this.steps[direction]!;
    let gone = 0;
    for (;;) {
      const atX = x + stepX * gone;
      const atY = y + stepY * gone;
      if (!this.isWater(atX, atY) && gone > 1.5) break;
      // No shore lies nearer than the nearest one, so that far can be leapt.
      gone += Math.max(0.8, this.isWater(atX, atY) ? this.toShore(atX, atY) * 0.9 : 0);
    }
    return Math.round((gone - 1.5) * this.lake.frame.cell);
  }

  /** How strongly water turns behind a shore that keeps the wind off while it blows a little to the side. */
  eddy(x: number, y: number, direction: number, own: number) {
    const [aheadX, aheadY] = this.steps[direction]!;
    const beside = [-3, 3].map((side) => {
      const [besideX, besideY] = [x - aheadY * side, y + aheadX * side];
      return this.isWater(besideX, besideY) ? this.fetch(besideX, besideY, direction) : 0;
    });
    const nearness = Math.exp((-this.toShore(x, y) * this.lake.frame.cell) / 250);
    return Math.round(clamp((Math.max(...beside) - own - 200) * 0.5 * nearness, 0, 1000));
  }
}

/** Calls `visit` for the points of an even grid, `across` of them to a tile's side, that lie in both a tile and a lake's box. */
export function forGrid(
  tile: Tile,
  { bounds, frame }: Pick<OpenWater, 'bounds' | 'frame'>,
  across: number,
  visit: (x: number, y: number, place: [number, number], position: [number, number]) => void,
) {
  const scale = 2 ** tile.z;
  const [west, south, east, north] = bounds;
  const [left, top] = toWorld(west, north);
  const [right, bottom] = toWorld(east, south);
  const first = (edge: number, corner: number) => clamp(Math.floor((edge * scale - corner) * across), 0, across);
  for (let row = first(top, tile.y); row <= Math.min(across - 1, first(bottom, tile.y)); row++)
    for (let column = first(left, tile.x); column <= Math.min(across - 1, first(right, tile.x)); column++) {
      const position = [(column + 0.5) / across, (row + 0.5) / across] as const;
      const place = toDegrees((tile.x + position[0]) / scale, (tile.y + position[1]) / scale);
      const [x, y] = frame.toGrid(...place);
      visit(x, y, place, [Math.round(position[0] * extent), Math.round(position[1] * extent)]);
    }
}

export const point = (position: [number, number], tags: Record<string, string | number>): TileFeature => ({
  type: 1,
  geometry: [position],
  tags,
});

/**
 * Dots over the water with the open water around each. Every zoom has a grid of its own, twice as fine as the last. The
 * app draws its markers for twelve dots to a tile, so their zoom is the next one.
 */
export function lakeDots(tile: Tile, lake: OpenWater): TileFeature[] {
  const winds = new Winds(lake);
  const { polygonId, frame } = lake;
  const across = 24;
  const spacing = metresAcross(tile) / across;
  const dots: TileFeature[] = [];
  winds.forWater(tile, across, (x, y, _place, position) => {
    const tags: Record<string, string | number> = { 'polygon-id': polygonId, z: tile.z + 1 };
    tags['distance-to-shore'] = Number(((winds.toShore(x, y) * frame.cell) / spacing).toFixed(2));
    directions.forEach((name, direction) => {
      const open = winds.fetch(x, y, direction);
      tags[`fetch-${name}`] = open;
      tags[`eddy-${name}`] = winds.eddy(x, y, direction, open);
    });
    dots.push(point(position, tags));
  });
  return dots;
}

/** Points along the shore; their directions count counter-clockwise from east. */
export function shorePoints(tile: Tile, lake: OpenWater): TileFeature[] {
  const winds = new Winds(lake);
  const { frame, outline } = lake;
  const scale = 2 ** tile.z;
  const across = 28;
  const taken = new Set<number>();
  const points: TileFeature[] = [];
  for (const [longitude, latitude] of outline.coordinates.flat(outline.type === 'Polygon' ? 1 : 2) as [
    number,
    number,
  ][]) {
    const [worldX, worldY] = toWorld(longitude, latitude);
    const [inX, inY] = [worldX * scale - tile.x, worldY * scale - tile.y];
    if (inX < 0 || inY < 0 || inX >= 1 || inY >= 1) continue;
    // One point for each small square keeps them apart at every zoom.
    const square = Math.floor(inY * across) * across + Math.floor(inX * across);
    if (taken.has(square)) continue;
    taken.add(square);
    const [x, y] = toMetres(longitude, latitude);
    const tags: Record<string, number> = { x: Math.round(x), y: Math.round(y) };
    for (let angle = 0; angle < 360; angle += 45)
      tags[`direction_${angle}`] = winds.fetch(...frame.toGrid(longitude, latitude), (10 - angle / 45) % 8);
    points.push(point([Math.round(inX * extent), Math.round(inY * extent)], tags));
  }
  return points;
}

/** Where arrows show the wind. */
export function windArrows(tile: Tile, lake: OpenWater): TileFeature[] {
  const winds = new Winds(lake);
  const arrows: TileFeature[] = [];
  winds.forWater(tile, 6, (_x, _y, place, position) => {
    const [metresX, metresY] = toMetres(...place);
    arrows.push(point(position, { x: Math.round(metresX), y: Math.round(metresY) }));
  });
  return arrows;
}
