/*
 * Checks which notices are active for a given state of the stores, how often the app store is
 * asked for a version, and which page opens on each platform. The tests build a fresh root store,
 * change its state and, for the notices, compare the whole list of active ids. A fake clock fixes
 * the present, so the ages of forecasts and maps don't depend on the day of the run. In the
 * version test each step builds on the last check time and the closed notices that earlier steps
 * left.
 */
import { DateTime } from 'luxon';
import { runInAction } from 'mobx';
import { Linking, Platform } from 'react-native';
import { appStore } from '@/platform/appStore';
import { Url } from '@/addresses';
import { MapType } from '../mapLayers';
import { RootStore } from '../RootStore';
import { testLake } from '../testing/testLake';
import { GrowlId } from './growls';
import { Route } from './vocabulary';

const NOW = Date.parse('2026-06-20T12:00Z');
const MINUTE = 60_000;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

function build() {
  const { uiStore, accountStore, mapStore } = new RootStore();
  // Otherwise CREATE_ACCOUNT would join the lists as soon as the account is loaded.
  runInAction(() => (accountStore.needsReLogin = false));
  const shown = () => Object.values(GrowlId).filter((id) => uiStore.isGrowlActive(id));
  return { uiStore, mapStore, shown };
}

test('an old forecast is told of unless a new one is on its way', () => {
  const { uiStore, shown } = build();
  const forecastOfAge = (minutes: number) =>
    runInAction(() => {
      const refreshedOn = DateTime.fromMillis(NOW - minutes * MINUTE);
      uiStore.weatherForDays = [{ dayIndex: 0, refreshedOn, weatherBlocks: [], hourlyBlocks: [] } as never];
    });
  // 360 minutes are exactly 6 hours, which the `>` of the limit still lets pass; 361 are too old.
  forecastOfAge(360);
  expect(shown()).toEqual([]);
  forecastOfAge(361);
  expect(shown()).toEqual([GrowlId.OFFLINE]);
  runInAction(() => (uiStore.backCastDate = DateTime.utc(2026, 6, 2)));
  expect(shown()).toEqual([]);
  runInAction(() => (uiStore.backCastDate = null));
  runInAction(() => (uiStore.isRefreshingCurrentConditions = true));
  expect(shown()).toEqual([]);
});

// Looking back moves the reference day: the map of 1 June is 1 day old on 2 June, though 19 days
// old on 20 June.
test.each([
  ['5 days ago', Route.Map, '2026-06-15', null, []],
  ['6 days ago', Route.Map, '2026-06-14', null, [GrowlId.WATER_CLARITY_RECENT_SATELLITE_TIP]],
  ['6 days ago, on another tab', Route.Weather, '2026-06-14', null, []],
  ['1 day before the day looked back at', Route.Map, '2026-06-01', '2026-06-02', []],
  ['beyond the slider', Route.Map, '2026-01-01', null, [GrowlId.WATER_CLARITY_RECENT_SATELLITE_TIP]],
])('the tip for a water clarity map of %s', (_, tab, date, backCastDay, expected) => {
  const { uiStore, mapStore, shown } = build();
  runInAction(() => {
    uiStore.activeTab = tab;
    uiStore.backCastDate = backCastDay ? DateTime.fromISO(backCastDay).toUTC() : null;
    uiStore.selectedLake = testLake({ hasTurbidityMap: true });
    mapStore.selectedMapLayer = MapType.WaterClarity;
    mapStore.lakeMaps = { waterClarityMaps: [{ date }] } as never;
  });
  expect(shown()).toEqual(expected);
});

test('a closed notice of a new version comes back with the next version', async () => {
  const lookUp = vi.spyOn(appStore, 'lookUpVersion').mockResolvedValue({ version: '3.0', needsUpdate: true });
  const { uiStore, shown } = build();
  await uiStore.checkForAppUpdate(); // The start has asked already.
  await vi.waitFor(() => expect(shown()).toEqual([GrowlId.NEW_VERSION]));
  expect(lookUp).toHaveBeenCalledOnce();

  // This closes both the general id and `new_version_3.0`, so hearing of 3.0 again shows nothing,
  // while 3.1 has a key of its own.
  uiStore.dismissGrowl(GrowlId.NEW_VERSION);
  vi.advanceTimersByTime(14 * MINUTE);
  await uiStore.checkForAppUpdate();
  expect(lookUp).toHaveBeenCalledOnce();
  vi.advanceTimersByTime(MINUTE);
  // A failed lookup leaves the last check time as it was, so the call after it asks again at once:
  // the third lookup.
  lookUp.mockRejectedValueOnce(new Error('offline'));
  await uiStore.checkForAppUpdate();
  expect(shown()).toEqual([]);
  await uiStore.checkForAppUpdate();
  expect(lookUp).toHaveBeenCalledTimes(3);
  expect(shown()).toEqual([]);
  uiStore.applyStoreVersion({ version: '3.1', needsUpdate: true });
  expect(shown()).toEqual([GrowlId.NEW_VERSION]);
});

test.each([
  ['ios', Url.FennickAppStore],
  ['android', Url.FennickGooglePlay],
] as const)('the store of %s', (system, page) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(system as never);
  const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(true);
  build().uiStore.openAppStore();
  expect(openURL).toHaveBeenCalledExactlyOnceWith(page);
  vi.restoreAllMocks();
});
