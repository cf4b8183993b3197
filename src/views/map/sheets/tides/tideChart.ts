import { DateTime } from 'luxon';
import { clamp, invlerp, lerp, remap, saturate } from '@/helpers/numbers';
import type { SelectedTideForecast } from '@/stores/ui/records';
import { interpolateColors } from '@/theme/colors';
import { HOUR, type HourMark, type TimeScale } from '@/views/timeline/timeScale';

// What the tide chart shows. Hours count from the start of the tide map's run, levels are in feet. Whatever follows a
// finger is a worklet.

export const GRAPH_HEIGHT = 200;
/** Where the highest and the lowest level lie, as shares of the height from the top. */
const TOP = 0.15;
const BOTTOM = 0.7;

/** `tidePercent` runs from -1 at low water to 1 at high water, `colors` from the lowest tide to the highest. */
export function getTideColor(tidePercent: number, colors: readonly string[]) {
  'worklet';
  const place = remap(tidePercent, -0.95, 0.9, 0, colors.length - 1);
  const index = Math.floor(place);
  return interpolateColors(colors[index]!, colors[Math.min(index + 1, colors.length - 1)]!, place - index);
}

/** The level at an hour, between two samples or at the nearest end. */
export function getValueForTime(hour: number, forecast: SelectedTideForecast['forecast']) {
  'worklet';
  const next = forecast.findIndex((sample) => sample.hour >= hour);
  if (next < 0) return forecast.at(-1)!.value;
  const index = clamp(next, 1, forecast.length - 1);
  const [before, after] = [forecast[index - 1]!, forecast[index]!];
  return lerp(before.value, after.value, saturate(invlerp(before.hour, after.hour, hour)));
}

export function getHeightPercentForValue(value: number, minValue: number, maxValue: number) {
  'worklet';
  return remap(value, maxValue, minValue, TOP, BOTTOM);
}

/** "2.0", "-0.1", but "0". */
export function waterHeightString(value: number) {
  'worklet';
  const tenths = Math.round(value * 10);
  return tenths === 0 ? '0' : (tenths / 10).toFixed(1);
}

/** Every third hour of the clock between the ends. */
export function timeLabels({ min, max, zone }: TimeScale): HourMark[] {
  const start = DateTime.fromMillis(min, { zone });
  const labels: HourMark[] = [];
  for (let time = min + (3 - (start.hour % 3)) * HOUR; time < max; time += 3 * HOUR) {
    const text = DateTime.fromMillis(time, { zone }).toFormat('h a');
    labels.push({ time, text: { '12 AM': 'MID', '12 PM': 'NOON' }[text] ?? text });
  }
  return labels;
}
