import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { Route } from './vocabulary';

export const tabMembers = membersOf<UIStore>()({
  setActiveTab(tab: Route): void {
    this.activeTab = tab;
    // Its button stands on the map.
    if (tab !== Route.Map) this.endPresentation();
    this.onboardMapQueryResult = null;
  },
  /** Whether a panel or sheet lies over the tab in front. */
  get isTabCovered(): boolean {
    const isExplained = this.mapStore.selectedMapInfoLayerType !== null;
    return this.activePanel !== null || this.activeMapSubPanel !== null || isExplained;
  },
});
