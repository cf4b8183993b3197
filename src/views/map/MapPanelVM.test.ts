import { runInAction } from 'mobx';
import { locationService } from '@/services/LocationService';
import { AppMetricTypeCode } from '@/services/metrics';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapActionType, MapTool, WaveImpactsLayer } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { at, startWithForecast } from '@/stores/testing/forecast';
import { testLake } from '@/stores/testing/testLake';
import { MapSubPanel } from '@/stores/panels';
import { UITheme } from '@/theme/UITheme';
import { imageForWeatherCondition } from '@/views/baits/reference/imageForWeatherCondition';
import { MapPanelVM } from './MapPanelVM';

vi.mock('@/services/LocationService', () => ({
  locationService: { currentLocation: null, locationSubscription: null, watchLocation: vi.fn(), clearWatch: vi.fn() },
}));

const noMaps = { waterClarityMaps: [], sectionOfLakeMap: null, lakePolygonMap: null, tidalAreaMap: null } as never;
const pattern = (major: string, style = 'Tube') => ({
  majorSectionOfLake: major,
  minorSectionOfLake: 'Main Lake',
  bait: { style },
  waterClarity: 'Clear',
  weatherEffectiveness: 0,
});

function start(layer: MapType = MapType.WindEffects, lake: Parameters<typeof testLake>[0] = {}) {
  const stores = new RootStore();
  runInAction(() => {
    stores.uiStore.selectedLake = testLake(lake);
    stores.mapStore.lakeMaps = noMaps;
    stores.mapStore.selectedMapLayer = layer;
  });
  const metrics = vi.spyOn(stores.appMetricsStore, 'add').mockResolvedValue(undefined);
  const recorded = () => metrics.mock.calls.map(([{ userInteractionType, details }]) => [userInteractionType, details]);
  const { uiStore, mapStore, deviceStore, settingsStore } = stores;
  return { stores, uiStore, mapStore, deviceStore, settingsStore, vm: new MapPanelVM(stores), recorded };
}

afterEach(() => vi.useRealTimers());

test('a lake that lacks the map of the layer shows its wave impacts', () => {
  const { mapStore, uiStore, vm, recorded } = start(MapType.BestAreas);
  const stop = vm.activate();
  expect(mapStore.selectedMapLayer).toBe(MapType.WindEffects);
  expect(recorded()).toEqual([[AppMetricTypeCode.MapOpened, { mapType: 'Wave Impacts' }]]);
  runInAction(() => (uiStore.selectedLake = testLake({ id: 8, hasTurbidityMap: true })));
  runInAction(() => (mapStore.selectedMapLayer = MapType.WaterClarity));
  expect(mapStore.selectedMapLayer).toBe(MapType.WaterClarity);
  runInAction(() => (uiStore.selectedLake = testLake()));
  expect(mapStore.selectedMapLayer).toBe(MapType.WindEffects);
  stop();
});

const divided = { hasSectionOfLakeMap: true };
test.each([
  ['patterns', MapType.Patterns, divided, [pattern('Mid Lake')], null],
  ['patterns that are on their way', MapType.Patterns, divided, null, null],
  ['no patterns', MapType.Patterns, divided, [], /^No pattern results/],
  ['no best area', MapType.BestAreas, divided, [], /^No pattern results/],
  ['a best area that is still looked for', MapType.BestAreas, divided, null, null],
  ['no sections', MapType.Patterns, {}, [], /Proven Patterns map/],
  ['no sections for a best area', MapType.BestAreas, {}, [], /best areas map/],
  ['no clarity', MapType.WaterClarity, {}, [], /water clarity map/],
  ['a layer that is always there', MapType.Streamflow, {}, [], null],
])('the banner over %s', (_, layer, lake, patterns, text) => {
  const { uiStore, vm } = start(layer, lake);
  runInAction(() => (uiStore.tournamentPatterns = patterns as never));
  if (text) expect(vm.bannerText).toMatch(text);
  else expect(vm.bannerText).toBeNull();
});

test('the banner says that the conditions did not load', () => {
  const { uiStore, vm } = start(MapType.WindEffects);
  runInAction(() => Object.assign(uiStore, { answeredLakeId: uiStore.selectedLake!.id, haveConditionsFailed: true }));
  expect(vm.bannerText).toMatch(/^Conditions didn't load/);
});

test('when the databases fail, the banner says so and blames no options', () => {
  const { uiStore, vm } = start(MapType.BestAreas, divided);
  runInAction(() => uiStore.failedAdvice.add('tournamentPatterns'));
  expect(vm.bannerText).toMatch(/can't be read/);
});

test('a chosen bait narrows the map to its patterns, and with them the best area', () => {
  const { uiStore, vm } = start(MapType.BestAreas, divided);
  const patterns = [pattern('Mid Lake'), pattern('Mid Lake'), pattern('Upper End', 'Frog')];
  runInAction(() => (uiStore.tournamentPatterns = patterns as never));
  expect(uiStore.bestAreaResults).toMatchObject({ major: 'Mid Lake', patternCount: 2 });
  runInAction(() => (uiStore.selectedBait = 'Frog' as never));
  expect(uiStore.patternsOnMap).toHaveLength(1);
  expect(uiStore.bestAreaResults).toMatchObject({ major: 'Upper End', patternCount: 1 });
  runInAction(() => (uiStore.selectedBait = 'Popper' as never));
  expect(vm.bannerText).toMatch(/^No pattern results.*The bait filter lets only Popper through\.$/);
});

test("the best area's list doesn't open on the bait that another tab shows", () => {
  const { uiStore, vm } = start(MapType.BestAreas, divided);
  runInAction(() => {
    uiStore.tournamentPatterns = [pattern('Mid Lake')] as never;
    uiStore.selectedPattern = pattern('Upper End', 'Frog') as never;
  });
  vm.onPressBestAreaDetails();
  expect([uiStore.activeMapSubPanel, uiStore.selectedPattern]).toEqual([MapSubPanel.PatternList, null]);
});

test.each([
  ['a phone', 390, null, true],
  ['a sheet on a phone', 390, MapSubPanel.LayerOptions, false],
  ['the layers beside the map of a tablet', 1024, MapSubPanel.LayerOptions, true],
  ['another sheet on a tablet', 1024, MapSubPanel.PatternList, false],
])('the tools leave room for %s', (_, width, sheet, isShown) => {
  const { deviceStore, uiStore, vm } = start();
  runInAction(() => {
    deviceStore.window = { width, height: 800 };
    uiStore.activeMapSubPanel = sheet;
  });
  expect(vm.showOverlay).toBe(isShown);
  runInAction(() => (uiStore.onboardMapQueryResult = { nhdPolygon: {} as never }));
  expect([vm.showOverlay, vm.nhdLakePlaceIsLoading]).toEqual([false, true]);
});

test('the first move of a slider is recorded, and a legend switches what it names', () => {
  const { uiStore, vm, recorded } = start();
  for (const value of [0.1, 0.2]) vm.setFlowFilterValue(value);
  vm.setWaterClarityFilterValue(0.3);
  expect([uiStore.flowFilterValue, uiStore.waterClarityFilterValue]).toEqual([0.2, 0.3]);
  expect(recorded().map(([type]) => type)).toEqual([
    AppMetricTypeCode.WaterInflowPointsToolFilterSliderChanged,
    AppMetricTypeCode.WaterClarityMapToolFilterSliderChanged,
  ]);
  vm.toggleWindLayers([WaveImpactsLayer.Waves]);
  vm.toggleWindLayers([WaveImpactsLayer.Waves, WaveImpactsLayer.Banks]);
  expect(uiStore.bestAreasOptions.layer).toEqual({ Banks: false, Waves: true, Calm: true, Eddies: false });
});

test('the location button shows the user, leads back to them, and twice in a row stops showing them', () => {
  vi.useFakeTimers();
  const { mapStore, vm } = start();
  const watch = vi.mocked(locationService.watchLocation).mockImplementation(async (arrive) => {
    Object.assign(locationService, { currentLocation: [1, 2], locationSubscription: {} });
    arrive([1, 2], null);
    arrive([3, 4], [1, 2]);
  });
  const press = () => {
    runInAction(() => (mapStore.mapAction = null));
    vm.toggleLocation();
    return mapStore.mapAction;
  };
  expect(press()).toEqual({ type: MapActionType.MoveToLocation, location: [1, 2] });
  vi.advanceTimersByTime(1000);
  expect(press()).not.toBeNull();
  expect(press()).toBeNull();
  expect(watch).toHaveBeenCalledOnce();
  expect(locationService.clearWatch).toHaveBeenCalledOnce();
});

test('the header names the day that the layer shows', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const { stores, uiStore } = startWithForecast('15:00');
  const vm = new MapPanelVM(stores);
  const day = (layer: MapType) => {
    runInAction(() => (stores.mapStore.selectedMapLayer = layer));
    return `${vm.dayHeaderText}, ${vm.dateHeaderText}`;
  };
  uiStore.updateSelectedTimestamp(at('10:00', 19).toMillis());
  expect([day(MapType.WindEffects), day(MapType.BestAreas)]).toEqual(['Yesterday, Oct 19', 'Today, Oct 20']);
  // Advice for tomorrow leaves the map at the present, and its sky too.
  uiStore.selectToday();
  uiStore.selectDay(1);
  expect(uiStore.timelineWeather).toBe(uiStore.currentWeather);
  // The finger still moves.
  uiStore.previewTimestamp(at('01:00', 21).toMillis());
  expect(day(MapType.Tides)).toBe('Tomorrow, Oct 21');
  expect(day(MapType.Streamflow)).toBe('Tomorrow, Oct 21');
  // And the sky is that of the hour.
  const clearNight = imageForWeatherCondition('Clear', UITheme.Light, true);
  expect(vm.weatherHeader?.buttonImage).toBe(clearNight);
  runInAction(() => (uiStore.isNoNavModeEnabled = true));
  expect(day(MapType.Tides)).toBe('Wednesday, Oct 21');
});

test('the wind above the tools is the one from which the map is drawn', () => {
  const { uiStore, vm } = start();
  expect(vm.windEffectsText).toEqual({ speed: '-', gust: null });
  uiStore.bestAreasOptions = { ...uiStore.bestAreasOptions, windEnabled: true, wind: { direction: 90, speed: 10 } };
  expect(vm.windEffectsText).toEqual({ speed: 'E 10', gust: 'Gust 10' });
});

test('the switch from a notice shows the imagery even where no layer showed', () => {
  const { mapStore, settingsStore, vm } = start();
  runInAction(() => (settingsStore.selectedBasemap = Basemap.SatelliteOnly));
  expect(vm.shownLayer).toBeNull();
  vm.switchToRecentSatelliteFromGrowl();
  expect([settingsStore.selectedBasemap, mapStore.selectedMapLayer, vm.shownLayer]).toEqual([
    Basemap.Satellite,
    MapType.RecentSatellite,
    MapType.RecentSatellite,
  ]);
});

test.each([
  ['by the tooltip', false],
  ['by the user', true],
])('the clarity filter is there when the tooltips explain it, chosen %s', (_, isTapped) => {
  const { stores, vm } = start(MapType.WaterClarity, { hasTurbidityMap: true });
  const { toolTipStore } = stores;
  const stop = vm.activate();
  toolTipStore.startFeatureSequence('waterClarity');
  toolTipStore.hideTooltip('waterClarityMap');
  expect(vm.selectedWaterClarityTool).toBe(MapTool.Overview);
  if (isTapped) vm.onChangeWaterClarityTool(1);
  else toolTipStore.hideTooltip('waterClarityFilterButton', { switchToFilter: true });
  expect([vm.selectedWaterClarityTool, toolTipStore.activeTooltipId]).toEqual([
    MapTool.Filter,
    'waterClarityFilterSlider',
  ]);
  toolTipStore.hideTooltip('waterClarityFilterSlider', { switchToOverview: true });
  expect(vm.selectedWaterClarityTool).toBe(MapTool.Overview);
  stop();
});
