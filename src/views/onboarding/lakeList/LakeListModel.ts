import { makeAutoObservable, runInAction } from 'mobx';
import { Keyboard } from 'react-native';
import type { Lake } from '@/lakes/Lake';
import type { RootStore } from '@/stores/RootStore';
import { SelectedLakeSource } from '@/stores/ui/vocabulary';
import { Haptics } from '@/platform/haptics';
import { findWaterbodyOnMap, leaveSettingsForMap } from '@/views/settings/findWaterbodyOnMap';
import { LakeCatalogue } from './LakeCatalogue';
import { LakeListSectionType, type LakeListEntry } from './LakeListEntry';
import type { WaterbodySearch } from './useWaterbodySearch';

const pickOnMap: LakeListEntry = { section: LakeListSectionType.PickOnMap, isSectionStart: false };
const lakeNotFound: LakeListEntry = { section: LakeListSectionType.LakeNotFound, isSectionStart: true };

/** What the lake list shows, and what a choice in it does. */
export class LakeListModel {
  readonly catalogue: LakeCatalogue;
  /** The user pulled the list down. */
  isRefreshing = false;

  constructor(
    readonly stores: Pick<RootStore, 'uiStore' | 'mapStore'>,
    readonly search: WaterbodySearch,
    readonly onClose: () => void,
  ) {
    this.catalogue = new LakeCatalogue(stores);
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get rows(): LakeListEntry[] {
    const { search } = this;
    const choices = search.isSearching
      ? []
      : [pickOnMap, ...search.selectedLake, ...search.favorites, ...search.recentLakes];
    return [...choices, ...search.filteredLakes, lakeNotFound];
  }

  async refresh(): Promise<void> {
    this.isRefreshing = true;
    await this.catalogue.load(true);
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
    Keyboard.dismiss();
    findWaterbodyOnMap(this.stores.uiStore, this.finish);
  }

  private finish() {
    this.onClose();
    Keyboard.dismiss();
    leaveSettingsForMap(this.stores.uiStore);
  }
}
