/*
 * Builds the view models of the map layers from made-up situations and evaluates their filters,
 * paint and layout against the properties of single features, so no map has to be drawn. The
 * groups start from `full`, and `but` lays changes over it. It merges the three stores only one
 * field deep: a nested object such as `selectedLakeMaps` is replaced whole, as are `props` and
 * `userLakes`. The first group runs over all of `models`, the others check the choices of single
 * layers.
 */
import { LakeType, MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapContainerType, MapTool, TournamentSeries } from '@/stores/mapVocabulary';
import { LakeFeatureType } from '@/stores/ui/vocabulary';
import { UITheme } from '@/theme/UITheme';
import { overlays } from '.';
import { ViewModel as BestAreas } from './BestAreas';
import { ViewModel as FlowForecastMap } from './FlowForecastMap';
import { ViewModel as InflowPoints } from './InflowPoints';
import { ViewModel as LakeLabels } from './LakeLabels';
import { ViewModel as LakeNameLabels } from './LakeNameLabels';
import { ViewModel as LakePolygon } from './LakePolygon';
import type { LayerModel, LayerModelClass } from './layerView';
import { ViewModel as NHDMap } from './NHDMap';
import { ViewModel as RecentSatelliteLayer } from './RecentSatelliteLayer';
import { faultsOf, isDrawn, layerOf, modelOf, rgb, valueOf, type Situation } from './testLayers';
import { ViewModel as TidesMap } from './TidesMap';
import { ViewModel as TournamentPatterns } from './TournamentPatterns';
import { ViewModel as WaterClarity } from './WaterClarity';

// The map itself needs a browser.
vi.mock('@/platform/mapView', () => ({ Layer: () => null, Source: () => null }));

const HOUR = 3_600_000;
/**
 * Months count from 0, so 11 is December. The moment must agree with the cycles written as text in
 * `full`, or the hours of `at` would no longer count from the start of those runs.
 */
const cycle = Date.UTC(2026, 11, 25, 6);
const { LowerEnd, MidLake, UpperEnd } = MajorSectionOfLake;
const { MainLake, MainRiver, Backwater } = SectionOfLake;
const pattern = (majorSectionOfLake: string, minorSectionOfLake: string) => ({
  majorSectionOfLake,
  minorSectionOfLake,
});
/**
 * Counts of 4, 4 and 1 give a tie and a clear last. `LowerEnd` comes first in this list but is
 * expected second, so a ranking that merely kept this order would fail.
 */
const patterns = [
  ...Array.from({ length: 4 }, () => pattern(LowerEnd, MainLake)),
  ...Array.from({ length: 4 }, () => pattern(MidLake, MainRiver)),
  pattern(UpperEnd, Backwater),
];
const lakeMap = (description: object) => ({ hasMap: true, description });

/** A lake with everything. */
const full: Situation = {
  uiStore: {
    selectedLake: { id: 7, polygonIds: ['own'], surfaceAcres: 1000, lakeType: LakeType.TVA },
    selectedLakeMaps: {
      [MapType.WaterClarity]: lakeMap({ tilePath: 'clarity/7' }),
      [MapType.Patterns]: lakeMap({ tilePath: 'sections/7' }),
      [MapType.Tides]: lakeMap({ tilePath: 'tides/run_h024_f048', cycle: '20261225_06' }),
    },
    timelineMoment: cycle,
    windEffects: { speed: 12, gust: 15, direction: 200, directionString: 'S' },
    patternsOnMap: patterns,
    bestAreaResults: { major: LowerEnd, minor: MainLake, patternCount: 4, patterns: [] },
    selectedTideForecast: { position: [-95, 32] },
    selectedFlowline: { comid: 5 },
    anglersOnMap: [{ anglerId: 'barcroftJoel', position: [-95, 32] }],
  },
  mapStore: {
    latestFlowForecastMap: { cycle: '2026122506', tilePath: 'flow/2026122506.pmtiles' },
    recentSatelliteTileUrl: 'https://tiles.example/{z}/{x}/{y}.webp',
  },
  settingsStore: {
    isAnglerLocationsEnabled: true,
    showAnglerLocations: true,
    selectedTournamentSeries: TournamentSeries.Tavrel,
  },
  userLakes: [{ id: 1_000_001, name: 'Pond', location: { longitude: -95, latitude: 32 }, polygonIds: ['pond'] }],
};
/** The same with other fields and properties. */
const but = (fields: Situation): Situation => ({
  ...full,
  ...fields,
  uiStore: { ...full.uiStore, ...fields.uiStore },
  mapStore: { ...full.mapStore, ...fields.mapStore },
  settingsStore: { ...full.settingsStore, ...fields.settingsStore },
});
const at = (hours: number) => but({ uiStore: { timelineMoment: cycle + hours * HOUR } });
const on = (mapType: MapType, basemap: Basemap = Basemap.Simple) => ({ props: { mapType, basemap } });

const models: Record<string, LayerModelClass> = {
  LakeLabels,
  LakeNameLabels,
  LakePolygon,
  NHDMap,
  ...Object.fromEntries(Object.entries(overlays).map(([name, { Model }]) => [name, Model])),
};

describe.each(Object.entries(models))('%s', (_, Model) => {
  test.each([
    ['light', Basemap.Simple, UITheme.Light],
    ['dark', Basemap.Simple, UITheme.Dark],
    ['over imagery', Basemap.Satellite, UITheme.Dark],
  ])('has rules that the map accepts: %s', (_style, basemap, uiTheme) => {
    // With the slider at 0.5 the flow threshold lies halfway from -2 to 4, at 1. `flowColor` then
    // gives a condition instead of a plain colour, and that form is checked too.
    const model = modelOf(
      Model,
      but({ uiStore: { uiTheme, flowFilterValue: 0.5 }, ...on(MapType.AnnualAverageFlow, basemap) }),
    );
    expect(model.layers).not.toEqual([]);
    expect(faultsOf(model)).toEqual([]);
  });

  test('waits for its tiles', () => {
    const nothing: Situation = { mapStore: { baseMapUrls: null }, uiStore: { windEffects: null } };
    const model: LayerModel = modelOf(Model, nothing);
    expect(faultsOf(model)).toEqual([]);
  });
});

/**
 * Takes the name of the paint property from the layer's type: `fill-color` for a fill,
 * `line-color` for a line. Symbols have no `symbol-color`, so they can't be asked this way.
 */
const colorOf = (model: LayerModel, id: string, properties: object) =>
  valueOf(layerOf(model, id), 'paint', `${layerOf(model, id).type}-color`, properties as never);

describe('water clarity', () => {
  // A band has its own colour only if both edges fit: 0.9 to 1 ends where 0.95 to 1 does and still
  // falls back to green.
  test.each([
    [0.45, 0.5, '#678a51'],
    [0.95, 1, '#845546'],
    [0.9, 1, 'green'],
    [0.4, 0.475, 'green'],
  ])('the band from %d to %d', (min, max, color) => {
    expect(colorOf(modelOf(WaterClarity, full), 'OverviewFill', { min, max })).toBe(rgb(color));
  });

  // A band passes if the filter's value lies in it, edges included. 0.6 ends one band and starts
  // the next, so both show; 0 and 1 have a band on one side only.
  test.each([
    [0.6, [0.55, 0.6]],
    [0, [0]],
    [1, [0.95]],
  ])('the filter at %d shows the water around it', (waterClarityFilterValue, shown) => {
    const model = modelOf(
      WaterClarity,
      but({ uiStore: { waterClarityFilterValue }, props: { waterClarityTool: MapTool.Filter } }),
    );
    // Dividing gives the very numbers that 0.55 and 0.6 are written as, and each band ends exactly
    // where the next one starts. Adding up 0.05 would drift off these edges.
    const bands = Array.from({ length: 20 }, (_, index) => ({ min: index / 20, max: (index + 1) / 20 }));
    const passed = bands.filter((band) => isDrawn(layerOf(model, 'FilterFill'), band));
    expect(passed.map(({ min }) => min)).toEqual(shown);
  });
});

describe('sections', () => {
  const section = (majorsectiontype: string, subtype: string, id = 1) => ({ majorsectiontype, subtype, id });

  // The pair of names decides: `UpperEnd` and `MainLake` both occur among the patterns, but not
  // together, so that section counts as empty, just like one with unknown names.
  test.each([
    ['of equal ones the first in order', section(MidLake, MainRiver), '#027afd', 'mapIconCircleA', '4'],
    ['the other', section(LowerEnd, MainLake), '#3180d6', 'mapIconCircleB', '4'],
    ['the third', section(UpperEnd, Backwater), '#5f85ae', 'mapIconCircleC', '1'],
    ['without patterns', section(UpperEnd, MainLake), '#181a20', null, null],
    ['unheard of', section('Sea', 'Shelf'), '#181a20', null, null],
  ])('are ranked by their patterns: %s', (_, properties, color, marker, count) => {
    const model = modelOf(TournamentPatterns, full);
    const symbol = layerOf(model, 'sectionOfLakeSymbol');
    expect(colorOf(model, 'sectionOfLakeFill', properties)).toBe(rgb(color));
    expect(isDrawn(symbol, properties)).toBe(marker !== null);
    if (!marker) return;
    expect(valueOf(symbol, 'layout', 'icon-image', properties)).toBe(marker);
    expect(valueOf(symbol, 'layout', 'text-field', properties)).toBe(count);
  });

  test('the selected one is white', () => {
    const selectedLakeFeature = { type: LakeFeatureType.SectionOfLake, id: 3, ...pattern(LowerEnd, MainLake) };
    const situation = but({ uiStore: { selectedLakeFeature } });
    const ranked = modelOf(TournamentPatterns, situation);
    // Both sections have the names of the selected one, so only the id tells them apart: 3 turns
    // white, 4 keeps the colour of its rank.
    expect(colorOf(ranked, 'sectionOfLakeFill', section(LowerEnd, MainLake, 3))).toBe(rgb('white'));
    expect(colorOf(ranked, 'sectionOfLakeFill', section(LowerEnd, MainLake, 4))).toBe(rgb('#3180d6'));
    // The best area is selected as a whole, whatever its parts are called.
    const best = modelOf(BestAreas, situation);
    expect(colorOf(best, 'bestAreaFill', section(LowerEnd, MainLake, 4))).toBe(rgb('white'));
    expect(colorOf(modelOf(BestAreas, full), 'bestAreaFill', section(LowerEnd, MainLake, 4))).toBe(rgb('#0a84ff'));
  });
});

describe('lakes', () => {
  // A null colour stands for a lake that this fill leaves out, as it does with 7, the selected
  // lake of `full`. With wind effects a lake needs no flag to be blue.
  test.each([
    ['with the map', MapType.WaterClarity, { lake_id: 1, has_turbidity_map: true }, '#284465'],
    ['without the map', MapType.WaterClarity, { lake_id: 1, has_turbidity_map: false }, '#444'],
    ['on a layer for all', MapType.WindEffects, { lake_id: 1 }, '#284465'],
    ['the selected one', MapType.WindEffects, { lake_id: 7 }, null],
  ])('%s', (_, mapType, properties, color) => {
    const model = modelOf(LakePolygon, but(on(mapType)));
    expect(isDrawn(layerOf(model, 'LakeFill'), properties)).toBe(color !== null);
    if (color) expect(colorOf(model, 'LakeFill', properties)).toBe(rgb(color));
  });

  // Lacking a map is not enough to bring up this fill: with the same null, the layer of tides must
  // still leave it out.
  test.each([
    ['has the map', MapType.WaterClarity, full.uiStore!.selectedLakeMaps, false],
    ['lacks the map', MapType.WaterClarity, null, true],
    ['on the map of inflows', MapType.AnnualAverageFlow, null, true],
    ['on a layer that draws it', MapType.Tides, null, false],
  ])('the selected one is drawn if it %s', (_, mapType, selectedLakeMaps, isShown) => {
    const model = modelOf(LakePolygon, but({ uiStore: { selectedLakeMaps }, ...on(mapType) }));
    expect(isDrawn(layerOf(model, 'SelectedLakeFill'), { lake_id: 7 })).toBe(isShown);
  });

  test.each([
    [7, 24.9, false],
    [7, 25, true],
    [8, 1, true],
  ])('at zoom %d a lake of %d km² has a name: %s', (zoom, area, isNamed) => {
    expect(isDrawn(layerOf(modelOf(LakeLabels, full), 'LakeLabel'), { lake_id: 1, area }, zoom)).toBe(isNamed);
  });

  // Null counts as out of focus, so a check for `false` alone would lose the button. Outside
  // `MapPanel` even `false` gives none.
  test('names turn into buttons when the selected lake is out of focus, on the Map tab', () => {
    const iconOf = (selectedLakeInFocus: boolean | null, mapContainerType: MapContainerType) => {
      const model = modelOf(LakeLabels, but({ uiStore: { selectedLakeInFocus }, props: { mapContainerType } }));
      return valueOf(layerOf(model, 'LakeLabel'), 'layout', 'icon-image', {});
    };
    expect(iconOf(null, MapContainerType.MapPanel)).toBe('lakeLabelBlueBackground');
    expect(iconOf(true, MapContainerType.MapPanel)).toBeNull();
    expect(iconOf(false, MapContainerType.Onboard)).toBeNull();
  });
});

describe('streams and inflows', () => {
  // The indices run like `flowClasses`, 0 for the largest. The highest `minZoom` there is 9, so at
  // the default zoom of 12 none of those classes is hidden by its zoom.
  const drawnClasses = (model: LayerModel, prefix: string, properties: object, zoom = 12) =>
    [0, 1, 2, 3, 4].filter((index) => isDrawn(layerOf(model, prefix + index), properties as never, zoom));

  // Each bound belongs to the class above it: 3 is in the first class, 2.99 in the second.
  // Comparing the whole list of drawn classes also finds a gap or an overlap at a bound.
  test.each([
    [3, 0],
    [2.99, 1],
    [1, 2],
    [0, 3],
    [-0.01, 4],
  ])('a flow of class %d is drawn once', (qema_bucket, index) => {
    const model = modelOf(NHDMap, but(on(MapType.AnnualAverageFlow)));
    expect(drawnClasses(model, 'flow_flowline_', { qema_bucket, ftype: 460 })).toEqual([index]);
  });

  test('cards show the flow whatever layer and filter the Map tab has', () => {
    // A slider at 1 puts the threshold at 4, so on the tab a flow of 3.5 loses its colour and 4
    // just keeps it. A preview reckons with 0 instead, which gives the lowest threshold, -2, and
    // the plain colour.
    const situation = { uiStore: { flowFilterValue: 1 }, mapStore: { selectedMapLayer: MapType.Streamflow } };
    const river = { qema_bucket: 3.5, ftype: 460 };
    const props = { mapType: MapType.AnnualAverageFlow, isPreview: true };
    expect(colorOf(modelOf(NHDMap, but({ ...situation, props })), 'flow_flowline_0', river)).toBe(rgb('#e4148d'));
    const onTab = modelOf(NHDMap, but({ ...situation, ...on(MapType.AnnualAverageFlow) }));
    expect(colorOf(onTab, 'flow_flowline_0', river)).toBe(rgb('#1c1b18'));
    expect(colorOf(onTab, 'flow_flowline_0', { ...river, qema_bucket: 4 })).toBe(rgb('#e4148d'));
  });

  // The next area counts at zoom 9, where 10 is enough even when it comes as text, but no longer
  // at zoom 10. An inflow without that property has to wait until zoom 13.
  test.each([
    [9, { next_areasqkm: 9 }, false],
    [9, { next_areasqkm: '10' }, true],
    [10, { next_areasqkm: 1 }, true],
    [12, {}, false],
    [13, {}, true],
  ])('at zoom %d the inflow %o', (zoom, properties, isShown) => {
    const shown = drawnClasses(
      modelOf(InflowPoints, full),
      'flowpoints_circle_',
      { qema_bucket: 1, ...properties },
      zoom,
    );
    expect(shown).toHaveLength(isShown ? 1 : 0);
  });
});

describe('hydrography over imagery', () => {
  test.each([
    ['the user’s own lake', { ftype: 390, permanent_identifier: 'pond' }, true],
    ['another lake', { ftype: 390, permanent_identifier: 'x' }, false],
    ['the selected lake', { ftype: 390, permanent_identifier: 'own' }, false],
  ])('%s', (_, properties, isShown) => {
    // `own` is also a polygon of the selected lake in `full`. Being selected outweighs being the
    // user's, so it stays hidden here.
    const userLakes = [{ polygonIds: ['pond', 'own'] }];
    const model = modelOf(NHDMap, but({ userLakes, ...on(MapType.WindEffects, Basemap.Satellite) }));
    expect(isDrawn(layerOf(model, 'NHDWaterbodyFill'), properties)).toBe(isShown);
  });
});

describe('streamflow', () => {
  // Hours are rounded down to steps of 3, before the start too: -0.5 falls to -3, `h003`, and
  // -3.98 to -6, `h006`. Beyond the ends the last property stays: -70 stops at `h066`, 200 at
  // `f180`.
  test.each([
    [-0.5, 'h003'],
    [-3.98, 'h006'],
    [0, 'f000'],
    [2.99, 'f000'],
    [3, 'f003'],
    [-70, 'h066'],
    [200, 'f180'],
  ])('%d hours from the start of the forecast: %s', (hours, property) => {
    expect(modelOf(FlowForecastMap, at(hours)).selectedFlowForecastProperty).toBe(property);
  });

  test.each([
    [0.49, null],
    [0.5, 'arrowSlow'],
    [30, 'arrowMedium'],
    [100, 'arrowFast'],
  ])('a flow of %d has the arrow %s', (flow, arrow) => {
    const layer = layerOf(modelOf(FlowForecastMap, at(3)), 'FlowForecastArrow');
    const reach = { comid: 1, f000: 0, f003: flow };
    expect(isDrawn(layer, reach)).toBe(arrow !== null);
    // At hour 3 the arrow goes by `f003`, but a negative `f000` must hide it all the same, however
    // strong the chosen flow is.
    expect(isDrawn(layer, { ...reach, f000: -1 })).toBe(false);
    if (arrow) expect(valueOf(layer, 'layout', 'icon-image', reach)).toBe(arrow);
  });

  test('the selected reach is white', () => {
    const model = modelOf(FlowForecastMap, at(0));
    expect(colorOf(model, 'FlowForecastLine', { comid: 5, f000: 30 })).toBe(rgb('white'));
    expect(colorOf(model, 'FlowForecastLine', { comid: 6, f000: 30 })).toBe(rgb('#00c791'));
  });
});

describe('tides', () => {
  // The start of the run is frame 24, so hour 10 is frame 34, and 10.5 rounds up to 35. Beyond the
  // ends the frame is held, at 72 or 0. Colour outlasts the final frame a little: at 48.6 it is
  // still there, at 48.8 the pattern takes its place.
  test.each([
    [10, '34', true],
    [10.5, '35', true],
    [10.49, '34', true],
    [48.6, '72', true],
    [48.8, '72', false],
    [-24.8, '0', false],
  ])('%d hours from the start of the run: frame %s, in colour: %s', (hours, time_step, isColored) => {
    const model = modelOf(TidesMap, at(hours));
    expect(isDrawn(layerOf(model, 'TideFill'), { time_step })).toBe(isColored);
    expect(isDrawn(layerOf(model, 'TideFillPattern'), { time_step })).toBe(!isColored);
  });

  test.each([
    [-0.9, '#ff0000'],
    [-0.8, '#aa5656'],
    [0, '#b5b5b5'],
    [0.9, '#56a6aa'],
    [0.95, '#00f3ff'],
  ])('a tide of %d', (tide_max, color) => {
    expect(colorOf(modelOf(TidesMap, full), 'TideFill', { tide_max })).toBe(rgb(color));
  });

  // `full` gives its tides only a path and a cycle, so both zooms here are the fallback.
  test('a run that says nothing about zooms has tiles from 8 to 11', () => {
    expect(modelOf(TidesMap, full).sources[0]!.spec).toMatchObject({ minzoom: 8, maxzoom: 11 });
  });
});

describe('recent imagery', () => {
  test.each([
    [Basemap.Satellite, UITheme.Dark, '#555', 0.8],
    [Basemap.Simple, UITheme.Dark, '#333', 0.7],
    [Basemap.Simple, UITheme.Light, '#999', 0.7],
  ])('lies over a dimmed map: %s, %s', (basemap, uiTheme, color, opacity) => {
    const model = modelOf(RecentSatelliteLayer, but({ uiStore: { uiTheme }, ...on(MapType.RecentSatellite, basemap) }));
    const shade = layerOf(model, 'recent-satellite-bg-fill');
    expect(shade.paint).toEqual({ 'fill-color': color, 'fill-opacity': opacity });
  });
});

test('each angler stands with the name in front of those further north', () => {
  const anglersOnMap = [
    { anglerId: 'bargateVictor', position: [-95, 31] },
    { anglerId: 'barcroftJoel', position: [-95, 33] },
    { anglerId: 'barmoreTrent', position: [-95, 32] },
  ];
  const model = modelOf(LakeNameLabels, but({ uiStore: { anglersOnMap } }));
  // From north to south. Later layers lie over earlier ones, so the southernmost angler, at 31,
  // comes last and stands in front. Each layer may draw just one of the names.
  const names = ['barcroftJoel', 'barmoreTrent', 'bargateVictor'];
  expect(model.layers.map(({ spec }) => names.filter((imageName) => isDrawn(spec, { imageName })))).toEqual(
    names.map((name) => [name]),
  );
});
