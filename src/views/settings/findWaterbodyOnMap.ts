import { runInAction } from 'mobx';
import type { UIStore } from '@/stores/ui/UIStore';
import { Route } from '@/stores/ui/vocabulary';

/** Lets the user pick a waterbody on a map, or add one there. `onFound` hears of it before the map goes. */
export function findWaterbodyOnMap(uiStore: UIStore, onFound = () => leaveSettingsForMap(uiStore)) {
  const end = (isLakeChosen: boolean) => {
    if (isLakeChosen) onFound();
    uiStore.updateShowSelectLakeMap(false);
  };
  runInAction(() => {
    uiStore.onboardMapClosedCallback = end;
    uiStore.addLakeWizardCompleteCallback = () => end(true);
  });
  uiStore.updateShowSelectLakeMap(true);
}

/** The settings have nothing to show of a chosen lake, the map has. Other tabs stay. */
export function leaveSettingsForMap(uiStore: UIStore) {
  if (uiStore.activeTab === Route.Settings) uiStore.showLakeOnMap();
}
