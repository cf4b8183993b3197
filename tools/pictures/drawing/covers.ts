/*
 * Builds the SVG markup of a white icon that shows through a mask, in an outline or a filled
 * style. Small helpers turn a position and a size into path strings, and the table combines these
 * with handwritten paths into one list of parts per icon. The drawing function picks a list by key
 * and paints its parts in order into the mask, so later parts cover earlier ones. The last letter
 * of a path decides how it is painted, so the helpers and the table must keep to that convention.
 */
import { type Drawing, match } from './svg';

/**
 * The parts of an icon on a square of 100, the rear ones first: paths that end in Z are bodies, others are lines on
 * them, and sticks are lines with a body of their own.
 */
type Icon = readonly (string | { sticks: string })[];

/**
 * Two half arcs are needed because SVG drops an arc that ends where it starts. The path begins at
 * the leftmost point: oval(50, 38, 18, 8) starts at 32,38, goes 36 to the right and then 36 back.
 */
const oval = (x: number, y: number, halfWidth: number, halfHeight = halfWidth) =>
  `M${x - halfWidth} ${y}a${halfWidth} ${halfHeight} 0 1 1 ${halfWidth * 2} 0a${halfWidth} ${halfHeight} 0 1 1 ${-halfWidth * 2} 0Z`;
/**
 * The text holds centres as x,y pairs with a single space between them, and all of them share one
 * size.
 */
const ovals = (text: string, halfWidth: number, halfHeight: number) =>
  text.split(' ').map((place) => {
    // A pair without a second number gets y = 0 and so lands on the top edge.
    const [x = 0, y = 0] = place.split(',').map(Number);
    return oval(x, y, halfWidth, halfHeight);
  });
/** A fish that looks to the left, from its mouth to its tail. */
const fish = (x: number, y: number, size: number) => {
  // Rounds to one decimal to keep the path short, and the plus turns the text back into a number:
  // 9 at size 0.86 gives 7.74, then 7.7.
  const s = (value: number) => +(value * size).toFixed(1);
  // The body comes first so that its fill doesn't cover the eye, a stroke about 0.1 long that the
  // round line caps turn into a dot. At size 1 the fish is 45 wide, measured from the mouth at x.
  return [
    `M${x} ${y}q${s(9)} ${s(-11)} ${s(21)} ${s(-9)}q${s(9)} ${s(2)} ${s(15)} ${s(8)}l${s(9)} ${s(-8)}v${s(19)}l${s(-9)} ${s(-8)}q${s(-9)} ${s(8)} ${s(-19)} ${s(8)}q${s(-11)} 0 ${s(-17)} ${s(-10)}Z`,
    `M${x + s(8)} ${y - s(2)}v${s(0.1)}`,
  ];
};
/**
 * Each wave is 8 wide and t mirrors the one before, so crests and troughs alternate. The span
 * should be a multiple of 8, as repeat drops fractions: 68 to 84 gives one q and one t. A span of
 * 0 or less makes the count negative and repeat throws.
 */
const water = (from: number, to: number, y: number) => `M${from} ${y}q4 -5 8 0${'t8 0'.repeat((to - from) / 8 - 1)}`;
/**
 * An uneven outline with seven corners that reaches size to either side of the centre but only
 * three quarters of it up and down: size 12 gives 24 by 18.
 */
const stone = (x: number, y: number, size: number) =>
  `M${x - size} ${y + size * 0.5}L${x - size * 0.8} ${y - size * 0.4}L${x - size * 0.1} ${y - size * 0.75}L${x + size * 0.7} ${y - size * 0.5}L${x + size} ${y + size * 0.3}L${x + size * 0.5} ${y + size * 0.75}L${x - size * 0.5} ${y + size * 0.75}Z`;
/**
 * The foot is 8 wide and centred on x, and the blade leans as far as tipX lies from x. Both curves
 * take their control point at half height, so blade(30, 66, 16, 34) bends at y = 50.
 */
const blade = (x: number, foot: number, tipX: number, tipY: number) =>
  `M${x - 4} ${foot}Q${x - 3} ${(foot + tipY) / 2} ${tipX} ${tipY}Q${x + 6} ${(foot + tipY) / 2} ${x + 4} ${foot}Z`;
/**
 * The ribs fan out from the hinge at the bottom, y + size. They follow the body because its fill
 * would otherwise hide them.
 */
const shell = (x: number, y: number, size: number) => [
  `M${x} ${y + size}L${x - size} ${y - size * 0.1}Q${x - size * 0.9} ${y - size} ${x} ${y - size}Q${x + size * 0.9} ${y - size} ${x + size} ${y - size * 0.1}Z`,
  `M${x} ${y + size}V${y - size}M${x} ${y + size}L${x - size * 0.55} ${y - size * 0.8}M${x} ${y + size}L${x + size * 0.55} ${y - size * 0.8}`,
];

/**
 * No key carries the Filled ending, since one list serves both styles. Moving a part within its
 * list changes what it covers: the sticks of Bushes come first so that the leaves hide their upper
 * ends. Paths joined with + still work because each starts with an absolute M.
 */
const icons: Record<string, Icon> = {
  Baitfish: [...fish(16, 32, 0.86), ...fish(44, 52, 0.86), ...fish(18, 72, 0.86)],
  BankGrass: [
    ...[
      blade(30, 66, 16, 34),
      blade(70, 66, 86, 38),
      blade(40, 66, 34, 16),
      blade(62, 66, 72, 20),
      blade(51, 66, 54, 12),
    ],
    'M14 84V74Q30 60 50 62T86 74V84Z',
  ],
  BassBeds: [
    ...fish(23, 34, 1.19),
    'M15 58H26Q31 72 50 72T74 58H85V80H15Z',
    ...ovals('39,63 47,66 55,66 63,63 51,59', 3.6, 3.6),
  ],
  BluffWall: [
    'M16 14H58L64 30L56 42L66 56L58 68L62 86H16Z',
    'M16 32H40M30 46H56M16 60H36M34 74H59',
    water(68, 84, 62),
    water(68, 84, 76),
  ],
  Boulder: ['M14 80Q12 56 26 46Q32 22 54 20Q78 22 80 48Q90 60 86 80Z', 'M36 48Q48 40 52 28M62 44Q64 58 74 62'],
  BreamBeds: [
    'M25 36Q33 18 48 20Q61 22 67 33L80 24V48L67 39Q59 52 47 52Q33 52 25 36Z',
    'M36 33v.1M48 28Q53 36 48 44',
    ...ovals('26,69 50,72 74,69', 11.9, 7.9),
    ...ovals('26,70 50,73 74,70', 5.5, 2.8),
  ],
  BrushPiles: [
    { sticks: 'M20 82L62 22M34 84L30 26M50 84L78 30M66 84L22 44M80 82L40 38M60 40L56 14M70 45L88 40M32 50L14 52' },
  ],
  Bushes: [
    { sticks: 'M50 84V56M50 76L34 60M50 72L66 58' },
    'M26 66Q10 62 16 46Q16 32 32 32Q38 14 54 18Q72 14 74 34Q90 38 84 54Q80 68 64 64Q50 72 38 64Q32 68 26 66Z',
    'M28 44Q32 39 38 41M50 28Q57 26 61 31M56 50Q62 44 70 47M40 55Q44 51 49 53',
  ],
  ChunkRock: [
    'M32 46L40 20L62 16L74 34L64 52Z',
    'M14 80L18 52L36 44L52 56L48 82Z',
    'M46 82L54 54L76 46L88 62L84 82Z',
    'M40 20L48 36L74 34M18 52L34 62L52 56M54 54L68 64L88 62',
  ],
  CyprusTrees: [
    { sticks: 'M50 52L33 42M50 42L69 34' },
    'M47 25H53L56 56Q57 69 67 78H33Q43 69 44 56Z',
    'M48 59Q47 71 44 78M52 59Q53 71 56 78',
    'M17 78Q18 66 22 64Q26 66 28 78ZM72 78Q74 69 78 67Q82 69 83 78Z',
    'M20 44Q15 36 23 33Q28 25 36 29Q45 29 44 39Q42 45 34 44Q26 48 20 44Z',
    'M58 36Q53 28 61 25Q67 17 75 22Q85 23 82 33Q80 38 72 36Q64 41 58 36Z',
    'M37 25Q34 17 44 16Q52 10 58 17Q66 20 59 27Q53 31 48 28Q41 31 37 25Z',
    'M24 46V55M31 47V52M64 39V47M74 38V50',
  ],
  Docks: [
    ...[22, 46, 70].map((x) => `M${x} 40H${x + 8}V84H${x}Z`),
    'M14 30H86V42H14Z',
    'M32 30V42M50 30V42M68 30V42',
    water(32, 40, 66) + water(56, 64, 66),
  ],
  GrassMats: [
    ...[
      blade(28, 58, 17, 34),
      blade(42, 58, 34, 26),
      blade(59, 58, 66, 25),
      blade(74, 58, 85, 36),
      blade(33, 58, 28, 23),
      blade(69, 58, 75, 22),
      blade(51, 58, 50, 20),
    ],
    'M17 58Q17 52 26 53Q37 48 50 52Q64 48 74 53Q83 52 83 58Q83 64 74 64H26Q17 64 17 58Z',
    water(18, 82, 73) + water(26, 74, 82),
  ],
  Laydown: [
    'M14 55H34Q39 58 41 66L45 80H14Z',
    { sticks: 'M42 47L53 25M48 34L63 29M59 55L75 37M58 56L66 74M45 53L52 67' },
    'M15 28L25 36L86 63L83 68L26 50L17 56L21 45L14 41L22 38Z',
    water(67, 83, 80),
  ],
  LedgeRock: [
    'M15 26H39L44 33L41 42H59L66 50L62 59H78L85 67L82 80H15Z',
    'M15 42H41M15 59H62M28 34H33M45 52H52M26 71H34M59 71H69',
    ...fish(52, 29, 0.79),
  ],
  LilyPads: [
    'M50 62L84 56A34 17 0 1 1 64 47Z',
    'M46 36Q30 30 32 18Q42 20 46 28Q46 16 54 12Q62 18 60 28Q66 20 76 20Q76 32 60 38Z',
    'M50 62L28 58M50 62L40 73',
  ],
  OffshoreGrass: [
    { sticks: 'M22 84Q14 66 24 52T20 28M40 84Q50 62 40 46T44 16M60 84Q52 66 62 50T56 24M78 84Q86 66 76 52T82 30' },
    'M14 86Q50 74 86 86Z',
  ],
  PeaGravel: [
    'M15 77Q28 42 50 39T85 77Z',
    ...ovals('50,48 41,56 59,56 33,64 49,64 67,64 25,72 41,72 57,72 74,72', 4.1, 3.3),
  ],
  Reeds: [
    blade(22, 84, 14, 42),
    blade(80, 84, 88, 40),
    { sticks: 'M36 84V42M54 84V34M70 84V46' },
    ...[
      [36, 22],
      [54, 12],
      [70, 28],
    ].map(([x = 0, y = 0]) => `M${x - 6} ${y + 5}q6 -10 12 0v17q-6 8 -12 0Z`),
  ],
  RipRap: [
    'M15 22H29L66 80H15Z',
    ...[
      [33, 26, 9],
      [28, 43, 9],
      [44, 41, 9],
      [38, 59, 9],
      [56, 56, 9],
      [50, 74, 9],
      [69, 72, 10],
    ].map(([x = 0, y = 0, size = 0]) => stone(x, y, size)),
    water(60, 84, 37) + water(67, 83, 48),
  ],
  RockPile: [
    stone(50, 29, 13),
    stone(36, 48, 13),
    stone(64, 48, 14),
    stone(25, 69, 12),
    stone(74, 70, 12),
    stone(49, 69, 15),
    'M45 22L50 29L58 28M29 42L36 49L45 45M58 41L66 48L74 45M42 61L50 69L59 65',
  ],
  RockTransition: [
    stone(30, 40, 16),
    stone(28, 68, 17),
    stone(52, 58, 12),
    ...ovals('58,78 68,64 74,76 82,66 87,78', 5, 4),
    'M14 85H88',
  ],
  SeaWall: [
    'M14 26H54V84H14Z',
    'M14 14H60V26H14Z',
    'M14 45H54M14 64H54M34 26V45M24 45V64M44 45V64M34 64V84',
    water(62, 86, 50),
    water(62, 86, 66),
  ],
  ShellBed: [...shell(50, 32, 17), ...shell(30, 64, 17), ...shell(70, 66, 17)],
  StandingTimber: [
    { sticks: 'M26 84V28M26 50L14 38M26 62L38 50M50 84V14M50 40L64 28M50 54L38 40M76 84V32M76 58L88 46' },
    water(14, 86, 85),
  ],
  Stumps: [
    'M14 82Q32 76 32 40H68Q68 76 86 82Q72 86 62 80L50 86L38 80Q28 86 14 82Z',
    oval(50, 38, 18, 8),
    oval(50, 38, 7, 3),
    'M42 56V70M56 58V74',
  ],
};

/** The app lays the lines over the filled shape, each in a colour of its own. */
export const coverIcon: Drawing = (key, width) => {
  // The filled style is a plain silhouette: bodies turn white and merge, while lines such as water
  // and cracks are left out.
  const isFill = key.endsWith('Filled');
  const draw = (part: Icon[number]) => {
    // In the outline style a black core over a wider white stroke leaves two rims of (9.6 - 3.4) /
    // 2 = 3.1, as wide as the other outlines. Branches that share one string open into each other,
    // because all the white is painted before any black.
    if (typeof part !== 'string') {
      return isFill
        ? `<path d="${part.sticks}" stroke-width="8"/>`
        : `<path d="${part.sticks}" stroke-width="9.6"/><path d="${part.sticks}" stroke="#000" stroke-width="3.4"/>`;
    }
    // Only a capital Z at the very end counts, so a path with several closed shapes is one body,
    // and a closed shape followed by an open line would be treated as a line.
    const isBody = part.endsWith('Z');
    return isFill && !isBody ? '' : `<path d="${part}" fill="${isBody ? (isFill ? '#fff' : '#000') : 'none'}"/>`;
  };
  // The parts keep their units of 100 here and the group below scales them, strokes included: at a
  // width of 50 the stroke of 3.1 becomes 1.55.
  const parts = match(icons, key).map(draw).join('');
  // What is white in the mask shows. Each black body hides the lines behind it.
  return `<mask id="shape" maskUnits="userSpaceOnUse" x="0" y="0" width="${width}" height="${width}">
    <g transform="scale(${width / 100})" fill="none" stroke="#fff" stroke-width="3.1" stroke-linecap="round"
      stroke-linejoin="round">${parts}</g></mask>
    <rect width="${width}" height="${width}" fill="#fff" mask="url(#shape)"/>`;
};
