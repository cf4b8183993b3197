/*
 * Turns a cover into an echo image. The key picks a shape and its places, which are drawn white as
 * SVG from above down or sideways; sharp renders and blurs that, and its red channel becomes an
 * echo strength per pixel. The pixel loop then adds grain, bottom and water column, and maps each
 * strength to a colour. One random sequence, seeded by the key, feeds all shapes in turn, so an
 * added or moved draw changes what is drawn after it. Coordinates are pixels of a 960 by 720
 * picture, as svg() sets no viewBox that would scale them.
 */
import sharp from 'sharp';
import { lerp } from '@/helpers/numbers';
import { jpeg } from './encode';
import { lattice, rough, sequence } from './noise';
import { along, canvas, rgbs } from './pixels';
import { type Drawing, hash, match, svg } from './svg';

type Random = () => number;
/** Stands on the point (0, 0), about 100 high. */
type Shape = (random: Random) => string;

/**
 * The share is the middle of its slice, so it never reaches 0 or 1: a count of 8 gives 0.0625,
 * 0.1875 and so on to 0.9375.
 */
const many = (count: number, draw: (share: number) => string) =>
  Array.from({ length: count }, (_, index) => draw((index + 0.5) / count)).join('');
/**
 * Names no stroke colour: it inherits the one that put() sets on the group, which lets the same
 * outline serve as echo and as shadow.
 */
const stick = (x: number, y: number, toX: number, toY: number, width: number) =>
  `<path d="M${x.toFixed(1)} ${y.toFixed(1)}L${toX.toFixed(1)} ${toY.toFixed(1)}" stroke-width="${width.toFixed(1)}"/>`;

const brush: Shape = (random) =>
  many(34, (share) => {
    const [x, lean, height] = [(share - 0.5) * 110, (random() - 0.5) * 120, 45 + random() * 60];
    // Sticks at the rim get about half the height of those in the middle, which rounds the pile.
    return stick(x, 0, x + lean, -height * (1 - Math.abs(share - 0.5)), 1.6 + random() * 3);
  });
const tree: Shape = (random) =>
  stick(0, 0, 3, -100, 8) +
  many(7, (share) => {
    // The share times 7 is the index plus a half, so even branches go to the right and odd ones to
    // the left.
    const [y, side] = [-30 - share * 66, (share * 7) % 2 < 1 ? 1 : -1];
    return stick(1, y, side * (14 + random() * 22), y - 8 - random() * 18, 2.6);
  });
/** With a broken top, and roots that spread a little. */
const stump: Shape = (random) => {
  const [left, middle, right] = [70 + random() * 26, 66 + random() * 26, 70 + random() * 26];
  return `<path d="M-30 0Q-14 -9 -12 -${left}L-2 -${middle}L4 -${left}L12 -${right}Q14 -9 31 0Z" fill="#fff"/>`;
};
/** Rough, with edges where it broke. */
const boulder: Shape = (random) => {
  // The angles run from 0 to half a turn with both ends included, so the first and last corner lie
  // at height 0 and the closing edge is the flat underside.
  const corners = Array.from({ length: 9 }, (_, index) => {
    const [angle, reach] = [(index / 8) * Math.PI, 0.82 + random() * 0.3];
    return `${(-Math.cos(angle) * 82 * reach).toFixed(0)} ${(-Math.sin(angle) * 84 * reach).toFixed(0)}`;
  });
  return `<path d="M${corners.join('L')}Z" fill="#fff" stroke="#fff" stroke-width="5" stroke-linejoin="round"/>`;
};
const grass: Shape = (random) =>
  many(26, (share) => {
    const x = (share - 0.5) * 90;
    return stick(x, 0, x + (random() - 0.5) * 26, -50 - random() * 55, 1.5 + random() * 2);
  });
const shells: Shape = (random) =>
  many(8, () => {
    const [x, y, width] = [(random() - 0.5) * 60, (random() - 0.5) * 60, 4 + random() * 5];
    return `<ellipse cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" rx="${width.toFixed(1)}" ry="4" fill="#fff"/>`;
  });
const school: Shape = (random) =>
  many(900, () => {
    // The square root spreads the fish evenly over the oval; without it they would crowd in its
    // middle.
    const [angle, reach] = [random() * 2 * Math.PI, Math.sqrt(random())];
    const [x, y] = [Math.cos(angle) * reach * 92, -98 + Math.sin(angle) * reach * 46];
    return stick(x, y, x + 3, y - 0.6, 1.4);
  });

/** Each cover with its places: x, y and size. From above down only x and size count. */
type Places = readonly (readonly [x: number, y: number, size: number])[];
/** Places all over an oval, the largest things in its middle. */
const spread = (count: number, halfWidth: number, halfHeight: number, size: number): Places =>
  Array.from({ length: count }, (_, index) => {
    // Takes lattice values instead of the random sequence, so these places are fixed once for all
    // keys.
    const [angle, reach] = [lattice(index, 1, 4) * 2 * Math.PI, Math.sqrt(lattice(index, 2, 4))];
    const [x, y] = [500 + Math.cos(angle) * reach * halfWidth, 350 + Math.sin(angle) * reach * halfHeight];
    // The factor falls from 1.25 in the middle to 0.65 at the rim: rocks of 0.42 go from 0.53 to
    // 0.27.
    return [x, y, size * (1.25 - reach * 0.6)];
  });
const covers: Record<string, { shape: Shape; places: Places }> = {
  Baitfish: { shape: school, places: [[480, 0, 3]] },
  Boulder: {
    shape: boulder,
    places: [
      [440, 340, 1.35],
      [660, 190, 0.6],
      [720, 540, 0.8],
      [270, 580, 0.5],
      [240, 170, 0.36],
      [850, 350, 0.32],
    ],
  },
  BrushPiles: {
    shape: brush,
    places: [
      [440, 350, 2.3],
      [740, 560, 1.1],
    ],
  },
  OffshoreGrass: { shape: grass, places: spread(44, 420, 330, 0.95) },
  RockPile: { shape: boulder, places: spread(52, 200, 190, 0.42) },
  ShellBed: { shape: shells, places: spread(190, 270, 220, 0.95) },
  StandingTimber: {
    shape: tree,
    places: [
      [220, 0, 2.7],
      [430, 0, 3.4],
      [610, 0, 2.3],
      [800, 0, 3],
    ],
  },
  Stumps: {
    shape: stump,
    places: [
      [230, 150, 0.9],
      [420, 250, 1.25],
      [700, 170, 0.8],
      [600, 400, 1.4],
      [270, 430, 1],
      [430, 590, 1.15],
      [780, 580, 0.85],
    ],
  },
};
/**
 * Keys that match are drawn from the side, the rest from above down. Covers whose places all have
 * y 0 must stay out of this pattern, or their things would lie at the top edge.
 */
const isSideView = /Boulder(One)|BrushPiles(Five|Six)|OffshoreGrass(Three|Four)|RockPile|ShellBed|Stumps(One|Three)/;

const put = (x: number, y: number, transform: string, stroke: string, content: string) =>
  `<g transform="translate(${x.toFixed(0)} ${y.toFixed(0)}) ${transform}" stroke="${stroke}" stroke-linecap="round">${content}</g>`;

const floor = 590;
/** Echoes of the water column under the boat: the cover stands on the bottom, and fish show as arches. */
function lookingDown(shape: Shape, places: Places, random: Random) {
  const standing = places.map(([x, , size]) => put(x, floor + 6, `scale(${size})`, '#fff', shape(random)));
  const arches = many(9, () => {
    const [x, y, reach] = [90 + random() * 780, 190 + random() * 330, 12 + random() * 14];
    return `<path d="M${x - reach} ${y + 8}Q${x} ${y - 10} ${x + reach} ${y + 8}" stroke="#fff" stroke-width="7" fill="none"/>`;
  });
  // A rectangle without a fill is black, which is the zero echo of open water.
  return `<rect width="960" height="720"/><g opacity=".86">${standing.join('')}</g>${arches}`;
}
/** The bottom beside the boat, from above. What stands up throws a shadow of its own shape away from the boat. */
function lookingAside(shape: Shape, places: Places, random: Random) {
  const parts = places.map(([x, y, size]) => {
    // Drawn once and used three times, so that the shadow fits its echo.
    const outline = shape(random);
    // The turn makes "up" point right, away from the boat. A thing 100 high reaches 45 to the
    // right and, by the negative factor, 20 to the left, while its shadow reaches 140.
    const echo = [0.45, -0.2].map((flat) => put(x, y, `rotate(90) scale(${size} ${size * flat})`, '#fff', outline));
    const shadow = put(x, y, `rotate(90) scale(${size} ${size * 1.4})`, '#000', outline.replaceAll('#fff', '#000'));
    return [shadow, echo.join('')];
  });
  // No shadow falls on what stands behind another.
  const [shadows, echoes] = [0, 1].map((layer) => parts.map((part) => part[layer]).join(''));
  return `<rect width="960" height="720" fill="#686868"/>${shadows}${echoes}`;
}

const echoColors = rgbs('#070a16 #2c1612 #7c3c12 #d07f22 #ffd274 #fffbe6');

/** A cover as the screen of a fish finder shows it. */
export const sonar: Drawing = async (key, width, height) => {
  const random = sequence(hash(key));
  const { shape, places } = match(covers, key);
  const isSide = isSideView.test(key);
  // Of two such places, the second one lies the other way round.
  const isOther = /Two|Four|Six/.test(key);
  // From -45 to 44, which moves the places sideways and changes sizes by up to about 11 percent.
  const shift = (hash(key) % 90) - 45;
  const moved = places.map(([x, y, size]) => [x + shift, isOther ? 720 - y : y, size * (1 + shift / 400)] as const);
  const drawn = (isSide ? lookingAside : lookingDown)(shape, moved, random);
  // One byte per pixel is left after the other channels are dropped, as the index y * width + x
  // below needs.
  const echoes = await sharp(svg(width, height, drawn))
    .blur(1.4)
    .extractChannel(0)
    .raw()
    .toBuffer();

  const { set, finish } = canvas(width, height);
  for (let y = 0; y < height; y++) {
    const columnEnd = 92 + 16 * rough(y / 130, 0, 5);
    for (let x = 0; x < width; x++) {
      const grain = lattice(Math.floor(x / 3), Math.floor(y / 3), 7);
      let echo = ((echoes[y * width + x] ?? 0) / 255) * (0.76 + 0.26 * grain);
      if (isSide) {
        const bottom = 1 + 0.28 * rough(x / 110, y / 70, 3);
        // The grey ground is 104 of 255, about 0.41, so the patches change it but leave the
        // brighter echoes of the cover alone.
        echo = echo < 0.5 ? echo * bottom : echo;
        // The water between the boat and the bottom gives no echo.
        if (x < columnEnd) echo = x < 14 ? 0.5 + 0.4 * grain : 0.05 * grain;
        else echo += 0.5 * Math.exp((columnEnd - x) / 9);
      } else {
        const ground = floor + 12 * rough(x / 160, 0, 9);
        // The bottom fades from 0.95 to 0.12 within 90 pixels; halfway it is about 0.54 before the
        // grain. The cover below this line keeps half its echo at most where the bottom is weaker.
        if (y > ground)
          echo = Math.max(echo * 0.5, lerp(0.95, 0.12, Math.min(1, (y - ground) / 90)) * (0.7 + 0.4 * grain));
        if (y < 16) echo = 0.4 + 0.5 * grain;
        echo += 0.05 * grain;
      }
      set(x, y, along(echoColors, echo));
    }
  }
  return jpeg(finish());
};
