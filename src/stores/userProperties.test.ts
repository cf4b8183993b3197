/*
 * Runs the property store of an app against a fake account service, over a network and a clock
 * that the tests control. A test starts an app on a device and mostly signs it in, changes values
 * through `properties`, and meanwhile cuts the signal, makes requests fail, kills the app or lets
 * hours pass. It then compares two ends: what `getCachedValue` shows on the device and what the
 * service holds for the account. Service, network and device are made anew before each test, while
 * a device outlives the apps started on it, so a kill followed by another start shows what was
 * stored.
 */
import { reaction } from 'mobx';
import { FakeAccountService } from './testing/FakeAccountService';
import { type FakeApp, FakeDevice } from './testing/FakeDevice';
import { during, useFakeClock, wait } from './testing/fakeClock';
import { FakeNetwork, type FakeRequest } from './testing/FakeNetwork';
import { FAVORITES, REMOVED_FAVORITES } from '@/services/userProperties/lists';

const HOUR = 3_600_000;
/**
 * The account's id is part of the key, so votes of one account can be told from those of another
 * even when both lie on the same device.
 */
const votesOf = (accountId: string) => `requested_unavailable_feature_votes:${accountId}`;

useFakeClock();

/**
 * Replaced before each test. The helpers below name `device` as a default parameter, which is
 * evaluated at the call, so they get the device of the running test.
 */
let service: FakeAccountService;
let network: FakeNetwork;
let device: FakeDevice;
beforeEach(() => {
  service = new FakeAccountService();
  // The network gets the service's `answer`, so devices that share this network also share the
  // accounts behind it.
  network = new FakeNetwork(service.answer);
  device = new FakeDevice(network);
});

/**
 * The count is thrown away; what matters is having waited for it, because tests go on to read
 * `getCachedValue`, which answers at once and cannot wait for anything itself.
 */
async function startApp(on = device): Promise<FakeApp> {
  const app = await on.start();
  await during(app.properties.getPendingOperationsCount());
  return app;
}

/**
 * The sign-in comes after the start has finished, so values stored on the device are there before
 * those of the account join them.
 */
async function startSignedIn(accountId = 'ann', on = device): Promise<FakeApp> {
  const app = await startApp(on);
  await during(service.signIn(app.account, accountId));
  return app;
}

/**
 * The values sent, in the order of the requests and from all devices on this network. A request
 * without a body counts as undefined instead of being left out.
 */
const changes = () => network.requests.filter(({ method }) => method !== 'GET').map(({ body }) => body?.value);

test('signed out, values wait on this device and outlast the app', async () => {
  const { properties } = await startApp();
  expect(await during(properties.setProperty('species', 'smallmouth'))).toMatchObject({ id: 0, value: 'smallmouth' });
  await during(properties.setProperty('species', 'largemouth'));
  // False says that there was nothing to delete, yet the deletion is queued all the same, as the
  // next check shows: the device can't know what an account will hold.
  expect(await during(properties.deleteProperty('unknown'))).toBe(false);
  // Two changes of `species` leave one entry with the newer value, so the queue doesn't grow with
  // repeated changes of a key.
  expect(await during(properties.getPendingOperations())).toMatchObject([
    { type: 'set', key: 'species', value: 'largemouth' },
    { type: 'delete', key: 'unknown' },
  ]);
  device.kill();
  expect((await startApp()).properties.getCachedValue('species')).toBe('largemouth');
  // Covers the whole test, the restart included: without an account nothing may go out.
  expect(network.requests).toEqual([]);
});

test('views hear of a change, also of a change of user', async () => {
  const { properties, account } = await startApp();
  const seen: unknown[] = [];
  // A reaction skips the value it starts with and runs when the result differs from the one
  // before, so `seen` holds real changes alone.
  reaction(
    () => properties.getCachedValue('species'),
    (value) => seen.push(value),
  );
  service.put('ann', 'species', 'spotted bass');
  void properties.setProperty('species', 'largemouth');
  await during(service.signIn(account, 'ann'));
  // Exactly two entries also means that no empty value shows in between, while the signed-out
  // values make way for those of the account.
  expect(seen).toEqual(['largemouth', 'spotted bass']);
});

test('values reach the service in order, and a refused one is undone', async () => {
  const { properties } = await startSignedIn();
  // All three start before the first is answered. They have to go out one by one, neither merged
  // into the last nor overtaking each other.
  await during(Promise.all([1, 2, 3].map((value) => properties.setProperty('k', value))));
  expect(changes()).toEqual([1, 2, 3]);

  // These conditions are shares of the requests: 1 makes all of them fail, 0 none.
  network.conditions = { ...network.conditions, failed: 1 };
  const refused = properties.setProperty('k', 4);
  // Read before any answer can have come, so the new value has to show at once. After the refusal
  // it goes back to 3, the last value the service took, and not to an empty one.
  expect(properties.getCachedValue('k')).toBe(4);
  await expect(during(refused)).rejects.toMatchObject({ response: { status: 503 } });
  expect(properties.getCachedValue('k')).toBe(3);
  await expect(properties.setProperty('k', null as never)).rejects.toThrow('setProperty requires a non-null value.');
});

test('a token that the service no longer takes is replaced, and nobody notices', async () => {
  const { properties, account } = await startSignedIn();
  // The device's clock is behind: there the token is good for another hour.
  account.accessTokenExpiration = new Date(Date.now() + 2 * HOUR);
  // By the app's own reckoning half an hour is left (2 hours less 1.5), so the expiry date gives
  // it no reason to renew the token. The refusal by the service has to do that.
  await wait(1.5 * HOUR);
  await during(properties.setProperty(FAVORITES, [1]));
  expect(service.valueOf('ann', FAVORITES)).toEqual([1]);
});

test('a change waits while the service refuses every token', async () => {
  const { properties, account } = await startSignedIn();
  network.conditions = { ...network.conditions, refused: 1 };
  // Resolves although nothing has arrived. A refused token says nothing about the value, so unlike
  // after a 503 the change is kept, and the user isn't signed out either.
  await during(properties.setProperty('k', 1));
  expect([account.isLoggedIn, properties.getCachedValue('k')]).toEqual([true, 1]);
  network.conditions = { ...network.conditions, refused: 0 };
  await wait(HOUR);
  expect(service.valueOf('ann', 'k')).toBe(1);
});

test('a value is asked for again after five minutes; without a network the old one serves', async () => {
  const { properties } = await startSignedIn();
  await during(properties.setProperty('k', 'old'));
  service.put('ann', 'k', 'new');
  // One second short of the five minutes (300,000 ms), so the cached value is still served
  // although the service has a newer one.
  await wait(299_000);
  expect(await during(properties.getProperty('k'))).toBe('old');
  await wait(1000);
  network.isOnline = false;
  // The value is now due, but an old value beats an error. A key with no cached value has nothing
  // to fall back on and rejects.
  expect(await during(properties.getProperty('k'))).toBe('old');
  await expect(during(properties.getProperty('other'))).rejects.toThrow();
  network.isOnline = true;
  // The failed attempt must not count as a fresh look, or the old value would be served for
  // another five minutes.
  expect(await during(properties.getProperty('k'))).toBe('new');
  expect(await during(properties.hasProperty('other'))).toBe(false);
});

test('twenty changes made offline for an hour arrive, with a restart in between', async () => {
  let { properties } = await startSignedIn();
  network.isOnline = false;
  const keys = Array.from({ length: 20 }, (_, index) => `key ${index}`);
  for (const [index, key] of keys.entries()) {
    void properties.setProperty(key, index);
    // Twenty steps of three minutes make up the hour. The kill comes after the step with index 10,
    // so eleven changes have to come back from storage and nine are made by the second app.
    await wait(HOUR / 20);
    if (index !== 10) continue;
    device.kill();
    // Assigns the outer variable, so the remaining changes go to the new app and not to the killed
    // one.
    ({ properties } = await startApp());
  }
  network.isOnline = true;
  await wait(60_000);
  expect(keys.map((key) => service.valueOf('ann', key))).toEqual(keys.map((_, index) => index));
  expect(properties.pendingOperationsCount).toBe(0);
});

test('a change that the service keeps refusing is given up and stays on this device', async () => {
  const { properties } = await startSignedIn();
  network.isOnline = false;
  // Resolves while offline, so nobody is waiting any more when the service refuses later. That is
  // the difference from a refusal during the call, which rejects and undoes the value.
  await during(properties.setProperty('k', 1));
  Object.assign(network, { isOnline: true, conditions: { ...network.conditions, failed: 1 } });
  await wait(10 * 60_000);
  // The queue gets empty though nothing was accepted: retries come to an end within ten minutes,
  // and the value goes on showing here.
  expect(properties.pendingOperationsCount).toBe(0);
  expect(properties.getCachedValue('k')).toBe(1);
});

test('a late pull does not bring back an older value', async () => {
  const { properties } = await startSignedIn();
  await during(properties.setProperty('k', 'old'));
  await wait(HOUR);
  const pull = properties.checkForServerChanges();
  // Halfway through the longest delay the pull is under way. Taking the delay away then lets the
  // new value overtake it, so the pull may come back with the old one.
  await wait(network.conditions.maxDelayMs / 2);
  network.conditions = { ...network.conditions, maxDelayMs: 0 };
  void properties.setProperty('k', 'new');
  await during(pull);
  expect(properties.getCachedValue('k')).toBe('new');
  // Looks again a second later, in case something delayed overwrites the value on either side.
  await wait(1000);
  expect([properties.getCachedValue('k'), service.valueOf('ann', 'k')]).toEqual(['new', 'new']);
});

test('signing in joins the favourites, sends what only this device knew and takes over the rest', async () => {
  const { properties, account } = await startApp();
  for (const [key, value] of Object.entries({
    [FAVORITES]: [7],
    species: 'here',
    product: 'here',
    [votesOf('bob')]: [1],
  }))
    await during(properties.setProperty(key, value));
  // Put there before the sign-in, so that both sides know `product` and the favourites, while
  // `species` is known on this device alone.
  service.put('ann', FAVORITES, [8]);
  service.put('ann', 'product', 'there');
  await during(service.signIn(account, 'ann'));
  // The lists are joined, the account's lakes first: [8] and [7] give [8, 7]. For `product`, known
  // to both, the account wins. Bob's votes are neither sent to Ann's account nor shown to her.
  const expected = { [FAVORITES]: [8, 7], species: 'here', product: 'there' };
  expect(service.valuesOf('ann')).toEqual(expected);
  expect(await during(properties.getAllPropertiesAsObject())).toEqual(expected);
  // The signed-out copy has to go once it is handed over, or the next account to sign in would get
  // it too.
  expect(device.keyValue.has('@UserProperties:anonymous:cache')).toBe(false);
});

test('what the service has lost is written back at the next sign-in', async () => {
  const { properties, account } = await startSignedIn();
  const values = { species: 'largemouth', [FAVORITES]: [1] };
  await during(properties.setProperties(values));
  await during(account.clearAllTokens());
  // The service forgets everything while the user is signed out, so the device holds the last copy
  // of these values.
  service.properties.clear();
  await during(service.signIn(account, 'ann'));
  // The favourite shows right after the sign-in; the service gets the values back later, within
  // the 70 seconds that follow.
  expect(properties.getCachedValue(FAVORITES)).toEqual([1]);
  await wait(70_000);
  expect(service.valuesOf('ann')).toEqual(values);
});

test('when nothing can be fetched at sign-in, the next favourite still joins the list of the account', async () => {
  service.put('ann', FAVORITES, [1, 2]);
  service.put('ann', 'species', 'there');
  const { properties, account } = await startApp();
  await during(properties.setProperty('species', 'here'));
  network.isOnline = false;
  // The account is known now, but not its values. What was set while signed out can't be compared
  // with them yet and has to wait.
  await during(service.signIn(account, 'ann'));
  await during(properties.setProperty(FAVORITES, [3]));
  network.isOnline = true;
  await wait(60_000);
  // The late joining follows the same rule as an ordinary sign-in: the 3 is added to [1, 2]
  // instead of replacing the list, and the account's `species` wins over the one set here.
  expect(service.valuesOf('ann')).toEqual({ [FAVORITES]: [1, 2, 3], species: 'there' });
  expect(properties.getCachedValue('species')).toBe('there');
});

test('after signing out the favourites stay, also over a restart; votes go', async () => {
  const { properties, account } = await startSignedIn();
  await during(properties.setProperties({ [FAVORITES]: [1], [votesOf('ann')]: [2] }));
  await during(account.clearAllTokens());
  await wait(1000);
  // Favourites belong to the device's view as well and stay visible, while a key with the
  // account's id in it must not show once that account is gone.
  expect([properties.getCachedValue(FAVORITES), properties.getCachedValue(votesOf('ann'))]).toEqual([[1], null]);
  device.kill();
  expect((await startApp()).properties.getCachedValue(FAVORITES)).toEqual([1]);
});

test('what began for one account neither shows nor is sent for the next', async () => {
  const { properties, account } = await startSignedIn('ann');
  // Put there after the sign-in, so the device can learn of it through the pull below, which is
  // still running when the user changes.
  service.put('ann', 'secret', 'of Ann');
  void during(properties.getAllProperties());
  void properties.setProperty('late', 'from Ann');
  network.isOnline = false;
  // Three kinds of leftovers now exist: a pull and a change begun with a signal, and a change
  // begun without one.
  void properties.setProperty('waiting', 'from Ann');
  await during(service.signIn(account, 'bob')); // without signing out first
  network.isOnline = true;
  await wait(HOUR);
  expect(await during(properties.getAllPropertiesAsObject())).toEqual({});
  expect(service.valuesOf('bob')).toEqual({});

  await during(service.signIn(account, 'ann'));
  // Nothing is lost by keeping it from Bob: both of Ann's changes wait under her account and
  // arrive when she is back.
  expect(service.valuesOf('ann')).toEqual({ secret: 'of Ann', late: 'from Ann', waiting: 'from Ann' });
});

test('a lake removed on one device and starred again on the other stays a favourite on both', async () => {
  const tablet = new FakeDevice(network);
  const phoneApp = await startSignedIn('ann', device);
  const tabletApp = await startSignedIn('ann', tablet);
  const apps = [phoneApp, tabletApp];
  const activate = async () => {
    await wait(HOUR);
    await during(Promise.all(apps.map(({ properties }) => properties.checkForServerChanges())));
    return apps.map(({ properties }) => properties.getCachedValue(FAVORITES));
  };
  await during(phoneApp.properties.setProperty(FAVORITES, [1, 2]));
  // The tablet's list names neither 1 nor 2. It counts as "3 was added", not as "these are all the
  // lakes", hence [1, 2, 3] on both.
  await during(tabletApp.properties.setProperty(FAVORITES, [3]));
  expect(await activate()).toEqual([
    [1, 2, 3],
    [1, 2, 3],
  ]);
  // Measured against [1, 2, 3], this list takes 2 away. The removal leaves a mark, which tells the
  // tablet that the missing lake was removed and isn't just unknown there.
  await during(phoneApp.properties.setProperty(FAVORITES, [1, 3]));
  expect(await activate()).toEqual([
    [1, 3],
    [1, 3],
  ]);
  expect(tabletApp.properties.getCachedValue(REMOVED_FAVORITES)).toEqual([2]);
  // Starring 2 again has to beat its mark. The lake goes to the end of the list, as a new one
  // does.
  await during(tabletApp.properties.setProperty(FAVORITES, [1, 3, 2]));
  expect(await activate()).toEqual([
    [1, 3, 2],
    [1, 3, 2],
  ]);
});

test.each([
  ['a removed star stays away', [], [1], [2]],
  ['a new star stays', [1], [], [1, 2]],
])('%s, though the phone was closed right after it had said the opposite', async (_, first, onPhone, expected) => {
  // First row: the phone stars 1, the tablet removes it, and the phone, still showing 1, adds 2.
  // The list [1, 2] must count as adding 2 alone, which gives [2]. The second row is the reverse:
  // the phone removes 1, the tablet stars it again, and the phone's [2] must not remove it once
  // more.
  service.put('ann', FAVORITES, first);
  await during((await startSignedIn()).properties.setProperty(FAVORITES, onPhone));
  device.kill();
  await wait(HOUR);
  const tablet = await startSignedIn('ann', new FakeDevice(network));
  await during(tablet.properties.setProperty(FAVORITES, first));
  await wait(HOUR);

  // Without a signal the phone starts from its own outdated list, so the change below is made
  // without knowing what the tablet did.
  network.isOnline = false;
  const { properties } = await startApp();
  await during(properties.setProperty(FAVORITES, [...onPhone, 2]));
  network.isOnline = true;
  await wait(HOUR);
  expect([properties.getCachedValue(FAVORITES), service.valueOf('ann', FAVORITES)]).toEqual([expected, expected]);
});

test('a stray 404 for the list of properties costs no star and no mark', async () => {
  let strays = 0;
  // Answers 404 as often as `strays` says and then passes requests on. Below zero the comparison
  // stays false, so the counter needs no reset.
  const answer = (request: FakeRequest) => (strays-- > 0 ? { status: 404 } : service.answer(request));
  service.put('ann', FAVORITES, [6, 7]);
  const { properties } = await startSignedIn('ann', new FakeDevice(new FakeNetwork(answer)));
  service.put('ann', FAVORITES, [6, 7, 8]);
  service.put('ann', REMOVED_FAVORITES, [5]);
  strays = 1;
  await during(properties.setProperty(FAVORITES, [7, 9]));
  // Against the known [6, 7] the change removes 6 and adds 9. Applied to the service's [6, 7, 8]
  // that gives [7, 8, 9], and the mark of 6 joins that of 5. Taking the 404 for an empty list
  // would lose the 8 and the mark of 5.
  expect(service.valuesOf('ann')).toEqual({ [FAVORITES]: [7, 8, 9], [REMOVED_FAVORITES]: [5, 6] });
});

test('a new star takes the others along to a service that tells of none', async () => {
  service.put('ann', FAVORITES, [7, 8]);
  const { properties } = await startSignedIn();
  service.properties.clear();
  // Only 9 is new here, but sending just that would leave the service with [9]. With no list
  // there, the whole one goes out.
  await during(properties.setProperty(FAVORITES, [7, 8, 9]));
  expect(service.valueOf('ann', FAVORITES)).toEqual([7, 8, 9]);
});

test('a star that was taken away again without a signal stays away', async () => {
  const first = await startSignedIn();
  network.isOnline = false;
  await during(first.properties.setProperty(FAVORITES, [1]));
  device.kill();
  const { properties } = await startApp();
  await during(properties.setProperty(FAVORITES, []));
  network.isOnline = true;
  // Several rounds, because a star that was wrongly kept could come back with a later pull or
  // retry. A missing list and an empty one count as the same.
  for (let round = 0; round < 3; round++) {
    await wait(HOUR);
    await during(properties.checkForServerChanges());
    expect([properties.getCachedValue(FAVORITES) ?? [], service.valueOf('ann', FAVORITES) ?? []]).toEqual([[], []]);
  }
});

test('a change that is refused after its user has signed out waits for the next sign-in', async () => {
  const { properties, account } = await startSignedIn();
  // The answer takes longer than signing out.
  network.conditions = { ...network.conditions, failed: 1, maxDelayMs: 10_000 };
  const change = properties.setProperty(FAVORITES, [1]);
  // Long enough for the request to be on its way, and far shorter than the 10 seconds its answer
  // may take.
  await wait(50);
  void account.clearAllTokens();
  // Resolves although the request fails: its user has left, so the change is neither undone nor
  // reported but kept for the account.
  await during(change);
  network.conditions = { ...network.conditions, failed: 0 };
  await during(service.signIn(account, 'ann'));
  await wait(HOUR);
  expect(service.valueOf('ann', FAVORITES)).toEqual([1]);
});

test('what another tab has sent, or the user has changed there, is not sent again', async () => {
  const first = await startSignedIn();
  network.isOnline = false;
  await during(first.properties.setProperty(FAVORITES, [1]));
  // Not signed in separately: the tab finds the account and the waiting star in the storage that
  // it shares with the first one.
  const second = await startApp(device.openTab());
  expect(second.properties.getCachedValue(FAVORITES)).toEqual([1]);
  await during(second.properties.setProperty(FAVORITES, []));
  await wait(100);
  // The first tab has to learn of the removal, since its own queue held the star. Otherwise it
  // would send the star once the signal is back.
  expect(first.properties.getCachedValue(FAVORITES) ?? []).toEqual([]);
  network.isOnline = true;
  for (const { properties } of [first, second]) await during(properties.checkForServerChanges());
  await wait(HOUR);
  expect(service.valueOf('ann', FAVORITES) ?? []).toEqual([]);
  // Flattening drops empty lists, so a second 1 in here would be the star itself, sent although it
  // had been taken back.
  expect(changes().flat()).toEqual([1]); // the mark of the removed lake
});

test('without readable credentials the last favourites go on showing', async () => {
  const { properties } = await startSignedIn();
  await during(properties.setProperties({ [FAVORITES]: [1], [votesOf('ann')]: [2] }));
  device.kill();
  // Takes the credentials away but leaves the stored values, so the app starts signed out next to
  // Ann's data.
  device.secureStore.clear();
  const { account, properties: restored } = await startApp();
  expect([account.isLoggedIn, restored.getCachedValue(FAVORITES)]).toEqual([false, [1]]);
  expect(restored.getCachedValue(votesOf('ann'))).toBeNull();
  // Only what is done from now on is the next account's.
  await during(restored.setProperty(FAVORITES, [1, 3]));
  await during(service.signIn(account, 'bob'));
  expect(service.valueOf('bob', FAVORITES)).toEqual([3]);
});

test('lakes that the account has marked as removed stay away at a sign-in', async () => {
  const { properties, account } = await startSignedIn();
  await during(properties.setProperty(FAVORITES, [1, 2]));
  await wait(HOUR);
  await during(account.clearAllTokens());
  // As if another device had removed lake 1 while this one was signed out with [1, 2].
  service.put('ann', FAVORITES, [2]);
  service.put('ann', REMOVED_FAVORITES, [1]);
  await during(service.signIn(account, 'ann'));
  await wait(HOUR);
  // Joining the lists would bring 1 back. Its mark tells that it was removed and not that the
  // service has lost it.
  expect([properties.getCachedValue(FAVORITES), service.valueOf('ann', FAVORITES)]).toEqual([[2], [2]]);
});

test('a clock that was two days ahead keeps no change of another device away', async () => {
  const { properties } = await startSignedIn();
  const now = Date.now();
  // Moves the date without letting time pass, so no timer runs because of the jump.
  vi.setSystemTime(now + 48 * HOUR);
  await during(properties.checkForServerChanges());
  // The look just taken now lies 48 hours in the future. A rule that waits for some time to pass
  // since then would hold back the next look for two days.
  vi.setSystemTime(now);
  service.put('ann', 'k', 'new');
  await during(properties.checkForServerChanges());
  expect(properties.getCachedValue('k')).toBe('new');
});

test('changes that two tabs made offline both outlast the browser', async () => {
  const otherTab = device.openTab();
  // The order matters: the first tab is signed in before the second starts, which is why the
  // second needs no sign-in of its own.
  const apps = [await startSignedIn(), await startApp(otherTab)];
  network.isOnline = false;
  // Both changes begin without waiting for each other, so neither tab may overwrite what the other
  // one stores.
  for (const [index, { properties }] of apps.entries()) void properties.setProperty(`from tab ${index}`, 'new');
  await wait(HOUR);
  device.kill();
  otherTab.kill();

  network.isOnline = true;
  const { properties } = await startApp();
  expect(apps.map((_, index) => properties.getCachedValue(`from tab ${index}`))).toEqual(['new', 'new']);
  await wait(HOUR);
  expect(service.valuesOf('ann')).toEqual({ 'from tab 0': 'new', 'from tab 1': 'new' });
  expect(await during(properties.getPendingOperationsCount())).toBe(0);
});

test('signed out, the stars of two tabs both outlast the browser', async () => {
  const tabs = [device, device.openTab()];
  const apps = [await startApp(tabs[0]), await startApp(tabs[1])];
  // The first tab gets two turns, giving the lakes 0, 1 and 2. Its second turn comes after the
  // other tab's, so writing its list must not drop lake 1.
  for (const [index, { properties }] of [...apps, apps[0]!].entries()) {
    const others = (properties.getCachedValue(FAVORITES) ?? []) as number[];
    await during(properties.setProperty(FAVORITES, [...others, index]));
  }
  for (const tab of tabs) tab.kill();

  const { properties, account } = await startApp();
  expect(properties.getCachedValue(FAVORITES)).toHaveLength(3);
  await during(service.signIn(account, 'ann'));
  await wait(HOUR);
  // Checks the number of lakes and not their order, which may depend on how the tabs' writes meet.
  expect(service.valuesOf('ann')[FAVORITES]).toHaveLength(3);
});

describe('stored by older versions', () => {
  const entry = (key: string, value: unknown, isDirty: boolean) => ({ key, value, isDirty, lastSynced: 1 });
  // Without a `seq` the id ends in "undefined", and the field itself is missing from the stored
  // text, since JSON leaves out undefined values.
  const change = (key: string, value: unknown, seq?: number) => ({
    ...{ id: `${key}_${seq}`, type: 'set', key, value, seq },
    ...{ timestamp: 1, retryCount: 0 },
  });
  // A string is stored as it is, which allows text that can't be parsed; a list of entries becomes
  // an object by key. Call it while no app runs on the device, for an app reads this when it
  // starts.
  const store = (user: string, cache: ReturnType<typeof entry>[] | string, queue: (object | null)[] = []) => {
    const text = typeof cache === 'string' ? cache : Object.fromEntries(cache.map((each) => [each.key, each]));
    device.keyValue.set(`@UserProperties:${user}:cache`, typeof text === 'string' ? text : JSON.stringify(text));
    device.keyValue.set(`@UserProperties:${user}:pendingQueue`, JSON.stringify(queue));
  };

  test('the newest change of each key loads, and nothing from a damaged cache', async () => {
    // The cache breaks off in mid-object. In the queue, 5 beats 3, the entry without a number
    // loses although it comes last, and the null is skipped.
    store('anonymous', '{"k":', [null, change('k', 'old', 3), change('k', 'new', 5), change('k', 'odd')]);
    const { properties } = await startApp();
    expect(await during(properties.getPendingOperations())).toMatchObject([{ id: 'k_5' }]);
    expect(properties.getCachedValue('k')).toBe('new');
  });

  test.each([
    ['given up', [], [2]],
    ['waiting', [change(FAVORITES, [1, 2], 1), change(FAVORITES, [2], 2), change(REMOVED_FAVORITES, [1], 1)], [2]],
    ['waiting, as of today', [{ ...change(FAVORITES, [2], 1), changes: { added: [], removed: [1] } }], [2]],
  ])('a removal that was %s is not undone, and other values stay', async (_, queue, expected) => {
    // Leaves Ann's credentials on the device. After the kill her stored values can be replaced,
    // and the next start finds her signed in.
    await startSignedIn();
    device.kill();
    service.put('ann', FAVORITES, [1, 2]);
    service.put('ann', 'species', 'there');
    const cache = [entry(FAVORITES, [2], true), entry(REMOVED_FAVORITES, [1], true), entry('species', 'here', true)];
    store('ann', cache, queue);
    // An old sign-in that failed left its copy.
    store('anonymous', [entry(FAVORITES, [1, 2, 3], true)], [change(FAVORITES, [1, 2, 3], 1)]);
    const { properties } = await startApp();
    expect(properties.getCachedValue(FAVORITES)).toEqual(expected);
    await during(properties.checkForServerChanges());
    await wait(HOUR);
    // `species` differs on the two sides, and the device's unsent value has to survive the pull.
    expect([properties.getCachedValue(FAVORITES), properties.getCachedValue('species')]).toEqual([expected, 'here']);
    expect(service.valueOf('ann', FAVORITES)).toEqual(expected);
  });

  // The service has the favourites 1 and 2, and the mark of 3.
  test.each([
    { what: 'a lake starred again, and a new one', favorites: [1, 2, 3, 4], marks: [], expected: [1, 2, 3, 4] },
    { what: 'a lake starred again, without the marks', favorites: [1, 2, 3], expected: [1, 2, 3] },
    { what: 'a removal without its mark', favorites: [2], expected: [2] },
    { what: 'a removal, unaware of that of 3', favorites: [1, 3], marks: [2], expected: [1] },
    { what: 'a new star, unaware of 1 and of the mark', favorites: [2, 3, 4], expected: [1, 2, 4] },
    { what: 'a removal, unaware of one of two stars', favorites: [], expected: [1, 2] },
    { what: 'a list from before 1 was starred', favorites: [2], isOlder: true, expected: [1, 2] },
    { what: 'a removal from before that of 3', favorites: [2, 3], marks: [1], isOlder: true, expected: [2] },
  ])('whole lists that wait: $what', async ({ favorites, marks, isOlder, expected }) => {
    await startSignedIn();
    device.kill();
    service.put('ann', FAVORITES, [1, 2]);
    service.put('ann', REMOVED_FAVORITES, [3]);
    // Reckoned from the moment the service got its lists, an hour before or after. The two hours
    // that follow put even the later time in the past.
    const timestamp = Date.now() + (isOlder ? -HOUR : HOUR);
    await wait(2 * HOUR);
    // A row without `marks` stores no such list at all, while an empty one is stored as empty; the
    // rows tell these two cases apart.
    const lists = Object.entries({ [FAVORITES]: favorites, ...(marks && { [REMOVED_FAVORITES]: marks }) });
    store(
      'ann',
      lists.map(([key, list]) => entry(key, list, true)),
      lists.map(([key, list]) => ({ ...change(key, list, 1), timestamp })),
    );
    // One more star comes before the signal does.
    network.isOnline = false;
    const { properties } = await startApp();
    // The new change has to build on the waiting lists without hiding what they say, so 9 is
    // expected on top of each row's result.
    await during(properties.setProperty(FAVORITES, [...favorites, 9]));
    network.isOnline = true;
    await wait(HOUR);
    for (const list of [properties.getCachedValue(FAVORITES), service.valueOf('ann', FAVORITES)]) {
      // Sets, because the order of the lakes is left open here. The age decides between equal
      // lists: a newer [2] removes 1, while a [2] from before the service's list leaves [1, 2].
      expect(new Set(list as number[])).toEqual(new Set([...expected, 9]));
    }
  });
});
