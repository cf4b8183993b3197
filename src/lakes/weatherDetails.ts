import { DateTime, FixedOffsetZone, type Zone } from 'luxon';
import { degreesToCardinalDirection } from '@/helpers/geo';
import { flag, list, number, oneOf, or, record, text, time } from '@/helpers/reading';
import type { Location } from './Lake';
import { isNight } from './SolarEvent';
import { SkyCondition, type WeatherDetail, type WeatherTimeSliceResource } from './weather';

const zones = new Map<string, Zone>();

/** `DateTime.fromISO` in the text's own UTC offset. Weather comes by the hundred, and this is much faster. */
function timeOf(moment: string) {
  const offset = /[+-]\d\d:\d\d$/.exec(moment)?.[0];
  if (!offset) return DateTime.fromISO(moment, { setZone: true });
  const zone = zones.get(offset) ?? FixedOffsetZone.parseSpecifier(`UTC${offset}`);
  zones.set(offset, zone);
  return DateTime.fromMillis(Date.parse(moment), { zone });
}

const value = or(number, undefined);
const hour = {
  dateTime: time,
  temperature: value,
  cloudCoverPercentage: value,
  isCloudy: or((sent) => (sent === null ? null : flag(sent)), undefined),
  uvIndex: value,
  pressure: value,
  windSpeed: value,
  windDirectionDegrees: value,
  precipitationProbability: value,
  precipitationAmountInches: value,
  skyCondition: or(oneOf(SkyCondition), SkyCondition.NotAvailable),
  windGust: value,
};
export const readWeatherSlices = list(record<WeatherTimeSliceResource>(hour));

/** None of its fields may be forgotten, not even those that may be unknown. */
type EveryDetail = { [Name in keyof Required<WeatherDetail>]: WeatherDetail[Name] };

/** An hour of the web service's weather in the app's form. The order of the fields is that of the stored JSON. */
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
    cloudPercent: slice.cloudCoverPercentage,
    isCloudy: slice.isCloudy,
    uvIndex: slice.uvIndex,
    pressure: slice.pressure,
    windSpeed: slice.windSpeed,
    windDirectionDegrees: slice.windDirectionDegrees,
    windDirection:
      slice.windDirectionDegrees === undefined ? '--' : degreesToCardinalDirection(slice.windDirectionDegrees),
    precipitationProbability: slice.precipitationProbability,
    precipitationAmountInches: slice.precipitationAmountInches,
    skyCondition: slice.skyCondition,
    windGust: slice.windGust ?? slice.windSpeed,
    isNight: isNight(location, dateTime.toMillis()),
  } satisfies EveryDetail;
}

const readDetails = or(
  list(
    record({
      ...hour,
      refreshedOn: time,
      // Older entries name it as the web service does.
      cloudPercent: value,
      windDirection: or(text, '--'),
      isNight: or(flag, false),
    }),
  ),
  [],
);

/** Reads what `JSON.stringify` made of a list of details. Anything but a list reads as an empty one. */
export function restoreWeatherDetails(stored: unknown): WeatherDetail[] {
  // Nearly all hours were fetched at once.
  const refreshTimes = new Map<string, DateTime>();
  const refreshTimeOf = (moment: string) => {
    const refreshedOn = refreshTimes.get(moment) ?? DateTime.fromISO(moment);
    refreshTimes.set(moment, refreshedOn);
    return refreshedOn;
  };
  return readDetails(stored).map(({ cloudCoverPercentage, ...detail }) => ({
    ...detail,
    dateTime: timeOf(detail.dateTime),
    refreshedOn: refreshTimeOf(detail.refreshedOn),
    cloudPercent: detail.cloudPercent ?? cloudCoverPercentage,
  }));
}
