import { useDeferredValue, useState } from 'react';
import { untracked } from 'mobx';
import { xOf } from '@/views/timeline/timeScale';
import { useWeather } from './WeatherTimeline';

/**
 * A chart is some screens wide. When it opens, what can be seen of it is drawn at once, and the rest a moment later.
 * `timeOf` tells where an item stands.
 */
export function useSeenFirst<Item>(items: readonly Item[], timeOf: (item: Item) => number): readonly Item[] {
  const { vm } = useWeather();
  const [seen] = useState(() =>
    untracked(() => items.filter((item) => Math.abs(xOf(vm.scale, timeOf(item)) - vm.settledX) < vm.plotWidth)),
  );
  return useDeferredValue(items, seen);
}
