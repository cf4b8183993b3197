import type { Feature, FeatureCollection, Geometry } from 'geojson';
import { GeoJSONVT } from '@maplibre/geojson-vt';
import type { Feature as TileFeature } from '@maplibre/vt-pbf';

export interface Tile {
  z: number;
  x: number;
  y: number;
}
/** West, south, east and north in degrees. */
export type Box = [west: number, south: number, east: number, north: number];
/** The features of a tile by source layer. */
export type TileLayers = Record<string, TileFeature[]>;
export type { TileFeature };

/** The side of a tile in its own coordinates. */
export const extent = 4096;
const radians = Math.PI / 180;
const earthRadius = 6_378_137;

/** From 0 at the west and north end of the world's map to 1 at the other. */
export function toWorld(longitude: number, latitude: number): [x: number, y: number] {
  return [longitude / 360 + 0.5, 0.5 - Math.asinh(Math.tan(latitude * radians)) / (2 * Math.PI)];
}

export function toDegrees(x: number, y: number): [longitude: number, latitude: number] {
  return [(x - 0.5) * 360, Math.atan(Math.sinh((0.5 - y) * 2 * Math.PI)) / radians];
}

/** Web Mercator metres. */
export function toMetres(longitude: number, latitude: number): [x: number, y: number] {
  const [x, y] = toWorld(longitude, latitude);
  return [(x - 0.5) * 2 * Math.PI * earthRadius, (0.5 - y) * 2 * Math.PI * earthRadius];
}

export function boxOf({ z, x, y }: Tile): Box {
  const [west, north] = toDegrees(x / 2 ** z, y / 2 ** z);
  const [east, south] = toDegrees((x + 1) / 2 ** z, (y + 1) / 2 ** z);
  return [west, south, east, north];
}

/** Metres from one side of a tile to the other, along its southern edge. */
export const metresAcross = (tile: Tile) =>
  (2 * Math.PI * earthRadius * Math.cos(boxOf(tile)[1] * radians)) / 2 ** tile.z;

export const overlaps = (a: Box, b: Box) => a[0] < b[2] && b[0] < a[2] && a[1] < b[3] && b[1] < a[3];

/** The smallest box around a shape. */
export function boundsOf(geometry: Geometry): Box {
  const box: Box = [180, 90, -180, -90];
  const visit = (coordinates: unknown[]) => {
    if (Array.isArray(coordinates[0])) {
      for (const inner of coordinates) visit(inner as unknown[]);
      return;
    }
    const [longitude, latitude] = coordinates as [number, number];
    box[0] = Math.min(box[0], longitude);
    box[1] = Math.min(box[1], latitude);
    box[2] = Math.max(box[2], longitude);
    box[3] = Math.max(box[3], latitude);
  };
  if (geometry.type !== 'GeometryCollection') visit(geometry.coordinates);
  return box;
}

export const feature = <G extends Geometry>(geometry: G, properties: object): Feature<G> => ({
  type: 'Feature',
  geometry,
  properties: { ...properties },
});

/** Cuts shapes into tiles, simplified for each zoom. */
export class Cutter {
  private readonly index: GeoJSONVT;

  constructor(features: Feature[]) {
    const collection: FeatureCollection = { type: 'FeatureCollection', features };
    this.index = new GeoJSONVT(collection, { maxZoom: 15, indexMaxZoom: 0, buffer: 64, extent });
  }

  cut({ z, x, y }: Tile): TileFeature[] {
    return (this.index.getTile(z, x, y)?.features ?? []) as TileFeature[];
  }
}

/** Keeps what `make` returned for the latest `size` keys; the first argument is the key, unless `keyOf` makes another. */
export function remember<Args extends unknown[], Value>(
  size: number,
  make: (...args: Args) => Value,
  keyOf: (...args: Args) => unknown = (...args) => args[0],
) {
  const kept = new Map<unknown, Value>();
  return (...args: Args): Value => {
    const key = keyOf(...args);
    const value = kept.has(key) ? kept.get(key)! : make(...args);
    // The key moves to the end of the line; the one in front has waited longest.
    kept.delete(key);
    kept.set(key, value);
    if (kept.size > size) kept.delete(kept.keys().next().value);
    return value;
  };
}
