import { area } from '@turf/area';
import type { Feature } from 'geojson';
import { coveredArea } from './coveredArea';

const shape = (...rings: [number, number][][]): Feature => ({
  type: 'Feature',
  properties: {},
  geometry: { type: 'Polygon', coordinates: rings.map((ring) => [...ring, ring[0]!]) },
});
const square = (west: number, south: number, size: number): [number, number][] => [
  [west, south],
  [west + size, south],
  [west + size, south + size],
  [west, south + size],
];

const lake = shape([
  [-95, 33],
  [-94.9, 33.02],
  [-94.95, 33.1],
]);
const ring = shape(square(-95, 33, 0.1), square(-94.97, 33.03, 0.04));

test.each([
  ['one shape', [lake], area(lake)],
  ['an island', [ring], area(ring)],
  ['the same shape twice', [lake, lake], area(lake)],
  ['tiles that overlap', [shape(square(-95, 33, 0.06)), ring], area(ring) + area(shape(square(-94.97, 33.03, 0.03)))],
  ['a place on the map', [{ ...lake, geometry: { type: 'Point', coordinates: [-95, 33] } } as Feature], 0],
])('%s', (_, shapes, expected) => {
  const covered = coveredArea(shapes, [-95, 33, -94.9, 33.1]);
  expect(Math.abs(covered - expected)).toBeLessThanOrEqual(0.005 * expected);
});
