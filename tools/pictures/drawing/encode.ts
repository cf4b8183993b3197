import type { Sharp } from 'sharp';

/** Few colours are enough for drawings: a sixth of the size of a lossless picture. */
export const png = (image: Sharp) => image.png({ palette: true, quality: 70, dither: 0.5, effort: 8 }).toBuffer();

export const jpeg = (image: Sharp) =>
  image.flatten({ background: '#fff' }).jpeg({ quality: 78, mozjpeg: true }).toBuffer();
