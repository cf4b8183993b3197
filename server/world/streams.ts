import { clamp } from '@/helpers/numbers';
import { effect, frontsAround } from '../conditions/weather';
import { madeLake } from './catalogue';
import { findLake, worldLakes, type WorldLake } from './lakes';
import type { Reach } from './reaches';
import { rivers } from './rivers';
import { Cutter, feature, remember, type Tile, type TileFeature } from './tile';

const hour = 3_600_000;

const cutterOf = (reaches: Reach[]) => new Cutter(reaches.map(({ line }, reach) => feature(line, { reach })));
const lakeLines = remember(worldLakes.length, (lake: WorldLake) => cutterOf(madeLake(lake).reaches));
const riverLines = remember(1, () => cutterOf(rivers()));

/** The streams of a tile around some lakes and between all, with the properties that `describe` gives them. */
function streams(tile: Tile, lakes: WorldLake[], describe: (reach: Reach) => Record<string, number>): TileFeature[] {
  // Fewer from further away.
  const leastCatchment = 400 / 4 ** (tile.z - 6);
  const cut = (cutter: Cutter, reaches: Reach[]) =>
    cutter.cut(tile).flatMap((line) => {
      const reach = reaches[line.tags!.reach as number]!;
      return reach.catchment < leastCatchment ? [] : [{ ...line, tags: describe(reach) }];
    });
  return [...cut(riverLines(), rivers()), ...lakes.flatMap((lake) => cut(lakeLines(lake), madeLake(lake).reaches))];
}

/** The class of a flow: 0 for 1 cubic foot per second, 1 for 10 and so on. */
const bucket = (flow: number) => Number(clamp(Math.log10(flow), -2, 4).toFixed(2));

export const flowlines = (tile: Tile, lakes: WorldLake[]) =>
  streams(tile, lakes, ({ flow, isFlooded }) => ({ ftype: isFlooded ? 558 : 460, qema_bucket: bucket(flow) }));

const inflowsOf = remember(
  worldLakes.length,
  (lake: WorldLake) =>
    new Cutter(
      madeLake(lake)
        .reaches.filter(({ isInflow }) => isInflow)
        .map(({ line, flow, catchment }) =>
          feature(
            { type: 'Point', coordinates: line.coordinates.at(-1)! },
            { qema_bucket: bucket(flow), next_areasqkm: Number(catchment.toFixed(3)) },
          ),
        ),
    ),
);

/** The points where streams flow into the lake. */
export const inflowPoints = (tile: Tile, lake: WorldLake) => inflowsOf(lake).cut(tile);

const digits = (value: number, count: number) => String(value).padStart(count, '0');

/** Rivers run high in March and low in September. */
const seasonal = (month: number) => 1 + 0.55 * Math.cos(((month - 2) * Math.PI) / 6);

/** For each hour of a forecast, how many times its average a stream flows, by the stream's size from 0 to 4. */
const flowFactors = remember(
  64,
  (lake: WorldLake, cycle: number) =>
    Array.from({ length: 83 }, (_, index) => index * 3 - 66).map((offset) => {
      const time = cycle / hour + offset;
      const fronts = frontsAround(lake, time);
      const date = new Date(time * hour);
      // A month's average is that of its middle.
      const season = seasonal(date.getUTCMonth() + date.getUTCDate() / 31 - 0.5);
      return {
        key: offset < 0 ? `h${digits(-offset, 3)}` : `f${digits(offset, 3)}`,
        // After rain creeks rise soon and fall soon, rivers late and slowly.
        factors: [0, 1, 2, 3, 4].map(
          (size) => season * (0.5 + 2.5 * effect(fronts, time, 6 + 9 * size, 5 + 4 * size, 14 + 14 * size)),
        ),
      };
    }),
  (lake, cycle) => `${lake.id}/${cycle}`,
);

/** Streams with their flow from 66 hours before a time until 180 after it, and their average of each month. */
export const flowForecast = (tile: Tile, lakes: WorldLake[], cycle: number) =>
  streams(tile, lakes, ({ id, lakeId, flow, isFlooded }) => {
    const size = Math.round(clamp(Math.log10(flow), 0, 4));
    const tags: Record<string, number> = { comid: id };
    for (const { key, factors } of flowFactors(findLake(lakeId)!, cycle))
      // A lake's water has no flow of its own.
      tags[key] = isFlooded ? -1 : Number((flow * factors[size]!).toPrecision(3));
    for (let month = 0; month < 12; month++)
      tags[`qe_${digits(month + 1, 2)}`] = Number((flow * seasonal(month)).toPrecision(3));
    return tags;
  });
