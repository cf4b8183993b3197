import { mapLinePoints } from './sparkline';

const line = (...values: number[]) => mapLinePoints(values.map((y, index) => ({ x: -index, y })));

test.each([
  ['rising', [3, 1], '100,0 0,100', 2, '+2.00'],
  ['falling, with a point that the line hardly passes by', [1, 1.506, 2], '100,100 0,0', -1, '-1.00'],
  ['with a peak', [1, 3, 1.03], '100,100 50,0 0,98.5', -0.03, '-0.03'],
  ['level', [5, 5, 5], '100,50 0,50', 0, null],
])('a line that is %s', (_, values, lineString, weekDelta, weekDeltaString) => {
  expect(line(...values)).toEqual({ lineString, weekDelta, weekDeltaString });
});

test('readings of one moment make no line', () => {
  expect(
    mapLinePoints([
      { x: 7, y: 1 },
      { x: 7, y: 2 },
    ]),
  ).toBeNull();
});
