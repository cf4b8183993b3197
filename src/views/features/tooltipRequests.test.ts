import { runInAction } from 'mobx';
import { MapType } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { MapSubPanel, Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { tooltipRequestForMapType } from './tooltipRequests';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const bounds = { min: { longitude: -96, latitude: 32 }, max: { longitude: -95, latitude: 33 } };

interface Place {
  tab?: Route;
  layer?: MapType;
  panel?: Panels;
  subPanel?: MapSubPanel;
}

/** Presses the button on a topic's page, and tells in one line where it leads and which tooltips start when. */
function press(topic: MapType, { tab = Route.Settings, layer, panel, subPanel }: Place, isSheet: boolean) {
  const stores = new RootStore();
  const { uiStore, mapStore, settingsStore } = stores;
  const steps: string[] = [];
  runInAction(() => {
    uiStore.selectedLake = testLake({ bounds });
    uiStore.activeTab = tab;
    uiStore.activePanel = panel ?? null;
    uiStore.activeMapSubPanel = subPanel ?? null;
    mapStore.selectedMapLayer = layer ?? MapType.WindEffects;
    settingsStore.selectedBasemap = Basemap.SatelliteOnly;
    uiStore.selectedBait = 'Jigging Spoon';
    if (isSheet) uiStore.openMapInfoPanel(topic);
    uiStore.tabNavigation = {
      navigate: (route) =>
        void steps.push(route === Route.Map ? `${route} at ${uiStore.mapBounds?.min.latitude.toFixed(1)}` : route),
    };
  });
  const start = (feature: string, options = {}) =>
    void steps.push([feature, ...Object.entries(options).flatMap(([name, value]) => (value ? [name] : []))].join(' '));
  const seen = Object.create(stores, { toolTipStore: { value: { startFeatureSequence: start } } }) as RootStore;
  tooltipRequestForMapType(seen, topic, isSheet)?.();
  if (uiStore.activePanel && uiStore.activePanel !== panel) steps.push(uiStore.activePanel);
  steps.push('later');
  vi.advanceTimersByTime(200);
  expect(mapStore.selectedMapInfoLayerType).toBeNull();
  expect(uiStore.activeMapSubPanel).toBeNull();
  const { selectedBait: bait, selectedBasemap: basemap } = uiStore;
  return { steps: steps.join(', '), layer: mapStore.selectedMapLayer, bait, basemap };
}

const leadsToMap: [MapType, string][] = [
  [MapType.BestAreas, 'bestAreas'],
  [MapType.Patterns, 'tournamentPatterns'],
  [MapType.WaterClarity, 'waterClarity'],
  [MapType.WindEffects, 'windEffects'],
  [MapType.AnnualAverageFlow, 'waterInflows'],
  [MapType.RecentSatellite, 'recentSatellite'],
  [MapType.Streamflow, 'streamflow'],
  [MapType.Tides, 'tides'],
];

test.each(leadsToMap)('%s: from anywhere to its layer over the lake', (topic, feature) => {
  for (const isSheet of [false, true]) {
    const { steps, ...map } = press(topic, { tab: Route.Home, layer: MapType.LakePolygon }, isSheet);
    expect(steps).toBe(`Map at 32.0, later, ${feature} skipResetBounds`);
    // Imagery alone shows no layer, and the advice is explained for any bait.
    const bait = topic === MapType.BestAreas || topic === MapType.Patterns ? null : 'Jigging Spoon';
    expect(map).toEqual({ layer: topic, bait, basemap: Basemap.Satellite });
  }
});

const there = (layer: MapType, subPanel?: MapSubPanel): Place => ({ tab: Route.Map, layer, subPanel });

test.each<[MapType, Place, string]>([
  // Who is on the layer stays there …
  [MapType.BestAreas, there(MapType.BestAreas), 'bestAreas, later'],
  [MapType.WaterClarity, there(MapType.WaterClarity), 'waterClarity, later'],
  [MapType.RecentSatellite, there(MapType.RecentSatellite), 'recentSatellite, later'],
  // … unless its tooltips begin with a fresh map, without the chart over it.
  [MapType.Patterns, there(MapType.Patterns), 'Map at 32.0, later, tournamentPatterns skipResetBounds'],
  [
    MapType.Streamflow,
    there(MapType.Streamflow, MapSubPanel.Flowline),
    'Map at 32.0, later, streamflow skipResetBounds',
  ],
  [MapType.Tides, there(MapType.Tides, MapSubPanel.TideChart), 'Map at 32.0, later, tides skipResetBounds'],
  [MapType.LakeLevel, {}, 'lakeLevelChart, later, chartModal'],
  [MapType.LakeLevel, { panel: Panels.LAKE_LEVEL_CHART }, 'chartModal, later'],
  [MapType.Outflow, { panel: Panels.LAKE_LEVEL_CHART }, 'currentFlowChart, later, chartModal'],
  [MapType.TopBaits, {}, 'Baits, later, baitTool'],
  [MapType.TopBaits, { tab: Route.Baits }, 'baitTool, later'],
  [MapType.Weather, {}, 'Weather, later, weather'],
  [MapType.Weather, { tab: Route.Weather }, 'later, weather'],
  [MapType.Weather, { tab: Route.Weather, panel: Panels.WEATHER_MODAL }, 'later, weatherModal isModal'],
  [MapType.GenerationReleases, { tab: Route.Map }, 'Home, later, generationReleases'],
  [MapType.GenerationReleases, { tab: Route.Home }, 'generationReleases, later'],
  [
    MapType.GenerationReleases,
    { tab: Route.Home, panel: Panels.GENERATION_RELEASES },
    'generationReleasesModal isModal, later',
  ],
])('%s, asked over the app in %o', (topic, place, expected) => {
  expect(press(topic, place, true).steps).toBe(expected);
});

test('a sheet that was also opened as a panel leaves no panel behind', () => {
  const { uiStore } = new RootStore();
  uiStore.openMapInfoPanel(MapType.TopBaits);
  uiStore.openPanel(Panels.MAP_INFO);
  uiStore.closeMapInfoPanel();
  expect(uiStore.activePanel).toBeNull();
  uiStore.openPanel(Panels.WEATHER_MODAL);
  uiStore.openMapInfoPanel(MapType.Weather);
  uiStore.closeMapInfoPanel();
  expect(uiStore.activePanel).toBe(Panels.WEATHER_MODAL);
});
