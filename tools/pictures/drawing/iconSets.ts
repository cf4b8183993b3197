import { createRequire } from 'node:module';

interface IconSet {
  icons: Record<string, { body: string } | undefined>;
  aliases?: Record<string, { parent: string } | undefined>;
}
/** Both sets are under the MIT licence: see THIRD-PARTY.md. */
const load = (name: string) => createRequire(import.meta.url)(`@iconify-json/${name}/icons.json`) as IconSet;
const tabler = load('tabler');
const meteocons = load('meteocons');

function body({ icons, aliases }: IconSet, name: string) {
  const icon = icons[name] ?? icons[aliases?.[name]?.parent ?? ''];
  if (!icon) throw new Error(`No icon "${name}"`);
  return icon.body;
}

/** An icon of the interface, on a 24 × 24 grid. */
export const glyph = (name: string, colour = '#fff') => body(tabler, name).replaceAll('currentColor', colour);
/** A coloured weather icon, on a 512 × 512 grid. */
export const weatherGlyph = (name: string) => body(meteocons, name);

/** Words in capitals around the point (0, 0), drawn as lines: the fonts of a machine never show in a picture. */
export function lettering(text: string, height: number, colour = '#fff') {
  const widthOf = (letter: string) => ({ ' ': 8, I: 7 })[letter] ?? 15.5;
  let end = -text.split('').reduce((sum, letter) => sum + widthOf(letter), 0) / 2;
  const letters = text.split('').map((letter) => {
    const middle = end + widthOf(letter) / 2;
    end += widthOf(letter);
    if (letter === ' ') return '';
    const lines = glyph(`letter-${letter.toLowerCase()}`, colour).replaceAll('stroke-width="2"', 'stroke-width="3"');
    return `<g transform="translate(${middle - 12} -12)">${lines}</g>`;
  });
  return `<g transform="scale(${height / 16})">${letters.join('')}</g>`;
}
