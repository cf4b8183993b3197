import { observer } from 'mobx-react-lite';
import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from 'react';
import { useAnimatedReaction, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { useStores } from '@/stores/StoresContext';
import { useSharedStrips, type SharedStrips } from '@/views/timeline/sharedStrips';
import { timeAt } from '@/views/timeline/timeScale';
import { isAtNow } from './generationTimeline';
import { GenerationReleasesVM } from './GenerationReleasesVM';

interface TimelineContext {
  vm: GenerationReleasesVM;
  shared: SharedStrips;
  isNow: SharedValue<boolean>;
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
  const shared = useSharedStrips(vm.nowX);
  const isNow = useSharedValue(true);
  useEffect(() => vm.activate(shared), [vm, shared]);

  const { now, scale } = vm;
  useAnimatedReaction(
    () => timeAt(scale, shared.x.get()),
    (time) => isNow.set(isAtNow(time, now, isNow.get())),
    [now, scale],
  );
  const context = useMemo(() => ({ vm, shared, isNow }), [vm, shared, isNow]);
  return <TimelineContext value={context}>{children}</TimelineContext>;
});

export function useTimelineContext() {
  const context = useContext(TimelineContext);
  if (!context) throw new Error('useTimelineContext must be used within GenerationReleasesProvider');
  return context;
}
