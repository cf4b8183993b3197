import { distanceField } from './distanceField';
import { type Drawing, match, svg, symbol, waves } from './svg';

/** A shape that the map colours and outlines. It keeps 8 pixels from the edges, for the outline. */
const mask =
  (shape: (key: string, width: number) => string): Drawing =>
  (key, width, height) =>
    distanceField(svg(width, height, shape(key, width)), width, height);

export const dotMask = mask((_, width) => `<circle cx="${width / 2}" cy="${width / 2}" r="${width / 2 - 8}"/>`);

export const crosshairMask = mask((_, width) => {
  const [middle, end] = [width / 2, width - 8];
  return `<g fill="none" stroke="#000" stroke-width="3"><circle cx="${middle}" cy="${middle}" r="10"/>
    <path d="M${middle} 8v10M${middle} ${end}v-10M8 ${middle}h10M${end} ${middle}h-10"/></g>`;
});

/** The 13 frames move the arrow on by its own length, so that a row of arrows seems to flow. */
export const arrowMask = mask((key, width) => {
  const frame = Number(/\d+$/.exec(key)?.[0] ?? 1) - 1;
  const x = width / 2 + (frame / 13) * width;
  const arrow = (tip: number) => `<path d="M${tip - 9} ${width / 2 - 15}l20 15l-20 15l7 -15Z"/>`;
  return arrow(x) + arrow(x - width);
});

const rankColours: Record<string, string> = {
  A: '#027afd',
  B: '#3180d6',
  C: '#5f85ae',
  D: '#8896b2',
  E: '#95a0b6',
  F: '#a1aabb',
};
/** The map writes a number on the disc: white on a rank, black on the selected section. */
export const sectionDisc: Drawing = (key, width) => {
  const rank = rankColours[key.replace('mapIconCircle', '')] ?? '#3180d6';
  const [disc, ring] = key.endsWith('Selected') ? ['#fff', '#027afd'] : [rank, '#fff'];
  const [middle, radius] = [width / 2, width / 2 - 3];
  return `<circle cx="${middle}" cy="${middle}" r="${radius}" fill="${disc}" stroke="${ring}" stroke-width="6"/>`;
};

export const position: Drawing = (_, width) => {
  const middle = width / 2;
  return `<circle cx="${middle}" cy="${middle}" r="${middle}" fill="#0a84ff" opacity="0.25"/>
    <circle cx="${middle}" cy="${middle}" r="${middle / 2}" fill="#0a84ff" stroke="#fff" stroke-width="7"/>`;
};

export const windArrow: Drawing = (key, width) =>
  symbol('arrow-narrow-up', width / 2, width / 2, width, key.endsWith('Black') ? '#000' : '#fff');

/** On satellite pictures and the dark map, then on the light map. */
const waterColours = {
  Calm: ['#19929d', '#006e69'],
  Low: ['#8b5b3e', '#988a81'],
  Medium: ['#ff9600', '#df6c00'],
  High: ['#ff0000', '#e40000'],
};
const waterColour = (key: string) => match(waterColours, key)[key.endsWith('LightMode') ? 1 : 0];

export const waveMarker: Drawing = (key, width) => {
  const height = key.includes('Calm') ? 4 : 12;
  const lines = [0.3, 0.5, 0.7].map((y) => waves(y * width, width - 12, height)).join('');
  return `<path transform="translate(6 0)" d="${lines}" fill="none" stroke="${waterColour(key)}" stroke-width="5"
    stroke-linecap="round"/>`;
};

export const eddy: Drawing = (key, width) => symbol('spiral', width / 2, width / 2, width, waterColour(key));

/** Colour and margin. A label grows with its text, so it must be even where the map stretches it. */
const labels = {
  lakeLabelBackground: ['#ffffff', 8],
  lakeLabelBlueBackground: ['#0a84ff', 26],
  anglerLabelBackdrop: ['#14202c', 0],
} as const;
export const label: Drawing = (key, width, height) => {
  const [colour, margin] = match(labels, key);
  return `<rect x="${margin}" y="${margin}" width="${width - 2 * margin}" height="${height - 2 * margin}" rx="11"
    fill="${colour}"/>`;
};
