import { DateTime } from 'luxon';
import { runInAction } from 'mobx';
import { Basemap } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { Route } from '@/stores/ui/vocabulary';
import { UITheme } from '@/theme/UITheme';
import { AppVM } from './AppVM';

test.each([
  [Route.Map, Basemap.Satellite, UITheme.Light, 'light-content'],
  [Route.Map, Basemap.Simple, UITheme.Light, 'dark-content'],
  [Route.Home, Basemap.Satellite, UITheme.Light, 'dark-content'],
  [Route.Home, Basemap.Simple, UITheme.Dark, 'light-content'],
])('status bar on %s over %s in %s', (tab, basemap, theme, expected) => {
  const stores = new RootStore();
  stores.uiStore.setActiveTab(tab);
  stores.uiStore.updateSystemTheme(theme);
  runInAction(() => (stores.settingsStore.selectedBasemap = basemap));
  expect(new AppVM(stores).barStyle).toBe(expected);
});

test.each([
  ['the present', null, ['loadCurrentConditions', 'updateFlowForecast']],
  ['a past day', DateTime.fromISO('2026-06-02T12:00Z'), ['updateFlowForecastForTimestamp']],
])('a return to the app refreshes %s', async (_, pastNoon, expected) => {
  const calls: unknown[][] = [];
  const called = (name: string) => async (argument: unknown) => {
    calls.push([name, argument]);
    throw new Error('offline');
  };
  const settled = async () => undefined;
  const vm = new AppVM({
    uiStore: {
      isBackCastActive: pastNoon !== null,
      effectiveNow: pastNoon,
      selectedLake: { id: 7 },
      startSession: settled,
      checkForAppUpdate: settled,
      promptForReview: settled,
      loadCurrentConditions: (lake: unknown) => called('loadCurrentConditions')(lake).catch(settled),
    },
    mapStore: {
      loadMissingMaps: settled,
      updateFlowForecast: called('updateFlowForecast'),
      updateFlowForecastForTimestamp: called('updateFlowForecastForTimestamp'),
    },
    accountStore: {
      checkEmailVerificationStatus: settled,
      ensureActiveAccessToken: settled,
      fetchCommunicationPreferences: settled,
      syncPushPermissionFromOS: settled,
    },
    userPropertiesService: { checkForServerChanges: settled },
    tournamentAuditStore: { isTournamentModeEnabled: true },
    deviceStore: { isPhysicalTablet: false },
  } as never);
  vm.onAppStateChange('active');
  // A rejection that nobody catches would fail the run.
  await new Promise((resolve) => setTimeout(resolve));
  expect(calls.map(([name]) => name)).toEqual(expected);
  if (pastNoon) expect(calls[0]?.[1]).toBe(pastNoon.toMillis());
});
