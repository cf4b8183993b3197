import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run } from './run';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function isProgram(file: string) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

const folders: string[] = (process.env.PATH ?? '').split(delimiter);
const findProgram = (name: string) => folders.map((folder) => join(folder, name)).find(isProgram);

/** The browser that CHROMIUM_PATH names, or one on the PATH. Without either, Playwright looks for its own. */
export const findChromium = () =>
  process.env.CHROMIUM_PATH || names.map(findProgram).find((program) => program !== undefined);

/** Installs a browser where there is none: Debian's package as root, else Playwright's own. */
export async function ensureChromium() {
  if (findChromium()) return;
  const isDebianRoot = process.getuid?.() === 0 && findProgram('apt-get');
  const { succeeded, output } = await run(
    isDebianRoot
      ? 'apt-get update && apt-get install --yes --no-install-recommends chromium'
      : 'playwright install chromium',
  );
  if (!succeeded) console.log(`No browser could be installed. CHROMIUM_PATH can name one.\n${output}`);
}
