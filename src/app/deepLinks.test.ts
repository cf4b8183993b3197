import { runInAction, when } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { MapType } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { handleDeepLinkAction, parseAppsFlyerDeepLink, parseUrlToAction } from './deepLinks';

const tab = (route: Route) => ({ type: 'tab', route });
const layer = (mapType: MapType) => ({ type: 'mapLayer', layer: mapType });
const lakeList = { type: 'lakeList' };
const selectLakeOnMap = { type: 'selectLakeOnMap' };

test.each([
  ['fennick://MAP', tab(Route.Map)],
  ['fennick://lakes', lakeList],
  ['fennick:///select-lake', selectLakeOnMap],
  ['fennick://map/layer/tides', layer(MapType.Tides)],
  ['fennick://fennick.example/app/map', tab(Route.Map)],
  ['fennick://fennick.example:8080/map/layer/tides', layer(MapType.Tides)],
  ['fennick://fennick.example/?feature=lakes', lakeList],
  ['https://fennick.example/map/', tab(Route.Map)],
  ['https://fennick.example/app/weather', tab(Route.Weather)],
  ['https://fennick.example/app/map/layer/Water-Clarity', layer(MapType.WaterClarity)],
  ['https://fennick.example/map/layer/sonar?feature=tides', layer(MapType.Tides)],
  ['https://fennick.example/?feature=Wave%20Impacts', layer(MapType.WindEffects)],
  ['https://fennick.example/news?feature=select_lake_on_map', selectLakeOnMap],
  ['fennick://settings', null],
  ['fennick://constructor?feature=__proto__', null],
  ['fennick://map/layer/%00%E0%A4%A', null],
  ['javascript:alert(1)', null],
  ['no link', null],
  [null, null],
])('the link %s', (url, action) => {
  expect(parseUrlToAction(url)).toEqual(action);
});

test.each([
  [{ deep_link_value: ' Baits ' }, tab(Route.Baits)],
  [{ deep_link_value: '', deepLinkValue: 'weather' }, tab(Route.Weather)],
  [{ deep_link_value: 'best_areas' }, layer(MapType.BestAreas)],
  [{ deep_link_value: 'select-lake' }, null],
  [{ deep_link_value: 'select-lake', deep_link_sub1: 'tides' }, layer(MapType.Tides)],
  [{ deep_link_value: 'select_lake_on_map', deepLinkSub1: 'tides' }, selectLakeOnMap],
  [{ deep_link_value: { toString: null }, deepLinkSub1: 7 }, null],
  [undefined, null],
])('the attribution values %j', (data, action) => {
  expect(parseAppsFlyerDeepLink({ data })).toEqual(action);
});

test('a link shows its layer, or says that the lake lacks it', () => {
  const stores = new RootStore();
  const { uiStore, mapStore, lakeStore } = stores;
  handleDeepLinkAction({ type: 'tab', route: Route.Baits }, stores); // The tabs are yet to come.
  const navigate = vi.fn();
  uiStore.tabNavigation = { navigate };

  const first = mapStore.selectedMapLayer;
  handleDeepLinkAction({ type: 'mapLayer', layer: MapType.WaterClarity }, stores);
  expect([mapStore.selectedMapLayer, uiStore.activePanel]).toEqual([MapType.WaterClarity, null]);

  // The link started the app, and only now it is known that the lake lacks the layer.
  const lakeMaps = { sectionOfLakeMap: null, waterClarityMaps: null, lakePolygonMap: null, tidalAreaMap: null };
  runInAction(() => {
    uiStore.selectedLake = testLake();
    mapStore.lakeMaps = lakeMaps;
  });
  expect([mapStore.selectedMapLayer, uiStore.activePanel]).toEqual([first, Panels.FEATURE_UNAVAILABLE]);
  expect(lakeStore).toMatchObject({
    unavailableFeatureName: 'Water Clarity',
    unavailableFeatureLakeName: 'Long Lake',
    unavailableFeatureAllowRequest: true,
  });
  expect(navigate.mock.calls).toEqual([[Route.Map]]);
});

test('a link to a layer leaves bare imagery, also when it starts the app', async () => {
  await keyValue.set('selectedBasemap', JSON.stringify(Basemap.SatelliteOnly));
  const stores = new RootStore();
  const { settingsStore } = stores;
  const follow = () => handleDeepLinkAction({ type: 'mapLayer', layer: MapType.Tides }, stores);
  follow();
  await when(() => settingsStore.isLoaded);
  expect(settingsStore.selectedBasemap).toBe(Basemap.Satellite);

  // Whoever wants it back afterwards keeps it.
  runInAction(() => (settingsStore.selectedBasemap = Basemap.SatelliteOnly));
  expect(settingsStore.selectedBasemap).toBe(Basemap.SatelliteOnly);
  follow();
  expect(settingsStore.selectedBasemap).toBe(Basemap.Satellite);
});

test('in tournament mode a link to a hidden layer leads to the mode', () => {
  const stores = new RootStore();
  const navigate = vi.fn<() => void>();
  stores.uiStore.tabNavigation = { navigate };
  const first = stores.mapStore.selectedMapLayer;
  stores.tournamentAuditStore.setTournamentModeEnabled(true);
  handleDeepLinkAction({ type: 'mapLayer', layer: MapType.BestAreas }, stores);
  expect(navigate.mock.calls).toEqual([[Route.Settings]]);
  expect(stores.mapStore.selectedMapLayer).toBe(first);
});

test('the lake-picking map hides itself when it is done', () => {
  const stores = new RootStore();
  handleDeepLinkAction({ type: 'selectLakeOnMap' }, stores);
  expect(stores.mapStore.showSelectLakeMap).toBe(true);
  stores.uiStore.onboardMapClosedCallback?.(true);
  expect(stores.mapStore.showSelectLakeMap).toBe(false);
});
