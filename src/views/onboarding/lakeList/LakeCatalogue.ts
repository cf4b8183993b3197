import { makeAutoObservable, runInAction } from 'mobx';
import type { RootStore } from '@/stores/RootStore';

/** Keeps the catalogue fresh for a list that shows it. */
export class LakeCatalogue {
  isLoading = false;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'mapStore'>) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get hasLakes() {
    return Boolean(this.stores.uiStore.lakes?.length);
  }

  /** Without an answer the lakes that the device knows stay. */
  async load(isForced: boolean): Promise<void> {
    const { uiStore, mapStore } = this.stores;
    this.isLoading = true;
    void mapStore.refreshBaseMaps();
    const lakes = await uiStore.lakeService.getLakes(isForced);
    runInAction(() => {
      this.isLoading = false;
      if (lakes?.length) uiStore.lakes = lakes;
    });
  }
}
