import { DateTime } from 'luxon';
import type { WeatherDay } from './weather';

/** Until the weather tells a lake's own. */
export const DEFAULT_ZONE = 'UTC-6';

/** The zones whose clocks change, by their offset in winter. */
const changingZones: Record<string, string> = {
  'UTC-3:30': 'America/St_Johns',
  'UTC-4': 'America/Halifax',
  'UTC-5': 'America/New_York',
  'UTC-6': 'America/Chicago',
  'UTC-7': 'America/Denver',
  'UTC-8': 'America/Los_Angeles',
  'UTC-9': 'America/Anchorage',
};

const offsetOf = (zone: string) => DateTime.fromMillis(0, { zone }).offset;

/**
 * The time zone of a lake, from the days of its weather. The web service only tells the offset of each hour. When clocks
 * change within the days there are two offsets, and that of the winter is farther behind.
 */
export function zoneOfDays(days: readonly WeatherDay[]): string | undefined {
  const zones = [...new Set(days.map(({ localZoneName }) => localZoneName))];
  const winter = zones.sort((first, second) => offsetOf(first) - offsetOf(second))[0];
  return winter && zones.length > 1 ? changingZones[winter] : winter;
}
