import { runInAction } from 'mobx';
import type { Bounds } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import type { MapType } from '@/stores/mapLayers';
import type { TabNavigation } from '@/stores/NavigationStore';
import type { RootStore } from '@/stores/RootStore';
import { Route } from '@/stores/ui/vocabulary';

interface StartOnMap {
  mapType: MapType;
  targetBounds?: Bounds;
}

export async function openStartTab(
  { mapStore, uiStore }: Pick<RootStore, 'mapStore' | 'uiStore'>,
  navigation: TabNavigation,
) {
  try {
    const record = await keyValue.get(StorageKey.startOnMapTab);
    if (!record) return;
    const { mapType, targetBounds } = JSON.parse(record) as StartOnMap;
    await keyValue.remove([StorageKey.startOnMapTab]);
    runInAction(() => (mapStore.selectedMapLayer = mapType));
    if (targetBounds) uiStore.frame(targetBounds);
    navigation.navigate(Route.Map);
  } catch (error) {
    console.error('[TabView] Failed to check startOnMapTab flag:', error);
  }
}
