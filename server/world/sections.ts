import type { Feature } from 'geojson';
import type { Reservoir } from './reservoir';
import { feature, type Box } from './tile';
import { blurOf, partOf } from './shapes';
import { spread, type Waters } from './waters';

const majorSections = ['Lower End', 'Mid Lake', 'Upper End'];
const minorSections = ['Main Lake', 'First Half of the Creek', 'Back Half of the Creek', 'Main River', 'Backwater'];
const sections = majorSections.flatMap((major) => minorSections.map((minor) => ({ major, minor })));

/** In cells. A pocket shorter than this is a backwater, not a creek. */
const shortestCreek = 16;
/** The share of each part of the lake that counts as river. */
const riverShare = 0.4;

/** The narrowest stretch of each part of the lake, by its ends along the old river bed. */
function findRivers(widths: number[]) {
  const part = widths.length / majorSections.length;
  const length = Math.round(part * riverShare);
  return majorSections.map((_, major) => {
    const first = Math.round(major * part);
    const starts = Array.from({ length: Math.floor(part) - length + 1 }, (_, index) => first + index);
    const areaFrom = (start: number) => widths.slice(start, start + length).reduce((sum, width) => sum + width, 0);
    const areas = starts.map(areaFrom);
    const start = first + areas.indexOf(Math.min(...areas));
    return [start / widths.length, (start + length) / widths.length] as const;
  });
}

/** The index of the section that each point of the water belongs to, -1 on land. */
function divide({ water }: Reservoir, { widths, upriver, upcreek, creekLength }: Waters) {
  const rivers = findRivers(widths);
  const minorAt = (cell: number, [from, to]: readonly [number, number]) => {
    if (upcreek[cell]! <= 0) return upriver[cell]! >= from && upriver[cell]! < to ? 3 : 0;
    if (creekLength[cell]! < shortestCreek) return 4;
    return upcreek[cell]! < 0.5 ? 1 : 2;
  };
  const parts = new Int8Array(water.length).fill(-1);
  for (let cell = 0; cell < water.length; cell++) {
    if (!water[cell]) continue;
    const major = Math.min(2, Math.floor(upriver[cell]! * 3));
    parts[cell] = major * minorSections.length + minorAt(cell, rivers[major]!);
  }
  return parts;
}

export interface SectionBounds {
  major: string;
  minor: string;
  bounds: Box;
}

export function findSectionBounds(reservoir: Reservoir, waters: Waters): SectionBounds[] {
  const { frame, width } = reservoir;
  const boxes = sections.map((): Box => [180, 90, -180, -90]);
  divide(reservoir, waters).forEach((section, cell) => {
    const box = boxes[section];
    if (!box) return;
    const [longitude, latitude] = frame.toPlace(cell % width, Math.floor(cell / width)) as [number, number];
    box[0] = Math.min(box[0], longitude);
    box[1] = Math.min(box[1], latitude);
    box[2] = Math.max(box[2], longitude);
    box[3] = Math.max(box[3], latitude);
  });
  return sections
    .map((section, index) => ({ ...section, bounds: boxes[index]! }))
    .filter(({ bounds }) => bounds[0] < bounds[2]);
}

/** Each section as a shape and as a point for its label, as far from the section's edge as can be. */
export function drawSections(reservoir: Reservoir, waters: Waters) {
  const { lake, water, width, frame } = reservoir;
  const parts = divide(reservoir, waters);
  const edges: number[] = [];
  for (let cell = width; cell < water.length - width; cell++)
    if (parts[cell]! >= 0 && [1, -1, width, -width].some((step) => parts[cell + step] !== parts[cell]))
      edges.push(cell);
  const { distances } = spread(edges, water, width);

  // How much of the water around a point belongs to each section, and to the section with the most and the second most.
  const blur = blurOf(reservoir);
  const shares = sections.map((_, index) =>
    blur(new Float32Array(parts.length).map((_, cell) => Number(parts[cell] === index))),
  );
  const most = new Float32Array(water.length);
  const second = new Float32Array(water.length);
  for (const share of shares)
    for (let cell = 0; cell < water.length; cell++) {
      second[cell] = Math.max(second[cell]!, Math.min(most[cell]!, share[cell]!));
      most[cell] = Math.max(most[cell]!, share[cell]!);
    }

  const layers: Record<'minor_section' | 'minor_section_label', Feature[]> = {
    minor_section: [],
    minor_section_label: [],
  };
  sections.forEach(({ major, minor }, index) => {
    const middle = parts.reduce(
      (best, part, cell) => (part === index && (best < 0 || distances[cell]! > distances[best]!) ? cell : best),
      -1,
    );
    if (middle < 0) return;
    const lead = shares[index]!.map(
      (share, cell) => 4 * (share - (share === most[cell] ? second[cell]! : most[cell]!)),
    );
    const properties = { id: lake.id * 100 + index + 1, majorsectiontype: major, subtype: minor };
    const label = frame.toPlace(middle % width, Math.floor(middle / width));
    layers.minor_section.push(feature(partOf(reservoir, lead), properties));
    layers.minor_section_label.push(feature({ type: 'Point', coordinates: label }, properties));
  });
  return layers;
}
