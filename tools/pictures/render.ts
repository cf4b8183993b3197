import sharp from 'sharp';
import { jpeg, png } from './drawing/encode';
import { svg } from './drawing/svg';
import type { Asset } from './families';

/** The bytes of a picture's or clip's file. */
export async function render({ path, file, width, height, draw }: Asset): Promise<Buffer> {
  const drawing = await draw(path.at(-1) ?? '', width, height);
  if (typeof drawing !== 'string') return drawing;
  const picture = sharp(svg(width, height, drawing));
  return file.endsWith('.jpg') ? jpeg(picture) : png(picture);
}

/** Whether the picture with these bytes (red, green, blue, alpha) is a white shape, which the app gives a colour. */
export const isWhite = (pixels: Buffer) =>
  pixels.every((value, index) => index % 4 === 3 || value > 245 || (pixels[index | 3] ?? 0) < 32);
