import { type Drawing, match } from './svg';

/**
 * The parts of an icon on a square of 100, the rear ones first: paths that end in Z are bodies, others are lines on
 * them, and sticks are lines with a body of their own.
 */
type Icon = readonly (string | { sticks: string })[];

const oval = (x: number, y: number, halfWidth: number, halfHeight = halfWidth) =>
  `M${x - halfWidth} ${y}a${halfWidth} ${halfHeight} 0 1 1 ${halfWidth * 2} 0a${halfWidth} ${halfHeight} 0 1 1 ${-halfWidth * 2} 0Z`;
const ovals = (text: string, halfWidth: number, halfHeight: number) =>
  text.split(' ').map((place) => {
    const [x = 0, y = 0] = place.split(',').map(Number);
    return oval(x, y, halfWidth, halfHeight);
  });
/** A fish that looks to the left, from its mouth to its tail. */
const fish = (x: number, y: number, size: number) => {
  const s = (value: number) => +(value * size).toFixed(1);
  return [
    `M${x} ${y}q${s(9)} ${s(-11)} ${s(21)} ${s(-9)}q${s(9)} ${s(2)} ${s(15)} ${s(8)}l${s(9)} ${s(-8)}v${s(19)}l${s(-9)} ${s(-8)}q${s(-9)} ${s(8)} ${s(-19)} ${s(8)}q${s(-11)} 0 ${s(-17)} ${s(-10)}Z`,
    `M${x + s(8)} ${y - s(2)}v${s(0.1)}`,
  ];
};
const water = (from: number, to: number, y: number) => `M${from} ${y}q4 -5 8 0${'t8 0'.repeat((to - from) / 8 - 1)}`;
const stone = (x: number, y: number, size: number) =>
  `M${x - size} ${y + size * 0.5}L${x - size * 0.8} ${y - size * 0.4}L${x - size * 0.1} ${y - size * 0.75}L${x + size * 0.7} ${y - size * 0.5}L${x + size} ${y + size * 0.3}L${x + size * 0.5} ${y + size * 0.75}L${x - size * 0.5} ${y + size * 0.75}Z`;
const blade = (x: number, foot: number, tipX: number, tipY: number) =>
  `M${x - 4} ${foot}Q${x - 3} ${(foot + tipY) / 2} ${tipX} ${tipY}Q${x + 6} ${(foot + tipY) / 2} ${x + 4} ${foot}Z`;
const shell = (x: number, y: number, size: number) => [
  `M${x} ${y + size}L${x - size} ${y - size * 0.1}Q${x - size * 0.9} ${y - size} ${x} ${y - size}Q${x + size * 0.9} ${y - size} ${x + size} ${y - size * 0.1}Z`,
  `M${x} ${y + size}V${y - size}M${x} ${y + size}L${x - size * 0.55} ${y - size * 0.8}M${x} ${y + size}L${x + size * 0.55} ${y - size * 0.8}`,
];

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
    oval(50, 68, 36, 17),
    'M34 66v.1M44 72v.1M50 63v.1M56 73v.1M66 67v.1M42 60v.1M60 60v.1',
    ...fish(14, 34, 1.58),
  ],
  BluffWall: [
    'M16 14H58L64 30L56 42L66 56L58 68L62 86H16Z',
    'M16 32H40M30 46H56M16 60H36M34 74H59',
    water(68, 84, 62),
    water(68, 84, 76),
  ],
  Boulder: ['M14 80Q12 56 26 46Q32 22 54 20Q78 22 80 48Q90 60 86 80Z', 'M36 48Q48 40 52 28M62 44Q64 58 74 62'],
  BreamBeds: ovals('34,26 66,26 18,50 50,50 82,50 34,74 66,74', 13, 9),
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
    'M26 84Q43 78 45 50H55Q57 78 74 84L60 81L50 86L40 81Z',
    'M14 84Q16 68 20 66Q24 68 26 84ZM74 84Q76 72 80 70Q84 72 86 84Z',
    'M50 12L64 30L58 31L73 46L65 47L78 60Q50 68 22 60L35 47L27 46L42 31L36 30Z',
    'M42 46L50 52L58 46M46 30L50 34L54 30',
  ],
  Docks: [
    ...[22, 46, 70].map((x) => `M${x} 40H${x + 8}V84H${x}Z`),
    'M14 30H86V42H14Z',
    'M32 30V42M50 30V42M68 30V42',
    water(32, 40, 66) + water(56, 64, 66),
  ],
  GrassMats: [
    { sticks: 'M26 46Q20 62 28 82M42 46Q48 64 40 84M58 46Q52 64 60 82M74 46Q80 60 72 80' },
    'M14 44Q16 30 28 34Q36 22 46 31Q56 22 64 32Q76 26 80 36Q90 40 84 50Q66 56 50 52Q30 58 18 52Z',
    'M30 42H38M48 42H54M64 43H72',
  ],
  Laydown: [
    'M14 22Q28 24 32 42Q34 66 44 84H14Z',
    { sticks: 'M26 34L84 74M44 46L52 26M58 56L72 38M50 51L46 70M68 64L62 82' },
  ],
  LedgeRock: ['M14 22H44V42H64V62H86V84H14Z', 'M24 32H34M24 52H54M24 72H76'],
  LilyPads: [
    'M50 62L84 56A34 17 0 1 1 64 47Z',
    'M46 36Q30 30 32 18Q42 20 46 28Q46 16 54 12Q62 18 60 28Q66 20 76 20Q76 32 60 38Z',
    'M50 62L28 58M50 62L40 73',
  ],
  OffshoreGrass: [
    { sticks: 'M22 84Q14 66 24 52T20 28M40 84Q50 62 40 46T44 16M60 84Q52 66 62 50T56 24M78 84Q86 66 76 52T82 30' },
    'M14 86Q50 74 86 86Z',
  ],
  PeaGravel: [...ovals('38,34 60,32 26,50 48,48 71,48 17,68 38,66 60,66 82,68 28,82 50,82 72,82', 9.5, 7.5)],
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
    'M14 20H36L86 84H14Z',
    ...[
      [30, 34, 10],
      [28, 56, 11],
      [47, 50, 10],
      [28, 78, 10],
      [49, 72, 11],
      [68, 77, 10],
    ].map(([x = 0, y = 0, size = 0]) => stone(x, y, size)),
  ],
  RockPile: ovals('50,30 36,51 64,51 22,73 50,73 78,73', 15, 12.5),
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
  const isFill = key.endsWith('Filled');
  const draw = (part: Icon[number]) => {
    if (typeof part !== 'string') {
      return isFill
        ? `<path d="${part.sticks}" stroke-width="8"/>`
        : `<path d="${part.sticks}" stroke-width="9.6"/><path d="${part.sticks}" stroke="#000" stroke-width="3.4"/>`;
    }
    const isBody = part.endsWith('Z');
    return isFill && !isBody ? '' : `<path d="${part}" fill="${isBody ? (isFill ? '#fff' : '#000') : 'none'}"/>`;
  };
  const parts = match(icons, key).map(draw).join('');
  // What is white in the mask shows. Each black body hides the lines behind it.
  return `<mask id="shape" maskUnits="userSpaceOnUse" x="0" y="0" width="${width}" height="${width}">
    <g transform="scale(${width / 100})" fill="none" stroke="#fff" stroke-width="3.1" stroke-linecap="round"
      stroke-linejoin="round">${parts}</g></mask>
    <rect width="${width}" height="${width}" fill="#fff" mask="url(#shape)"/>`;
};
