import { remap } from '@/helpers/numbers';
import type { ColorRamp } from '@/views/charts/curves';
import { colorAt } from '@/views/charts/curves';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';
import { isKnown } from '../hourly';
import type { WeatherHour } from '../WeatherVM';

const MAX = 12;

export const uvColors: ColorRamp = {
  colors: ['#63C264', '#9ED15A', '#E8D24A', '#F3A73B', '#E65B39', '#CD3B3B'],
  min: 0,
  max: MAX,
};
export const getColorForUvIndex = (uv: number) => colorAt(uvColors, uv);

/** In points from the top of the plot. */
export const yOfUv = (uv: number) => remap(uv, 0, MAX, GRAPH_HEIGHT, 0);

export const uvAxis = {
  unit: 'UV',
  marks: [0, 3, 6, 9, 12].map((uv) => ({ at: yOfUv(uv), text: `${uv}` })),
};

/** Hours that differ by no more share the peak. */
const TOLERANCE = 0.05;

/** The hour in the middle of each day's highest UV, with that value. */
export const uvPeaks = (days: readonly WeatherHour[][]): { hour: WeatherHour; uv: number }[] =>
  days.flatMap((hours) => {
    const uvOf = ({ weather }: WeatherHour) => (isKnown(weather?.uvIndex) ? weather.uvIndex : 0);
    const uv = Math.max(...hours.map(uvOf));
    const peak = hours.filter((hour) => uv - uvOf(hour) <= TOLERANCE);
    return uv > 0 ? [{ hour: peak[Math.floor((peak.length - 1) / 2)]!, uv }] : [];
  });
