import { getEnumKeyByEnumValue, groupBy } from './tables';

test('getEnumKeyByEnumValue takes a number for its text', () => {
  const table = { Season: 0, Species: 5 };
  expect([5, '5', 0, 7].map((value) => getEnumKeyByEnumValue(table, value))).toEqual([
    'Species',
    'Species',
    'Season',
    '',
  ]);
});

test('groupBy keeps the order and takes any name', () => {
  const groups = groupBy(['cast', 'constructor', 'cork'], (word) => (word.length > 4 ? word : 'short'));
  expect(groups).toEqual({ short: ['cast', 'cork'], constructor: ['constructor'] });
});
