import { membersOf } from './members';
import type { UIStore } from './UIStore';
import type { Route } from './vocabulary';

export const tabMembers = membersOf<UIStore>()({
  setActiveTab(tab: Route): void {
    this.previousTab = this.activeTab;
    this.activeTab = tab;
    this.onboardMapQueryResult = null;
  },
});
