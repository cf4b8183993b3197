import { act, fireEvent, render, screen } from '@testing-library/react';
import { geolocation } from '@/platform/geolocation';
import { locationService } from '@/services/LocationService';
import { PushPermission } from '@/services/outside/messaging';
import { AlertHost } from '@/platform/alert';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { LocationOnboardView } from './LocationOnboardView';
import { NotificationsOnboardView } from './NotificationsOnboardView';

function open(View: typeof LocationOnboardView) {
  const stores = new RootStore();
  const onClose = vi.fn();
  render(
    <StoresContext value={stores}>
      <View onClose={onClose} />
      <AlertHost colors={stores.uiStore.colors} />
    </StoresContext>,
  );
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  return { stores, onClose, press };
}

beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue());
afterEach(() => void vi.restoreAllMocks());

test.each([
  ['granted', async () => 'granted'],
  ['denied', async () => 'denied'],
  ['failing', () => Promise.reject(new Error('no provider'))],
])('with the location %s the app goes on', async (_, requestPermission) => {
  vi.spyOn(geolocation, 'requestPermission').mockImplementation(requestPermission);
  const { onClose, press } = open(LocationOnboardView);
  await press('Next');
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(locationService.currentLocation).toBeNull();
});

test.each([
  ['a yes', PushPermission.Granted, [true]],
  ['a no, once it is explained', PushPermission.Denied, []],
  ['no answer', null, []],
])('after %s to messages the app goes on', async (_, permission, optIns) => {
  const { stores, onClose, press } = open(NotificationsOnboardView);
  const { accountStore, customerIOService } = stores;
  vi.spyOn(customerIOService, 'promptForPushPermission').mockResolvedValue(permission);
  const sent: unknown[] = [];
  accountStore.authenticatedApi.defaults.adapter = async (config) => {
    sent.push((JSON.parse(config.data as string) as Record<string, unknown>).isOptedInToPushNotifications);
    return { config, data: null, status: 204, statusText: '', headers: {} };
  };
  await press('Next');
  if (permission === PushPermission.Denied) await press('Cancel');
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(sent).toEqual(optIns);
});
