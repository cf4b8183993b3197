import { DateTime } from 'luxon';
import { remap } from '@/helpers/numbers';
import { HOUR } from '@/helpers/time';
import { colorAt } from '@/views/charts/curves';
import type { HourMark, TimeScale } from '@/views/timeline/timeScale';

// What the tide chart shows. Hours count from the start of the tide map's run, levels are in feet. Whatever follows a
// finger is a worklet.

export const GRAPH_HEIGHT = 200;
/** Where the highest and the lowest level lie, as shares of the height from the top. */
const TOP = 0.15;
const BOTTOM = 0.7;

/** `tidePercent` runs from -1 at low water to 1 at high water, `colors` from the lowest tide to the highest. */
export function getTideColor(tidePercent: number, colors: readonly string[]) {
  'worklet';
  return colorAt({ colors, min: -0.95, max: 0.9 }, tidePercent);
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
  const labels: HourMark[] = [];
  for (let time = min + HOUR; time < max; time += HOUR) {
    const there = DateTime.fromMillis(time, { zone });
    if (there.hour % 3 !== 0) continue;
    const text = there.toFormat('h a');
    labels.push({ time, text: { '12 AM': 'MID', '12 PM': 'NOON' }[text] ?? text });
  }
  return labels;
}
