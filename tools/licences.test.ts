import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { addLicences } from './licences';

test('libraries are found inside a workspace, and one may name no licence', async () => {
  const root = await mkdtemp(join(tmpdir(), 'fennick-licences-'));
  const files = {
    'app/node_modules/@named/one/package.json': { name: '@named/one', version: '1.2.3', license: 'MIT' },
    'app/node_modules/@named/one/node_modules/two/package.json': { name: 'two', version: '4.5.6' },
    'app/dist/index.js.map': {
      sources: [
        '/app/index.ts',
        '/app/node_modules/@named/one/a.js',
        '/app/node_modules/@named/one/node_modules/two/b.js',
      ],
    },
    'app/dist/index.js': {},
  };
  for (const [name, content] of Object.entries(files)) {
    await mkdir(join(root, name, '..'), { recursive: true });
    await writeFile(join(root, name), JSON.stringify(content));
  }
  const dist = join(root, 'app/dist');
  await addLicences(dist, root);
  const licences = await readFile(join(dist, 'licences.txt'), 'utf8');
  expect(licences.split(/\n+=*\n+/)).toEqual(['@named/one 1.2.3', 'MIT', 'two 4.5.6', 'No licence named']);
  expect(await readdir(dist)).toEqual(['index.js', 'licences.txt']);
  await rm(root, { recursive: true });
});
