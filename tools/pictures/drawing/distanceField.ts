import sharp from 'sharp';
import { saturate } from '@/helpers/numbers';

/** How far from the edge the field reaches, in pixels: a halo on the map can be three quarters of it wide. */
const reach = 8;
/** The shape is measured on a grid this many times finer than the picture. */
const fine = 4;

/**
 * A mask that the map can tint, outline and scale without blur: its alpha tells the distance to the edge of the shape,
 * 0.75 on the edge itself.
 */
export async function distanceField(svg: Buffer, width: number, height: number): Promise<Buffer> {
  const [columns, rows] = [width * fine, height * fine];
  const alpha = await sharp(svg, { density: 72 * fine })
    .resize(columns, rows)
    .ensureAlpha()
    .extractChannel(3)
    .raw()
    .toBuffer();
  const isInside = (x: number, y: number) =>
    x >= 0 && y >= 0 && x < columns && y < rows && (alpha[y * columns + x] ?? 0) > 127;

  const steps = reach * fine;
  const pixels = Buffer.alloc(width * height * 4, 255);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const [atX, atY] = [(x + 0.5) * fine, (y + 0.5) * fine];
      const inside = isInside(atX, atY);
      let nearest = steps * steps;
      for (let dy = -steps; dy <= steps; dy++) {
        for (let dx = -steps; dx <= steps; dx++) {
          const distance = dx * dx + dy * dy;
          if (distance < nearest && isInside(atX + dx, atY + dy) !== inside) nearest = distance;
        }
      }
      const distance = (Math.sqrt(nearest) / fine) * (inside ? 1 : -1);
      pixels[(y * width + x) * 4 + 3] = Math.round(255 * saturate(0.75 + distance / reach));
    }
  }
  return sharp(pixels, { raw: { width, height, channels: 4 } })
    .png()
    .toBuffer();
}
