import sharp from 'sharp';
import { darkColors, lightColors } from '@/theme/palettes';
import { lure } from './baits';
import { png } from './encode';
import { glyph, lettering } from './iconSets';
import { area, curve, dot, gradient, line, type Point } from './paint';
import { type Drawing, fade, match, place, svg, symbol, waves } from './svg';

const isDark = (key: string) => key.includes('DarkMode');
const paletteOf = (key: string) => (isDark(key) ? darkColors : lightColors);

export const skyGradient: Drawing = (key, width, height) => {
  const colour = paletteOf(key).skyGradientCard;
  return `${fade(colour, colour, 0)}<rect width="${width}" height="${height}" fill="url(#fade)"/>`;
};

export const waterWave: Drawing = (key, width, height) => {
  const colours = paletteOf(key);
  const clarities = {
    Clear: colours.waterClarityButtonBgClear,
    Stained: colours.waterClarityButtonBgStained,
    Dirty: colours.waterClarityButtonBgDirty,
  };
  const colour = match(clarities, key);
  /** A swell that ends as it begins, so that two pictures fit side by side. */
  const swell = (y: number, reach: number, shift: number, opacity: number) => {
    const points = Array.from({ length: 25 }, (_, index): Point => {
      const turn = (index / 24) * Math.PI * 2;
      return [(index / 24) * width, y + reach * (Math.sin(turn + shift) + 0.35 * Math.sin(2 * turn - shift))];
    });
    return area(`${curve(points)}V${height}H0Z`, 'url(#fade)', `opacity="${opacity}"`);
  };
  return fade(colour, colour, 0) + swell(52, 22, 0, 0.3) + swell(78, 20, 2.4, 0.35) + swell(112, 16, 4.4, 0.4);
};

export const checkers: Drawing = (_, width, height) =>
  `<path d="M0 0H${width / 2}V${height}H${width}V${height / 2}H0Z" fill="#fff"/>`;

/** Diagonal lines that go on from tile to tile. */
export const hatching: Drawing = (key, width, height) => {
  const starts = Array.from({ length: (width + height) / 8 + 1 }, (_, index) => index * 8);
  const lines = starts.map((x) => `M${x + 4} -4L${x - height - 4} ${height + 4}`).join('');
  return line(lines, key === 'diagonalPattern' ? '#7d8b99' : '#fff', 2);
};

/** A card that can't be read yet: its lines of text and its lure, out of focus. */
const blurred = async (
  width: number,
  height: number,
  content: string,
  bait: readonly [x: number, y: number, width: number],
) => {
  const [left, top, baitWidth] = bait;
  const input = await (await lure('baitSquarebillCrankbaitRed', baitWidth, Math.round(baitWidth / 2))).png().toBuffer();
  const sharpCard = await sharp(svg(width, height, content))
    .composite([{ input, left, top }])
    .png()
    .toBuffer();
  return png(sharp(sharpCard).blur(5));
};
const bar = (x: number, y: number, width: number, height: number, colour = '#8b97a3') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${height / 3}" fill="${colour}"/>`;
const score = (x: number, y: number) =>
  Array.from({ length: 10 }, (_, index) => bar(x + index * 11, y, 10, 6, index < 7 ? '#3f9bff' : '#8b97a3')).join('');

export const blurredCard: Drawing = (_, width, height) => {
  const text = bar(18, 16, 170, 22) + bar(18, 46, 110, 12) + bar(18, 64, 140, 12) + score(18, 88);
  const places =
    dot(232, 140, 42, '#6f9c8a') + dot(334, 140, 42, '#7fa0c4') + bar(176, 136, 12, 4) + bar(278, 136, 12, 4);
  return blurred(width, height, text + places, [14, 106, 150]);
};
export const blurredButton: Drawing = (_, width, height) =>
  blurred(width, height, bar(14, 9, 150, 15) + score(14, 32), [width - 110, 4, 84]);

/** A stamp: the two words stand over each other, between stars. */
export const seal: Drawing = (_, width, height) => {
  const blue = '#0a84ff';
  const star = (x: number) => symbol('star-filled', x, 70, 40, blue);
  const frame = (inset: number, thickness: number) =>
    `<rect x="${inset}" y="${inset}" width="${width - 2 * inset}" height="${height - 2 * inset}" rx="${60 - inset}"
      fill="none" stroke="${blue}" stroke-width="${thickness}"/>`;
  return `${frame(12, 16)}${frame(34, 5)}${star(92)}${star(width - 92)}
    ${place(width / 2, 92, 1, lettering('BACKED BY', 36, blue))}
    <rect x="34" y="142" width="${width - 68}" height="112" fill="${blue}"/>
    ${place(width / 2, 198, 1, lettering('ANGLERS', 66))}
    ${symbol('fish', width / 2, 304, 110, blue)}`;
};

/** Lies over a clip, which shows through. */
export const phoneFrame: Drawing = (_, width, height) => {
  const rim = (inset: number, thickness: number, colour: string) =>
    `<rect x="${inset}" y="${inset}" width="${width - 2 * inset}" height="${height - 2 * inset}" rx="${92 - inset}"
      fill="none" stroke="${colour}" stroke-width="${thickness}"/>`;
  return `${rim(12, 24, '#14171c')}${rim(3, 5, '#6d7682')}${rim(23, 3, '#3a414c')}
    <rect x="${width / 2 - 66}" y="40" width="132" height="36" rx="18" fill="#14171c"/>${dot(width / 2 + 42, 58, 8, '#27303c')}`;
};

/** A phone that waits on a boat: the lock screen over a lake. The app lays a notification over its middle. */
export const phone: Drawing = (key, width, height) => {
  const look = isDark(key)
    ? {
        sky: ['#0c1626', '#2b4a68'],
        far: '#1d3247',
        near: '#14222f',
        water: '#2d5a78',
        frame: '#4a525e',
        ink: '#eef3f7',
      }
    : {
        sky: ['#8fc3ea', '#f3dfc0'],
        far: '#7c9fb4',
        near: '#5d7f6e',
        water: '#5fa3c6',
        frame: '#aeb8c2',
        ink: '#ffffff',
      };
  const time = [7, 3, 0].map((digit, index) => {
    const number = glyph(`number-${digit}`, look.ink).replaceAll('stroke-width="2"', 'stroke-width="2.6"');
    return place(width / 2 - 140 + index * 74 + (index ? 26 : 0), 170, 4.6, number);
  });
  const ripples = Array.from({ length: 9 }, (_, index) => {
    const y = 700 + index * 44;
    const x = 70 + ((index * 149) % 260);
    return `M${x} ${y}h${60 + index * 12}`;
  });
  return `${gradient('sky', [
    [0, look.sky[0] ?? ''],
    [1, look.sky[1] ?? ''],
  ])}<clipPath id="screen"><rect x="14" y="14" width="${width - 28}" height="${height - 28}" rx="62"/></clipPath>
    <g clip-path="url(#screen)"><rect width="${width}" height="${height}" fill="url(#sky)"/>
    ${dot(width * 0.72, 440, 40, look.ink, 'opacity=".8"')}
    ${area(`M0 590Q90 500 200 560T400 530T${width} 570V700H0Z`, look.far)}
    ${area(`M0 640Q120 580 260 632T${width} 610V720H0Z`, look.near)}
    <rect y="664" width="${width}" height="${height}" fill="${look.water}"/>
    ${line(ripples.join(''), look.ink, 5, 'opacity=".3"')}</g>
    ${time.join('')}${dot(width / 2 - 34, 212, 6, look.ink)}${dot(width / 2 - 34, 240, 6, look.ink)}
    <rect x="${width / 2 - 70}" y="${height - 48}" width="140" height="8" rx="4" fill="${look.ink}"/>
    <rect x="9" y="9" width="${width - 18}" height="${height - 18}" rx="68" fill="none" stroke="${look.frame}"
      stroke-width="12"/>`;
};

// The product's name. A water line runs through it.

/** On a height of 100, with their widths. */
const letters: Record<string, readonly [width: number, path: string]> = {
  F: [70, 'M0 0H68V22H25V41H60V62H25V100H0Z'],
  E: [76, 'M0 0H70V22H25V39H63V60H25V78H71V100H0Z'],
  N: [90, 'M0 0H24L57 56V0H81V100H57L24 44V100H0Z'],
  I: [36, 'M0 0H25V100H0Z'],
  C: [
    88,
    'M82 27L63 40Q57 24 43 24C31 24 25 35 25 50S31 76 43 76Q57 76 63 60L82 73Q71 101 43 101C16 101 0 80 0 50S16 -1 43 -1Q71 -1 82 27Z',
  ],
  K: [84, 'M0 0H25V40L52 0H81L48 48L84 100H54L25 58V100H0Z'],
};
const wordmark = (text: string, colour: string) => {
  let end = 0;
  const shapes = Array.from(text, (letter) => {
    const [width, path] = letters[letter] ?? [0, ''];
    end += width;
    return place(end - width, 0, 1, area(path, colour));
  });
  return { width: end, shapes: shapes.join('') };
};
const withWaterLine = (width: number, content: string, y = 69) =>
  `<mask id="line"><rect x="-10" y="-10" width="${width + 20}" height="120" fill="#fff"/>
  ${line(waves(y, width, 13), '#000', 5)}</mask><g mask="url(#line)">${content}</g>`;

export const logo: Drawing = (key, width, height) => {
  const word = wordmark('FENNICK', isDark(key) ? '#fff' : '#0b2a45');
  const scale = (width - 40) / word.width;
  return place(20, height / 2 - 50 * scale, scale, withWaterLine(word.width, word.shapes));
};

const iconLetter = withWaterLine(70, wordmark('F', '#fff').shapes, 78);

/** The store icon's letter alone, within the circle that Android leaves of an icon. */
export const storeIconLetter: Drawing = (_, width, height) => {
  const scale = height / 230;
  return place(width / 2 - 34 * scale, height / 2 - 50 * scale, scale, iconLetter);
};

export const storeIcon: Drawing = (_, width, height) => {
  const scale = height / 170;
  return `${fade('#0a84ff', '#5142ff')}<rect width="${width}" height="${height}" fill="url(#fade)"/>
    ${area(`${waves(height * 0.7, width, height * 0.08)}V${height}H0Z`, '#fff', 'opacity=".14"')}
    ${area(`${waves(height * 0.8, width, height * -0.08)}V${height}H0Z`, '#fff', 'opacity=".14"')}
    ${place(width / 2 - 34 * scale, height / 2 - 50 * scale, scale, iconLetter)}`;
};
