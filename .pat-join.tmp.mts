import sharp from 'sharp';
const [out, ...files] = process.argv.slice(2);
const metas = await Promise.all(files.map((f) => sharp(f).metadata()));
const width = metas.reduce((s, m) => s + m.width! + 10, 0), height = Math.max(...metas.map((m) => m.height!));
let left = 0;
await sharp({ create: { width, height, channels: 3, background: '#f0f' } }).composite(files.map((input, i) => { const r = { input, top: 0, left }; left += metas[i]!.width! + 10; return r; })).png().toFile(out!);
