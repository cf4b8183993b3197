/*
 * Composes whole lures from the parts and turns them into pictures. A table maps each bait style
 * to a function from a colour to SVG, in a space roughly 1000 wide. The key of a picture is split
 * into a style and a colour, the lure is drawn with room to spare, trimmed to what is visible and
 * fitted into the frame. Within a style the order of joining decides what covers what, so hooks
 * and wires that vanish into a body come before it. Placeholders and swatches of a colour are
 * drawn directly, without this cutting.
 */
import sharp from 'sharp';
import { type BaitColour, baitColours } from './baitColours';
import {
  ball,
  eyeball,
  fish,
  fishOutline,
  type FishShape,
  hook,
  leadHead,
  plate,
  ring,
  skirt,
  softBody,
  treble,
  wire,
} from './baitParts';
import { png } from './encode';
import { sequence } from './noise';
import { area, dot, gradient, line, pointsOf, samples, scaled, shade, turned, uniqueId } from './paint';
import { type Drawing, hash, place, svg } from './svg';

/**
 * Used whatever colour is asked for: Black and Chrome for weights, Pearl for the fish of a rig.
 * Chrome is also the last resort for a lure without a colour.
 */
const { Black, Chrome, Pearl } = baitColours;

// Hard baits: a body, a lip, trebles, and the ring that the line is tied to.

/** A clear lip, seen a little from the front: its length tells how deep the bait dives. */
function lip(x: number, y: number, length: number, width: number, degrees: number, isSquare = false) {
  // Shares of half the width at the far end: a square lip keeps 0.98 of it at the corners and 0.8
  // near the tip, a round one narrows to 0.55 and 0.3.
  const [half, end, tip] = [width / 2, isSquare ? 0.98 : 0.55, isSquare ? 0.8 : 0.3];
  // Drawn from its root at the origin to the right, with the root half as wide as the widest part.
  const path = `M0 ${-half / 2}C${length * 0.3} ${-half * 0.62} ${length * 0.6} ${-half} ${length * 0.84} ${-half * end}
    Q${length * 1.02} ${-half * tip} ${length} 0Q${length * 1.02} ${half * tip} ${length * 0.84} ${half * end}
    C${length * 0.6} ${half} ${length * 0.3} ${half * 0.62} 0 ${half / 2}Z`;
  const id = uniqueId();
  const glass = [
    [0, '#dcebf2'],
    [0.5, '#9dbccb'],
    [1, '#cfe3ec'],
  ] as const;
  const shine = `M${length * 0.16} ${-half * 0.3}Q${length * 0.5} ${-half * 0.62} ${length * 0.8} ${-half * 0.4}`;
  const content = gradient(id, glass) + area(path, `url(#${id})`) + line(path, '#7896a8', 3);
  // Angles turn clockwise from the right, so bills between 90 and 180 point down and forward: a
  // length of 178 at 139 degrees from (232, 268) ends near (98, 385).
  return turned(x, y, degrees, content + line(shine, '#fff', 5, 'opacity=".85"'));
}

const body = (from: number, to: number, y: number, half: number, profile: FishShape['profile']): FishShape => ({
  from,
  to,
  y,
  half,
  profile,
});

/**
 * The tuples are the arguments of the functions that draw the parts, in their order, and are
 * spread into them.
 */
interface HardParts {
  lip?: Parameters<typeof lip>;
  /** Where the trebles hang, and their angle. */
  trebles?: string;
  /**
   * One size for the trebles of a bait; 120 if left out.
   */
  size?: number;
  tie?: Parameters<typeof ring>;
}
/**
 * Returns a function of the colour, so a style can be stated as plain numbers. Trebles and lip
 * come before the fish, which hides where they are fixed; the ring lies on top. In `455,338
 * 868,226,-22` the first treble has no angle and hangs straight, the second is tilted by 22
 * degrees.
 */
const hard =
  (shape: FishShape, { lip: bill, trebles = '', size = 120, tie }: HardParts) =>
  (colour: BaitColour) =>
    pointsOf(trebles)
      .map(([x, y, degrees]) => treble(x, y, size, degrees))
      .join('') +
    (bill ? lip(...bill) : '') +
    fish(shape, colour) +
    (tie ? ring(...tie) : '');

/**
 * The curve stays within its control points and reaches about 0.71 of `half`: 84 makes a blade
 * some 60 to each side.
 */
const leaf = (length: number, half: number) =>
  `M0 0C${length * 0.25} ${-half} ${length * 0.7} ${-half * 0.9} ${length} 0
  C${length * 0.7} ${half * 0.9} ${length * 0.25} ${half} 0 0Z`;
/**
 * The second control point sits almost above the far end, so the blade is widest there, about 0.9
 * of `half` to each side.
 */
const teardrop = (length: number, half: number) =>
  `M0 0C${length * 0.2} ${-half * 1.05} ${length * 0.98} ${-half * 1.35} ${length} 0
  C${length * 0.98} ${half * 1.35} ${length * 0.2} ${half * 1.05} 0 0Z`;

/**
 * The hub is drawn last, to cover the roots of both blades.
 */
const propeller = (x: number, y: number) =>
  turned(x, y, -80, plate(leaf(62, 13))) + turned(x, y, 96, plate(leaf(62, 13))) + dot(x, y, 9, '#c9d1d8');

// Soft plastic

const fishingLine = (path: string) => line(path, '#8fa3b3', 4);

/** Two claws that open to the right. */
const claws = (x: number, y: number, colour: BaitColour, size = 1) =>
  place(
    x,
    y,
    size,
    softBody('0,-8 90,-34 195,-66 290,-46', 'claw', 28, colour, { flakes: 0.35 }) +
      softBody('0,8 90,30 195,76 290,70', 'claw', 28, colour, { flakes: 0.35 }) +
      line('M214 -60L292 -44M214 78L292 72', colour.edge, 3),
  );

/** A ribbed worm with a thin flat tail that curls. */
const curlyWorm = (colour: BaitColour) =>
  softBody('50,250 230,170 430,210 610,300 760,290 860,216 862,120 780,74 716,120 742,176', 'curly', 38, colour, {
    rings: 58,
    ringsEnd: 0.52,
    flakes: 1.6,
  });

/** The flat tail of a swimbait, which beats from side to side. */
function paddle(x: number, y: number, size: number, colour: BaitColour) {
  // For a size of 1 the stalk starts at -0.55, left of the origin, so the tail is placed by its
  // middle and not by its joint.
  const path = scaled(
    'M-0.55 -0.13C-0.1 -0.2 0 -0.42 0.16 -0.56C0.5 -0.5 0.52 0.52 0.2 0.72C0 0.5 -0.05 0.22 -0.55 0.13Z',
    size,
  );
  const shine = scaled('M0.17 -0.36C0.34 -0.2 0.34 0.3 0.2 0.5', size);
  const id = uniqueId();
  const paints = [
    [0, colour.back],
    [0.4, colour.side],
    [1, colour.belly],
  ] as const;
  const content = gradient(id, paints) + area(path, `url(#${id})`) + line(shine, '#fff', size * 0.07, 'opacity=".55"');
  // No angle is wanted here; the call just moves the tail to its place.
  return turned(x, y, 0, content + line(path, colour.edge, 2.4, 'opacity=".85"'));
}

/**
 * Takes the length of the tail apart from the body, so the whole bait is longer than its shape
 * says.
 */
const swimbait =
  (shape: FishShape, tail: number, tailShape: 'paddle' | 'straight' = 'paddle') =>
  (colour: BaitColour) => {
    const { from, to, y, half } = shape;
    const length = to - from;
    // The line of a straight tail as text for a soft body. It begins 50 before the end of the
    // fish, which covers the joint.
    const thin = `${to - 50},${y} ${to + 60},${y + 4} ${to + tail},${y - 10}`;
    // The fish comes after hook and tail and hides the shank and the stalk. The bend rises to
    // about 1.65 half heights above the middle, so it stands clear of the back. The stalk of a
    // paddle starts 0.13 of the tail inside the body: 28 for a tail of 214.
    return (
      hook(from + length * 0.05, y - half * 0.2, length * 0.4, half * 1.45, -2) +
      (tailShape === 'paddle'
        ? paddle(to + tail * 0.42, y, tail, colour)
        : softBody(thin, 'wire', half * 0.2, colour, { flakes: 0 })) +
      fish(shape, colour, { isSoft: true, gloss: 0.5 })
    );
  };

// Jigs: hook, trailer, skirt, weed guard, head.

/** Head outlines around the origin, for a radius of 1; where the skirt begins and where the line is tied. */
const heads = {
  ball: { outline: 'M-1 0C-1 -1.3 0.95 -1.3 0.95 0C0.95 1.3 -1 1.3 -1 0Z', collar: 0.9, tie: [-0.3, -1.08] },
  /** Broad like a football that lies across the hook. */
  football: {
    outline:
      'M-0.78 0.92C-1.24 0.5 -0.75 -0.78 0.2 -1.12C0.94 -1.32 1.12 -0.6 0.8 0.04C0.45 0.92 -0.35 1.36 -0.78 0.92Z',
    collar: 0.72,
    tie: [-0.18, -1],
  },
  arky: {
    outline: 'M-1.05 0.2C-0.95 -0.55 -0.1 -0.95 0.9 -0.5V0.5C0.2 0.95 -1 0.85 -1.05 0.2Z',
    collar: 0.95,
    tie: [-0.5, -0.68],
  },
  bullet: {
    outline: 'M-1.35 0.1C-0.9 -0.5 -0.1 -0.8 0.9 -0.6V0.6C-0.1 0.85 -1 0.65 -1.35 0.1Z',
    collar: 0.95,
    tie: [-0.6, -0.62],
  },
} as const;

/**
 * Measures of a jig in the units of the drawing; x and y are the middle of the head.
 */
interface JigParts {
  x: number;
  y: number;
  /**
   * Scales the head with its outline, collar and tie, and also the bend of the hook.
   */
  radius: number;
  head: keyof typeof heads;
  /**
   * The common measure behind the head: the shank takes 0.5 of it, the skirt 0.72, the bristles
   * 0.4, and the trailer is scaled by a 500th of it.
   */
  length: number;
  spread: number;
  strands: number;
  /**
   * How far the strands sink, in parts of their length; the trailer is lowered along with them.
   */
  droop: number;
  trailer?: boolean;
  /** The angle of the bristles that keep weed off the hook. */
  guard?: number;
  /** A blade before the head. */
  blade?: boolean;
}
/**
 * Gives a style from its measures. Since parts are placed relative to head and length, a new jig
 * needs no coordinates besides x and y.
 */
const jig =
  ({ x, y, radius, head, length, spread, strands, droop, trailer = true, guard, blade = false }: JigParts) =>
  (colour: BaitColour) => {
    const { outline, collar, tie } = heads[head];
    // For the football jig: 250 + 116 × 0.72 = 333.5.
    const skirtX = x + radius * collar;
    // Seven bristles or none; an angle of 0 still counts as a guard, as only undefined leaves them
    // out. They fan out by 2.7 degrees each, so a guard of -34 spans -42.1 to -25.9.
    const bristles = Array.from({ length: guard === undefined ? 0 : 7 }, (_, index) =>
      turned(
        x + radius * 0.25 + (index - 3) * 2,
        y - radius * 0.62,
        (guard ?? 0) + (index - 3) * 2.7,
        line(`M0 0H${length * 0.4}`, '#59636f', 5) + line(`M0 0H${length * 0.4}`, '#a3aeb9', 1.8),
      ),
    );
    // A blade brings its own wire and ring and takes the place of the ring on the head. Gold is
    // chosen by comparing with the Red object itself, so a changed copy of Red would get the black
    // one.
    const front = blade
      ? turned(
          x - radius * 1.55,
          y - radius * 0.1,
          62,
          plate('M-62 -46L-30 -64H52L74 -30V30L52 64H-30L-62 46Z', colour === baitColours.Red ? 'gold' : 'black'),
        ) +
        wire(`M${x - radius * 1.5} ${y}H${x - radius * 0.9}`, 9) +
        ring(x - radius * 2.1, y - radius * 0.9, 16)
      : ring(x + radius * tie[0], y + radius * tie[1], 15);
    // From back to front: the head closes the drawing because it covers where shank, skirt and
    // bristles begin. The trailer sinks with the skirt, by 640 × 0.34 × 0.42 = 91 on the football
    // jig. The head is drawn around the origin and then moved, as its outline, light and eye are
    // all given from there.
    return (
      hook(skirtX, y - 4, length * 0.5, radius * 1.55, -4, 11) +
      (trailer ? claws(skirtX + length * 0.36, y + length * droop * 0.42, colour, length / 500) : '') +
      skirt(skirtX + 10, y + 2, length * 0.72, spread, colour.strands, {
        count: strands,
        droop,
        collar: radius * 0.42,
      }) +
      bristles.join('') +
      front +
      turned(x, y, 0, leadHead(scaled(outline, radius), colour, 0, 0, radius, [-radius * 0.34, -radius * 0.1]))
    );
  };

// Frogs

const frogBody = (colour: BaitColour) => {
  // Nothing clips the spots, so their line has to stay on the back. Remainders of the index vary
  // them without chance: every other one sits 36 lower, and the widths repeat after three.
  const spots = samples(pointsOf('180,140 380,126 560,172'), 9).map(
    ({ x, y }, index) => `<ellipse cx="${x}" cy="${y + (index % 2) * 36}" rx="${16 + (index % 3) * 6}"
      ry="${11 + (index % 2) * 5}" fill="${colour.back}" opacity=".75"/>`,
  );
  const shape = body(70, 680, 205, 112, 'crank');
  // The fish's own eye is off: it would be 16.8 large at about (122, 178). The frog gets one of
  // 30, further back and higher up.
  return (
    fish(shape, colour, { hasScales: false, hasGill: false, hasEye: false, gloss: 0.6 }) +
    spots.join('') +
    line('M76 222Q150 258 250 240', '#1b2412', 5, 'opacity=".6"') +
    eyeball(206, 126, 30)
  );
};
const webbedFoot = (colour: BaitColour) => {
  // Starts at the ankle in the origin and spreads to the right, so that turning it swings the foot
  // about the ankle.
  const path = 'M0 -9C40 -20 74 -56 112 -50C134 -20 134 24 110 50C74 54 40 20 0 9Z';
  return (
    area(path, colour.side) +
    line('M30 -4L108 -30M30 0H118M30 4L106 32', colour.back, 6, 'opacity=".6"') +
    line(path, colour.edge, 2.6)
  );
};

/** Every bait style in a colour, roughly 1000 wide. */
const styles: Record<string, (colour: BaitColour) => string> = {
  // Crankbaits and other hard baits
  SquarebillCrankbait: hard(body(190, 880, 205, 142, 'crank'), {
    lip: [232, 268, 178, 168, 139, true],
    trebles: '455,338 868,226,-22',
    size: 140,
    tie: [188, 282, 13],
  }),
  MediumDivingCrankbait: hard(body(235, 890, 178, 120, 'crank'), {
    lip: [282, 222, 262, 140, 152],
    trebles: '500,290 880,194,-22',
    size: 128,
    tie: [190, 268, 13],
  }),
  DeepDivingCrankbait: hard(body(330, 905, 150, 102, 'crank'), {
    lip: [372, 186, 340, 128, 160],
    trebles: '560,244 896,164,-20',
    size: 114,
    tie: [190, 246, 12],
  }),
  FlatSidedCrankbait: hard(body(200, 890, 176, 106, 'minnow'), {
    lip: [236, 212, 190, 124, 146],
    trebles: '470,276 882,186,-20',
    size: 130,
    tie: [166, 250, 12],
  }),
  WakeBait: hard(body(130, 870, 205, 140, 'crank'), {
    lip: [190, 272, 120, 170, 104],
    trebles: '430,338 858,226,-22',
    size: 140,
    tie: [128, 206, 13],
  }),
  LiplessCrankbait: hard(body(90, 850, 235, 150, 'lipless'), {
    trebles: '330,372 842,250,-26',
    size: 138,
    tie: [318, 76, 14],
  }),
  DeepDivingJerkbait: hard(body(240, 945, 112, 58, 'minnow'), {
    lip: [268, 130, 226, 84, 157],
    trebles: '430,164 655,164 938,118,-24',
    size: 100,
    tie: [160, 170, 10],
  }),
  Jerkbait: hard(body(120, 930, 118, 62, 'minnow'), {
    lip: [146, 136, 86, 66, 126],
    trebles: '330,174 590,174 922,124,-24',
    size: 104,
    tie: [112, 120, 10],
  }),
  WalkingTopwater: hard(body(70, 920, 120, 74, 'cigar'), {
    trebles: '290,190 912,126,-30',
    size: 108,
    tie: [66, 128, 11],
  }),
  // The feathers come first, so the body covers their collar. One of the three colours is the
  // back, so about a third of them take the tone of the lure.
  Popper: (colour) =>
    skirt(806, 150, 150, 30, ['#ffffff', '#e7ecef', colour.back], { count: 26, collar: 7, width: 5, droop: 0.05 }) +
    hard(body(120, 800, 140, 92, 'popper'), {
      trebles: '360,226 800,146,-40',
      size: 98,
      tie: [96, 136, 11],
    })(colour) +
    // The hollow mouth that spits water.
    `<ellipse cx="124" cy="130" rx="17" ry="72" fill="#8f1d14" stroke="#f4d9cf" stroke-opacity=".6" stroke-width="3"/>
    <ellipse cx="119" cy="130" rx="11" ry="60" fill="#4d0d08"/>`,
  PloppingTopwater: (colour) => {
    const tail = 'M0 -70C70 -96 150 -104 186 -84C196 -40 140 -16 150 14C160 60 130 118 60 122C20 110 0 80 0 70Z';
    // The shaft starts inside the end of the body at 700, and the turning tail, drawn after it,
    // covers much of it.
    return (
      hard(body(60, 700, 210, 110, 'cigar'), {
        trebles: '260,314 560,306',
        size: 124,
        tie: [56, 218, 12],
      })(colour) +
      wire('M690 214H930', 8) +
      turned(
        742,
        214,
        0,
        area(tail, shade(colour.side, 0.12)) +
          line(tail, colour.edge, 3) +
          line('M24 -56Q90 -78 156 -74M30 66Q70 86 100 70', '#fff', 8, 'opacity=".4"'),
      )
    );
  },
  // Both shafts reach into the body, which is drawn over their inner ends; the propellers sit just
  // outside it.
  SpyBait: (colour) =>
    wire('M96 142H170M830 142H900') +
    hard(body(150, 840, 140, 66, 'minnow'), {
      trebles: '400,198 690,192',
      size: 100,
      tie: [84, 142, 11],
    })(colour) +
    propeller(132, 142) +
    propeller(872, 142),
  GlideBait: (colour) => {
    const shape = body(70, 830, 210, 132, 'shad');
    const fin = 'M800 196C850 150 890 112 940 96C926 160 928 258 946 326C884 306 846 262 800 224Z';
    // The same fish is painted twice, each time cut to one side of the joint, so colours and
    // scales run on across it. The cuts at 474 and 484 leave a gap of 10, in which the two wires
    // from 462 to 498 show. The rear half has no eye, since the cut would not remove it.
    return (
      treble(330, 334, 140) +
      treble(640, 290, 126) +
      wire('M462 150H498M462 270H498', 9) +
      area(fin, colour.side, 'opacity=".88"') +
      line('M826 200L916 132M830 210L910 206M826 220L914 290', colour.edge, 4, 'opacity=".55"') +
      line(fin, colour.edge, 3) +
      // Two halves with a joint.
      fish(shape, colour, { only: 'M0 0H474V600H0Z' }) +
      fish(shape, colour, { only: 'M484 0H1000V600H484Z', hasEye: false }) +
      line('M474 92V324M484 94V322', colour.edge, 4) +
      ring(64, 218, 13)
    );
  },

  // Wire and metal
  Spinnerbait: (colour) =>
    wire('M88 470C60 452 62 420 92 412L560 92L602 84M88 470L330 640', 11) +
    ring(78, 440, 20) +
    turned(420, 196, 24, plate(teardrop(190, 82), 'gold')) +
    ring(412, 196, 12) +
    ring(612, 84, 16) +
    turned(626, 88, 15, plate(leaf(350, 84))) +
    hook(420, 690, 330, 120, 12, 13) +
    skirt(440, 706, 430, 150, colour.strands, { count: 78, droop: 0.22, collar: 36, width: 8 }) +
    leadHead('M300 640C310 590 390 590 440 650L432 750C370 742 296 700 300 640Z', colour, 366, 668, 66, [362, 652]),
  // Two plates that share the edge at y = 96 form the blade around the upper wire. The beads at
  // its ends are drawn later and cover the joints.
  Buzzbait: (colour) =>
    wire('M76 330C52 312 56 284 84 276L470 92H900V108M76 330L250 404', 10) +
    ring(68, 304, 17) +
    plate('M652 96C660 56 676 14 714 -22C742 -34 812 -30 836 -14C822 16 828 60 842 96Z') +
    plate('M652 96C640 130 664 190 706 214C742 226 800 216 822 198C812 170 826 130 842 96Z') +
    line('M714 -22C728 -2 806 0 836 -14M706 214C728 196 796 190 822 198', '#fff', 6, 'opacity=".8"') +
    dot(640, 94, 13, '#e04433') +
    dot(856, 94, 12, '#c9d1d8') +
    hook(330, 424, 300, 96, 8, 12) +
    skirt(348, 430, 420, 104, colour.strands, { count: 66, droop: 0.16, collar: 28, width: 7.5 }) +
    leadHead('M228 396C244 356 318 362 352 396L344 464C300 468 226 446 228 396Z', colour, 290, 414, 70, [282, 404]),
  // Takes no colour: the spoon is silver whatever the key says.
  FlutterSpoon: () =>
    treble(880, 150, 128, -62) +
    plate('M70 150C170 60 420 34 640 70C780 94 860 130 880 150C860 176 760 232 600 246C380 262 170 236 70 150Z') +
    line('M150 150C300 84 540 76 760 134', '#fff', 9, 'opacity=".6"') +
    ring(66, 150, 14) +
    ring(884, 150, 12),
  // Plain metal for the Chrome object itself, which is also what a key without a colour gets; with
  // other colours it is a painted body without gill or scales.
  JiggingSpoon: (colour) =>
    treble(850, 146, 116, -60) +
    (colour === Chrome
      ? plate('M80 146L150 92L760 76L850 132V160L760 216L150 200Z') +
        line('M150 92L190 146L150 200M190 146H800', '#fff', 5, 'opacity=".6"')
      : fish(body(80, 850, 146, 66, 'cigar'), colour, { hasGill: false, hasScales: false })) +
    ring(74, 146, 14) +
    ring(856, 146, 12),
  // Also without a colour. The lead lies over the lower part of the plate and follows its edge;
  // the three holes step down by 14 to follow the slope of the back.
  BladeBait: () =>
    treble(330, 480, 140) +
    treble(850, 344, 130, -40) +
    plate('M70 330C140 170 330 110 520 150C700 190 800 290 880 330C800 350 720 430 560 470C360 520 130 470 70 330Z') +
    // The lead along the belly.
    leadHead('M74 342C150 372 330 392 470 400C540 408 556 440 520 474C380 520 140 480 74 342Z', Chrome, 260, 430, 90) +
    line('M640 262L800 326M620 310L780 338', '#59636f', 5, 'opacity=".5"') +
    eyeball(186, 286, 26) +
    [440, 500, 560].map((x, index) => dot(x, 172 + index * 14, 10, '#2a3038')).join('') +
    ring(440, 150, 15),
  // A hook at either end: the negative shank and gap send the front one to the left with its point
  // down, while the rear one points up.
  IceFishingJig: (colour) =>
    treble(470, 196, 92) +
    hook(180, 138, -60, -66, 0, 9) +
    hook(740, 146, 70, 60, 0, 9) +
    area('M740 134C790 84 850 62 900 66C866 104 866 176 900 216C842 212 790 180 740 156Z', '#d6454a') +
    line('M770 136L868 84M772 146H862M770 156L868 200', '#8f1d22', 4) +
    fish(body(130, 770, 140, 66, 'minnow'), colour) +
    ring(440, 70, 13),
  // Five arms from one hub, whose lead head is drawn last to cover their starts. The fish stay
  // pearl in any colour.
  UmbrellaRig: () =>
    pointsOf('330,60 420,190 470,326 420,462 330,592')
      .map(([x, y]) => {
        // The control point has 0.6 of the way across but 0.9 of the way up or down, so arms
        // spread quickly and then level out.
        const arm = wire(`M120 326Q${x * 0.6} ${326 + (y - 326) * 0.9} ${x} ${y}`) + ring(x + 4, y, 9);
        // The small fish has its middle line at y = 60, so taking 60 off puts its nose level with
        // the end of the arm. These two numbers must change together.
        return arm + turned(x + 14, y - 60, 0, swimbait(body(0, 330, 60, 40, 'shad'), 78)(Pearl));
      })
      .join('') +
    leadHead('M44 326C60 290 120 290 150 308V344C120 362 60 362 44 326Z', Pearl, 96, 322, 48, [88, 320]) +
    ring(34, 326, 12),

  // Jigs
  FootballJig: jig({
    x: 250,
    y: 330,
    radius: 116,
    head: 'football',
    length: 640,
    spread: 190,
    strands: 92,
    droop: 0.34,
    guard: -34,
  }),
  FlippingJig: jig({
    x: 190,
    y: 262,
    radius: 96,
    head: 'arky',
    length: 680,
    spread: 140,
    strands: 80,
    droop: 0.24,
    guard: -38,
  }),
  FinesseJig: jig({
    x: 250,
    y: 300,
    radius: 74,
    head: 'ball',
    length: 560,
    spread: 170,
    strands: 74,
    droop: 0.3,
    guard: -30,
  }),
  SwimJig: jig({
    x: 210,
    y: 300,
    radius: 100,
    head: 'bullet',
    length: 680,
    spread: 150,
    strands: 84,
    droop: 0.16,
    guard: -28,
  }),
  BladedJig: jig({
    x: 300,
    y: 270,
    radius: 84,
    head: 'bullet',
    length: 600,
    spread: 124,
    strands: 78,
    droop: 0.18,
    blade: true,
  }),
  HairJig: jig({
    x: 180,
    y: 300,
    radius: 84,
    head: 'ball',
    length: 760,
    spread: 70,
    strands: 110,
    droop: 0.1,
    trailer: false,
  }),

  // Worms and other soft plastic
  StickWorm: (colour) => softBody('50,150 260,128 520,132 760,156 950,146', 'stick', 42, colour, { flakes: 1.6 }),
  // A factor of 0 leaves the flakes out even for colours that have some.
  FloatingWorm: (colour) => softBody('50,170 250,120 470,140 690,180 950,110', 'taper', 34, colour, { flakes: 0 }),
  TenInchPlusWorm: curlyWorm,
  SevenInchWorm: curlyWorm,
  // The hook goes through the middle of the worm at 500, so band and hook are drawn over it and
  // both ends hang down.
  WackyRiggedWorm: (colour) =>
    softBody('70,240 230,130 500,90 770,130 930,240', 'stick', 38, colour, { flakes: 1.6 }) +
    `<rect x="482" y="48" width="36" height="84" rx="14" fill="none" stroke="#e04433" stroke-width="9"/>` +
    turned(500, 44, 0, wire('M0 -22V44C0 108 -84 108 -84 44L-70 58', 9) + ring(0, -30, 11)),
  // Here the hook comes before the worm, which hides part of its shank. The band is turned about
  // (420, 126), a point on the line of the worm; if that line moves, the band has to follow.
  NekoRig: (colour) =>
    turned(420, 116, 0, wire('M0 -40V20C0 76 70 76 70 26L58 38', 8) + ring(0, -46, 10)) +
    softBody('70,226 240,190 420,126 640,90 930,120', 'stick', 36, colour, { flakes: 1.5 }) +
    `<rect x="402" y="84" width="30" height="82" rx="12" transform="rotate(-18 420 126)" fill="none" stroke="#525c69"
      stroke-width="8"/>` +
    leadHead('M44 236C50 210 78 198 96 200L108 240C88 258 52 262 44 236Z', Chrome, 76, 230, 30),
  // The worm covers the shank, and the head then covers the front of both.
  NedRig: (colour) =>
    hook(140, 168, 230, 84, -6) +
    softBody('170,196 380,198 600,190 830,160', 'stick', 58, colour, { flakes: 1.5 }) +
    // Flat in front, like a mushroom.
    leadHead('M76 196C76 120 130 108 196 116V276C130 284 76 272 76 196Z', colour, 140, 190, 72) +
    ring(128, 104, 13),
  // Outline and light take the same three numbers, so the shine fits the ball.
  ShakyHead: (colour) =>
    hook(120, 196, 170, 76, -8, 8) +
    softBody('150,214 340,206 560,170 760,90 940,66', 'taper', 34, colour, { flakes: 1.4 }) +
    leadHead(ball(112, 206, 46), colour, 112, 206, 46) +
    ring(104, 158, 11),
  // The line runs behind the worm down to the weight, which hangs below the hook and is black in
  // any colour.
  DropShot: (colour) =>
    fishingLine('M330 0V640') +
    softBody('352,244 490,226 650,250 800,236 930,262', 'taper', 42, colour, { flakes: 1.2 }) +
    wire('M330 176H372C470 176 470 300 384 290L366 268L384 264', 9) +
    ring(330, 176, 11) +
    ring(330, 628, 10) +
    leadHead('M302 650C306 634 354 634 358 650L366 716C352 738 308 738 294 716Z', Black, 330, 690, 34),
  // Laid out along the line from left to right: weight, bead, swivel and, after a slack leader,
  // the hook with its worm. The line is drawn first so that the rest is threaded on it.
  CarolinaRig: (colour) =>
    fishingLine('M0 110H300Q460 96 600 122') +
    leadHead('M70 110C88 66 190 60 232 84V136C190 160 88 154 70 110Z', Black, 150, 104, 60) +
    dot(258, 110, 22, '#c0311f') +
    dot(251, 102, 6, '#fff', 'opacity=".7"') +
    wire('M282 110H326', 9) +
    ring(288, 110, 13) +
    ring(322, 110, 13) +
    hook(590, 122, 130, 66, 6, 8) +
    softBody('584,142 690,132 830,168 990,128', 'taper', 34, colour, { flakes: 0.9 }),
  // With 14 rings the body gets 13 grooves over its whole length.
  SwingHead: (colour) =>
    claws(600, 206, colour) +
    softBody('250,206 420,200 620,206', 'body', 50, colour, { rings: 14, flakes: 1.4 }) +
    hook(230, 180, 200, 84, -4) +
    ring(214, 200, 18) +
    leadHead(ball(120, 210, 74), colour, 120, 210, 74) +
    ring(70, 142, 13),
  CreatureBait: (colour) => {
    // Each arm starts within the width of the body, which is drawn later and hides the roots.
    const arms = [
      '360,170 440,96 520,60 600,72',
      '360,226 440,300 520,336 600,320',
      '500,170 570,116 640,100 700,116',
      '500,226 570,282 640,296 700,280',
    ];
    return (
      arms.map((arm) => softBody(arm, 'taper', 17, colour, { flakes: 0.25 })).join('') +
      claws(640, 198, colour, 1.12) +
      softBody('110,198 300,196 500,200 680,198', 'body', 48, colour, { rings: 18, flakes: 1.8 }) +
      leadHead('M30 198C60 158 118 156 134 166V230C118 240 60 238 30 198Z', Black, 90, 190, 40)
    );
  },
  // The body comes after the strands and is still 0.92 of its radius wide at its end, 59 to each
  // side. That covers the collar band, which reaches 55, so the strands seem to come out of the
  // tube.
  Tube: (colour) =>
    skirt(610, 232, 340, 96, [colour.side, shade(colour.side, 0.2), colour.back], {
      count: 46,
      collar: 52,
      width: 9,
      droop: 0.02,
    }) +
    // The shank runs inside the body.
    hook(190, 204, 300, 104, 1, 10) +
    ring(76, 224, 14) +
    softBody('80,226 240,222 440,228 640,232', 'tube', 64, colour, { flakes: 2.6 }),
  // Wider and with fewer, thicker strands. The radius of 84 leaves 77 at the end, enough to hide a
  // collar band of 73; raising the collar alone would let it show.
  FlippingTube: (colour) =>
    skirt(630, 232, 320, 130, [colour.side, shade(colour.side, 0.2), colour.back], {
      count: 40,
      collar: 70,
      width: 13,
      droop: 0.02,
    }) +
    hook(190, 200, 310, 126, 1, 12) +
    ring(76, 224, 16) +
    softBody('80,226 240,222 440,228 660,232', 'tube', 84, colour, { flakes: 3 }),

  // Soft fish
  SoftJerkbait: (colour) =>
    hook(110, 132, 300, 70, 3, 8) +
    fish(body(60, 800, 150, 54, 'minnow'), colour, { isSoft: true, hasGill: false, hasScales: false, gloss: 0.5 }) +
    [
      'M780 146C850 130 900 92 960 70C930 120 880 150 790 160Z',
      'M780 150C850 166 900 206 960 232C930 176 880 150 790 144Z',
    ]
      .map((fork) => area(fork, colour.side) + line(fork, colour.edge, 2.4))
      .join(''),
  // Wrapped in a function of its own just to lay a ring over the finished fish.
  FinesseSwimbait: (colour) => swimbait(body(120, 770, 194, 82, 'shad'), 150)(colour) + ring(150, 118, 12),
  HollowBodySwimbait: (colour) => swimbait(body(60, 770, 206, 104, 'shad'), 176)(colour) + ring(56, 206, 12),
  BigPaddleTailSwimbait: swimbait(body(50, 740, 196, 112, 'shad'), 214),
  StraightTailSwimbait: swimbait(body(80, 740, 172, 74, 'shad'), 200, 'straight'),
  // The lead head is drawn over the nose and also covers the eye that the fish has there, near
  // (142, 156), so that only the eye of the head is seen.
  JigHeadMinnow: (colour) =>
    swimbait(body(90, 700, 170, 58, 'minnow'), 240, 'straight')(colour) +
    leadHead('M66 170C72 118 150 108 196 122V216C150 230 74 222 66 170Z', colour, 130, 164, 62, [124, 158]) +
    ring(150, 110, 12),

  // Frogs
  TopwaterFrog: (colour) => {
    // With the three strands of Black, about one leg strand in four turns out green.
    const legs = [...colour.strands, '#8fc23d'];
    // The legs come first so that the body hides their collars. The belly is replaced in a copy,
    // which leaves the shared colour as it was.
    return (
      skirt(640, 190, 320, 40, legs, { collar: 18, count: 26, width: 8, droop: 0.32 }) +
      skirt(650, 220, 290, 44, legs, { collar: 18, count: 26, width: 8, droop: 0.42 }) +
      wire('M420 110C520 60 640 70 690 120C712 150 690 170 670 160', 11) +
      frogBody({ ...colour, belly: '#c9b23c' }) +
      ring(66, 214, 13)
    );
  },
  SwimmingFrog: (ownColour) => {
    // Paler below than above, as frogs are: a black one would vanish on a dark screen.
    const [side, belly] = [shade(ownColour.side, 0.3), shade(ownColour.belly, 0.85)];
    // A copy, so the shared entry stays unchanged; back and edge are kept.
    const colour = { ...ownColour, side, belly };
    // Kicking: each leg goes out to the knee and back to the foot.
    const leg = (hip: string, knee: string, foot: readonly [x: number, y: number], degrees: number) =>
      turned(foot[0] - 8, foot[1], degrees, webbedFoot(colour)) +
      softBody(`${hip} ${knee} ${foot.join()}`, 'leg', 44, colour, { flakes: 0 });
    // One leg lies behind the body and the other before it. The disc at (206, 160) is a mound
    // under the eye: the body, moved down by 40, covers its lower part and puts the eye at (206,
    // 166).
    return (
      leg('560,206', '730,150', [850, 214], 14) +
      dot(206, 160, 43, colour.side, `stroke="${colour.edge}" stroke-width="2.4"`) +
      turned(0, 40, 0, frogBody(colour)) +
      leg('620,244', '716,352', [840, 312], -16)
    );
  },
};

/**
 * Typed as a plain record so that text cut from a key can be looked up; a name that is missing
 * gives undefined.
 */
const colours: Record<string, BaitColour> = baitColours;
/** Styles that come in one colour only. */
const onlyColours: Record<string, BaitColour> = { PloppingTopwater: Black, TopwaterFrog: Black };

/** Drawn with a wide margin, then cut out and fitted into the frame: a lure may reach past its 1000 pixels. */
export async function lure(key: string, width: number, height: number, padding = 0) {
  // For example, `baitSwimJigBlackAndBlue` becomes the style SwimJig and the colour BlackAndBlue.
  const name = key.replace(/^bait/, '');
  // The first style that fits wins. A new name that begins with the whole of another style's name
  // would have to stand before it in the table.
  const style = Object.keys(styles).find((start) => name.startsWith(start)) ?? '';
  // What remains after the style must be a colour name exactly. Otherwise the style's single
  // colour applies, and then Chrome, without an error; only an unknown style throws.
  const colour = colours[name.slice(style.length)] ?? onlyColours[style] ?? Chrome;
  const drawing = styles[style]?.(colour);
  if (!drawing) throw new Error(`No lure for "${key}"`);

  // Moved by 300 on a ground of 1600, so parts from -300 to 1300 in either direction survive;
  // anything beyond is lost before the trim.
  const wide = sharp(svg(1600, 1600, turned(300, 300, 0, drawing)));
  // Cuts the empty margin, so the fit goes by the visible lure and not by its nominal 1000. The
  // picture is only passed on, hence the light compression.
  const cut = await wide.trim({ threshold: 0 }).png({ compressionLevel: 1 }).toBuffer();
  const background = '#0000';
  // Fits the lure without distortion and then adds the padding, so the result has the size asked
  // for: 340 by 200 with a padding of 24 is fitted into 292 by 152. Twice the padding must stay
  // below both sides.
  return sharp(cut)
    .resize(width - 2 * padding, height - 2 * padding, { fit: 'contain', background })
    .extend({ top: padding, bottom: padding, left: padding, right: padding, background });
}

/**
 * Keeps 24 pixels free on each side.
 */
export const bait: Drawing = async (key, width, height) => png(await lure(key, width, height, 24));

/** Stands for a bait that has no picture: the shadow of a lure. */
export const baitMissing: Drawing = (_, width, height) => {
  const grey = '#8b97a3';
  const shadow = fishOutline(body(60, 840, 150, 140, 'crank'));
  const tail = 'M800 150C850 110 890 70 950 50C930 120 930 190 950 260C890 240 850 200 800 160Z';
  // Body and tail are filled as one path, so the translucent grey is not laid on twice where they
  // overlap. The dotted outlines are separate and show both shapes.
  return place(
    0,
    height / 2 - 150,
    width / 1000,
    area(`${shadow}${tail}`, grey, 'opacity=".3"') +
      line(shadow, grey, 10, 'stroke-dasharray="2 26"') +
      line(tail, grey, 10, 'stroke-dasharray="2 26"') +
      dot(150, 118, 22, grey),
  );
};

export const baitPattern: Drawing = (key, width, height) => {
  const colour = colours[key.replace('baitPattern', '')];
  // Unlike a lure, a swatch has no colour to fall back on, so an unknown name stops here.
  if (!colour) throw new Error(`No colour for "${key}"`);
  const { back, side, light, flakes = [] } = colour;
  // Seeded from the key, so the specks of one colour do not lie like those of another.
  const next = sequence(hash(key));
  const specks = Array.from({ length: 220 }, () => {
    // Without flakes the index is 0 in an empty list, and the specks take the tone of the back.
    const flake = flakes[Math.floor(next() * flakes.length)] ?? back;
    return dot(next() * width, next() * height, 1.5 + next() * 2.2, flake, `opacity="${0.6 + next() * 0.4}"`);
  });
  // Light at one end, clear at 0.45 and dark at the other; it is laid over the specks, so they
  // seem to lie inside the plastic.
  const sheen = [
    [0, light, 0.35],
    [0.45, light, 0],
    [1, back, 0.7],
  ] as const;
  return `${gradient('sheen', sheen)}<rect width="${width}" height="${height}" fill="${side}"/>${specks.join('')}
    <rect width="${width}" height="${height}" fill="url(#sheen)"/>`;
};
