import { runInAction } from 'mobx';
import type { Lake } from '@/lakes/Lake';
import { buildLookupTable, restoreLake } from '@/lakes/LakeService';
import { StorageKey } from '@/platform/StorageKey';
import { readJson } from '@/platform/stored';
import type { LngLat } from '@/platform/mapView/types';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { getApproximateDistanceSquared, MAX_RECENT_LAKES_SHOWN } from './vocabulary';

/** One more than is shown, for the selected lake is among them. */
const MAX_RECENT_LAKES = MAX_RECENT_LAKES_SHOWN + 1;

/** The catalogue of lakes, the user's own ones and the recent ones. */
export const lakeListMembers = membersOf<UIStore>()({
  /** Shows the catalogue and the lake of the last run. The web service's catalogue follows. Never rejects. */
  async initializeLakes(): Promise<void> {
    try {
      const [stored, catalogue] = await Promise.all([
        readJson<Lake>(StorageKey.selectedLake, {}),
        this.lakeService.getCachedLakes(),
      ]);
      runInAction(() => {
        if (catalogue?.length) this.lakes = catalogue;
        // A link may have opened another lake by now.
        if (this.selectedLake) return;
        if (stored) this.restoreSelectedLake(restoreLake(stored));
        else this.setSelectedLakeToDefault();
      });
    } catch (error) {
      console.error('Failed to initialize lakes:', error);
    }
    void this.refreshLakesFromNetwork();
  },

  /** The catalogue may know the lake better. */
  restoreSelectedLake(stored: Lake): void {
    const known = this.lakes?.find(({ id }) => id === stored.id);
    this.setSelectedLake(known ?? stored, true);
    if (known && !known.isEqual(stored)) this.saveSelectedLakeToStorage(known);
  },

  /** Never rejects. */
  async refreshLakesFromNetwork(): Promise<void> {
    try {
      const lakes = await this.lakeService.getLakes(true);
      if (!lakes?.length) return;
      runInAction(() => {
        this.lakes = lakes;
        // The same lake, perhaps described anew: what was loaded for it stays.
        const renewed = lakes.find(({ id }) => id === this.selectedLake?.id);
        if (renewed) this.selectedLake = renewed;
        else if (!this.selectedLake) this.setSelectedLakeToDefault();
      });
    } catch (error) {
      console.error('Failed to refresh lakes from network:', error);
    }
  },

  get combinedLakes(): Lake[] {
    return [...(this.lakes ?? []), ...this.userLakes];
  },

  /** The latest first, without the selected one. */
  get recentLakes(): Lake[] {
    return this.recentLakeIds
      .filter((id) => id !== this.selectedLake?.id)
      .flatMap((id) => this.combinedLakes.find((lake) => lake.id === id) ?? [])
      .slice(0, MAX_RECENT_LAKES_SHOWN);
  },
  addRecentLake(lakeId: number): void {
    this.recentLakeIds = [lakeId, ...this.recentLakeIds.filter((id) => id !== lakeId)].slice(0, MAX_RECENT_LAKES);
  },

  /** From a map polygon to the catalogue lakes that hold it. */
  get polygonLookupTable(): Map<string, number[]> | null {
    return this.lakes && buildLookupTable(this.lakes);
  },
  getLakeIdsByPolygonId(polygonId: string): number[] | null {
    return this.polygonLookupTable?.get(polygonId) ?? null;
  },
  /** Of the lakes that share a polygon, the one nearest to the point. */
  getClosestLakeIdWithPolygonId(polygonId: string, point: LngLat): number | null {
    const ids = this.getLakeIdsByPolygonId(polygonId);
    const distance = ({ location }: Lake) =>
      getApproximateDistanceSquared([location.longitude, location.latitude], point);
    const lakes = this.lakes?.filter(({ id }) => ids?.includes(id)) ?? [];
    return (
      lakes.reduce<Lake | null>(
        (nearest, lake) => (nearest && distance(nearest) <= distance(lake) ? nearest : lake),
        null,
      )?.id ?? null
    );
  },
});
