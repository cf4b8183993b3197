import type { WeatherDetail } from '@/lakes/weather';
import type { Curve } from '@/views/charts/curves';
import { xOf, type TimeScale } from '@/views/timeline/timeScale';
import type { WeatherHour } from './WeatherVM';

export const isKnown = (value: number | null | undefined): value is number => Number.isFinite(value);

/**
 * One measure of the weather over the whole timeline, each hour at its start. A single hour of which nothing is known is
 * skipped; more of them interrupt the curve.
 */
export function curveOf(
  scale: TimeScale,
  hours: readonly WeatherHour[],
  valueOf: (weather: WeatherDetail) => number | undefined,
  yOf: (value: number) => number,
): Curve {
  const values = hours.map(({ weather }) => weather && valueOf(weather));
  const kept = hours
    .map((_, index) => index)
    .filter((index) => values.slice(Math.max(0, index - 1), index + 2).some(isKnown) === isKnown(values[index]));
  return {
    xs: kept.map((index) => xOf(scale, hours[index]!.timestamp)),
    ys: kept.map((index) => (isKnown(values[index]) ? yOf(values[index]) : NaN)),
  };
}
