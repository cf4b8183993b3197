import { useEffect, useMemo } from 'react';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';
import { moveStrip, StripPhase, type StripPosition } from '@/theme/controls/timelineStripMotion';

/** Strips that stand under one line and move together. */
export interface SharedStrips {
  /** What stands under the line. */
  x: SharedValue<number>;
  strips: Set<StripPosition>;
  /** Whether one is in the user's hand, or still glides. */
  isMoving(): boolean;
  moveTo(x: number, isAnimated?: boolean): void;
}

export function useSharedStrips(start: number): SharedStrips {
  const x = useSharedValue(start);
  return useMemo(() => {
    const strips = new Set<StripPosition>();
    const moveTo = (to: number, isAnimated = false) => strips.forEach((strip) => moveStrip(strip, to, isAnimated));
    const isMoving = () => [...strips].some(({ phase }) => phase.get() !== StripPhase.Rest);
    return { x, strips, isMoving, moveTo };
  }, [x]);
}

/** A strip that follows the others until somebody takes hold of it. */
export function useSharedStrip({ x, strips }: SharedStrips) {
  const phase = useSharedValue<StripPhase>(StripPhase.Rest);
  const position = useMemo(() => ({ x, phase }), [x, phase]);
  useEffect(() => {
    strips.add(position);
    return () => void strips.delete(position);
  }, [strips, position]);

  /** Another strip may still glide. */
  const takeOver = () =>
    strips.forEach((other) => {
      if (other !== position) other.phase.set(StripPhase.Rest);
    });
  return { position, takeOver };
}
