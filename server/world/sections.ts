import type { Feature } from 'geojson';
import type { Reservoir } from './reservoir';
import { feature, type Box } from './tile';
import { region, spread, wetness, type Waters } from './waters';

const majorSections = ['Lower End', 'Mid Lake', 'Upper End'];
const minorSections = ['Main Lake', 'First Half of the Creek', 'Back Half of the Creek', 'Main River', 'Backwater'];
const sections = majorSections.flatMap((major) => minorSections.map((minor) => ({ major, minor })));

/** In cells. A pocket shorter than this is a backwater, not a creek. */
const shortestCreek = 16;
/** In cells from the middle of the old river bed. */
const riverHalfWidth = 3.2;

/** The index of the section that each point of the water belongs to, -1 on land. */
function divide({ water }: Reservoir, { toRiver, upriver, upcreek, creekLength }: Waters) {
  const minorAt = (cell: number) => {
    if (toRiver[cell]! <= riverHalfWidth) return 3;
    if (upcreek[cell]! <= 0) return 0;
    if (creekLength[cell]! < shortestCreek) return 4;
    return upcreek[cell]! < 0.5 ? 1 : 2;
  };
  const parts = new Int8Array(water.length).fill(-1);
  for (let cell = 0; cell < water.length; cell++)
    if (water[cell]) parts[cell] = Math.min(2, Math.floor(upriver[cell]! * 3)) * minorSections.length + minorAt(cell);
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

  const depths = wetness(reservoir);
  const layers: Record<'minor_section' | 'minor_section_label', Feature[]> = {
    minor_section: [],
    minor_section_label: [],
  };
  sections.forEach(({ major, minor }, index) => {
    let middle = -1;
    // Where two sections meet both read the same depths, so that they share the line between them.
    const values = depths.map((depth, cell) => {
      if (parts[cell] !== index) return -Math.abs(depth);
      if (middle < 0 || distances[cell]! > distances[middle]!) middle = cell;
      return depth;
    });
    if (middle < 0) return;
    const properties = { id: lake.id * 100 + index + 1, majorsectiontype: major, subtype: minor };
    const label = frame.toPlace(middle % width, Math.floor(middle / width));
    layers.minor_section.push(feature(region(reservoir, values), properties));
    layers.minor_section_label.push(feature({ type: 'Point', coordinates: label }, properties));
  });
  return layers;
}
