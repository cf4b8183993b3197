import { observer } from 'mobx-react-lite';
import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from 'react';
import { useAnimatedReaction, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { useStores } from '@/stores/StoresContext';
import { moveStrip, StripPhase, type StripPosition } from '@/theme/controls/timelineStripMotion';
import { isAtNow, timeAt } from './generationTimeline';
import { GenerationReleasesVM } from './GenerationReleasesVM';

interface TimelineContext {
  vm: GenerationReleasesVM;
  /** What stands under the line, in every timeline. */
  x: SharedValue<number>;
  isNow: SharedValue<boolean>;
  strips: Set<StripPosition>;
  moveTo(x: number, isAnimated?: boolean): void;
}
const TimelineContext = createContext<TimelineContext | null>(null);

/** Holds together the timelines inside: whoever drags one moves them all. */
export const GenerationReleasesProvider = observer(function GenerationReleasesProvider({
  children,
}: {
  children: ReactNode;
}) {
  const stores = useStores();
  const [vm] = useState(() => new GenerationReleasesVM(stores));
  const x = useSharedValue(vm.nowX);
  const isNow = useSharedValue(true);
  const context = useMemo(() => {
    const strips = new Set<StripPosition>();
    const moveTo = (to: number, isAnimated = false) => strips.forEach((strip) => moveStrip(strip, to, isAnimated));
    return { vm, x, isNow, strips, moveTo };
  }, [vm, x, isNow]);
  useEffect(() => vm.activate(context.moveTo), [vm, context]);

  const { now, timeline } = vm;
  useAnimatedReaction(
    () => timeAt(timeline, x.get()),
    (time) => isNow.set(isAtNow(time, now, isNow.get())),
    [now, timeline],
  );
  return <TimelineContext value={context}>{children}</TimelineContext>;
});

export function useTimelineContext() {
  const context = useContext(TimelineContext);
  if (!context) throw new Error('useTimelineContext must be used within GenerationReleasesProvider');
  return context;
}

/** A strip that follows the others until somebody takes hold of it. */
export function useSharedStrip() {
  const { x, strips } = useTimelineContext();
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
