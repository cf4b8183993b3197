import { runInAction, when } from 'mobx';
import { hasLayer, mapLayers, MapType } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';

type Stores = Pick<RootStore, 'lakeStore' | 'mapStore' | 'uiStore'>;

/** Says that the selected lake lacks a layer, and lets the user ask for it. */
export function tellOfMissingLayer({ lakeStore, uiStore: { selectedLake } }: Stores, layer: MapType) {
  lakeStore.openFeatureUnavailablePanel(mapLayers[layer].title, {
    lakeId: selectedLake?.id,
    lakeName: selectedLake?.name,
    allowRequest: true,
  });
}

/** Shows a layer at once. If the lake turns out to lack it, the former one is back, and words say why. */
export function showLayer(stores: Stores, layer: MapType) {
  const { mapStore, uiStore } = stores;
  const { selectedMapLayer: former } = mapStore;
  runInAction(() => (mapStore.selectedMapLayer = layer));
  let lakeId: number | undefined;
  const isLakeLeft = () => {
    // A link that starts the app comes before there is a lake.
    lakeId ??= uiStore.selectedLake?.id;
    return uiStore.selectedLake?.id !== lakeId;
  };
  when(
    // The map may leave a missing layer by itself, in the same moment.
    () => uiStore.selectedLakeMaps !== null || mapStore.selectedMapLayer !== layer || isLakeLeft(),
    () => {
      if (isLakeLeft() || hasLayer(uiStore.selectedLakeMaps, layer) !== false) return;
      // The former one may have been picked while the maps loaded, too.
      const layerToShow = hasLayer(uiStore.selectedLakeMaps, former) ? former : MapType.WindEffects;
      runInAction(() => (mapStore.selectedMapLayer = layerToShow));
      // Words would replace what has been opened meanwhile. Another lake or layer may come before it closes.
      const isMissed = () => !isLakeLeft() && mapStore.selectedMapLayer === layerToShow;
      when(
        () => uiStore.activePanel === null || !isMissed(),
        () => {
          if (isMissed()) tellOfMissingLayer(stores, layer);
        },
      );
    },
  );
}
