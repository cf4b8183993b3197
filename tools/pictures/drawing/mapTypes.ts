/*
 * Draws the small pictures that stand for map layers and tools, and the larger views built from
 * the same pieces. One lake is computed when the module loads, and most drawings colour, clip or
 * cover it on a grid of 480 × 360. mapType takes a key apart into subject and theme, finds the
 * drawing for the subject, hands it a palette and scales the SVG into a JPEG; satellite keys take
 * a path of their own through aerial. mapInfo and nearbyLakes return SVG content instead, reusing
 * the lake and its helpers.
 */
import sharp, { type Sharp } from 'sharp';
import { lerp } from '@/helpers/numbers';
import { commonColors, darkColors, lightColors } from '@/theme/palettes';
import { aerial } from './aerial';
import { bait } from './baits';
import { lettering } from './iconSets';
import { noise, ramp, rough } from './noise';
import { area, curve, dot, gradient, line, pointsOf, turned } from './paint';
import { lakeWithCreek } from './places';
import { sky } from './sky';
import { type Drawing, fade, match, place, svg, symbol } from './svg';
import { distanceTo, outline, softened } from './ways';

/** Thumbnails are cut to twice as wide as high, or to a square: what matters lies in the middle of 480 × 360. */
const [wide, high] = [480, 360];

/** The reservoir from edge to edge, then its arms: the way of each and its width at both ends. */
const waters = [
  ['-60,238 90,216 180,184 290,176 380,144 540,156', 40, 34],
  ['72,208 86,150 58,98 80,44', 24, 3],
  ['238,172 250,112 216,74 232,26', 24, 3],
  ['250,112 296,78 312,38', 12, 3],
  ['396,138 424,84 398,32', 22, 3],
  ['150,200 142,258 178,292 160,334', 24, 3],
  ['330,172 354,234 326,280 350,330', 24, 3],
  ['432,152 456,210 434,250', 18, 4],
].map(([way = '', from, to]) => ({ way: softened(pointsOf(String(way))), from: Number(from), to: Number(to) }));
/**
 * The value is how far a point lies inside the water: positive within an arm, zero on its shore.
 * The numbers in the table are compared with the distance from the middle of the way, so they act
 * as half widths.
 */
const lake = outline(
  (x, y) => {
    // One noise value for a point serves all arms, so their shores wander together where they
    // meet.
    const ragged = 11 * rough(x / 40, y / 40, 3);
    const depths = waters.map(({ way, from, to }, index) => {
      const { distance, along } = distanceTo(way, x, y);
      // The reservoir, index 0, gets the noise at 1.5 times its strength. In the arms it fades
      // from 0.7 to 0.1 towards the tip, where the water is only 3 or 4 wide and strong noise
      // could break it up.
      return lerp(from, to, along) + ragged * (index ? lerp(0.7, 0.1, along) : 1.5) - distance;
    });
    return Math.max(...depths);
  },
  wide,
  high,
  5,
);
/** Each begins in the end of an arm. */
const inflows = [
  '80,50 92,20 74,-10',
  '232,32 226,10 244,-10',
  '398,38 412,14 396,-10',
  '160,328 150,348 166,370',
  '350,324 360,346 346,370',
].map(pointsOf);
/**
 * Joined into one path, so a single line call draws all five.
 */
const streams = inflows.map((stream) => curve(stream)).join('');
/** The lines between the parts of the lake, from the left to the right. */
const borders = ['M112 0V360', 'M196 0Q186 180 204 360', 'M338 0L292 360'];
/**
 * The shapes run from left to right and repeat the coordinates of the borders above, so move a
 * border in both places. Their order is the order of the colours given to sections.
 */
const parts = [
  'M-40 0H112V360H-40Z',
  'M112 0H196Q186 180 204 360H112Z',
  'M196 0H338L292 360H204Q186 180 196 0Z',
  'M338 0H520V360H292Z',
];

/**
 * The clip path travels with the content, so a drawing needs no definition elsewhere. Its id
 * stands for the same outline in every drawing.
 */
const inLake = (content: string) =>
  `<clipPath id="lake"><path d="${lake}"/></clipPath><g clip-path="url(#lake)">${content}</g>`;
const rect = (x: number, y: number, width: number, height: number, colour: string, radius = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${colour}" ${more}/>`;

/**
 * The light palette is passed under this type too, so both need the same fields.
 */
type Palette = typeof darkColors;
/** Land, streams and lake as on the map without a layer. */
const simpleMap = ({ land, map }: Palette, water = map.reservoir) =>
  rect(0, 0, wide, high, land) +
  line(streams, map.streamOrRiver, 5) +
  line(lake, map.lakeWithMapOutline, 4) +
  area(lake, water);

/** Bands of colour across the lake, with wavy borders. */
const bands = (colours: readonly string[]) =>
  inLake(
    colours
      .map((colour, index) => {
        // Eight colours start 62.5 apart, at -10, 52.5, 115 and so on.
        const x = (index / colours.length) * (wide + 20) - 10;
        const edge = [0, 60, 120, 180, 240, 300, 360].map((y) => [x + 26 * noise(y / 90, index / 4, 3), y] as const);
        // A band reaches from its wavy left edge to beyond the right side, and the next one covers
        // the rest of it. That way two different edges leave no gap between neighbours.
        return area(`${curve(edge)}H520V0Z`, colour);
      })
      .join(''),
  );

/** The lake's sections, the best ones in the strongest colour. */
const sections = (colours: readonly string[], edge: string) =>
  line(lake, edge, 7) +
  inLake(parts.map((part, index) => area(part, colours[index] ?? '')).join('') + line(borders.join(''), edge, 3));
/**
 * Compares the object itself, here and in the drawings below: a copy of the dark palette would
 * count as light.
 */
const edgeOf = (colours: Palette) => (colours === darkColors ? '#5f636a' : '#111317');
/**
 * The replacement thickens only the digit, not the ring, and it relies on the exact text of the
 * icon's stroke width.
 */
const disc = (x: number, y: number, count: number, colour: string, size = 27) =>
  dot(x, y, size, colour, 'stroke="#fff" stroke-width="5"') +
  symbol(`number-${count}`, x, y, size * 1.25).replaceAll('stroke-width="2"', 'stroke-width="3"');
/**
 * The third part is the only coloured one. The finger in mapInfo points into it.
 */
const bestAreas = (colours: Palette) => {
  const blank = colours.map.waterBlankMap;
  return simpleMap(colours) + sections([blank, blank, colours.vibrantBlue, blank], edgeOf(colours));
};
const patternAreas = (colours: Palette) => {
  const { tournamentPatternsDensityOne: one, tournamentPatternsDensityTwo: two } = commonColors;
  const { tournamentPatternsDensityThree: three, tournamentPatternsDensityFive: five } = commonColors;
  // Each disc lies in the part of its own colour: x 50 in the first, 154 in the second, 252 in the
  // third, 392 in the fourth. Change these together with the list for sections.
  const places = [disc(50, 222, 2, five), disc(154, 198, 4, three), disc(252, 178, 9, one), disc(392, 148, 6, two)];
  return simpleMap(colours) + sections([five, three, one, two], edgeOf(colours)) + places.join('');
};

/**
 * The third number of a point is its angle, 0 if left out: 190,256,-6 puts a head at (190, 256),
 * turned by -6.
 */
const arrowheads = (text: string, colour: string) =>
  pointsOf(text)
    .map(([x, y, angle = 0]) => turned(x, y, angle, line('M-7 -9L6 0L-7 9', colour, 5.5)))
    .join('');

/** An outline of a graph, filled down to the foot of the picture. */
const graph = (text: string, colour: string) => {
  // The fill closes at y 400 and x -20, outside the picture, so its sides and foot stay out of
  // sight. The text should therefore begin at x -20 and end past 480.
  const path = curve(pointsOf(text));
  return `${gradient('graph', [
    [0, colour, 0.65],
    [1, colour, 0.08],
  ])}${area(`${path}V400H-20Z`, 'url(#graph)')}${line(path, colour, 9)}`;
};
/**
 * The ground for the graph and the bars. It fills the whole picture, so it has to come first.
 */
const ruled = (colours: Palette) =>
  rect(0, 0, wide, high, colours.panelSettings) +
  line([90, 150, 210, 270].map((y) => `M0 ${y}H480`).join(''), colours.panelTertiary, 2.5);

/** Another drawing, as a part of this one. */
async function picture(
  draw: Drawing,
  key: string,
  size: readonly [number, number],
  x: number,
  y: number,
  width: number,
) {
  // A drawing gives either SVG content, which still needs its outer element, or the bytes of a
  // finished image.
  const drawn = await draw(key, ...size);
  // Twice the width in pixels, so that the part stays sharp when the thumbnail is enlarged. Widths
  // can be fractions: 90.9 becomes 182 pixels.
  const bytes = await sharp(typeof drawn === 'string' ? svg(...size, drawn) : drawn)
    .resize(Math.round(width * 2))
    .png()
    .toBuffer();
  // Keeps the proportions of the drawing: 1000 × 491 at a width of 172 is 84.5 high. The point (x,
  // y) is the centre.
  const height = (width / size[0]) * size[1];
  return `<image x="${x - width / 2}" y="${y - height / 2}" width="${width}" height="${height}" href="data:image/png;base64,${bytes.toString('base64')}"/>`;
}

/**
 * The names are the subjects that mapType cuts out of a key. A drawing may return a promise, since
 * the caller awaits the result either way.
 */
const mapTypes: Record<string, (colours: Palette, theme: string) => string | Promise<string>> = {
  Simple: (colours) => {
    const roads =
      'M-10 60Q120 20 170 70T330 30T500 40M150 -10Q180 60 160 110M500 290Q330 330 300 300T110 330T-10 330M300 300V370';
    // Drawn after the lake, so the roads cross the water.
    return simpleMap(colours) + line(roads, colours === darkColors ? '#4b4a44' : '#ffffff', 8);
  },
  BestAreas: bestAreas,
  TournamentPatterns: patternAreas,
  WaveImpacts: ({ land, map, textPrimary }) => {
    const shore = pointsOf('-20,250 60,262 130,236 200,196 270,206 330,180 390,128 500,96');
    // The water lies above the shore line, as the path closes over the top of the picture.
    const water = `${curve(shore)}V-20H-20Z`;
    // Seven short waves, each 66 further right and 18 higher than the one before, so a row climbs
    // like the shore. A wave is a crest and a trough of 22 each, which leaves a gap of 22.
    const row = (y: number, colour: string, height: number) =>
      line(
        [0, 1, 2, 3, 4, 5, 6].map((index) => `M${index * 66 - 20} ${y - index * 18}q11 ${-height} 22 0t22 0`).join(''),
        colour,
        6,
      );
    // Both end points lie off the picture and get no dots. The slice begins at the second point,
    // so the one after it is at index + 2.
    const hits = shore.slice(1, -1).flatMap(([x, y], index) => {
      const [nextX, nextY] = shore[index + 2] ?? [x, y];
      // A dot on the point and one halfway to the next: (60, 262), then (95, 249). Twice the share
      // is 0 or 1, which keeps the colour index whole: the first point gets high and medium, the
      // second medium and high.
      return [0, 0.5].map((share) =>
        dot(
          x + (nextX - x) * share,
          y + (nextY - y) * share,
          13,
          [map.waveImpactsHigh, map.waveImpactsMedium, map.waveImpactsHigh][(index + share * 2) % 3]!,
        ),
      );
    });
    return `${rect(0, 0, wide, high, land)}${area(water, map.reservoir)}
      ${row(120, map.waveImpactsCalm, 8)}${row(166, map.waveImpactsMedium, 16)}${row(212, map.waveImpactsHigh, 22)}${hits.join('')}
      ${turned(330, 276, -38, line('M-50 0H46M22 -24L48 0L22 24', textPrimary, 11))}`;
  },
  Streamflow: ({ land, map }) => {
    const { line: flow, outline } = map.flowForecastAbsolute;
    // The level picks the width and both colours. Paths end where those of a higher level begin,
    // as at (110, 96), so the streams join without gaps.
    const reaches: [number, string][] = [
      [1, 'M20 -10Q40 60 110 96M500 20Q440 40 410 96M180 370Q190 310 236 270'],
      [2, 'M-10 150Q50 140 110 96M330 -10Q340 60 410 96M60 370Q90 300 150 270'],
      [3, 'M110 96Q170 110 200 170M150 270Q200 250 236 270'],
      [4, 'M410 96Q350 130 330 190M200 170Q250 200 330 190M236 270Q300 260 350 236'],
      [5, 'M330 190Q340 216 350 236Q400 270 500 262'],
    ];
    // Levels start at 1, so the 0 only fills the first place.
    const width = [0, 9, 13, 17, 21, 27];
    // All outlines come before all streams; otherwise the outline of one reach would cut across
    // another where they meet. Being 5 wider, they show 2.5 on each side.
    return `${rect(0, 0, wide, high, land)}
      ${reaches.map(([level, path]) => line(path, outline[level]!, width[level]! + 5)).join('')}
      ${reaches.map(([level, path]) => line(path, flow[level]!, width[level]!)).join('')}
      ${arrowheads('262,186,8 372,122,145 404,256,14 462,264,0 190,256,-6 300,258,-14', '#10202a')}`;
  },
  Tides: (colours) => {
    // Nine colours picked from the scale, which must reach index 19.
    const { areas } = colours.map.tides;
    const wave = 'M-20 180C40 70 100 70 160 180S280 290 340 180S460 70 520 180';
    // The dark line is 8 wider than the white one on top, a rim of 4 on each side that keeps the
    // wave readable on any band.
    return `${simpleMap(colours)}${bands([0, 1, 2, 4, 9, 15, 17, 18, 19].map((index) => areas[index]!))}
      ${line(wave, '#0a1a24', 17, 'opacity=".75"')}${line(wave, '#ffffff', 9)}${dot(100, 97, 15, '#ffffff', 'stroke="#0a84ff" stroke-width="7"')}`;
  },
  WaterClarity: (colours) => {
    const { waterClarityClear: clear, waterClarityStained: stained, waterClarityDirty: dirty } = colours.map;
    // From clear on the left to dirty on the right. The shades in between are fixed, so they don't
    // follow a change of the palette.
    return `${simpleMap(colours)}${bands([clear, '#72a4ca', '#6f9ca8', '#6c9585', stained, '#707a4e', '#786a4a', dirty])}`;
  },
  WaterInflowPoints: (colours) => {
    const {
      waterInflowThree: third,
      waterInflowFour: fourth,
      waterInflowFive: fifth,
      inflowPointOutline,
    } = colours.map;
    const flows = [fourth, fifth, third, third, fifth];
    // The five arms that a stream flows into, in the order of inflows and flows. The other two
    // arms, 3 and 7, have no stream.
    const arms = waters.filter((_, index) => [1, 2, 4, 5, 6].includes(index));
    const points = arms.map(({ way }, index) => {
      // Leaves out the first 40 percent of the way, so the line and its dot begin inside the arm
      // and not in the reservoir.
      const inLakeArm = way.slice(Math.round(way.length * 0.4));
      const [x, y] = inLakeArm[0] ?? [0, 0];
      const colour = flows[index] ?? fifth;
      // The first point of a stream lies a little before the tip of its arm, at y 50 against 44
      // for the first one. Without the slice the curve would turn back there.
      return `${line(curve([...inLakeArm, ...(inflows[index] ?? []).slice(1)]), colour, 13)}
        ${dot(x, y, 22, colour, `stroke="${inflowPointOutline}" stroke-width="5"`)}`;
    });
    return simpleMap(colours) + points.join('');
  },
  BackCast: (colours) =>
    `${simpleMap(colours)}${rect(0, 0, wide, high, colours.panelPrimary, 0, 'opacity=".35"')}
    ${dot(240, 180, 92, colours.vibrantBlue, 'stroke="#fff" stroke-width="7"')}${symbol('history', 240, 180, 138)}`,
  LakeLevel: (colours) => {
    // Long and short marks take turns, beginning with a long one at the top.
    const marks = [100, 130, 160, 190, 220, 250, 280].map((y, index) => `M96 ${y}h${index % 2 ? 20 : 38}`);
    // The gauge runs past the foot of the picture, which hides its lower corners. The blue comes
    // last and is see-through, so the marks below the water line still show.
    return `${ruled(colours)}${graph('-20,236 60,228 130,196 200,204 270,160 340,118 410,134 500,104', colours.vibrantBlue)}
      ${rect(82, 66, 66, 320, colours === darkColors ? '#e1e1e1' : '#ffffff', 8, 'stroke="#5f636a" stroke-width="4"')}${line(marks.join(''), '#111317', 6)}
      ${rect(82, 214, 66, 170, colours.vibrantBlue, 0, 'opacity=".45"')}`;
  },
  CurrentFlow: (colours) => {
    // Bars stand on y 292 and are 11 apart. The last four, from index 8, are fainter.
    const bars = [58, 96, 150, 124, 70, 88, 168, 196, 140, 92, 64, 110].map((height, index) =>
      rect(28 + index * 36, 292 - height, 25, height, colours.vibrantBlue, 6, `opacity="${index > 7 ? 0.45 : 1}"`),
    );
    return `${ruled(colours)}${bars.join('')}${line('M20 296H462', colours.textPrimary, 5)}`;
  },
  GenerationReleases: (colours) => {
    const { generationReleasesThree: strong, generationReleasesTwo: weak, reservoir, damOrWeir } = colours.map;
    const wall = colours === darkColors ? '#8b9197' : '#b3b8bc';
    const gates = [110, 214, 318].map((x, index) => {
      // Only the middle gate is shut. It keeps its dark opening but gets no water.
      const isOpen = index !== 1;
      // The water starts 6 above the foot of the gate, so no gap shows, and spreads from 52 to 120
      // wide: for the first gate from 110–162 to 76–196.
      const release = `M${x} 186C${x - 4} 250 ${x - 22} 290 ${x - 34} 370H${x + 86}C${x + 74} 290 ${x + 56} 250 ${x + 52} 186Z`;
      return `${rect(x, 132, 52, 60, '#22282d', 6)}${isOpen ? area(release, strong) + line(`M${x + 14} 206Q${x + 12} 280 ${x} 360M${x + 38} 206Q${x + 42} 280 ${x + 54} 360`, '#fff', 6, 'opacity=".7"') : ''}`;
    });
    // The wall overlaps the upper water by 4 to hide the seam. The gates follow the wall and the
    // lower water, since their release runs over both.
    return `${rect(0, 0, wide, high, colours.land)}${rect(0, 0, wide, 96, reservoir)}${rect(0, 262, wide, 110, weak)}
      ${area('M-10 92H490V262H-10Z', wall)}${rect(-10, 76, 500, 30, damOrWeir)}${gates.join('')}
      ${dot(240, 250, 44, '#ffb300', 'stroke="#fff" stroke-width="6"')}${symbol('bolt-filled', 240, 250, 62)}`;
  },
  TopBaits: async (colours) => {
    const { waterClarityButtonBgClear: clear, waterClarityButtonBgStained: stained } = colours;
    // Each lure stays in its own half, from 60 to 232 and from 250 to 418, and so also within the
    // square cut, which keeps x 60 to 420.
    const lures = [
      await picture(bait, 'baitSquarebillCrankbaitChartreuseBlackBack', [1000, 491], 146, 180, 172),
      await picture(bait, 'baitSwimJigBlackAndBlue', [1000, 743], 334, 180, 168),
    ];
    return `${rect(0, 0, wide / 2, high, clear)}${rect(wide / 2, 0, wide / 2, high, stained)}${lures.join('')}`;
  },
  Weather: async (colours, theme) => {
    const [above, below] = colours === darkColors ? ['#16324d', '#3f6f96'] : ['#8cc3ee', '#e6f3fb'];
    // The rectangle takes its fill from the gradient that fade defines just before it.
    return `${fade(above, below)}${rect(0, 0, wide, high, 'url(#fade)')}
      ${await picture(sky, `weatherIconPartlyCloudy${theme}`, [180, 180], 240, 160, 250)}
      ${line('M-20 300C60 250 120 250 180 276S330 322 500 250', colours.vibrantBlue, 10)}`;
  },
  TournamentMode: (colours) =>
    `${simpleMap(colours)}${rect(0, 0, wide, high, colours.panelPrimary, 0, 'opacity=".45"')}
    ${symbol('trophy-filled', 240, 180, 210, '#f5b82e')}`,
  BaitLibrary: async (colours) => {
    const lures: [string, number][] = [
      ['baitSpinnerbaitWhite', 924],
      ['baitTopwaterFrog', 414],
      ['baitLiplessCrankbaitRed', 516],
      ['baitStickWormGreenPumpkin', 280],
      ['baitJerkbaitMatteShad', 300],
      ['baitFootballJigBlackAndBlue', 875],
    ];
    const tiles = lures.map(async ([key, height], index) => {
      // Three columns at x 122, 240 and 358, two rows at y 126 and 234. Tiles of 108 × 98 leave
      // gaps of 10, and the whole block fits both cuts.
      const [x, y] = [122 + (index % 3) * 118, 126 + Math.floor(index / 3) * 108];
      return (
        rect(x - 54, y - 49, 108, 98, colours.panelTertiary, 16) +
        (await picture(bait, key, [1000, height], x, y, Math.min(100, 84_000 / height)))
      );
    });
    return rect(0, 0, wide, high, colours.panelSettings) + (await Promise.all(tiles)).join('');
  },
};

/**
 * These return a finished image, not SVG. The lookup gets the whole key, and Satellite is also a
 * part of the two names above it, so mind the order when adding one.
 */
const satelliteViews: Record<string, (width: number, height: number) => Sharp> = {
  RecentSatellite: (width, height) =>
    aerial(
      {
        ...lakeWithCreek,
        // After rain, the creek carries mud into the lake.
        mud: (x, y) => 1.25 - Math.hypot(x - 0.62, (y - 0.52) * 1.5) * 2.4 + 0.5 * rough(x * 5, y * 5, 2),
        // The first ramp rises with x; the second has its limits reversed and falls. Their product
        // leaves a narrow strip around 0.1, with noise moving each side on its own.
        weeds: (x, y) =>
          ramp(0.02, 0.09, x - 0.04 * noise(y * 9, 1, 1)) * ramp(0.16, 0.1, x - 0.05 * noise(y * 8, 4, 2)),
      },
      width,
      height,
    ),
  SatelliteOnly: (width, height) => aerial(lakeWithCreek, width, height),
  Satellite: (width, height) =>
    aerial(
      {
        ...lakeWithCreek,
        overlay: `${line('M150 -10Q190 90 250 110T480 60M250 110Q330 250 300 370', '#f6d67a', 8)}
          ${line('M206 370Q260 300 350 320T490 250M360 96Q400 30 390 -10', '#ffffff', 5, 'opacity=".9"')}
          ${place(90, 176, 1, lettering('LAKE', 30))}`,
      },
      width,
      height,
    ),
};

/**
 * A key without a theme gets the dark palette. The shared objects themselves are returned, which
 * the comparisons with darkColors depend on.
 */
const paletteOf = (key: string) => (key.endsWith('LightMode') ? lightColors : darkColors);
const small = (image: Sharp) => image.jpeg({ quality: 84, mozjpeg: true }).toBuffer();

/** What a layer or a tool shows, as small as a button. */
export const mapType: Drawing = async (key, width, height) => {
  // Comes before the pattern below, because satellite keys may lack a theme. The view is made at
  // the requested size, so nothing is scaled.
  if (key.includes('Satellite')) return small(match(satelliteViews, key)(width, height));
  // mapTypeTopBaitsDarkMode gives TopBaits and DarkMode. A key that doesn't fit leaves both empty.
  const [, subject = '', theme = ''] = /^(?:mapType|featureThumb)(\w+)(DarkMode|LightMode)$/.exec(key) ?? [];
  const content = await match(mapTypes, subject)(paletteOf(key), theme);
  // The scale follows the width alone, so the height should be three quarters of it: 1120 × 840
  // enlarges 480 × 360 by 2.33 and fills the picture exactly.
  return small(sharp(svg(width, height, place(0, 0, width / wide, content))));
};

/**
 * The hand sits 0.42 of its size below the point, so that its tip touches (x, y). It's drawn
 * twice: thick and dark first, then normally on top, which leaves a dark rim.
 */
const finger = (x: number, y: number, size: number) =>
  `${dot(x, y, size * 0.42, '#ffffff', 'opacity=".3"')}${dot(x, y, size * 0.24, '#ffffff', 'opacity=".55"')}
  ${symbol('hand-finger', x + size * 0.09, y + size * 0.42, size, '#111317').replaceAll('stroke-width="2"', 'stroke-width="4"')}
  ${symbol('hand-finger', x + size * 0.09, y + size * 0.42, size)}`;

/** The choices of the pattern options, as they stand over the map. */
const optionsPanel = (colours: Palette) => {
  const rows = ['sun', 'fish-hook', 'plant-2', 'fish'].map((name, index) => {
    const y = 104 + index * 50;
    const choices = [0, 1, 2].map((choice) => {
      // Chosen from the top row down: the first, third, second and first choice.
      const isChosen = choice === (index * 2) % 3;
      return rect(176 + choice * 68, y - 15, 60, 30, isChosen ? colours.vibrantBlue : colours.panelTertiary, 15);
    });
    return symbol(name, 142, y, 32, colours.textPrimary) + choices.join('');
  });
  return `${rect(106, 64, 284, 232, colours.panelPrimary, 24, 'opacity=".95"')}${rows.join('')}`;
};

/** The map of a layer with a finger on it, or the options of its patterns. */
export const mapInfo: Drawing = (key, width) => {
  const colours = paletteOf(key);
  const isOptions = key.includes('PatternOptions');
  // Everything but the best areas shows the patterns, including the options.
  const map = (key.includes('BestAreas') ? bestAreas : patternAreas)(colours);
  const button = `${dot(436, 74, 27, colours.panelPrimary, `stroke="${colours.vibrantBlue}" stroke-width="4"`)}
    ${symbol('adjustments-horizontal', 436, 74, 32, colours.textPrimary)}`;
  // As wide as the thumbnails, but less high.
  return place(
    0,
    0,
    width / wide,
    place(0, -34, 1, map + (isOptions ? optionsPanel(colours) + button : finger(278, 208, 78))),
  );
};

/** Lakes around the place where the angler is. It's shown in a circle. */
export const nearbyLakes: Drawing = (_, width) => {
  // The key isn't used: this picture has one look, in light colours.
  const { land, map, vibrantBlue } = lightColors;
  const ponds = [
    '66,372 58,326 92,300 142,306 164,344 150,388 104,402',
    '336,342 372,322 424,330 446,364 420,408 372,416 340,388',
  ].map((shore) => curve(pointsOf(shore), true));
  // The two faint circles overlap, so the inner one looks stronger.
  const position = `${[150, 100].map((radius) => dot(240, 236, radius, vibrantBlue, 'opacity=".14"')).join('')}
    ${dot(240, 236, 34, '#ffffff')}${dot(240, 236, 25, vibrantBlue)}`;
  // A square of 480 × 480, unlike the thumbnails. The lake moves up by 44 to make room for the
  // ponds, water covers the road, and the position comes last so that nothing hides it.
  const content = `${rect(0, 0, wide, wide, land)}${line('M-10 300Q120 260 200 300T490 280M230 490Q250 380 200 300', '#ffffff', 10)}
    ${place(0, -44, 1, line(streams, map.streamOrRiver, 5) + line(lake, map.lakeWithMapOutline, 4) + area(lake, map.reservoir))}
    ${area(ponds.join(''), map.reservoir, `stroke="${map.lakeWithMapOutline}" stroke-width="2"`)}
    ${[
      [92, 132],
      [392, 120],
      [112, 352],
      [388, 366],
    ]
      .map(([x = 0, y = 0]) => symbol('map-pin-filled', x, y, 62, '#ff375f'))
      .join('')}${position}`;
  return place(0, 0, width / wide, content);
};
