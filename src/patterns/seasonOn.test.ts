/*
 * Runs seasonOn for five lakes on seven days and compares each day's seasons as one list. The days
 * include Christmas and New Year, where winter has to run across the turn of the year.
 */
import { DateTime } from 'luxon';
import { seasonOn } from './seasonOn';

/**
 * One latitude for each calendar band, such as 26.9 below 30 and 44.5 below 90; their order here
 * is the order of the expected columns.
 */
const lakes = { Okeechobee: 26.9, Fork: 32.8, Kentucky: 36.6, Erie: 41.7, Champlain: 44.5 };

test.each<[string, ...string[]]>([
  ['2026-12-25', 'Winter', 'Winter', 'Winter', 'Winter', 'Winter'],
  ['2026-01-01', 'Winter', 'Winter', 'Winter', 'Winter', 'Winter'],
  ['2026-02-20', 'Spawn', 'Pre Spawn', 'Winter', 'Winter', 'Winter'],
  ['2026-04-20', 'Post-Spawn', 'Spawn', 'Spawn', 'Pre Spawn', 'Pre Spawn'],
  ['2026-06-05', 'Summer', 'Summer', 'Post-Spawn', 'Post-Spawn', 'Spawn'],
  ['2026-07-25', 'Summer', 'Summer', 'Summer', 'Summer', 'Summer'],
  ['2026-10-10', 'Summer', 'Fall', 'Fall', 'Fall', 'Fall'],
])('the seasons from south to north on %s', (day, ...expected) => {
  expect(Object.values(lakes).map((latitude) => seasonOn(DateTime.fromISO(day), latitude))).toEqual(expected);
});
