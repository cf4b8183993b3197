import { DateTime } from 'luxon';
import { degreesToCardinalDirection } from '@/theme/geo';
import type { Location } from './Lake';
import { isNight } from './SolarEvent';
import type { WeatherDetail, WeatherTimeSliceResource } from './weather';

const finite = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);

/** An hour of the web service's weather in the app's form. */
export function toWeatherDetail(
  slice: WeatherTimeSliceResource,
  location: Location,
  refreshedOn: DateTime,
): WeatherDetail {
  const dateTime = DateTime.fromISO(slice.dateTime, { setZone: true });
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
export const restoreWeatherDetails = (stored: unknown): WeatherDetail[] =>
  Array.isArray(stored)
    ? (stored as StoredDetail[]).map(({ cloudCoverPercentage, ...detail }) => ({
        ...detail,
        dateTime: DateTime.fromISO(detail.dateTime, { setZone: true }),
        refreshedOn: DateTime.fromISO(detail.refreshedOn),
        cloudPercent: finite(detail.cloudPercent ?? cloudCoverPercentage),
        uvIndex: finite(detail.uvIndex),
      }))
    : [];
