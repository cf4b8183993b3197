import { runInAction } from 'mobx';
import type { Bounds } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import type { MapType } from '@/stores/mapVocabulary';
import type { TabNavigation } from '@/stores/NavigationStore';
import type { RootStore } from '@/stores/RootStore';
import { Route } from '@/stores/ui/vocabulary';

interface StartOnMap {
  mapType: MapType;
  targetBounds?: Bounds;
}

export async function openStartTab({ mapStore }: Pick<RootStore, 'mapStore'>, navigation: TabNavigation) {
  try {
    const record = await keyValue.get(StorageKey.startOnMapTab);
    if (!record) return;
    const { mapType, targetBounds } = JSON.parse(record) as StartOnMap;
    await keyValue.remove([StorageKey.startOnMapTab]);
    runInAction(() => (mapStore.selectedMapLayer = mapType));
    navigation.navigate(Route.Map, targetBounds && { targetBounds, timestamp: Date.now() });
  } catch (error) {
    console.error('[TabView] Failed to check startOnMapTab flag:', error);
  }
}
