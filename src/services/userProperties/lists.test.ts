import { FAVORITES, mergeArrayProperty, REMOVED_FAVORITES } from './lists';

const [at10, at10and30s, at10and5m] = ['10:00:00', '10:00:30', '10:05:00'].map((time) => `2026-05-01T${time}Z`);

test.each([
  ['the newer list first', FAVORITES, [1, 2], [3], at10, at10and5m, [], [], [3, 1, 2]],
  ["the service's first within a minute", FAVORITES, [1, 2], [3], at10, at10and30s, [], [], [1, 2, 3]],
  ['no marked lake of either side', FAVORITES, [1, 2], [3, 4], at10, undefined, [2], [4], [1, 3]],
  ["no list at the service: this device's without marks", FAVORITES, undefined, [4, 5], at10, at10, [5], [], [4]],
  ["no list here: the service's without marks", FAVORITES, [4, 5], undefined, at10, at10, [], [5], [4]],
  ['no list at all', FAVORITES, 'odd', undefined, at10, at10, [], [], []],
  ['marks only grow', REMOVED_FAVORITES, [1, 2], [2, 3], at10, at10and5m, [1], [2], [1, 2, 3]],
])('merged lists: %s', (_, key, server, local, serverTime, localTime, serverMarks, localMarks, expected) => {
  expect(mergeArrayProperty(key, server, local, serverTime, localTime, serverMarks, localMarks)).toEqual(expected);
});
