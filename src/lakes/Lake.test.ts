import { decodeLakeType, encodeLakeType, Lake } from './Lake';

const lake = ({ fullPool = 500, key = null, acres = 9, bounds = null }: Partial<Record<string, any>> = {}) =>
  new Lake(7, 'A', { longitude: -84, latitude: 34 }, 'GA', 'B', 'TVA', fullPool, null, true, true, key, bounds, acres);
const box = { min: { longitude: 1, latitude: 2 }, max: { longitude: 3, latitude: 4 } };

test.each([
  ['an equal copy', {}, true],
  ['another area only', { acres: 10 }, true],
  ['a stored lake without a tidal key', { key: undefined }, true],
  ['another full pool', { fullPool: 501 }, false],
  ['a tidal key', { key: 'k' }, false],
  ['bounds', { bounds: box }, false],
])('isEqual: %s', (_, change, expected) => {
  expect(lake().isEqual(lake(change))).toBe(expected);
});

test('lake types keep their codes, unknown ones become a highland reservoir', () => {
  for (let code = 1; code <= 10; code++) expect(encodeLakeType(decodeLakeType(code))).toBe(code);
  for (const code of [0, 11, -1, 1.5, null, '3']) expect(decodeLakeType(code)).toBe('Highland Reservoir');
  expect(encodeLakeType('River System')).toBe(-1);
});
