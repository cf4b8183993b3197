import { runInAction } from 'mobx';
import { Basemap, MapType } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { Route } from '@/stores/ui/vocabulary';
import { UITheme } from '@/theme/UITheme';
import { AppVM } from './AppVM';
import { isLayerAvailable, layerName } from './layers';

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
  ['lake unknown', MapType.BestAreas, null, true],
  ['no entry', MapType.Streamflow, {}, true],
  ['no map', MapType.WaterClarity, { [MapType.WaterClarity]: { hasMap: false } }, false],
  ['best areas need patterns', MapType.BestAreas, { [MapType.Patterns]: { hasMap: false } }, false],
  ['best areas need to know', MapType.BestAreas, {}, false],
  ['best areas with patterns', MapType.BestAreas, { [MapType.Patterns]: { hasMap: true } }, true],
])('layer available: %s', (_, layer, maps, expected) => {
  expect(isLayerAvailable(layer, maps)).toBe(expected);
});

test('layers without a name of their own are the map', () => {
  expect([layerName(MapType.Patterns), layerName(MapType.LakeLevel)]).toEqual(['Proven Patterns', 'Map']);
});
