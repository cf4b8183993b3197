import { Router } from 'express';
import { DateTime } from 'luxon';
import { z } from 'zod';
import type { FlowForecastMapInfo, SatelliteDate } from '@/lakes/mapData';
import { checked } from '../refusals';
import { shapeOf } from '../world/catalogue';
import { findCounty, isIn } from '../world/country';
import { factsOf, latestRun } from '../world/lakeMaps';
import { worldLakes } from '../world/lakes';
import { passes } from '../world/satellite';
import { lakesIn, readCycle, tilePaths } from '../world/tileSets';
import { unmappedWaters } from '../world/unmapped';

const hour = 3_600_000;

/** Given once for each type. */
const LakeTypes = z
  .preprocess((sent) => (sent === undefined || Array.isArray(sent) ? sent : [sent]), z.array(z.coerce.number().int()))
  .optional();
const Latitude = z.coerce.number().min(-90).max(90);
const Longitude = z.coerce.number().min(-180).max(180);
const Place = z.object({ latitude: Latitude, longitude: Longitude });
const Area = z.object({ west: Longitude, south: Latitude, east: Longitude, north: Latitude });
const Runs = z.object({
  cycle: z
    .string()
    .regex(/^\d{10}$/, 'must be yyyyMMddHH')
    .transform(readCycle)
    .refine((time) => !Number.isNaN(time), 'must be a time')
    .optional(),
  recordCount: z.coerce.number().int().min(1).max(40).default(1),
});

/** The lakes, and where their maps are. */
export function mapRouter() {
  const router = Router();

  router.get('/Lakes', (request, response) => {
    const types = checked(LakeTypes, request.query.supportedMapLakeTypes);
    const lakes = worldLakes.filter(({ lakeType }) => !types || types.includes(lakeType));
    response.json(
      lakes.map((lake) => ({
        id: lake.id,
        name: lake.name,
        ...factsOf(lake),
        surfaceAcres: lake.surfaceAcres,
        polygonIds: [shapeOf(lake).polygonId],
      })),
    );
  });

  router.get('/BaseMap', (_request, response) => {
    const { hydrography, lakes, inflows, shores, waves } = tilePaths;
    const paths = [hydrography, lakes, inflows, shores, waves];
    response.json(paths.map((tilePath, index) => ({ baseMapType: index + 1, tilePath })));
  });

  router.get('/FlowForecastMaps', (request, response) => {
    const { cycle, recordCount } = checked(Runs, request.query);
    // The run that began at a cycle was ready an hour later.
    const ready = cycle === undefined ? DateTime.now().toMillis() : cycle + hour;
    const runs = Array.from({ length: recordCount }, (_, index) => latestRun(ready - index * 6 * hour));
    response.json(runs.map((run): FlowForecastMapInfo => ({ cycle: run, tilePath: `${tilePaths.flow(run)}.pmtiles` })));
  });

  router.get('/satellite-tile/TileAvailability/dates', (request, response) => {
    const { west, south, east, north } = checked(Area, request.query);
    const middle = { longitude: (west + east) / 2, latitude: (south + north) / 2 };
    response.json({
      dates: passes(middle, DateTime.now().toMillis(), 60, 0.75).map((date): SatelliteDate => ({ date })),
    });
  });

  router.get('/UserLakes/lookup', (request, response) => {
    const { latitude, longitude } = checked(Place, request.query);
    const place = [longitude, latitude] as const;
    const name =
      unmappedWaters().find(({ shape }) => isIn(place, shape))?.name ??
      lakesIn([...place, ...place]).find((lake) => isIn(place, shapeOf(lake).outline))?.name;
    response.json({ name, ...findCounty(place) });
  });

  return router;
}
