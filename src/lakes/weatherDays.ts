import type { DateTime } from 'luxon';
import { HOUR } from '@/helpers/time';
import type { Location } from './Lake';
import * as SolarEvent from './SolarEvent';
import { getTimeRanges, TimeOfDay, timeOfDayAt } from './timeOfDay';
import type { HourlyWeatherBlock, WeatherBlock, WeatherDay, WeatherDetail } from './weather';

const DAY_INDEXES = [-2, -1, 0, 1, 2, 3, 4, 5, 6];
/** An hour's weather counts for the moments less than 31 minutes away. */
const REACH = 31 * 60;

const inSeconds = (millis: number) => Math.floor(millis / 1000);

/** Finds the weather of a moment: the first hour of the list that is near enough. */
function lookup(details: readonly WeatherDetail[]) {
  const times = details.map(({ dateTime }) => inSeconds(dateTime.toMillis()));
  return (moment: number) => {
    const seconds = inSeconds(moment);
    return details[times.findIndex((time) => Math.abs(time - seconds) < REACH)] ?? null;
  };
}

function nearest(details: readonly WeatherDetail[], moment: number) {
  const distance = ({ dateTime }: WeatherDetail) => Math.abs(dateTime.toMillis() - moment);
  return details.reduce((best, detail) => (distance(detail) < distance(best) ? detail : best));
}

/**
 * Cuts a lake's hours into days, from the day before yesterday to six days ahead. In back-cast mode `now` lies on a
 * past day, and every period of it is shown; otherwise a period that is over has no weather. Null when the hours end
 * before `now`: they tell nothing of today.
 */
export function buildWeather(
  location: Location,
  details: readonly WeatherDetail[],
  now: DateTime,
  isBackCast: boolean,
): WeatherDay[] | null {
  const reference = details.find(({ dateTime }) => dateTime > now);
  if (!reference) return null;
  const weatherAt = lookup(details);
  const today = now.setZone(reference.dateTime.zone);

  /** The date with the offset that it has at an hour: clocks may change within the nine days. */
  const dateAt = (dayIndex: number, hour: number) => {
    const there = today.plus({ days: dayIndex });
    const { zone } = nearest(details, there.startOf('day').set({ hour }).toMillis()).dateTime;
    return there.setZone(zone, { keepLocalTime: true });
  };
  const startOf = (dayIndex: number) => dateAt(dayIndex, 0).startOf('day').toMillis();

  return DAY_INDEXES.map((dayIndex): WeatherDay => {
    const date = dateAt(dayIndex, 12);
    const { zone } = date;
    const start = startOf(dayIndex);
    // On a day with 25 hours, its first one is still yesterday by the offset of noon.
    const morning = dateAt(dayIndex, 0);
    const solarEvent = SolarEvent.forLocation(location, start, morning.zone.name);
    const ranges = getTimeRanges(solarEvent);

    // 24, unless the clocks change
    const hours = (startOf(dayIndex + 1) - start) / HOUR;
    const hourlyBlocks = Array.from({ length: hours }, (_, hour): HourlyWeatherBlock => {
      const timestamp = start + hour * HOUR;
      const weather = weatherAt(timestamp + HOUR / 2);
      const time = weather?.dateTime.toMillis() ?? 0;
      return {
        timestamp,
        timeOfDay: timeOfDayAt(ranges, timestamp + HOUR / 2),
        weather: weather && { ...weather, isNight: time > solarEvent.dusk || time < solarEvent.dawn },
      };
    });

    const day: WeatherDay = {
      dayIndex,
      date,
      solarEvent,
      moon: SolarEvent.getMoonStateForDay(location, morning),
      refreshedOn: reference.refreshedOn,
      localZoneName: zone.name,
      feedingWindows: SolarEvent.feedingWindows(location, start + 12 * HOUR),
      weatherBlocks: ranges.map(({ timeOfDay }) => ({ timeOfDay, weather: null })),
      hourlyBlocks,
    };
    return { ...day, weatherBlocks: periodsAt(day, isBackCast ? null : now.toMillis()) };
  });
}

const FRESH = 15 * 60_000;

/** Whether the weather is so recent, and so complete, that the web service needn't be asked. */
export function isFresh(days: readonly WeatherDay[], now: number) {
  const hours = days.flatMap(({ hourlyBlocks }) => hourlyBlocks);
  return (
    days.every(({ refreshedOn }) => Math.abs(now - refreshedOn.toMillis()) <= FRESH) &&
    hours.some(({ weather }) => weather?.cloudPercent !== undefined) &&
    hours.some(({ weather }) => weather?.uvIndex !== undefined)
  );
}

/** An hour's weather counts until then, and from then on that of the next one. */
const HALF_PAST = 31 * 60_000;

/** The hour whose weather counts at a moment. */
export const hourAt = (hours: readonly HourlyWeatherBlock[], moment: number) =>
  hours.find(({ timestamp }) => moment - timestamp < HALF_PAST);

/**
 * The periods of a day with their weather: that of a period's middle, and from then on that of `now`. What is over has
 * none. Without `now` nothing is over.
 */
export function periodsAt({ dayIndex, solarEvent, hourlyBlocks, weatherBlocks }: WeatherDay, now: number | null) {
  const weatherAt = (moment: number) => (hourAt(hourlyBlocks, moment) ?? hourlyBlocks.at(-1))?.weather ?? null;
  return weatherBlocks.map(({ timeOfDay }, index): WeatherBlock => {
    const { min, max } = getTimeRanges(solarEvent)[index]!.range;
    const middle = (min + max) / 2;
    if (now !== null && now > middle) {
      const isCurrent = now <= max || (dayIndex === 0 && timeOfDay === TimeOfDay.Sunset);
      return { timeOfDay, weather: isCurrent ? weatherAt(now) : null };
    }
    const weather = weatherAt(middle);
    return { timeOfDay, weather: weather && { ...weather, isNight: false } };
  });
}
