import type { JumpToOptions, Map as BrowserMap } from 'maplibre-gl';
import type { Box, CameraMove, LngLat, Padding, ScreenPoint } from './types';

export const noPadding: Padding = { paddingLeft: 0, paddingTop: 0, paddingBottom: 0, paddingRight: 0 };
const sizeOfWorld = 512;

// The world as the map lays it out: from 0 to 1, west to east and north to south.
const toWorld = ([longitude, latitude]: LngLat) => ({
  x: 0.5 + longitude / 360,
  y: 0.5 - Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI),
});
const fromWorld = (x: number, y: number): LngLat => [
  (x - 0.5) * 360,
  (Math.atan(Math.sinh((0.5 - y) * 2 * Math.PI)) * 180) / Math.PI,
];

interface Size {
  width: number;
  height: number;
}

/** The kit's own fitting adds its padding to the one that stands. */
function fit(size: Size, [west, south, east, north]: Box, padding: Padding) {
  const [low, high] = [toWorld([west, south]), toWorld([east, north])];
  const width = Math.max(1, size.width - padding.paddingLeft - padding.paddingRight);
  const height = Math.max(1, size.height - padding.paddingTop - padding.paddingBottom);
  return {
    zoom: Math.log2(Math.min(width / (high.x - low.x), height / (low.y - high.y)) / sizeOfWorld),
    center: fromWorld((low.x + high.x) / 2, (low.y + high.y) / 2),
  };
}

/** Where a place lies on a flat map of that size which shows a box. */
export function pointOn(size: Size, bounds: Box, padding: Padding, at: LngLat): ScreenPoint {
  const { center, zoom } = fit(size, bounds, padding);
  const [middle, place] = [toWorld(center), toWorld(at)];
  const scale = sizeOfWorld * 2 ** zoom;
  return [
    (size.width + padding.paddingLeft - padding.paddingRight) / 2 + (place.x - middle.x) * scale,
    (size.height + padding.paddingTop - padding.paddingBottom) / 2 + (place.y - middle.y) * scale,
  ];
}

/** The map hears late of a new size, and a move that began in the old one would end elsewhere. */
function updateSize(map: BrowserMap) {
  const { clientWidth, clientHeight } = map.getContainer();
  // Behind another tab its element has none, and the map keeps the one it had.
  if (clientWidth === 0 || clientHeight === 0) return;
  if (clientWidth !== map.transform.width || clientHeight !== map.transform.height) map.resize();
}

export function moveCamera(map: BrowserMap, { center, bounds, zoom, pitch, padding, duration }: CameraMove) {
  updateSize(map);
  const inset = padding ?? (bounds && noPadding);
  const to: JumpToOptions = {
    ...(center && { center }),
    ...(zoom !== undefined && { zoom }),
    ...(pitch !== undefined && { pitch }),
    ...(bounds && fit(map.transform, bounds, inset!)),
    ...(inset && {
      padding: {
        left: inset.paddingLeft,
        top: inset.paddingTop,
        bottom: inset.paddingBottom,
        right: inset.paddingRight,
      },
    }),
  };
  if (duration) map.easeTo({ ...to, duration });
  else map.jumpTo(to);
}
