import type { Box } from '@/platform/mapView/types';
import { BBoxToMercator, distanceFromPointToBBox, getLakeScreenMetrics, isLakeInFocus } from './lakeScreenMetrics';

const box: Box = [0, 0, 1000, 500];

test.each<[string, [number, number], number]>([
  ['40 inside the nearest edge', [960, 250], -40],
  ['on an edge', [1000, 250], 0],
  ['level with the box', [2000, 100], 1000],
  ['off a corner', [1300, 900], 500],
])('distanceFromPointToBBox: %s', (_, point, distance) => {
  expect(distanceFromPointToBBox(point, box)).toBe(distance);
});

test('a lake twice the size of the screen covers it twice', () => {
  const lake: Box = [-96, 32, -95, 33];
  const [minX, minY, maxX, maxY] = BBoxToMercator(lake);
  const screen = {
    center: [minX + 40, (minY + maxY) / 2] as [number, number],
    screenBox: [minX, minY, (minX + maxX) / 2, maxY] as Box,
    pixelsPerMeter: 0.5,
  };
  const { distanceFromCenter, screenPercent } = getLakeScreenMetrics(lake, screen);
  expect(distanceFromCenter).toBeCloseTo(-20);
  expect(screenPercent).toBeCloseTo(2);
});

test.each([
  [0.061, 249.9, true],
  [0.06, 0, false],
  [1, 250, false],
])('a lake on %d of the screen, %d from its centre, is in focus: %s', (share, distance, isInFocus) => {
  expect(isLakeInFocus(share, distance)).toBe(isInFocus);
});
