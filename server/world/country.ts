import { readFileSync } from 'node:fs';
import type { Feature, MultiPolygon, Polygon, Position } from 'geojson';
import { feature as toGeoJSON, mesh } from 'topojson-client';
import type { GeometryCollection, Topology } from 'topojson-specification';
import { boundsOf, overlaps, remember, type Box } from './tile';

type Area = Feature<Polygon | MultiPolygon, { name: string }>;

const read = <Names extends string>(file: string) =>
  JSON.parse(readFileSync(`node_modules/${file}.json`, 'utf8')) as Topology<
    Record<Names, GeometryCollection<{ name: string }>>
  >;
// Nothing is read before somebody asks, so that the service starts at once.
const topology = remember(1, () => read<'counties' | 'states' | 'nation'>('us-atlas/counties-10m'));
/** The outlines of all counties or states with their boxes. */
export const areasOf = remember(2, (name: 'counties' | 'states') =>
  toGeoJSON(topology(), topology().objects[name]).features.map((area) => ({
    area: area as Area,
    bounds: boundsOf(area.geometry),
  })),
);

export const stateBorders = () => mesh(topology(), topology().objects.states, (a, b) => a !== b);

/** The land of the whole world, for what lies beyond the borders. */
export function continents() {
  const world = read<'land'>('world-atlas/land-50m');
  return toGeoJSON(world, world.objects.land).features;
}

function isInRing([x, y]: readonly [number, number], ring: Position[]) {
  let inside = false;
  for (let i = 0, j = ring.length - 1; i < ring.length; j = i++) {
    const [fromX, fromY] = ring[j] as [number, number];
    const [toX, toY] = ring[i] as [number, number];
    if (fromY > y !== toY > y && x < ((fromX - toX) * (y - toY)) / (fromY - toY) + toX) inside = !inside;
  }
  return inside;
}

export const isIn = (place: readonly [number, number], { type, coordinates }: Polygon | MultiPolygon) =>
  (type === 'Polygon' ? [coordinates] : coordinates).some(
    ([outer, ...holes]) => isInRing(place, outer!) && !holes.some((hole) => isInRing(place, hole)),
  );

/** The county and the full name of the state that a place lies in. */
export function findCounty(place: readonly [longitude: number, latitude: number]) {
  const box: Box = [place[0], place[1], place[0], place[1]];
  const county = areasOf('counties').find(
    ({ area, bounds }) => overlaps(bounds, box) && isIn(place, area.geometry),
  )?.area;
  if (!county) return null;
  // A county's id begins with that of its state.
  const state = areasOf('states').find(({ area }) => area.id === String(county.id).slice(0, 2))!.area;
  return { county: county.properties.name, state: state.properties.name };
}

/** The shore of the one Great Lake that lies within the country: the mainland's coast between the two sides of its strait. */
export function greatLakeShore(): Position[] {
  const nation = toGeoJSON(topology(), topology().objects.nation).features[0]!.geometry as MultiPolygon;
  const coast = nation.coordinates.map(([outer]) => outer!).reduce((a, b) => (a.length > b.length ? a : b));
  const nearest = (x: number, y: number) => {
    const distances = coast.map((place) => Math.hypot(place[0]! - x, place[1]! - y));
    return distances.indexOf(Math.min(...distances));
  };
  const [north, south] = [nearest(-84.7, 45.85), nearest(-84.73, 45.79)];
  const shore = coast.slice(Math.min(north, south), Math.max(north, south) + 1);
  return [...shore, shore[0]!];
}
