import { makeAutoObservable } from 'mobx';
import { Haptics } from '@/platform/haptics';
import { TournamentSeries } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { pelionAnglerImages } from '@/theme/images/pelionAnglerImages';
import { anglers, imageNameOf, type Angler } from '../layers/anglers';

export interface AnglerRow {
  angler: Angler;
  isOnMap: boolean;
  /** Of one circuit, only the anglers with a marker can be put on the map. */
  isSupported: boolean;
  isPinned: boolean;
}

const nobody: ReadonlyMap<string, Angler> = new Map();

/** The anglers of the chosen circuit, and their places on the map. */
export class AnglersListVM {
  constructor(readonly stores: RootStore) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get series() {
    return this.stores.settingsStore.selectedTournamentSeries;
  }
  get anglers() {
    return this.series === null ? nobody : anglers[this.series];
  }

  private rowsOf(isPinned: boolean): AnglerRow[] {
    const { pinnedAnglerIds } = this.stores.settingsStore;
    const { anglersOnMap } = this.stores.uiStore;
    return [...this.anglers.values()]
      .filter(({ id }) => pinnedAnglerIds.includes(id) === isPinned)
      .sort((first, second) => first.lastName.localeCompare(second.lastName))
      .map((angler) => ({
        angler,
        isOnMap: anglersOnMap.some(({ anglerId }) => anglerId === angler.id),
        isSupported: this.series !== TournamentSeries.Pelion || imageNameOf(angler) in pelionAnglerImages.anglerMarkers,
        isPinned,
      }));
  }
  get pinnedRows() {
    return this.rowsOf(true);
  }
  get rows() {
    return this.rowsOf(false);
  }

  /** Puts an angler where the user last held the map, or moves them there. */
  addAnglerToMap({ angler: { id }, isSupported }: AnglerRow) {
    const { settingsStore, uiStore } = this.stores;
    const { longPressLocation: position } = uiStore;
    if (!isSupported || !position) return;
    this.putOnMap([...this.othersOnMap(id), { anglerId: id, position }]);
    settingsStore.showAnglerLocations = true;
  }
  deleteAngler(id: string) {
    this.putOnMap(this.othersOnMap(id));
  }
  removeAllAnglers() {
    this.putOnMap([]);
  }
  private othersOnMap(id: string) {
    return this.stores.uiStore.anglersOnMap.filter(({ anglerId }) => anglerId !== id);
  }
  private putOnMap(placed: RootStore['uiStore']['anglersOnMap']) {
    this.stores.uiStore.anglersOnMap = placed;
    this.stores.uiStore.activeMapSubPanel = null;
  }

  pinAngler(id: string) {
    const { settingsStore } = this.stores;
    const pinned = settingsStore.pinnedAnglerIds;
    Haptics.triggerMedium();
    settingsStore.pinnedAnglerIds = pinned.includes(id) ? pinned.filter((each) => each !== id) : [...pinned, id];
  }
}
