import { clamp } from '@/helpers/numbers';

export interface Size {
  width: number;
  height: number;
}

/** A picture's zoom factor and its distance from the middle of the screen. */
export interface Place {
  scale: number;
  x: number;
  y: number;
}

const MAX_SCALE = 5;
const CLOSING_DISTANCE = 100;

/** Where a picture comes to rest that was let go: neither smaller than the screen nor away from its edges. */
export function restingPlace({ scale, x, y }: Place, screen: Size): Place {
  'worklet';
  const settled = clamp(scale, 1, MAX_SCALE);
  const within = (offset: number, length: number) => {
    const limit = (length * (settled - 1)) / 2;
    return clamp(offset, -limit, limit);
  };
  return { scale: settled, x: within(x, screen.width), y: within(y, screen.height) };
}

/** How much of the background is left when an unzoomed picture was dragged up or down by `distance`. */
export function backgroundOpacity(distance: number) {
  'worklet';
  return 1 - Math.abs(distance) / 400;
}

export function closesViewer(distance: number) {
  'worklet';
  return Math.abs(distance) > CLOSING_DISTANCE;
}
