import sharp from 'sharp';
const [out, f, l, t, w, h, z] = process.argv.slice(2);
await sharp(f!).extract({ left: +l!, top: +t!, width: +w!, height: +h! }).resize({ width: +w! * +z!, kernel: 'nearest' }).toFile(out!);
