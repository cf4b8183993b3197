import { clamp, lerp } from '@/helpers/numbers';
import { shapeOf } from './catalogue';
import { random, smoothstep } from './noise';
import { blend, grass, meadow, Paint, streets, woods, type Colour } from './textures';
import { boxOf, remember, toWorld, type Tile } from './tile';
import { lakesIn, withLand } from './tileSets';
import { townsOf } from './towns';

const grainSize = 512;

/** A square of noise that goes on at its other side, with detail down to one point. */
const makeGrain = remember(1, () => {
  const grain = new Float32Array(grainSize ** 2);
  for (let across = 8, strength = 0.5; across <= 256; across *= 2, strength /= 1.7)
    for (let at = 0; at < grain.length; at++) {
      const [x, y] = [((at % grainSize) / grainSize) * across, (Math.floor(at / grainSize) / grainSize) * across];
      const [i, j] = [Math.floor(x), Math.floor(y)];
      const [u, v] = [smoothstep(0, 1, x - i), smoothstep(0, 1, y - j)];
      const value = (column: number, row: number) => random((i + column) % across, (j + row) % across, across);
      grain[at]! += strength * (lerp(lerp(value(0, 0), value(1, 0), u), lerp(value(0, 1), value(1, 1), u), v) * 2 - 1);
    }
  return grain;
});

/** Makes a function that reads the noise; a unit is as long as the whole square. */
export const grainReader = remember(1, () => {
  const grain = makeGrain();
  // Called for each point of a picture, some times over: without lists it leaves nothing to clean up.
  return (x: number, y: number) => {
    const atX = (x - Math.floor(x)) * grainSize;
    const atY = (y - Math.floor(y)) * grainSize;
    const i = Math.floor(atX);
    const j = Math.floor(atY);
    const u = atX - i;
    const v = atY - j;
    const right = (i + 1) % grainSize;
    const from = j * grainSize;
    const to = ((j + 1) % grainSize) * grainSize;
    const top = grain[from + i]! * (1 - u) + grain[from + right]! * u;
    return top * (1 - v) + (grain[to + i]! * (1 - u) + grain[to + right]! * u) * v;
  };
});

const farmland: Colour[] = [
  [102, 118, 66],
  [114, 126, 74],
  [90, 110, 60],
  [142, 140, 92],
  [156, 144, 104],
  [124, 106, 80],
];
const desert: Colour = [172, 146, 112];
const scrub: Colour = [120, 108, 78];
const hedge: Colour = [58, 74, 42];
/** How woods, fields and towns look together from afar. */
const farWoods: Colour = [50, 67, 39];
const farFields: Colour = [108, 114, 72];
const farStreets: Colour = [122, 122, 106];

/** Metres of the map, which grow towards the pole. */
const metresOfDegree = 111_319.5;
/** In such metres. Many estates are divided into two or four fields. */
const [estateLength, estateWidth] = [920, 560];
/** Up to the first zoom fields are too small to be told apart, and from the second one on they are seen in full. */
const [farZoom, fieldZoom] = [10, 13];

interface Field {
  isTown: boolean;
  colour: Colour;
  /** From 0 in the green east to 1 in the desert. */
  dry: number;
  /** Whether its rows run from north to south. */
  isUpright: boolean;
}

/** What grows on the land of a tile, by pixels of the whole map at its zoom. */
export function groundOf(tile: Tile) {
  const grain = grainReader();
  const degrees = 360 / 2 ** tile.z / 256;
  const metres = degrees * metresOfDegree;

  // Places are in degrees of the map from here on, counted from its north-west corner.

  const lakes = lakesIn(boxOf(tile), withLand).map((lake) => {
    const [west, south, east, north] = shapeOf(lake).bounds;
    const [[left, bottom], [right, top]] = [toWorld(west, south), toWorld(east, north)];
    return {
      x: (left + right) * 180,
      y: (top + bottom) * 180,
      across: (right - left) * 360,
      down: (bottom - top) * 360,
    };
  });
  /** How much of a region is cleared: woods up to 0.5, open land above. Most lakes lie in woods. */
  const openness = (x: number, y: number) => {
    let open =
      0.45 + 0.7 * grain(x / 19, y / 17) + 0.9 * grain(x / 2.3, y / 1.9) + 0.6 * grain(x * 1.5 + y, y * 1.7 - x);
    for (const lake of lakes)
      open -= 0.3 * smoothstep(1, 0.5, Math.hypot((x - lake.x) / lake.across, (y - lake.y) / lake.down));
    return open;
  };
  const drought = (x: number, y: number) => smoothstep(82, 73, x + 6 * grain(x / 19, y / 17));

  const towns = lakesIn(boxOf(tile), withLand).flatMap((lake) =>
    townsOf(lake).map(({ place }, index) => {
      const [x, y] = toWorld(...place);
      return { x: x * 360, y: y * 360, radius: index === 0 ? 0.02 : 0.009 };
    }),
  );

  // Half the way from woods to open land. From near it is a sharp line.
  const edge = Math.min(0.4, 0.008 * Math.sqrt(metres));
  const valleys = clamp((tile.z - 4) / 5, 0, 1);
  /** The light and the dark green of the valleys, which from very far are smaller than a pixel. */
  const lushness = (x: number, y: number) =>
    valleys * (grain(x * 3.1 + y, y * 3.7 - x) + 0.7 * grain(x * 1.3, y * 1.1));
  /** How much of a place woods cover. They follow the valleys, and end where they like. */
  const woodsAt = (x: number, y: number, lush: number, dry: number) =>
    Math.max(smoothstep(0.5 + edge, 0.5 - edge, openness(x, y) + dry), smoothstep(0.3 - edge, 0.3 + edge, lush));
  const paintFar = (paint: Paint, x: number, y: number, wooded: number, lush: number, dry: number) => {
    paint.set(farFields);
    paint.cover(desert, dry);
    paint.cover(farWoods, wooded * (1 - dry));
    paint.cover(scrub, wooded * dry);
    paint.light(1 + 0.2 * lush);
    for (const town of towns)
      paint.cover(farStreets, 0.5 * smoothstep(1.1, 0.5, Math.hypot(x - town.x, y - town.y) / town.radius));
  };
  if (tile.z <= farZoom) {
    return (paint: Paint, pixelX: number, pixelY: number) => {
      const [x, y] = [pixelX * degrees, pixelY * degrees];
      const [lush, dry] = [lushness(x, y), drought(x, y)];
      paintFar(paint, x, y, woodsAt(x, y, lush, dry), lush, dry);
    };
  }

  const far = clamp((fieldZoom - tile.z) / (fieldZoom - farZoom), 0, 1);
  const makeField = (x: number, y: number, seed: number): Field => {
    const [chance, dry] = [random(seed, 1), drought(x, y)];
    const crop = farmland[Math.floor(random(seed, 2) * farmland.length)]!;
    return {
      isTown: towns.some((town) => Math.hypot(x - town.x, y - town.y) < town.radius * (0.7 + 0.5 * chance)),
      colour: blend(crop, blend(desert, scrub, 0.5 * random(seed, 3)), dry),
      dry,
      isUpright: random(seed, 4) < 0.5,
    };
  };
  const fields = new Map<number, Field>();

  const textures = { woods: woods(), streets: streets(), meadow: meadow() };
  const [trees, distant] = [new Paint(), new Paint()];

  return (paint: Paint, pixelX: number, pixelY: number) => {
    const x = pixelX * degrees;
    const y = pixelY * degrees;
    // Nothing on the land is quite straight.
    const bend = 60 * grain(x * 9, y * 9);
    const south = pixelY * metres - bend;
    const row = Math.floor(south / estateWidth);
    const shift = estateLength * random(row);
    const east = pixelX * metres + bend + shift;
    const column = Math.floor(east / estateLength);
    const estate = column * 65_536 + row;
    const length = random(estate, 5) < 0.6 ? estateLength / 2 : estateLength;
    const width = random(estate, 6) < 0.5 ? estateWidth / 2 : estateWidth;
    const fieldColumn = Math.floor(east / length);
    const fieldRow = Math.floor(south / width);
    const seed = fieldColumn * 65_536 + fieldRow;
    let field = fields.get(seed);
    if (!field) {
      // By its middle, or it would change from one tile to the next.
      const middle = [(fieldColumn + 0.5) * length - shift, (fieldRow + 0.5) * width] as const;
      field = makeField(middle[0] / metresOfDegree, middle[1] / metresOfDegree, seed);
      fields.set(seed, field);
    }
    const lush = lushness(x, y);
    const wooded = field.isTown ? 0 : woodsAt(x, y, lush, field.dry);
    if (field.isTown) paint.setFrom(textures.streets, tile.z, pixelX, pixelY);
    else if (wooded < 1) {
      const toWest = east - fieldColumn * length;
      const toNorth = south - fieldRow * width;
      paint.setFrom(textures.meadow, tile.z, pixelX, pixelY);
      paint.red *= field.colour[0] / grass[0];
      paint.green *= field.colour[1] / grass[1];
      paint.blue *= field.colour[2] / grass[2];
      // Rows are some twelve metres apart, and can't be seen from far.
      if (metres < 4) paint.light(1 + 0.07 * (1 - metres / 4) * Math.sin((field.isUpright ? toWest : toNorth) / 2));
      const toEdge = Math.min(toWest, length - toWest, toNorth, width - toNorth);
      if (toEdge < 8 + metres) paint.cover(hedge, Math.min(0.8, 8 / metres, (8 - toEdge) / metres + 0.5));
    }
    if (wooded > 0) {
      trees.setFrom(textures.woods, tile.z, pixelX, pixelY);
      trees.light(1 + 0.25 * lush);
      trees.cover(scrub, 0.6 * field.dry);
      paint.mix(trees, wooded);
    }
    if (far > 0) {
      paintFar(distant, x, y, wooded, lush, field.dry);
      paint.mix(distant, far);
    }
  };
}
