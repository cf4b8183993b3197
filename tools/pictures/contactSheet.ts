/**
 * Draws every picture at the size at which the app shows it, on the ground of the dark theme and of the light one:
 * `npm run pictures:sheet`, or `npm run pictures:sheet -- cover-icon` for the files whose path holds that text. The
 * sheets land in a temporary folder, two pixels for a point. Clips show a row of their frames where ffmpeg is installed.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp, { type OverlayOptions } from 'sharp';
import { svg } from './drawing/svg';
import { type Asset, assets } from './families';
import { isWhite, render } from './render';

/** Width in points, by folder; the largest where a picture is shown in several sizes. */
const shown: Record<string, number> = {
  'weather-icon': 44,
  'ui-icon': 28,
  'map-icon': 48,
  'ui-structure': 170,
  misc: 170,
  devices: 170,
  location: 170,
  structure: 170,
  cover: 170,
  'cover-icon': 110,
  bait: 170,
  'bait-pattern': 120,
  tavrel: 60,
  pelion: 60,
  quarro: 60,
  retrieve: 350,
  feature: 350,
};

const pixelsOfPoint = 2;
const gap = 10;
const caption = 22;
const [sheetWidth, sheetHeight] = [1600, 1500];
const grounds = [
  { fill: '#111317', ink: '#e1e1e1' },
  { fill: '#ffffff', ink: '#111317' },
];

const folderOf = ({ file }: Asset) => file.split('/')[1] ?? '';

const isClip = ({ file }: Asset) => file.endsWith('.mp4');

/** Six frames of a clip, side by side. */
const frames = ({ file }: Asset) =>
  execFileSync(
    'ffmpeg',
    ['-loglevel', 'error', '-i', join('src/assets', file), '-frames:v', '1']
      .concat('-vf', "select='not(mod(n,24))',scale=-2:200,tile=6x1", '-fps_mode', 'vfr')
      .concat('-f', 'image2pipe', '-c:v', 'png', '-'),
    { maxBuffer: 1e8 },
  );

/** The picture for each ground: the app tints white shapes in the colour of its text. */
async function tinted(picture: Buffer, width: number) {
  const resized = sharp(picture).resize({ width }).ensureAlpha();
  const { data, info } = await resized.raw().toBuffer({ resolveWithObject: true });
  return Promise.all(
    grounds.map(async ({ ink }) => {
      const picture = sharp(data, { raw: { width: info.width, height: info.height, channels: 4 } });
      const shape = isWhite(data) ? picture.composite([{ input: await flat(info, ink), blend: 'in' }]) : picture;
      return { input: await shape.png({ compressionLevel: 1 }).toBuffer(), height: info.height };
    }),
  );
}
const flat = ({ width, height }: { width: number; height: number }, background: string) =>
  sharp({ create: { width, height, channels: 4, background } })
    .png()
    .toBuffer();

async function drawSheets(folder: string, pictures: readonly Asset[], into: string) {
  const width = (shown[folder] ?? 100) * pixelsOfPoint;
  const cells = await Promise.all(
    pictures.map(async (asset) => ({
      name: asset.path.at(-1),
      looks: await tinted(isClip(asset) ? frames(asset) : await render(asset), width),
    })),
  );

  const half = sheetWidth / grounds.length;
  const columns = Math.max(1, Math.floor(half / (width + gap)));
  let page: OverlayOptions[] = [];
  let [top, number] = [gap, 1];
  const finish = async () => {
    const backgrounds = grounds.map(
      ({ fill }, index) => `<rect x="${index * half}" width="${half}" height="${top}" fill="${fill}"/>`,
    );
    const file = join(into, `${folder}-${number++}.png`);
    await sharp(svg(sheetWidth, top, backgrounds.join('')))
      .composite(page)
      .png()
      .toFile(file);
    console.log(file);
    [page, top] = [[], gap];
  };

  for (let first = 0; first < cells.length; first += columns) {
    const row = cells.slice(first, first + columns);
    const height = Math.max(...row.map(({ looks }) => looks[0]?.height ?? 0)) + caption + gap;
    if (page.length && top + height > sheetHeight) await finish();
    for (const [column, { name, looks }] of row.entries()) {
      for (const [index, { input, height }] of looks.entries()) {
        const left = index * half + gap / 2 + column * (width + gap);
        const label = `<text y="15" font-family="sans-serif" font-size="12" fill="#8a939d">${name}</text>`;
        page.push({ input, left, top }, { input: svg(width, caption, label), left, top: top + height });
      }
    }
    top += height;
  }
  await finish();
}

function hasFfmpeg() {
  try {
    execFileSync('ffmpeg', ['-version'], { stdio: 'ignore' });
    return true;
  } catch {
    return false;
  }
}

async function run(text = '') {
  const into = join(tmpdir(), 'fennick-pictures');
  if (!text) rmSync(into, { recursive: true, force: true });
  mkdirSync(into, { recursive: true });
  let wanted = assets.filter(({ file }) => `/${file}`.includes(text));
  if (wanted.some(isClip) && !hasFfmpeg()) {
    console.log('The clips are left out: install ffmpeg to see them.');
    wanted = wanted.filter((asset) => !isClip(asset));
  }
  for (const folder of new Set(wanted.map(folderOf)))
    await drawSheets(
      folder,
      wanted.filter((asset) => folderOf(asset) === folder),
      into,
    );
}

void run(process.argv[2]);
