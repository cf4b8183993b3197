import { testLake } from '@/stores/testing/testLake';
import { headingOf, LakeListSectionType } from './LakeListEntry';
import {
  closestMatches,
  filterLakes,
  measureLakes,
  nearestFirst,
  searchWordsOf,
  sectionOf,
  sortLakes,
} from './searchLakes';

const lake = (id: number, name: string, state: string, latitude = 0) =>
  testLake({ id, name, state, location: { longitude: 0, latitude } });

/** A degree of latitude is 69 miles. */
const lakes = sortLakes([
  lake(1, "O'Brien Lake", 'Texas', 3),
  lake(2, 'Lakeview', 'Texas', 1),
  lake(1_000_001, 'My Pond', 'unknown', 2),
  lake(3, 'Toledo-Bend Reservoir', 'Louisiana', 1.001),
  lake(4, 'Texoma', 'Oklahoma', 4),
  lake(5, 'lower Pond', 'Texas', 5),
]);
const distances = measureLakes(lakes, [0, 0]);
const ids = (rows: { id: number }[]) => rows.map(({ id }) => id);

test('lakes are sorted by state and name, capitals first, and by whole miles', () => {
  expect(ids(lakes)).toEqual([3, 4, 2, 1, 5, 1_000_001]);
  expect([...distances.values()]).toEqual([69, 276, 69, 207, 345, 138]);
  expect(ids(nearestFirst(lakes, distances))).toEqual([3, 2, 1_000_001, 1, 4, 5]);
});

test.each([
  ['  Lake,  RESERVOIR !?', []],
  ['Lakeview lake', ['lakeview']],
  ["O'Brien", ['obrien']],
  ['Toledo-Bend', ['toledo-bend']],
  ['Cañon  2', ['caon', '2']],
])('the words of "%s"', (text, words) => {
  expect(searchWordsOf(text)).toEqual(words);
});

test.each([
  ['', [3, 4, 2, 1, 5, 1_000_001], ['Louisiana', 'Oklahoma', 'Texas', 'unknown'], []],
  ['pond', [5, 1_000_001], ['Texas', 'unknown'], [1_000_001, 5]],
  ['tex', [4, 2, 1, 5], ['Oklahoma', 'Texas'], [2, 1, 4]],
  ['texas obrien', [1], ['Texas'], [1]],
  ['toledo-bend', [3], ['Louisiana'], [3]],
  ['bend-toledo', [], [], []],
])('a search for "%s"', (text, found, headings, closest) => {
  const words = searchWordsOf(text);
  const rows = filterLakes(sectionOf(LakeListSectionType.State, lakes, new Set(), distances), words);
  expect(ids(rows.map((row) => row.lake!))).toEqual(found);
  expect(rows.filter((row) => row.isSectionStart).map(headingOf)).toEqual(headings);
  if (words.length) expect(ids(closestMatches(rows).map((row) => row.lake!))).toEqual(closest);
});

test('without a position nothing is closest', () => {
  expect(closestMatches(sectionOf(LakeListSectionType.State, lakes, new Set()))).toEqual([]);
});
