import { glyph } from './iconSets';
import { gradient } from './paint';

/**
 * Draws a picture of the given size for a registry key: what stands inside its SVG, or a finished file. Pictures that
 * the app tints are white on transparent.
 */
export type Drawing = (key: string, width: number, height: number) => string | Promise<Buffer>;

export const svg = (width: number, height: number, content: string) =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}</svg>`);

export const place = (x: number, y: number, scale: number, content: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${content}</g>`;

/** An icon of the interface with its middle at (x, y). */
export const symbol = (name: string, x: number, y: number, size: number, colour?: string) =>
  place(x - size / 2, y - size / 2, size / 24, glyph(name, colour));

/** The fill `url(#fade)`, from one colour above to another below. */
export const fade = (top: string, bottom: string, opacityBelow = 1) =>
  gradient('fade', [
    [0, top],
    [1, bottom, opacityBelow],
  ]);

/** The line of four waves from the left edge to the right one. */
export const waves = (y: number, width: number, height: number) =>
  `M0 ${y}Q${width / 8} ${y - height} ${width / 4} ${y}T${width / 2} ${y}T${width * 0.75} ${y}T${width} ${y}`;

/** The first row whose name is part of the key. */
export function match<Value>(table: Record<string, Value>, key: string) {
  const row = Object.entries(table).find(([part]) => key.includes(part));
  if (!row) throw new Error(`Nothing to draw for "${key}"`);
  return row[1];
}

/** Always the same number for the same text, and far from that of a similar text. */
export const hash = (text: string) =>
  Buffer.from(text).reduce((sum, byte) => Math.imul(sum ^ byte, 0x9e3779b1) >>> 7, 7);
