/**
 * Draws every picture of the app and writes the registry that names them: `npm run pictures`.
 *
 * Artwork can replace any of the files. This command knows its own by their hashes, in written.txt, and leaves every
 * other file as it is.
 */
import { createHash } from 'node:crypto';
import { appendFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { svg } from './drawing/svg';
import { type Asset, assets } from './families';
import { registryFiles } from './registry';

const source = join(import.meta.dirname, '../../src');
const list = join(import.meta.dirname, 'written.txt');
const hash = (bytes: Buffer) => createHash('sha256').update(bytes).digest('hex').slice(0, 16);

const known = new Set(existsSync(list) ? readFileSync(list, 'utf8').split('\n') : []);
const written = new Set<string>();
const count = { written: 0, unchanged: 0, artwork: 0 };

async function render({ path, file, width, height, draw }: Asset) {
  const drawing = await draw(path.at(-1) ?? '', width, height);
  if (typeof drawing !== 'string') return drawing;
  const picture = sharp(svg(width, height, drawing));
  return file.endsWith('.jpg')
    ? picture.flatten({ background: '#fff' }).jpeg({ quality: 78, mozjpeg: true }).toBuffer()
    : picture.png({ palette: true, quality: 80, effort: 8 }).toBuffer();
}

async function write(asset: Asset) {
  const file = join(source, 'assets', asset.file);
  const present = existsSync(file) && hash(readFileSync(file));
  if (present && !known.has(present)) {
    count.artwork++;
    return;
  }
  const bytes = await render(asset);
  written.add(hash(bytes));
  if (hash(bytes) === present) {
    count.unchanged++;
    return;
  }
  // Noted first: a run that is cut short must not leave files that pass for artwork.
  appendFileSync(list, `${hash(bytes)}\n`);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, bytes);
  count.written++;
}

async function run() {
  // Some entries share a file.
  const files = new Map(assets.map((asset) => [asset.file, asset])).values();
  const worker = async () => {
    for (const asset of files) await write(asset);
  };
  await Promise.all(Array.from({ length: 8 }, worker));
  writeFileSync(list, `${[...written].toSorted().join('\n')}\n`);

  for (const [file, text] of Object.entries(registryFiles)) {
    mkdirSync(dirname(join(source, file)), { recursive: true });
    writeFileSync(join(source, file), text);
  }
  console.log(`${count.written} written, ${count.unchanged} unchanged, ${count.artwork} kept as artwork`);
}

void run();
