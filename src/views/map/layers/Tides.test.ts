/*
 * Checks the tide calculation from the spline up to the finished forecast. Small hand-made series
 * pin down single rules, such as what happens exactly on an extremum or at the edge of the reach,
 * while an artificial sine tide with known high waters tests the whole chain.
 */
import { findExtremaInSpline, buildNaturalCubicSpline, splineDerivative, splineEvaluate } from './naturalCubicSpline';
import { classifyTidePoint, computeTideForecast, ExtremumType, filterExtrema, TideDirection } from './Tides';

const { Peak, Trough, Unknown } = ExtremumType;
const { Rising, Falling } = TideDirection;

/**
 * Both ends are included, so -24 to 48 gives 73 samples.
 */
const hourly = (from: number, to: number, level: (hour: number) => number) =>
  Array.from({ length: to - from + 1 }, (_, index) => ({ hour: from + index, value: level(from + index) }));
/**
 * High water is 1.5, a quarter of the 12.4 hour period after each start: at 3.1, 15.5 and so on.
 */
const tide = (hour: number) => 1.5 * Math.sin((2 * Math.PI * hour) / 12.4);

test('a spline passes through its points, bends smoothly and finds where it runs level', () => {
  // The gap from 2 to 4 is deliberate, as intervals of unequal length must work too.
  const hours = [0, 1, 2, 4, 5];
  const values = [0, 1, 0, -2, 0];
  const spline = buildNaturalCubicSpline(hours, values)!;
  hours.forEach((hour, index) => expect(splineEvaluate(spline, hours, hour)).toBeCloseTo(values[index]!, 9));
  for (const hour of [1, 2, 4]) {
    const [before, after] = [-1e-7, 1e-7].map((step) => splineDerivative(spline, hours, hour + step));
    expect(before).toBeCloseTo(after!, 5);
  }
  const extrema = findExtremaInSpline(spline, hours);
  expect(extrema).toHaveLength(2);
  for (const time of extrema) expect(splineDerivative(spline, hours, time)).toBeCloseTo(0, 9);
  // On a point, so in two intervals.
  const even = buildNaturalCubicSpline([0, 1, 2], [0, 1, 0])!;
  // By symmetry the crest lies on the middle point, where both intervals can find it, but it may
  // be reported only once.
  expect(findExtremaInSpline(even, [0, 1, 2])).toEqual([expect.closeTo(1, 6)]);
});

test.each([
  ['between low and high water', 5, Rising, 0],
  ['on high water', 8, Falling, 1],
  ['on the first extremum', 2, Falling, -1],
  ['before the first', -1, Falling, 0],
  ['long before the first', -10, Falling, 1],
  ['after the last', 16, Rising, -1 / 3],
  ['long after the last', 25, Rising, 1],
])('classifyTidePoint: %s', (_, hour, direction, percent) => {
  // Before 2 and after 14 the neighboring 6 hours are mirrored, to -4 and 20. Hour 16 is a third
  // of the way from 14 to 20, so -1 + 2/3 = -1/3. Hours -10 and 25 lie beyond even that and must
  // stop at 1.
  const extrema = [
    { time: 2, value: -1, kind: Trough },
    { time: 8, value: 1, kind: Peak },
    { time: 14, value: -1, kind: Trough },
  ];
  const [isDirection, isPercent] = classifyTidePoint(hour, 0, extrema);
  expect(isDirection).toBe(direction);
  expect(isPercent).toBeCloseTo(percent, 9);
});

test('a tide point needs extrema', () => {
  expect(() => classifyTidePoint(0, 0, [])).toThrow('Cannot classify tide point with no extrema');
});

test('a forecast spans its samples with the high and low waters of the tide', () => {
  const { extrema, waterLevels } = computeTideForecast(hourly(-24, 48, tide), 720)!;
  expect(waterLevels).toHaveLength(720);
  expect([waterLevels[0]!.hour, waterLevels.at(-1)!.hour]).toEqual([-24, 48]);
  // Peak is 0 and Trough is 1, so the joined kinds must alternate strictly, and an Unknown, 2,
  // fails.
  expect(extrema.map(({ kind }) => kind).join('')).toMatch(/^(01)+0?$|^(10)+1?$/);
  const highWaters = extrema.filter(({ kind }) => kind === Peak);
  for (const { time, value } of highWaters) {
    // The remainder of a negative number is negative in JavaScript. For -9.3 it is -0.75, and
    // adding 1 brings it to 0.25.
    expect((((time / 12.4) % 1) + 1) % 1).toBeCloseTo(0.25, 2);
    expect(value).toBeCloseTo(1.5, 1);
  }
  for (const { tidePercent } of waterLevels) expect(Math.abs(tidePercent)).toBeLessThanOrEqual(1);
});

test.each([
  ['no samples', []],
  ['one sample', hourly(0, 0, tide)],
  ['a flat series', hourly(0, 48, () => 2)],
  ['less than three extrema', hourly(0, 8, tide)],
  ['hours that stand still', [...hourly(0, 48, tide), { hour: 48, value: 0 }]],
])('no tide: %s', (_, samples) => {
  expect(computeTideForecast(samples, 100)).toBeNull();
});

test.each([
  ['a higher sample 4 hours away', [{ time: 8, value: 1, kind: Peak }], [4, 1.1], []],
  ['a higher sample further away', [{ time: 8, value: 1, kind: Peak }], [3.9, 1.1], [8]],
  ['a lower sample near a low water', [{ time: 8, value: 1, kind: Trough }], [9, 0.9], []],
  ['a flat spot', [{ time: 8, value: 1, kind: Unknown }], [8, 5], [8]],
  [
    'of equal high waters the later',
    [
      { time: 8, value: 1, kind: Peak },
      { time: 9, value: 1.05, kind: Peak },
    ],
    [20, 0],
    [9],
  ],
  [
    'unequal high waters both',
    [
      { time: 8, value: 1, kind: Peak },
      { time: 9, value: 1.2, kind: Peak },
    ],
    [20, 0],
    [8, 9],
  ],
])('filterExtrema: %s', (_, extrema, [hour, value], kept) => {
  // Each row gives one sample. At exactly 4 hours it still counts, at 4.1 no longer. The sample at
  // hour 20 is out of reach, so those rows test only the merging of neighbors.
  expect(filterExtrema(extrema, [hour!], [value!]).map(({ time }) => time)).toEqual(kept);
});
