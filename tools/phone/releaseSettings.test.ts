import { readFileSync } from 'node:fs';
import { missingSettings } from './releaseSettings';

const lacking = missingSettings({});

test('a release needs whatever else the local service would answer', () => {
  const settings = [...readFileSync('src/config.ts', 'utf8').matchAll(/env\.(\w+) \|\|/g)].map(([, name]) => name);
  expect(settings.length).toBeGreaterThan(0);
  expect(lacking).toEqual(settings);
});

const complete = Object.fromEntries(lacking.map((name) => [name, 'https://fennick.example']));

test.each([
  ['all are there', {}, []],
  ['one is for development', { EXPO_PUBLIC_TILES_URL: 'http://192.168.1.2:8080' }, ['EXPO_PUBLIC_TILES_URL']],
  ['a style needs a token', { EXPO_PUBLIC_MAP_STYLE_DARK: 'mapbox://styles/dark' }, ['EXPO_PUBLIC_MAP_ACCESS_TOKEN']],
  [
    'a style has its token',
    { EXPO_PUBLIC_MAP_STYLE_DARK: 'mapbox://styles/dark', EXPO_PUBLIC_MAP_ACCESS_TOKEN: 'pk' },
    [],
  ],
])('%s', (_, settings, missing) => {
  expect(missingSettings({ ...complete, ...settings })).toEqual(missing);
});
