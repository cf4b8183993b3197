import { lerp, remap } from '@/helpers/numbers';
import type { WeatherDay } from '@/lakes/weather';
import type { TimeScale } from '@/views/timeline/timeScale';

// The wind on the map's timeline. All lengths are in points.

/** The width of a slot of the wind; its bar leaves the last point free. */
const BAR_SLOT = 5;
const ARROW_SLOT = 30;
export const MAX_BAR_HEIGHT = 40;
const MAX_BAR_SPEED = 30;

const hoursOf = (days: readonly WeatherDay[]) =>
  days.flatMap(({ hourlyBlocks }) => hourlyBlocks.map(({ weather }) => weather));

export interface WindBar {
  x: number;
  height: number;
  gustHeight: number;
  isPast: boolean;
}

/** From calm to 30 mph; stronger wind stays at the top. */
const getWindBarHeight = (speed: number) => remap(speed, 0, MAX_BAR_SPEED, 0, MAX_BAR_HEIGHT);

/** One bar for each slot, or null where the wind isn't known. The hours are spread evenly over the whole timeline. */
export function windBars({ min, max, width }: TimeScale, days: readonly WeatherDay[], now: number) {
  const hours = hoursOf(days);
  if (!hours.length) return [];
  const count = width / BAR_SLOT;
  const last = hours.length - 1;
  return Array.from({ length: count }, (_, slot): WindBar | null => {
    const from = (slot / count) * last;
    const to = ((slot + 1) / count) * last;
    const [first, end] = [Math.floor(from), Math.ceil(to)];
    let [weights, speeds, gusts] = [0, 0, 0];
    for (let index = first; index <= end; index++) {
      const weather = hours[index];
      if (!weather) continue;
      const weight = index === first ? 1 - (from - first) : index === end ? 1 - (end - to) : 1;
      weights += weight;
      speeds += weight * (weather.windSpeed || 0);
      gusts += weight * (weather.windGust || 0);
    }
    if (weights < 1e-9) return null;
    return {
      x: slot * BAR_SLOT,
      height: Math.max(1, getWindBarHeight(speeds / weights)),
      gustHeight: Math.max(1, getWindBarHeight(gusts / weights)),
      isPast: lerp(min, max, slot / count) < now,
    };
  });
}

/** The bar under the line. */
export function selectedBar(bars: readonly (WindBar | null)[], x: number) {
  'worklet';
  return bars[Math.min(Math.floor(x / BAR_SLOT), bars.length - 1)] ?? null;
}

export interface WindArrow {
  x: number;
  /** In degrees, clockwise from a picture that points up. */
  rotation: number;
  isPast: boolean;
}

/** Where the wind blows to. */
export function windArrows({ min, max, width }: TimeScale, days: readonly WeatherDay[], now: number) {
  const hours = hoursOf(days);
  const count = width / ARROW_SLOT;
  const arrows: WindArrow[] = [];
  for (let slot = 0; slot < count; slot++) {
    const middle = (slot + 0.5) / count;
    const weather = hours[Math.floor(middle * (hours.length - 1))];
    if (!weather) continue;
    const rotation = 180 + (weather.windDirectionDegrees || 0);
    arrows.push({ x: slot * ARROW_SLOT, rotation, isPast: lerp(min, max, middle) < now });
  }
  return arrows;
}
