import type { Bounds } from '@/lakes/Lake';
import type { Padding } from '@/platform/mapView/types';
import { clamp } from '@/helpers/numbers';

// How closely the lake-picking map looks at a lake.

const METERS_PER_DEGREE = 111_000;
const SQUARE_METERS_PER_ACRE = 4047;
/** What a screen point shows at zoom 15. */
const METERS_PER_POINT = 4.8;
/** The lake fills so much of the room that it gets. */
const FILLED = 0.8;
const UNKNOWN_LAKE_ZOOM = 13;

const clampZoom = (zoom: number) => clamp(zoom, 8, 16);

/** Null when the padding leaves no room. */
export function zoomLevelForBounds(
  { min, max }: Bounds,
  padding: Padding,
  window: { width: number; height: number },
): number | null {
  const width = window.width - padding.paddingLeft - padding.paddingRight;
  const height = window.height - padding.paddingTop - padding.paddingBottom;
  if (width <= 0 || height <= 0) return null;
  const middle = ((min.latitude + max.latitude) / 2) * (Math.PI / 180);
  const across = (max.longitude - min.longitude) * Math.cos(middle) * METERS_PER_DEGREE;
  const down = (max.latitude - min.latitude) * METERS_PER_DEGREE;
  const zoomFor = (meters: number, points: number) => 15 - Math.log2(meters / (points * FILLED * METERS_PER_POINT));
  return clampZoom(Math.min(zoomFor(across, width), zoomFor(down, height)));
}

/** Takes the lake for a circle. */
export function zoomLevelForLakeAcres(acres: number | null | undefined): number {
  if (!acres || acres <= 0) return UNKNOWN_LAKE_ZOOM;
  const diameter = 2 * Math.sqrt((acres * SQUARE_METERS_PER_ACRE) / Math.PI);
  return clampZoom(15 - Math.log2(diameter / 960));
}
