import { runInAction } from 'mobx';
import type { UIStore } from '@/stores/ui/UIStore';
import { Route } from '@/stores/ui/vocabulary';

/** Lets the user pick a waterbody on a map, and shows it on the Map tab unless the user has left the settings. */
export function findWaterbodyOnMap(uiStore: UIStore) {
  const hideMap = () => uiStore.updateShowSelectLakeMap(false);
  const showWaterbody = () => {
    if (uiStore.activeTab !== Route.Settings) return;
    uiStore.tabNavigation?.navigate(Route.Map, {
      targetBounds: uiStore.mapRouteTargetBounds ?? uiStore.selectedLake?.bounds ?? undefined,
      timestamp: Date.now(),
    });
  };
  runInAction(() => {
    uiStore.onboardMapClosedCallback = (isLakeChosen) => {
      if (isLakeChosen) showWaterbody();
      hideMap();
    };
    uiStore.addLakeWizardCompleteCallback = () => {
      showWaterbody();
      hideMap();
    };
  });
  uiStore.updateShowSelectLakeMap(true);
}
