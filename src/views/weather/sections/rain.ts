import { HOUR } from '@/helpers/time';
import type { WeatherDetail } from '@/lakes/weather';
import { isKnown } from '../hourly';
import type { WeatherHour } from '../WeatherVM';

// The rain in inches, its chance in percent.

const STEPS = [0.01, 0.02, 0.05, 0.1, 0.2, 0.25, 0.5, 1, 2, 5];
const DEFAULT_STEP = 0.05;
export const RAIN_AMOUNT_AXIS_INTERVALS = 5;

/** The smallest round step with which the axis reaches the most rain of an hour. */
export function getRainAmountAxisStep(most: number): number {
  if (!(most > 0)) return DEFAULT_STEP;
  const target = most / RAIN_AMOUNT_AXIS_INTERVALS;
  const step = STEPS.find((candidate) => candidate >= target);
  if (step !== undefined) return step;
  const magnitude = 10 ** Math.floor(Math.log10(target));
  return magnitude * [1, 2, 5, 10].find((factor) => target <= factor * magnitude)!;
}

const inHundredths = (amount: number) => Math.round(amount * 100);

/** "0.12 in". What rounds to nothing is a trace, as long as there is a chance of it. */
export function formatRainAmount({ precipitationAmountInches: amount, precipitationProbability = 0 }: WeatherDetail) {
  if (!isKnown(amount)) return null;
  if (inHundredths(amount) <= 0 && precipitationProbability > 0) return 'Trace';
  return `${(inHundredths(amount) / 100).toFixed(2)} in`;
}
export const isAnyRain = (weather: WeatherDetail) => {
  const text = formatRainAmount(weather);
  return text !== null && text !== '0.00 in';
};

/** The dry days to come, as far as they aren't over. Where an hour isn't known, nobody can tell. */
export const dryDays = (days: readonly WeatherHour[][], now: number) =>
  days.flatMap((hours) => {
    const [start, end] = [Math.max(hours[0]!.timestamp, now), hours.at(-1)!.timestamp + HOUR];
    const isDry = hours.every(({ weather }) => weather?.precipitationProbability === 0);
    return isDry && end > start ? [{ start, end }] : [];
  });
