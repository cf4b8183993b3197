import { reloadAppAsync } from 'expo';
import type { AlertButton } from 'react-native';
import { Alert } from '@/platform/alert';
import { keyValue } from '@/platform/keyValue';
import type { RootStore } from '@/stores/RootStore';
import { developerActions, testActions } from './developerActions';

vi.mock('expo', () => ({ reloadAppAsync: vi.fn(async () => undefined) }));
afterEach(async () => {
  vi.restoreAllMocks();
  await keyValue.clear();
});

const run = (text: string, stores: object) =>
  [...developerActions, ...testActions].find((action) => action.text === text)!.run(stores as RootStore);

test('all data goes once the user has confirmed it, after the stores have heard of it', async () => {
  const alert = vi.spyOn(Alert, 'alert').mockReturnValue();
  const triggerLogoutListeners = vi.fn();
  await keyValue.set('uiTheme', 'Dark');
  run('Clear All Data', { accountStore: { triggerLogoutListeners } });
  const [cancel, clear] = alert.mock.calls[0]![2] as AlertButton[];
  expect([cancel?.text, cancel?.onPress]).toEqual(['Cancel', undefined]);
  expect(triggerLogoutListeners).not.toHaveBeenCalled();

  clear!.onPress!();
  await vi.waitFor(() => expect(alert).toHaveBeenLastCalledWith('Data Cleared', expect.any(String), expect.any(Array)));
  expect(triggerLogoutListeners).toHaveBeenCalledOnce();
  expect(await keyValue.keys()).toEqual([]);
});

const bounds = { min: { longitude: -96, latitude: 32 }, max: { longitude: -95, latitude: 33 } };

test.each([
  ['with a lake', { bounds }, '{"mapType":"Tides","targetBounds":{"min":{"longitude":-96,"latitude":32}', [[bounds]]],
  ['without a lake', null, '{"mapType":"Tides"}', []],
])('the app starts anew on a map layer %s', async (_, selectedLake, record, framed) => {
  const [navigate, frame, resetAllTooltipData] = [vi.fn(), vi.fn(), vi.fn()];
  const stores = {
    uiStore: { selectedLake, frame, tabNavigation: { navigate } },
    mapStore: {},
    toolTipStore: { resetAllTooltipData },
  };
  run('Map: Tides', stores);
  await vi.waitFor(() => expect(reloadAppAsync).toHaveBeenCalled());
  vi.mocked(reloadAppAsync).mockClear();
  expect(stores.mapStore).toEqual({ selectedMapLayer: 'Tides' });
  expect(await keyValue.get('startOnMapTab')).toContain(record);
  expect([frame.mock.calls, navigate.mock.calls]).toEqual([framed, [['Map']]]);
});
