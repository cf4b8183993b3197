/*
 * Turns a table of courses into winding river lines, cut into short reaches with a flow and a
 * catchment. Courses are worked through from top to bottom, and a line that leaves a lake or wide
 * river is kept so that later courses can join it. Then come the wide rivers themselves, along
 * their middles, and a spring-fed inflow for each lake that no course leads into. All reaches go
 * into one list whose length numbers them, so the order of these steps also decides the ids.
 */
import type { Position } from 'geojson';
import { lerp } from '@/helpers/numbers';
import { madeLake } from './catalogue';
import { findLake, worldLakes } from './lakes';
import { noise } from './noise';
import type { Reach } from './reaches';
import { remember } from './tile';
import { middleOf } from './unmapped';

/** A lake by its id, or a wide river by its name. */
type Water = number | string;

/**
 * Where the water goes from a lake or a wide river: past some places to the next one, or into the course of another
 * water, which must stand further up, or to the sea. Without a beginning a river comes from a spring.
 */
const courses: [from: Water | null, past: string, to?: Water | { joins: Water }][] = [
  [null, '-95.2,47.3 -93.4,45.1', 'Wabesha River'],
  ['Wabesha River', '-91.1,40.6 -90.2,38.8 -89.3,37.1 -89.9,35.4', 'Attalee River'],
  ['Attalee River', '-91.6,31.4 -91.1,30.3 -89.9,29.6 -89.2,29.0'],
  [10, '-91.7,38.7', { joins: 'Wabesha River' }],
  [11, '-92.4,39.2', { joins: 10 }],
  [43, '-89.5,38.6', { joins: 'Wabesha River' }],
  [13, '-95.2,37.5', 6],
  [6, '-95.3,35.9 -96.3,35.5', 5],
  [5, '-94.0,35.3 -92.4,35.0', { joins: 'Wabesha River' }],
  [9, '', 8],
  [8, '-91.5,35.7', { joins: 'Wabesha River' }],
  [7, '-92.4,34.2 -92.2,33.0', { joins: 'Attalee River' }],
  [14, '-90.3,33.8 -90.5,32.9', { joins: 'Attalee River' }],
  [34, '-92.3,31.2', { joins: 'Attalee River' }],
  [50, '-90.0,31.6 -89.8,30.8 -89.55,30.1'],
  [36, '-95.0,32.2', 2],
  [2, '-93.8,30.6 -93.83,29.6'],
  [3, '-97.6,31.9 -96.6,30.8 -95.8,29.6 -95.3,28.8'],
  [4, '-97.6,30.3 -96.6,29.4 -95.95,28.5'],

  [24, '', 23],
  [23, '', 22],
  [22, '-85.5,34.7', 17],
  [17, '', 18],
  [18, '', 19],
  [19, '', 20],
  [44, '-87.4,38.5 -88.1,37.7', { joins: 'Wabesha River' }],
  [20, '', { joins: 44 }],
  [26, '-86.2,36.7 -87.3,37.1', { joins: 44 }],
  [21, '-86.1,36.5', { joins: 26 }],

  [27, '-84.6,33.4', 40],
  [40, '-85.0,31.0 -85.0,29.6'],
  [41, '-86.7,32.1 -87.4,31.7', 39],
  [39, '-88.0,30.6'],
  [30, '', 28],
  [28, '-81.5,32.7 -80.85,32.0'],
  [29, '-83.3,32.8', 'Ocmossee River'],
  ['Ocmossee River', '-81.9,31.4 -81.3,31.2'],
  [33, '-80.9,34.7', 51],
  [31, '', 51],
  [51, '-79.3,33.1'],
  [37, '', 35],
  [35, '-77.4,36.3 -76.5,35.95'],
  [38, '-76.4,37.2'],
  [null, '-76.9,42.5', 'Kennewick Bend River'],
  ['Kennewick Bend River', '-75.1,40.5 -75.4,39.5'],
  [45, '-77.6,39.8 -76.2,39.4'],
  [53, '-80.7,27.3 -80.2,27.1'],

  [52, '-122.1,39.6 -121.7,38.6 -122.2,38.05'],
  [47, '-121.2,37.9', { joins: 52 }],
  [48, '-112.5,33.2 -114.3,32.7 -114.8,31.7'],
];

/** Cubic feet per second. */
const flows: Record<string, number> = {
  'Wabesha River': 90_000,
  'Attalee River': 400_000,
  'Kennewick Bend River': 9000,
  'Ocmossee River': 4200,
};
/** Square kilometres that give a cubic foot per second. */
const landOfFlow = 2.6;

/**
 * Relies on a wide river's middle line running downstream: its first point serves as the inlet,
 * its last as the outlet.
 */
const inletOf = (water: Water) => (typeof water === 'number' ? madeLake(findLake(water)!).inlet : middleOf(water)[0]!);
const outletOf = (water: Water) =>
  typeof water === 'number' ? madeLake(findLake(water)!).outlet : middleOf(water).at(-1)!;
const flowOf = (water: Water) => (typeof water === 'number' ? findLake(water)!.averageDischarge : flows[water]!);

const distance = ([x, y]: Position, [toX, toY]: Position) => Math.hypot(toX! - x!, toY! - y!);

/** Winds through some places. */
function wind(places: Position[], seed: number): Position[] {
  // Past either end the end place itself is repeated, so the first and last stretches of the curve
  // still get four places.
  const at = (index: number) => places[Math.min(places.length - 1, Math.max(0, index))]!;
  return places.slice(1).flatMap((to, index) => {
    const [before, from, after] = [at(index - 1), at(index), at(index + 2)];
    // Points lie about 0.012 degrees apart: a stretch of 0.5 degrees gets 42 steps and 43 points,
    // both ends included.
    const steps = Math.ceil(distance(from, to) / 0.012);
    return Array.from({ length: steps + 1 }, (_, step): Position => {
      const t = step / steps;
      // A smooth curve through all places, which leaves the straight way between them.
      const axis = (k: 0 | 1) =>
        0.5 *
        (2 * from[k]! +
          (to[k]! - before[k]!) * t +
          (2 * before[k]! - 5 * from[k]! + 4 * to[k]! - after[k]!) * t ** 2 +
          (3 * from[k]! - before[k]! - 3 * to[k]! + after[k]!) * t ** 3);
      const [x, y] = [axis(0), axis(1)];
      // The bends fade out over the first and last eighth of a stretch, so the line still meets
      // its places exactly. At t = 1/16 the factor is 0.02, half of the full 0.04.
      const bend = Math.min(1, 8 * t, 8 * (1 - t)) * 0.04;
      return [
        x + bend * (noise(x * 6, y * 6, seed) + 0.5 * noise(x * 19, y * 19, seed)),
        y + bend * (noise(x * 6, y * 6, seed + 1) + 0.5 * noise(x * 19, y * 19, seed + 1)),
      ];
    });
  });
}

/** The rivers between the lakes, from their springs to the sea. */
export const rivers = remember(1, (): Reach[] => {
  const lines = new Map<Water, Position[]>();
  const reaches: Reach[] = [];
  const add = (line: Position[], from: number, to: number) => {
    const [start] = line as [Position];
    // The whole line belongs to the lake nearest to its start, measured in plain degrees.
    const lake = worldLakes.reduce((near, each) =>
      distance(start, [each.longitude, each.latitude]) < distance(start, [near.longitude, near.latitude]) ? each : near,
    );
    const stretch = 8;
    // Neighbouring reaches share a point, so no gap shows between them: 20 points give 0 to 8, 8
    // to 16 and 16 to 19. Stopping before the last point avoids a reach of a single point.
    for (let first = 0; first < line.length - 1; first += stretch) {
      // The flow is that of the reach's upper end. From 10 to 81,000 over 20 points, the reach
      // that starts at point 8 gets 32,406.
      const flow = lerp(from, to, first / line.length);
      reaches.push({
        id: 90_000_000 + reaches.length,
        lakeId: lake.id,
        line: { type: 'LineString', coordinates: line.slice(first, first + stretch + 1) },
        catchment: flow * landOfFlow,
        flow,
        isFlooded: false,
        isInflow: false,
      });
    }
  };

  // Waters that a course enters at their inlet. Joining another course's line doesn't count.
  const fed = new Set<unknown>();
  courses.forEach(([from, past, to], index) => {
    const places = past
      .split(' ')
      .filter(Boolean)
      .map((place) => place.split(',').map(Number));
    // This has to come before the search for a junction, which starts from the last place: without
    // places in between, that is the outlet.
    if (from !== null) places.unshift(outletOf(from));
    if (typeof to === 'object') {
      const last = places.at(-1)!;
      places.push(
        lines.get(to.joins)!.reduce((near, each) => (distance(last, each) < distance(last, near) ? each : near)),
      );
    } else if (to !== undefined) {
      places.push(inletOf(to));
      fed.add(to);
    }
    const line = wind(places, index);
    // A spring's river swells to nine tenths of the flow of the water it enters; the other courses
    // carry their source's flow unchanged to the end.
    if (from === null) add(line, 10, 0.9 * flowOf(to as Water));
    else {
      lines.set(from, line);
      add(line, flowOf(from), flowOf(from));
    }
  });

  for (const [name, flow] of Object.entries(flows)) add(middleOf(name), flow, flow);
  for (const lake of worldLakes) {
    if (fed.has(lake.id)) continue;
    // The more water a river brings, the further away it rises.
    const { inlet, outlet } = madeLake(lake);
    // The length in degrees is divided by the distance from outlet to inlet because the next line
    // scales that very step. A discharge of 10,000 puts the spring 1.1 degrees beyond the inlet,
    // straight away from the outlet.
    const reach = (0.2 + 0.009 * Math.sqrt(lake.averageDischarge)) / distance(inlet, outlet);
    const spring = inlet.map((part, axis) => part + (part - outlet[axis]!) * reach);
    add(wind([spring, inlet], lake.id), 2, 0.8 * lake.averageDischarge);
  }
  return reaches;
});
