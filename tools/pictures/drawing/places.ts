/*
 * Describes lakes, rivers and canals as functions of a point and hands the one that matches a key
 * to the aerial renderer. Points are measured in picture heights, so x runs from 0 to 4/3 and y
 * from 0 to 1, while overlays are SVG in pixels of a 960 × 720 picture. Heights are positive on
 * land and negative in water; an area is positive inside the marked part. Most scenes grow from
 * two shared shapes, the distance to a winding line and the distance from one bank, and are then
 * combined with minimum and maximum. Because bed, plants, marked areas and overlays read the same
 * shapes, a change to one of these moves them together, except for what is drawn at fixed pixels.
 */
import { aerial, type Cluster, type Field, forest, type Scenery, stones } from './aerial';
import { jpeg } from './encode';
import { noise, ramp, rough } from './noise';
import { type Drawing, match } from './svg';
import { distanceTo, softened, type Way } from './ways';

/** Land at the sides, water within `width` of the line. */
const channel = (distance: number, width: number, steep = 90) => (distance - width) * steep;

/** Woods with clearings, seen from far above. */
const woods = (size: number, share = 0): Cluster => ({
  size,
  colors: forest,
  tall: 0.5,
  // A higher share leaves fewer trees: the noise has to exceed -0.35 for a share of 0, but just
  // -0.55 for -0.2. The limit on feet keeps trees out of the water and off its edge.
  at: (x, y, feet) => feet > 1 && rough(x * 3, y * 3, 5) > share - 0.35,
});

/**
 * The first point is the mouth in the main lake and the last one the back. The halves of the creek
 * are told apart by the share along this line, so the order of the points matters.
 */
const creek = softened([
  [0.44, 0.66],
  [0.62, 0.52],
  [0.78, 0.55],
  [0.96, 0.4],
  [1.1, 0.36],
  [1.24, 0.2],
]);
const sideArm = softened([
  [0.9, 0.46],
  [0.98, 0.62],
  [1.1, 0.7],
]);
const upperArm = softened([
  [0.3, 0.3],
  [0.5, 0.2],
  [0.62, 0.06],
]);
const creekOf = (x: number, y: number) => {
  const { distance, along } = distanceTo(creek, x, y);
  // Depth has the opposite sign of a height: positive in the water. The creek narrows from 0.095
  // on either side at the mouth to 0.02 at the back, give or take 0.018. In the middle of the
  // mouth, with noise at 0, the depth is 0.095 * 90 = 8.55.
  return { along, depth: -channel(distance, 0.095 - 0.075 * along + 0.018 * noise(x * 12, y * 12, 2)) };
};
const mainLakeOf: Field = (x, y) =>
  channel(Math.abs(x - 0.24 - 0.09 * Math.sin(y * 4)), 0.2 + 0.05 * rough(x * 7, y * 7, 3));
const lakeArm: Field = (x, y) => {
  const ragged = 0.05 * rough(x * 7, y * 7, 3);
  const side = channel(distanceTo(sideArm, x, y).distance, 0.026 + ragged * 0.3);
  const upper = channel(distanceTo(upperArm, x, y).distance, 0.05 + ragged * 0.5);
  // The lowest height wins, so a point is water as soon as one of the waters covers it, and they
  // join without a seam.
  return Math.min(mainLakeOf(x, y), -creekOf(x, y).depth, side, upper);
};
export const lakeWithCreek: Scenery = { height: lakeArm, clusters: [woods(0.016)] };

/**
 * Begins and ends outside the picture, which is 1.33 wide, so that no end of the river shows.
 */
const river = softened([
  [-0.1, 0.62],
  [0.2, 0.7],
  [0.42, 0.5],
  [0.66, 0.3],
  [0.9, 0.42],
  [1.1, 0.58],
  [1.45, 0.46],
]);
const slough = softened([
  [0.84, 0.4],
  [0.78, 0.56],
  [0.62, 0.7],
  [0.7, 0.84],
  [0.92, 0.82],
  [1.04, 0.86],
]);
const riverOf: Field = (x, y) =>
  channel(distanceTo(river, x + 0.02 * noise(x * 5, y * 5, 4), y).distance, 0.085 + 0.01 * noise(x * 9, y * 9, 1));
const sloughOf: Field = (x, y) => {
  const { distance, along } = distanceTo(slough, x, y);
  // A narrow neck at the river, 0.018 on either side, opens to 0.068 from 0.55 of the way on.
  return channel(distance, 0.018 + 0.05 * ramp(0.2, 0.55, along) + 0.018 * noise(x * 14, y * 14, 1), 60);
};
const riverWithSlough: Scenery = {
  height: (x, y) => Math.min(riverOf(x, y), sloughOf(x, y)),
  weeds: (x, y) => (riverOf(x, y) > 0 ? 0.45 * ramp(0.1, 0.5, noise(x * 14, y * 14, 8)) : 0),
  clusters: [woods(0.018)],
};

/** How far a place lies from the bank, and the flat before it, with deep water beyond. */
const fromBank: Field = (x, y) => y - 0.24 - 0.04 * Math.sin(x * 4 + 1) - 0.02 * rough(x * 7, y * 7, 6);
/**
 * Shared by the bed and the marked strips, so that the strips follow when the drop-off is moved.
 */
const flatEdge = 0.37;
const flatBed: Scenery = {
  height: (x, y) => {
    const distance = fromBank(x, y);
    const edge = flatEdge + 0.025 * noise(x * 6, y * 6, 2);
    // The bank rises by 30 for each unit. The flat starts at 1.2 deep and sinks slowly: at 0.1
    // from the bank it is 1.7 deep. Around the edge the ramp adds 34, so with the edge at 0.37 a
    // distance of 0.5 is 37.7 deep.
    return distance < 0 ? -distance * 30 : -1.2 - distance * 5 - 34 * ramp(edge - 0.03, edge + 0.09, distance);
  },
  clusters: [woods(0.035, -0.2)],
};
const strip =
  (from: number, to: number): Field =>
  (x, y) => {
    const distance = fromBank(x, y);
    // The smallest of the distances to the four sides, hence positive inside and negative outside.
    // For the strip from 0.07 to 0.17, a point 0.12 from the bank gives 0.05 and one at 0.2 gives
    // -0.03.
    return Math.min(distance - from, to - distance, x - 0.16, 1.17 - x);
  };

/** The ten parts of a lake: the same places with another part marked. */
const sections: Record<string, Scenery> = {
  FirstHalfOfTheCreek: {
    ...lakeWithCreek,
    // The creek's line starts within the main lake, so that water is left out here.
    area: (x, y) => (mainLakeOf(x, y) > 0 && creekOf(x, y).along < 0.5 ? creekOf(x, y).depth : -1),
  },
  BackHalfOfTheCreek: { ...lakeWithCreek, area: (x, y) => (creekOf(x, y).along > 0.5 ? creekOf(x, y).depth : -1) },
  MainLake: { ...lakeWithCreek, area: (x, y) => -mainLakeOf(x, y) },
  MainRiver: { ...riverWithSlough, area: (x, y) => -riverOf(x, y) },
  Backwater: { ...riverWithSlough, area: (x, y) => (riverOf(x, y) > 0.4 ? -sloughOf(x, y) : -1) },
  InsideEdgeOfTheFlat: { ...flatBed, area: strip(0.07, 0.17) },
  OutsideEdgeOfTheFlat: { ...flatBed, area: strip(flatEdge - 0.05, flatEdge + 0.06) },
  OffOfTheFlat: { ...flatBed, area: strip(flatEdge + 0.09, flatEdge + 0.24) },
  OnTheFlat: { ...flatBed, area: strip(0.1, flatEdge - 0.04) },
  Bank: { ...flatBed, area: strip(0.002, 0.07) },
};

// What people built is drawn in pixels, for pictures 720 high.
const roofs = '#8d5b48 #7b7f86 #a3937b #5f6a74 #b5a48f'.split(' ');
const house = (x: number, y: number, size = 1) => {
  // The position picks the roof, so a house keeps its colour from run to run: at (250, 160) the
  // sum is 37.01, and 37 % 5 takes the third colour. Positions must not make the sum negative, or
  // no colour is found.
  const roof = roofs[Math.floor(x / 13 + y / 9) % roofs.length];
  return `<g transform="translate(${x} ${y}) scale(${size})"><path d="M12 14h74v52h-74Z" fill="#0a1410" opacity=".4"/>
    <path d="M0 0h76v54H0Z" fill="${roof}"/><path d="M0 27h76v27H0Z" opacity=".28"/><path d="M0 27h76" stroke="#fff" opacity=".35" stroke-width="2"/></g>`;
};
/** From the shore into the water: downwards, or upwards with a negative length. */
const pier = (x: number, y: number, length: number) =>
  `<path d="M${x + 7} ${y}v${length}m-22 0h34" stroke="#06161a" stroke-width="11" opacity=".45" fill="none"/>
  <path d="M${x} ${y}v${length}m-19 0h38" stroke="#c6b594" stroke-width="11" fill="none"/>`;
/**
 * At angle 0 the bow points to the right with the wake behind it. Positive angles turn clockwise,
 * so -90 heads up the picture.
 */
const boat = (x: number, y: number, angle: number) =>
  `<g transform="translate(${x} ${y}) rotate(${angle})"><path d="M-4 -4Q-60 -12 -130 -46Q-80 -4 -130 46Q-60 12 -4 4Z" fill="#fff" opacity=".35"/>
    <path d="M26 0Q12 -10 -16 -9V9Q12 10 26 0Z" fill="#f4f6f7" stroke="#22343c" stroke-width="2"/><path d="M-8 -5H6V5H-8Z" fill="#b3262a"/></g>`;
const road = (path: string, width = 34) =>
  `<path d="${path}" fill="none" stroke="#80827f" stroke-width="${width}"/>
  <path d="${path}" fill="none" stroke="#f3e3a5" stroke-width="2.5" stroke-dasharray="18 14"/>`;

const naturalBank: Field = (x, y) => -fromBank(x, y) * (fromBank(x, y) < 0 ? 30 : 34);
const nearBank = (
  size: number,
  colors: Cluster['colors'],
  from: number,
  to: number,
  more?: Partial<Cluster>,
): Cluster => ({
  size,
  colors,
  // The noise moves both limits by up to 0.03, for a ragged edge. A negative `from` reaches onto
  // the land.
  at: (x, y) => {
    const distance = fromBank(x, y) + 0.03 * noise(x * 9, y * 9, 5);
    return distance > from && distance < to;
  },
  ...more,
});
const trees = woods(0.05, -0.3);
const bankWoods: Cluster = { ...trees, at: (x, y) => fromBank(x, y) < -0.1 };

const canalTown: Cluster = {
  size: 0.05,
  colors: forest,
  tall: 0.4,
  at: (x, y, feet) => feet > 2 && noise(x * 40, y * 40, 5) > 0.45,
};

/** The line at a distance from the bank, in pixels. */
function alongBank(distance: number) {
  const points = Array.from({ length: 28 }, (_, index) => {
    const x = 0.1 + index * 0.042;
    let y = distance;
    // Solves fromBank(x, y) = distance by steps. The wanted y appears on both sides because the
    // bank's roughness depends on it too, but weakly, so the error shrinks with each round.
    for (let round = 0; round < 4; round++) y += distance - fromBank(x, y);
    return `${Math.round(x * 720)} ${Math.round(y * 720)}`;
  });
  return `<path d="M${points.join('L')}" fill="none" stroke="#ff9f0a" stroke-width="9" stroke-dasharray="26 17" stroke-linecap="round"/>`;
}
const grassBed = (line: number): Scenery => ({
  height: (x, y) => -fromBank(x, y) * (fromBank(x, y) < 0 ? 30 : 24),
  weeds: (x, y) => {
    const distance = fromBank(x, y) + 0.035 * noise(x * 11, y * 11, 7);
    // The second ramp runs backwards and falls. The grass begins at 0.15, is full from 0.18 to 0.4
    // and ends at 0.44, which puts the lines at 0.145 and 0.435 on its two edges.
    return ramp(0.15, 0.18, distance) * ramp(0.44, 0.4, distance);
  },
  clusters: [bankWoods],
  overlay: alongBank(line),
});
/** The same place from elsewhere: `place` tells which point of it shows at a point of the picture. */
const seen = (place: (x: number, y: number) => [number, number], scenery: Scenery): Scenery => ({
  // Only the functions are moved. Cluster sizes stay in units of the picture, and an overlay is
  // not carried over, so a caller that needs one has to turn it itself.
  height: (x, y) => scenery.height(...place(x, y)),
  weeds: scenery.weeds && ((x, y) => scenery.weeds!(...place(x, y))),
  clusters: scenery.clusters?.map((cluster) => ({ ...cluster, at: (x, y, feet) => cluster.at(...place(x, y), feet) })),
});
/**
 * Half a turn around the middle: the upper left corner shows the point (4/3, 1). The overlay turns
 * around (480, 360), the same middle in pixels.
 */
const fromOtherShore = (scenery: Scenery): Scenery => ({
  ...seen((x, y) => [4 / 3 - x, 1 - y], scenery),
  overlay: `<g transform="rotate(180 480 360)">${scenery.overlay ?? ''}</g>`,
});
/**
 * Enlarges by 1.6: the picture shows x from 0.2 to 1.03 and y from 0 to 0.625. The limits of the
 * clusters are points of the place, not of the picture.
 */
const closeUp = (...clusters: Cluster[]) =>
  seen((x, y) => [x / 1.6 + 0.2, y / 1.6], { height: naturalBank, clusters: [...clusters, bankWoods] });

const causeway: Field = (x, y) => Math.abs(y - 0.5 - 0.16 * (x - 0.66) - 0.03 * Math.sin(x * 4));
/**
 * Starts on land, behind the bank, so that the rocks join the shore.
 */
const jetty = softened([
  [0.5, 0.1],
  [0.55, 0.45],
  [0.66, 0.6],
  [1.02, 0.66],
]);
const inlet = [
  softened([
    [0.42, 0.1],
    [0.44, 0.5],
    [0.56, 0.74],
  ]),
  softened([
    [0.84, 0.1],
    [0.86, 0.5],
    [0.78, 0.66],
  ]),
];
const breakwater = (...lines: Way[]): Scenery => {
  const distance: Field = (x, y) => Math.min(...lines.map((line) => distanceTo(line, x, y).distance));
  return {
    // The higher of bank and rocks wins, which joins land as the minimum joins water. The crest is
    // 4 high and meets the water 4 / 130 = 0.031 from the line. Stones reach to 0.04, a little
    // below the surface.
    height: (x, y) => Math.max(naturalBank(x, y), 4 - distance(x, y) * 130),
    clusters: [
      {
        size: 0.026,
        colors: stones,
        tall: 0.5,
        sunken: true,
        at: (x, y) => fromBank(x, y) > -0.03 && distance(x, y) < 0.04,
      },
      bankWoods,
    ],
  };
};

const lilyPads: Scenery = {
  height: naturalBank,
  clusters: [
    {
      size: 0.11,
      radius: 0.14,
      colors: '#faf6f0 #f6d6e2',
      tall: 0.02,
      // Narrower than the pads' band of 0.05 to 0.48, even where noise takes 0.03 from it, so that
      // the flowers stay among the pads.
      at: (x, y) => fromBank(x, y) > 0.08 && fromBank(x, y) < 0.42,
    },
    nearBank(0.034, '#5c843e #70964a #4e7438 #84a054', 0.05, 0.48, { round: 0.25, radius: 0.72, tall: 0.08 }),
    bankWoods,
  ],
};

/** Structures and covers that show in pictures taken from above. */
const places: Record<string, Scenery> = {
  CanalOne: {
    // Water covers y from 0.38 to 0.62, which is 274 to 446 in pixels, where the piers start. The
    // second part is open water at the left, into which the canal leads.
    height: (x, y) => Math.min(channel(Math.abs(y - 0.5), 0.12, 60), (x - 0.13 - 0.02 * noise(1, y * 8, 3)) * 60),
    clusters: [canalTown],
    overlay:
      road('M190 60H960') +
      road('M190 664H960') +
      [250, 390, 530, 670, 810]
        .map((x) => house(x, 160) + pier(x + 40, 274, 44) + house(x - 30, 500) + pier(x + 6, 446, -44))
        .join('') +
      boat(640, 362, 180),
  },
  CanalTwo: {
    // The maximum cuts the side canals off at x = 0.22 and 1.2, and the minimum joins them to the
    // main one. They repeat every 0.36, or 259 pixels, the step between the rows of houses below.
    height: (x, y) =>
      Math.min(
        channel(Math.abs(x - 0.22), 0.09, 60),
        Math.max(channel(Math.abs(((y + 0.02) % 0.36) - 0.2), 0.055, 60), (0.22 - x) * 60, (x - 1.2) * 60),
      ),
    clusters: [canalTown],
    overlay:
      [0, 259, 518]
        .map((y) => [300, 420, 540, 660, 780].map((x) => house(x, y + 22, 0.72) + pier(x + 30, y + 90, 22)).join(''))
        .join('') + boat(158, 420, -90),
  },
  JettyOne: { ...breakwater(jetty), overlay: boat(760, 590, 8) },
  JettyTwo: { ...breakwater(...inlet), overlay: boat(478, 560, -84) },
  InsideGrassLineOne: grassBed(0.145),
  InsideGrassLineTwo: fromOtherShore(grassBed(0.145)),
  OutsideGrassLineOne: grassBed(0.435),
  OutsideGrassLineTwo: fromOtherShore(grassBed(0.435)),

  ChunkRockTwo: closeUp(nearBank(0.05, stones, -0.07, 0.12, { sunken: true, tall: 0.25 })),
  CyprusTreesThree: closeUp(nearBank(0.08, '#7d8e5c #8f9d68 #6d815a', 0.02, 0.36, { radius: 0.6, tall: 0.5 })),
  LilyPadsOne: lilyPads,
  LilyPadsTwo: fromOtherShore(lilyPads),
  PeaGravelTwo: closeUp(
    nearBank(0.005, '#c2b294 #b0a184 #cec0a2 #a2957c #baa284', -0.07, 0.2, { sunken: true, tall: 0.1, round: 0.6 }),
  ),
  ReedsTwo: closeUp(nearBank(0.015, '#969854 #808c48 #aca464 #6c7c40', -0.05, 0.14, { tall: 1.6 })),
  RipRapTwo: {
    // Land reaches 6 / 90 = 0.067 to either side of the line. The stones go from 0.035, beside the
    // road, to 0.095, under water. The road in the overlay follows the same line by hand, so both
    // have to be moved together.
    height: (x, y) => 6 - causeway(x, y) * 90,
    clusters: [
      { size: 0.024, colors: stones, sunken: true, at: (x, y) => causeway(x, y) > 0.035 && causeway(x, y) < 0.095 },
    ],
    overlay: road('M-20 276Q250 306 480 362T980 444', 40) + boat(300, 560, 14),
  },
  RockTransitionTwo: closeUp(
    { size: 0.07, colors: stones, sunken: true, at: (x, y) => x < 0.63 && Math.abs(fromBank(x, y) - 0.02) < 0.1 },
    {
      size: 0.013,
      colors: '#cebc96 #b8a482 #ded0b0',
      tall: 0.1,
      sunken: true,
      // Overlaps the large rocks from 0.61 to 0.63, so that the two kinds mix where they meet.
      at: (x, y) => x > 0.61 && Math.abs(fromBank(x, y) - 0.03) < 0.12,
    },
  ),
  SeaWallTwo: {
    // Drops from 4 to -0.3 at once, at pixel 331, where the overlay draws the wall.
    height: (_, y) => (y < 0.46 ? 4 : (0.45 - y) * 30),
    clusters: [{ ...canalTown, at: (x, y) => y < 0.4 && noise(x * 40, y * 40, 5) > 0.4 }],
    overlay:
      `<path d="M0 336H960" stroke="#06161a" stroke-width="16" opacity=".5"/><path d="M0 326H960" stroke="#d9d8d2" stroke-width="15"/>` +
      [90, 400, 720].map((x) => house(x, 130, 1.7)).join('') +
      [210, 530, 850].map((x) => pier(x, 334, 110)).join(''),
  },
};

export const placeFromAbove: Drawing = (key, width, height) =>
  jpeg(aerial(match({ ...places, ...sections }, key), width, height));
