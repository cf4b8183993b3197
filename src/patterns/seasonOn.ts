import type { DateTime } from 'luxon';
import { Season } from './vocabulary';

const { Winter, PreSpawn, Spawn, PostSpawn, Summer, Fall } = Season;

/** In the order in which a year brings them. */
const seasons = [PreSpawn, Spawn, PostSpawn, Summer, Fall, Winter];

/**
 * The days on which the water usually reaches the next season, as MM-dd, for lakes up to a latitude. Bass spawn in
 * February in Florida and in June on the Canadian border.
 */
const calendars: [latitude: number, ...starts: string[]][] = [
  [30, '01-15', '02-10', '04-01', '05-10', '10-20', '12-15'],
  [34, '02-10', '03-20', '05-01', '05-25', '10-05', '12-05'],
  [38, '03-05', '04-15', '05-15', '06-10', '09-25', '12-01'],
  [42, '03-25', '05-01', '06-01', '06-20', '09-20', '11-25'],
  [90, '04-15', '05-20', '06-15', '07-01', '09-10', '11-10'],
];

/** The season that a lake is likely to be in. */
export function seasonOn(day: DateTime, latitude: number): Season {
  const [, ...starts] = calendars.find(([north]) => latitude < north) ?? calendars.at(-1)!;
  const today = day.toFormat('MM-dd');
  return seasons[starts.findLastIndex((start) => start <= today)] ?? Winter;
}
