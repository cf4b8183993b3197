/*
 * Draws a cover under water as SVG text, with the bass beside it. The key picks a scene; its bed
 * shapes the ground and its draw function adds the cover, which relies on gradients that the final
 * drawing defines by name. The layers go from back to front: sky, hills, water, light, ground,
 * cover, a veil of depth, then specks, fish and waves. One random sequence, seeded by the key,
 * runs through all of it, so the order of the calls decides the picture. Everything stands on a
 * fixed grid that is scaled to the wanted width at the end, and turned round for the second
 * picture.
 */
import { lerp } from '@/helpers/numbers';
import { noise, sequence } from './noise';
import { area, blur, curve, gradient, heightAt, line, type Point } from './paint';
import { type Drawing, hash, match } from './svg';

/** Scenes are drawn 960 wide and 720 high. */
const surface = 250;
type Random = () => number;
/**
 * The share is the middle of its slice: a count of 4 gives 0.125, 0.375, 0.625 and 0.875.
 */
const times = <Value>(count: number, draw: (share: number, index: number) => Value) =>
  Array.from({ length: count }, (_, index) => draw((index + 0.5) / count, index));

/** The lake bed: from the bank at the left down into the lake. */
type Bed = readonly Point[];
/**
 * Runs from left to right and starts and ends outside the picture. Each bed must begin at x -30,
 * because the ground and the clip path close their outlines there. This one goes under the
 * surface, at y 250, shortly before x 290.
 */
const gentleBank: Bed = [
  [-30, 170],
  [150, 205],
  [290, 258],
  [430, 372],
  [600, 500],
  [780, 580],
  [1000, 620],
];
/**
 * Goes under the surface soon after x 250 and is then much steeper than the gentle bank.
 */
const steepBank: Bed = [
  [-30, 120],
  [150, 150],
  [250, 235],
  [420, 430],
  [560, 580],
  [740, 640],
  [1000, 660],
];
/**
 * Lies wholly under water, for covers that bring their own wall, posts or trunks or that grow in
 * the open lake.
 */
const lakeBed: Bed = [
  [-30, 610],
  [260, 596],
  [520, 622],
  [760, 598],
  [1000, 616],
];

/**
 * Three layers: the coloured outline, a shadow over all of it, and a paler top face.
 */
function rock(x: number, y: number, size: number, random: Random, color = '#8f938f') {
  const corners = times(7, (share) => {
    // The shift of up to 0.6 is less than the step between corners, about 0.9, so the corners stay
    // in order and the outline does not cross itself.
    const angle = share * 2 * Math.PI + random() * 0.6;
    const reach = size * (0.8 + random() * 0.35);
    return [x + Math.cos(angle) * reach, y + Math.sin(angle) * reach * 0.74] as const;
  });
  const outline = (points: readonly Point[]) =>
    `M${points.map(([a, b]) => `${a.toFixed(1)} ${b.toFixed(1)}`).join('L')}Z`;
  // Pulls each corner towards a point up and to the left of the middle, which leaves a darker rim
  // at the lower right, as if lit from the upper left.
  const top = corners.map(([a, b]) => [lerp(x - size * 0.14, a, 0.62), lerp(y - size * 0.24, b, 0.58)] as const);
  return `${area(outline(corners), color, 'stroke="#20282a" stroke-width="2.5" stroke-linejoin="round"')}
    ${area(outline(corners), 'url(#shadow)')}${area(outline(top), '#fff', `opacity="${(0.16 + random() * 0.14).toFixed(2)}"`)}`;
}
const stoneColors = ['#8f938f', '#a39d92', '#7d8284', '#968a7a', '#b0aca2'];
const pebbleColors = ['#c9b48f', '#a99678', '#ddcba6', '#8f8676', '#b98f6c'];
/** Rocks that cover the bed between two places, the lower ones in front. */
const rocks = (bed: Bed, from: number, to: number, size: number, random: Random, colors = stoneColors, rows = 3) =>
  times(rows, (_, row) =>
    times(Math.round((to - from) / size / 1.25), (share) => {
      const x = lerp(from, to, share) + (random() - 0.5) * size;
      // The first row lies a little above the bed line and the later ones ever lower, by three
      // quarters of the size each. They are drawn in this order, so lower rocks cover upper ones.
      const y = heightAt(bed, x) + (row - 0.3) * size * 0.75;
      return rock(x, y, size * (0.62 + random() * 0.5), random, colors[Math.floor(random() * colors.length)]);
    }),
  )
    .flat()
    .join('');

const leafColors = ['#7fae49', '#5f9440', '#93bd5b', '#4a7d3a', '#6fa04a'];
function blade(x: number, foot: number, height: number, lean: number, width: number, color: string) {
  const tip = x + lean;
  // One curve up to the tip and one back down. The tip takes the whole lean, the bends 0.2 and
  // 0.35 of it, so the blade rises nearly straight from its foot and then bows.
  const path = `M${x - width} ${foot}Q${x - width * 0.4 + lean * 0.2} ${foot - height * 0.6} ${tip} ${foot - height}Q${x + width + lean * 0.35} ${foot - height * 0.5} ${x + width} ${foot}Z`;
  // Cuts the long fractions to one digit, which keeps the text of many hundred blades short.
  return area(
    path.replaceAll(/\d+\.\d+/g, (part) => Number(part).toFixed(1)),
    color,
    'stroke="#1d3a22" stroke-width="1.4"',
  );
}
const grass = (bed: Bed, from: number, to: number, height: number, count: number, random: Random, width = 7) =>
  times(count, (share) => {
    const x = lerp(from, to, share) + (random() - 0.5) * 20;
    const color = leafColors[Math.floor(random() * leafColors.length)]!;
    // The foot stands 10 below the bed line, so that no gap shows on a slope. Blades get 0.6 to
    // 1.1 of the height and lean up to 40 to either side.
    return blade(x, heightAt(bed, x) + 10, height * (0.6 + random() * 0.5), (random() - 0.5) * 80, width, color);
  }).join('');

/** A plant of the lake bed: a stem with rings of small leaves. */
function weed(x: number, foot: number, height: number, random: Random) {
  const bends = times(6, (share) => [x + Math.sin(share * 5 + x) * 12 + share * 14, foot - share * height] as const);
  const color = leafColors[Math.floor(random() * leafColors.length)]!;
  // One ring about every 15 of height: a weed 190 high gets 13.
  const leaves = times(Math.round(height / 15), (share) => {
    // The same formula as the stem's; if one changes alone, the leaves come off the stem.
    const [nearX, y] = [x + Math.sin(share * 5 + x) * 12 + share * 14, foot - share * height];
    // Leaves get shorter towards the top, from about 22 to 13 on each side.
    const reach = 22 - share * 9;
    return `M${(nearX - reach).toFixed(0)} ${(y - 9).toFixed(0)}Q${nearX.toFixed(0)} ${(y + 7).toFixed(0)} ${(nearX + reach).toFixed(0)} ${(y - 9).toFixed(0)}`;
  });
  // The wider dark stroke under the coloured one shows as an outline around the leaves.
  return line(curve(bends), '#2f5a2c', 5) + line(leaves.join(''), '#244a26', 8.5) + line(leaves.join(''), color, 5.5);
}

/**
 * Three strokes on one path: a dark one that sticks out by 2 on each side, the wood itself, and a
 * thin light one moved up and to the left as a highlight.
 */
const wood = (path: string, width: number) =>
  line(path, '#33261b', width + 4) +
  line(path, '#8a6a4b', width) +
  line(path, '#b99468', width * 0.3, `transform="translate(${-width * 0.12} ${-width * 0.2})" opacity=".8"`);
/** A branch with twigs. */
function branch(x: number, y: number, angle: number, length: number, width: number, random: Random): string {
  const [endX, endY] = [x + Math.cos(angle) * length, y + Math.sin(angle) * length];
  // Ends the recursion. A twig has at most 0.56 of its parent's length, so a branch of 165 gives
  // 92, 52 and 29, and the last has no twigs.
  const twigs =
    length < 40
      ? []
      : times(3, (share) => {
          // Turns off to either side by 0.45 to 0.95 radians.
          const side = angle + (random() > 0.5 ? 1 : -1) * (0.45 + random() * 0.5);
          // Gives 0.45, 0.65 and 0.85 of the way along, so the base stays bare.
          const at = 0.35 + share * 0.6;
          return branch(
            lerp(x, endX, at),
            lerp(y, endY, at),
            side,
            length * (0.36 + random() * 0.2),
            width * 0.55,
            random,
          );
        });
  // The branch comes after its twigs and so covers the ends where they join.
  return (
    twigs.join('') +
    wood(
      `M${x.toFixed(0)} ${y.toFixed(0)}Q${(lerp(x, endX, 0.5) + 6).toFixed(0)} ${(lerp(y, endY, 0.5) - 6).toFixed(0)} ${endX.toFixed(0)} ${endY.toFixed(0)}`,
      width,
    )
  );
}

/**
 * The width and height are half extents, measured from the middle.
 */
const leaves = (x: number, y: number, width: number, height: number, random: Random, count = 46) =>
  times(count, () => {
    // The square root keeps the leaves evenly dense; without it they would heap up in the middle.
    const [angle, reach] = [random() * 2 * Math.PI, Math.sqrt(random())];
    const size = 13 + random() * 13;
    const [leafX, leafY] = [x + Math.cos(angle) * reach * width, y + Math.sin(angle) * reach * height];
    const color = leafColors[Math.floor(random() * leafColors.length)]!;
    return `<ellipse cx="${leafX.toFixed(0)}" cy="${leafY.toFixed(0)}" rx="${size.toFixed(0)}" ry="${(size * 0.7).toFixed(0)}" fill="${color}" stroke="#23432a" stroke-width="1.6"/>`;
  }).join('');

/**
 * Here x is the left edge, not the middle.
 */
const post = (x: number, top: number, foot: number, width = 30) =>
  `<path d="M${x} ${top}h${width}V${foot}h${-width}Z" fill="url(#wood)" stroke="#2c2018" stroke-width="3"/>
  <path d="M${x + width * 0.3} ${top + 6}V${foot}M${x + width * 0.66} ${top + 20}V${foot}" stroke="#2c2018" stroke-width="1.6" opacity=".45"/>`;

const cypress = (x: number, width: number, foot: number) => {
  // Starts above the picture, widens slowly down to 250 above the foot, and then flares from 0.75
  // to 2.6 widths on each side.
  const trunk = `M${x - width * 2.6} ${foot}Q${x - width * 0.9} ${foot - 60} ${x - width * 0.75} ${foot - 250}L${x - width * 0.5} -20H${x + width * 0.5}L${x + width * 0.75} ${foot - 250}Q${x + width * 0.9} ${foot - 60} ${x + width * 2.6} ${foot}L${x + width} ${foot - 16}L${x} ${foot + 8}L${x - width} ${foot - 16}Z`;
  // The grooves drift outwards as they go down, following the flare of the trunk.
  const bark = [-0.35, 0, 0.32].map(
    (side) =>
      `M${x + side * width} 0L${x + side * width * 1.3} ${foot - 190}Q${x + side * width * 1.7} ${foot - 70} ${x + side * width * 3.6} ${foot - 18}`,
  );
  return (
    area(trunk, 'url(#wood)', 'stroke="#2c2018" stroke-width="3.5"') + line(bark.join(''), '#35271b', 3, 'opacity=".5"')
  );
};
const knee = (x: number, foot: number, height: number) =>
  area(
    `M${x - 18} ${foot}Q${x - 10} ${foot - height * 0.7} ${x} ${foot - height}Q${x + 12} ${foot - height * 0.7} ${x + 20} ${foot}Z`,
    'url(#wood)',
    'stroke="#2c2018" stroke-width="3"',
  );

interface Scene {
  /**
   * Serves as the ground and is also handed to the draw function, so the cover can stand on it.
   */
  bed: Bed;
  /** Color of the bed, above and below. */
  soil?: readonly [string, string];
  /**
   * Its result lies over the ground and under the veil of depth. It may use the fills that
   * underwater() defines, such as wood and stone.
   */
  draw: (random: Random, bed: Bed) => string;
  /** Where the bass are: x, y and length, negative for one that swims to the right. */
  bass?: readonly (readonly [x: number, y: number, length: number])[];
}

/**
 * The first name found in the key wins, so a name that contains another one must stand before it.
 */
const scenes: Record<string, Scene> = {
  BankGrass: {
    bed: gentleBank,
    // Short, thin grass on the dry bank and tall grass in the water, with a small overlap where
    // they meet near the surface.
    draw: (random, bed) => grass(bed, 60, 250, 90, 34, random, 5) + grass(bed, 230, 470, 230, 58, random),
    bass: [
      [660, 400, 210],
      [800, 510, 170],
    ],
  },
  BluffWall: {
    bed: lakeBed,
    draw: (random) => {
      // Ten points from y -20 to 700, 80 apart. Even and odd ones are set off by 44 before the
      // random part, which gives the wall its steps.
      const wall = times(
        10,
        (share, index) => [430 + (index % 2 ? 34 : -10) + random() * 34 + share * 40, share * 800 - 60] as const,
      );
      // Each point becomes a nearly upright edge 68 high; the short slants between them form the
      // ledges.
      const face = `M-20 -20${wall.map(([x, y]) => `L${x.toFixed(0)} ${(y - 34).toFixed(0)}L${(x + 8).toFixed(0)} ${(y + 34).toFixed(0)}`).join('')}L-20 740Z`;
      // For each step, a pale upper face, five cracks below it and a dark line along the edge.
      const ledges = wall.flatMap(([x, y], row) => [
        area(`M-20 ${y - 34 + random() * 8}L${x} ${y - 34}L${x - 30} ${y - 12}L-20 ${y - 8}Z`, '#fff', 'opacity=".17"'),
        line(
          times(
            5,
            (share) =>
              `M${(share * x + row * 9).toFixed(0)} ${(y - 30).toFixed(0)}l${(random() * 24 - 12).toFixed(0)} 60`,
          ).join(''),
          '#2a2e2d',
          3,
          'opacity=".4"',
        ),
        line(`M-20 ${y - 34 + random() * 8}L${x} ${y - 34}`, '#2a2e2d', 3.5, 'opacity=".65"'),
      ]);
      return area(face, 'url(#stone)', 'stroke="#20282a" stroke-width="4"') + ledges.join('');
    },
    bass: [
      [560, 390, 220],
      [620, 520, 180],
    ],
  },
  Bushes: {
    bed: gentleBank,
    draw: (random, bed) =>
      [
        [360, 1],
        [560, 0.9],
      ]
        .map(([x = 0, size = 1]) => {
          const foot = heightAt(bed, x) + 8;
          // The crown's top is at 190 for the large bush and 184 for the small one, both above the
          // surface at 250.
          const top = 190 - (1 - size) * 60;
          // The outer branches spread wider and end lower, which gives a round crown. The leaves
          // come afterwards and hide the branch ends.
          const branches = times(7, (share) =>
            wood(
              `M${x} ${foot}Q${x + (share - 0.5) * 90} ${lerp(foot, top, 0.5)} ${x + (share - 0.5) * 250 * size} ${top + Math.abs(share - 0.5) * 90}`,
              9 * size,
            ),
          );
          return branches.join('') + leaves(x, top + 18, 135 * size, 82 * size, random, 76);
        })
        .join(''),
    bass: [
      [690, 400, 200],
      [770, 510, 170],
    ],
  },
  ChunkRock: {
    bed: gentleBank,
    // 920 wide with rocks of 48 gives 15 in a row, and three rows make 45.
    draw: (random, bed) => rocks(bed, 40, 960, 48, random),
    bass: [
      [670, 370, 210],
      [810, 480, 170],
    ],
  },
  CyprusTrees: {
    bed: lakeBed,
    // The pale trunks come first, as they stand further off; then the near ones, the knees, and
    // the foliage that hides where the trunks leave the picture.
    draw: (random, bed) =>
      `<g opacity=".5">${cypress(130, 20, 560)}${cypress(505, 18, 556)}${cypress(860, 22, 562)}</g>
      ${cypress(300, 42, heightAt(bed, 300) + 14)}${cypress(700, 36, heightAt(bed, 700) + 10)}
      ${[
        [150, 150],
        [455, 190],
        [540, 130],
        [860, 170],
      ]
        .map(([x = 0, height = 0]) => knee(x, 612, height))
        .join('')}
      ${leaves(300, 20, 240, 46, random, 90)}${leaves(720, 14, 200, 42, random, 70)}`,
    bass: [
      [440, 430, 200],
      [790, 480, -170],
    ],
  },
  Docks: {
    bed: lakeBed,
    // Takes no random numbers, so the dock looks the same for each key. The shade and the paler
    // rear posts are drawn before the deck, the front posts after it.
    draw: () =>
      `<path d="M120 ${surface}H820L720 640H30Z" fill="#04141b" opacity=".32"/>
      ${[190, 480, 770].map((x) => `<g opacity=".6">${post(x, 180, 590, 22)}</g>`).join('')}
      <path d="M70 176H890V210H70Z" fill="url(#plank)" stroke="#2c2018" stroke-width="4"/>
      <path d="${times(17, (_, index) => `M${70 + 48 * (index + 1)} 176v34`).join('')}" stroke="#2c2018" stroke-width="2.5" opacity=".6"/>
      ${[90, 370, 650, 840].map((x) => post(x, 112, 628)).join('')}
      ${wood('M100 126H860', 9)}${wood('M120 300L370 430M400 430L650 300', 10)}`,
    bass: [
      [500, 470, 220],
      [300, 540, -180],
    ],
  },
  GrassMats: {
    bed: lakeBed,
    draw: (random) => {
      const strands = times(78, (share) => {
        const x = share * 760 - 10;
        // Starts just under the surface, where the mat of leaves drawn afterwards covers the upper
        // end. The longest strands get shorter towards the right.
        return line(
          curve([
            [x, 262],
            [x + (random() - 0.5) * 40, 330 + random() * 40],
            [x + (random() - 0.5) * 60, 400 + random() * 130 * (1 - share * 0.4)],
          ]),
          leafColors[Math.floor(random() * 5)]!,
          7 + random() * 4,
        );
      });
      return strands.join('') + leaves(350, 256, 400, 26, random, 260);
    },
    bass: [
      [470, 500, 220],
      [760, 420, 180],
    ],
  },
  Laydown: {
    bed: steepBank,
    // Each row is x, y, angle and length. Since y grows downwards, the negative angles point up
    // and the others down.
    draw: (random) =>
      `${[
        [330, 235, -0.9, 130],
        [450, 300, -0.75, 165],
        [570, 366, -0.6, 140],
        [690, 432, -0.5, 110],
        [400, 280, 1.35, 150],
        [520, 340, 1.2, 150],
        [640, 410, 1.05, 110],
      ]
        .map(([x = 0, y = 0, angle = 0, length = 0]) => branch(x, y, angle, length, 13, random))
        .join('')}
      ${wood('M150 140Q420 270 850 520', 22)}${wood('M130 132Q330 225 560 350', 36)}`,
    bass: [
      [715, 545, 200],
      [790, 330, 170],
    ],
  },
  OffshoreGrass: {
    bed: lakeBed,
    // A pale row at the back, then the near weeds. Those within 110 of x 560 are left out, which
    // keeps a lane open from 450 to 670.
    draw: (random, bed) =>
      `<g opacity=".45">${times(20, (share) => weed(share * 960, 570, 190 + random() * 60, random)).join('')}</g>
      ${times(25, (share) => {
        const x = share * 980 - 10 + (random() - 0.5) * 18;
        return Math.abs(x - 560) < 110
          ? ''
          : weed(x, heightAt(bed, Math.min(999, x)) + 14, 180 + random() * 110, random);
      }).join('')}`,
    bass: [
      [470, 500, 215],
      [690, 330, 170],
    ],
  },
  PeaGravel: {
    bed: gentleBank,
    soil: ['#cbb58f', '#8c7a5c'],
    // Nine rows of 53 small stones, which cover the bed down to well below its line.
    draw: (random, bed) => rocks(bed, -10, 980, 15, random, pebbleColors, 9),
    bass: [
      [680, 395, 210],
      [820, 500, 170],
    ],
  },
  Reeds: {
    bed: gentleBank,
    draw: (random, bed) => {
      const stalks = times(24, (share) => {
        const x = 210 + share * 370 + (random() - 0.5) * 14;
        // Tops lie between 40 and 130, so all stalks stand out of the water.
        const top = 40 + random() * 90;
        const head = `<rect x="${(x - 8).toFixed(0)}" y="${top.toFixed(0)}" width="17" height="62" rx="8.5" fill="#7a4a26" stroke="#3a2413" stroke-width="2.5"/>`;
        return (
          line(`M${x.toFixed(0)} ${(heightAt(bed, x) + 8).toFixed(0)}V${(top - 22).toFixed(0)}`, '#3c6130', 7) +
          line(`M${x.toFixed(0)} ${(heightAt(bed, x) + 8).toFixed(0)}V${(top - 22).toFixed(0)}`, '#86a653', 3.6) +
          (random() > 0.45 ? head : '')
        );
      });
      // The grass lies behind the stalks but is made after them, so its random numbers follow
      // theirs; moving the call would change both.
      return grass(bed, 190, 590, 290, 34, random, 6) + stalks.join('');
    },
    bass: [
      [700, 410, 210],
      [840, 510, 170],
    ],
  },
  RipRap: {
    bed: steepBank,
    // The road and its rail are fixed; the stones begin at x 150, just under the end of the road.
    draw: (random, bed) =>
      `<path d="M-20 96H176V150H-20Z" fill="#6e757a"/><path d="M-20 96H176" stroke="#dfe3e4" stroke-width="7"/>
      <path d="M10 96V50M90 96V50M165 96V50" stroke="#8b9398" stroke-width="9"/><path d="M-20 56H172" stroke="#d5dadc" stroke-width="14"/>
      ${rocks(bed, 150, 780, 40, random, ['#b4b4ae', '#9b9d9a', '#c4c2ba', '#87898a'], 4)}`,
    bass: [
      [640, 410, 210],
      [760, 520, 170],
    ],
  },
  RockTransition: {
    bed: [
      [-30, 430],
      [240, 450],
      [500, 500],
      [760, 540],
      [1000, 560],
    ],
    soil: ['#cbb58f', '#8c7a5c'],
    // Later layers cover earlier ones: pebbles on the right, big rocks on the left, and
    // middle-sized ones over the seam between 450 and 600.
    draw: (random, bed) =>
      rocks(bed, 440, 980, 12, random, pebbleColors, 8) +
      rocks(bed, -10, 500, 66, random, stoneColors, 3) +
      rocks(bed, 450, 600, 30, random, stoneColors, 2),
    bass: [
      [560, 390, 210],
      [800, 440, 170],
    ],
  },
  SeaWall: {
    bed: lakeBed,
    draw: (random) => {
      const rows = times(9, (_, row) =>
        times(5, (__, column) => {
          // Odd rows move by 46, half of a block's pitch of 92, so that the joints do not line up.
          const x = column * 92 - (row % 2 ? 46 : 0) - 30;
          return `<path d="M${x} ${170 + row * 54}h90v52h-90Z" fill="#fff" opacity="${(random() * 0.14).toFixed(2)}"/>`;
        }).join(''),
      );
      // The joints repeat the grid of the blocks: blocks are 90 by 52 on a pitch of 92 by 54, and
      // the lines run in the middle of the gaps of 2. Hence 61, which is -30 + 91. The clip cuts
      // off the blocks that stick out at the sides.
      return `<path d="M-20 120H380V660H-20Z" fill="url(#stone)"/><clipPath id="wall"><path d="M-20 120H380V660H-20Z"/></clipPath>
        <g clip-path="url(#wall)">${rows.join('')}<path d="${times(9, (_, row) => `M-20 ${169 + row * 54}H380${times(5, (__, column) => `M${column * 92 - (row % 2 ? 46 : 0) + 61} ${169 + row * 54}v54`).join('')}`).join('')}" stroke="#353b3c" stroke-width="4" opacity=".55" fill="none"/></g>
        <path d="M380 166V660" stroke="#20282a" stroke-width="5"/>
        <path d="M-20 118H402V168H-20Z" fill="#d4d3cc" stroke="#3a4041" stroke-width="4"/>
        <path d="M-20 118Q60 96 130 112T300 108T392 116Z" fill="#6f9c48"/>`;
    },
    bass: [
      [470, 440, 220],
      [560, 550, 180],
    ],
  },
};

/** A largemouth bass 100 long that looks to the left, its middle at (0, 0). */
const bass = `
  <g stroke="#1f3018" stroke-width="1" stroke-linejoin="round">
  <path d="M-14 -13Q-6 -24 6 -20L10 -13ZM9 -13Q20 -23 30 -17L32 -8ZM14 12Q20 22 30 18L30 8ZM-16 13Q-14 22 -4 22L-4 13Z" fill="#6f8a45"/>
  <path d="M34 -4Q42 -14 51 -16Q46 0 51 15Q41 12 34 4Z" fill="#5d7a3c"/>
  <path d="M-50 2Q-40 -8 -28 -12Q-6 -19 16 -12Q30 -7 37 -4V4Q28 8 14 12Q-10 18 -30 13Q-42 10 -48 6Z" fill="url(#bass)"/></g>
  <path d="M-30 -1Q-22 -4 -16 0T-4 0T8 0T20 -1T36 0" fill="none" stroke="#22351a" stroke-width="4" stroke-linecap="round" opacity=".75"/>
  <path d="M-50 2Q-40 5 -33 7M-27 -9Q-21 1 -28 11" fill="none" stroke="#1f3018" stroke-width="1.3" stroke-linecap="round"/>
  <path d="M-20 3Q-10 2 -7 8Q-14 11 -20 8Z" fill="#86a05a" stroke="#1f3018" stroke-width=".8"/>
  <circle cx="-36" cy="-4" r="2.7" fill="#f0c94e"/><circle cx="-36" cy="-4" r="1.5" fill="#0c0f0a"/>`;

/** Sky, water and light of a clear morning, and of a warm evening over stained water. */
const hours = [
  { sky: ['#7db8e3', '#eaf3f2'], hills: ['#7fa39c', '#4d7a62'], water: ['#63b6bd', '#2d7d90', '#123f55'] },
  { sky: ['#f2b77e', '#fbe9c8'], hills: ['#a38f7c', '#5c6b4c'], water: ['#84ac86', '#4b7d68', '#1f4538'] },
] as const;

/** A cover as it stands in the water, with the bass that it holds. */
export const underwater: Drawing = (key, width) => {
  const { bed, soil = ['#b39a6b', '#57482f'], draw, bass: fishes = [] } = match(scenes, key);
  // The same key gives the same scene each time.
  const random = sequence(hash(key));
  const isSecond = key.endsWith('Two');
  const { sky, hills, water } = hours[isSecond ? 1 : 0];
  // Closes the bed line down to y 740, below the picture, and back to where it starts.
  const ground = `${curve(bed)}V740H-30Z`;
  // Copies of the bed line, lowered and made a little uneven, that show as faint layers in the
  // soil.
  const strata = [70, 150, 240, 340].map((depth) =>
    line(
      curve(bed.map(([x, y]) => [x, y + depth + 16 * noise(x / 90, depth, 2)] as const)),
      '#000000',
      5,
      'opacity=".1"',
    ),
  );
  // Each ray is 60 wide at the surface and 100 wide 370 further down, and leans to the left.
  const rays = [90, 300, 480, 690, 860].map((x) => `M${x} ${surface}h60l-110 370h-100Z`).join('');
  // These take their random numbers before the cover is drawn, so another count here would change
  // the cover too. The clip path later hides those that fall below the bed.
  const motes = times(
    60,
    () =>
      `<circle cx="${(random() * 960).toFixed(0)}" cy="${(surface + 20 + random() * 380).toFixed(0)}" r="${(1 + random() * 2).toFixed(1)}"/>`,
  );
  const swimming = fishes.map(([x, y, length]) => {
    // The fish is drawn 100 long, so a length of 210 scales it by 2.1. For a negative length, just
    // the horizontal scale changes sign, which turns the fish round without putting it on its
    // back.
    const size = Math.abs(length) / 100;
    return `<g transform="translate(${x} ${y}) scale(${length < 0 ? -size : size} ${size})">${bass}</g>`;
  });
  // The first wave and 15 more of 60 each span the 960. The short form mirrors the bend each time,
  // so crests and troughs alternate.
  const waves = `M0 ${surface}q30 -7 60 0${'t60 0'.repeat(15)}`;

  // The order of the layers matters: the veil of depth tints the ground and the cover, while the
  // specks, the fish and the waves come after it and stay clear. The clip path holds what lies
  // above the bed line, so the waves stop at the bank instead of running across the land.
  const content = `<defs>${gradient('sky', [
    [0, sky[0]],
    [1, sky[1]],
  ])}
    ${gradient('water', [
      [0, water[0]],
      [0.4, water[1]],
      [1, water[2]],
    ])}
    ${gradient('depth', [
      [0, water[0], 0],
      [0.5, water[1], 0.2],
      [1, water[2], 0.62],
    ])}
    ${gradient('soil', [
      [0, soil[0]],
      [1, soil[1]],
    ])}${gradient('ray', [
      [0, '#ffffff', 0.3],
      [1, '#ffffff', 0],
    ])}
    ${gradient('stone', [
      [0, '#b3aea2'],
      [1, '#6d706c'],
    ])}${gradient('plank', [
      [0, '#d2b083'],
      [1, '#8f6d48'],
    ])}
    ${gradient(
      'wood',
      [
        [0, '#a5835c'],
        [0.45, '#7b5d40'],
        [1, '#4e3a29'],
      ],
      'x2="1" y2=".1"',
    )}
    ${gradient('shadow', [
      [0, '#10181a', 0],
      [1, '#10181a', 0.5],
    ])}
    ${gradient('bass', [
      [0, '#3c5a2a'],
      [0.4, '#8fa85a'],
      [0.72, '#dfe3bd'],
      [1, '#f7f5e4'],
    ])}${blur('soft', 9)}
    <clipPath id="open"><path d="${curve(bed)}V-20H-30Z"/></clipPath></defs>
    <rect width="960" height="300" fill="url(#sky)"/>
    ${area(
      `${curve([
        [-20, 190],
        [120, 150],
        [300, 182],
        [480, 132],
        [690, 176],
        [860, 140],
        [1000, 186],
      ])}V300H-20Z`,
      hills[0],
    )}
    ${area(
      `${curve([
        [-20, 226],
        [160, 198],
        [400, 226],
        [640, 196],
        [1000, 230],
      ])}V300H-20Z`,
      hills[1],
    )}
    <rect y="${surface}" width="960" height="480" fill="url(#water)"/>
    <path d="${rays}" fill="url(#ray)" filter="url(#soft)"/>
    ${area(ground, 'url(#soil)')}${strata.join('')}${line(curve(bed), '#e6d6ab', 4, 'opacity=".5"')}
    ${draw(random, bed)}
    <rect y="${surface}" width="960" height="480" fill="url(#depth)"/><g fill="#fff" opacity=".3" clip-path="url(#open)">${motes.join('')}</g>
    ${swimming.join('')}${line(waves, '#fff', 5, 'opacity=".85" clip-path="url(#open)"')}`;
  // The second picture looks from the other side.
  return `<g transform="${isSecond ? `translate(${width} 0) scale(-1 1)` : ''} scale(${width / 960})">${content}</g>`;
};
