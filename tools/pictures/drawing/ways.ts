import { lerp, saturate } from '@/helpers/numbers';
import { curve, type Point } from './paint';

/** Points along a river, a dam or a shore. */
export type Way = readonly Point[];

/** How far a place lies from a line through points, and how far along the line, from 0 to 1. */
export function distanceTo(line: Way, x: number, y: number) {
  let best = { distance: Infinity, along: 0 };
  for (let index = 1; index < line.length; index++) {
    const [[x1, y1], [x2, y2]] = [line[index - 1]!, line[index]!];
    const length = (x2 - x1) ** 2 + (y2 - y1) ** 2;
    const share = saturate(((x - x1) * (x2 - x1) + (y - y1) * (y2 - y1)) / length);
    const distance = Math.hypot(x - x1 - share * (x2 - x1), y - y1 - share * (y2 - y1));
    if (distance < best.distance) best = { distance, along: (index - 1 + share) / (line.length - 1) };
  }
  return best;
}
/** The same line with its corners cut off, twice over. */
export function softened(line: Way): Way {
  const cut = (points: Way) => [
    points[0]!,
    ...points.slice(1).flatMap(([x, y], index) => {
      const [fromX, fromY] = points[index]!;
      return [0.25, 0.75].map((share) => [lerp(fromX, x, share), lerp(fromY, y, share)] as const);
    }),
    points.at(-1)!,
  ];
  return cut(cut(line));
}

/**
 * The outline of all places where the field is above 0, as a path. The field is read at crossings `step` pixels apart,
 * and what reaches the rim of the picture is closed there.
 */
export function outline(field: (x: number, y: number) => number, width: number, height: number, step: number) {
  const [columns, rows] = [Math.ceil(width / step) + 4, Math.ceil(height / step) + 4];
  const values = Array.from({ length: columns * rows }, (_, index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    const isRim = column === 0 || row === 0 || column === columns - 1 || row === rows - 1;
    return isRim ? -1e-3 : field((column - 2) * step, (row - 2) * step);
  });
  const valueAt = (index: number) => values[index] ?? 0;

  // Each square is walked around clockwise. The outline crosses it from where the walk leaves the area to where it
  // comes back, and goes on in the square beyond.
  const next = new Map<string, string>();
  const points = new Map<string, Point>();
  for (let corner = 0; corner < columns * (rows - 1); corner++) {
    if (corner % columns === columns - 1) continue;
    const corners = [corner, corner + 1, corner + columns + 1, corner + columns];
    const crossings = corners.flatMap((from, side) => {
      const to = corners[(side + 1) % 4] ?? from;
      if (valueAt(from) > 0 === valueAt(to) > 0) return [];
      const key = `${Math.min(from, to)} ${Math.max(from, to)}`;
      const share = valueAt(from) / (valueAt(from) - valueAt(to));
      const [x, y] = [
        lerp(from % columns, to % columns, share),
        lerp(Math.floor(from / columns), Math.floor(to / columns), share),
      ];
      points.set(key, [(x - 2) * step, (y - 2) * step]);
      return [{ key, leaves: valueAt(from) > 0 }];
    });
    crossings.forEach(({ key, leaves }, index) => {
      if (leaves) next.set(key, crossings[(index + 1) % crossings.length]!.key);
    });
  }

  let path = '';
  for (const start of points.keys()) {
    const loop: Point[] = [];
    for (let key: string | undefined = start; key && next.has(key);) {
      loop.push(points.get(key) ?? [0, 0]);
      const following: string | undefined = next.get(key);
      next.delete(key);
      key = following;
    }
    if (loop.length > 2) path += curve(loop, true);
  }
  return path;
}
