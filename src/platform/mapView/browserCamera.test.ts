import type { Map as BrowserMap } from 'maplibre-gl';
import { moveCamera } from './browserCamera';

test.each([
  ['a window that has just turned is measured before the camera sets out', 844, 390, ['resize', 'easeTo']],
  ['behind another tab the map keeps its size', 0, 0, ['easeTo']],
])('%s', (_, clientWidth, clientHeight, expected) => {
  const calls: string[] = [];
  const map = {
    getContainer: () => ({ clientWidth, clientHeight }),
    transform: { width: 390, height: 844 },
    resize: () => calls.push('resize'),
    easeTo: () => calls.push('easeTo'),
  };
  moveCamera(map as unknown as BrowserMap, { center: [-95, 33], duration: 250 });
  expect(calls).toEqual(expected);
});
