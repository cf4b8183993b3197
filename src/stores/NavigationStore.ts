import { makeAutoObservable } from 'mobx';
import type { UIStore } from './ui/UIStore';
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

/** Lets any screen open a settings screen. */
export class NavigationStore {
  /** The Settings tab's own stack. It is ready only while that tab is in front. */
  settingsNavigationRef: SettingsNavigation | null = null;
  /** Asked for, but not opened yet. */
  private awaitedSettingsScreen: SettingsScreen | null = null;

  constructor(readonly uiStore: Pick<UIStore, 'tabNavigation'>) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** The Settings tab calls this whenever it comes to the front. */
  setSettingsNavigation(navigation: SettingsNavigation) {
    this.settingsNavigationRef = navigation;
    this.openAwaitedSettingsScreen();
  }

  navigateToSettingsScreen(screen: SettingsScreen) {
    this.awaitedSettingsScreen = screen;
    this.uiStore.tabNavigation?.navigate(Route.Settings);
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
