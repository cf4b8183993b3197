/*
 * Answers which features a tile shows for the path of a tile set. layersOf first looks the whole
 * path up among the fixed sets, then splits it into a set, a key and a run for those that depend
 * on a lake, a day or a cycle. Shapes go into one Cutter per layer, built when first needed and
 * kept, so that later tiles only cut them; streams and the points of waves and water levels come
 * from functions that take the tile itself. lakesIn chooses the lakes that matter to a tile before
 * their costly parts are made. A path that names nothing known gives null, while a known one
 * without features here gives empty layers.
 */
import type { Feature } from 'geojson';
import { reservoirOf, shapeOf, watersOf } from './catalogue';
import { clarityBands } from './clarity';
import { areasOf, continents, stateBorders } from './country';
import { findLake, worldLakes, type WorldLake } from './lakes';
import { waterOfLake, waterOfPond, type OpenWater } from './openWater';
import { drawSections } from './sections';
import { flowForecast, flowlines, inflowPoints } from './streams';
import { tideContours, waterLevelDots } from './tides';
import {
  boundsOf,
  boxOf,
  Cutter,
  extent,
  feature,
  overlaps,
  remember,
  type Box,
  type Tile,
  type TileFeature,
  type TileLayers,
} from './tile';
import { settlement } from './towns';
import { unmappedWaters } from './unmapped';
import { lakeDots, shorePoints, windArrows } from './waves';

/** The paths of the tile sets. Days are written yyyy-MM-dd, a cycle as the app reads it. */
export const tilePaths = {
  base: 'base',
  hydrography: 'hydrography',
  lakes: 'lakes',
  inflows: 'inflows',
  /** The app falls back to this path before it knows any. */
  shores: 'tiles/windeffects/e943a260-c34f-4742-be4d-608f602214e4',
  waves: 'waves',
  // layersOf splits these paths at the slashes again, so the order of set, key and run has to stay
  // the same in both places.
  clarity: (lake: WorldLake, day: string) => `clarity/${lake.id}/${day}`,
  sections: (lake: WorldLake) => `sections/${lake.id}`,
  /** Below "v2", as the next one. */
  flow: (cycle: string) => `flow/${cycle}`,
  // The key is that of the tidal area, not the lake's id as in the other sets.
  tides: (lake: WorldLake, run: string) => `tides/${lake.tidalAreaKey}/${run}`,
};

type Layers<Shapes> = Record<string, Shapes>;
const cutters = (layers: Layers<Feature[]>): Layers<Cutter> =>
  Object.fromEntries(Object.entries(layers).map(([name, features]) => [name, new Cutter(features)]));
/**
 * A layer with nothing in this tile stays in the result as an empty list.
 */
const cutAll = (layers: Layers<Cutter>, tile: Tile): TileLayers =>
  Object.fromEntries(Object.entries(layers).map(([name, cutter]) => [name, cutter.cut(tile)]));

/**
 * The middle of the box, which for a bent shape can lie outside the shape itself.
 */
const middleOf = ([west, south, east, north]: Box) => [(west + east) / 2, (south + north) / 2];

/** A lake's land with its streams reaches this far beyond its water at most. */
export function withLand([west, south, east, north]: Box): Box {
  // In degrees, and the same on all four sides: a box 0.2 wide and 0.1 high grows by 0.17 each
  // way.
  const margin = 0.85 * Math.max(east - west, north - south);
  return [west - margin, south - margin, east + margin, north + margin];
}

/** Tells without making the lake that it lies too far away to reach into a box. */
function isFarFrom([west, south, east, north]: Box, { longitude, latitude, surfaceAcres }: WorldLake) {
  // Grows with the side of a square of the same area: 10,000 acres give 0.38 degrees. It has to be
  // no less than the lake's real reach, land included where that is asked for, since lakesIn drops
  // a lake here before it looks at the true bounds.
  const degrees = 0.0038 * Math.sqrt(surfaceAcres);
  return (
    longitude + degrees < west || longitude - degrees > east || latitude + degrees < south || latitude - degrees > north
  );
}

/** The lakes that reach into a box, with their land if asked for. */
export const lakesIn = (box: Box, reach: (bounds: Box) => Box = (bounds) => bounds) =>
  worldLakes.filter((lake) => !isFarFrom(box, lake) && overlaps(reach(shapeOf(lake).bounds), box));

/**
 * There is room for every lake, so none is built twice. The lakes and hydrography sets share these
 * cutters and take different layers from them.
 */
const lakeCutters = remember(worldLakes.length, (lake: WorldLake) => {
  const { outline, polygonId } = shapeOf(lake);
  const flags = { has_turbidity_map: lake.hasTurbidityMap, has_section_of_lake_map: lake.hasSectionOfLakeMap };
  const place = { type: 'Point' as const, coordinates: [lake.longitude, lake.latitude] };
  // From acres to square kilometres: 1000 acres become 4.05.
  const area = Number((lake.surfaceAcres * 0.00404686).toFixed(2));
  return cutters({
    lake_polygon: [feature(outline, { lake_id: lake.id, ...flags })],
    lake_label: [feature(place, { lake_id: lake.id, lake_name: lake.name, area })],
    nhdwaterbody: [feature(outline, { ftype: 436, permanent_identifier: polygonId })],
  });
});

const unmappedCutters = remember(1, () => {
  const ofType = (type: number) =>
    unmappedWaters()
      .filter(({ ftype }) => ftype === type)
      .map(({ id, ftype, shape }) => feature(shape, { ftype, permanent_identifier: id }));
  // The type decides the layer, and waters of any other type appear in neither. The water layer of
  // the country below takes them all.
  return cutters({ nhdwaterbody: ofType(390), nhdarea: ofType(460) });
});

const countryCutters = remember(1, () =>
  cutters({
    // The continents come without their great lakes.
    water: unmappedWaters().map(({ shape }) => feature(shape, {})),
    land: [...continents(), ...areasOf('states').map(({ area }) => feature(area.geometry, {}))],
    border: [feature(stateBorders(), {})],
    state: areasOf('states').map(({ area, bounds }) =>
      feature({ type: 'Point', coordinates: middleOf(bounds) }, { name: area.properties.name }),
    ),
  }),
);
/** The country without its towns: land, borders, states and the great lakes. */
export const countryLayers = (tile: Tile) => cutAll(countryCutters(), tile);
const settlementCutters = remember(worldLakes.length, (lake: WorldLake) => cutters(settlement(lake)));
/**
 * Keeps fewer lakes than the cutters above; one that has dropped out is drawn anew when asked for
 * again.
 */
const sectionCutters = remember(16, (lake: WorldLake) => cutters(drawSections(reservoirOf(lake), watersOf(lake))));
/**
 * remember would take the lake alone as the key, and one day's bands would then be shown for every
 * other day, so the key joins both.
 */
const clarityCutters = remember(
  48,
  (lake: WorldLake, day: string) => cutters({ waterclarity: clarityBands(lake, day) }),
  (lake, day) => `${lake.id}/${day}`,
);
/**
 * The cycle is an instant in milliseconds here, already read from the path, so both ways of
 * writing it share one entry.
 */
const tideCutters = remember(
  4,
  (lake: WorldLake, cycle: number) => cutters({ tide_contours: tideContours(lake, cycle) }),
  (lake, cycle) => `${lake.id}/${cycle}`,
);

/** Lies below the land. */
const wholeTile: TileFeature = {
  type: 3,
  geometry: [
    [
      [0, 0],
      [extent, 0],
      [extent, extent],
      [0, extent],
      [0, 0],
    ],
  ],
  tags: {},
};

/** Below this zoom a lake is smaller than the picture of a wave. */
const leastWaveZoom = 8;

/** Where a tile shows waves. */
function openWaters(tile: Tile): OpenWater[] {
  if (tile.z < leastWaveZoom) return [];
  // Only type 390 counts as a pond with waves. Its bounds are compared with the tile's box first,
  // so that ponds elsewhere cost no more than that.
  const ponds = unmappedWaters().filter(({ ftype, shape }) => ftype === 390 && overlaps(boundsOf(shape), boxOf(tile)));
  return [...lakesIn(boxOf(tile)).map(waterOfLake), ...ponds.map(waterOfPond)];
}

/** What a tile shows of all lakes, by its set. */
const sets: Record<string, (tile: Tile) => TileLayers> = {
  [tilePaths.base]: (tile) => {
    // Roads and places lie on the land, so a lake counts even when its water ends outside the
    // tile.
    const towns = lakesIn(boxOf(tile), withLand).map((lake) => cutAll(settlementCutters(lake), tile));
    return {
      sea: [wholeTile],
      ...countryLayers(tile),
      road: towns.flatMap(({ road = [] }) => road),
      place: towns.flatMap(({ place = [] }) => place),
    };
  },
  // Lakes are chosen twice: by their water alone for the outlines, and with their land for the
  // streams, which run beyond the shore.
  [tilePaths.hydrography]: (tile) => {
    const { nhdwaterbody = [], nhdarea = [] } = cutAll(unmappedCutters(), tile);
    return {
      nhdwaterbody: [
        ...nhdwaterbody,
        ...lakesIn(boxOf(tile)).flatMap((lake) => lakeCutters(lake).nhdwaterbody!.cut(tile)),
      ],
      nhdarea,
      nhdflowline: flowlines(tile, lakesIn(boxOf(tile), withLand)),
    };
  },
  [tilePaths.lakes]: (tile) => {
    const lakes = lakesIn(boxOf(tile)).map(lakeCutters);
    return {
      lake_polygon: lakes.flatMap(({ lake_polygon }) => lake_polygon!.cut(tile)),
      lake_label: lakes.flatMap(({ lake_label }) => lake_label!.cut(tile)),
    };
  },
  [tilePaths.inflows]: (tile) => ({ flowpoints: lakesIn(boxOf(tile)).flatMap((lake) => inflowPoints(tile, lake)) }),
  [tilePaths.shores]: (tile) => {
    // Found once for both layers, so arrows and shore points belong to the same waters.
    const lakes = openWaters(tile);
    return {
      fetch: lakes.flatMap((lake) => shorePoints(tile, lake)),
      wind_labels: lakes.flatMap((lake) => windArrows(tile, lake)),
    };
  },
  [tilePaths.waves]: (tile) => ({ 'lake-dots': openWaters(tile).flatMap((lake) => lakeDots(tile, lake)) }),
};

/** Whether a text is a day as yyyy-MM-dd. */
export const isDay = (text: string) => /^\d{4}-\d\d-\d\d$/.test(text) && !Number.isNaN(Date.parse(text));

/** The instant that yyyyMMddHH or yyyyMMdd_HH names. */
export function readCycle(text: string) {
  // A text in neither form leaves every part undefined and the date becomes NaN, which callers
  // treat as no cycle. An hour of 06 is read as T06:00Z, so in UTC.
  const [, year, month, day, hour] = /^(\d{4})(\d\d)(\d\d)_?(\d\d)$/.exec(text) ?? [];
  return Date.parse(`${year}-${month}-${day}T${hour}:00Z`);
}

/** What one tile shows; null where there is no such set. */
export function layersOf(path: string, tile: Tile): TileLayers | null {
  // Comes before the split because the path of the shores has slashes of its own. hasOwn keeps a
  // path such as "constructor" from finding what every object inherits.
  if (Object.hasOwn(sets, path)) return sets[path]!(tile);
  const [set, key = '', run = ''] = path.split('/');
  // A key that is no cycle falls through to the checks below, none of which knows this set, and
  // ends as null.
  if (set === 'flow' && readCycle(key)) {
    return {
      'nwm-flowlines': flowForecast(tile, lakesIn(boxOf(tile), withLand), readCycle(key)),
    };
  }
  if (set === 'tides') {
    const lake = worldLakes.find(({ tidalAreaKey }) => tidalAreaKey === key);
    // yyyyMMdd_HH has 11 characters, and whatever follows them in the run is ignored. The form
    // without the underscore has only 10, so nothing may follow it.
    const cycle = readCycle(run.slice(0, 11));
    if (!lake || !cycle) return null;
    // The dots walk a grid over the tile, which is skipped where the lake does not reach. The
    // layer is still there, only empty.
    const dots = overlaps(shapeOf(lake).bounds, boxOf(tile)) ? waterLevelDots(tile, lake, cycle) : [];
    return { ...cutAll(tideCutters(lake, cycle), tile), 'water-level-dots': dots };
  }
  // In the sets that remain the key is a lake's id.
  const lake = findLake(Number(key));
  if (!lake) return null;
  // A lake without such a map gives null, not empty layers.
  if (set === 'sections' && lake.hasSectionOfLakeMap) return cutAll(sectionCutters(lake), tile);
  // The day is checked before the cutters are asked for, so a malformed one neither reaches
  // clarityBands nor takes one of the 48 places.
  if (set === 'clarity' && lake.hasTurbidityMap && isDay(run)) return cutAll(clarityCutters(lake, run), tile);
  return null;
}
