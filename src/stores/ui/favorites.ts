import { reaction } from 'mobx';
import type { Lake } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { LegacyKey } from '@/platform/StorageKey';
import { AppMetricTypeCode } from '@/services/metrics';
import { arraysEqual, FAVORITES } from '@/services/userProperties/lists';
import { membersOf } from './members';
import type { UIStore } from './UIStore';

const isMigrated = '1';

/** The lake ids of a stored list, in order; anything else reads as none. */
const lakeIdsOf = (list: unknown): number[] =>
  [...new Set((Array.isArray(list) ? list : []).map(Number).filter(Number.isFinite))].sort((a, b) => a - b);

/** The favourite lakes follow the user from device to device. */
export const favoriteMembers = membersOf<UIStore>()({
  get storedFavoriteLakeIds(): number[] {
    return (this.userPropertiesService.getCachedValue(FAVORITES) as number[] | null) ?? [];
  },
  /** A lake that was added while signed out keeps its star when the account has that water already. */
  get favoriteLakeIds(): number[] {
    return [...new Set(this.storedFavoriteLakeIds.map((id) => this.userLakeStore.successorOf(id)))];
  },
  get favoriteLakes(): Lake[] {
    return this.combinedLakes.filter(({ id }) => this.favoriteLakeIds.includes(id));
  },

  async addFavoriteLake(lakeId: number): Promise<void> {
    await this.setIsFavoriteLake(lakeId, true);
    const lake = this.lakes?.find(({ id }) => id === lakeId);
    this.addAppMetric(AppMetricTypeCode.FavoriteLake, { lakeId }, lake);
  },
  async removeFavoriteLake(lakeId: number): Promise<void> {
    await this.setIsFavoriteLake(lakeId, false);
  },

  async setIsFavoriteLake(lakeId: number, isFavorite: boolean): Promise<void> {
    const service = this.userPropertiesService;
    // Once the properties are loaded, a change shows in them at once. So however long the web service takes, the next
    // toggle starts from this one's list.
    await service.getPendingOperationsCount();
    const others = this.favoriteLakeIds.filter((id) => id !== lakeId);
    try {
      await service.setProperty(FAVORITES, isFavorite ? [...others, lakeId] : others);
    } catch (error) {
      this.showPassingNotice("Your favorites couldn't be changed. Please try again.");
      throw error;
    }
    keyValue.remove([LegacyKey.favoriteLakeIds]).catch(() => undefined);
  },

  /** Other devices know such a lake only by the account's id. */
  followJoinedLakes(): void {
    reaction(
      () => this.userLakes,
      // The star shows all the same, and each start tries again.
      () => void this.storeJoinedFavorites().catch(() => undefined),
    );
  },
  async storeJoinedFavorites(): Promise<void> {
    const service = this.userPropertiesService;
    await service.getPendingOperationsCount();
    const { favoriteLakeIds } = this;
    if (arraysEqual(favoriteLakeIds, this.storedFavoriteLakeIds)) return;
    await service.setProperty(FAVORITES, favoriteLakeIds);
  },

  /** Older versions kept the favourites on the device. Until they have joined the others, each start tries again. */
  async initFavoriteLakes(): Promise<void> {
    const service = this.userPropertiesService;
    try {
      const [flag, legacy] = await keyValue.getMany([LegacyKey.favoritesMigrated, LegacyKey.favoriteLakeIds]);
      const remote = lakeIdsOf(await service.getProperty(FAVORITES));
      if (flag === isMigrated) return;
      const merged = lakeIdsOf([...remote, ...lakeIdsOf(JSON.parse(legacy ?? '[]'))]);
      if (merged.length > remote.length) await service.setProperty(FAVORITES, merged);
      if (legacy !== null) await keyValue.remove([LegacyKey.favoriteLakeIds]);
      await keyValue.set(LegacyKey.favoritesMigrated, isMigrated);
    } catch (error) {
      console.warn('[UIStore::initFavoriteLakes]', error);
    }
  },
});
