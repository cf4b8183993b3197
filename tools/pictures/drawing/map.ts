import { commonColors, lightColors, satelliteColors } from '@/theme/palettes';
import { distanceField } from './distanceField';
import { area, dot, line } from './paint';
import { type Drawing, match, place, svg, symbol, waves } from './svg';

/** A shape that the map colours and outlines. It keeps 8 pixels from the edges, for the outline. */
const mask =
  (shape: (key: string, width: number) => string): Drawing =>
  (key, width, height) =>
    distanceField(svg(width, height, shape(key, width)), width, height);

/** Small, so that neighbours on a shore keep apart. */
export const dotMask = mask((_, width) => `<circle cx="${width / 2}" cy="${width / 2}" r="5.5"/>`);

export const crosshairMask = mask((_, width) => {
  const [middle, end] = [width / 2, width - 8];
  return `<g fill="none" stroke="#000" stroke-width="3"><circle cx="${middle}" cy="${middle}" r="10"/>
    <path d="M${middle} 8v10M${middle} ${end}v-10M8 ${middle}h10M${end} ${middle}h-10"/></g>`;
});

/**
 * In 13 frames the arrow comes up, moves along and is gone again, so that a row of arrows seems to flow. The first frame
 * shows it at its largest, for maps that stand still.
 */
export const arrowMask = mask((key, width) => {
  const frame = Number(/\d+$/.exec(key)?.[0] ?? 1) - 1;
  const along = ((frame / 13 + 0.5) % 1) - 0.5;
  const size = Math.cos(along * Math.PI) ** 0.6;
  return place(width / 2 + along * 30, width / 2, size, '<path d="M-10 -15l20 15l-20 15l7 -15Z"/>');
});

const rankColours: Record<string, string> = {
  A: commonColors.tournamentPatternsDensityOne,
  B: commonColors.tournamentPatternsDensityTwo,
  C: commonColors.tournamentPatternsDensityThree,
  D: commonColors.tournamentPatternsDensityFour,
  E: commonColors.tournamentPatternsDensityFive,
  F: commonColors.tournamentPatternsDensitySix,
};
const parts = { UpperEnd: 30, MidLake: 46, LowerEnd: 62 };
const places = { MainLake: 0, FirstHalfOfCreek: 18, BackHalfOfCreek: 34 };
/** The map writes a number on a disc: white on a rank, black on the selected section. */
export const sectionDisc: Drawing = (key, width) => {
  const name = key.replace('mapIconCircle', '');
  const [disc, ring] = name === 'Selected' ? ['#fff', '#027afd'] : [rankColours[name] ?? '#3180d6', '#fff'];
  const middle = width / 2;
  const round = dot(middle, middle, middle - 3, disc, `stroke="${ring}" stroke-width="6"`);
  if (name === 'Selected' || rankColours[name]) return round;

  // A part of the lake: the main lake from above to below, a creek, and a dot where the part is.
  const [y, along] = [match(parts, name), match(places, name)];
  const lake = `M34 18V78M34 ${y}Q46 ${y + 2} 54 ${y - 4}T70 ${y - 6}`;
  return round + line(lake, '#ffffff', 7, 'opacity=".45"') + dot(34 + along, y - along / 6, 10, '#fff');
};

export const position: Drawing = (_, width) => {
  const middle = width / 2;
  return `<circle cx="${middle}" cy="${middle}" r="${middle}" fill="#0a84ff" opacity="0.25"/>
    <circle cx="${middle}" cy="${middle}" r="${middle / 2}" fill="#0a84ff" stroke="#fff" stroke-width="7"/>`;
};

export const windArrow: Drawing = (key) =>
  area(
    'M48 6L78 44C80 47 78 49 75 48L57 42V84A9 9 0 0 1 39 84V42L21 48C18 49 16 47 18 44Z',
    key.endsWith('Black') ? '#000' : '#fff',
  );

/** The dark map shows the same markers as satellite pictures. */
const waterColour = (key: string) => {
  const { map } = key.endsWith('LightMode') ? lightColors : satelliteColors;
  const { waveImpactsCalm: Calm, waveImpactsLow: Low, waveImpactsMedium: Medium, waveImpactsHigh: High } = map;
  return match({ Calm, Low, Medium, High }, key);
};

/** The higher the waves, the more crests: where each peaks, and how thick they are. */
const seas = {
  Medium: { tops: [22, 35], thickness: 8 },
  High: { tops: [15, 28, 41], thickness: 7 },
};
/** A long swell. The map shows it half transparent, where its colour alone would be lost: it has a rim that isn't. */
const swell = (colour: string, rim: string) =>
  line('M12 41Q32 25 52 41', colour, 11) + line('M12 36Q32 20 52 36', rim, 5);
/** Crests bow the way they go. They keep within a disc, since the map turns them with the wind. */
export const waveMarker: Drawing = (key) => {
  const colour = waterColour(key);
  if (key.includes('Calm')) return place(12, 0, 1, line(waves(26, 40, 3) + waves(38, 40, 3), colour, 5));
  if (key.includes('Low')) return swell(colour, key.endsWith('LightMode') ? '#3b2f28' : '#ffe9da');
  const { tops, thickness } = match(seas, key);
  const crests = tops.map((top) => `M14 ${top + 7}Q32 ${top - 7} 50 ${top + 7}`);
  return line(crests.join(''), colour, thickness);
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
