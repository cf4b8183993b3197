import { createHash } from 'node:crypto';
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { transformWithEsbuild } from 'vite';
import { Route } from '@/stores/ui/vocabulary';

const source = 'src/platform/appFiles/serviceWorker.ts';

/** What the app needs at every lake: its scripts, databases and fonts, the icons and the baits' colours. */
const isNeeded = (file: string) => /^\/_expo\/.+\.js$|\.(sqlite|ttf|wasm)$|-(icon|pattern)\/[^/]+\.\w+$/.test(file);

/**
 * Names the programs that the page's scripts load later: the service worker changes to a new version only when they are
 * here.
 */
function namePrograms(page: string, files: readonly string[]) {
  const names = files
    .filter((file) => /\.(js|wasm)$/.test(file) && !page.includes(file))
    .map((file) => `<meta name="program" content="${file}"/>`);
  return page.replace(/(?=<\/head>)|$/, names.join(''));
}

/** Puts the script that keeps the app's files in browsers beside the page, and tells it what the build made. */
export async function addServiceWorker(folder: string) {
  const names = await readdir(folder, { recursive: true });
  const files = names
    .map((name) => `/${name.replaceAll('\\', '/')}`)
    .filter(isNeeded)
    .sort();
  const index = join(folder, 'index.html');
  const page = namePrograms(await readFile(index, 'utf8'), files);
  await writeFile(index, page);
  const version = createHash('sha256').update(page).update(files.join()).digest('hex');
  const tabs = ['', ...Object.values(Route).map((route) => route.toLowerCase())];
  const { code } = await transformWithEsbuild(await readFile(source, 'utf8'), source, { format: 'iife' });
  const build = JSON.stringify({ version, page, tabs, files });
  await writeFile(join(folder, 'serviceWorker.js'), `const build = ${build};\n${code}`);
}
