/*
 * Builds the pieces of a lure as strings of SVG: metal, lead heads, soft bodies, skirts and whole
 * fish. Each function returns markup that the caller joins, and what is joined later lies on top.
 * The larger parts follow one scheme: compute an outline, fill it, lay shadows and glints clipped
 * to it, then stroke the edge over them. Gradients, filters and clips are found by id, so a part
 * takes fresh ids each time it is drawn. Scattered details draw from a sequence with a fixed seed,
 * so an added or removed call shifts the values after it.
 */
import type { BaitColour } from './baitColours';
import { sequence } from './noise';
import {
  area,
  blur,
  curve,
  dot,
  gradient,
  heightAt,
  line,
  type Point,
  pointsOf,
  scaled,
  samples,
  type Sample,
  shade,
  turned,
  uniqueId,
} from './paint';

/** The parts of lures. Everything swims to the left. */

const clipped = (path: string, content: string) => {
  // Ids count for the whole SVG document: with a fixed one, two parts would share the first clip.
  const id = uniqueId();
  return `<clipPath id="${id}"><path d="${path}"/></clipPath><g clip-path="url(#${id})">${content}</g>`;
};
/**
 * `share` runs from 0 up to but not including 1: with three colours, 0.7 gives index 2. An empty
 * list, or a share of 1, falls through to white.
 */
const pick = (colours: readonly string[], share: number) => colours[Math.floor(share * colours.length)] ?? '#ffffff';

/**
 * Four discs, from the dark rim inwards: a radius of 30 gives an iris of 25.2, a pupil of 15 and a
 * glint of 6 to the upper left.
 */
export const eyeball = (x: number, y: number, radius: number, colour = '#f2c230') =>
  dot(x, y, radius, '#14171b') +
  dot(x, y, radius * 0.84, colour) +
  dot(x, y, radius * 0.5, '#0b0d10') +
  dot(x - radius * 0.3, y - radius * 0.34, radius * 0.2, '#fff');

// Metal

/** Bright inside dark, so that it shows on both themes. */
export const wire = (path: string, width = 7) => line(path, '#59616c', width) + line(path, '#dfe5ea', width * 0.36);

/**
 * Two half circles, because an SVG arc that ends where it starts draws nothing.
 */
export const ring = (x: number, y: number, radius = 10) =>
  wire(`M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0`, 4);

/**
 * The point (x, y) is the eye of the hook, about which the whole treble turns, so a caller can
 * hang it on a body and swing it by `degrees`.
 */
export function treble(x: number, y: number, size: number, degrees = 0) {
  // In proportion to the hook, 7.44 for a size of 120, but never under 4, where the bright core of
  // the wire would get too thin.
  const width = Math.max(4, size * 0.062);
  // Outlines for a size of 1: one hook to the right, one seen from the front, one to the left. All
  // start from the same shank.
  const bends = [
    'V0.58C0 1.04 0.5 1.04 0.47 0.5l-0.07 0.13',
    'V0.8q0.02 0.16 0.1 0.02v-0.24',
    'V0.58C0 1.04 -0.5 1.04 -0.47 0.5l0.07 0.13',
  ];
  const hooks = bends.map((bend) => wire(scaled(`M0 0.1${bend}`, size), width));
  return turned(x, y, degrees, hooks.join('') + ring(0, 0, size * 0.09));
}

/** The shank runs from (x, y) to the right; the point turns back above it. */
export function hook(x: number, y: number, shank: number, gap: number, degrees = 0, width = 9) {
  // Both control points lie this far out, and the curve reaches three quarters of the way to them:
  // with a shank of 200 and a gap of 100 they are at 272 and the bend at 254.
  const bend = shank + gap * 0.72;
  // After the bend the line runs back to the point, half a gap short of the end of the shank, and
  // a short stroke forms the barb. A negative shank and gap turn the hook to the left with its
  // point below.
  const path = `M0 0H${shank}C${bend} 0 ${bend} ${-gap} ${shank} ${-gap}L${shank - gap * 0.5} ${-gap * 0.94}l${gap * 0.15} ${gap * 0.1}`;
  return turned(x, y, degrees, wire(path, width));
}

const metals = {
  silver: ['#f8fbfd', '#8e99a5', '#e4eaee', '#5f6a76'],
  gold: ['#fff3c4', '#b98a28', '#f3d27a', '#7d5a15'],
  black: ['#7b838d', '#1d2126', '#4c535c', '#0d0f12'],
} as const;
/** Polished metal: blades and spoons. */
export function plate(path: string, metal: keyof typeof metals = 'silver') {
  // Taken by position, so each row of metals must keep this order.
  const [bright, dark, middle, darkest] = metals[metal];
  const id = uniqueId();
  // The bright tone returns at 0.56, close after the middle one, and gives the sharp band of light
  // that makes the surface look polished.
  const shine = [
    [0, bright],
    [0.28, dark],
    [0.46, middle],
    [0.56, bright],
    [0.8, dark],
    [1, darkest],
  ] as const;
  // The white line is centred on the outline and clipped, so 3.5 of its 7 show, and the dark line
  // drawn last covers the outermost 1.2 of these.
  return `${gradient(id, shine, 'x2=".35" y2="1"')}${area(path, `url(#${id})`)}
    ${clipped(path, line(path, '#fff', 7, 'opacity=".45"'))}${line(path, '#444c56', 2.4)}`;
}

/** A lead head: paint, a light from above and an eye. */
export function leadHead(path: string, colour: BaitColour, x: number, y: number, radius: number, eye?: Point) {
  // The outline comes ready made in `path`; x, y and radius only place the light and size the eye,
  // so they have to match it.
  const [paint, soft] = [uniqueId(), uniqueId()];
  const shine = `<ellipse cx="${x - radius * 0.2}" cy="${y - radius * 0.6}" rx="${radius * 0.5}" ry="${radius * 0.16}"
    fill="#fff" opacity=".75" filter="url(#${soft})"/>`;
  // The gradient is measured against the box of the outline, which is why it fits a head of any
  // form. The eye comes last and outside the clip, so the edge cannot cross it.
  return `<radialGradient id="${paint}" cx=".38" cy=".28" r=".85"><stop stop-color="${shade(colour.side, 0.35)}"/>
    <stop offset=".45" stop-color="${colour.side}"/><stop offset="1" stop-color="${shade(colour.back, -0.5)}"/>
    </radialGradient>${blur(soft, radius * 0.1)}${area(path, `url(#${paint})`)}${clipped(path, shine)}
    ${line(path, colour.edge, 2.6, 'opacity=".85"')}${eye ? eyeball(eye[0], eye[1], radius * 0.21, colour.eye) : ''}`;
}

/**
 * Closed, unlike the path of a ring, because it is filled as well as stroked.
 */
export const ball = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;

// Soft plastic and skirts

/** One side of a band along a line: `width` gives half its width. */
const side = (band: Sample[], width: (t: number) => number, share: number, from = 0, to = 1) =>
  band
    .filter(({ t }) => t >= from && t <= to)
    .map(({ t, x, y, normal }): Point => [x + normal[0] * width(t) * share, y + normal[1] * width(t) * share]);

/** Half the width along a worm, in parts of the greatest one. */
const shapes = {
  stick: '0,0.35 0.03,0.82 0.1,1 0.45,0.94 0.75,0.8 0.95,0.55 1,0.2',
  taper: '0,0.3 0.03,0.85 0.12,1 0.4,0.85 0.62,0.6 0.8,0.5 0.94,0.42 1,0.08',
  /** A thin arm that ends in a claw. */
  claw: '0,0.5 0.35,0.42 0.55,0.75 0.78,1.25 0.9,1.05 0.97,0.62 1,0.2',
  curly: '0,0.4 0.04,0.85 0.2,1 0.42,0.85 0.54,0.5 0.66,0.5 0.8,0.7 0.92,0.6 1,0.05',
  body: '0,0.5 0.1,0.9 0.4,1 0.8,0.85 1,0.5',
  leg: '0,0.9 0.2,1 0.5,0.72 0.62,0.6 0.9,0.4 1,0.34',
  tube: '0,0.35 0.05,0.8 0.18,1 0.8,1 1,0.92',
  wire: '0,1 0.6,0.65 0.9,0.5 1,0.1',
};

/** A round body of soft plastic along a line, `radius` thick at its thickest. */
export function softBody(
  points: string,
  shape: keyof typeof shapes,
  radius: number,
  colour: BaitColour,
  { rings = 0, ringsEnd = 1, flakes = 1 } = {},
) {
  // Pairs of a place along the body and a width there. For a stick with radius 42, half the width
  // is 14.7 at the nose and 42 at a tenth of the length.
  const widths = pointsOf(shapes[shape]);
  const width = (t: number) => heightAt(widths, t) * radius;
  const band = samples(pointsOf(points), 60);
  const next = sequence(7);
  const soft = uniqueId();
  // Out along one side and back along the other; without the reversal the outline would cross
  // itself.
  const outline = [...side(band, width, 1), ...side(band, width, -1).toReversed()];
  // Every second point is enough for the curve, which closes round both ends.
  const path = curve(
    outline.filter((_, index) => index % 2 === 0),
    true,
  );
  // The option `flakes` is a factor, not the palette: 1.6 gives 240 specks and 0.25 gives 37, as
  // the length is cut to a whole number. A colour without flakes gets none.
  const specks = Array.from({ length: colour.flakes ? flakes * 150 : 0 }, () => {
    const { t, x, y, normal } = band[Math.floor(next() * band.length)] ?? { t: 0, x: 0, y: 0, normal: [0, 0] };
    // Stays within nine tenths of half the width. The shift of up to 8 to the right on the next
    // line keeps specks from standing in rows at the samples.
    const off = (next() * 2 - 1) * 0.9 * width(t);
    const [cx, cy] = [x + normal[0] * off + next() * 8, y + normal[1] * off];
    return dot(cx, cy, 1.3 + next() * 1.9, pick(colour.flakes ?? [], next()), `opacity="${0.5 + next() / 2}"`);
  });
  // Rings are spaced for the whole body but stop at `ringsEnd`: 58 with 0.52 makes 29 grooves, the
  // last at sample 30 of 60. Above 60 rings, some would fall on the same sample.
  const grooves = Array.from({ length: Math.max(0, Math.floor(rings * ringsEnd) - 1) }, (_, index) => {
    const { t, x, y, normal } = band[Math.round(((index + 1) / rings) * 60)] ?? { t: 0, x: 0, y: 0, normal: [0, 0] };
    const [dx, dy] = [normal[0] * width(t), normal[1] * width(t)];
    // The control point is 7 to the right of the middle, so a groove bows by 3.5 and the body
    // looks round.
    const groove = `M${x + dx} ${y + dy}Q${x + 7} ${y} ${x - dx} ${y - dy}`;
    return line(groove, shade(colour.side, -0.55), 2.4, 'opacity=".45"');
  });
  // From below to above: a blurred shadow on one side, a glow on the other, then specks and
  // grooves, and the glints over them as on a wet surface.
  const inside =
    line(
      curve(side(band, width, -0.85)),
      shade(colour.side, -0.6),
      radius * 0.7,
      `filter="url(#${soft})" opacity=".75"`,
    ) +
    line(curve(side(band, width, 0.35)), colour.light, radius * 0.55, `filter="url(#${soft})" opacity=".6"`) +
    specks.join('') +
    grooves.join('') +
    line(curve(side(band, width, 0.5, 0.05, 0.82)), '#fff', radius * 0.12, `filter="url(#${soft})" opacity=".55"`) +
    line(curve(side(band, width, 0.58, 0.08, 0.4)), '#fff', radius * 0.07, 'opacity=".55"');
  return `${blur(soft, radius * 0.22)}${area(path, colour.side)}${clipped(path, inside)}
    ${line(path, colour.edge, 2.2, 'opacity=".85"')}`;
}

/** Thin strands that start at a collar and fan out to the right. */
export function skirt(
  x: number,
  y: number,
  length: number,
  spread: number,
  colours: readonly string[],
  { count = 62, droop = 0.12, width = 6.5, collar = 26 } = {},
) {
  const next = sequence(11);
  const strands = Array.from({ length: count }, (_, index) => {
    // Steps of the golden ratio fill the range from -1 to 1 evenly for any count, and strands
    // drawn one after another land far apart: -1, 0.24, -0.53, 0.71, before a jitter of up to
    // 0.05.
    const off = ((index * 0.618034) % 1) * 2 - 1 + (next() - 0.5) * 0.1;
    // Outer strands are up to about a sixth shorter, which rounds the end of the skirt.
    const reach = length * (0.78 + next() * 0.26) * (1 - Math.abs(off) * 0.16);
    const wave = (next() - 0.5) * spread * 0.3;
    const colour = pick(colours, next());
    // The sag is 0.4 of its full amount at the third point and complete at the tip, so strands
    // leave the collar straight and then bend.
    const path = curve([
      [x, y + off * collar],
      [x + reach * 0.3, y + off * (collar + spread * 0.5)],
      [x + reach * 0.66, y + off * spread * 0.96 + reach * droop * 0.4 + wave],
      [x + reach, y + off * spread + reach * droop + wave * 0.4],
    ]);
    // Black strands would vanish on a dark screen without a light edge.
    const isDark = parseInt(colour.slice(1, 3), 16) + parseInt(colour.slice(3, 5), 16) < 100;
    // Red and green are read from fixed places, so strands must be written as `#rrggbb`. `#1c2026`
    // sums to 28 + 32 = 60 and gets the light edge; `#1f5fd6` sums to 126 and gets a darker shade
    // of itself.
    const edge = isDark ? '#525c69' : shade(colour, -0.45);
    return line(path, edge, width) + line(path, shade(colour, next() * 0.2), width * 0.6);
  });
  // Drawn after the strands to hide where they begin: with a collar of 26 they start at most 27.3
  // from the middle, and the band reaches 29.
  const band = `<rect x="${x - 13}" y="${y - collar - 3}" width="24" height="${collar * 2 + 6}" rx="10"
    fill="${shade(colours[0] ?? '#ffffff', -0.35)}" stroke="#525c69" stroke-opacity=".6" stroke-width="2"/>`;
  return strands.join('') + band;
}

// Fish

/** Outlines from nose to tail: how far the back and the belly reach, in parts of half the height. */
const profiles = {
  crank: '0,0,0 0.03,0.34,0.26 0.14,0.76,0.62 0.32,1,0.98 0.55,0.86,0.9 0.78,0.48,0.5 0.93,0.22,0.22 1,0.1,0.1',
  minnow: '0,0,0 0.02,0.4,0.38 0.12,0.82,0.8 0.3,1,1 0.6,0.86,0.92 0.84,0.46,0.46 0.97,0.24,0.22 1,0.1,0.1',
  cigar: '0,0,0 0.015,0.42,0.42 0.1,0.78,0.8 0.35,1,1 0.65,0.98,1 0.88,0.66,0.7 0.985,0.34,0.34 1,0.05,0.05',
  popper: '0,0.86,0.62 0.03,0.92,0.72 0.2,1,0.96 0.5,0.86,0.9 0.8,0.5,0.54 0.96,0.28,0.28 1,0.08,0.08',
  lipless: '0,0.05,0.05 0.03,0.36,0.3 0.15,0.92,0.64 0.3,1,0.95 0.55,0.76,0.92 0.8,0.4,0.5 0.94,0.2,0.24 1,0.1,0.1',
  shad: '0,0,0 0.02,0.34,0.3 0.12,0.8,0.74 0.28,1,1 0.5,0.84,0.88 0.74,0.44,0.44 0.92,0.2,0.2 1,0.17,0.17',
} as const;

/**
 * `from` must be less than `to`: the difference serves as the width of rectangles and ellipses,
 * which SVG does not accept below zero.
 */
export interface FishShape {
  /** Nose and tail. */
  from: number;
  to: number;
  /** The middle line, and how far back and belly are from it at most. */
  y: number;
  half: number;
  profile: keyof typeof profiles;
}

/**
 * y grows downwards, so the back is subtracted and the belly added. A row with a single height
 * would use it for both. The belly is reversed to lead from the tail back to the nose.
 */
export const fishOutline = ({ from, to, y, half, profile }: FishShape) => {
  const x = (t: number) => from + (to - from) * t;
  const rows = pointsOf(profiles[profile]);
  const back = rows.map(([t, up]): Point => [x(t), y - up * half]);
  const belly = rows.map(([t, up, down = up]): Point => [x(t), y + down * half]);
  return curve([...back, ...belly.toReversed()], true);
};

/**
 * Paints a body within its outline. `only` limits it to a region given as a path, but not the eye,
 * so whoever draws a fish in pieces must switch the eye off for the others.
 */
export function fish(
  shape: FishShape,
  colour: BaitColour,
  { hasScales = true, hasGill = true, hasEye = true, isSoft = false, gloss = 0.75, only = '' } = {},
) {
  const { from, to, y, half } = shape;
  const length = to - from;
  const x = (t: number) => from + length * t;
  const path = fishOutline(shape);
  const [paint, scales, soft, fading, mask] = [uniqueId(), uniqueId(), uniqueId(), uniqueId(), uniqueId()];
  // Measured in the units of the drawing, so that the paint and the fading of the scales share one
  // range from back to belly, although they fill shapes of different heights.
  const upright = `gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="${y - half}" y2="${y + half}"`;
  const next = sequence(3);

  // They stand from 0.2 to 0.88 of the length, clear of the head.
  const bars = Array.from({ length: colour.bars ? 9 : 0 }, (_, index) => {
    const at = x(0.2 + index * 0.085);
    const bar = curve([
      [at, y - half],
      [at + 12 + next() * 10, y - half * 0.3],
      [at + 2, y + half * (0.15 + next() * 0.3)],
    ]);
    return line(bar, colour.bars ?? '', length * 0.022, 'opacity=".5"');
  });
  // Strewn over the whole box of the fish; the clip removes those that miss the body.
  const flakes = Array.from({ length: isSoft && colour.flakes ? 220 : 0 }, () => {
    const [cx, cy] = [x(next()), y - half + next() * half * 2];
    return dot(cx, cy, 1 + next() * 1.8, pick(colour.flakes ?? [], next()), 'opacity=".7"');
  });

  // A half height of 142 gives scales of 18.5; bodies under about 69 keep 9, as finer ones would
  // blur.
  const size = Math.max(9, half * 0.13);
  // The second column is half a scale lower. Its arcs leave the tile above and below, where the
  // pattern cuts them, and they meet those of the next tiles.
  const scaleLine = `M0 0Q${size * 0.95} ${size / 2} 0 ${size}M${size / 2} ${-size / 2}Q${size * 1.45} 0 ${size / 2} ${size / 2}M${size / 2} ${size / 2}Q${size * 1.45} ${size} ${size / 2} ${size * 1.5}`;
  // The mask lets scales through best on the upper flank and hides them from 0.85 down to the
  // belly. The rectangle starts at 0.17 of the length, which leaves the head bare.
  const scaly = `<pattern id="${scales}" width="${size}" height="${size}" patternUnits="userSpaceOnUse">
    ${line(scaleLine, colour.scale, size * 0.1)}</pattern>${gradient(
      fading,
      [
        [0, '#fff', 0.25],
        [0.3, '#fff', 1],
        [0.62, '#fff', 0.9],
        [0.85, '#fff', 0],
      ],
      upright,
    )}<mask id="${mask}"><rect x="${from}" y="${y - half * 1.6}" width="${length}" height="${half * 3.2}"
    fill="url(#${fading})"/></mask><rect x="${x(0.17)}" y="${y - half * 1.5}" width="${length}" height="${half * 3}"
    fill="url(#${scales})" mask="url(#${mask})" opacity=".55"/>`;

  // Drawn twice, dark and then white and 0.008 of the length further back, so that it reads as a
  // raised edge.
  const gill = (shift: number) =>
    curve([
      [x(0.15 + shift), y - half * 0.6],
      [x(0.185 + shift), y - half * 0.05],
      [x(0.145 + shift), y + half * 0.55],
    ]);
  const highlight = curve([
    [x(0.06), y - half * 0.42],
    [x(0.3), y - half * 0.66],
    [x(0.62), y - half * 0.5],
    [x(0.84), y - half * 0.2],
  ]);
  // In order of painting. A part that is switched off leaves false or undefined here, which is
  // filtered out before joining; otherwise the word would land in the markup.
  const inside = [
    colour.core &&
      line(`M${x(0.18)} ${y}H${x(0.92)}`, colour.core, half * 0.34, `filter="url(#${soft})" opacity=".55"`),
    ...bars,
    ...flakes,
    hasScales && scaly,
    line(path, '#0a0d12', half * 0.16, `filter="url(#${soft})" opacity=".42"`),
    `<ellipse cx="${x(0.45)}" cy="${y + half * 1.02}" rx="${length * 0.46}" ry="${half * 0.34}" fill="#0a0d12"
      opacity=".3" filter="url(#${soft})"/>`,
    line(highlight, '#fff', half * 0.12, `filter="url(#${soft})" opacity="${gloss}"`),
    `<ellipse cx="${x(0.3)}" cy="${y - half * 0.72}" rx="${length * 0.1}" ry="${half * 0.05}" fill="#fff"
      opacity="${gloss * 0.9}"/>`,
    hasGill && line(gill(0), '#10141a', half * 0.045, 'opacity=".45"'),
    hasGill && line(gill(0.008), '#fff', half * 0.025, 'opacity=".4"'),
    colour.spot && hasGill && dot(x(0.235), y - half * 0.16, half * 0.1, colour.spot, 'opacity=".8"'),
  ];
  // Repeated tones make flat bands: the back holds to 0.24, blends until 0.46, and the side holds
  // to 0.72 before it runs into the belly.
  const paints = [
    [0, colour.back],
    [0.24, colour.back],
    [0.46, colour.side],
    [0.72, colour.side],
    [1, colour.belly],
  ] as const;
  const body = `${gradient(paint, paints, upright)}${blur(soft, half * 0.09)}
    ${area(path, `url(#${paint})`)}${clipped(path, inside.filter(Boolean).join(''))}
    ${line(path, colour.edge, 2.4, 'opacity=".85"')}`;
  // Never under 9, so small fish keep a visible eye: half a height of 40 would give 6.
  const eye = hasEye ? eyeball(x(0.085), y - half * 0.24, Math.max(9, half * 0.15), colour.eye) : '';
  return (only ? clipped(only, body) : body) + eye;
}
