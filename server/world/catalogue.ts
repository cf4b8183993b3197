import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { MultiPolygon, Position } from 'geojson';
import { worldLakes, type WorldLake } from './lakes';
import { findReaches, type Reach } from './reaches';
import { makeReservoir, onGrid } from './reservoir';
import { findSectionBounds, type SectionBounds } from './sections';
import { drawOutline } from './shapes';
import { boundsOf, remember } from './tile';
import { surveyWaters } from './waters';

/** A reservoir takes some 10 MB, so only the latest stay. */
export const reservoirOf = remember(8, makeReservoir);
export const watersOf = remember(8, (lake: WorldLake) => surveyWaters(reservoirOf(lake)));

/** What maps need of all lakes. */
interface MadeLake {
  outline: MultiPolygon;
  sections: SectionBounds[];
  /** The streams around and below the lake. */
  reaches: Reach[];
  /** Where its river comes into its land, and where it leaves that. */
  inlet: Position;
  outlet: Position;
}

function makeLake(lake: WorldLake): MadeLake {
  const reservoir = reservoirOf(lake);
  const { terrain, frame } = reservoir;
  return {
    outline: drawOutline(reservoir),
    sections: findSectionBounds(reservoir, watersOf(lake)),
    reaches: findReaches(reservoir),
    inlet: frame.toPlace(...onGrid(reservoir, terrain.inlet)),
    outlet: frame.toPlace(...onGrid(reservoir, terrain.order[0]!)),
  };
}

const cacheFile = 'node_modules/.cache/fennick/lakes.json';
/** What was made is kept on disk until one of these files changes. */
const sources = 'catalogue lakes noise terrain reservoir frame shapes waters reaches sections'
  .split(' ')
  .map((name) => `server/world/${name}.ts`);

function cacheKey() {
  const hash = createHash('sha256');
  for (const file of sources) hash.update(readFileSync(file));
  return hash.digest('hex');
}

type MadeLakes = Record<number, MadeLake>;

const readKept = remember(1, (): MadeLakes => {
  try {
    const { key, lakes } = JSON.parse(readFileSync(cacheFile, 'utf8')) as { key: string; lakes: MadeLakes };
    if (key === cacheKey()) return lakes;
  } catch {
    // None yet, or half of one that another process is writing: everything is made anew.
  }
  return {};
});

function writeKept() {
  try {
    mkdirSync(dirname(cacheFile), { recursive: true });
    writeFileSync(cacheFile, JSON.stringify({ key: cacheKey(), lakes: readKept() }));
  } catch (error) {
    console.warn('[Catalogue] The lakes were not kept for the next start:', error);
  }
}

/** Makes each lake once, and writes them to disk when none is left. */
export function madeLake(lake: WorldLake): MadeLake {
  const made = readKept();
  if (!made[lake.id]) {
    made[lake.id] = makeLake(lake);
    if (Object.keys(made).length === worldLakes.length) writeKept();
  }
  return made[lake.id]!;
}

export const shapeOf = remember(worldLakes.length, (lake: WorldLake) => {
  const { outline } = madeLake(lake);
  /** The id of the lake's polygon in the map's hydrography. */
  const polygonId = String(120_000_000 + lake.id * 7919);
  return { outline, bounds: boundsOf(outline), polygonId };
});

/** Makes every lake in turn, so that the first request doesn't wait for all of them. */
export async function prepareLakes() {
  for (const lake of worldLakes) {
    madeLake(lake);
    await new Promise((resolve) => setImmediate(resolve));
  }
}
