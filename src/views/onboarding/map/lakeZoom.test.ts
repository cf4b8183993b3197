import { zoomLevelForBounds, zoomLevelForLakeAcres } from './lakeZoom';

const padding = { paddingLeft: 30, paddingRight: 30, paddingTop: 122, paddingBottom: 568.5 };
const bounds = (width: number, height: number) => ({
  min: { longitude: -95.5, latitude: 33 },
  max: { longitude: -95.5 + width, latitude: 33 + height },
});

test.each([
  ['a lake as high as its room', bounds(0.2, 0.1), 844, 10.76],
  ['a point', bounds(0, 0), 844, 16],
  ['a country', bounds(30, 20), 844, 8],
  ['a window without room', bounds(0.2, 0.1), 480, null],
])('the zoom for %s', (_, lake, height, expected) => {
  const zoom = zoomLevelForBounds(lake, padding, { width: 390, height });
  if (expected === null) expect(zoom).toBeNull();
  else expect(zoom).toBeCloseTo(expected, 2);
});

test.each([
  [undefined, 13],
  [-1, 13],
  [1, 16],
  [1000, 13.76],
  [10_000_000, 8],
])('%s acres need the zoom %d', (acres, expected) => {
  expect(zoomLevelForLakeAcres(acres)).toBeCloseTo(expected, 2);
});
