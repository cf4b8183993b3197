import type { Position } from 'geojson';
import { shapeOf } from './catalogue';
import { worldLakes, type WorldLake } from './lakes';
import { noise, random } from './noise';
import { remember, toWorld } from './tile';

/** A house by the water with its dock. Places and directions are those of the world's map, from 0 to 1. */
export interface ShoreHome {
  x: number;
  y: number;
  /** Towards the water, in degrees clockwise from east. */
  direction: number;
  seed: number;
}

/** Degrees of latitude from one lot to the next. */
const lot = 0.0006;

const sizeOf = (ring: Position[]) =>
  ring.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = ring[(index + 1) % ring.length]!;
    return sum + x! * nextY! - nextX! * y!;
  }, 0);

/** Most shores are wild. People build where others have built. */
export const shoreHomesOf = remember(worldLakes.length, (lake: WorldLake) => {
  const homes: ShoreHome[] = [];
  for (const polygon of shapeOf(lake).outline.coordinates) {
    // Along all rings of a polygon, the water lies on the same side.
    const side = Math.sign(sizeOf(polygon[0]!));
    for (const ring of polygon) {
      let walked = 0;
      for (let index = 1; index < ring.length; index++) {
        const [[fromX, fromY], [longitude, latitude]] = [ring[index - 1], ring[index]] as [number[], [number, number]];
        walked += Math.hypot(longitude - fromX!, latitude - fromY!);
        if (walked < lot) continue;
        walked = 0;
        const seed = homes.length + index;
        if (noise(longitude * 40, latitude * 40, lake.id) + 0.4 * random(lake.id, seed) < 0.35) continue;
        const [x, y] = toWorld(longitude, latitude);
        const [beforeX, beforeY] = toWorld(fromX!, fromY!);
        const along = (Math.atan2(y - beforeY, x - beforeX) * 180) / Math.PI;
        homes.push({ x, y, direction: along - 90 * side, seed });
      }
    }
  }
  return homes;
});
