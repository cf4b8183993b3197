import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { deserialize, serialize } from 'node:v8';
import type { MultiPolygon } from 'geojson';
import { worldLakes, type WorldLake } from './lakes';
import { findReaches, type Reach } from './reaches';
import { makeReservoir } from './reservoir';
import { findSectionBounds, type SectionBounds } from './sections';
import { boundsOf, remember } from './tile';
import { drawOutline } from './shapes';
import { surveyWaters } from './waters';

/** A reservoir takes some 10 MB, so only the latest stay. */
export const reservoirOf = remember(8, makeReservoir);
export const watersOf = remember(8, (lake: WorldLake) => surveyWaters(reservoirOf(lake)));

/** What every map needs of all lakes, by their ids. */
interface Kept {
  outlines: Map<number, MultiPolygon>;
  /** The streams around and below each lake. */
  reaches: Map<number, Reach[]>;
  sections: Map<number, SectionBounds[]>;
}
const cacheFile = 'node_modules/.cache/fennick/lakes';
/** What was made is kept on disk until one of these files changes. */
const sources = [
  'catalogue',
  'lakes',
  'noise',
  'terrain',
  'reservoir',
  'frame',
  'shapes',
  'waters',
  'reaches',
  'sections',
].map((name) => `server/world/${name}.ts`);

function cacheKey() {
  const hash = createHash('sha256');
  for (const file of sources) hash.update(readFileSync(file));
  return hash.digest('hex');
}

const readKept = remember(1, (): Kept => {
  try {
    const { key, kept } = deserialize(readFileSync(cacheFile)) as { key: string; kept: Kept };
    if (key === cacheKey()) return kept;
  } catch {
    // None yet, or half of one that another process is writing: everything is made anew.
  }
  return { outlines: new Map(), reaches: new Map(), sections: new Map() };
});

function writeKept() {
  try {
    mkdirSync(dirname(cacheFile), { recursive: true });
    writeFileSync(cacheFile, serialize({ key: cacheKey(), kept: readKept() }));
  } catch (error) {
    console.warn('[Catalogue] The lakes were not kept for the next start:', error);
  }
}

/** Makes something once for each lake, and writes it to disk when no lake is left. */
const keep =
  <Value>(name: keyof Kept, make: (lake: WorldLake) => Value) =>
  (lake: WorldLake): Value => {
    const made = readKept()[name] as Map<number, unknown>;
    if (!made.has(lake.id)) {
      made.set(lake.id, make(lake));
      if (made.size === worldLakes.length) writeKept();
    }
    return made.get(lake.id) as Value;
  };

export const reachesOf = keep('reaches', (lake) => findReaches(reservoirOf(lake)));
export const sectionBoundsOf = keep('sections', (lake) => findSectionBounds(reservoirOf(lake), watersOf(lake)));
const outlineOf = keep('outlines', (lake) => drawOutline(reservoirOf(lake)));

export const shapeOf = remember(worldLakes.length, (lake: WorldLake) => {
  const outline = outlineOf(lake);
  /** The id of the lake's polygon in the map's hydrography. */
  const polygonId = String(120_000_000 + lake.id * 7919);
  return { outline, bounds: boundsOf(outline), polygonId };
});

/** Makes every lake in turn, so that the first request doesn't wait for all of them. */
export async function prepareLakes() {
  for (const lake of worldLakes) {
    shapeOf(lake);
    reachesOf(lake);
    sectionBoundsOf(lake);
    await new Promise((resolve) => setImmediate(resolve));
  }
}
