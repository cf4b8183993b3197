/*
 * Checks the wave impact layers by building a model from plain store objects and evaluating its
 * filters and style expressions for made-up map features. The helpers supply a lake, a wind and a
 * dot with harmless defaults, and each test overrides only what it is about. Waves, calm water and
 * eddies are tested on dots in the water, banks on shore points with a place and an open-water
 * length for each angle. The map platform is mocked, so nothing is rendered.
 */
import { Basemap, defaultBestAreaOptions } from '@/stores/mapVocabulary';
import { isDrawn, layerOf, modelOf, rgb, valueOf } from './testLayers';
import { ViewModel } from './WaveImpacts';

// The map itself needs a browser.
vi.mock('@/platform/mapView', () => ({ Layer: () => null, Source: () => null }));

const bounds = { min: { longitude: -95, latitude: 32 }, max: { longitude: -94, latitude: 33 } };
/**
 * The dots below carry polygon id 'a', which is in this list, so by default they belong to the
 * lake.
 */
const lake = { id: 7, polygonIds: ['', 'a'], surfaceAcres: 1000, bounds };
const wind = (speed: number, direction: number) => ({ speed, direction, gust: speed, directionString: null });

/**
 * Options are merged one level deep: passing layer replaces the whole layer object, so a test that
 * changes one switch must spread the default layer itself.
 */
const modelFor = (windEffects: object | null, selectedLake: object = lake, options = {}) =>
  modelOf(ViewModel, {
    uiStore: { windEffects, selectedLake, bestAreasOptions: { ...defaultBestAreaOptions, ...options } },
  });
/**
 * Six decimals are enough to compare results of sines and cosines with written constants by
 * toEqual.
 */
const rounded = (numbers: number[]) => numbers.map((number) => Number(number.toFixed(6)));

const [waves, calm, eddies] = ['wind-direction-icons-waves-all', 'wind-direction-icons', 'wind-eddies-icons-all'];
/**
 * By default there is no open water in any of the eight directions. The given properties come last
 * and override these values.
 */
const dot = (properties: object) => ({
  'polygon-id': 'a',
  'distance-to-shore': 0.5,
  z: 12,
  ...Object.fromEntries(['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw'].map((name) => [`fetch-${name}`, 0])),
  ...properties,
});

// The weights go clockwise from north in steps of 45 degrees. At 22.5 degrees the wind lies
// halfway between the first two, so these are equal.
test.each([
  ['from north', 0, [0.984732, 0.123091, 0, 0, 0, 0, 0, 0.123091]],
  ['between two directions', 22.5, [0.707098, 0.707098, 0.003571, 0, 0, 0, 0, 0.003571]],
])('open water counts by its direction to a wind %s', (_, direction, weights) => {
  expect(rounded(modelFor(wind(15, direction)).area.windVector)).toEqual(weights);
});

// Here the order is that of the shores: index 0 is east and index 2 is north. Wind from 90 degrees
// at 10 mph therefore peaks at index 0, with 10 / 20 = 0.5, and its neighbours get a quarter of
// that.
test.each([
  [20, 0, [0, 0.25, 1, 0.25, 0, 0, 0, 0]],
  [10, 90, [0.5, 0.125, 0, 0, 0, 0, 0, 0.125]],
])('banks count the open water towards a wind of %d mph from %d°', (speed, direction, weights) => {
  expect(rounded(modelFor(wind(speed, direction)).windVector)).toEqual(weights);
});

/**
 * Open water towards north and its two neighbours only, so a wind from 180 degrees finds none.
 */
const open = { 'fetch-n': 800, 'fetch-ne': 600, 'fetch-nw': 400 };
test.each([
  ['15 mph over open water', wind(15, 0), dot(open), 'waveMediumDarkMode'],
  ['10 mph over open water', wind(10, 0), dot(open), 'waveLowDarkMode'],
  ['a storm over a large lake', wind(40, 0), dot({ 'fetch-n': 8000 }), 'waveHighDarkMode'],
  ['the sheltered bank', wind(15, 180), dot(open), null],
  ['no wind', wind(0, 0), dot(open), null],
  ['next to no wind over very much water', wind(0, 0), dot({ 'fetch-n': 2_000_000 }), null],
])('waves: %s', (_, windEffects, properties, picture) => {
  const model = modelFor(windEffects);
  expect(isDrawn(layerOf(model, waves!), properties)).toBe(picture !== null);
  // Waves and calm must exclude each other: every dot of this table is drawn by exactly one of the
  // two layers.
  expect(isDrawn(layerOf(model, calm!), properties)).toBe(picture === null);
  if (picture) expect(valueOf(layerOf(model, waves!), 'layout', 'icon-image', properties)).toBe(picture);
});

test('without weather nothing is said of the water', () => {
  expect(modelFor(null).layers).toEqual([]);
});

test('other lakes have neither waves nor calm, and calm water is shown along the shore only', () => {
  const model = modelFor(wind(15, 0));
  expect(isDrawn(layerOf(model, waves!), dot({ ...open, 'polygon-id': 'b' }))).toBe(false);
  expect(isDrawn(layerOf(model, calm!), dot({ 'polygon-id': 'b' }))).toBe(false);
  // The same dot is calm at the default distance of 0.5, as the table above shows with no wind.
  expect(isDrawn(layerOf(model, calm!), dot({ 'distance-to-shore': 1 }))).toBe(false);
});

test('a wave covers the same water at every zoom', () => {
  const layer = layerOf(modelFor(wind(15, 0)), waves!);
  const sizes = [11, 12, 13].map((zoom) => valueOf(layer, 'layout', 'icon-size', dot(open), zoom));
  // The map's scale doubles with each zoom level, so the icon has to double as well.
  expect(sizes).toEqual([0.3, 0.6, 1.2]);
});

// For 1000 acres, about 4.05 square kilometres, the side is 2.01 and the scale 0.518, which makes
// 1300 metres 673.456. The second row is held by the cap on the side.
test.each([
  ['1000 acres', 1000, [673.456, 362.63, 51.804]],
  ['a sea', 1_000_000, [1310.424, 705.613, 100.802]],
  ['an unknown area', undefined, [0, 0, 0]],
  ['an unknown area of an older version', -9999, [0, 0, 0]],
])('the levels of banks grow with the lake: %s', (_, surfaceAcres, levels) => {
  const { high, medium, low } = modelFor(wind(20, 0), { ...lake, surfaceAcres }).windImpactThresholds;
  [high, medium, low].forEach((level, index) => expect(level).toBeCloseTo(levels[index]!, 2));
});

test.each([
  ['high', 674, '#ff0000'],
  ['medium', 673, '#ff9600'],
  ['low', 362, '#8b5b3e'],
  ['sheltered', 51, null],
])('banks: %s', (_, fetch, color) => {
  const model = modelFor(wind(20, 0));
  const layer = layerOf(model, 'banks-circle-foreground-all');
  const [west, south, east, north] = model.lakeBounds3857;
  // Wind from north at 20 mph gives direction_90 the weight 1, and its neighbours are 0, so the
  // score equals the fetch. The four rows lie just beside the levels 673.456, 362.63 and 51.804.
  const shore = {
    x: (west + east) / 2,
    y: (south + north) / 2,
    direction_90: fetch,
    direction_45: 0,
    direction_135: 0,
  };
  expect(isDrawn(layer, shore)).toBe(color !== null);
  // The comparison with the lake's box is strict, so a point on its western edge is already
  // outside.
  expect(isDrawn(layer, { ...shore, x: west })).toBe(false);
  if (color) expect(valueOf(layer, 'paint', 'icon-color', shore)).toBe(rgb(color));
});

test.each([
  [3, 1000, null],
  [20, 75, null],
  [20, 76, 'eddiesLowDarkMode'],
  [20, 126, 'eddiesMediumDarkMode'],
  [20, 501, 'eddiesHighDarkMode'],
])('at %d mph an eddy of %d', (speed, eddy, picture) => {
  // Only eddy-n is given to the dot, which is the direction that a wind from 0 degrees reads.
  const layer = { ...defaultBestAreaOptions.layer, Eddies: true };
  const drawn = layerOf(modelFor(wind(speed, 0), lake, { layer }), eddies!);
  expect(isDrawn(drawn, { 'eddy-n': eddy })).toBe(picture !== null);
  if (picture) expect(valueOf(drawn, 'layout', 'icon-image', { 'eddy-n': eddy })).toBe(picture);
});

test('the wind that the user set wins', () => {
  const model = modelOf(ViewModel, { uiStore: { windEffects: wind(3, 0), ownWind: wind(10, 90) } });
  expect(model.windEffects).toEqual(wind(10, 90));
});

test('without paths only what the shores tell is drawn', () => {
  // Without the map paths the dots and the lake polygon have no tiles, so waves, calm and the mask
  // drop out even on the satellite basemap. Banks and arrows remain because their tiles have a
  // configured fallback.
  const model = modelOf(ViewModel, {
    uiStore: { windEffects: wind(10, 0), selectedLake: lake },
    mapStore: { baseMapUrls: null },
    props: { basemap: Basemap.Satellite },
  });
  const ids = model.layers.map(({ spec }) => spec.id);
  expect(ids).toEqual(['banks-circle-background-all', 'banks-circle-foreground-all', 'windIconSymbol']);
});
