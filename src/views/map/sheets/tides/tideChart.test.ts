/*
 * Checks how levels become colours, heights and texts, and which hours get a label, mostly at the
 * limits where clamping and rounding decide.
 */
import { darkColors } from '@/theme/palettes';
import { getHeightPercentForValue, getTideColor, timeLabels, waterHeightString } from './tideChart';

test('a tide has the colour of its place between low and high water', () => {
  const { graph } = darkColors.map.tides;
  expect([-1, -0.95, 0, 0.9, 1].map((percent) => getTideColor(percent, graph))).toEqual([
    '#ff0000',
    '#ff0000',
    '#bcbcbc',
    '#00f3ff',
    '#00f3ff',
  ]);
});

// Heights count from the top, so the highest level has the smallest share.
test('the highest level lies near the top, and none beyond it', () => {
  const places = [9, 3, 1, -9].map((value) => getHeightPercentForValue(value, 1, 3));
  expect(places).toEqual([0.15, 0.15, 0.7, 0.7]);
});

// Halves round up, also below zero: -12.5 tenths become -12, and -0.5 becomes a zero without its
// sign.
test.each([
  [2, '2.0'],
  [3, '3.0'],
  [1.25, '1.3'],
  [-1.25, '-1.2'],
  [0.04, '0'],
  [-0.04, '0'],
  [0.05, '0.1'],
  [-0.05, '0'],
  [-0.06, '-0.1'],
])('a level of %f reads "%s"', (value, expected) => {
  expect(waterHeightString(value)).toBe(expected);
});

// The first hour looked at is one after the start, so 23 leads to midnight.
test.each([
  ['09', ['NOON', '3 PM', '6 PM']],
  ['23', ['MID', '3 AM', '6 AM']],
])("from %s o'clock on, every third hour has a label", (hour, expected) => {
  const min = Date.parse(`2026-03-10T${hour}:00-06:00`);
  const labels = timeLabels({ min, max: min + 12 * 3_600_000, zone: 'UTC-6', width: 1 });
  expect(labels.slice(0, 3).map(({ text }) => text)).toEqual(expected);
});
