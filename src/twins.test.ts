import { readdirSync, readFileSync } from 'node:fs';

test("each of the browser's files is held to its twin for phones", () => {
  const held = [...readFileSync('src/twins.ts', 'utf8').matchAll(/'\.\/([^']+\.web)'/g)].map(([, file]) => file!);
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' });
  const present = files.filter((file) => /\.web\.tsx?$/.test(file)).map((file) => file.replace(/\.tsx?$/, ''));
  expect(held.toSorted()).toEqual(present.toSorted());
});
