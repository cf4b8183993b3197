import sharp, { type Sharp } from 'sharp';
import { clamp, lerp } from '@/helpers/numbers';
import { svg } from './svg';

/** Red, green and blue, from 0 to 255. */
export type Color = readonly [number, number, number];

export const rgb = (text: string): Color => {
  const value = Number.parseInt(text.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};
export const rgbs = (texts: string) => texts.split(' ').map(rgb);

export const white = rgb('#ffffff');
export const black = rgb('#000000');

export const blend = ([r, g, b]: Color, [r2, g2, b2]: Color, share: number): Color => [
  lerp(r, r2, share),
  lerp(g, g2, share),
  lerp(b, b2, share),
];

/** The colour at a share of the way through a row of colours. */
export function along(colors: readonly Color[], share: number): Color {
  const place = clamp(share, 0, 0.9999) * (colors.length - 1);
  const index = Math.floor(place);
  return blend(colors[index] ?? white, colors[index + 1] ?? white, place - index);
}

/** A picture to be coloured pixel by pixel. SVG can be laid over it in the end. */
export function canvas(width: number, height: number) {
  const pixels = Buffer.alloc(width * height * 3);
  return {
    get: (x: number, y: number): Color => {
      const [r = 0, g = 0, b = 0] = pixels.subarray((y * width + x) * 3);
      return [r, g, b];
    },
    set: (x: number, y: number, color: Color) => pixels.set(color.map(Math.round), (y * width + x) * 3),
    finish: (overlay = ''): Sharp =>
      sharp(pixels, { raw: { width, height, channels: 3 } }).composite([{ input: svg(width, height, overlay) }]),
  };
}
