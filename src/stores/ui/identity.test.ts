/*
 * Checks what the app remembers and reports of an installation and its user: the device, the id,
 * the e-mail address and the usage records. A new root store over the same key-value storage plays
 * a restart of the app, so a test can start twice and see what was kept. Requests to the web
 * service end in one shared spy, whose recorded bodies show what was sent. Storage and recorded
 * calls are cleared after each test, or the next would begin as a known installation.
 */
import { runInAction } from 'mobx';
import { config } from '@/config';
import { keyValue } from '@/platform/keyValue';
import { baseApi } from '@/services/api';
import { AppMetricTypeCode } from '@/services/metrics';
import { attribution } from '@/services/outside/attribution';
import { RootStore } from '../RootStore';

config.privateRelayDomain = 'relay.example';
const post = vi.spyOn(baseApi, 'post').mockResolvedValue({});
const bodies = (path: string) => post.mock.calls.filter(([url]) => url.endsWith(path)).map(([, body]) => body);

afterEach(async () => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  // `mockClear` forgets the calls but keeps the resolved `{}`, so later posts still succeed.
  post.mockClear();
  await keyValue.clear();
});

async function started() {
  const { uiStore, appMetricsStore, accountStore } = new RootStore();
  const add = vi.spyOn(appMetricsStore, 'add').mockResolvedValue();
  // The id arrives asynchronously, and without it `uploadUserEmail` returns before it posts.
  await vi.waitFor(() => expect(uiStore.userGuid).not.toBeNull());
  return { uiStore, accountStore, add };
}

test('the device is described once, and again when its system changes', async () => {
  const { uiStore } = await started();
  // The start does it by itself after a moment.
  await vi.waitFor(async () => expect(await keyValue.get('userDeviceInfo')).not.toBeNull());
  expect(bodies('updateDeviceInfo')).toEqual([expect.objectContaining({ userId: uiStore.userGuid, model: '' })]);
  post.mockClear();
  await uiStore.uploadUserMetaData();
  expect(bodies('updateDeviceInfo')).toEqual([]);
  // The model stays the same and only the system version differs from the device's, which is
  // enough for one new upload.
  await keyValue.set('userDeviceInfo', JSON.stringify({ model: '', osVersion: '12' }));
  await uiStore.uploadUserMetaData();
  expect(bodies('updateDeviceInfo')).toHaveLength(1);
});

test('an installation keeps its id', async () => {
  const { userGuid } = (await started()).uiStore;
  expect(userGuid).toMatch(/^[\da-f]{8}-[\da-f]{4}-4/);
  await vi.waitFor(async () => expect(await keyValue.get('userGuid')).toBe(userGuid));
  expect((await started()).uiStore.userGuid).toBe(userGuid);
});

test.each([
  ['on while developing', true, false, true],
  ['on in a test build', false, true, true],
  ['off in a release', false, false, false],
])("the attribution's debug log is %s", async (_, isDeveloping, isTestBuild, isDebug) => {
  vi.stubGlobal('__DEV__', isDeveloping);
  config.isTestBuild = isTestBuild;
  const start = vi.spyOn(attribution, 'start');
  await started();
  // The spy may hold calls of earlier rows, so only the latest start counts.
  expect(start.mock.lastCall?.[0].isDebug).toBe(isDebug);
});

// Addresses are trimmed and put in lower case before they are compared, so two blanks count as
// nothing and leave the current address alone.
test.each([
  ['the first address', null, ' Ann@Lake.Example ', 'ann@lake.example'],
  ['another real address', 'ann@lake.example', 'ann@home.example', 'ann@home.example'],
  ['a relay for a real address', 'ann@lake.example', 'x1@relay.example', 'ann@lake.example'],
  ['a real address for a relay', 'x1@relay.example', 'ann@lake.example', 'ann@lake.example'],
  ['nothing', 'ann@lake.example', '  ', 'ann@lake.example'],
])('e-mail address: %s', async (_, current, next, expected) => {
  const { uiStore } = await started();
  runInAction(() => (uiStore.userEmail = current));
  uiStore.updateUserEmail(next);
  expect(uiStore.userEmail).toBe(expected);
});

test("the account's address is taken over, kept and sent once", async () => {
  await keyValue.set('userEmail', 'Old@Lake.Example');
  const { uiStore, accountStore } = await started();
  await vi.waitFor(async () => expect(await keyValue.get('userEmail')).toBe('old@lake.example'));
  // The store follows the account's address by itself. The uploaded flag is written only after the
  // post has succeeded, so waiting for it also waits for the request.
  runInAction(() => (accountStore.email = 'New@Lake.Example'));
  await vi.waitFor(async () => expect(await keyValue.get('userEmailUploaded')).toBe('true'));
  expect(uiStore.userEmail).toBe('new@lake.example');
  expect(bodies('updateEmail').at(-1)).toEqual({ userId: uiStore.userGuid, email: 'new@lake.example' });

  post.mockClear();
  const { uiStore: next } = await started();
  await next.tryUploadUserEmail();
  expect(bodies('updateEmail')).toEqual([]);

  // Without a signal another address waits for the next start.
  post.mockRejectedValueOnce(new Error('offline'));
  // The failed post removes the uploaded flag, and that makes the next start send again. Both
  // attempts are counted, hence two bodies.
  await next.uploadUserEmail('ann@home.example');
  await started();
  await vi.waitFor(() => expect(bodies('updateEmail')).toHaveLength(2));
});

test('usage records name the selected lake once the user has done something with a lake', async () => {
  const { uiStore, add } = await started();
  runInAction(() => (uiStore.selectedLake = { id: 36, name: 'Default', lakeType: 'TVA', location: {} } as never));
  add.mockClear();
  uiStore.startSession();
  uiStore.addAppMetric(AppMetricTypeCode.PatternOpened);
  // `null` as the lake keeps the record free of one, whereas leaving the argument out takes the
  // selected lake, here 36.
  uiStore.addAppMetric(AppMetricTypeCode.OnboardMapViewed, undefined, null);
  uiStore.stopSession();
  // The second stop must add no record, since the session has already ended.
  uiStore.stopSession();
  expect(add.mock.calls.map(([metric]) => [metric.userInteractionType, metric.lakeId])).toEqual([
    [AppMetricTypeCode.SessionStart, undefined],
    [AppMetricTypeCode.PatternOpened, 36],
    [AppMetricTypeCode.OnboardMapViewed, undefined],
    [AppMetricTypeCode.SessionEnd, 36],
  ]);
  expect(new Set(add.mock.calls.map(([metric]) => metric.sessionId)).size).toBe(1);
});
