import { distance } from '@turf/distance';
import type { MultiPolygon, Polygon } from 'geojson';
import { reservoirOf, shapeOf, watersOf } from './catalogue';
import { isIn } from './country';
import { Frame } from './frame';
import type { WorldLake } from './lakes';
import { boundsOf, remember, type Box } from './tile';
import type { UnmappedWater } from './unmapped';
import { spread } from './waters';

/** Water that the wind blows over, on a grid. */
export interface OpenWater {
  /** Its id in the map's hydrography. */
  polygonId: string;
  outline: Polygon | MultiPolygon;
  bounds: Box;
  frame: Frame;
  width: number;
  length: number;
  /** 1 in the water, 0 on land. */
  water: Uint8Array;
  /** Cells to the shore. */
  toShore: Float32Array;
}

export function waterOfLake(lake: WorldLake): OpenWater {
  const { frame, width, length, water } = reservoirOf(lake);
  return { ...shapeOf(lake), frame, width, length, water, toShore: watersOf(lake).toShore };
}

/** Cells to each side of a pond's grid. */
const side = 120;

export const waterOfPond = remember(16, ({ id, shape }: UnmappedWater): OpenWater => {
  const bounds = boundsOf(shape);
  const [west, south, east, north] = bounds;
  const [longitude, latitude] = [(west + east) / 2, (south + north) / 2];
  // At the grid's edge lies land.
  const cell = distance([west, south], [east, north], { units: 'meters' }) / (side - 4);
  const frame = new Frame(longitude, latitude, [side / 2, side / 2], cell, 0);
  const water = Uint8Array.from({ length: side * side }, (_, index) => {
    const place = frame.toPlace(index % side, Math.floor(index / side)) as [number, number];
    return isIn(place, shape) ? 1 : 0;
  });
  const land = [...water.keys()].filter((index) => !water[index]);
  const toShore = spread(land, water, side).distances;
  return { polygonId: id, outline: shape, bounds, frame, width: side, length: side, water, toShore };
});
