import { Router, type Response } from 'express';
import { fromGeojsonVt } from '@maplibre/vt-pbf';
import { Refusal } from '../refusals';
import { baseStyle, isStyleName } from './styles';
import { photograph } from '../world/imagery';
import { nearestZoom } from '../world/textures';
import { extent, remember, type Tile } from '../world/tile';
import { isDay, layersOf } from '../world/tileSets';

const greatestZoom = 15;

function readTile({ z, x, y }: Record<string, string>, greatest = greatestZoom): Tile {
  const tile = { z: Number(z), x: Number(x), y: Number(y) };
  const isOnMap = (place: number) => Number.isInteger(place) && place >= 0 && place < 2 ** tile.z;
  if (!Number.isInteger(tile.z) || tile.z < 0 || tile.z > greatest || !isOnMap(tile.x) || !isOnMap(tile.y))
    throw new Refusal(400, `There is no tile ${z}/${x}/${y}.`);
  return tile;
}

const keyOf = (set: string | null, { z, x, y }: Tile) => `${set}/${z}/${x}/${y}`;

/** A vector tile; empty where nothing lies, null where there is no such set. */
const vectorTile = remember(
  3000,
  (set: string, tile: Tile) => {
    const layers = layersOf(set, tile);
    if (!layers) return null;
    const filled = Object.entries(layers).filter(([, features]) => features.length > 0);
    const content = Object.fromEntries(filled.map(([name, features]) => [name, { features }]));
    return filled.length > 0 ? Buffer.from(fromGeojsonVt(content, { version: 2, extent })) : Buffer.alloc(0);
  },
  keyOf,
);
const photo = remember(1500, (date: string | null, tile: Tile) => photograph(tile, date), keyOf);

function send(response: Response, type: string, content: Buffer) {
  response.set({ 'Access-Control-Allow-Origin': '*', 'Cache-Control': 'public, max-age=3600' });
  if (content.length > 0) response.type(type).send(content);
  else response.status(204).end();
}

/** The map's tiles: `…/{z}/{x}/{y}.pbf` with shapes, `.webp` with pictures from above. */
export function tileRouter() {
  const router = Router();

  router.get('/imagery/:z/:x/:y.webp', async (request, response) => {
    send(response, 'image/webp', await photo(null, readTile(request.params, nearestZoom)));
  });

  router.get('/recent-satellite/:date/:z/:x/:y.webp', async (request, response) => {
    // Whoever lists the days may write them as instants.
    const day = request.params.date.slice(0, 10);
    if (!isDay(day)) throw new Refusal(400, 'No such day.');
    send(response, 'image/webp', await photo(day, readTile(request.params)));
  });

  // Flow and tides come from the second version of the tile server.
  router.get(['/v2/*set/:z/:x/:y.pbf', '/*set/:z/:x/:y.pbf'], (request, response) => {
    const set = (request.params.set as unknown as string[]).join('/');
    const tile = vectorTile(set, readTile(request.params as unknown as Record<string, string>));
    if (!tile) throw new Refusal(404, `There is no tile set ${set}.`);
    send(response, 'application/x-protobuf', tile);
  });

  router.use(() => {
    throw new Refusal(404, 'There is no such tile.');
  });
  return router;
}

/** The base maps: satellite.json, hybrid.json, light.json and dark.json. */
export function styleRouter() {
  const router = Router();
  router.get('/:name.json', (request, response) => {
    const { name } = request.params;
    if (!isStyleName(name)) throw new Refusal(404, `There is no style ${name}.`);
    const origin = `${request.protocol}://${request.get('Host')}`;
    response.set('Access-Control-Allow-Origin', '*').json(baseStyle(name, origin));
  });
  return router;
}
