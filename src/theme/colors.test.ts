import { interpolateColors } from './colors';

test.each([
  ['#000000', '#ffffff', undefined, '#808080'],
  ['#0A84FF', '#ffffff', 0, '#0a84ff'],
  ['#0A84FF', '#000102', 1, '#000102'],
  ['#204060', '#604020', 0.25, '#304050'],
])('interpolateColors: %s to %s by %s is %s', (from, to, factor, expected) => {
  expect(interpolateColors(from, to, factor)).toBe(expected);
});
