/**
 * Draws every picture of the app and writes the registry that names them: `npm run pictures`. With a text, as in
 * `npm run pictures -- images/bait/`, it only draws the files whose path holds that text.
 *
 * Clips take minutes and need ffmpeg: one that exists is only drawn anew when it's asked for, as in
 * `npm run pictures -- clips/`.
 *
 * Artwork can replace any of the files. This command knows its own by their hashes, in written.txt, and leaves every
 * other file as it is.
 */
import { createHash } from 'node:crypto';
import { appendFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { type Asset, assets } from './families';
import { registryFiles } from './registry';
import { render } from './render';

const source = join(import.meta.dirname, '../../src');
const list = join(import.meta.dirname, 'written.txt');
const hash = (bytes: Buffer) => createHash('sha256').update(bytes).digest('hex').slice(0, 16);

const asked = process.argv[2];
const isAskedFor = (file: string) => (asked ? file.includes(asked) : !file.endsWith('.mp4'));

const known = new Set(existsSync(list) ? readFileSync(list, 'utf8').split('\n') : []);
const written = new Set<string>();
const count = { written: 0, unchanged: 0, artwork: 0 };

async function write(asset: Asset) {
  const file = join(source, 'assets', asset.file);
  const present = existsSync(file) && hash(readFileSync(file));
  if (present && !known.has(present)) {
    count.artwork++;
    return;
  }
  if (present && !isAskedFor(asset.file)) {
    written.add(present);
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
