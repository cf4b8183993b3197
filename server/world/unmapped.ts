import type { MultiPolygon, Polygon, Position } from 'geojson';
import { greatLakeShore } from './country';
import { Frame, squareMetresPerAcre } from './frame';
import { noise, roughness } from './noise';
import { remember } from './tile';

/** Water on the map that is no lake of the catalogue. Users add it by themselves. */
export interface UnmappedWater {
  id: string;
  name: string;
  /** The kind in the map's hydrography: 390 lake, 460 river. */
  ftype: 390 | 460;
  shape: Polygon | MultiPolygon;
}

const kilometre = 1000;

/** A round lake with some bays, as sinkholes and glaciers leave them. */
function pond(longitude: number, latitude: number, acres: number, seed: number): Polygon {
  const radius = Math.sqrt((acres * squareMetresPerAcre) / Math.PI);
  const frame = new Frame(longitude, latitude, [0, 0], radius, seed * 37);
  const ring = Array.from({ length: 180 }, (_, index): Position => {
    const angle = (index * Math.PI) / 90;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    const reach = 1 + 0.7 * roughness(x * 1.6 + 5, y * 1.6 + 5, seed, 4);
    return frame.toPlace(1.25 * x * reach, 0.8 * y * reach);
  });
  return { type: 'Polygon', coordinates: [[...ring, ring[0]!]] };
}

/** A wide river that winds along for some kilometres. */
interface River {
  name: string;
  longitude: number;
  latitude: number;
  /** Where it comes from, clockwise from north. */
  degrees: number;
  kilometres: number;
  /** In metres. */
  width: number;
  seed: number;
}

/** A place so many kilometres up the river from its middle, and so many to the side of its course. */
function placeOn({ longitude, latitude, degrees, seed }: River, along: number, aside = 0) {
  const bend = (at: number) => 7 * noise(at / 14, 0, seed) + 2.4 * noise(at / 4, 1, seed);
  const slope = (bend(along + 0.1) - bend(along - 0.1)) / 0.2;
  const length = Math.hypot(1, slope);
  const frame = new Frame(longitude, latitude, [0, 0], kilometre, degrees);
  return frame.toPlace(bend(along) + aside / length, along - (aside * slope) / length);
}

/** The middle of a wide river, from where it begins to be wide to where it ends. */
export function middleOf(name: string): Position[] {
  const river = rivers.find((each) => each.name === name)!;
  return Array.from({ length: river.kilometres + 1 }, (_, index) => placeOn(river, river.kilometres / 2 - index));
}

function banksOf(river: River): Polygon {
  const { kilometres, width, seed } = river;
  const steps = kilometres * 5;
  const bank = (side: number) =>
    Array.from({ length: steps + 1 }, (_, index) => {
      const along = index / 5 - kilometres / 2;
      // Smaller rivers go on from both ends.
      const toEnd = Math.min(index, steps - index) / 5;
      const half = ((width / 2 / kilometre) * (1 + 0.35 * noise(along / 2, 2, seed)) * Math.min(12, toEnd)) / 12;
      return placeOn(river, along, side * half);
    });
  const ring = [...bank(-1), ...bank(1).reverse()];
  return { type: 'Polygon', coordinates: [[...ring, ring[0]!]] };
}

const river = (
  name: string,
  longitude: number,
  latitude: number,
  degrees: number,
  kilometres: number,
  width: number,
  seed: number,
): River => ({ name, longitude, latitude, degrees, kilometres, width, seed });

const rivers = [
  river('Wabesha River', -90.75, 42.55, 330, 150, 900, 12),
  river('Kennewick Bend River', -75.95, 41.3, 315, 90, 320, 13),
  river('Attalee River', -91.05, 33.35, 8, 170, 1100, 14),
  river('Ocmossee River', -82.9, 31.85, 325, 110, 240, 15),
];

const waters = (): [name: string, ftype: UnmappedWater['ftype'], shape: Polygon][] => [
  ['Lake Palmetta', 390, pond(-81.62, 28.12, 14200, 3)],
  ['Lake Osceena', 390, pond(-81.27, 28.36, 6900, 4)],
  ['Sawgrass Pond', 390, pond(-82.05, 29.35, 2600, 6)],
  ['Lake Ninevah', 390, pond(-94.35, 46.25, 11500, 7)],
  ['Turtle Bow Lake', 390, pond(-89.65, 45.85, 3400, 8)],
  ['Miller Pond', 390, pond(-95.83, 32.79, 310, 9)],
  ['Hollis Creek Pond', 390, pond(-95.42, 32.72, 140, 10)],
  ['Saddleback Pond', 390, pond(-84.15, 34.05, 220, 11)],
  ...rivers.map((river): [string, 460, Polygon] => [river.name, 460, banksOf(river)]),
  ['Lake Wiscamee', 390, { type: 'Polygon', coordinates: [greatLakeShore()] }],
];

export const unmappedWaters = remember(1, (): UnmappedWater[] =>
  waters().map(([name, ftype, shape], index) => ({
    id: String(150_000_000 + index * 6007),
    name,
    ftype,
    shape,
  })),
);
