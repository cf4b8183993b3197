import { reaction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { writeJson } from '@/platform/stored';
import type { Lake } from '@/lakes/Lake';
import { isUserLake } from '@/lakes/UserLake';
import { AppMetricTypeCode } from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { DEFAULT_LAKE_ID, SelectedLakeSource } from './vocabulary';

/** The lake that the whole app works on, and how it changes. */
export const lakeSelectionMembers = membersOf<UIStore>()({
  /**
   * The one door to another lake. `isRestore`: the app chooses, not the user. Without `moveMap` the map stays where it
   * is; unless told otherwise it goes to the lake.
   */
  setSelectedLake(lake: Lake, isRestore: boolean, moveMap = true, source: SelectedLakeSource | null = null): void {
    if (!isRestore || lake.id !== this.defaultLake?.id) this.setHasUserSelectedAnyLake();
    if (!isRestore && source === SelectedLakeSource.Onboarding) this.recordOnboardingLake(lake);
    if (lake.id === this.selectedLake?.id) return;

    this.selectedLake = lake;
    this.clearConditions();
    this.mapStore.isCamera3D = false;
    if (!isRestore) {
      this.addAppMetric(AppMetricTypeCode.SelectLake, { source });
      this.saveSelectedLakeToStorage(lake);
      this.addRecentLake(lake.id);
    }
    this.setMapBounds(lake, moveMap);
  },

  /** Where new users start. */
  get defaultLake(): Lake | null {
    return this.lakes?.find(({ id }) => id === DEFAULT_LAKE_ID) ?? this.lakes?.[0] ?? null;
  },
  setSelectedLakeToDefault(): void {
    if (this.defaultLake) this.setSelectedLake(this.defaultLake, true);
  },

  saveSelectedLakeToStorage(lake: Lake): void {
    void writeJson(StorageKey.selectedLake, lake);
  },

  /** The start-up, the analytics and the messages all want to know where the user began. */
  recordOnboardingLake(lake: Lake): void {
    const properties = {
      onboard_lake_id: lake.id,
      onboard_lake_name: lake.name,
      onboard_lake_state: lake.state,
      onboard_lake_type: lake.lakeType,
      onboard_lake_has_section_of_lake_map: lake.hasSectionOfLakeMap,
      onboard_lake_has_turbidity_map: lake.hasTurbidityMap,
    };
    analytics.identify({ set: properties });
    this.userPropertiesService
      .setProperties(properties)
      .catch((error: unknown) => console.warn('[UIStore] Failed to persist onboarding lake properties', error));
    void this.customerIOService.updateProfileAttributes(properties);
  },

  get userLakes(): Lake[] {
    return this.userLakeStore.userLakes;
  },
  get isSelectedLakeUserLake(): boolean {
    return this.userLakes.some(({ id }) => id === this.selectedLake?.id);
  },

  async deleteUserLake(lake: Lake): Promise<void> {
    await this.userLakeStore.deleteUserLake(lake.id);
  },
  /** The user's own lake was deleted, here or on another device, or belongs to who was signed in before. */
  get isSelectedLakeGone(): boolean {
    const { selectedLake, accountStore, userLakeStore } = this;
    const isKnown = accountStore.isLoaded && userLakeStore.localUserLakes !== null;
    return isKnown && !!selectedLake && isUserLake(selectedLake) && !this.isSelectedLakeUserLake;
  },
  /** The user's lake on the water of another one: the account may have it under an id of its own. */
  findOnSameWater({ polygonIds }: Lake): Lake | undefined {
    return this.userLakes.find((lake) => polygonIds?.[0] && lake.polygonIds?.[0] === polygonIds[0]);
  },
  /** Such a lake can't stay selected: one on the same water takes its place, a favourite, or else the default. */
  leaveLostLakes(): void {
    reaction(
      () => this.isSelectedLakeGone && this.lakes !== null,
      (isGone) => {
        if (isGone) this.replaceSelectedLake();
      },
    );
  },
  /** What is found out about the user's own lake counts for the selected one, too. */
  renewSelectedUserLake(): void {
    reaction(
      () => this.userLakes.find(({ id }) => id === this.selectedLake?.id),
      (lake) => {
        if (!lake || !this.selectedLake || lake.isEqual(this.selectedLake)) return;
        this.selectedLake = lake;
        this.saveSelectedLakeToStorage(lake);
      },
    );
  },
  replaceSelectedLake(): void {
    const lake = (this.selectedLake && this.findOnSameWater(this.selectedLake)) ?? this.favoriteLakes[0];
    if (lake) {
      this.setSelectedLake(lake, false, true, SelectedLakeSource.LakeList);
      return;
    }
    this.setSelectedLakeToDefault();
    keyValue.remove([StorageKey.selectedLake]).catch(() => undefined);
  },
});
