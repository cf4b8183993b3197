import { runInAction } from 'mobx';
import { AppMetricTypeCode } from '@/services/metrics';
import { MapType } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { basemapOptions } from './layerOptions';
import { LayerOptionsContentVM } from './LayerOptionsContentVM';

const noMaps = { waterClarityMaps: [], sectionOfLakeMap: null, lakePolygonMap: null, tidalAreaMap: null } as never;

function start(lake: Parameters<typeof testLake>[0] | null = {}, maps = noMaps) {
  const stores = new RootStore();
  runInAction(() => {
    stores.uiStore.selectedLake = lake && testLake(lake);
    stores.mapStore.lakeMaps = maps;
  });
  const metrics = vi.spyOn(stores.appMetricsStore, 'add').mockResolvedValue(undefined);
  const vm = new LayerOptionsContentVM(stores);
  const press = (layer: MapType) => vm.pressLayer(vm.options.find((option) => option.layer === layer)!);
  const recorded = () => metrics.mock.calls.map(([{ userInteractionType, details }]) => [userInteractionType, details]);
  const { uiStore, mapStore, lakeStore, settingsStore, tournamentAuditStore } = stores;
  return { uiStore, mapStore, lakeStore, settingsStore, tournamentAuditStore, vm, press, recorded };
}

const ofSomeLakes = [MapType.BestAreas, MapType.Patterns, MapType.WaterClarity];

test.each([
  ['no lake', null, ofSomeLakes],
  ['a lake without maps', {}, ofSomeLakes],
  ['a lake with all of them', { hasSectionOfLakeMap: true, hasTurbidityMap: true, tidalAreaKey: 'bay' }, []],
])('%s offers what it has, and tides only then', (_, lake, disabled) => {
  const { vm } = start(lake);
  expect(vm.options.filter(({ enabled }) => !enabled).map(({ layer }) => layer)).toEqual(disabled);
  expect(vm.options.some(({ layer }) => layer === MapType.Tides)).toBe(disabled.length === 0);
  expect(vm.phoneLayersSectionTitle).toBe(lake ? 'Available Layers for Long Lake' : 'Available Layers');
});

test('a picked layer shows, and is recorded', () => {
  const { mapStore, press, recorded } = start();
  press(MapType.WindEffects);
  press(MapType.Streamflow);
  expect(mapStore.selectedMapLayer).toBe(MapType.Streamflow);
  expect(recorded()).toEqual([[AppMetricTypeCode.StreamflowLayerSelected, { triggerSource: 'LayerOptions' }]]);
});

test('a layer shows at once, and words say when the lake turns out to lack it', () => {
  const { uiStore, mapStore, lakeStore, settingsStore, press } = start({}, null as never);
  runInAction(() => (settingsStore.selectedBasemap = Basemap.SatelliteOnly));
  press(MapType.Patterns);
  expect([uiStore.activePanel, settingsStore.selectedBasemap]).toEqual([null, Basemap.Satellite]);
  expect(mapStore.selectedMapLayer).toBe(MapType.Patterns);

  const expectMissing = () => {
    expect(mapStore.selectedMapLayer).toBe(MapType.WindEffects);
    expect(uiStore.activePanel).toBe(Panels.FEATURE_UNAVAILABLE);
    expect([lakeStore.unavailableFeatureName, lakeStore.unavailableFeatureLakeId]).toEqual(['Proven Patterns', 7]);
  };
  runInAction(() => (mapStore.lakeMaps = noMaps));
  expectMissing();
  uiStore.closePanel();
  press(MapType.Patterns);
  expectMissing();
});

test.each([
  [MapType.WaterClarity, MapType.WindEffects],
  [MapType.Streamflow, MapType.Streamflow],
])('after %s and then a layer that the lake turns out to lack, the map shows %s', (first, shown) => {
  const { mapStore, lakeStore, press } = start({}, null as never);
  press(first);
  press(MapType.Patterns);
  runInAction(() => (mapStore.lakeMaps = noMaps));
  expect([mapStore.selectedMapLayer, lakeStore.unavailableFeatureName]).toEqual([shown, 'Proven Patterns']);
});

test('a layer that one lake may have is not missed at the next', () => {
  const { uiStore, mapStore, press } = start({}, null as never);
  press(MapType.Patterns);
  uiStore.setSelectedLake(testLake({ id: 8 }), false);
  runInAction(() => (mapStore.lakeMaps = noMaps));
  expect(uiStore.activePanel).toBeNull();
});

test.each<[string, (stores: ReturnType<typeof start>) => void, Panels | null]>([
  ['come when that closes', () => undefined, Panels.FEATURE_UNAVAILABLE],
  ['are spared at another lake', ({ uiStore }) => uiStore.setSelectedLake(testLake({ id: 8 }), false), null],
  ['are spared on another layer', ({ mapStore }) => (mapStore.selectedMapLayer = MapType.Streamflow), null],
])('words about a missing layer leave alone what was opened meanwhile, and %s', (_, doMeanwhile, expected) => {
  const stores = start({}, null as never);
  const { uiStore, mapStore, press } = stores;
  press(MapType.Patterns);
  uiStore.openLakeBottomSheetPanel();
  runInAction(() => (mapStore.lakeMaps = noMaps));
  expect(uiStore.activePanel).toBe(Panels.LAKE_BOTTOM_SHEET);
  runInAction(() => doMeanwhile(stores));
  uiStore.closePanel();
  expect(uiStore.activePanel).toBe(expected);
});

test('tournament mode leads from the layers that it locks to its own screen', () => {
  const { uiStore, tournamentAuditStore, settingsStore, press } = start();
  const navigate = vi.fn();
  runInAction(() => {
    uiStore.tabNavigation = { navigate };
    settingsStore.selectedBasemap = Basemap.SatelliteOnly;
  });
  tournamentAuditStore.setTournamentModeEnabled(true);
  press(MapType.BestAreas);
  expect(navigate).toHaveBeenCalledWith(Route.Settings);
  expect([uiStore.activePanel, settingsStore.selectedBasemap]).toEqual([null, Basemap.SatelliteOnly]);
});

test('the simple base map lies flat', () => {
  const { mapStore, settingsStore, vm, recorded } = start();
  const [simple, hybrid] = basemapOptions;
  vm.selectBasemap(hybrid!);
  expect([mapStore.mapAction, recorded()]).toEqual([null, []]);
  vm.selectBasemap(simple!);
  expect(settingsStore.selectedBasemap).toBe(Basemap.Simple);
  expect(mapStore.mapAction).toEqual({ type: 1, pitch: 0.00001 });
  expect(recorded()).toEqual([[AppMetricTypeCode.BasemapChanged, 'Simple']]);
});
