import { remap } from '@/helpers/numbers';
import type { ValueAxis } from '../WeatherChart';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';

// Charts of percentages. Lengths are in points from the top of the plot.

/** What is less than this is lifted off the floor, where nobody would see it. */
const LIFT_LIMIT = 5;
const MIN_SHOWN = 1.5;

export const shownPercent = (percent: number) =>
  percent <= 0 || percent >= LIFT_LIMIT ? percent : remap(percent, 1, LIFT_LIMIT, MIN_SHOWN, LIFT_LIMIT);

export const yOfPercent = (percent: number) => remap(percent, 0, 100, GRAPH_HEIGHT, 0);

export const percentAxis: ValueAxis = {
  unit: '%',
  marks: [0, 20, 40, 60, 80, 100].map((percent) => ({ at: yOfPercent(percent), text: `${percent}` })),
};
