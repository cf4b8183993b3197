import type { Feature } from 'geojson';
import { clamp, lerp } from '@/helpers/numbers';
import { effect, frontsAround } from '../conditions/weather';
import { reservoirOf, watersOf } from './catalogue';
import type { WorldLake } from './lakes';
import { roughness, smoothstep } from './noise';
import { feature, remember } from './tile';
import { blurOf, partOf } from './shapes';

const hour = 3_600_000;
const step = 0.05;
/** How dirty the water is at the dam in calm weather, by lake type. */
const clearest: Record<WorldLake['lakeType'], number> = { 1: 0.04, 2: 0.2, 7: 0.12 };

/** How much the rain of the last days clouds the water, from 0.75 in a dry spell. */
function mudOf(lake: WorldLake, day: string) {
  const time = Date.parse(`${day}T18:00Z`) / hour;
  return lerp(0.75, 1.5, clamp(effect(frontsAround(lake, time), time, 40, 24, 110), 0, 1));
}

/** The clearest and the dirtiest water of a lake on a day, from 0, clear, to 1. */
export function clarityRange(lake: WorldLake, day: string) {
  const base = clearest[lake.lakeType];
  const dirtiest = clamp(Math.ceil((base + 0.62 * mudOf(lake, day)) / step) * step, 0, 1);
  return { min: Number((Math.floor(base / step) * step).toFixed(2)), max: Number(dirtiest.toFixed(2)) };
}

/** The clarity of each point: dirtier up the river and the creeks. */
export const clarityOf = remember(16, findClarity, (lake, day) => `${lake.id}/${day}`);

function findClarity(lake: WorldLake, day: string) {
  const reservoir = reservoirOf(lake);
  const { width, water } = reservoir;
  const { upriver, upcreek, creekLength, toShore } = watersOf(lake);
  const mud = mudOf(lake, day);
  const seed = lake.id + Date.parse(day) / hour;
  const values = new Float32Array(water.length);
  for (let cell = 0; cell < water.length; cell++) {
    if (!water[cell]) continue;
    // A short pocket gets little mud of its own.
    const creek = clamp(upcreek[cell]!, 0, 1) * Math.min(1, creekLength[cell]! / 70);
    const inflow = 0.38 * smoothstep(0.1, 1.1, upriver[cell]!) + 0.24 * creek + 0.05 * Math.exp(-toShore[cell]! / 2);
    const swirl = 0.09 * roughness((cell % width) / 45, Math.floor(cell / width) / 45, seed, 2);
    values[cell] = clearest[lake.lakeType] + inflow * mud + swirl;
  }
  // Neighbouring waters mix, so that no band of clarity is left out between them.
  return blurOf(reservoir)(values);
}

/** The lake's water on a day (yyyy-MM-dd), in bands of equal clarity. */
export function clarityBands(lake: WorldLake, day: string): Feature[] {
  const reservoir = reservoirOf(lake);
  const values = clarityOf(lake, day);
  const range = clarityRange(lake, day);
  return Array.from({ length: Math.round((range.max - range.min) / step) }, (_, band) => {
    const min = Number((range.min + band * step).toFixed(2));
    const max = Number((min + step).toFixed(2));
    // The first and the last band take in what lies beyond them.
    const least = band === 0 ? -1 : min;
    const greatest = max === range.max ? 2 : max;
    const inside = values.map((value) => 100 * Math.min(value - least, greatest - value));
    return feature(partOf(reservoir, inside), { min, max });
  }).filter(({ geometry }) => geometry.coordinates.length > 0);
}
