import { decodeLakeType, encodeLakeType, Lake, type LakeRecord } from './Lake';

const lake = (change: Partial<LakeRecord> = {}) =>
  new Lake({
    id: 7,
    name: 'A',
    location: { longitude: -84, latitude: 34 },
    state: 'GA',
    county: 'B',
    lakeType: 'TVA',
    fullPool: 500,
    averageDischarge: null,
    hasTurbidityMap: true,
    hasSectionOfLakeMap: true,
    tidalAreaKey: null,
    bounds: null,
    surfaceAcres: 9,
    polygonIds: null,
    ...change,
  });
const box = { min: { longitude: 1, latitude: 2 }, max: { longitude: 3, latitude: 4 } };

test.each([
  ['an equal copy', {}, true],
  ['another area only', { surfaceAcres: 10 }, true],
  ['a stored lake without a tidal key', { tidalAreaKey: undefined }, true],
  ['another full pool', { fullPool: 501 }, false],
  ['a tidal key', { tidalAreaKey: 'k' }, false],
  ['bounds', { bounds: box }, false],
])('isEqual: %s', (_, change, expected) => {
  expect(lake().isEqual(lake(change))).toBe(expected);
});

test('lake types keep their codes, unknown ones become a highland reservoir', () => {
  for (let code = 1; code <= 10; code++) expect(encodeLakeType(decodeLakeType(code))).toBe(code);
  for (const code of [0, 11, -1, 1.5, null, '3']) expect(decodeLakeType(code)).toBe('Highland Reservoir');
  expect(encodeLakeType('River System')).toBe(-1);
});
