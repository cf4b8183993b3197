import type { Feature } from 'geojson';
import { reservoirOf, shapeOf, watersOf } from './catalogue';
import type { WorldLake } from './lakes';
import { isWater } from './reservoir';
import { feature, remember, type Tile, type TileFeature } from './tile';
import { blurOf, partOf } from './shapes';
import { forGrid, point } from './waves';

const hour = 3_600_000;
/** Hours from one high water to the next, and from one spring tide to the next. */
const tide = 12.42;
const springTide = 354.4;
/** How many hours high water needs from the mouth to the upper end. */
const travel = 4;

/** Hours back and ahead that a map covers. */
export const tidalRange = { back: 24, ahead: 48 };

/** From -1 at low water to 1 at high water. */
const phaseAt = (time: number, upriver: number) => Math.sin((2 * Math.PI * (time - travel * (upriver - 0.5))) / tide);

/** Feet above the mean. The tide weakens on its way up. */
function levelAt(time: number, upriver: number) {
  const spring = 1 + 0.25 * Math.cos((2 * Math.PI * time) / springTide);
  return 1.3 * spring * (1 - 0.45 * upriver) * phaseAt(time, upriver);
}

const strips = 24;
const frames = Array.from({ length: tidalRange.back + tidalRange.ahead + 1 }, (_, frame) => frame);

/** Bands of equal tide for each hour of the map. */
export function tideContours(lake: WorldLake, cycle: number): Feature[] {
  const reservoir = reservoirOf(lake);
  // A whole creek can lie at one place of the river, which must not be that between two strips.
  const upriver = blurOf(reservoir)(watersOf(lake).upriver).map((place) => place * strips + 0.01);
  // The same stretches of the river come up again and again, so each is drawn once.
  const stretch = remember(
    strips ** 2,
    (from: number, to: number) => {
      // The first and the last strip take in what lies beyond them.
      const [start, end] = [from === 0 ? -1 : from, to === strips - 1 ? strips + 1 : to + 1];
      return partOf(
        reservoir,
        upriver.map((place) => 2 * Math.min(place - start, end - place)),
      );
    },
    (from, to) => from * strips + to,
  );

  return frames.flatMap((frame) => {
    const time = cycle / hour - tidalRange.back + frame;
    const bands = Array.from({ length: strips }, (_, strip) => Math.ceil(phaseAt(time, (strip + 0.5) / strips) * 10));
    const features: Feature[] = [];
    for (let from = 0, to = 0; from < strips; from = ++to) {
      while (to + 1 < strips && bands[to + 1] === bands[from]) to++;
      features.push(feature(stretch(from, to), { time_step: String(frame), tide_max: bands[from]! / 10 }));
    }
    return features;
  });
}

/** Points over the water, each with its level for every hour of the map in feet times 10,000. */
export function waterLevelDots(tile: Tile, lake: WorldLake, cycle: number): TileFeature[] {
  const reservoir = reservoirOf(lake);
  const { upriver } = watersOf(lake);
  const dots: TileFeature[] = [];
  forGrid(tile, { ...shapeOf(lake), ...reservoir }, 12, (x, y, _place, position) => {
    if (!isWater(reservoir, x, y)) return;
    const cell = Math.round(y) * reservoir.width + Math.round(x);
    const tags: Record<string, number> = { z: tile.z };
    for (const frame of frames) {
      const level = levelAt(cycle / hour - tidalRange.back + frame, upriver[cell]!);
      tags[`f${String(frame).padStart(3, '0')}`] = Math.round(level * 10_000);
    }
    dots.push(point(position, tags));
  });
  return dots;
}
