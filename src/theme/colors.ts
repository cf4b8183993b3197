import { lerp } from '@/helpers/numbers';

// All of these take and give "#rrggbb". Each stands below the worklets that it calls.

export function hexToRgb(color: string) {
  'worklet';
  const rgb = parseInt(color.replace(/^#/, ''), 16);
  return { red: (rgb >> 16) & 255, green: (rgb >> 8) & 255, blue: rgb & 255 };
}

export function rgbToHex(red: number, green: number, blue: number) {
  'worklet';
  return `#${((red << 16) | (green << 8) | blue).toString(16).padStart(6, '0')}`;
}

export function interpolateColors(color1: string, color2: string, factor = 0.5) {
  'worklet';
  const from = hexToRgb(color1);
  const to = hexToRgb(color2);
  return rgbToHex(
    Math.round(lerp(from.red, to.red, factor)),
    Math.round(lerp(from.green, to.green, factor)),
    Math.round(lerp(from.blue, to.blue, factor)),
  );
}

/** How bright a colour looks: from 0, black, to 1, white. */
export function luminanceOf(color: string) {
  const { red, green, blue } = hexToRgb(color);
  return (0.299 * red + 0.587 * green + 0.114 * blue) / 255;
}
