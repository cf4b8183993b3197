import { toMercator } from '@turf/projection';
import { distance } from '@turf/distance';
import type { Box, MapHandle } from '@/platform/mapView/types';

type Point = [x: number, y: number];

export interface LakeScreenMetrics {
  /** The share of the screen that the lake's box fills. */
  screenPercent: number;
  /** Screen points from the centre to the lake's box; negative inside it. */
  distanceFromCenter: number;
}

/** What the map shows. */
export interface MapScreenMetrics {
  /** Web Mercator metres. */
  center: Point;
  /** Web Mercator metres. */
  screenBox: Box;
  /** Screen points for a metre on the ground, at the centre. */
  pixelsPerMeter: number;
}

export function BBoxToMercator([west, south, east, north]: Box): Box {
  const [minX = 0, minY = 0] = toMercator([west, south]);
  const [maxX = 0, maxY = 0] = toMercator([east, north]);
  return [minX, minY, maxX, maxY];
}

/** Inside the box the distance to its nearest edge, as a negative number. */
export function distanceFromPointToBBox([x, y]: Point, [minX, minY, maxX, maxY]: Box): number {
  const outside = Math.hypot(Math.max(minX - x, 0, x - maxX), Math.max(minY - y, 0, y - maxY));
  return outside || 0 - Math.min(x - minX, maxX - x, y - minY, maxY - y);
}

const areaOf = ([minX, minY, maxX, maxY]: Box) => (maxX - minX) * (maxY - minY);

/** Screen points; short enough for the ground to be flat. */
const MEASURED_LENGTH = 30;

export async function measureScreen(
  map: MapHandle,
  { width, height }: { width: number; height: number },
): Promise<MapScreenMetrics> {
  const [middle, right] = await Promise.all([
    map.toCoordinate([width / 2, height / 2]),
    map.toCoordinate([width / 2 + MEASURED_LENGTH, height / 2]),
  ]);
  const pixelsPerMeter = MEASURED_LENGTH / distance(middle, right, { units: 'meters' });
  const [x, y] = toMercator(middle);
  const [halfWidth, halfHeight] = [width / 2 / pixelsPerMeter, height / 2 / pixelsPerMeter];
  return { center: [x, y], screenBox: [x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight], pixelsPerMeter };
}

/** How a lake lies on the screen. `lakeBox` is in degrees. */
export function getLakeScreenMetrics(lakeBox: Box, screen: MapScreenMetrics): LakeScreenMetrics {
  const box = BBoxToMercator(lakeBox);
  return {
    distanceFromCenter: distanceFromPointToBBox(screen.center, box) * screen.pixelsPerMeter,
    screenPercent: areaOf(box) / areaOf(screen.screenBox),
  };
}

export const isLakeInFocus = (screenPercent: number, distanceFromCenter: number) =>
  distanceFromCenter < 250 && screenPercent > 0.06;
