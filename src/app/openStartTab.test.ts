import { keyValue } from '@/platform/keyValue';
import { MapType } from '@/stores/mapLayers';
import type { MapStore } from '@/stores/MapStore';
import { openStartTab } from './openStartTab';

const bounds = { min: { longitude: 1, latitude: 2 }, max: { longitude: 3, latitude: 4 } };

test('a restart can open the map at a layer, once', async () => {
  const mapStore = { selectedMapLayer: MapType.WindEffects } as MapStore;
  const frame = vi.fn();
  const uiStore = { frame } as never;
  const navigate = vi.fn();
  await keyValue.set('startOnMapTab', JSON.stringify({ mapType: MapType.Tides, targetBounds: bounds }));
  await openStartTab({ mapStore, uiStore }, { navigate });
  await openStartTab({ mapStore, uiStore }, { navigate });
  expect(mapStore.selectedMapLayer).toBe(MapType.Tides);
  expect([frame.mock.calls, navigate.mock.calls]).toEqual([[[bounds]], [['Map']]]);
});

test('an unreadable record leaves the app at home', async () => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const navigate = vi.fn();
  await keyValue.set('startOnMapTab', '{');
  await openStartTab({} as never, { navigate });
  expect(navigate).not.toHaveBeenCalled();
  expect(error).toHaveBeenCalledOnce();
  error.mockRestore();
});
