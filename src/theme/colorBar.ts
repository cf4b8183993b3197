// Gradients for thin bars that tell what colours mean.

/** The gaps between the pieces of a bar, as shares of its width. */
const GAP = 0.005;
/** Where the pieces of a bar end, by their number. Those of any other number are equal. */
const pieceEnds: Partial<Record<number, number[]>> = {
  3: [0.32, 0.655, 1],
  5: [0.1975, 0.4, 0.6025, 0.805, 1],
  6: [0.1625, 0.33, 0.4975, 0.665, 0.8325, 1],
};

/** Colours that run into each other. */
export const blend = (stops: (readonly [color: string, position: number])[]) =>
  `linear-gradient(90deg, ${stops.map(([color, position]) => `${color} ${+(position * 100).toFixed(2)}%`).join(', ')})`;

/** One solid piece for each colour. */
export function pieces(colors: readonly string[]) {
  const step = (1 + GAP) / colors.length;
  const ends = pieceEnds[colors.length] ?? colors.map((_, index) => (index + 1) * step - GAP);
  return blend(
    colors.flatMap((color, index) => {
      const from = index > 0 ? ends[index - 1]! + GAP : 0;
      const to = ends[index]!;
      const gap = [
        ['transparent', to],
        ['transparent', to + GAP],
      ] as const;
      return [[color, from], [color, to], ...(index < colors.length - 1 ? gap : [])] as const;
    }),
  );
}
