import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { Router } from 'express';
import { Refusal } from '../refusals';

/** The fonts that labels name. */
const files = new Map([
  ['Open Sans Bold', '700Bold/OpenSans_700Bold.ttf'],
  ['Open Sans SemiBold Italic', '600SemiBold_Italic/OpenSans_600SemiBold_Italic.ttf'],
]);

interface FontKit {
  range(
    options: { font: Buffer; start: number; end: number },
    callback: (error: Error | null, glyphs: Buffer) => void,
  ): void;
}

async function drawGlyphs(file: string, start: number) {
  const font = await readFile(createRequire(import.meta.url).resolve(`@expo-google-fonts/open-sans/${file}`));
  // It isn't to be had for every machine, and only phones need it.
  const kit = (await import('fontnik' as string)) as { default: FontKit };
  return new Promise<Buffer>((resolve, reject) => {
    kit.default.range({ font, start, end: start + 255 }, (error, glyphs) => (error ? reject(error) : resolve(glyphs)));
  });
}

/** The letters of the maps' labels. Browsers draw their own; phones can't. */
export function fontRouter() {
  const router = Router();
  router.get('/:names/:start-:end.pbf', async (request, response) => {
    const file = files.get(request.params.names.split(',')[0]!);
    const start = Number(request.params.start);
    if (!file || start % 256 !== 0 || start > 0xffff) throw new Refusal(404, 'There are no such letters.');
    response.set({ 'Access-Control-Allow-Origin': '*', 'Cache-Control': 'public, max-age=86400' });
    response.type('application/x-protobuf').send(await drawGlyphs(file, start));
  });
  return router;
}
