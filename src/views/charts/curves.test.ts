import { areaPath, colorAt, getGraphSelectionPointIndex, interpolateGraphSelectionY, linePath, runsOf } from './curves';

const curve = { xs: [0, 50, 100], ys: [80, 40, 60] };

test.each([
  ['left of all points', -5, 0, 80],
  ['on the first', 0, 0, 80],
  ['between two', 25, 0, 60],
  ['on a point', 50, 1, 40],
  ['near the end', 75, 1, 50],
  ['right of all points', 120, 2, 60],
])('the place %s', (_, x, index, y) => {
  expect([getGraphSelectionPointIndex(curve.xs, x), interpolateGraphSelectionY(curve, x, 0)]).toEqual([index, y]);
});

test('a curve of one point is flat, one without points has its fallback', () => {
  expect(interpolateGraphSelectionY({ xs: [50], ys: [30] }, 7, 0)).toBe(30);
  expect(interpolateGraphSelectionY({ xs: [], ys: [] }, 7, 99.5)).toBe(99.5);
  expect(getGraphSelectionPointIndex([], 7)).toBe(-1);
});

test.each([
  ['a hill with its feet', [9, 9, 5, 3, 9, 9], [[1, 4]]],
  ['a peak', [9, 5, 9], [[0, 2]]],
  [
    'two hills that touch the floor between them',
    [5, 9, 5],
    [
      [0, 1],
      [1, 2],
    ],
  ],
  [
    'a gap',
    [5, 5, NaN, 5, 5],
    [
      [0, 1],
      [3, 4],
    ],
  ],
  ['a single hour', [5], []],
  ['nothing but floor', [9, 9], []],
])('what is drawn of %s', (_, ys, runs) => {
  expect(runsOf({ xs: [], ys }, 9)).toEqual(runs);
});

test('a line ends where its area closes', () => {
  const hill = { xs: [0, 10, 20, 30], ys: [9, 5, 9, 9] };
  expect(linePath(hill, 9)).toBe('M0.0 9.0L10.0 5.0L20.0 9.0');
  expect(areaPath(hill, 12, 9)).toBe('M0.0 9.0L10.0 5.0L20.0 9.0L20 12L0 12Z');
});

test('colours are mixed between those of a ramp, and stay at its ends', () => {
  const ramp = { colors: ['#000000', '#ff0000', '#ffffff'], min: 0, max: 20 };
  expect([NaN, -5, 5, 10, 15, 99].map((value) => colorAt(ramp, value))).toEqual([
    '#000000',
    '#000000',
    '#800000',
    '#ff0000',
    '#ff8080',
    '#ffffff',
  ]);
});
