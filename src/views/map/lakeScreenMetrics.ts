import { toMercator } from '@turf/projection';
import type { Bounds } from '@/lakes/Lake';
import type { LakeScreenMetrics } from '@/stores/ui/records';

/** In degrees, or in Web Mercator metres. */
export type BBox = [west: number, south: number, east: number, north: number];
type Point = [x: number, y: number];

/** What the map shows. */
export interface MapScreenMetrics {
  /** Web Mercator metres. */
  center: Point;
  /** Web Mercator metres. */
  screenBox: BBox;
  /** Screen points for a metre on the ground, at the centre. */
  pixelsPerMeter: number;
}

export const boxOfBounds = ({ min, max }: Bounds): BBox => [min.longitude, min.latitude, max.longitude, max.latitude];

export function BBoxToMercator([west, south, east, north]: BBox): BBox {
  const [minX = 0, minY = 0] = toMercator([west, south]);
  const [maxX = 0, maxY = 0] = toMercator([east, north]);
  return [minX, minY, maxX, maxY];
}

/** Inside the box the distance to its nearest edge, as a negative number. */
export function distanceFromPointToBBox([x, y]: Point, [minX, minY, maxX, maxY]: BBox): number {
  const outside = Math.hypot(Math.max(minX - x, 0, x - maxX), Math.max(minY - y, 0, y - maxY));
  return outside || 0 - Math.min(x - minX, maxX - x, y - minY, maxY - y);
}

const areaOf = ([minX, minY, maxX, maxY]: BBox) => (maxX - minX) * (maxY - minY);

/** How a lake lies on the screen. `lakeBox` is in degrees. */
export function getLakeScreenMetrics(lakeBox: BBox, screen: MapScreenMetrics): LakeScreenMetrics {
  const box = BBoxToMercator(lakeBox);
  return {
    distanceFromCenter: distanceFromPointToBBox(screen.center, box) * screen.pixelsPerMeter,
    screenPercent: areaOf(box) / areaOf(screen.screenBox),
  };
}

export const isLakeInFocus = (screenPercent: number, distanceFromCenter: number) =>
  distanceFromCenter < 250 && screenPercent > 0.06;
