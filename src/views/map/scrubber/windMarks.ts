import { lerp, remap } from '@/helpers/numbers';
import type { WeatherDay } from '@/lakes/weather';
import { windSlots } from '@/lakes/wind';
import type { WindBar } from '@/views/charts/WindBars';
import type { TimeScale } from '@/views/timeline/timeScale';

// The wind on the map's timeline. All lengths are in points.

/** The width of a slot of the wind; its bar leaves the last point free. */
const BAR_SLOT = 5;
const ARROW_SLOT = 30;
export const MAX_BAR_HEIGHT = 40;
const MAX_BAR_SPEED = 30;

const hoursOf = (days: readonly WeatherDay[]) =>
  days.flatMap(({ hourlyBlocks }) => hourlyBlocks.map(({ weather }) => weather));

/** From calm to 30 mph; stronger wind stays at the top. */
const getWindBarHeight = (speed: number) => remap(speed, 0, MAX_BAR_SPEED, 0, MAX_BAR_HEIGHT);

/** One bar for each slot, or null where the wind isn't known. */
export const windBars = ({ min, max, width }: TimeScale, days: readonly WeatherDay[], now: number) =>
  windSlots(hoursOf(days), width / BAR_SLOT).map(
    (wind, slot, { length }): WindBar | null =>
      wind && {
        x: slot * BAR_SLOT,
        height: Math.max(1, getWindBarHeight(wind.speed)),
        gustHeight: Math.max(1, getWindBarHeight(wind.gust)),
        isPast: lerp(min, max, slot / length) < now,
      },
  );

export interface WindArrow {
  x: number;
  /** In degrees, clockwise from north. */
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

/** The side of the square in which an arrow turns. */
export const ARROW_SIZE = 24;
/** Pointing north, around the middle of the square. */
const arrowOutline = [
  [0, -6.5],
  [5, 6],
  [0, 3.5],
  [-5, 6],
] as const;

export function arrowPath({ x, rotation }: WindArrow) {
  const [sin, cos] = [Math.sin((rotation * Math.PI) / 180), Math.cos((rotation * Math.PI) / 180)];
  const middle = ARROW_SIZE / 2;
  const corners = arrowOutline.map(([right, down]) => [
    (x + middle + right * cos - down * sin).toFixed(1),
    (middle + right * sin + down * cos).toFixed(1),
  ]);
  return `M${corners.join('L')}Z`;
}
