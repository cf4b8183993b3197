/*
 * Covers a missing style, the one that is shortened and an ordinary one.
 */
import { getBaitName } from './baitName';

test.each([
  [undefined, '--'],
  ['Texas Rigged Creature Bait', 'Creature Bait'],
  ['Drop Shot', 'Drop Shot'],
] as const)('getBaitName of %s is %s', (style, expected) => {
  expect(getBaitName(style)).toBe(expected);
});
