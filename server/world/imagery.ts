import sharp from 'sharp';
import { clamp, lerp } from '../../src/helpers/numbers';
import { reservoirOf } from './catalogue';
import type { WorldLake } from './lakes';
import { random, smoothstep } from './noise';
import { detail, heightAt } from './reservoir';
import { cloudsOver } from './satellite';
import { boxOf, extent, metresAcross, remember, toDegrees, type Tile, type TileFeature } from './tile';
import { countryLayers, lakesIn, layersOf, tilePaths, withLand } from './tileSets';

type Colour = readonly [red: number, green: number, blue: number];

const size = 256;
const sea: Colour = [17, 42, 66];
const clearWater: Colour = [24, 52, 66];
const greenWater: Colour = [52, 72, 50];
const muddyWater: Colour = [128, 102, 72];
const forest: Colour = [52, 74, 42];
const meadow: Colour = [104, 118, 66];
const field: Colour = [146, 134, 92];
const desert: Colour = [168, 142, 108];
const cloud: Colour = [238, 241, 244];
/** From this zoom on the ground shows the terrain around the lakes, and their water its clarity. */
const leastTerrainZoom = 9;

const blend = (a: Colour, b: Colour, t: number): Colour => [
  lerp(a[0], b[0], t),
  lerp(a[1], b[1], t),
  lerp(a[2], b[2], t),
];
const rgb = (colour: Colour) => `rgb(${colour.map(Math.round).join()})`;

const waterColour = (dirt: number) =>
  dirt < 0.5 ? blend(clearWater, greenWater, dirt * 2) : blend(greenWater, muddyWater, dirt * 2 - 1);

const grainSize = 512;

/** A square of noise that goes on at its other side, with detail down to one point. */
const makeGrain = remember(1, () => {
  const grain = new Float32Array(grainSize ** 2);
  for (let across = 8, strength = 0.5; across <= 256; across *= 2, strength /= 1.7)
    for (let at = 0; at < grain.length; at++) {
      const [x, y] = [((at % grainSize) / grainSize) * across, (Math.floor(at / grainSize) / grainSize) * across];
      const [i, j] = [Math.floor(x), Math.floor(y)];
      const [u, v] = [smoothstep(0, 1, x - i), smoothstep(0, 1, y - j)];
      const value = (column: number, row: number) => random((i + column) % across, (j + row) % across, across);
      grain[at]! += strength * (lerp(lerp(value(0, 0), value(1, 0), u), lerp(value(0, 1), value(1, 1), u), v) * 2 - 1);
    }
  return grain;
});

/** Reads the noise; a unit is as long as the whole square. */
function readGrain(grain: Float32Array, x: number, y: number) {
  const [atX, atY] = [(x - Math.floor(x)) * grainSize, (y - Math.floor(y)) * grainSize];
  const [i, j] = [Math.floor(atX), Math.floor(atY)];
  const [right, below] = [(i + 1) % grainSize, ((j + 1) % grainSize) * grainSize];
  const top = lerp(grain[j * grainSize + i]!, grain[j * grainSize + right]!, atX - i);
  return lerp(top, lerp(grain[below + i]!, grain[below + right]!, atX - i), atY - j);
}

const path = (features: TileFeature[]) =>
  features
    .flatMap(({ type, geometry }) =>
      type === 1
        ? []
        : geometry.map((line) => `M${line.map((point) => point.join(' ')).join('L')}${type === 3 ? 'Z' : ''}`),
    )
    .join('');

/** Feet above a lake for a place on the land around it; null away from every lake. */
function groundAround(tile: Tile) {
  if (tile.z < leastTerrainZoom) return () => null;
  const lands = lakesIn(boxOf(tile), withLand).map(reservoirOf);
  return (longitude: number, latitude: number) => {
    for (const { terrain, frame, corner, lake } of lands) {
      const [gridX, gridY] = frame.toGrid(longitude, latitude);
      const [x, y] = [(gridX - corner[0]) / detail, (gridY - corner[1]) / detail];
      const toEdge = Math.min(x, y, terrain.width - 1 - x, terrain.length - 1 - y);
      if (toEdge <= 2) continue;
      return { height: heightAt(terrain, x, y) * (40 + lake.depth * 0.45), weight: smoothstep(2, 30, toEdge) };
    }
    return null;
  };
}

/** The ground without its waters, lit from the north-west. */
function land(tile: Tile, clouds: number, day: number) {
  const scale = 2 ** tile.z;
  const metres = metresAcross(tile) / size;
  const ground = groundAround(tile);
  const grain = makeGrain();
  const grainAt = (x: number, y: number) => readGrain(grain, x, y);
  // From further away one pixel holds many fields, and their differences fade.
  const near = smoothstep(6, 11, tile.z);
  const softness = lerp(1.3, 0.25, near);
  const heights = new Float32Array((size + 1) ** 2);
  const pixels = Buffer.alloc(size * size * 3);
  // The row and the column before the tile's own give the first pixels their slope.
  for (let row = 0; row <= size; row++)
    for (let column = 0; column <= size; column++) {
      const [longitude, latitude] = toDegrees(
        (tile.x + (column - 0.5) / size) / scale,
        (tile.y + (row - 0.5) / size) / scale,
      );
      const hills = 700 * grainAt(longitude / 3, latitude / 2.5);
      const around = ground(longitude, latitude);
      const at = row * (size + 1) + column;
      heights[at] = around ? lerp(hills, around.height, around.weight) : hills;
      if (row === 0 || column === 0) continue;

      const slope = (2 * heights[at]! - heights[at - 1]! - heights[at - size - 1]!) / metres;
      const light = clamp(1 + slope * 0.9, 0.6, 1.35);
      const region = grainAt(longitude / 19, latitude / 17);
      // The second one is turned, or the eye would find the pattern's repetition.
      const fine =
        grainAt(longitude / 2.3, latitude / 1.9) + grainAt(longitude * 1.5 + latitude, latitude * 1.7 - longitude);
      const patch = region * 0.8 + near * 0.7 * fine;
      const texture = 1 + 0.22 * near * grainAt(longitude * 9, latitude * 11);
      const fields = blend(meadow, field, smoothstep(0.37 - softness / 2, 0.37 + softness / 2, patch));
      const green = blend(forest, fields, smoothstep(0.17 - softness / 2, 0.17 + softness / 2, patch));
      const dry = smoothstep(-98, -107, longitude + 6 * region);
      let colour = blend(green, desert, dry * (0.8 + 0.3 * patch));
      colour = [colour[0] * light * texture, colour[1] * light * texture, colour[2] * light * texture];
      if (clouds > 0) {
        const cover = grainAt(longitude / 2 + day * 0.37, latitude / 1.7 + day * 0.61) + clouds * 1.3 - 0.85;
        colour = blend(colour, cloud, smoothstep(0, 0.4, cover));
      }
      pixels.set(
        colour.map((part) => clamp(Math.round(part), 0, 255)),
        ((row - 1) * size + column - 1) * 3,
      );
    }
  return sharp(pixels, { raw: { width: size, height: size, channels: 3 } });
}

/** The sea, the lakes and the streams of a tile as a drawing over the land. */
function waters(tile: Tile, date: string | null) {
  const { land: coast = [] } = countryLayers(tile);
  const { nhdwaterbody = [], nhdarea = [], nhdflowline = [] } = layersOf(tilePaths.hydrography, tile)!;
  const fill = (features: TileFeature[], colour: Colour) =>
    `<path fill-rule="evenodd" fill="${rgb(colour)}" d="${path(features)}"/>`;
  const rivers = nhdflowline.filter(({ tags }) => tags!.qema_bucket >= 2);
  const bands = (lake: WorldLake) =>
    date && tile.z >= leastTerrainZoom ? layersOf(tilePaths.clarity(lake, date), tile)?.waterclarity : undefined;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 ${extent} ${extent}">
    <mask id="sea"><path fill="#fff" d="M0 0H${extent}V${extent}H0Z"/><path d="${path(coast)}"/></mask>
    <path fill="${rgb(sea)}" d="M0 0H${extent}V${extent}H0Z" mask="url(#sea)"/>
    <path fill="none" stroke="${rgb(waterColour(0.4))}" stroke-width="${2 ** (tile.z - 8)}" d="${path(rivers)}"/>
    ${fill([...nhdwaterbody, ...nhdarea], waterColour(0.25))}
    ${lakesIn(boxOf(tile))
      .flatMap((lake) => bands(lake) ?? [])
      .map((band) => fill([band], waterColour(band.tags!.max)))
      .join('')}
  </svg>`;
}

/**
 * A picture of the ground from above, as WebP of 256 pixels: with a date (yyyy-MM-dd) as a satellite saw it on that
 * day, with its clouds and the colour of the water, else a clear one.
 */
export function photograph(tile: Tile, date: string | null): Promise<Buffer> {
  const [west, south, east, north] = boxOf(tile);
  const middle = { longitude: (west + east) / 2, latitude: (south + north) / 2 };
  return land(tile, date ? cloudsOver(middle, date) : 0, date ? Date.parse(date) / 86_400_000 : 0)
    .composite([{ input: Buffer.from(waters(tile, date)) }])
    .webp({ quality: 82 })
    .toBuffer();
}
