import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp, { type Sharp } from 'sharp';
import { svg } from './svg';

interface Size {
  width: number;
  height: number;
  framesPerSecond: number;
}

export const pixelsOf = (picture: Sharp) => picture.flatten().removeAlpha().raw().toBuffer();

/** Puts frames, each the pixels of a picture, into a silent MP4 that every phone plays. ffmpeg must be installed. */
export async function encode({ width, height, framesPerSecond }: Size, frames: AsyncIterable<Buffer>) {
  const folder = await mkdtemp(join(tmpdir(), 'fennick-clip-'));
  const file = join(folder, 'clip.mp4');
  const input = `-f rawvideo -pix_fmt rgb24 -s ${width}x${height} -r ${framesPerSecond} -i -`;
  // One thread and no version numbers: the same frames give the same bytes.
  const output = '-c:v libx264 -profile:v main -preset slow -crf 30 -pix_fmt yuv420p -threads 1 -movflags +faststart';
  const exact = '-fflags +bitexact -flags:v +bitexact -map_metadata -1';
  const options = `-loglevel error ${input} -an ${output} ${exact}`.split(' ');
  const ffmpeg = spawn('ffmpeg', [...options, file], { stdio: ['pipe', 'inherit', 'inherit'] });
  const closed = once(ffmpeg, 'close');
  try {
    for await (const frame of frames) if (!ffmpeg.stdin.write(frame)) await once(ffmpeg.stdin, 'drain');
    ffmpeg.stdin.end();
    const [code] = await closed;
    if (code !== 0) throw new Error(`ffmpeg ended with ${code}`);
    return await readFile(file);
  } finally {
    // It would wait for more frames when there are none to come.
    ffmpeg.kill();
    await rm(folder, { recursive: true });
  }
}

/** A clip of drawings. */
export function film({ frames, ...size }: Size & { frames: number }, draw: (frame: number) => string) {
  const { width, height } = size;
  async function* drawn() {
    for (let first = 0; first < frames; first += 8) {
      const count = Math.min(8, frames - first);
      const frame = (index: number) => pixelsOf(sharp(svg(width, height, draw(first + index))));
      yield* await Promise.all(Array.from({ length: count }, (_, index) => frame(index)));
    }
  }
  return encode(size, drawn());
}
