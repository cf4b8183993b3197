import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Block } from '@/views/shared/article/blocks';
import { featureInfos } from '@/views/features/pages';
import { releaseNotes } from '@/views/updates/notes';

const fileOf = (path: string) => join('server/media', path);

/** Seconds, as the head of the whole clip tells them: after its version and two dates come the scale and the length. */
function lengthOf(file: string) {
  const bytes = readFileSync(file);
  const head = bytes.indexOf('mvhd') + 16;
  return bytes.readUInt32BE(head + 4) / bytes.readUInt32BE(head);
}
const clock = (seconds: number) => `${Math.floor(seconds / 60)}:${String(Math.round(seconds % 60)).padStart(2, '0')}`;

const filesOf = (block: Block) => {
  if (typeof block === 'string') return [];
  if ('clip' in block) return [block.clip];
  return 'picture' in block && typeof block.picture === 'object' ? Object.values(block.picture) : [];
};

test('the web host has every picture and clip of the release notes', () => {
  const files = Object.values(releaseNotes).flatMap((notes) => notes!.blocks.flatMap(filesOf));
  expect(files.filter((path) => !existsSync(fileOf(path)))).toEqual([]);
});

test('clips are as long as the words before them say', () => {
  for (const [version, notes] of Object.entries(releaseNotes)) {
    notes!.blocks.forEach((block, index) => {
      if (typeof block === 'string' || !('clip' in block)) return;
      expect(notes!.blocks[index - 1], version).toContain(`(${clock(lengthOf(fileOf(block.clip)))})`);
    });
  }
  for (const info of Object.values(featureInfos)) {
    const [name, length] = info.video ?? [];
    if (name) expect(clock(lengthOf(fileOf(`/video/tutorial/${name}/tutorial-video-${name}.mp4`))), name).toBe(length);
  }
});
