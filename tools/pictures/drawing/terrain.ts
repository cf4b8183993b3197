/*
 * Paints a lake structure from a height formula, as a chart from above or as a block cut out of
 * the lake. The key picks formula and theme; the formula, bent and perhaps mirrored, becomes one
 * ground function, which survey() samples into heights and colours. chart() or block() paints
 * these on a canvas and hands back a projection along with the function that finishes the picture.
 * The road, bridge and marker are placed through that same projection, so they land where the
 * painted ground is.
 */
import { clamp, lerp, saturate } from '@/helpers/numbers';
import { jpeg } from './encode';
import { noise, ramp, rough } from './noise';
import { along, black, blend, canvas, type Color, rgb, rgbs, white } from './pixels';
import { type Drawing, hash, match } from './svg';

/** Feet above the water; u runs from 0 at the left to 1, v from 0 at the back to 1. */
type Height = (u: number, v: number, seed: number) => number;
type Point = [x: number, y: number];
/** Where a point of the lake lies in the picture. */
type Projection = (u: number, v: number, feet: number) => Point;
type Field = (u: number, v: number) => number;

/**
 * The water needs at least three colours, as block() takes the first for the shallows and the
 * third for the depth.
 */
interface Theme {
  /** From the shallows to the depth. */
  water: Color[];
  /** From the shore to the hills. */
  land: Color[];
  /** Of equal depth. */
  line: Color;
  /**
   * Of the line where the height crosses 0.
   */
  shore: Color;
  /**
   * Around the block and mixed into the water's far side; a chart does not use it.
   */
  page: Color;
  /**
   * Of the cut front below the lake bed; a chart does not use it.
   */
  soil: Color;
}

interface Structure {
  height: Height;
  /** The spot that an angler fishes: its middle and its half width and height. */
  spot: readonly [u: number, v: number, halfWidth: number, halfHeight: number];
  /** What stands in or over the water, in SVG. */
  objects?: (project: Projection, ground: Field) => string;
}

/**
 * Is 1 at its middle and about 0.37 one width away, so the factor before it is the rise in feet.
 */
const hill = (u: number, v: number, x: number, y: number, width: number, length = width) =>
  Math.exp(-(((u - x) / width) ** 2 + ((v - y) / length) ** 2));
/**
 * Is 1 at distance 0 and about 0.37 at one width. Subtracted it digs a channel, added it raises a
 * ridge, and inside the first argument of bank() it bends the shore.
 */
const trench = (distance: number, width: number) => Math.exp(-((distance / width) ** 2));
/** Land above `edge`, and from there a lake bed that falls by `slope` down to the depth of `floor`. */
const bank = (v: number, edge: number, slope: number, floor: number) =>
  v < edge ? 13 * (1 - Math.exp((v - edge) * 6)) : -floor * (1 - Math.exp((-(v - edge) * slope) / floor));
const uneven = (u: number, v: number, seed: number) => rough(u * 4, v * 4, seed);

/**
 * The bank() formula is 0 at its edge from both sides and nears the floor without passing it. What
 * is subtracted from its v pushes land out into the lake, and what is added draws the water back.
 * For the rounded point, the shore lies at v 0.54 in the middle (0.12 + 0.42) and near 0.12 far
 * from it.
 */
const structures: Record<string, Structure> = {
  Hump: {
    height: (u, v, seed) => -31 + 25 * hill(u, v, 0.52, 0.5, 0.2, 0.18) + uneven(u, v, seed) * 4,
    spot: [0.52, 0.5, 0.13, 0.13],
  },
  HighSpot: {
    height: (u, v, seed) => -20 + 14 * hill(u, v, 0.58, 0.46, 0.09, 0.1) - 8 * v + uneven(u, v, seed) * 2.2,
    spot: [0.58, 0.46, 0.09, 0.1],
  },
  RidgeShoal: {
    // The crest follows v = 0.62 - 0.26u, so it passes v 0.49 in the middle, inside the spot. The
    // two ramps let it sink at both ends.
    height: (u, v, seed) =>
      -31 + 23 * trench(v - 0.62 + u * 0.26, 0.1) * ramp(0.02, 0.28, u) * ramp(0.98, 0.7, u) + uneven(u, v, seed) * 4,
    spot: [0.5, 0.5, 0.24, 0.13],
  },
  Saddle: {
    // Two tops at about 6 and 8 feet of depth; the third, flatter hill fills the gap between them
    // up to about 18, well above the 31 of the surrounding bed.
    height: (u, v, seed) =>
      -31 +
      24 * hill(u, v, 0.27, 0.47, 0.15, 0.17) +
      22 * hill(u, v, 0.74, 0.54, 0.14, 0.16) +
      10 * hill(u, v, 0.5, 0.5, 0.16, 0.08) +
      uneven(u, v, seed) * 3.5,
    spot: [0.5, 0.5, 0.08, 0.1],
  },
  Ledge: {
    height: (u, v, seed) =>
      -12 - 22 * ramp(-0.05, 0.07, v - 0.52 - 0.07 * Math.sin(u * 6 + seed)) + uneven(u, v, seed) * 3,
    spot: [0.54, 0.52, 0.2, 0.09],
  },
  CreekChannel: {
    height: (u, v, seed) => -10 - 19 * trench(v - 0.5 - 0.17 * Math.sin(u * 7.5 + 1), 0.08) + uneven(u, v, seed) * 2.5,
    spot: [0.42, 0.4, 0.1, 0.12],
  },
  Ditch: {
    // The ramp over v keeps the ditch from cutting a notch through the land.
    height: (u, v, seed) =>
      bank(v, 0.16 + 0.02 * Math.sin(u * 9), 34, 15) -
      9 * trench(u - 0.5 - 0.09 * Math.sin(v * 8 + 1), 0.05) * ramp(0.1, 0.3, v) +
      uneven(u, v, seed) * 1.6,
    spot: [0.47, 0.55, 0.09, 0.16],
  },
  ChannelSwingBank: {
    // The channel's middle lies at v 0.37 for u 0.5 and at 0.745 at the sides, so it comes closest
    // to the bank in the middle.
    height: (u, v, seed) =>
      bank(v, 0.21 + 0.03 * Math.sin(u * 5 + seed), 90, 12) -
      22 * trench(v - 0.37 - 1.5 * (u - 0.5) ** 2, 0.085) * ramp(0.2, 0.3, v) +
      uneven(u, v, seed) * 2,
    spot: [0.5, 0.28, 0.17, 0.08],
  },
  ChannelSwingPoint: {
    // The curve is the reverse of the swing bank's: the channel runs at v 0.69 before the tip and
    // bends back to 0.315 at the sides, around the point.
    height: (u, v, seed) =>
      bank(v - 0.36 * trench(u - 0.5, 0.13), 0.12, 80, 12) -
      22 * trench(v - 0.69 + 1.5 * (u - 0.5) ** 2, 0.08) +
      uneven(u, v, seed) * 2,
    spot: [0.5, 0.55, 0.13, 0.1],
  },
  RoundedPoint: {
    height: (u, v, seed) => bank(v - 0.42 * trench(u - 0.5, 0.26), 0.12, 95, 34) + uneven(u, v, seed) * 2.4,
    spot: [0.5, 0.62, 0.2, 0.11],
  },
  SecondaryPoint: {
    // The first trench is the small point at u 0.6; the second, at the left edge, is the large one
    // that it belongs to and reaches about twice as far.
    height: (u, v, seed) =>
      bank(v - 0.3 * trench(u - 0.6, 0.1) - 0.62 * trench(u + 0.02, 0.16), 0.12, 75, 27) + uneven(u, v, seed) * 2,
    spot: [0.6, 0.48, 0.11, 0.1],
  },
  Pocket: {
    height: (u, v, seed) => bank(v - 0.36 + 0.36 * trench(u - 0.5, 0.19), 0.08, 60, 27) + uneven(u, v, seed) * 2,
    spot: [0.5, 0.28, 0.13, 0.14],
  },
  FlatBank: {
    height: (u, v, seed) => bank(v, 0.25 + 0.03 * Math.sin(u * 7 + seed), 17, 22) + uneven(u, v, seed) * 1.2,
    spot: [0.5, 0.45, 0.26, 0.13],
  },
  SteepBank: {
    // Compare the flat bank: 0.1 beyond the edge, its slope of 17 gives a depth of 1.6 feet, while
    // 260 here gives 19.
    height: (u, v, seed) => bank(v, 0.27 + 0.03 * Math.sin(u * 6 + seed), 260, 42) + uneven(u, v, seed) * 3,
    spot: [0.5, 0.34, 0.22, 0.08],
  },
  ShallowFlat: {
    height: (u, v, seed) =>
      bank(v, 0.16, 26, 7) - 24 * ramp(0.64, 0.82, v + 0.05 * Math.sin(u * 6 + seed)) + uneven(u, v, seed) * 1.1,
    spot: [0.5, 0.42, 0.3, 0.17],
  },
  OffshoreFlat: {
    height: (u, v, seed) => {
      const distance = Math.hypot((u - 0.52) * 0.8, v - 0.5) + 0.03 * noise(u * 5, v * 5, seed);
      return -31 + 21 * ramp(0.33, 0.22, distance) + uneven(u, v, seed) * 1.8;
    },
    spot: [0.52, 0.5, 0.25, 0.19],
  },
  RoadBed: {
    height: (u, v, seed) => {
      // The distance has no sign, so the shallow trench at 0.1 from the middle makes a ditch on
      // both sides of the road.
      const distance = Math.abs(v - 0.74 + u * 0.5);
      return -24 + 12 * ramp(0.075, 0.045, distance) - 3 * trench(distance - 0.1, 0.025) + uneven(u, v, seed) * 3.2;
    },
    spot: [0.52, 0.48, 0.13, 0.12],
    objects: (project) => {
      // Follows the same middle line as the height formula, one foot above the roadbed's 12 feet
      // of depth; change both together.
      const middle = [0.02, 0.2, 0.4, 0.6, 0.8, 0.98].map((u) => project(u, 0.74 - u * 0.5, -11).join(' '));
      return `<path d="M${middle.join('L')}" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="5" stroke-dasharray="26 20"/>`;
    },
  },
  RoadBridge: {
    height: (u, v, seed) => {
      // The first argument is the distance from the nearer side, which gives a shore at the left
      // and one at the right.
      const shores = bank(0.5 - Math.abs(u - 0.5), 0.14 + 0.03 * Math.sin(v * 7 + seed), 90, 26);
      // Stands 4 feet above the water along v 0.5, and drops by 40 beside the road and in the gap
      // from u 0.38 to 0.62, where the pillars stand.
      const causeway = 4 - 40 * ramp(0.035, 0.14, Math.abs(v - 0.5)) - 40 * ramp(0.2, 0.12, Math.abs(u - 0.5));
      return Math.max(shores, causeway) + uneven(u, v, seed) * 1.5;
    },
    spot: [0.36, 0.5, 0.08, 0.13],
    objects: (project, ground) => {
      const corner = (u: number, v: number, feet = 8) => project(u, v, feet).map(Math.round).join(' ');
      // From the deck, 8 feet up, down to the real ground. On a chart the projection ignores feet,
      // so each pillar shrinks to a point under the deck.
      const pillars = [0.38, 0.46, 0.54, 0.62].map((u) => `M${corner(u, 0.53)}L${corner(u, 0.53, ground(u, 0.53))}`);
      const deck = `M${corner(0, 0.465)}L${corner(1, 0.465)}L${corner(1, 0.535)}L${corner(0, 0.535)}Z`;
      return `<path d="${pillars.join('')}" stroke="#8d9399" stroke-width="20"/>
        <path d="${deck}" fill="#6d747b" stroke="#eceff1" stroke-width="6" stroke-linejoin="round"/>
        <path d="M${corner(0, 0.5)}L${corner(1, 0.5)}" stroke="#ffd45e" stroke-width="4" stroke-dasharray="24 18"/>`;
    },
  },
};

const themes: Record<string, Theme> = {
  DarkMode: {
    water: rgbs('#86bed6 #4283b2 #235282 #122c50'),
    land: rgbs('#545c4a #767c62'),
    line: rgb('#cde8fa'),
    shore: rgb('#ecf0ec'),
    page: rgb('#11161e'),
    soil: rgb('#5e4c3b'),
  },
  LightMode: {
    water: rgbs('#d6eef4 #8ec7e2 #4c8fc0 #20548c'),
    land: rgbs('#e2dab8 #bbc492'),
    line: rgb('#103862'),
    shore: rgb('#5a5c4e'),
    page: rgb('#ecf1f5'),
    soil: rgb('#ac906e'),
  },
};

/** The heights of a grid, and the colour of each of its points: depth, light from the north-west, contours. */
function survey(height: Field, columns: number, rows: number, theme: Theme) {
  const { water, land, line, shore } = theme;
  const heights = new Float32Array(columns * rows);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      heights[row * columns + column] = height(column / columns, row / rows);
    }
  }
  // Clamps to the grid, so that slopes at the border and the row one past the end, which block()
  // asks for, still find a height.
  const heightAt = (column: number, row: number) =>
    heights[clamp(row, 0, rows - 1) * columns + clamp(column, 0, columns - 1)] ?? 0;

  /** How much of a line of the given width covers a point at this distance from it, in pixels. */
  const covered = (distance: number, width: number) => saturate(width + 0.5 - distance);

  const colorAt = (column: number, row: number) => {
    const feet = heightAt(column, row);
    const slopeX = (heightAt(column + 1, row) - heightAt(column - 1, row)) / 2;
    const slopeY = (heightAt(column, row + 1) - heightAt(column, row - 1)) / 2;
    // In feet per pixel. The tiny addition keeps the divisions below from hitting zero on level
    // ground.
    const slope = Math.hypot(slopeX, slopeY) + 1e-6;

    const steps = Math.floor(-feet / 5) * 5;
    // Half of the shade goes by steps of 5 feet and half is smooth: at 12 feet it is (10 + 12) /
    // 72, about 0.31 of the way to the deepest colour.
    const ground = feet > 0 ? along(land, feet / 13) : along(water, (steps - feet) / 72);
    // Positive where the ground rises to the right and downwards in the picture, which is a slope
    // that faces the light.
    const light = clamp((slopeX + slopeY) * (feet > 0 ? 1.4 : 2.4), -0.5, 0.5);
    let color = light > 0 ? blend(ground, white, light * 0.7) : blend(ground, black, -light * 0.8);

    // The nearest multiple of 5 feet. Zero is left to the shore line, and those of 10 are wider
    // and stronger.
    const contour = Math.round(-feet / 5) * 5;
    if (contour > 0) {
      const [width, strength] = contour % 10 ? [0.9, 0.3] : [1.4, 0.55];
      // Feet divided by feet per pixel give a distance in pixels, so the line stays equally wide
      // on steep and gentle ground.
      color = blend(color, line, strength * covered(Math.abs(-feet - contour) / slope, width));
    }
    return blend(color, shore, 0.9 * covered(Math.abs(feet) / slope, 2.2));
  };
  return { heightAt, colorAt, lowest: heights.reduce((lowest, feet) => Math.min(lowest, feet)) };
}

/** Seen from above, as on a depth chart. */
function chart(ground: Field, theme: Theme, width: number, height: number) {
  const { colorAt } = survey(ground, width, height, theme);
  const { set, finish } = canvas(width, height);
  for (let y = 0; y < height; y++) for (let x = 0; x < width; x++) set(x, y, colorAt(x, y));
  const project: Projection = (u, v) => [u * width, v * height];
  return { project, finish };
}

/** A piece of the lake, cut out and seen from the front and above, with the water in it. */
function block(ground: Field, theme: Theme, width: number, height: number) {
  const size = 900;
  const { heightAt, colorAt, lowest } = survey(ground, size, size, theme);
  const { get, set, finish } = canvas(width, height);
  const [back, front, floor] = [height * 0.19, height * 0.61, height * 0.965];
  // Pixels per foot. The deepest point at the front ends at 0.92 of the height, above the block's
  // lower edge at 0.965; the minimum of 18 keeps a shallow lake from being stretched.
  const foot = (height * 0.31) / Math.max(18, -lowest);
  const narrowing = 0.34;
  // The front is 0.96 of the picture wide and the back about 0.72, which makes the perspective.
  const widthAt = (v: number) => (width * 0.96) / (1 + narrowing * (1 - v));
  const project: Projection = (u, v, feet) => [width / 2 + (u - 0.5) * widthAt(v), lerp(back, front, v) - feet * foot];
  const [shallow = white, , deep = black] = theme.water;

  for (let x = 0; x < width; x++) {
    for (let y = 0; y < height; y++) set(x, y, theme.page);
    const side = (x - width / 2) / widthAt(1);
    if (Math.abs(side) > 0.5) continue;
    // The block ends here: at its back edge, or at its side, which runs inwards.
    const end = Math.max(0, 1 - (0.5 / Math.abs(side) - 1) / narrowing);

    const edge = Math.round(front - heightAt(Math.round((side + 0.5) * size), size) * foot);
    for (let y = Math.max(0, edge); y < floor; y++) {
      const layer = Math.floor((y - edge) / 17) % 2;
      set(x, y, blend(theme.soil, black, Math.min(0.55, (y - edge) / height + layer * 0.06)));
    }

    // From the front to the back: each row covers only what is still free above it.
    let free = edge;
    // Stops at the block's end in this column: at a side of 0.45 that is v 0.67, as the block is
    // narrower further back.
    for (let row = size - 1; row >= end * (size - 1); row--) {
      const v = row / (size - 1);
      const column = Math.round(((x - width / 2) / widthAt(v) + 0.5) * (size - 1));
      const feet = heightAt(column, row);
      const top = Math.max(0, Math.round(lerp(back, front, v) - feet * foot));
      // Nearer ground already covers this row.
      if (top >= free) continue;
      const color = colorAt(column, row);
      for (let y = top; y < free; y++) set(x, y, feet < 0 && y < front ? blend(color, shallow, 0.1) : color);
      free = top;
    }
    // Behind the lake bed stands the water's far side, up to the surface.
    const surface = Math.round(lerp(back, front, end));
    for (let y = surface; y < free; y++) {
      set(x, y, y < surface + 3 ? blend(theme.page, shallow, 0.8) : blend(theme.page, deep, 0.55));
    }
    // The cut side of the water, as of an aquarium.
    for (let y = Math.round(front); y < edge; y++) {
      // Must follow the ground, since it tints the pixels already there. The loop runs only where
      // the edge lies below the front line, so the divisor is above zero.
      const share = 0.3 + (0.3 * (y - front)) / (edge - front);
      set(x, y, y < front + 3 ? blend(get(x, y), white, 0.8) : blend(get(x, y), deep, share));
    }
  }
  return { project, finish };
}

const orange = '#ff9f0a';
const ring = (x: number, y: number, halfWidth: number, halfHeight: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${halfWidth}" ry="${halfHeight}" fill="${orange}" fill-opacity=".16"
    stroke="${orange}" stroke-width="6" stroke-dasharray="20 14" stroke-linecap="round"/>`;

/** A marker as anglers throw them: it floats above the spot, on a line. */
const buoy = ([x, y]: Point, [, bottom]: Point) =>
  `${ring(x, bottom, 50, 20)}<path d="M${x} ${y}V${bottom}" stroke="#fff" stroke-width="4" stroke-dasharray="3 9"
    stroke-linecap="round"/><ellipse cx="${x}" cy="${y + 5}" rx="34" ry="9" fill="#fff" opacity=".35"/>
  <rect x="${x - 17}" y="${y - 36}" width="34" height="42" rx="12" fill="${orange}" stroke="#fff" stroke-width="4"/>`;

/** The first picture of a structure is a chart, the second a cut, the third a chart of another such place. */
export const structure: Drawing = (key, width, height) => {
  const { height: heightOf, spot, objects } = match(structures, key);
  const theme = match(themes, key);
  // The theme is cut off first, so that the dark and the light picture show the same place.
  const seed = hash(key.replace(/(Dark|Light)Mode$/, '')) % 100;
  const isMirrored = key.includes('Three');

  // Bends the plan a little, so that no two places look the same.
  const bend = (u: number, v: number) => [
    noise(u * 2.2, v * 2.2, seed) * 0.04,
    noise(u * 2.2, v * 2.2, seed + 9) * 0.04,
  ];
  const ground: Field = (u, v) => {
    // Mirrors before bending; the marker's position below undoes both in that order.
    const across = isMirrored ? 1 - u : u;
    const [x = 0, y = 0] = bend(across, v);
    return heightOf(across + x, v + y, seed);
  };
  const draw = key.includes('Two') ? block : chart;
  const { project, finish } = draw(ground, theme, width, height);

  const [middle, down, halfWidth, halfHeight] = spot;
  const [shiftX = 0, shiftY = 0] = bend(middle, down);
  // Subtracts the bend to find where the spot has moved to. It takes the bend at the spot itself,
  // a close guess because the bend is small and changes slowly.
  const [u, v] = [isMirrored ? 1 - middle + shiftX : middle - shiftX, down - shiftY];
  const mark = key.includes('Two')
    ? buoy(project(u, v, 0), project(u, v, ground(u, v)))
    : ring(...project(u, v, 0), halfWidth * width, halfHeight * height);
  return jpeg(finish((objects?.(project, ground) ?? '') + mark));
};
