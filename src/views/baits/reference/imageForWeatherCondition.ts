import type { ImageRequireSource } from 'react-native';
import { SkyCondition, type WeatherDetail } from '@/lakes/weather';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';

/** Several conditions share a picture. */
const names = {
  [SkyCondition.Sunny]: 'Sunny',
  [SkyCondition.Hot]: 'Sunny',
  [SkyCondition.Clear]: 'Sunny',
  [SkyCondition.FairMostlySunny]: 'FairMostlySunny',
  [SkyCondition.FairMostlyClear]: 'FairMostlySunny',
  [SkyCondition.PartlyCloudy]: 'PartlyCloudy',
  [SkyCondition.MostlyCloudy]: 'MostlyCloudy',
  [SkyCondition.Cloudy]: 'Cloudy',
  [SkyCondition.Breezy]: 'Breezy',
  [SkyCondition.Windy]: 'Breezy',
  [SkyCondition.IsolatedThunderstorms]: 'IsolatedThunderstorms',
  [SkyCondition.ScatteredThunderstorms]: 'ScatteredThunderstorms',
  [SkyCondition.HeavyRain]: 'HeavyRain',
  [SkyCondition.Rain]: 'Rain',
  [SkyCondition.Drizzle]: 'Drizzle',
  [SkyCondition.Showers]: 'Drizzle',
  [SkyCondition.ScatteredShowers]: 'Drizzle',
  [SkyCondition.StrongStorms]: 'StrongStorms',
  [SkyCondition.Thunderstorms]: 'StrongStorms',
  [SkyCondition.RainSnow]: 'RainSnow',
  [SkyCondition.WintryMix]: 'RainSnow',
  [SkyCondition.FreezingDrizzle]: 'FreezingDrizzle',
  [SkyCondition.RainSleet]: 'RainSleet',
  [SkyCondition.FreezingRain]: 'RainSleet',
  [SkyCondition.MixedRainAndHail]: 'RainSleet',
  [SkyCondition.Hail]: 'Hail',
  [SkyCondition.Sleet]: 'Hail',
  [SkyCondition.Flurries]: 'Flurries',
  [SkyCondition.SnowShowers]: 'SnowShowers',
  [SkyCondition.Snow]: 'SnowShowers',
  [SkyCondition.HeavySnow]: 'HeavySnow',
  [SkyCondition.Blizzard]: 'HeavySnow',
  [SkyCondition.BlowingDriftingSnow]: 'BlowingDriftingSnow',
  [SkyCondition.FrigidIceCrystals]: 'BlowingDriftingSnow',
  [SkyCondition.ScatteredSnowShowers]: 'ScatteredSnowShowers',
  [SkyCondition.BlowingDustSandstorm]: 'BlowingDustSandstorm',
  [SkyCondition.Foggy]: 'BlowingDustSandstorm',
  [SkyCondition.Haze]: 'BlowingDustSandstorm',
  [SkyCondition.Smoke]: 'BlowingDustSandstorm',
  [SkyCondition.NotAvailable]: 'NotAvailable',
} as const satisfies Record<SkyCondition, string>;

/** Those that look different by night. */
const nightNames = {
  Sunny: 'ClearNight',
  FairMostlySunny: 'FairNight',
  PartlyCloudy: 'PartlyCloudyNight',
  MostlyCloudy: 'MostlyCloudyNight',
  IsolatedThunderstorms: 'IsolatedThunderstormsNight',
  ScatteredThunderstorms: 'ScatteredThunderstormsNight',
  ScatteredSnowShowers: 'ScatteredSnowShowersNight',
} as const;

/** The picture of the sky; none for a condition that the app doesn't know. */
export function imageForWeatherCondition(
  skyCondition: SkyCondition | null | undefined,
  theme: UITheme,
  isNight = false,
): ImageRequireSource | undefined {
  const day = skyCondition ? (names as Partial<typeof names>)[skyCondition] : undefined;
  if (!day) return undefined;
  const name = isNight && day in nightNames ? nightNames[day as keyof typeof nightNames] : day;
  return ImageAssets[`weatherIcon${name}${theme === UITheme.Dark ? 'DarkMode' : 'LightMode'}`];
}

/** The same for a moment's weather, with what it is called. */
export function skyOf(weather: WeatherDetail | null, theme: UITheme) {
  const image = imageForWeatherCondition(weather?.skyCondition, theme, weather?.isNight);
  return weather && image ? { image, name: weather.skyCondition } : null;
}
