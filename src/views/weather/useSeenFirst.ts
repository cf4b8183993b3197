import { useDeferredValue, useState } from 'react';
import { untracked } from 'mobx';
import { xOf } from '@/views/timeline/timeScale';
import { useWeather } from './WeatherTimeline';

/**
 * A chart is some screens wide. When it opens, what can be seen of it is drawn at once, and the rest a moment later.
 * `timeOf` tells where the middle of an item stands, `width` how wide an item is.
 */
export function useSeenFirst<Item>(
  items: readonly Item[],
  timeOf: (item: Item) => number,
  width: number,
): readonly Item[] {
  const { vm } = useWeather();
  const [seen] = useState(() =>
    untracked(() => {
      const sight = (vm.plotWidth + width) / 2;
      return items.filter((item) => Math.abs(xOf(vm.scale, timeOf(item)) - vm.settledX) < sight);
    }),
  );
  return useDeferredValue(items, seen);
}
