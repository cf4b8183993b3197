import { clamp, generateRandomIntAbove, linearInterpolation, randomNumber, remap, remapUnclamped } from './numbers';

test.each([
  ['inside', 5, 0, 10, 150],
  ['beyond the end', 20, 0, 10, 200],
  ['a reversed range', 2, 10, 0, 180],
  ['above an empty range', 6, 5, 5, 200],
  ['below an empty range', 4, 5, 5, 100],
  ['on an empty range', 5, 5, 5, NaN],
])('remap: %s', (_, value, inMin, inMax, expected) => {
  expect(remap(value, inMin, inMax, 100, 200)).toBe(expected);
});

test('remapUnclamped goes beyond the range', () => {
  expect(remapUnclamped(20, 0, 10, 100, 200)).toBe(300);
});

test('clamp: the upper bound wins', () => {
  expect(clamp(5, 10, 0)).toBe(0);
});

test.each([
  ['no elements', [], 0.5, 0],
  ['between two', [0, 10, 30], 0.75, 20],
  ['on one', [0, 10, 30], 0.5, 10],
  ['past the end', [0, 10, 30], 2, 30],
  ['before the start', [5, 10], -1, 5],
])('linearInterpolation: %s', (_, list, fraction, expected) => {
  expect(linearInterpolation(list, fraction)).toBe(expected);
});

test.each([
  ['lowest', 0, 1_000_000, 100],
  ['highest', 1 - 2 ** -53, Number.MAX_SAFE_INTEGER, 999],
])('random numbers: %s', (_, fraction, above, threeDigits) => {
  vi.spyOn(Math, 'random').mockReturnValue(fraction);
  expect(generateRandomIntAbove(1_000_000)).toBe(above);
  expect(randomNumber(3)).toBe(threeDigits);
});
