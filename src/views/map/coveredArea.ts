import type { Feature, Position } from 'geojson';
import type { Box } from '@/platform/mapView/types';

const METRES_PER_DEGREE = (6_371_008.8 * Math.PI) / 180;
const LINES = 1000;

function ringsOf({ geometry }: Feature): Position[][] {
  if (geometry.type === 'Polygon') return geometry.coordinates;
  return geometry.type === 'MultiPolygon' ? geometry.coordinates.flat() : [];
}

/**
 * The square metres that shapes within a box cover together. The tiles of a map overlap, so a lake on several of them
 * comes in parts that do, too: what they share counts once.
 */
export function coveredArea(shapes: readonly Feature[], [, south, , north]: Box): number {
  const step = (north - south) / LINES;
  const latitudeOf = (line: number) => south + (line + 0.5) * step;

  /** The stretches of each line that lie in a shape. */
  const stretches = Array.from({ length: LINES }, (): [from: number, to: number][] => []);
  for (const shape of shapes) {
    const crossings = stretches.map((): number[] => []);
    for (const ring of ringsOf(shape)) {
      ring.slice(1).forEach((end, index) => {
        const [low, high] = [ring[index]!, end].sort((first, second) => first[1]! - second[1]!) as [Position, Position];
        const first = Math.max(0, Math.ceil((low[1]! - south) / step - 0.5));
        for (let line = first; line < LINES && latitudeOf(line) < high[1]!; line++) {
          const share = (latitudeOf(line) - low[1]!) / (high[1]! - low[1]!);
          crossings[line]!.push(low[0]! + share * (high[0]! - low[0]!));
        }
      });
    }
    crossings.forEach((places, line) => {
      places.sort((first, second) => first - second);
      for (let index = 1; index < places.length; index += 2)
        stretches[line]!.push([places[index - 1]!, places[index]!]);
    });
  }

  const areas = stretches.map((line, index) => {
    let [width, reached] = [0, -Infinity];
    for (const [from, to] of line.sort((first, second) => first[0] - second[0])) {
      width += Math.max(0, to - Math.max(from, reached));
      reached = Math.max(reached, to);
    }
    return width * step * Math.cos((latitudeOf(index) * Math.PI) / 180);
  });
  return areas.reduce((sum, area) => sum + area, 0) * METRES_PER_DEGREE ** 2;
}
