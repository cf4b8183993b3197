/** A lake of the invented catalogue. Its shape, bounds, depth and maps follow from its terrain. */
export interface WorldLake {
  /**
   * Must be unique and stay below 100. `tidalAreaMap` builds a map's id as run times 100 plus
   * this, so run 2024051206 and lake 38 give 202405120638, and a three-digit id would spill into
   * the digits of the hour. `findReaches` likewise multiplies it by 100,000 to keep the reaches of
   * different lakes apart.
   */
  id: number;
  name: string;
  /** In full, such as "Texas". */
  state: string;
  county: string;
  /** The web service's number for the kind of water: 1 highland reservoir, 2 lowland reservoir, 7 TVA. */
  lakeType: 1 | 2 | 7;
  /**
   * In decimal degrees, north positive. The rows put latitude first, while `frame.toGrid` takes
   * longitude first, so mind the order when passing the pair on.
   */
  latitude: number;
  /**
   * In decimal degrees, negative because every lake lies west of Greenwich.
   */
  longitude: number;
  /** Feet above mean sea level; tidal waters have no full pool. */
  fullPool: number | null;
  /** Cubic feet per second. */
  averageDischarge: number;
  /**
   * An acre is about 4,047 square metres, so 26800 means roughly 108 square kilometres.
   */
  surfaceAcres: number;
  /** Feet of water at the dam when the lake is full. */
  depth: number;
  /** Where the river leaves the lake, in degrees clockwise from north. */
  outflow: number;
  /**
   * An IANA name. It can't be derived from the state: Tennessee and Kentucky each have lakes in
   * both the Central and the Eastern zone.
   */
  timeZone: string;
  /** Whether no dam made it. */
  isNatural: boolean;
  /** Set where the water is tidal. */
  tidalAreaKey: string | null;
  /**
   * When false, `mapsOf` lists no clarity maps, and dated pictures fall back to the usual water
   * colour.
   */
  hasTurbidityMap: boolean;
  /**
   * When false, `mapsOf` gives an empty list of sections and null for their map, without asking
   * for the made lake at all.
   */
  hasSectionOfLakeMap: boolean;
}

/**
 * Left without a type annotation so that each constant keeps its literal type; declared as
 * `number` they would no longer fit `lakeType` in a row.
 */
const Highland = 1;
const Lowland = 2;
export const TVA = 7;

const eastern = 'America/New_York';
const central = 'America/Chicago';
/**
 * Most of Arizona keeps standard time all year, so a Mountain zone with daylight saving would be
 * an hour off in summer.
 */
const phoenix = 'America/Phoenix';
const pacific = 'America/Los_Angeles';

/**
 * The compiler checks only the type at each position. Two numbers that trade places, such as
 * discharge and acres, still compile, so a new row has to follow this order with care.
 */
type Row = [
  id: number,
  name: string,
  state: string,
  county: string,
  lakeType: WorldLake['lakeType'],
  latitude: number,
  longitude: number,
  fullPool: number | null,
  averageDischarge: number,
  surfaceAcres: number,
  depth: number,
  outflow: number,
  timeZone: string,
];

// Every name is invented; only the regions, their counties and their climate are real.
const rows: Row[] = [
  [36, 'Lake Tarrow', 'Texas', 'Wood', Lowland, 32.89, -95.6, 403, 320, 26800, 68, 165, central],
  [2, 'Lake Kessington', 'Texas', 'San Augustine', Lowland, 31.35, -94.15, 164, 2900, 98400, 84, 170, central],
  [3, 'Brazeal Lake', 'Texas', 'Palo Pinto', Highland, 32.85, -98.45, 1000, 840, 15300, 110, 135, central],
  [4, 'Lake Odell Springs', 'Texas', 'Llano', Highland, 30.8, -98.5, 825, 760, 17900, 125, 110, central],
  [5, 'Lake Winnoway', 'Oklahoma', 'Pittsburg', Lowland, 35.2, -95.5, 585, 5200, 71000, 80, 90, central],
  [6, 'Lake Tessaway', 'Oklahoma', 'Delaware', Highland, 36.5, -94.85, 745, 6900, 41500, 133, 200, central],
  [7, 'Lake Corrowmont', 'Arkansas', 'Garland', Highland, 34.6, -93.35, 578, 1500, 33600, 190, 100, central],
  [8, 'Ozmere Lake', 'Arkansas', 'Marion', Highland, 36.3, -92.55, 659, 6100, 40900, 198, 120, central],
  [9, 'Lake Tannehurst', 'Missouri', 'Stone', Highland, 36.7, -93.45, 915, 3800, 39200, 205, 95, central],
  [10, 'Lake Gravelock', 'Missouri', 'Camden', Highland, 38.1, -92.8, 660, 9300, 51700, 120, 60, central],
  [11, 'Truitt Lake', 'Missouri', 'Macon', Lowland, 39.75, -92.55, 791, 290, 4900, 42, 170, central],
  [13, 'Pettibone Reservoir', 'Kansas', 'Coffey', Lowland, 38.25, -95.85, 1039, 1150, 9100, 45, 130, central],
  [14, 'Lake Arborlee', 'Mississippi', 'Panola', Lowland, 34.4, -89.8, 260, 2700, 28200, 62, 250, central],
  [50, 'Pearl Bottom Reservoir', 'Mississippi', 'Rankin', Lowland, 32.5, -89.95, 297, 4300, 32500, 48, 215, central],
  [34, "Lake D'Aubrey", 'Louisiana', 'Natchitoches', Lowland, 31.65, -93.0, 112, 610, 15600, 38, 120, central],
  [17, 'Cahollen Lake', 'Alabama', 'Marshall', TVA, 34.45, -86.2, 595, 39000, 67200, 72, 300, central],
  [18, 'Millrace Lake', 'Alabama', 'Lawrence', TVA, 34.72, -87.15, 556, 49500, 65800, 58, 280, central],
  [19, 'Pilgrim Bend Lake', 'Tennessee', 'Hardin', TVA, 35.05, -88.2, 414, 54800, 42700, 64, 330, central],
  [20, 'Kenbrook Lake', 'Kentucky', 'Calloway', TVA, 36.7, -88.15, 359, 63000, 148000, 75, 345, central],
  [21, 'Barrowcliff Lake', 'Tennessee', 'DeKalb', Highland, 36.0, -85.75, 648, 3600, 18100, 165, 315, central],
  [22, 'Sorrel Gap Lake', 'Tennessee', 'Meigs', TVA, 35.4, -85.0, 682, 36200, 35900, 74, 215, eastern],
  [23, 'Lake Emberly', 'Tennessee', 'Roane', TVA, 35.87, -84.4, 741, 27400, 38600, 80, 240, eastern],
  [24, 'Dunmorrow Lake', 'Tennessee', 'Jefferson', TVA, 36.05, -83.35, 1002, 6800, 28900, 140, 255, eastern],
  [26, 'Lake Fallowridge', 'Kentucky', 'Wayne', Highland, 36.95, -84.85, 723, 9100, 48300, 175, 265, eastern],
  [27, 'Lake Chesterlyn', 'Georgia', 'Forsyth', Highland, 34.25, -83.95, 1071, 2100, 37600, 155, 215, eastern],
  [28, 'Lake Savanta', 'Georgia', 'Lincoln', Highland, 33.8, -82.35, 330, 8600, 69800, 140, 150, eastern],
  [29, 'Lake Orrinwood', 'Georgia', 'Putnam', Lowland, 33.4, -83.25, 435, 3000, 18700, 90, 170, eastern],
  [30, 'Keswick Shoals Lake', 'South Carolina', 'Oconee', Highland, 34.65, -83.0, 660, 4100, 54900, 172, 145, eastern],
  [31, 'Lake Merriden', 'South Carolina', 'Newberry', Lowland, 34.1, -81.5, 358, 2800, 47100, 120, 110, eastern],
  [51, 'Santerra Lake', 'South Carolina', 'Clarendon', Lowland, 33.5, -80.35, 76, 14500, 86300, 46, 140, eastern],
  [53, 'Lake Sabalee', 'Florida', 'Osceola', Lowland, 27.85, -81.2, 53, 1300, 27600, 15, 160, eastern],
  [33, 'Lake Wexcombe', 'North Carolina', 'Catawba', Lowland, 35.6, -80.95, 760, 2700, 31400, 105, 185, eastern],
  [35, 'Kerrigan Reservoir', 'Virginia', 'Mecklenburg', Lowland, 36.62, -78.5, 300, 7900, 47600, 92, 110, eastern],
  [37, 'Brindlemoor Lake', 'Virginia', 'Franklin', Highland, 37.1, -79.65, 795, 1700, 20200, 215, 120, eastern],
  [38, 'Pamunsett Reach', 'Virginia', 'New Kent', Lowland, 37.5, -77.0, null, 1300, 11800, 34, 125, eastern],
  [39, 'Tensaloosa Basin', 'Alabama', 'Baldwin', Lowland, 30.95, -87.85, null, 9800, 22400, 32, 195, central],
  [40, 'Lake Eulonia', 'Alabama', 'Barbour', Lowland, 32.0, -85.1, 190, 10900, 44300, 88, 180, central],
  [41, 'Lake Marbury Falls', 'Alabama', 'Tallapoosa', Highland, 32.8, -85.9, 491, 4700, 39800, 148, 200, central],
  [43, 'Lake Shelloway', 'Illinois', 'Shelby', Lowland, 39.45, -88.7, 599, 980, 10900, 62, 210, central],
  [44, 'Tamber Lake', 'Indiana', 'Monroe', Lowland, 39.05, -86.4, 538, 520, 10500, 55, 250, eastern],
  [45, 'Lake Raystead', 'Pennsylvania', 'Huntingdon', Highland, 40.4, -78.1, 786, 1150, 8200, 170, 190, eastern],
  [52, 'Lake Siskady', 'California', 'Shasta', Highland, 40.85, -122.3, 1067, 7600, 29100, 420, 200, pacific],
  [
    47,
    'Calloway Flat Reservoir',
    'California',
    'Calaveras',
    Highland,
    38.05,
    -120.5,
    1088,
    1400,
    12200,
    360,
    235,
    pacific,
  ],
  [48, 'Lake Ocotilla', 'Arizona', 'Gila', Highland, 33.75, -111.1, 2151, 1000, 20900, 280, 250, phoenix],
];

/**
 * Exceptions are kept by id beside the rows, which keeps the rows short. An id here that no row
 * has is ignored without an error.
 */
const naturalLakes = new Set([53]);
/**
 * Both of these lakes also have a null full pool in their rows. Nothing enforces that link, so a
 * new tidal water needs both changes.
 */
const tidalAreas: Record<number, string> = { 38: 'pamunsett', 39: 'tensaloosa' };
/** Small waters that nobody has surveyed from above yet. */
const withoutTurbidityMap = new Set([11, 13, 45]);
/**
 * Lake 13 is in both exclusion sets, so it has neither kind of map.
 */
const withoutSectionMap = new Set([13]);

/**
 * Built once, when the module loads, in the order of the rows. Everyone shares these objects, so
 * changing one changes it for all. A new row counts as dammed, not tidal and with both maps unless
 * its id is listed above: 38 gets the key "pamunsett", while 36 finds no entry and gets null.
 */
export const worldLakes: WorldLake[] = rows.map(
  ([
    id,
    name,
    state,
    county,
    lakeType,
    latitude,
    longitude,
    fullPool,
    averageDischarge,
    surfaceAcres,
    depth,
    outflow,
    timeZone,
  ]) => ({
    id,
    name,
    state,
    county,
    lakeType,
    latitude,
    longitude,
    fullPool,
    averageDischarge,
    surfaceAcres,
    depth,
    outflow,
    timeZone,
    isNatural: naturalLakes.has(id),
    tidalAreaKey: tidalAreas[id] ?? null,
    hasTurbidityMap: !withoutTurbidityMap.has(id),
    hasSectionOfLakeMap: !withoutSectionMap.has(id),
  }),
);

/**
 * Searches by id because ids have gaps and the rows aren't sorted by them, so an id is no index.
 * Gives undefined for an unknown id, and the first match if two rows shared one.
 */
export const findLake = (id: number) => worldLakes.find((lake) => lake.id === id);
