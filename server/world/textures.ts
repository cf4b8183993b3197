/*
 * Makes square pictures of ground that repeat at their edges, and gives a tile painter the means
 * to read and mix their colours. plant scatters trees over a plain colour and lights them by
 * height; streets paints roofs and asphalt over such a picture. atAllZooms then halves the result
 * again and again, and Paint.setFrom picks the copy that fits a zoom. Each finished texture is
 * built on its first call and kept.
 */
import { clamp } from '@/helpers/numbers';
import { random } from './noise';
import { remember } from './tile';

export type Colour = readonly [red: number, green: number, blue: number];

export const blend = (a: Colour, b: Colour, t: number): Colour => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];

/** A colour that is painted over again and again. A picture has too many points for a new one at each step. */
export class Paint {
  /**
   * Kept as plain numbers, so fractions survive between steps, and light can lift them above 255.
   */
  red = 0;
  green = 0;
  blue = 0;

  set([red, green, blue]: Colour) {
    this.red = red;
    this.green = green;
    this.blue = blue;
  }

  cover([red, green, blue]: Colour, share: number) {
    const t = Math.min(1, Math.max(0, share));
    this.red += (red - this.red) * t;
    this.green += (green - this.green) * t;
    this.blue += (blue - this.blue) * t;
  }

  /** Covers it with another one. */
  mix({ red, green, blue }: Paint, share: number) {
    // Unlike cover, this does not limit the share, so callers have to keep it from 0 to 1.
    this.red += (red - this.red) * share;
    this.green += (green - this.green) * share;
    this.blue += (blue - this.blue) * share;
  }

  light(strength: number) {
    this.red *= strength;
    this.green *= strength;
    this.blue *= strength;
  }

  /** Takes the colour of a texture at a pixel of the world at some zoom. */
  setFrom(texture: Texture, zoom: number, x: number, y: number) {
    // Zoom 15 takes level 2, 256 points wide. Zooms nearer than 17 stay at level 0, and very far
    // ones at the last picture, a single point.
    const level = Math.min(texture.length - 1, Math.max(0, nearestZoom - zoom));
    const side = size >> level;
    // The side is a power of two, so the mask wraps any whole number, negative ones too: with a
    // side of 256, 300 becomes 44.
    const at = ((y & (side - 1)) * side + (x & (side - 1))) * 3;
    const picture = texture[level]!;
    this.red = picture[at]!;
    this.green = picture[at + 1]!;
    this.blue = picture[at + 2]!;
  }
}

/** The zoom whose tiles show a texture point by point. */
export const nearestZoom = 17;
/**
 * Has to be a power of two, for the masks that wrap places and for the halving down to one point.
 */
const size = 1024;

/** A square of ground from above that goes on at its other side: a picture for each zoom, from the nearest one out. */
export type Texture = readonly Uint8Array[];

/** From one zoom to the next, four points become one. */
function fromFurther(near: Uint8Array) {
  const side = Math.sqrt(near.length / 3) / 2;
  const far = new Uint8Array(near.length / 4);
  for (let y = 0, at = 0; y < side; y++)
    for (let x = 0; x < side; x++)
      for (let channel = 0; channel < 3; channel++, at++) {
        // A row of the nearer picture has twice as many points, so two of its rows take side * 12
        // bytes.
        const from = (y * side * 4 + x * 2) * 3 + channel;
        const below = from + side * 6;
        far[at] = (near[from]! + near[from + 3]! + near[below]! + near[below + 3]!) / 4;
      }
  return far;
}

function atAllZooms(picture: Uint8Array): Texture {
  const pictures = [picture];
  // Ends at one point of three bytes, which makes 11 pictures from 1024 points.
  while (pictures.at(-1)!.length > 3) pictures.push(fromFurther(pictures.at(-1)!));
  return pictures;
}

export const grass: Colour = [100, 114, 66];

/** Ground with some trees on it, lit from the north-west. */
function plant(trees: number, ground: Colour) {
  const tops = new Float32Array(size ** 2);
  const tints = new Float32Array(size ** 2);
  for (let tree = 0; tree < trees; tree++) {
    const [x, y] = [Math.floor(random(tree, 1) * size), Math.floor(random(tree, 2) * size)];
    // Squaring makes small crowns the more common: 0.5 gives 4.125, not 5.25.
    const radius = 3 + 4.5 * random(tree, 3) ** 2;
    const reach = Math.ceil(radius);
    for (let down = -reach; down <= reach; down++)
      for (let right = -reach; right <= reach; right++) {
        // Above 0 only within the crown. As no radius is below 3, every height there is above 0,
        // and a top of 0 can stand for bare ground.
        const toRim = radius ** 2 - right ** 2 - down ** 2;
        const height = radius + Math.sqrt(Math.max(0, toRim)) - 3;
        const at = ((y + down) & (size - 1)) * size + ((x + right) & (size - 1));
        // The higher crown wins where two overlap, whichever was planted first.
        if (toRim <= 0 || height <= tops[at]!) continue;
        tops[at] = height;
        tints[at] = random(tree, 4);
      }
  }
  const picture = new Uint8Array(size ** 2 * 3);
  for (let at = 0; at < tops.length; at++) {
    // Compares with the point up and to the left: bare ground gets 0.9, a slope facing that way
    // more, and the ground behind a tree less, as its shadow.
    const rise = tops[at]! - tops[(at - size - 1 + tops.length) % tops.length]!;
    const light = clamp(0.9 + rise * 0.14, 0.45, 1.35);
    const colour = tops[at]! > 0 ? blend([46, 66, 36], [74, 92, 48], tints[at]! ** 2) : ground;
    // Bytes would wrap above 255, but the brightest channel in use, 114 at 1.35, stays near 154.
    picture.set([colour[0] * light, colour[1] * light, colour[2] * light], at * 3);
  }
  return picture;
}

export const woods = remember(1, () => atAllZooms(plant(26_000, [40, 52, 34])));
export const meadow = remember(1, () => atAllZooms(plant(500, grass)));

const roofs: Colour[] = [
  [150, 142, 134],
  [118, 108, 102],
  [176, 170, 162],
  [134, 96, 80],
  [96, 98, 104],
  [206, 202, 194],
];
const asphalt: Colour = [128, 126, 122];

/** Streets with houses in their gardens. */
export const streets = remember(1, () => {
  // A picture of its own, so painting over it leaves the meadow as it is.
  const picture = plant(6000, grass);
  const fill = (left: number, top: number, width: number, height: number, colour: Colour) => {
    for (let y = Math.round(top); y < Math.round(top + height); y++)
      for (let x = Math.round(left); x < Math.round(left + width); x++)
        picture.set(colour, ((y & (size - 1)) * size + (x & (size - 1))) * 3);
  };
  // A lot of 23 holds the widest house, 17, with its shift of up to 4 and its shadow of 2.
  const [block, street, lot] = [128, 8, 23];
  for (let row = 0; row < size / block; row++) {
    for (let house = 0; house < size / lot - 1; house++)
      for (const [side, top] of [street + 9, block - 22].entries()) {
        const chance = (kind: number) => random(house, row * 2 + side, kind);
        if (chance(6) < 0.12) continue;
        const [width, height] = [11 + 6 * chance(7), 9 + 4 * chance(8)];
        const [x, y] = [house * lot + 14 + 4 * chance(9), row * block + top + 5 * chance(10)];
        const roof = roofs[Math.floor(chance(11) * roofs.length)]!;
        // The order matters: the roof covers all but two points of the shadow, then its lower half
        // is darkened.
        fill(x + 2, y + 2, width, height, [52, 58, 42]);
        fill(x, y, width, height, roof);
        fill(x, y + height / 2, width, height / 2, blend(roof, [40, 40, 40], 0.2));
      }
    fill(0, row * block, size, street, asphalt);
  }
  // Comes after the houses because the lots do not line up with these streets, which cut off
  // whatever stands in their way.
  for (let left = 0; left < size; left += 2 * block) fill(left, 0, street, size, asphalt);
  return atAllZooms(picture);
});
