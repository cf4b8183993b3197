import { makeAutoObservable } from 'mobx';
import { Route } from './ui/vocabulary';

/** What the stores use of a navigator. */
interface Navigation {
  navigate(route: string, params?: object): void;
}

export type TabNavigation = Navigation;

/** The Settings tab builds its screens on the first visit; this long it may take. */
const SETTINGS_BUILD_TIME = 100;

/** The handles of the navigators, so that any screen can open a settings screen. */
export class NavigationStore {
  tabNavigationRef: TabNavigation | null = null;
  /** Holds a navigator only while the Settings tab's stack is mounted. */
  settingsNavigationRef: { current: Navigation | null } | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  setTabNavigation(navigation: TabNavigation) {
    this.tabNavigationRef = navigation;
  }

  setSettingsNavigation(holder: { current: Navigation | null }) {
    this.settingsNavigationRef = holder;
  }

  navigateToSettingsScreen(screen: string) {
    this.tabNavigationRef?.navigate(Route.Settings);
    setTimeout(() => this.settingsNavigationRef?.current?.navigate(screen), SETTINGS_BUILD_TIME);
  }

  openAccountManagement() {
    this.navigateToSettingsScreen('ManageAccount');
  }
}
