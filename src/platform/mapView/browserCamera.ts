import { MercatorCoordinate, type JumpToOptions, type Map as BrowserMap } from 'maplibre-gl';
import type { Box, CameraMove, Padding } from './types';

const noPadding: Padding = { paddingLeft: 0, paddingTop: 0, paddingBottom: 0, paddingRight: 0 };
const sizeOfWorld = 512;

/** The kit's own fitting adds its padding to the one that stands. */
function fit(map: BrowserMap, { sw, ne }: Box, padding: Padding) {
  const [low, high] = [MercatorCoordinate.fromLngLat(sw), MercatorCoordinate.fromLngLat(ne)];
  // The map's own size: behind another tab its element has none.
  const width = Math.max(1, map.transform.width - padding.paddingLeft - padding.paddingRight);
  const height = Math.max(1, map.transform.height - padding.paddingTop - padding.paddingBottom);
  return {
    zoom: Math.log2(Math.min(width / (high.x - low.x), height / (low.y - high.y)) / sizeOfWorld),
    center: new MercatorCoordinate((low.x + high.x) / 2, (low.y + high.y) / 2).toLngLat(),
  };
}

export function moveCamera(map: BrowserMap, { center, bounds, zoom, pitch, padding, duration }: CameraMove) {
  const inset = padding ?? (bounds && noPadding);
  const to: JumpToOptions = {
    ...(center && { center }),
    ...(zoom !== undefined && { zoom }),
    ...(pitch !== undefined && { pitch }),
    ...(bounds && fit(map, bounds, inset!)),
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
