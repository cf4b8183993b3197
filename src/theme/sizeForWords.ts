/** Of bold letters, for each point of their size; a little more than most fonts need. */
const LETTER_WIDTH = 0.715;

/** The size of bold letters, at most `size`, at which no word is wider than its room and goes on in the next line. */
export function sizeForWords(text: string, size: number, room: number) {
  const longest = Math.max(...text.split(/[ \u200b]/).map(({ length }) => length));
  return Math.min(size, room / (longest * LETTER_WIDTH));
}
