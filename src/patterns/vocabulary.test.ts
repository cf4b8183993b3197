import { speciesForLake } from './patternOptions';
import { WindSpeedCategory } from './vocabulary';

test.each([
  [-1, 'Low'],
  [4.9, 'Low'],
  [5, 'Medium'],
  [9.9, 'Medium'],
  [10, 'High'],
  [Number.NaN, 'High'],
])('a wind of %d mph is %s', (speed, category) => {
  expect(WindSpeedCategory.fromSpeed(speed)).toBe(category);
});

test('rivers hold smallmouth bass only in the north', () => {
  expect(speciesForLake('River System - No Smallmouth', 39.696291)).toEqual(['Largemouth Bass']);
  expect(speciesForLake('River System - No Smallmouth', 39.7)).toEqual(['Largemouth Bass', 'Smallmouth Bass']);
});
