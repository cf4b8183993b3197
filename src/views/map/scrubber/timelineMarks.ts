import { DateTime } from 'luxon';
import type { Location } from '@/lakes/Lake';
import { sunTimes } from '@/lakes/SolarEvent';
import type { WeatherDay } from '@/lakes/weather';
import { clamp, lerp, remap } from '@/helpers/numbers';
import { DAY, DAYS, getScrollOffsetFromTimestamp, type Timeline } from './timeline';

// What the timeline shows, from the start of its content. All lengths are in points.

/** The width of a slot of the wind; its bar leaves the last point free. */
const BAR_SLOT = 5;
const ARROW_SLOT = 30;
export const MAX_BAR_HEIGHT = 40;
const MAX_BAR_SPEED = 30;

export interface DayBlock {
  startX: number;
  endX: number;
  dawnX: number;
  duskX: number;
  date: string;
  weekday: string;
}

/** `relativeNames`: the days around the reference day go by "Yesterday", "Today" and "Tomorrow". */
export function getWeekdayText(day: DateTime, referenceDay: DateTime, relativeNames: boolean) {
  const distance = Math.floor(day.startOf('day').diff(referenceDay.startOf('day'), 'days').days);
  const name = relativeNames ? ['Yesterday', 'Today', 'Tomorrow'][distance + 1] : undefined;
  return name ?? day.toFormat('cccc');
}

export function dayBlocks(timeline: Timeline, location: Location, relativeNames: boolean): DayBlock[] {
  const { min, referenceDay, zone, daySize } = timeline;
  const reference = DateTime.fromMillis(referenceDay, { zone });
  return Array.from({ length: DAYS }, (_, index) => {
    const start = min + index * DAY;
    const day = DateTime.fromMillis(start, { zone });
    // At noon the sun's day and the calendar's are the same.
    const { dawn, dusk } = sunTimes(location, start + DAY / 2);
    const startX = index * daySize;
    return {
      startX,
      endX: startX + daySize,
      dawnX: getScrollOffsetFromTimestamp(timeline, dawn),
      duskX: getScrollOffsetFromTimestamp(timeline, dusk),
      date: day.toFormat('MMM d'),
      weekday: getWeekdayText(day, reference, relativeNames),
    };
  });
}

export interface NightBlock {
  start: number;
  width: number;
  isSunsetToMidnight: boolean;
}

/** Every night is two blocks, which meet at midnight. */
export const nightBlocks = (days: readonly DayBlock[]): NightBlock[] =>
  days
    .flatMap(({ startX, dawnX, duskX, endX }) => [
      { start: startX, width: dawnX - startX, isSunsetToMidnight: false },
      { start: duskX, width: endX - duskX, isSunsetToMidnight: true },
    ])
    // Far north there are days without dawn or dusk.
    .filter(({ width }) => width > 0);

/** Night falls within an hour from dusk on, and lifts within the hour before dawn. */
export function nightGradient({ width, isSunsetToMidnight }: NightBlock, daySize: number, night: string, dusk: string) {
  const twilight = clamp(daySize / 24 / width, 0, 1) * 100;
  return `linear-gradient(${isSunsetToMidnight ? 90 : 270}deg, ${dusk} 0%, ${night} ${twilight}%, ${night} 100%)`;
}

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
export function windBars({ min, max, contentWidth }: Timeline, days: readonly WeatherDay[], now: number) {
  const hours = hoursOf(days);
  if (!hours.length) return [];
  const count = contentWidth / BAR_SLOT;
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
export function windArrows({ min, max, contentWidth }: Timeline, days: readonly WeatherDay[], now: number) {
  const hours = hoursOf(days);
  const count = contentWidth / ARROW_SLOT;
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
