import { degreesToCardinalDirection, getDistanceFromLatLonInMiles } from './geo';

test('getDistanceFromLatLonInMiles: a quarter of the equator', () => {
  expect(getDistanceFromLatLonInMiles(0, 0, 0, 90)).toBeCloseTo((3958.8 * Math.PI) / 2);
  expect(getDistanceFromLatLonInMiles(31.2, -94.1, 31.2, -94.1)).toBe(0);
});

test.each([
  [0, 'N'],
  [22.4, 'N'],
  [22.5, 'NE'],
  [180, 'S'],
  [337.5, 'N'],
  [359.9, 'N'],
  [720, 'N'],
  [-10, 'N'],
  [-30, 'NW'],
])('degreesToCardinalDirection: %s is %s', (degrees, expected) => {
  expect(degreesToCardinalDirection(degrees)).toBe(expected);
});
