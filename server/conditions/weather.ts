import { DateTime } from 'luxon';
import { getPosition } from 'suncalc';
import { SkyCondition, type WeatherTimeSliceResource } from '@/lakes/weather';
import { clamp } from '@/helpers/numbers';
import { noise, random } from '../world/noise';

export interface Place {
  latitude: number;
  longitude: number;
}

/** `passage` counts hours since the epoch, `strength` goes from 0 to 1 and beyond for a storm. */
export interface Front {
  passage: number;
  strength: number;
}

/** Weather for a demonstration, in place of what the fronts bring. */
export type Act = 'calm' | 'storm' | null;

const hour = 3_600_000;
const hoursBetweenFronts = 108;
const round = (value: number, decimals = 0) => Number(value.toFixed(decimals));

/**
 * The fronts around an hour at a place. They cross the country from west to east and reach the south last, so
 * neighbouring lakes share them, and an hour's weather is the same whenever somebody asks for it.
 */
export function frontsAround({ latitude, longitude }: Place, time: number, act: Act = null): Front[] {
  if (act) {
    const now = Date.now() / hour;
    const strength = act === 'storm' ? 1.6 : 0;
    return [-1, 0, 1, 2].map((step) => ({ passage: now + step * hoursBetweenFronts, strength: step ? 0 : strength }));
  }
  const delay = (longitude + 100) * 2 + (35 - latitude) * 0.8;
  const nearest = Math.round((time - delay) / hoursBetweenFronts);
  return [-2, -1, 0, 1, 2].map((step) => {
    const index = nearest + step;
    return {
      passage: delay + index * hoursBetweenFronts + (random(index, 1) - 0.5) * 50,
      strength: 0.2 + 0.8 * random(index, 2),
    };
  });
}

/**
 * How much the fronts matter at a time: all of their strength `lag` hours after they pass, less towards both sides.
 */
export const effect = (fronts: Front[], time: number, lag: number, rise: number, fall: number) =>
  fronts.reduce((sum, { passage, strength }) => {
    const distance = time - passage - lag;
    return sum + strength * Math.exp(-((distance / (distance < 0 ? rise : fall)) ** 2));
  }, 0);

/** Where the wind comes from on the way from one front to the next: it veers from southwest once around. */
const windRose = [
  [0, 225],
  [0.06, 300],
  [0.3, 350],
  [0.55, 450],
  [0.8, 530],
  [1, 585],
] as const;

function findWindDirection(fronts: Front[], time: number) {
  const next = Math.max(
    1,
    fronts.findIndex(({ passage }) => passage > time),
  );
  const [from, to] = [fronts[next - 1]!.passage, fronts[next]!.passage];
  const part = clamp((time - from) / (to - from), 0, 1);
  const end = Math.max(
    1,
    windRose.findIndex(([until]) => until >= part),
  );
  const [[start, before], [until, after]] = [windRose[end - 1]!, windRose[end]!];
  return before + ((after - before) * (part - start)) / (until - start);
}

/** The sine of the sun's height, and the hour by the sun: 12 when it stands highest. */
const findSun = ({ latitude, longitude }: Place, time: number) => ({
  height: Math.sin((getPosition(new Date(time * hour), latitude, longitude).altitude * Math.PI) / 180),
  solarHour: (((time + longitude / 15) % 24) + 24) % 24,
});

function describeSky(weather: { rain: number; temperature: number; cloud: number; wind: number; isDay: boolean }) {
  const { rain, temperature, cloud, wind, isDay } = weather;
  if (rain > 0) {
    if (temperature < 30) return rain > 0.12 ? SkyCondition.HeavySnow : SkyCondition.Snow;
    if (temperature < 35) return SkyCondition.WintryMix;
    if (rain > 0.4) return SkyCondition.StrongStorms;
    if (rain > 0.15 && temperature > 62) return SkyCondition.Thunderstorms;
    if (rain > 0.2) return SkyCondition.HeavyRain;
    return rain > 0.05 ? SkyCondition.Rain : SkyCondition.Showers;
  }
  if (cloud > 85) return SkyCondition.Cloudy;
  if (cloud > 60) return SkyCondition.MostlyCloudy;
  if (wind > 22) return SkyCondition.Windy;
  if (cloud > 30) return SkyCondition.PartlyCloudy;
  if (cloud > 12) return isDay ? SkyCondition.FairMostlySunny : SkyCondition.FairMostlyClear;
  if (temperature > 97) return SkyCondition.Hot;
  return isDay ? SkyCondition.Sunny : SkyCondition.Clear;
}

/** All that the app knows of an hour: a field that it learns is missed here by the compiler. */
type Hour = Required<WeatherTimeSliceResource>;

/** The weather of the hour that begins `time` hours after the epoch. */
export function weatherAt(place: Place, time: number, act: Act = null): Omit<Hour, 'dateTime'> {
  const fronts = frontsAround(place, time, act);
  const { solarHour, height } = findSun(place, time);
  const dayOfYear = (time / 24) % 365.2425;
  const region = Math.round(place.latitude) * 1000 + Math.round(place.longitude);
  const ripple = act === 'calm' ? 0 : noise(time / 5, 0, region);

  const wet = effect(fronts, time, -1, 7, 4);
  const cloud = clamp(10 + 100 * effect(fronts, time, -2, 17, 10) + 14 * ripple, 0, 100);
  const rain = clamp((wet - 0.45) * 0.55 * (1 + 0.4 * ripple), 0, 1);

  const yearlyMean = 120 - 1.7 * place.latitude;
  const season = (8 - 0.8 * place.latitude) * Math.cos((2 * Math.PI * (dayOfYear - 20)) / 365.2425);
  const timeOfDay = (11 - cloud * 0.06) * Math.cos((2 * Math.PI * (solarHour - 15.5)) / 24);
  const airMass = 7 * effect(fronts, time, -6, 26, 5) - 13 * effect(fronts, time, 20, 15, 42);
  const temperature = yearlyMean + season + timeOfDay + airMass + ripple;

  const breeze = 4 + 4 * clamp(height, 0, 1) + 17 * effect(fronts, time, 1, 13, 15) + 2 * ripple;
  const wind = Math.max(0, act === 'calm' ? breeze * 0.25 : breeze);
  const direction = (findWindDirection(fronts, time) + 12 * ripple + 360) % 360;

  return {
    isCloudy: cloud >= 60,
    cloudCoverPercentage: round(cloud),
    precipitationProbability: round(clamp(115 * wet - 12, 0, 100)),
    precipitationAmountInches: round(rain, 2),
    temperature: round(temperature),
    pressure: round(
      30.06 - 0.5 * effect(fronts, time, 0, 24, 10) + 0.26 * effect(fronts, time, 36, 18, 40) + 0.01 * ripple,
      2,
    ),
    uvIndex: round(12 * clamp(height, 0, 1) ** 1.3 * (1 - cloud * 0.0065)),
    windSpeed: round(wind),
    windGust: round(wind * 1.4 + 8 * rain),
    windDirectionDegrees: round(direction) % 360,
    skyCondition: describeSky({ rain: round(rain, 2), temperature, cloud, wind, isDay: height > 0 }),
  };
}

/** Hourly weather from one time until just before another, dated in the zone of `start`. */
export function weatherSlices(place: Place, start: DateTime, end: DateTime, act: Act = null): Hour[] {
  const first = Math.ceil(start.toMillis() / hour);
  return Array.from({ length: Math.max(0, Math.ceil(end.toMillis() / hour) - first) }, (_, index) => ({
    dateTime: DateTime.fromMillis((first + index) * hour, { zone: start.zone }).toISO({ suppressMilliseconds: true })!,
    ...weatherAt(place, first + index, act),
  }));
}
