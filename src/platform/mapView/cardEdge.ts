import type { GeoJSONSource, Map as BrowserMap } from 'maplibre-gl';

const id = 'card-edge';
/** In points. */
const spacing = 12;

/**
 * A name that a card's edge would cut isn't drawn: invisible pictures take the places along the edge, and names give way
 * to pictures. To be called when the camera stands and all layers are there.
 */
export function takeEdge(map: BrowserMap) {
  const { width, height } = map.transform;
  const along = (length: number) =>
    Array.from({ length: Math.ceil(length / spacing) + 1 }, (_, index) => index * spacing);
  const places = [
    ...along(width).flatMap((x) => [[x, 0] as const, [x, height] as const]),
    ...along(height).flatMap((y) => [[0, y] as const, [width, y] as const]),
  ];
  const data = { type: 'MultiPoint' as const, coordinates: places.map((place) => map.unproject([...place]).toArray()) };
  const source = map.getSource<GeoJSONSource>(id);
  if (source) {
    source.setData(data);
    // Who comes first takes the place, and that is the topmost.
    map.moveLayer(id);
    return;
  }
  map.addImage(id, { width: 1, height: 1, data: new Uint8Array(4) });
  map.addSource(id, { type: 'geojson', data });
  map.addLayer({
    id,
    type: 'symbol',
    source: id,
    layout: { 'icon-image': id, 'icon-padding': spacing / 2, 'icon-allow-overlap': true },
  });
}
