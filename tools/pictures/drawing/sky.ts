import { weatherGlyph } from './iconSets';
import { dot, line } from './paint';
import { type Drawing, place } from './svg';

/** The icon and what falls from it, a letter for each mark below. */
const skies: Record<string, readonly [icon: string, falling?: string]> = {
  BlowingDriftingSnow: ['wind-snow'],
  BlowingDustSandstorm: ['dust-wind'],
  Breezy: ['wind'],
  ClearNight: ['clear-night'],
  Cloudy: ['overcast'],
  Drizzle: ['cloudy', 'ddd'],
  FairMostlySunny: ['clear-day'],
  FairNight: ['clear-night'],
  Flurries: ['cloudy', 's s'],
  FreezingDrizzle: ['overcast', 'dsd'],
  Hail: ['cloudy', 'hhh'],
  HeavyRain: ['extreme', 'rrrr'],
  HeavySnow: ['extreme', 'ssss'],
  IsolatedThunderstorms: ['thunderstorms-day'],
  IsolatedThunderstormsNight: ['thunderstorms-night'],
  MostlyCloudy: ['overcast-day'],
  MostlyCloudyNight: ['overcast-night'],
  NotAvailable: ['not-available'],
  PartlyCloudy: ['partly-cloudy-day'],
  PartlyCloudyNight: ['partly-cloudy-night'],
  Rain: ['cloudy', 'rrr'],
  RainSleet: ['overcast', 'rhr'],
  RainSnow: ['cloudy', 'rsr'],
  ScatteredSnowShowers: ['partly-cloudy-day', 's s'],
  ScatteredSnowShowersNight: ['partly-cloudy-night', 's s'],
  ScatteredThunderstorms: ['thunderstorms-day-overcast'],
  ScatteredThunderstormsNight: ['thunderstorms-night-overcast'],
  SnowShowers: ['overcast', 'sss'],
  StrongStorms: ['thunderstorms-extreme', 'r  r'],
  Sunny: ['clear-day'],
};

const water = '#3f9bff';
const ice = '#8fd0ea';
/** The set's own drops are too small to tell rain from snow on a phone. Each mark is some 60 wide and high. */
const marks: Record<string, string> = {
  d: line('M5 -14L-5 14', water, 15),
  r: line('M10 -30L-10 30', water, 17),
  s: line('M0 -27V27M-23 -13L23 13M-23 13L23 -13', ice, 10),
  h: dot(0, 0, 18, ice),
  ' ': '',
};

const falling = (text: string) =>
  Array.from(text, (mark, index) => {
    const [x, y] = [256 + (index - (text.length - 1) / 2) * 68, 392 + (index % 2) * 18];
    return place(x, y, 1, marks[mark] ?? '');
  }).join('');

/** The set is animated: a still loses the animation and shows what the animation hides. */
const still = (name: string) =>
  weatherGlyph(`${name}-fill`).replaceAll(/<animate.*?(\/>|<\/animate\w*>)| stroke-dasharray="\d+"| opacity="0"/g, '');

/** White clouds would vanish on a white screen, dark letters on a dark one. */
const inks: Record<string, Record<string, string>> = {
  DarkMode: { '#374251': '#aab4c0' },
  LightMode: {
    '#f3f7fe': '#b4c6db',
    '#deeafb': '#8fa8c4',
    '#e6effc': '#9db3cc',
    '#d4d7dd': '#93a0b0',
    '#bec1c6': '#7b8898',
    [water]: '#0b65ed',
    [ice]: '#4aa3cc',
  },
};

export const sky: Drawing = (key, width) => {
  const [, condition = '', theme = ''] = /^weatherIcon(\w+?)(DarkMode|LightMode)$/.exec(key) ?? [];
  const [name, drops = ''] = skies[condition] ?? [];
  if (!name) throw new Error(`No icon for "${key}"`);
  // Identifiers inside the second icon must differ from the first one's.
  const cloud = condition.startsWith('Fair') ? place(190, 210, 0.56, still('cloudy').replaceAll(/SVG\w+/g, '$&b')) : '';
  // Lightning reaches further down than all else.
  const rise = drops ? 46 : name.startsWith('thunder') ? 14 : 0;
  const icon = place(0, -rise, 1, still(name) + cloud) + falling(drops);
  const coloured = icon.replaceAll(/#[0-9a-f]{6}/g, (colour) => inks[theme]?.[colour] ?? colour);
  // The set leaves a margin of 45 on its grid of 512.
  const scale = width / 422;
  return place(-45 * scale, -45 * scale, scale, coloured);
};
