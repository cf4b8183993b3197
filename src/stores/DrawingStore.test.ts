import { DrawingStore, DrawTool, type Sketch } from './DrawingStore';
import type { LngLat } from '@/platform/mapView/types';
import { SettingsStore } from './SettingsStore';

function setUp(tool: DrawTool = DrawTool.Freehand) {
  const store = new DrawingStore(new SettingsStore());
  store.toggleDrawTool(tool);
  return store;
}

function draw(store: DrawingStore, ...places: LngLat[]) {
  store.touchStarted(places[0]!);
  for (const place of places.slice(1)) store.touchMoved(place);
  store.touchEnded(places.at(-1)!);
}

const paths = (sketches: readonly Sketch[]) => sketches.map(({ coordinates }) => coordinates);
const [a, b, c]: LngLat[] = [
  [1, 1],
  [2, 2],
  [3, 1],
];

test.each([
  ['a freehand stroke follows the finger', DrawTool.Freehand, [a, b, c], [[a, b, c]]],
  ['a freehand tap leaves nothing', DrawTool.Freehand, [a], []],
  ['an arrow is straight', DrawTool.Arrow, [a, b, c], [[a, c]]],
  ['an arrow stays without a movement', DrawTool.Arrow, [a], [[a, a]]],
] as [string, DrawTool, LngLat[], LngLat[][]][])('%s', (_, tool, touches, expected) => {
  const store = setUp(tool);
  draw(store, ...touches);
  expect(paths(store.features)).toEqual(expected);
});

test('undone sketches come back in order, until something new is drawn', () => {
  const store = setUp();
  draw(store, a!, b!);
  store.setColor('#0000FF');
  draw(store, b!, c!);
  store.undo();
  store.undo();
  expect(store.featureCollection).toBeNull();
  store.redo();
  expect(paths(store.features)).toEqual([[a, b]]);
  expect(store.features[0]!.color).toBe('#FF0000');
  expect(store.redoEnabled).toBe(true);
  draw(store, c!);
  expect(store.redoEnabled).toBe(false);
});

test('a stroke that was cleared or undone under the finger stays away', () => {
  const store = setUp();
  draw(store, a!, b!);
  store.touchStarted(b!);
  store.touchMoved(c!);
  store.undo();
  store.touchMoved(a!);
  store.touchEnded(a!);
  expect(paths(store.features)).toEqual([[a, b]]);
});

test('switching the tools off deselects the tool and keeps the sketches', () => {
  const store = setUp();
  store.toggleDrawingEnabled();
  draw(store, a!, b!);
  store.toggleDrawingEnabled();
  expect(store.selectedDrawTool).toBeNull();
  draw(store, b!, c!);
  expect(store.featureCollection!.features).toEqual([
    {
      type: 'Feature',
      properties: { color: '#FF0000', type: 'Freehand' },
      geometry: { type: 'LineString', coordinates: [a, b] },
    },
  ]);
});
