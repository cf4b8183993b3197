import type { DateTime } from 'luxon';
import type { ValueOf } from '@/types';
import type { Location } from './Lake';
import type { FeedingWindow, MoonState, SolarTimes, TimeOfDay } from './timeOfDay';

/** The texts by which the web service names the sky; weather icons are chosen by them. */
export const SkyCondition = {
  StrongStorms: 'Strong Storms',
  Thunderstorms: 'Thunderstorms',
  RainSnow: 'Rain / Snow',
  RainSleet: 'Rain / Sleet',
  WintryMix: 'Wintry Mix',
  FreezingDrizzle: 'Freezing Drizzle',
  Drizzle: 'Drizzle',
  FreezingRain: 'Freezing Rain',
  Showers: 'Showers',
  Rain: 'Rain',
  Flurries: 'Flurries',
  SnowShowers: 'Snow Showers',
  BlowingDriftingSnow: 'Blowing / Drifting Snow',
  Snow: 'Snow',
  Hail: 'Hail',
  Sleet: 'Sleet',
  BlowingDustSandstorm: 'Blowing Dust / Sandstorm',
  Foggy: 'Foggy',
  Haze: 'Haze',
  Smoke: 'Smoke',
  Breezy: 'Breezy',
  Windy: 'Windy',
  FrigidIceCrystals: 'Frigid / Ice Crystals',
  Cloudy: 'Cloudy',
  MostlyCloudy: 'Mostly Cloudy',
  PartlyCloudy: 'Partly Cloudy',
  Clear: 'Clear',
  Sunny: 'Sunny',
  FairMostlyClear: 'Fair / Mostly Clear',
  FairMostlySunny: 'Fair / Mostly Sunny',
  MixedRainAndHail: 'Mixed Rain and Hail',
  Hot: 'Hot',
  IsolatedThunderstorms: 'Isolated Thunderstorms',
  ScatteredThunderstorms: 'Scattered Thunderstorms',
  ScatteredShowers: 'Scattered Showers',
  HeavyRain: 'Heavy Rain',
  ScatteredSnowShowers: 'Scattered Snow Showers',
  HeavySnow: 'Heavy Snow',
  Blizzard: 'Blizzard',
  NotAvailable: 'Not Available',
} as const;
export type SkyCondition = ValueOf<typeof SkyCondition>;

/** What is known of the weather of one hour: °F, inHg, mph, inches and percent. */
interface HourlyWeather {
  temperature?: number;
  /** Null counts as not cloudy. Where it is missing, the clouds themselves tell. */
  isCloudy?: boolean | null;
  uvIndex?: number;
  pressure?: number;
  windSpeed?: number;
  windDirectionDegrees?: number;
  precipitationProbability?: number;
  precipitationAmountInches?: number;
  windGust?: number;
  skyCondition: SkyCondition;
}

/** An hour as the web service sends it; history repeats what the forecast said. */
export interface WeatherTimeSliceResource extends HourlyWeather {
  /** ISO text with the lake's UTC offset. */
  dateTime: string;
  cloudCoverPercentage?: number;
}

export interface WeatherDetail extends HourlyWeather {
  /** In the lake's own UTC offset. */
  dateTime: DateTime;
  /** When the forecast was fetched. */
  refreshedOn: DateTime;
  cloudPercent?: number;
  /** A compass text. */
  windDirection: string;
  isNight: boolean;
}

export interface LakeWeather {
  location: Location;
  lakeId: number;
  /** When the forecast was last fetched. */
  refreshedOn: DateTime;
  weatherDetails: WeatherDetail[];
}

export interface WeatherBlock {
  timeOfDay: TimeOfDay;
  weather: WeatherDetail | null;
}

export interface HourlyWeatherBlock {
  /** The start of the hour, in milliseconds since the epoch. */
  timestamp: number;
  timeOfDay: TimeOfDay;
  weather: WeatherDetail | null;
}

export interface WeatherDay {
  /** From -2 to 6; 0 is today. */
  dayIndex: number;
  date: DateTime;
  solarEvent: SolarTimes;
  moon: MoonState;
  refreshedOn: DateTime;
  /** A fixed offset such as "UTC-6". */
  localZoneName: string;
  feedingWindows: FeedingWindow[];
  /** One for each `TimeOfDay`, in order. */
  weatherBlocks: WeatherBlock[];
  /** One for each hour: 24, unless clocks change on that day. */
  hourlyBlocks: HourlyWeatherBlock[];
}
