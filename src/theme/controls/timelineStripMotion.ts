import type { ReactNode } from 'react';
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import type { ValueOf } from '@/types';
import { easeOut } from './easeOut';

export const StripPhase = {
  /** Nobody moves the strip; only `moveStrip` does. */
  Rest: 0,
  /** The user holds it, or turns a wheel. */
  Drag: 1,
  /** It runs on after the user let go. */
  Glide: 2,
} as const;
export type StripPhase = ValueOf<typeof StripPhase>;

/** What stands under the fixed line: a distance from the start of the content, in points. Animations may follow it. */
export interface StripPosition {
  x: SharedValue<number>;
  phase: SharedValue<StripPhase>;
}

export interface TimelineStripProps extends Pick<ViewProps, 'aria-label' | 'aria-valuetext'> {
  position: StripPosition;
  contentWidth: number;
  /** From the left edge of the strip to its fixed line. */
  bookend: number;
  /** The width of what an arrow key passes over; the Page keys pass over a day. */
  hourWidth: number;
  /** Where the content stands, in percent, for those who can't see it. */
  'aria-valuenow': number;
  enabled?: boolean;
  /** The share of its speed that a strip let go keeps each millisecond. */
  deceleration?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
  /** The user takes hold of the resting strip. */
  onBegin?: () => void;
  /** The strip has come to rest, once for each `onBegin`. */
  onRest?: (x: number) => void;
}

/** Unless a strip says otherwise. */
export const DECELERATION = 0.99;

export function useStripPosition(start: number): StripPosition {
  const x = useSharedValue(start);
  const phase = useSharedValue<StripPhase>(StripPhase.Rest);
  return { x, phase };
}

/** Moves a strip, even out of the user's hand. No event tells of it. */
export function moveStrip({ x, phase }: StripPosition, to: number, isAnimated = false) {
  phase.set(StripPhase.Rest);
  x.set(isAnimated ? withTiming(to, { duration: 280, easing: easeOut }) : to);
}

/** How long a move counts for the speed of the hand, in milliseconds. */
const MEMORY = 50;

/**
 * The speed of a hand after its next move, so many milliseconds after the last one. In points per second. A hand that
 * pauses before it lets go loses its speed.
 */
export const speedAfter = (speed: number, shift: number, elapsed: number) =>
  speed * Math.exp(-elapsed / MEMORY) + (shift / MEMORY) * 1000;

/** A notch of a mouse's wheel counts 100 points, which would pass over half a day on the map. */
const GENTLE = 1 / 5;

/** How far a turn of the wheel moves a strip; 0 leaves the turn to the page, if that scrolls. */
export function wheelShift(
  { deltaX, deltaY, shiftKey }: Pick<WheelEvent, 'deltaX' | 'deltaY' | 'shiftKey'>,
  doesPageScroll: boolean,
) {
  if (Math.abs(deltaX) > Math.abs(deltaY)) return deltaX;
  if (shiftKey) return deltaY;
  return doesPageScroll ? 0 : deltaY * GENTLE;
}

const hoursByKey: Record<string, number> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
  PageDown: -24,
  PageUp: 24,
  Home: -Infinity,
  End: Infinity,
};

/** How many hours a key passes over; 0 for keys that mean nothing to a strip. */
export const keyHours = (key: string) => hoursByKey[key] ?? 0;
