import type { Feature, Position } from 'geojson';
import { shapeOf } from './catalogue';
import { isIn } from './country';
import { worldLakes, type WorldLake } from './lakes';
import { noise, random } from './noise';
import { feature, overlaps, remember } from './tile';

const beginnings = 'Ald Birch Cald Dunn East Fair Glen Hart Iron Kel Lark Mill North Oak Pine Rock Stan Thorn Wes Whit';
const endings = 'ton,ville,field,burg, Springs,ford,wood, Hollow,dale, Crossing,port,ridge';
const pick = (list: string[], at: number) => list[Math.floor(at * list.length)]!;

interface Town {
  name: string;
  place: [longitude: number, latitude: number];
  /** Where the place lies beside the name, which points away from the lake. */
  side: 'left' | 'right';
}

/** Some towns around a lake, the first one the largest. */
export const townsOf = remember(worldLakes.length, (lake: WorldLake) => {
  const { bounds, outline } = shapeOf(lake);
  const [west, south, east, north] = bounds;
  const towns: Town[] = [];
  for (let index = 0; towns.length < 6; index++) {
    const angle = ((index + random(lake.id, index)) * Math.PI) / 3;
    const reach = 0.35 + 0.35 * random(lake.id, index, 1);
    const aside = Math.cos(angle) * reach * (east - west);
    const place: Town['place'] = [
      (west + east) / 2 + aside,
      (south + north) / 2 + Math.sin(angle) * reach * (north - south),
    ];
    // The lake is drawn over the map, so neither the town nor its name may lie in it.
    const away = Math.sign(aside);
    const isDry = Array.from({ length: 12 }, (_, step) => place[0] + away * 0.008 * (step - 2)).every((longitude) =>
      [-0.006, 0, 0.006].every((up) => !isIn([longitude, place[1] + up], outline)),
    );
    if (!isDry) continue;
    const name =
      pick(beginnings.split(' '), random(lake.id, index, 2)) + pick(endings.split(','), random(lake.id, index, 3));
    towns.push({ name, place, side: away < 0 ? 'right' : 'left' });
  }
  return towns;
});

const isInLake = (place: Position, lake: WorldLake) => {
  const { bounds, outline } = shapeOf(lake);
  const [x, y] = place as [number, number];
  return overlaps([x, y, x, y], bounds) && isIn([x, y], outline);
};

/** Breaks a road off where it would cross wide water. Narrow water has a bridge. */
function ashore(road: Position[], lakes: WorldLake[]): Position[][] {
  const longestBridge = 5;
  const parts: Position[][] = [[]];
  let wet: Position[] = [];
  for (const place of road) {
    if (lakes.some((lake) => isInLake(place, lake))) {
      wet.push(place);
      continue;
    }
    if (wet.length > longestBridge) parts.push([]);
    else parts.at(-1)!.push(...wet);
    parts.at(-1)!.push(place);
    wet = [];
  }
  return parts;
}

/** A road that takes some bends on its way past some lakes. */
function road(from: Position, to: Position, seed: number, kind: 'major' | 'minor', lakes: WorldLake[]): Feature {
  const [x, y] = [to[0]! - from[0]!, to[1]! - from[1]!];
  const steps = Math.ceil(Math.hypot(x, y) * 400);
  const coordinates = Array.from({ length: steps + 1 }, (_, index) => {
    const part = index / steps;
    const aside = 0.35 * noise(part * Math.hypot(x, y) * 6, 0, seed) * Math.min(part, 1 - part);
    return [from[0]! + x * part - y * aside, from[1]! + y * part + x * aside];
  });
  return feature({ type: 'MultiLineString', coordinates: ashore(coordinates, lakes) }, { class: kind });
}

/** Towns and the roads between them: highways join the regions, small roads the towns around a lake. */
export function settlement(lake: WorldLake): Record<'road' | 'place', Feature[]> {
  const towns = townsOf(lake);
  const distance = (other: WorldLake) => Math.hypot(other.longitude - lake.longitude, other.latitude - lake.latitude);
  const neighbours = worldLakes.filter((other) => other !== lake).sort((a, b) => distance(a) - distance(b));
  return {
    road: [
      ...towns.map(({ place }, index) =>
        road(place, towns[(index + 1) % towns.length]!.place, lake.id + index, 'minor', [lake]),
      ),
      ...neighbours.slice(0, 3).map((other) => {
        // Both lakes may choose each other; the same ends and seed make it one road.
        const [first, second] = lake.id < other.id ? [lake, other] : [other, lake];
        return road(townsOf(first)[0]!.place, townsOf(second)[0]!.place, first.id * 100 + second.id, 'major', [
          lake,
          other,
        ]);
      }),
    ],
    place: towns.map(({ name, place, side }, index) =>
      feature({ type: 'Point', coordinates: place }, { name, side, class: index === 0 ? 'town' : 'village' }),
    ),
  };
}
