import type { Map as BrowserMap } from 'maplibre-gl';
import { LayerStack } from './LayerStack';
import type { LayerSpecification, SourceSpecification } from './types';

/** A map that only keeps its lists. Its style has roads and labels. */
function createMap() {
  const order = ['roads', 'labels'];
  const sources = new Map<string, SourceSpecification>();
  const changes: string[] = [];
  const change =
    (name: string) =>
    (...details: unknown[]) =>
      void changes.push([name, ...details.slice(0, 3).map((detail) => JSON.stringify(detail))].join(' '));
  const map = {
    getLayersOrder: () => [...order],
    addLayer: ({ id }: LayerSpecification, before?: string) => {
      order.splice(before === undefined ? order.length : order.indexOf(before), 0, id);
      change('add')(id);
    },
    removeLayer: (id: string) => {
      order.splice(order.indexOf(id), 1);
      change('remove')(id);
    },
    addSource: (id: string, spec: SourceSpecification) => sources.set(id, spec),
    removeSource: (id: string) => sources.delete(id),
    getSource: () => ({ setData: change('data') }),
    setPaintProperty: change('paint'),
    setLayoutProperty: change('layout'),
    setFilter: change('filter'),
    setLayerZoomRange: change('zoom'),
  };
  return { map: map as unknown as BrowserMap, order, sources, changes };
}

const source = (tiles: string): SourceSpecification => ({ type: 'vector', tiles: [tiles] });
const line = (id: string, paint: object = {}) =>
  ({ id, type: 'line', source: 'water', 'source-layer': 'lakes', paint }) as LayerSpecification;
const place = (aboveLayerId?: string, belowLayerId?: string) => ({ aboveLayerId, belowLayerId });
const changed = () => Promise.resolve();

test('layers find their places whatever comes first, and again on another style', async () => {
  const stack = new LayerStack();
  const first = createMap();
  stack.attach(first.map);
  stack.setLayer({ spec: line('late'), ...place('anchor') });
  stack.setLayer({ spec: line('top'), ...place() });
  stack.setLayer({ spec: line('anchor'), ...place(undefined, 'labels') });
  await changed();
  expect(first.order).toEqual(['roads', 'labels']);

  stack.setSource('water', source('a'));
  await changed();
  const complete = ['roads', 'anchor', 'late', 'labels', 'top'];
  expect(first.order).toEqual(complete);

  stack.removeLayer('late');
  await changed();
  stack.setLayer({ spec: line('late'), ...place('anchor') });
  await changed();
  expect(first.order).toEqual(complete);

  const second = createMap();
  stack.attach(second.map);
  expect(second.order).toEqual(complete);
});

test('new tiles bring the layers of a source back to their places', async () => {
  const stack = new LayerStack();
  const { map, order, sources } = createMap();
  stack.attach(map);
  stack.setSource('water', source('a'));
  stack.setLayer({ spec: line('lower'), ...place('roads') });
  stack.setLayer({ spec: line('upper'), ...place('lower') });
  await changed();
  stack.setSource('water', source('b'));
  await changed();
  expect(order).toEqual(['roads', 'lower', 'upper', 'labels']);
  expect([...sources.values()]).toEqual([source('b')]);
});

test('a change of style touches only what differs', async () => {
  const stack = new LayerStack();
  const { map, changes } = createMap();
  stack.attach(map);
  stack.setSource('water', source('a'));
  stack.setLayer({ spec: line('shore', { 'line-width': 1, 'line-color': 'red' }), ...place() });
  await changed();
  changes.length = 0;
  stack.setSource('water', source('a'));
  stack.setLayer({ spec: line('shore', { 'line-width': 2, 'line-color': 'red' }), ...place() });
  await changed();
  expect(changes).toEqual(['paint "shore" "line-width" 2']);
});
