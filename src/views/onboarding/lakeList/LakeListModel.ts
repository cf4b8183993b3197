import { makeAutoObservable, runInAction } from 'mobx';
import { Keyboard } from 'react-native';
import type { Lake } from '@/lakes/Lake';
import type { RootStore } from '@/stores/RootStore';
import { Route, SelectedLakeSource } from '@/stores/ui/vocabulary';
import { Haptics } from '@/theme/haptics';
import { LakeListSectionType, type LakeListEntry } from './LakeListEntry';
import type { WaterbodySearch } from './useWaterbodySearch';

const pickOnMap: LakeListEntry = { section: LakeListSectionType.PickOnMap, isSectionStart: false };
const lakeNotFound: LakeListEntry = { section: LakeListSectionType.LakeNotFound, isSectionStart: true };

/** What the lake list shows, and what a choice in it does. */
export class LakeListModel {
  isLoadingLakes = false;
  /** The user pulled the list down. */
  isRefreshing = false;

  constructor(
    readonly stores: Pick<RootStore, 'uiStore' | 'mapStore'>,
    readonly search: WaterbodySearch,
    readonly onClose: () => void,
  ) {
    makeAutoObservable(this, { stores: false, search: false, onClose: false }, { autoBind: true, deep: false });
  }

  get rows(): LakeListEntry[] {
    const { search } = this;
    const choices = search.isSearching
      ? []
      : [pickOnMap, ...search.selectedLake, ...search.favorites, ...search.recentLakes];
    return [...choices, ...search.filteredLakes, lakeNotFound];
  }

  get hasLakes() {
    return Boolean(this.stores.uiStore.lakes?.length);
  }

  /** Without an answer the lakes that the device knows stay. */
  async loadLakes(isForced: boolean): Promise<void> {
    const { uiStore, mapStore } = this.stores;
    this.isLoadingLakes = true;
    void mapStore.refreshBaseMaps();
    const lakes = await uiStore.lakeService.getLakes(isForced);
    runInAction(() => {
      this.isLoadingLakes = false;
      if (lakes?.length) uiStore.lakes = lakes;
    });
  }

  async refresh(): Promise<void> {
    this.isRefreshing = true;
    await this.loadLakes(true);
    runInAction(() => (this.isRefreshing = false));
  }

  chooseLake(lake: Lake) {
    const { uiStore, mapStore } = this.stores;
    const wasSelected = lake.id === uiStore.selectedLake?.id;
    uiStore.setSelectedLake(lake, false, true, SelectedLakeSource.LakeList);
    this.finish();
    Haptics.triggerMedium();
    // Another lake moves the map by itself.
    if (wasSelected && lake.bounds) mapStore.fitMapToBounds(lake.bounds);
  }

  /** Looks for the lake on a map. The list stays below, for a user who comes back without one. */
  goToMap() {
    const { uiStore } = this.stores;
    const hideMap = () => uiStore.updateShowSelectLakeMap(false);
    Keyboard.dismiss();
    uiStore.onboardMapClosedCallback = (isLakeChosen) => {
      if (isLakeChosen) this.finish();
      hideMap();
    };
    uiStore.addLakeWizardCompleteCallback = () => {
      this.finish();
      hideMap();
    };
    uiStore.updateShowSelectLakeMap(true);
  }

  /** A lake is chosen. The settings have nothing to show of it, the map has. */
  private finish() {
    const { uiStore } = this.stores;
    this.onClose();
    Keyboard.dismiss();
    if (uiStore.activeTab !== Route.Settings) return;
    uiStore.tabNavigation?.navigate(Route.Map, {
      targetBounds: uiStore.mapRouteTargetBounds ?? uiStore.selectedLake?.bounds ?? undefined,
      timestamp: Date.now(),
    });
  }
}
