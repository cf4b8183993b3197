import simplify from 'simplify-js';
import { remap, withSign } from '@/helpers/numbers';

export interface Sparkline {
  /** Points in a square of 100 by 100, from the oldest to the newest; the highest value lies at the top. */
  lineString: string;
  /** From the first to the last reading, to two decimals. */
  weekDelta: number;
  /** None when nothing has changed. */
  weekDeltaString: string | null;
}

/** So near to each other, two values are the same. */
const FLAT_RANGE = 0.0001;
const FLAT_DELTA = 0.01;

/** Draws readings, the newest first. `x` is a time. None when all are of the same moment. */
export function mapLinePoints(points: readonly { x: number; y: number }[]): Sparkline | null {
  const xs = points.map(({ x }) => x);
  const ys = points.map(({ y }) => y);
  const [minX, maxX, minY, maxY] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  if (maxX - minX < FLAT_RANGE) return null;
  const isFlat = maxY - minY < FLAT_RANGE;
  const line = points.map(({ x, y }) => ({
    x: remap(x, minX, maxX, 0, 100),
    y: isFlat ? 50 : remap(y, minY, maxY, 100, 0),
  }));
  const weekDelta = Math.round((ys[0]! - ys.at(-1)!) * 100) / 100;
  return {
    lineString: simplify(line, 1, true)
      .map(({ x, y }) => `${x},${y}`)
      .join(' '),
    weekDelta,
    weekDeltaString: Math.abs(weekDelta) < FLAT_DELTA ? null : withSign(weekDelta),
  };
}
