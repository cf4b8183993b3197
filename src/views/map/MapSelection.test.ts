/*
 * Runs MapSelection against a simulated map and stores from testMap: a test puts features into
 * map.features by layer, presses or starts a guided tour, and then reads the outcome from uiStore.
 * Presses are awaited, since they query the map first, while a long press takes effect at once.
 * The tour tests activate the selection, move fake time past its delays and call the stop function
 * at the end, so that no reaction outlives its test.
 */
import { runInAction } from 'mobx';
import { MapType } from '@/stores/mapLayers';
import { MapLayer } from '@/stores/mapVocabulary';
import { MapSubPanel } from '@/stores/panels';
import { MapSelection } from './MapSelection';
import { camera, feature, lakeAt, openMap } from './testMap';

beforeEach(() => {
  // Only the timers are faked; promises still settle by themselves, which the awaited map queries
  // rely on.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
});
afterEach(() => {
  vi.useRealTimers();
});

const section = feature({ id: 7, subtype: 'Main Lake', majorsectiontype: 'Mid Lake' });
const pattern = { majorSectionOfLake: 'Mid Lake', minorSectionOfLake: 'Main Lake' };

function open(mapType: MapType) {
  const opened = openMap(mapType);
  const selection = new MapSelection(opened.view);
  // Starts with a panel open, so a test can tell a press that closes it from one that does
  // nothing.
  runInAction(() => (opened.uiStore.activeMapSubPanel = MapSubPanel.LayerOptions));
  return { ...opened, selection };
}

// The second row has the right major section but another minor one: both must match, or the press
// clears the selection, panel included.
test.each([
  ['with patterns', [pattern], MapSubPanel.PatternList],
  ['without patterns', [{ ...pattern, minorSectionOfLake: 'Backwater' }], null],
])('a section %s', async (_, patterns, panel) => {
  const { uiStore, map, selection } = open(MapType.Patterns);
  runInAction(() => (uiStore.tournamentPatterns = patterns as never));
  map.features = { sectionOfLakeFill: [section] };
  await selection.onPress([-95, 33]);
  expect(uiStore.activeMapSubPanel).toBe(panel);
  expect(uiStore.selectedLakeFeature).toEqual(panel && { type: 2, id: 7, ...pattern });
});

test('the label of another lake selects it and frames it, though the sheet over the map closes', async () => {
  const { uiStore, view, map, selection } = open(MapType.WindEffects);
  runInAction(() => (uiStore.activeMapSubPanel = null));
  view.onCamera(camera());
  const stop = view.activate();
  runInAction(() => (uiStore.activeMapSubPanel = MapSubPanel.LayerOptions));
  map.features = { [MapLayer.LakeLabel]: [feature({ lake_id: 2 })] };
  await selection.onPress([-92, 33]);
  expect(uiStore.selectedLake?.id).toBe(2);
  expect(uiStore.activeMapSubPanel).toBeNull();
  // The last move counts: whatever closing the sheet does to the camera, the frame of lake 2, 0.1
  // degrees either side of -92, 33, must win.
  expect(map.moves.at(-1)).toMatchObject({ bounds: [-92.1, 32.9, -91.9, 33.1] });
  stop();
});

test('the anglers take the place of a chart, and nothing of it stays on the map', () => {
  const { stores, uiStore, selection } = open(MapType.Tides);
  runInAction(() => {
    stores.settingsStore.isAnglerLocationsEnabled = true;
    uiStore.selectedTideForecast = {} as never;
  });
  selection.onLongPress([-95, 33]);
  expect([uiStore.activeMapSubPanel, uiStore.selectedTideForecast]).toEqual([MapSubPanel.AnglersList, null]);
});

// Lake 99 is not among the known lakes. Water clarity has no selector and the best areas selector
// has no result to match, so both rows end in clearing, and lake 1 stays selected.
test.each([
  ['the water clarity', MapType.WaterClarity],
  ['the best areas, of which there are none', MapType.BestAreas],
])('the label of a lake that the catalogue lacks only closes what was open, on %s', async (_, layer) => {
  const { uiStore, map, selection } = open(layer);
  map.features = { [MapLayer.LakeLabel]: [feature({ lake_id: 99 })] };
  await selection.onPress([-92, 33]);
  expect([uiStore.activeMapSubPanel, uiStore.selectedLake?.id]).toEqual([null, 1]);
});

test('water selects the nearest lake that it belongs to, or else the lake that the user added there', async () => {
  const { stores, uiStore, map, selection } = open(MapType.WindEffects);
  Object.assign(stores, { userLakeStore: { userLakes: [lakeAt(1_000_001, -90, ['own'])] } });
  map.features = { [MapLayer.NHDWaterbodyFill]: [feature({ permanent_identifier: 'shared' })] };
  await selection.onPress([-92.3, 33]);
  expect(uiStore.selectedLake?.id).toBe(2);
  // No catalogue lake has 'own', so the search falls through to the user's lakes.
  map.features = { [MapLayer.NHDAreaFill]: [feature({ permanent_identifier: 'own' })] };
  await selection.onPress([-90, 33]);
  expect(uiStore.selectedLake?.id).toBe(1_000_001);
});

// The property names carry the time: h003 is three hours back, f180 is 180 hours ahead, and qe_02
// fills the second month, index 1.
test('a reach is selected with the hours and months that it has', async () => {
  const { uiStore, settingsStore, map, selection } = open(MapType.Streamflow);
  map.features = { [MapLayer.FlowForecastOutline]: [feature({ comid: 5, h003: 10, f000: 12, f180: 9, qe_02: 4 })] };
  await selection.onPress([-95, 33]);
  expect(uiStore.selectedFlowline).toMatchObject({
    comid: 5,
    forecast: [
      { hour: -3, value: 10 },
      { hour: 0, value: 12 },
      { hour: 180, value: 9 },
    ],
  });
  expect(uiStore.selectedFlowline!.monthlyAverages.slice(0, 3)).toEqual([undefined, 4, undefined]);
  expect([uiStore.activeMapSubPanel, settingsStore.didInteractWithStreamflow]).toEqual([MapSubPanel.Flowline, true]);
});

/**
 * Levels for hours 0 to 48 as f000 to f048, a sine with a period of 12.4 hours. They are stored
 * times 10,000: f003 is 19974 and reads as 1.9974.
 */
const tideLevels = Object.fromEntries(
  Array.from({ length: 49 }, (_, hour) => [
    `f${String(hour).padStart(3, '0')}`,
    Math.round(20_000 * Math.sin((hour / 12.4) * 2 * Math.PI)),
  ]),
);

const reach = feature({ comid: 2, f000: 50, f003: 5 });
const tide = [feature({ tide_max: 2 }), feature(tideLevels, [-95.001, 33])];

// A single missing hour is enough to refuse the whole chart.
test.each([
  ['all its hours', tideLevels, MapSubPanel.TideChart],
  ['an hour missing', { ...tideLevels, f007: undefined }, null],
])('a tide point with %s', async (_, levels, panel) => {
  const { uiStore, mapStore, map, selection } = open(MapType.Tides);
  runInAction(() => {
    mapStore.lakeMaps = { tidalAreaMap: { id: 1, tilePath: 'tides/bay_f000_f048' } } as never;
  });
  // The farther dot comes first and has only f000, so the chart opens only if the nearer dot is
  // the one read.
  map.features = {
    [MapLayer.TideFill]: [feature({ tide_max: 2 })],
    [MapLayer.TideDots]: [feature({ f000: 1 }, [-94, 33]), feature(levels, [-95.001, 33])],
  };
  await selection.onPress([-95, 33]);
  expect(uiStore.activeMapSubPanel).toBe(panel);
  // The position is the pressed place, not the dot at -95.001.
  expect(uiStore.selectedTideForecast?.position).toEqual(panel ? [-95, 33] : undefined);
  expect(uiStore.selectedTideForecast?.waterLevels[3]?.value).toBe(panel ? tideLevels.f003! / 10_000 : undefined);
});

test('fresh conditions of the same lake leave the selection alone, another lake ends it', () => {
  const { uiStore, selection } = open(MapType.Patterns);
  const stop = selection.activate();
  runInAction(() => (uiStore.selectedLake = lakeAt(1, -95)));
  expect(uiStore.activeMapSubPanel).toBe(MapSubPanel.LayerOptions);
  runInAction(() => (uiStore.selectedLake = lakeAt(2, -92)));
  expect(uiStore.activeMapSubPanel).toBeNull();
  stop();
});

test('a guided tour selects the reach whose flow changes most, once the streams are drawn', async () => {
  const { uiStore, view, map, selection } = open(MapType.Streamflow);
  const stop = selection.activate();
  view.setMapReady(false);
  runInAction(() => {
    uiStore.activeMapSubPanel = null;
    uiStore.shouldAutoSelectStreamflowSegment = true;
  });
  // Longer than the tour's patience of 4 seconds, yet nothing is given up: the timers start only
  // when the map is ready.
  await vi.advanceTimersByTimeAsync(10_000);
  view.setMapReady(true);
  // The first look comes after 500 ms and finds nothing. The last is not due before 4000, so the
  // search goes on.
  await vi.advanceTimersByTimeAsync(2000);
  expect(uiStore.selectedFlowline).toBeNull();
  // Reach 2 changes by 45 and reach 1 by 1. Reach 3 has the widest gap, but with its f000 of -1 it
  // must not be chosen.
  map.features = {
    [MapLayer.FlowForecastLine]: [
      feature({ comid: 1, f000: 5, f003: 6 }),
      feature({ comid: 2, f000: 50, f003: 5 }),
      feature({ comid: 3, f000: -1, f003: 900 }),
    ],
  };
  selection.onIdle();
  await vi.advanceTimersByTimeAsync(0);
  expect(uiStore.selectedFlowline?.comid).toBe(2);
  expect(uiStore.shouldAutoSelectStreamflowSegment).toBe(false);
  stop();
});

test.each([
  ['streamflow', MapType.Streamflow, 'shouldAutoSelectStreamflowSegment'],
  ['tides', MapType.Tides, 'shouldAutoSelectTidePoint'],
] as const)('a guided tour of the %s goes on when there is no chart to open', async (feature, layer, flag) => {
  const { stores, uiStore, selection } = open(layer);
  const stop = selection.activate();
  stores.toolTipStore.startFeatureSequence(feature, { skipResetBounds: true });
  runInAction(() => {
    uiStore.activeMapSubPanel = null;
    uiStore[flag] = true;
  });
  stores.toolTipStore.hideTooltip(`${feature}Map`);
  // Past the last look at 4000 ms, which clears the flag and hides the graph step, so the timeline
  // step follows.
  await vi.advanceTimersByTimeAsync(5000);
  expect([uiStore[flag], stores.toolTipStore.activeTooltipId]).toEqual([false, `${feature}Timeline`]);
  stop();
});

test.each([
  ['streamflow', MapType.Streamflow, 'shouldAutoSelectStreamflowSegment'],
  ['tides', MapType.Tides, 'shouldAutoSelectTidePoint'],
] as const)('a chart of the %s that is found after its step is over stays closed', async (feature, layer, flag) => {
  const { stores, uiStore, mapStore, map, selection } = open(layer);
  const stop = selection.activate();
  // Holds the query open until the test calls find. One variable will do, as looks run one after
  // the other.
  let find = () => {};
  vi.spyOn(map, 'findFeatures').mockImplementation(async () => {
    await new Promise<void>((resolve) => (find = resolve));
    return layer === MapType.Tides ? tide : [reach];
  });
  stores.toolTipStore.startFeatureSequence(feature, { skipResetBounds: true });
  runInAction(() => {
    mapStore.lakeMaps = { tidalAreaMap: { id: 1, tilePath: 'tides/bay_f000_f048' } } as never;
    uiStore.activeMapSubPanel = null;
    uiStore[flag] = true;
  });
  stores.toolTipStore.hideTooltip(`${feature}Map`);
  await vi.advanceTimersByTimeAsync(1000);
  // The step ends while its query is still pending; the reaction clears the flag, and the late
  // result must then open nothing.
  stores.toolTipStore.passOver(`${feature}Graph`);
  find();
  await vi.advanceTimersByTimeAsync(5000);
  expect([uiStore[flag], uiStore.activeMapSubPanel, stores.toolTipStore.activeTooltipId]).toEqual([
    false,
    null,
    `${feature}Timeline`,
  ]);
  stop();
});
