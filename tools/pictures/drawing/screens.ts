import { lettering } from './iconSets';
import { type Drawing, fade, match, place, symbol, waves } from './svg';

const isDark = (key: string) => key.includes('DarkMode');

export const skyGradient: Drawing = (key, width, height) => {
  const colour = isDark(key) ? '#203549' : '#c3d7e9';
  return `${fade(colour, colour, 0)}<rect width="${width}" height="${height}" fill="url(#fade)"/>`;
};

/** The colours of the two themes. */
const clarities = { Clear: ['#6ea9e7', '#b9e2ff'], Stained: ['#89ab9e', '#c6dccf'], Dirty: ['#9a8a6f', '#e7dcbb'] };
export const waterWave: Drawing = (key, width, height) => {
  const [dark = '', light = ''] = match(clarities, key);
  const colour = isDark(key) ? dark : light;
  const water = (y: number, opacity: number) =>
    `<path d="${waves(y, width, 60)}V${height}H0Z" fill="url(#fade)" opacity="${opacity}"/>`;
  return fade(colour, colour, 0) + water(60, 0.35) + water(110, 0.45);
};

export const checkers: Drawing = (_, width, height) =>
  `<path d="M0 0H${width / 2}V${height}H${width}V${height / 2}H0Z" fill="#fff"/>`;

/** Diagonal lines that go on from tile to tile. */
export const hatching: Drawing = (key, width, height) => {
  const starts = Array.from({ length: (width + height) / 8 + 1 }, (_, index) => index * 8);
  const lines = starts.map((x) => `M${x + 4} -4L${x - height - 4} ${height + 4}`).join('');
  return `<path d="${lines}" stroke="${key === 'diagonalPattern' ? '#7d8b99' : '#fff'}" stroke-width="2"/>`;
};

export const blurred: Drawing = (_, width, height) => {
  const blob = (x: number, colour: string) =>
    `<ellipse cx="${x * width}" cy="${height / 2}" rx="${width / 8}" ry="${height / 3}" fill="${colour}"/>`;
  return `<filter id="blur"><feGaussianBlur stdDeviation="${height / 9}"/></filter>
    <rect width="${width}" height="${height}" fill="#6d7a89"/>
    <g filter="url(#blur)">${blob(0.2, '#8a8643')}${blob(0.5, '#9fb8cc')}${blob(0.8, '#5d7f5a')}</g>`;
};

export const seal: Drawing = (_, width, height) =>
  `<rect width="${width}" height="${height}" rx="36" fill="#0a84ff"/>
  ${symbol('award', height / 2, height / 2, height * 0.7)}
  ${place(width * 0.6, height * 0.34, 1, lettering('BACKED', 42))}
  ${place(width * 0.6, height * 0.67, 1, lettering('BY ANGLERS', 30))}`;

/** Lies over a clip, which shows through. */
export const phoneFrame: Drawing = (_, width, height) =>
  `<rect x="9" y="9" width="${width - 18}" height="${height - 18}" rx="76" fill="none" stroke="#2a2e35" stroke-width="18"/>
  <rect x="${width / 2 - 70}" y="34" width="140" height="34" rx="17" fill="#2a2e35"/>`;

export const phone: Drawing = (key, width, height) => {
  const [screen, line] = isDark(key) ? ['#1e2128', '#3a404b'] : ['#ecf0f4', '#c9d2db'];
  const rows = [0.16, 0.62, 0.74, 0.86].map(
    (y) => `<rect x="60" y="${y * height}" width="${width - 120}" height="90" rx="24" fill="${line}"/>`,
  );
  return `<rect x="6" y="6" width="${width - 12}" height="${height - 12}" rx="70" fill="${screen}"
    stroke="${line}" stroke-width="12"/>${rows.join('')}`;
};

export const logo: Drawing = (key, width, height) =>
  place(width / 2, height / 2, 1, lettering('FENNICK', 88, isDark(key) ? '#fff' : '#0b2a45'));

export const storeIcon: Drawing = (_, width, height) =>
  `${fade('#0a84ff', '#5142ff')}<rect width="${width}" height="${height}" fill="url(#fade)"/>
  ${place(width / 2, height / 2, 1, lettering('F', height / 2))}`;
