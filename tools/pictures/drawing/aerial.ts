import type { Sharp } from 'sharp';
import { saturate } from '@/helpers/numbers';
import { lattice, noise, ramp, rough } from './noise';
import { blend, canvas, type Color, rgb, rgbs, white } from './pixels';

/** A value for each place of a picture; x and y are counted in picture heights, from the upper left corner. */
export type Field = (x: number, y: number) => number;

/** Round things seen from above: crowns of trees, rocks, lily pads. */
export interface Cluster {
  /** Distance from one to the next, in picture heights. */
  size: number;
  /** Separated by blanks. */
  colors: string;
  /** Whether one grows or lies here. */
  at: (x: number, y: number, feet: number) => boolean;
  /** How far they throw their shadow, in parts of their size. */
  tall?: number;
  /** How round they look: 0 for flat leaves. */
  round?: number;
  /** Lie on the bottom: water covers those below its surface. */
  sunken?: boolean;
  /** Their radius in parts of the distance. */
  radius?: number;
}

export interface Scenery {
  /** Feet above the water. */
  height: Field;
  clusters?: readonly Cluster[];
  /** Plants under water, from none to a thick mat. */
  weeds?: Field;
  /** Mud in the water, from none to brown. */
  mud?: Field;
  /** Positive inside the part of the lake that the picture is about. */
  area?: Field;
  /** Land without trees. */
  ground?: Color;
  /** SVG over it, in pixels. */
  overlay?: string;
}

const sunlight = rgb('#fffae1');
const shade = rgb('#040a0c');
const lit = (color: Color, light: number) => blend(color, light > 0 ? sunlight : shade, Math.abs(light));

const deepWater = rgb('#16343e');
const openWater = rgb('#285258');
const shallowWater = rgb('#7c8662');
const sand = rgb('#bcae8a');
const grass = rgb('#7c8a52');
const weedMat = rgb('#54682a');
const marked = rgb('#0a84ff');
const muddyWater = rgb('#98764c');

export const forest = '#2c4224 #364e2a #425a30 #526436 #30482e';
export const stones = '#969288 #b0aba0 #7e7b74 #c4beb2';

/** The things of a cluster, by the cell of the grid in which each lies. */
function scatter({ size, at, colors, round = 1, sunken, radius: share = 0.85 }: Cluster, height: Field, seed: number) {
  const palette = rgbs(colors);
  // Leaves fray the rim of a crown; stones are smooth.
  const leafy = sunken ? 0.3 : round;
  const cells = new Map<number, { x: number; y: number; radius: number; color: Color } | undefined>();
  const thingIn = (column: number, row: number) => {
    const key = column * 100_003 + row;
    if (!cells.has(key)) {
      const luck = (index: number) => lattice(column, row, seed + index);
      const [x, y] = [(column + 0.2 + luck(0) * 0.6) * size, (row + 0.2 + luck(1) * 0.6) * size];
      const color = palette[Math.floor(luck(2) * palette.length)] ?? grass;
      const radius = size * share * (0.5 + luck(3) * 0.5);
      cells.set(key, at(x, y, height(x, y)) ? { x, y, radius, color } : undefined);
    }
    return cells.get(key);
  };

  /** The colour of the highest thing over a place. */
  return (x: number, y: number): Color | undefined => {
    const [column, row] = [Math.floor(x / size), Math.floor(y / size)];
    const ragged =
      leafy * (0.3 * noise((x / size) * 5, (y / size) * 5, seed) + 0.2 * noise((x / size) * 13, (y / size) * 13, seed));
    let [top, color]: [number, Color | undefined] = [0, undefined];
    for (let down = -1; down <= 1; down++) {
      for (let right = -1; right <= 1; right++) {
        const thing = thingIn(column + right, row + down);
        if (!thing) continue;
        const [dx, dy] = [(x - thing.x) / thing.radius, (y - thing.y) / thing.radius];
        const dome = 1 - dx * dx - dy * dy + ragged;
        if (dome <= top) continue;
        top = dome;
        color = lit(thing.color, round * (0.45 * ragged - 0.3 * (dx + dy) - 0.28 * (1 - dome)));
      }
    }
    return color;
  };
}

/** A picture as a satellite takes it, with the light from the north-west. */
export function aerial(scenery: Scenery, width: number, height: number, seed = 1): Sharp {
  const { height: heightAt, clusters = [], weeds, mud, area, ground = grass, overlay = '' } = scenery;
  const layers = clusters.map((cluster, index) => ({
    isSunken: cluster.sunken,
    colorAt: scatter(cluster, heightAt, seed + index * 17),
    shadow: cluster.size * (cluster.tall ?? 0.3),
  }));

  const waterAt = (x: number, y: number, depth: number) => {
    let color = blend(shallowWater, openWater, ramp(0, 7, depth));
    color = blend(color, deepWater, ramp(5, 30, depth));
    if (mud) color = blend(color, muddyWater, 0.85 * saturate(mud(x, y)));
    const growth = weeds ? weeds(x, y) : 0;
    if (growth > 0) {
      const texture = rough(x * 46, y * 46, seed + 3) * 0.35 + noise(x * 150, y * 150, seed) * 0.16;
      color = blend(color, lit(weedMat, texture), Math.min(0.94, growth * 1.5));
    }
    return lit(color, 0.03 * rough(x * 6, y * 22, seed + 5) + 0.02 * noise(x * 90, y * 200, seed));
  };

  const colorAt = (x: number, y: number) => {
    const feet = heightAt(x, y);
    for (const { colorAt: thingAt, isSunken } of layers) {
      const color = thingAt(x, y);
      if (color) return isSunken && feet < 0 ? blend(color, waterAt(x, y, -feet), ramp(-1, 6, -feet)) : color;
    }
    const bare =
      feet < 0
        ? waterAt(x, y, -feet)
        : lit(
            blend(sand, ground, ramp(0.2, 1.6, feet)),
            0.16 * rough(x * 30, y * 30, seed) + 0.05 * noise(x * 160, y * 160, seed),
          );
    const isShaded = layers.some(({ colorAt: thingAt, shadow }) => thingAt(x - shadow, y - shadow));
    return isShaded ? lit(bare, -0.42) : bare;
  };

  const { set, finish } = canvas(width, height);
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      const [x, y] = [column / height, row / height];
      let color = colorAt(x, y);
      if (area) {
        const [here, step] = [area(x, y) > 0, 3 / height];
        const isEdge = here !== area(x + step, y) > 0 || here !== area(x, y + step) > 0;
        if (isEdge) color = white;
        else if (here) color = blend(color, marked, 0.42);
      }
      set(column, row, color);
    }
  }
  return finish(overlay);
}
