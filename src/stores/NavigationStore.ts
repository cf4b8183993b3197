import { makeAutoObservable } from 'mobx';
import { Route } from './ui/vocabulary';

/** The settings that other screens lead to. */
export type SettingsScreen = 'AboutToolsList' | 'BaitLibrary' | 'ManageAccount' | 'TournamentMode';

/** What the stores use of a navigator. */
interface Navigation {
  navigate(route: string, params?: object): void;
}

export type TabNavigation = Navigation;

interface SettingsNavigation extends Navigation {
  isReady(): boolean;
}

/** The handles of the navigators, so that any screen can open a settings screen. */
export class NavigationStore {
  tabNavigationRef: TabNavigation | null = null;
  /** The Settings tab's own stack. It is ready only while that tab is in front. */
  settingsNavigationRef: SettingsNavigation | null = null;
  /** Asked for, but not opened yet. */
  private awaitedSettingsScreen: SettingsScreen | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  setTabNavigation(navigation: TabNavigation) {
    this.tabNavigationRef = navigation;
  }

  /** The Settings tab calls this whenever it comes to the front. */
  setSettingsNavigation(navigation: SettingsNavigation) {
    this.settingsNavigationRef = navigation;
    this.openAwaitedSettingsScreen();
  }

  navigateToSettingsScreen(screen: SettingsScreen) {
    this.awaitedSettingsScreen = screen;
    this.tabNavigationRef?.navigate(Route.Settings);
    this.openAwaitedSettingsScreen();
  }

  private openAwaitedSettingsScreen() {
    if (!this.awaitedSettingsScreen || !this.settingsNavigationRef?.isReady()) return;
    this.settingsNavigationRef.navigate(this.awaitedSettingsScreen);
    this.awaitedSettingsScreen = null;
  }

  openAccountManagement() {
    this.navigateToSettingsScreen('ManageAccount');
  }
}
