import { DateTime, FixedOffsetZone, type Zone } from 'luxon';
import { degreesToCardinalDirection } from '@/helpers/geo';
import type { Location } from './Lake';
import { isNight } from './SolarEvent';
import type { WeatherDetail, WeatherTimeSliceResource } from './weather';

const zones = new Map<string, Zone>();

/** `DateTime.fromISO` in the text's own UTC offset. Weather comes by the hundred, and this is much faster. */
function timeOf(text: string) {
  const offset = /[+-]\d\d:\d\d$/.exec(text)?.[0];
  if (!offset) return DateTime.fromISO(text, { setZone: true });
  const zone = zones.get(offset) ?? FixedOffsetZone.parseSpecifier(`UTC${offset}`);
  zones.set(offset, zone);
  return DateTime.fromMillis(Date.parse(text), { zone });
}

const finite = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);

/** An hour of the web service's weather in the app's form. */
export function toWeatherDetail(
  slice: WeatherTimeSliceResource,
  location: Location,
  refreshedOn: DateTime,
): WeatherDetail {
  const dateTime = timeOf(slice.dateTime);
  return {
    dateTime,
    refreshedOn,
    temperature: slice.temperature,
    cloudPercent: finite(slice.cloudCoverPercentage),
    isCloudy: slice.isCloudy,
    uvIndex: finite(slice.uvIndex),
    pressure: slice.pressure,
    windSpeed: slice.windSpeed,
    windDirectionDegrees: slice.windDirectionDegrees,
    windDirection: Number.isFinite(slice.windDirectionDegrees)
      ? degreesToCardinalDirection(slice.windDirectionDegrees)
      : '--',
    precipitationProbability: slice.precipitationProbability,
    precipitationAmountInches: finite(slice.precipitationAmountInches),
    skyCondition: slice.skyCondition,
    windGust: slice.windGust ?? slice.windSpeed,
    isNight: isNight(location, dateTime.toMillis()),
  };
}

type StoredDetail = Omit<WeatherDetail, 'dateTime' | 'refreshedOn'> & {
  dateTime: string;
  refreshedOn: string;
  /** The name of `cloudPercent` in older entries. */
  cloudCoverPercentage?: number;
};

/** Reads what `JSON.stringify` made of a list of details. Anything but a list reads as an empty one. */
export function restoreWeatherDetails(stored: unknown): WeatherDetail[] {
  if (!Array.isArray(stored)) return [];
  // Nearly all hours were fetched at once.
  const refreshTimes = new Map<string, DateTime>();
  const refreshTimeOf = (text: string) => {
    const time = refreshTimes.get(text) ?? DateTime.fromISO(text);
    refreshTimes.set(text, time);
    return time;
  };
  return (stored as StoredDetail[]).map(({ cloudCoverPercentage, ...detail }) => ({
    ...detail,
    dateTime: timeOf(detail.dateTime),
    refreshedOn: refreshTimeOf(detail.refreshedOn),
    cloudPercent: finite(detail.cloudPercent ?? cloudCoverPercentage),
    uvIndex: finite(detail.uvIndex),
  }));
}
