/**
 * Takes the pictures and clips of the app's own screens, which help and news show: `npm run screenshots`. With texts, as
 * in `npm run screenshots -- update-2.21`, it only takes the files whose path holds one of them. ffmpeg must be installed.
 */
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname, join, resolve } from 'node:path';
import { chromium } from '@playwright/test';
import { Settings } from 'luxon';
import '../../requirePictures';
import { releaseNotes } from '@/views/updates/notes';
import { clipPath, picturePath } from '@/views/updates/notes/media';
import { site } from '../../../server/site';
import { findChromium } from '../../chromium';
import { jpeg } from '../drawing/encode';
import { encode } from '../drawing/film';
import { tourClips, tutorials, updateClips, type Clip } from './clips';
import { framesPerSecond, Phone, type Look } from './Phone';
import { stills } from './stills';

/** A file to take, and how. */
interface Job {
  file: string;
  look: Look;
  take(phone: Phone): Promise<Buffer>;
}

/** The web host's files lie with the local service. */
const hosted = (path: string) => join('server/media', path);

const themes = ['dark', 'light'] as const;

/** The release notes say how high their pictures are. */
const ratios = new Map(
  Object.values(releaseNotes).flatMap((notes) =>
    notes!.blocks.flatMap((block) =>
      typeof block === 'object' && 'picture' in block && typeof block.picture === 'object'
        ? [[block.picture.dark, block.ratio] as const]
        : [],
    ),
  ),
);

const stillJobs = Object.entries(stills).flatMap(([version, named]) =>
  Object.entries(named).flatMap(([name, { scene, from, windowWidth }]) =>
    themes.map((theme): Job => ({
      file: hosted(picturePath(version, name, theme)),
      look: { theme, windowWidth, width: 600 },
      take: async (phone) => jpeg(await phone.still(scene, ratios.get(picturePath(version, name, 'dark'))!, from)),
    })),
  ),
);

function clipJob(file: string, { acts, seconds, isLandscape }: Clip, frame: Look['frame']): Job {
  const size = isLandscape ? { width: 960, height: 540 } : { width: 556, height: 1200 };
  // The tour needs room for a map above its texts.
  const windowWidth = isLandscape ? 960 : frame === 'tour' ? 440 : undefined;
  return {
    file,
    look: { theme: 'dark', windowWidth, frame, width: size.width },
    async take(phone) {
      const frames = phone.film(acts, seconds);
      return encode({ ...size, framesPerSecond }, frames);
    },
  };
}

const clipJobs = [
  ...Object.entries(tourClips).map(([name, clip]) => clipJob(`src/assets/clips/feature/${name}.mp4`, clip, 'tour')),
  ...Object.entries(updateClips).map(([version, clip]) => clipJob(hosted(clipPath(version)), clip, 'captions')),
  ...Object.entries(tutorials).flatMap(([name, clip]): Job[] => {
    const folder = `/video/tutorial/${name}/tutorial`;
    const poster: Job = {
      file: hosted(`${folder}-poster-${name}.jpg`),
      look: { theme: 'dark', width: 780 },
      take: async (phone) => jpeg(await phone.still(clip.poster, 846 / 1136, 200)),
    };
    return [clipJob(hosted(`${folder}-video-${name}.mp4`), clip, 'captions'), poster];
  }),
];

async function save({ file, take }: Job, phone: Phone) {
  try {
    const bytes = await take(phone);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, bytes);
    console.log(`${file}: ${Math.round(bytes.length / 1000)} kB`);
  } catch (error) {
    // The others may still work out.
    console.error(`${file} failed: ${(error as Error).message}`);
    process.exitCode = 1;
  }
}

/** One phone serves several files that need the same. */
function* batches(jobs: Job[]) {
  const lookOf = ({ look }: Job) => JSON.stringify(look);
  for (const look of new Set(jobs.map(lookOf))) {
    const alike = jobs.filter((job) => lookOf(job) === look);
    const size = alike[0]?.file.endsWith('.mp4') ? 4 : 40;
    for (let first = 0; first < alike.length; first += size) yield alike.slice(first, first + size);
  }
}

async function run(asked: string[]) {
  // The advice follows the weather, and clips count on how it changes: for service and phones it is always this day.
  Settings.now = () => Date.parse('2026-12-25T12:00-06:00');
  const server = createServer(site(resolve('dist')));
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  const isAsked = ({ file }: Job) => asked.length === 0 || asked.some((text) => file.includes(text));
  const queue = batches([...stillJobs, ...clipJobs].filter(isAsked));
  const worker = async () => {
    for (const jobs of queue) {
      // Each has a browser of its own: one that runs out of memory takes no other with it.
      const browser = await chromium.launch({ executablePath: findChromium() });
      const phone = await Phone.open(browser, address, jobs[0]!.look);
      for (const job of jobs) await save(job, phone);
      await browser.close();
    }
  };
  await Promise.all(Array.from({ length: 4 }, worker));
  server.close();
}

void run(process.argv.slice(2));
