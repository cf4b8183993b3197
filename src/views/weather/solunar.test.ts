import { exaggerateSolunarAltitude, getMoonCrescentPath, getMoonDisplayPhase, solunarYFromAltitude } from './solunar';

test.each([
  [90, 90, 0],
  [45, 55.8964, 18.9465],
  [10, 13.6816, 42.3991],
  [0, 0, 50],
  [-6, -8.2865, 54.6036],
  [-90, -90, 100],
])('an altitude of %d looks like %d', (altitude, exaggerated, y) => {
  expect(exaggerateSolunarAltitude(altitude)).toBeCloseTo(exaggerated, 3);
  expect(solunarYFromAltitude(altitude)).toBeCloseTo(y, 3);
});

test.each([
  [0.4, 0.996, 'Full Moon'],
  [0.4, 0.004, 'New Moon'],
  [0.1, 0.2, 'Waxing Crescent'],
  [0.26, 0.55, 'First Quarter'],
  [0.28, 0.6, 'Waxing Gibbous'],
  [0.6, 0.9, 'Waning Gibbous'],
  [0.74, 0.5, 'Last Quarter'],
  [0.9, 0.2, 'Waning Crescent'],
])('%d of the cycle with %d lit is %s', (progress, illumination, phase) => {
  expect(getMoonDisplayPhase(progress, illumination)).toBe(phase);
});

test.each([
  ['right', 0.25, 'M 12 0 A 12 12 0 0 1 12 24 A 6 12 0 0 0 12 0 Z'],
  ['left', 0.25, 'M 12 0 A 12 12 0 0 0 12 24 A 6 12 0 0 1 12 0 Z'],
  ['right', 0.5, 'M 12 0 A 12 12 0 0 1 12 24 L 12 0 Z'],
  ['right', 0, null],
] as const)('the %s edge of the moon, %d of it', (side, share, path) => {
  expect(getMoonCrescentPath(side, share, 24)).toBe(path);
});
