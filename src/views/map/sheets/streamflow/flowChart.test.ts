/*
 * Checks the numbers, texts and colours of the flow axis with fixed values. The colour test takes
 * its stops from the palettes, so a change of palette or flow stops shows here as well.
 */
import { darkColors, lightColors } from '@/theme/palettes';
import { calculateNiceMaxValue, flowAxisTexts, flowGradient, flowString, getColorForFlow } from './flowChart';

// A twentieth is added before rounding up, which decides the close cases: 9.5 becomes 9.975 and
// still fits under 10, while 9.6 becomes 10.08 and moves on to 15.
test.each([
  [1, 1.5],
  [5, 6],
  [9.5, 10],
  [9.6, 15],
  [95, 100],
  [100, 150],
  [1000, 1500],
  [2400, 3000],
  [0, 1],
  [-3, 0],
])('the axis for flows up to %d ends at %d', (value, expected) => {
  expect(calculateNiceMaxValue(value)).toBe(expected);
});

test.each([
  [1.5, '0.0 0.3 0.6 0.9 1.2 1.5'],
  [150, '0 30 60 90 120 150'],
  [5000, '0 1000 2000 3000 4000 5000'],
  [10_000, '0K 2K 4K 6K 8K 10K'],
  [15_000, '0K 3K 6K 9K 12K 15K'],
])('the marks up to %d', (max, expected) => {
  expect(flowAxisTexts(max).join(' ')).toBe(expected);
});

test.each([
  [12_345, '12K'],
  [1234, '1.2K'],
  [9960, '10.0K'],
  [999.6, '1000'],
  [10.4, '10'],
  [10, '10.0'],
  [5, '5.0'],
  [0, '0'],
])('a flow of %d reads "%s"', (flow, expected) => {
  expect(flowString(flow)).toBe(expected);
});

// On a scale up to 40, the offsets 0.125 and 0.75 are the stops 5 and 30, so 17.5 lies halfway
// between two colours.
test('a flow has the colour of its place on the scale', () => {
  const { graph } = darkColors.map.flowForecastAbsolute;
  const colors = [-1, 0, 17.5, 10_000, 99_999].map((flow) => getColorForFlow(flow, graph));
  expect(colors).toEqual(['#65797f', '#65797f', '#00a69e', '#ffa500', '#ffa500']);

  const light = lightColors.map.flowForecastAbsolute.graph;
  expect(flowGradient(40, light)).toEqual([
    { offset: 0, color: light[0] },
    { offset: 0.125, color: light[1] },
    { offset: 0.75, color: light[2] },
    { offset: 1, color: getColorForFlow(40, light) },
  ]);
});
