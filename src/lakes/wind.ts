import { HOUR } from '@/helpers/time';
import type { TimeOfDay } from './timeOfDay';
import type { WeatherDay, WeatherDetail } from './weather';

/** The wind of one hour: mph and degrees, null where nothing is known. */
export interface HourlyWindEntry {
  /** The start of the hour, in milliseconds since the epoch. */
  timestamp: number;
  timeOfDay: TimeOfDay;
  speed: number | null;
  gust: number | null;
  direction: number | null;
  /** A compass text. */
  directionString: string | null;
  localZoneName: string;
}

export interface WindEffect {
  speed: number;
  gust: number;
  direction: number;
  directionString: string | null;
}

export const hourlyWind = ({ hourlyBlocks, localZoneName }: WeatherDay): HourlyWindEntry[] =>
  hourlyBlocks.map(({ timestamp, timeOfDay, weather }) => ({
    timestamp,
    timeOfDay,
    speed: weather?.windSpeed ?? null,
    gust: weather?.windGust ?? null,
    direction: weather?.windDirectionDegrees ?? null,
    directionString: weather?.windDirection ?? null,
    localZoneName,
  }));

/** The wind of the hour that holds `moment`, or else of the nearest hour. */
export function windAt(series: readonly HourlyWindEntry[] | null, moment: number): WindEffect | null {
  const entry = series?.find(({ timestamp }) => moment < timestamp + HOUR) ?? series?.at(-1);
  if (entry?.speed == null || entry.direction === null) return null;
  const { speed, gust, direction, directionString } = entry;
  return { speed, gust: gust ?? speed, direction, directionString };
}

/** "SW 12" and "Gust 17". Weaker wind than `least` counts as calm. */
export function windTexts(wind: WindEffect | null, least: number): { speed: string; gust: string | null } {
  if (!wind) return { speed: '-', gust: null };
  if (wind.speed < least) return { speed: 'Calm', gust: null };
  return { speed: `${wind.directionString} ${Math.round(wind.speed)}`, gust: `Gust ${Math.round(wind.gust)}` };
}

/** The day that holds `moment`, or else the nearest one. */
export const dayAt = (days: readonly WeatherDay[], moment: number): WeatherDay | null =>
  days.find((_, index) => (days[index + 1]?.hourlyBlocks[0]?.timestamp ?? Infinity) > moment) ?? null;

export interface WindSlot {
  speed: number;
  gust: number;
}

/**
 * The wind of so many equal slots of time, each the mean of the hours around it; null where nothing is known. The hours
 * are spread evenly: the first slot begins at the first hour, the last one ends at the last.
 */
export function windSlots(hours: readonly (WeatherDetail | null)[], count: number): (WindSlot | null)[] {
  const last = hours.length - 1;
  return Array.from({ length: hours.length ? count : 0 }, (_, slot) => {
    const [from, to] = [(slot / count) * last, ((slot + 1) / count) * last];
    const [first, end] = [Math.floor(from), Math.ceil(to)];
    let [weights, speed, gust] = [0, 0, 0];
    for (let index = first; index <= end; index++) {
      const weather = hours[index];
      if (weather?.windSpeed === undefined) continue;
      const weight = index === first ? 1 - (from - first) : index === end ? 1 - (end - to) : 1;
      weights += weight;
      speed += weight * weather.windSpeed;
      gust += weight * (weather.windGust || 0);
    }
    return weights < 1e-9 ? null : { speed: speed / weights, gust: gust / weights };
  });
}
