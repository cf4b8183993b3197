import { CustomerIOService } from './CustomerIOService';
import { messaging, PushPermission } from './outside/messaging';

const warn = vi.spyOn(console, 'warn');
const error = vi.spyOn(console, 'error');

beforeEach(() => {
  warn.mockReturnValue();
  error.mockReturnValue();
  vi.useFakeTimers();
  vi.spyOn(messaging, 'getPushPermission').mockResolvedValue(PushPermission.Granted);
});

afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

const missing = async () => null;
const failing = async () => {
  throw new Error('no network');
};

test.each([
  { name: 'comes with the third try', tries: [missing, failing, async () => 'token'], after: 1000, result: true },
  { name: 'never comes', tries: Array(7).fill(missing), after: 5500, result: false },
  { name: 'always fails', tries: Array(7).fill(failing), after: 5500, result: false, warning: 'no network' },
])('a device token that $name', async ({ tries, after, result, warning }) => {
  const getToken = vi.spyOn(messaging, 'getDeviceToken');
  tries.forEach((answer) => getToken.mockImplementationOnce(answer));
  const register = vi.spyOn(messaging, 'registerDeviceToken');
  const service = new CustomerIOService();
  const started = Date.now();
  const registration = service.checkAndRegisterDeviceToken().then((value) => [value, Date.now() - started]);
  await vi.advanceTimersByTimeAsync(1);
  expect(await service.checkAndRegisterDeviceToken()).toBe(false); // one at a time
  await vi.runAllTimersAsync();

  expect(await registration).toEqual([result, after]);
  expect(getToken).toHaveBeenCalledTimes(result ? 3 : 6);
  expect(register.mock.calls).toEqual(result ? [['token']] : []);
  expect(warn.mock.calls).toEqual(warning ? [['CustomerIO: Token not available after retries:', warning]] : []);
});

test('without the permission no token is asked for, and the user is asked once', async () => {
  vi.mocked(messaging.getPushPermission).mockResolvedValue(PushPermission.NotDetermined);
  const getToken = vi.spyOn(messaging, 'getDeviceToken').mockResolvedValue('token');
  const ask = vi.spyOn(messaging, 'requestPushPermission').mockResolvedValueOnce(PushPermission.Denied);
  const service = new CustomerIOService();
  expect(await service.checkAndRegisterDeviceToken()).toBe(false);
  expect(await service.promptForPushPermission()).toBe(PushPermission.Denied);
  expect(getToken).not.toHaveBeenCalled();

  vi.mocked(messaging.getPushPermission).mockResolvedValue(PushPermission.Granted);
  expect(await service.promptForPushPermission()).toBe(PushPermission.Granted);
  expect(ask).toHaveBeenCalledTimes(1);
  expect(getToken).toHaveBeenCalledTimes(1);
});

test('after a failed start every operation gives its empty result', async () => {
  vi.spyOn(messaging, 'start').mockImplementation(failing);
  const identify = vi.spyOn(messaging, 'identify');
  const service = new CustomerIOService();
  await service.identifyUser('7');
  await service.trackEvent('lake_opened', {});
  expect([await service.getPushPermissionStatus(), await service.promptForPushPermission()]).toEqual([null, null]);
  expect(identify).not.toHaveBeenCalled();
  expect(error.mock.calls.map(([text]) => text)).toEqual([
    'CustomerIO: Initialization failed',
    'CustomerIO: Failed to initialize',
  ]);
  expect(warn.mock.calls.flat()).toEqual([
    'CustomerIO: Not initialized, skipping identify user',
    "CustomerIO: Not initialized, skipping track event 'lake_opened'",
    'CustomerIO: Not initialized, cannot prompt for push permission',
  ]);
});
