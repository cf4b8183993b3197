import { weatherGlyph } from './iconSets';
import { type Drawing, place } from './svg';

/** A plus sign adds a small cloud. */
const glyphs: Record<string, string> = {
  BlowingDriftingSnow: 'wind-snow',
  BlowingDustSandstorm: 'dust-wind',
  Breezy: 'wind',
  ClearNight: 'clear-night',
  Cloudy: 'overcast',
  Drizzle: 'drizzle',
  FairMostlySunny: 'clear-day+',
  FairNight: 'clear-night+',
  Flurries: 'snow',
  FreezingDrizzle: 'overcast-sleet',
  Hail: 'hail',
  HeavyRain: 'extreme-rain',
  HeavySnow: 'extreme-snow',
  IsolatedThunderstorms: 'thunderstorms-day',
  IsolatedThunderstormsNight: 'thunderstorms-night',
  MostlyCloudy: 'overcast-day',
  MostlyCloudyNight: 'overcast-night',
  NotAvailable: 'not-available',
  PartlyCloudy: 'partly-cloudy-day',
  PartlyCloudyNight: 'partly-cloudy-night',
  Rain: 'rain',
  RainSleet: 'extreme-sleet',
  RainSnow: 'sleet',
  ScatteredSnowShowers: 'partly-cloudy-day-snow',
  ScatteredSnowShowersNight: 'partly-cloudy-night-snow',
  ScatteredThunderstorms: 'thunderstorms-day-overcast',
  ScatteredThunderstormsNight: 'thunderstorms-night-overcast',
  SnowShowers: 'overcast-snow',
  StrongStorms: 'thunderstorms-extreme',
  Sunny: 'clear-day',
};

/** The set is animated. A still loses the animation, shows the hidden drops and puts them half way down. */
const still = (name: string) =>
  weatherGlyph(`${name}-fill`)
    .replaceAll(/<animate.*?(\/>|<\/animate\w*>)/g, '')
    .replaceAll(/ stroke-dasharray="\d+"| opacity="0"/g, '')
    .replaceAll(/translate\(([\d.]+) (3\d\d(?:\.\d+)?)\)/g, (_, x: string, y: string) => `translate(${x} ${+y + 26})`);

/** White clouds would vanish on a white screen, dark letters on a dark one. */
const inks: Record<string, Record<string, string>> = {
  DarkMode: { '#374251': '#aab4c0' },
  LightMode: {
    '#f3f7fe': '#b4c6db',
    '#deeafb': '#8fa8c4',
    '#e6effc': '#9db3cc',
    '#d4d7dd': '#93a0b0',
    '#bec1c6': '#7b8898',
  },
};

export const sky: Drawing = (key, width) => {
  const [, condition = '', theme = ''] = /^weatherIcon(\w+?)(DarkMode|LightMode)$/.exec(key) ?? [];
  const name = glyphs[condition];
  if (!name) throw new Error(`No icon for "${key}"`);
  // Identifiers inside the second icon must differ from the first one's.
  const cloud = place(190, 210, 0.56, still('cloudy').replaceAll(/SVG\w+/g, '$&b'));
  const icon = name.endsWith('+') ? still(name.slice(0, -1)) + cloud : still(name);
  const coloured = icon.replaceAll(/#[0-9a-f]{6}/g, (colour) => inks[theme]?.[colour] ?? colour);
  // The set leaves a margin of 50 on its grid of 512.
  const scale = width / 412;
  return place(-50 * scale, -50 * scale, scale, coloured);
};
