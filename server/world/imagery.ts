import sharp from 'sharp';
import { clamp, lerp } from '@/helpers/numbers';
import { reservoirOf } from './catalogue';
import { clarityOf } from './clarity';
import { grainReader, groundOf } from './ground';
import { random, smoothstep } from './noise';
import { detail, heightAt, sample, type Reservoir } from './reservoir';
import { cloudsOver } from './satellite';
import { shoreHomesOf, type ShoreHome } from './shoreHomes';
import { blend, Paint, type Colour } from './textures';
import { boxOf, extent, metresAcross, toDegrees, type Tile, type TileFeature } from './tile';
import { countryLayers, lakesIn, layersOf, tilePaths, withLand } from './tileSets';

const size = 256;
const sea: Colour = [17, 42, 66];
const clearWater: Colour = [24, 52, 66];
const greenWater: Colour = [52, 72, 50];
const muddyWater: Colour = [128, 102, 72];
const shallows: Colour = [104, 112, 80];
const bank: Colour = [150, 138, 106];
/** In metres. */
const bankWidth = 7;
const road: Colour = [150, 145, 136];
const cloud: Colour = [238, 241, 244];
/** From this zoom on roads are drawn, and from the second one on houses. */
const [leastRoadZoom, leastHouseZoom] = [12, 14];
/** From this zoom on the ground shows the terrain around the lakes, and their water its depth and clarity. */
const leastTerrainZoom = 9;
const waterColour = (dirt: number) =>
  dirt < 0.5 ? blend(clearWater, greenWater, dirt * 2) : blend(greenWater, muddyWater, dirt * 2 - 1);
const usualWater = waterColour(0.25);

const path = (features: TileFeature[]) =>
  features
    .flatMap(({ type, geometry }) =>
      type === 1
        ? []
        : geometry.map((line) => `M${line.map((point) => point.join(' ')).join('L')}${type === 3 ? 'Z' : ''}`),
    )
    .join('');

const greatestShapeZoom = 15;

/** Begins a drawing over a picture, in the units of the shapes of `tile`. */
function drawingOf({ z, x, y }: Tile) {
  // From nearer, a part of a tile further out is enough.
  const nearer = Math.max(0, z - greatestShapeZoom);
  const tile = { z: z - nearer, x: x >> nearer, y: y >> nearer };
  const side = extent >> nearer;
  const view = [(x - (tile.x << nearer)) * side, (y - (tile.y << nearer)) * side, side, side];
  const finish = (content: string) =>
    Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${view.join(' ')}">
      ${content}</svg>`);
  return { tile, finish, metre: side / metresAcross({ z, x, y }) };
}

/** How much of each pixel the sea covers, as red, other water, as green, and roads, as blue. */
function drawCover(pictured: Tile) {
  const { tile, finish, metre } = drawingOf(pictured);
  const { land: coast = [] } = countryLayers(tile);
  const { nhdwaterbody = [], nhdarea = [], nhdflowline = [] } = layersOf(tilePaths.hydrography, tile)!;
  const roads = tile.z < leastRoadZoom ? [] : layersOf(tilePaths.base, tile)!.road!;
  const rivers = nhdflowline.filter(({ tags }) => tags!.qema_bucket >= 2);
  const drawing = finish(`
    <path fill="#f00" d="M0 0H${extent}V${extent}H0Z"/>
    <path d="${path(coast)}"/>
    <path fill="none" stroke="#0f0" stroke-width="${2 ** (tile.z - 8)}" d="${path(rivers)}"/>
    <path fill="none" stroke="#00f" stroke-width="${Math.max(9 * metre, 12)}" d="${path(roads)}"/>
    <path fill-rule="evenodd" fill="#0f0" d="${path([...nhdwaterbody, ...nhdarea])}"/>`);
  return sharp(drawing).removeAlpha().raw().toBuffer();
}

const roofColours = ['#8f877f', '#6f6862', '#aaa49c', '#86604f', '#5f636a'];

/** A house on its lawn and a dock, drawn in metres with the shore at 0 and the water to the right. */
function drawHome({ seed }: ShoreHome) {
  const [yard, house, dock] = [28 + 14 * random(seed, 1), 10 + 6 * random(seed, 2), 14 + 16 * random(seed, 3)];
  const roof = roofColours[Math.floor(random(seed, 4) * roofColours.length)];
  const boathouse = random(seed, 5) < 0.4 ? `<path fill="#8d9297" d="M${dock - 3} -4h9v8h-9z"/>` : '';
  return `<ellipse cx="${-yard / 2}" rx="${yard / 2 + 8}" ry="17" fill="#6d7b48"/>
    <path fill="#2f3826" d="M${-yard - 2} ${-house + 3}h12v${house * 1.6}h-12z"/>
    <path fill="${roof}" d="M${-yard - 4} ${-house + 1}h12v${house * 1.6}h-12z"/>
    <path fill="#a89c86" d="M-3 -1.3h${dock}v2.6h${-dock}z"/>${boathouse}`;
}

/** The houses and docks along the shores of a tile's lakes. */
function drawHomes(pictured: Tile) {
  const { tile, finish, metre } = drawingOf(pictured);
  const scale = 2 ** tile.z;
  const homes = lakesIn(boxOf(pictured)).flatMap((lake) =>
    shoreHomesOf(lake).flatMap((home) => {
      const [x, y] = [(home.x * scale - tile.x) * extent, (home.y * scale - tile.y) * extent];
      if (x < -100 || y < -100 || x > extent + 100 || y > extent + 100) return [];
      const at = `translate(${x} ${y}) rotate(${home.direction}) scale(${metre})`;
      return [`<g transform="${at}">${drawHome(home)}</g>`];
    }),
  );
  return finish(homes.join(''));
}

/** The places of a tile's pixels, by column and by row. One more comes before the first. */
function placesOf({ z, x, y }: Tile) {
  const places = Array.from({ length: size + 1 }, (_, index) =>
    toDegrees((x + (index - 0.5) / size) / 2 ** z, (y + (index - 0.5) / size) / 2 ** z),
  );
  return { longitudes: places.map(([longitude]) => longitude), latitudes: places.map(([, latitude]) => latitude) };
}

/** How light the ground of each pixel is, lit from the north-west. */
function lightOf(tile: Tile) {
  const lands = tile.z < leastTerrainZoom ? [] : lakesIn(boxOf(tile), withLand).map(reservoirOf);
  const grain = grainReader();
  const heightOf = (longitude: number, latitude: number) => {
    const hills = 700 * grain(longitude / 3, latitude / 2.5);
    for (const { terrain, frame, corner, lake } of lands) {
      const [gridX, gridY] = frame.toGrid(longitude, latitude);
      const x = (gridX - corner[0]) / detail;
      const y = (gridY - corner[1]) / detail;
      const toEdge = Math.min(x, y, terrain.width - 1 - x, terrain.length - 1 - y);
      if (toEdge > 2) return lerp(hills, heightAt(terrain, x, y) * (40 + lake.depth * 0.45), smoothstep(2, 30, toEdge));
    }
    return hills;
  };

  const { longitudes, latitudes } = placesOf(tile);
  const metres = metresAcross(tile) / size;
  const light = new Float32Array(size ** 2);
  let above = new Float32Array(size + 1);
  latitudes.forEach((latitude, row) => {
    const heights = Float32Array.from(longitudes, (longitude) => heightOf(longitude, latitude));
    for (let column = 1; row > 0 && column <= size; column++) {
      const slope = (2 * heights[column]! - heights[column - 1]! - above[column]!) / metres;
      light[(row - 1) * size + column - 1] = clamp(1 + slope * 0.9, 0.6, 1.35);
    }
    above = heights;
  });
  return light;
}

/** A place in a lake or close to it, on the lake's grid. */
interface Shore {
  reservoir: Reservoir;
  clarity: Float32Array | null;
  x: number;
  y: number;
}

/** Finds the lake for places of a tile. */
function shoresOf(tile: Tile, date: string | null) {
  const lakes = tile.z < leastTerrainZoom ? [] : lakesIn(boxOf(tile));
  const waters = lakes.map((lake) => ({
    reservoir: reservoirOf(lake),
    clarity: date && lake.hasTurbidityMap ? clarityOf(lake, date) : null,
  }));
  return (longitude: number, latitude: number): Shore | null => {
    for (const { reservoir, clarity } of waters) {
      const { frame, width, length } = reservoir;
      const [x, y] = frame.toGrid(longitude, latitude);
      if (x > 1 && y > 1 && x < width - 2 && y < length - 2) return { reservoir, clarity, x, y };
    }
    return null;
  };
}

/** Metres from a place on land to the water, if that is near. */
function distanceTo({ reservoir: { heights, water, width, length, frame }, x, y }: Shore) {
  if (sample(water, width, length, x, y) === 0) return Infinity;
  const slope = Math.hypot(
    sample(heights, width, length, x + 0.5, y) - sample(heights, width, length, x - 0.5, y),
    sample(heights, width, length, x, y + 0.5) - sample(heights, width, length, x, y - 0.5),
  );
  return (Math.abs(sample(heights, width, length, x, y)) / Math.max(0.1, slope)) * frame.cell;
}

function waterAt({ reservoir: { heights, width, length }, clarity, x, y }: Shore) {
  const colour = clarity ? waterColour(sample(clarity, width, length, x, y)) : usualWater;
  const depth = -sample(heights, width, length, x, y);
  return depth < 12 ? blend(colour, shallows, 0.45 * Math.exp(-Math.max(0, depth) / 3)) : colour;
}

/**
 * A picture of the ground from above, as WebP of 256 pixels: with a date (yyyy-MM-dd) as a satellite saw it on that
 * day, with its clouds and the colour of the water, else a clear one.
 */
export async function photograph(tile: Tile, date: string | null): Promise<Buffer> {
  const cover = await drawCover(tile);
  const [west, south, east, north] = boxOf(tile);
  const clouds = date ? cloudsOver({ longitude: (west + east) / 2, latitude: (south + north) / 2 }, date) : 0;
  const day = date ? Date.parse(date) / 86_400_000 : 0;
  const [light, ground, shoreAt, grain] = [lightOf(tile), groundOf(tile), shoresOf(tile, date), grainReader()];
  const { longitudes, latitudes } = placesOf(tile);
  const metres = metresAcross(tile) / size;
  const paint = new Paint();
  const pixels = Buffer.alloc(size * size * 3);

  for (let pixel = 0; pixel < light.length; pixel++) {
    const column = pixel % size;
    const row = Math.floor(pixel / size);
    const longitude = longitudes[column + 1]!;
    const latitude = latitudes[row + 1]!;
    const at = pixel * 3;
    const ofSea = cover[at]! / 255;
    const ofWater = cover[at + 1]! / 255;
    const ofRoad = cover[at + 2]! / 255;
    const shore = ofSea < 1 ? shoreAt(longitude, latitude) : null;
    if (ofWater < 1 && ofSea < 1) {
      ground(paint, tile.x * size + column, tile.y * size + row);
      paint.light(light[pixel]!);
      if (shore) paint.cover(bank, Math.min(bankWidth / metres, (bankWidth - distanceTo(shore)) / metres + 0.5));
      paint.cover(road, ofRoad);
    }
    if (ofWater > 0) paint.cover(shore ? waterAt(shore) : usualWater, ofWater);
    paint.cover(sea, ofSea);
    if (clouds > 0) {
      const haze = grain(longitude / 2 + day * 0.37, latitude / 1.7 + day * 0.61) + clouds * 1.3 - 0.85;
      paint.cover(cloud, smoothstep(0, 0.4, haze));
    }
    pixels[at] = Math.min(255, paint.red);
    pixels[at + 1] = Math.min(255, paint.green);
    pixels[at + 2] = Math.min(255, paint.blue);
  }
  return sharp(pixels, { raw: { width: size, height: size, channels: 3 } })
    .composite(tile.z < leastHouseZoom ? [] : [{ input: drawHomes(tile) }])
    .webp({ quality: 82 })
    .toBuffer();
}
