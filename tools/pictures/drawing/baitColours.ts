/**
 * Holds the paints of the lures, one object for a colour name. A small builder takes the three
 * tones of a body and fills in the rest, so an entry states just what differs from the defaults.
 * The drawing code finds an entry by its key, which is cut from the name of a picture, and reads
 * its fields one by one. In two places it compares the object itself with Red or Chrome, so a copy
 * of an entry does not count as that colour there.
 */
export interface BaitColour {
  /** Painted bodies, from above to below. */
  back: string;
  /**
   * Also the flat fill of soft bodies and the ground of a pattern.
   */
  side: string;
  belly: string;
  scale: string;
  /** Around the whole lure: light enough to part a black one from a dark screen. */
  edge: string;
  eye: string;
  /** The sheen of soft plastic and the flakes in it. */
  light: string;
  flakes?: readonly string[];
  /** Skirts, hair and tails. */
  strands: readonly string[];
  /**
   * A dot behind the gill; a fish drawn without a gill leaves it out.
   */
  spot?: string;
  /**
   * Nine dark stripes down the flank of a fish; none are drawn where this is absent.
   */
  bars?: string;
  /** The light inside a body that one can see through. */
  core?: string;
}

/**
 * The fields of `more` are spread last and so win over the defaults. Without strands of its own, a
 * colour gets a skirt of its side, back and belly in equal shares.
 */
const colour = (back: string, side: string, belly: string, more: Partial<BaitColour> = {}): BaitColour => ({
  back,
  side,
  belly,
  scale: '#ffffff',
  edge: '#39414b',
  eye: '#f2c230',
  light: '#ffffff',
  strands: [side, back, belly],
  ...more,
});

/**
 * Shared by the two black entries that spread it first and then add or replace fields: BlackNeon
 * keeps the edge but swaps in strands with a green one.
 */
const black = { light: '#7f8b99', scale: '#66707c', edge: '#78838f', strands: ['#1c2026', '#2a2f37', '#14171b'] };

/**
 * `satisfies` checks the entries yet keeps their exact keys, so that `baitColours.Red` is known to
 * exist.
 */
export const baitColours = {
  Black: colour('#121419', '#22262d', '#343a43', { ...black, eye: '#e04433' }),
  BlackNeon: colour('#15171c', '#242830', '#30353e', {
    ...black,
    flakes: ['#39ff88', '#ff3d8b', '#38c6ff'],
    strands: ['#1c2026', '#2a2f37', '#37d67a'],
  }),
  BlackAndBlue: colour('#14161d', '#20263a', '#1d4f9e', {
    light: '#6f8fd0',
    scale: '#4c78c8',
    edge: '#6b7a99',
    flakes: ['#2f7dff', '#5ba2ff', '#1a4fd0'],
    strands: ['#14171d', '#1b1f28', '#1f5fd6', '#14171d', '#1b1f28', '#2a72f0', '#14171d'],
    eye: '#5ba2ff',
  }),
  Bone: colour('#cdbb98', '#ebe0c6', '#f7f0df', { scale: '#b9a67f', edge: '#7d7158' }),
  Chartreuse: colour('#9ed62c', '#b9f04a', '#d8fb83', {
    edge: '#5d7d17',
    strands: ['#b4f445', '#c9fa67', '#9cdc2e'],
    eye: '#e04433',
  }),
  ChartreuseAndWhite: colour('#a8e23a', '#c9f56e', '#fbfff0', {
    edge: '#66803a',
    strands: ['#b4f445', '#eef2f4', '#dfe6ea', '#c9fa67', '#f3f6f2'],
    eye: '#e04433',
  }),
  ChartreuseBlackBack: colour('#22201f', '#a9dd1f', '#d6f67a', {
    scale: '#5d7a00',
    edge: '#4f5f23',
    spot: '#22201f',
    eye: '#e04433',
  }),
  ChartreuseBlueBack: colour('#128fb5', '#b0ec3c', '#e4f9a6', {
    scale: '#5f9a22',
    edge: '#3d6b4c',
    spot: '#0e5f7c',
    eye: '#e04433',
  }),
  Chrome: colour('#4a525c', '#dfe6ea', '#f7fafb', { scale: '#7c8894', edge: '#4f5862' }),
  GreenPumpkin: colour('#4a4a1e', '#6b6a2c', '#8a8643', {
    light: '#c9c67c',
    scale: '#2c2c12',
    edge: '#5c5c2f',
    flakes: ['#1d1c0c', '#2c2a12', '#8d6a2a'],
    strands: ['#5b5a24', '#6f6c2f', '#3b3a18', '#7d5a25'],
    eye: '#e8a33a',
  }),
  MatteShad: colour('#66625c', '#cfd6d2', '#f1f0e6', { scale: '#6f777a', edge: '#5b605f', spot: '#33373a' }),
  Merthiolate: colour('#d9441a', '#f4602f', '#ff8a5c', { light: '#ffd0ba', edge: '#9c3413' }),
  Pearl: colour('#cfcdc3', '#f3f1ea', '#ffffff', { scale: '#b8b0b8', edge: '#7f7f7a' }),
  PlumApple: colour('#3d1730', '#5c2146', '#7c2f5d', {
    light: '#c983ab',
    edge: '#7a4362',
    flakes: ['#3ecb5a', '#57e070', '#b5306d'],
  }),
  Red: colour('#5e120d', '#b3271b', '#e2702f', {
    scale: '#3a0a07',
    edge: '#6e1b13',
    bars: '#2c0806',
    strands: ['#991e15', '#c0311f', '#5e120d', '#d85a26'],
  }),
  TranslucentShad: colour('#6b8794', '#bcd3da', '#e3eff0', {
    edge: '#5d717a',
    core: '#e7f6ff',
    spot: '#2d3a42',
    flakes: ['#ffffff', '#9fd0e6', '#46525a'],
  }),
  WatermelonCandy: colour('#3c5424', '#587a34', '#7f9c50', {
    light: '#b9d98a',
    edge: '#48652e',
    flakes: ['#1a240f', '#c22b4f', '#e0476a', '#1a240f'],
    strands: ['#4d6c2d', '#65863c', '#2e431b', '#a33049'],
  }),
  White: colour('#d7dde1', '#f6f8f9', '#ffffff', {
    scale: '#a9b4bd',
    edge: '#818c97',
    strands: ['#f3f6f8', '#e3e9ed', '#cdd6dc'],
    eye: '#e04433',
  }),
  Yellow: colour('#d8cf17', '#f4ee3c', '#fbf88d', { edge: '#8f8a1c' }),
} satisfies Record<string, BaitColour>;
