import { DateTime } from 'luxon';
import { HOUR } from '@/helpers/time';
import type { WeatherDetail } from '@/lakes/weather';
import type { TimeScale } from '@/views/timeline/timeScale';
import type { WeatherHour } from './WeatherVM';

const start = DateTime.fromISO('2026-10-20', { zone: 'UTC-5' });

/** One hour after the other from a midnight on, each with what the test says of it. */
export const testHours = (weather: readonly (Partial<WeatherDetail> | null)[], firstHour = 0): WeatherHour[] =>
  weather.map((detail, index) => {
    const local = start.plus({ hours: firstHour + index });
    return { timestamp: local.toMillis(), local, weather: detail as WeatherDetail | null };
  });

/** So many hours from that midnight on, each so many points wide. */
export const testScale = (hours: number, hourWidth: number): TimeScale => ({
  min: start.toMillis(),
  max: start.toMillis() + hours * HOUR,
  zone: 'UTC-5',
  width: hours * hourWidth,
});
