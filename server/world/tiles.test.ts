/*
 * Checks the generated world from outside, through the functions that serve it. Shapes and
 * sections are measured against the catalogue's acreage. Vector tiles are encoded and decoded
 * again before their features are looked at, and the aerial picture is judged by the colour of one
 * pixel. Most tests share one catalogue lake, whose own coordinates pick the tile or pixel to look
 * at.
 */
import type { MultiPolygon, Point, Position } from 'geojson';
import { VectorTile, type VectorTileFeature } from '@mapbox/vector-tile';
import { fromGeojsonVt } from '@maplibre/vt-pbf';
import { PbfReader } from 'pbf';
import sharp from 'sharp';
import { reservoirOf, shapeOf, watersOf } from './catalogue';
import { findCounty, isIn } from './country';
import { squareMetresPerAcre } from './frame';
import { photograph } from './imagery';
import { latestRun } from './lakeMaps';
import { worldLakes } from './lakes';
import { makeReservoir } from './reservoir';
import { drawSections } from './sections';
import { extent, toWorld } from './tile';
import { layersOf, tilePaths } from './tileSets';

const lake = worldLakes.find(({ id }) => id === 36)!;
const tidal = worldLakes.find(({ tidalAreaKey }) => tidalAreaKey)!;

/**
 * Shoelace sum over a ring in degrees, scaled to square metres with 111,320 m to a degree and
 * longitude shrunk by the cosine of the shared lake's latitude, so it suits only shapes near that
 * lake. The result is signed by the ring's direction, which is why callers take the absolute
 * value.
 */
const ringArea = (ring: Position[]) => {
  const metres = 111_320;
  const east = Math.cos((lake.latitude * Math.PI) / 180) * metres;
  return ring.reduce((sum, [x, y], index) => {
    // The index wraps round to the first point. In a closed ring that last pair is the same point
    // twice and adds nothing.
    const [nextX, nextY] = ring[(index + 1) % ring.length] as [number, number];
    return sum + ((x! * nextY - nextX * y!) * east * metres) / 2;
  }, 0);
};
/**
 * Signed areas are added, so a hole wound against its outer ring is subtracted.
 */
const acres = ({ coordinates }: MultiPolygon) =>
  coordinates.flat().reduce((sum, ring) => sum + ringArea(ring), 0) / squareMetresPerAcre;

test('a lake is as large as the catalogue says, and always the same', () => {
  const { outline } = shapeOf(lake);
  for (const ring of outline.coordinates.flat()) expect(ring.at(-1)).toEqual(ring[0]);
  // A precision of -3 accepts a difference below 10³ / 2, that is 500 acres.
  expect(Math.abs(acres(outline))).toBeCloseTo(lake.surfaceAcres, -3);
  // The tile and picture tests look at this very point, so it has to lie in the water.
  expect(isIn([lake.longitude, lake.latitude], outline)).toBe(true);
  expect(makeReservoir(lake).heights).toEqual(makeReservoir(lake).heights);
});

test('fifteen sections share the lake out, each with its label on it', () => {
  const { minor_section: shapes, minor_section_label: labels } = drawSections(reservoirOf(lake), watersOf(lake));
  expect(shapes).toHaveLength(15);
  const sizes = shapes.map(({ geometry }) => Math.abs(acres(geometry as MultiPolygon)));
  expect(sizes.reduce((sum, size) => sum + size)).toBeCloseTo(Math.abs(acres(shapeOf(lake).outline)), -3);
  shapes.forEach(({ geometry, properties }, index) => {
    // Labels and shapes are paired by index, so both layers must keep the same order.
    expect(labels[index]!.properties).toEqual(properties);
    expect(isIn((labels[index]!.geometry as Point).coordinates as [number, number], geometry as MultiPolygon)).toBe(
      true,
    );
  });
});

test('the lakes lie in their counties', () => {
  for (const { longitude, latitude, county, state } of worldLakes)
    expect(findCounty([longitude, latitude])).toEqual({ county, state });
});

/** No lake of the catalogue, but the wind blows over it, too. */
const millerPond = { name: 'Miller Pond', longitude: -95.83, latitude: 32.79 };

const directions = ['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw'];
const angles = [0, 45, 90, 135, 180, 225, 270, 315];
const digits = (value: number) => String(value).padStart(3, '0');
/**
 * Every third hour from -66 to 82 × 3 - 66 = 180. The flow row below turns -66 into h066, 0 into
 * f000 and 180 into f180.
 */
const hours = Array.from({ length: 83 }, (_, index) => index * 3 - 66);
const run = latestRun(Date.parse('2026-07-10T15:00Z'));

// Each row holds a layer, the path of its tile set, the place whose tile is fetched, and the
// properties that every feature there must carry.
test.each([
  ['lake_polygon', tilePaths.lakes, lake, ['lake_id', 'has_turbidity_map', 'has_section_of_lake_map']],
  ['lake_label', tilePaths.lakes, lake, ['lake_id', 'lake_name', 'area']],
  ['nhdwaterbody', tilePaths.hydrography, lake, ['ftype', 'permanent_identifier']],
  ['nhdflowline', tilePaths.hydrography, lake, ['ftype', 'qema_bucket']],
  ['flowpoints', tilePaths.inflows, lake, ['qema_bucket', 'next_areasqkm']],
  ['fetch', tilePaths.shores, lake, ['x', 'y', ...angles.map((angle) => `direction_${angle}`)]],
  ['wind_labels', tilePaths.shores, lake, ['x', 'y']],
  [
    'lake-dots',
    tilePaths.waves,
    lake,
    ['polygon-id', 'distance-to-shore', 'z', ...directions.flatMap((name) => [`fetch-${name}`, `eddy-${name}`])],
  ],
  ['lake-dots', tilePaths.waves, millerPond, ['polygon-id', 'fetch-n']],
  ['fetch', tilePaths.shores, millerPond, ['direction_0']],
  ['waterclarity', tilePaths.clarity(lake, '2026-07-10'), lake, ['min', 'max']],
  ['minor_section', tilePaths.sections(lake), lake, ['id', 'subtype', 'majorsectiontype']],
  ['minor_section_label', tilePaths.sections(lake), lake, ['id', 'subtype', 'majorsectiontype']],
  [
    'nwm-flowlines',
    tilePaths.flow(run),
    lake,
    ['comid', ...hours.map((hour) => (hour < 0 ? `h${digits(-hour)}` : `f${digits(hour)}`)), 'qe_01', 'qe_12'],
  ],
  ['tide_contours', tilePaths.tides(tidal, '20260710_12_h024_f048'), tidal, ['time_step', 'tide_max']],
  ['water-level-dots', tilePaths.tides(tidal, '20260710_12_h024_f048'), tidal, ['z', 'f000', 'f072']],
])('tiles: %s of %s', (name, path, { longitude, latitude }, properties) => {
  const z = 10;
  // World positions are fractions of the map's side: 0.25 at zoom 10 falls in column 256 of 1024.
  const [x, y] = toWorld(longitude, latitude).map((part) => Math.floor(part * 2 ** z)) as [number, number];
  const layers = layersOf(path, { z, x, y })!;
  // The encoder wants an object with a features list for each layer, where layersOf gives the bare
  // list.
  const content = Object.fromEntries(Object.entries(layers).map(([layer, features]) => [layer, { features }]));
  const tile = new VectorTile(new PbfReader(fromGeojsonVt(content, { version: 2, extent })));
  const layer = tile.layers[name]!;
  const features = Array.from({ length: layer.length }, (_, index): VectorTileFeature => layer.feature(index));
  expect(features.length).toBeGreaterThan(0);
  // Further properties are allowed; only a missing one fails.
  for (const feature of features) expect(Object.keys(feature.properties)).toEqual(expect.arrayContaining(properties));
  // A second look at the same place shows the same.
  expect(layersOf(path, { z, x, y })).toEqual(layers);
});

test('a long, narrow lake seen as a whole has waves and wind', () => {
  const narrow = worldLakes.find(({ name }) => name === 'Cahollen Lake')!;
  const [west, south, east, north] = shapeOf(narrow).bounds;
  const z = 8;
  // The north-west corner gives left and top because tile rows count southwards.
  const [left, top, right, bottom] = [...toWorld(west, north), ...toWorld(east, south)].map((at) =>
    Math.floor(at * 2 ** z),
  ) as [number, number, number, number];
  const signs = { 'lake-dots': 0, wind_labels: 0 };
  for (let x = left; x <= right; x++)
    for (let y = top; y <= bottom; y++) {
      // Counts are summed over all tiles the bounds touch, as the lake may straddle a tile's edge.
      signs['lake-dots'] += layersOf(tilePaths.waves, { z, x, y })!['lake-dots']!.length;
      signs.wind_labels += layersOf(tilePaths.shores, { z, x, y })!.wind_labels!.length;
    }
  expect(signs['lake-dots']).toBeGreaterThan(20);
  // Arrows stand 6 to a tile's side and dots 24, so far fewer are expected. Both rely on the
  // search for the wettest place in a square whose middle is on land.
  expect(signs.wind_labels).toBeGreaterThan(3);
});

test.each([8, 11, 14, 17])('a picture from above at zoom %d has the lake where maps have it', async (z) => {
  // The fraction is kept here, since it later locates the lake within the picture.
  const [x, y] = toWorld(lake.longitude, lake.latitude).map((part) => part * 2 ** z) as [number, number];
  const picture = await photograph({ z, x: Math.floor(x), y: Math.floor(y) }, null);
  const { data, info } = await sharp(picture).raw().toBuffer({ resolveWithObject: true });
  // Counts pixels row by row: fractions of 0.25 across and 0.5 down a 256 × 256 picture give 128 ×
  // 256 + 64 = 32,832. The next line multiplies by the channels to get the byte offset.
  const pixel = Math.floor((y % 1) * info.height) * info.width + Math.floor((x % 1) * info.width);
  const [red, green, blue] = data.subarray(pixel * info.channels);
  // Fresh water is greener than the sea and bluer than land.
  expect(blue! - red!).toBeGreaterThan(10);
  expect(green! - blue!).toBeGreaterThan(-10);
});
