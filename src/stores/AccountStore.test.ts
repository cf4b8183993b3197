/*
 * Runs the account store on a fake device against a fake network and checks its state, what is
 * stored and how many requests were made. The service, the network and the device are made anew
 * for each test. A test changes what the web service says by replacing `answer`, and restarts the
 * app by killing it and starting the same device again, whose stores carry over. Time is fake as
 * well: `wait` lets it pass, and calls that take time are awaited through `during`.
 */
import { inspect } from 'node:util';
import { errorReporter } from '@/services/outside/errorReporter';
import { FakeAccountService } from './testing/FakeAccountService';
import { type FakeApp, FakeDevice } from './testing/FakeDevice';
import { during, useFakeClock, wait } from './testing/fakeClock';
import { type FakeAnswer, FakeNetwork, type FakeRequest } from './testing/FakeNetwork';

/**
 * The secure store and the copy in the clear use the same key.
 */
const KEY = 'com.fennickapp.userAuthCredentials';
const HOUR = 3_600_000;

useFakeClock();

let service: FakeAccountService;
let answer: (request: FakeRequest) => FakeAnswer;
let network: FakeNetwork;
let device: FakeDevice;
beforeEach(() => {
  service = new FakeAccountService();
  answer = service.answer;
  // Looks `answer` up at each request, so that a test can replace it at any moment. Handing over
  // `answer` itself would tie the network to the first one.
  network = new FakeNetwork((request) => answer(request));
  device = new FakeDevice(network);
});

/**
 * Returns once the stored credentials have been dealt with. Tests that look at the time before
 * that call `device.start` themselves.
 */
async function start(): Promise<FakeApp['account']> {
  const { account } = await device.start();
  await during(account.initializationPromise);
  return account;
}

async function startSignedIn(): Promise<FakeApp['account']> {
  const account = await start();
  await during(service.signIn(account, 'ann'));
  return account;
}

/**
 * Counts from the beginning of the test, so the numbers expected below are totals, and each retry
 * adds one.
 */
const requestsFor = (end: string) => network.requests.filter(({ path }) => path.endsWith(end)).length;
const refreshes = () => requestsFor('/refresh-token');

/**
 * The text as the store keeps it, in which the two expirations have other names than in the
 * service's reply. `changes` comes last and wins: `record({ email: '' })` is whole but for the
 * address.
 */
function record(changes: Record<string, unknown> = {}): string {
  const { accessToken, refreshToken, accessTokenExpiration, refreshTokenExpiration, accountId, email } =
    service.accountReply('ann');
  return JSON.stringify({
    accessToken,
    refreshToken,
    accessTokenExpirationISO: accessTokenExpiration,
    refreshTokenExpirationISO: refreshTokenExpiration,
    accountId,
    email,
    ...changes,
  });
}

test('a start without an account ends signed out and tells the listeners in the order of their registration', async () => {
  const { account } = await device.start();
  const heard: string[] = [];
  account.registerLogoutListener(() => heard.push(`first, loaded: ${account.isLoaded}`));
  account.registerLogoutListener(() => heard.push('second'));
  // Until loading has ended it is open whether there is an account, so nobody may be sent to sign
  // in yet.
  expect(account.needsReLogin).toBe(false);

  expect(await during(account.ensureActiveAccessToken())).toBeNull();
  // The listeners are called before `isLoaded` turns true, so whoever waits for that doesn't
  // overtake them.
  expect(heard).toEqual(['first, loaded: false', 'second']);
  expect(account).toMatchObject({ isLoaded: true, needsReLogin: true, isLoggedIn: false });
});

const unreadable = Symbol('unreadable');

// The copy in the clear is gone after each of these starts, and a valid one is moved to the secure
// store. Credentials that were read and found useless are deleted. Those that couldn't be read
// stay, because the store may open at a later start.
test.each([
  { secure: 'valid', copy: 'valid', isLoggedIn: true, secureAfter: true },
  { secure: null, copy: 'valid', isLoggedIn: true, secureAfter: true },
  { secure: 'damaged', copy: 'valid', isLoggedIn: true, secureAfter: true },
  { secure: 'damaged', copy: 'damaged', isLoggedIn: false, secureAfter: false },
  { secure: 'incomplete', copy: null, isLoggedIn: false, secureAfter: false },
  { secure: unreadable, copy: null, isLoggedIn: false, secureAfter: true },
])(
  'start with $secure credentials and a $copy copy in the clear',
  async ({ secure, copy, isLoggedIn, secureAfter }) => {
    const texts = { valid: record(), damaged: '{"accessToken":"secret', incomplete: record({ email: '' }) };
    // The symbol is no key of `texts`, so an unreadable store holds a valid record, and just the
    // reading fails.
    const textOf = (state: unknown) => texts[state as keyof typeof texts] ?? record();
    if (secure) device.secureStore.set(KEY, textOf(secure));
    if (copy) device.keyValue.set(KEY, textOf(copy));
    if (secure === unreadable) {
      // Replaced after the record was put in. `has` still works and can tell below whether the
      // record was kept.
      device.secureStore.get = () => {
        throw new Error('locked');
      };
    }
    expect(await start()).toMatchObject({ isLoggedIn });
    await wait(1000);
    expect([device.secureStore.has(KEY), device.keyValue.has(KEY)]).toEqual([secureAfter, false]);
  },
);

test('signing in is remembered, in the secure store only, and signing out forgets it', async () => {
  const heard: unknown[] = [];
  let account = await start();
  account.registerLoginListener(async (id) => {
    await wait(10);
    heard.push(id);
  });
  // This listener is done at once, while the first takes 10 ms. The order expected below shows
  // that each is awaited before the next is called.
  account.registerLoginListener((id) => void heard.push(`${id} again`));
  await during(service.signIn(account, 'ann'));
  expect(heard).toEqual(['ann', 'ann again']);
  expect(JSON.stringify([...device.keyValue])).not.toContain('access:');

  // From here on just the device's stores can tell who was signed in.
  device.kill();
  account = await start();
  expect(account).toMatchObject({
    isLoggedIn: true,
    accountId: 'ann',
    isEmailVerified: true,
    email: 'ann@example.com',
  });
  await during(account.clearAllTokens());
  expect(account).toMatchObject({ isLoggedIn: false, accountId: null });
  device.kill();
  expect(await start()).toMatchObject({ isLoggedIn: false });
});

// The limit is 60 seconds: with 61 left the token is still handed out, with 59 it is replaced
// first.
test.each([
  [61, 0],
  [59, 1],
])('an access token with %i seconds left causes %i refreshes, however many ask', async (seconds, expected) => {
  const account = await startSignedIn();
  const first = account.accessToken;
  // Moves the date alone, so no timer fires on the way and the calls below are the first to
  // notice.
  vi.setSystemTime(account.accessTokenExpiration!.getTime() - seconds * 1000);
  // The method is passed without its object and called with an index as its second argument, so it
  // has to be bound and must not mind arguments. All ten calls share one refresh and get the same
  // token.
  const tokens = await during(Promise.all(Array.from({ length: 10 }, account.ensureActiveAccessToken)));
  expect(refreshes()).toBe(expected);
  expect(new Set(tokens).size).toBe(1);
  expect(tokens[0] === first).toBe(expected === 0);
});

// Only a clear no, by status 401 or by `isSuccess: false`, ends the sign-in, and it isn't asked
// for twice. Everything else says nothing about the account, so the credentials stay and the
// caller gets null for now. A failure or a foreign page is tried three times, a reply with a
// useless date once. Offline, no request is counted.
test.each<[string, FakeAnswer | 'offline', boolean, number]>([
  ['refused', { status: 401 }, false, 1],
  ['refused in words', { status: 200, data: { isSuccess: false, message: 'no' } }, false, 1],
  ['answered with a failure', { status: 500 }, true, 3],
  ['answered with an odd date', { status: 200, data: { isSuccess: true, accessTokenExpiration: 'soon' } }, true, 1],
  ["answered by a hotel's sign-in page", { status: 200, data: '<html>Welcome</html>' }, true, 3],
  ['not answered', 'offline', true, 0],
])('a refresh that is %s', async (_, outcome, staysSignedIn, attempts) => {
  const account = await startSignedIn();
  // After an hour the access token is due, so the next call can't do without a refresh.
  await wait(HOUR);
  if (outcome === 'offline') network.isOnline = false;
  else answer = () => outcome;
  expect(await during(account.ensureActiveAccessToken())).toBeNull();
  expect(refreshes()).toBe(attempts);
  expect(account.isLoggedIn).toBe(staysSignedIn);
  expect(device.secureStore.has(KEY)).toBe(staysSignedIn);
});

test('after a month away the user signs in again', async () => {
  const account = await startSignedIn();
  await wait(31 * 24 * HOUR);
  expect(await during(account.ensureActiveAccessToken())).toBeNull();
  // The one request shows that the service is asked before the user is signed out.
  expect([refreshes(), account.needsReLogin, device.secureStore.has(KEY)]).toEqual([1, true, false]);
});

// The refusal is limited to requests that carry a refresh token, so that signing in as bob still
// works while it is in force.
test.each([
  ['accepted', (request: FakeRequest) => service.answer(request)],
  ['refused', (request: FakeRequest) => (request.body?.refreshToken ? { status: 401 } : service.answer(request))],
])('a refresh %s late neither signs in again nor ends the next sign-in', async (_, late) => {
  // Without delay while signing in. `refresh` then allows up to five seconds, which leaves room to
  // sign out or in before the answer comes.
  network.conditions = { ...network.conditions, maxDelayMs: 0 };
  const account = await startSignedIn();
  const refresh = () => {
    network.conditions = { ...network.conditions, maxDelayMs: 5000 };
    answer = late;
    return account.fetchCommunicationPreferences();
  };
  let refreshing = refresh();
  await wait(10); // the request is on its way
  // Not awaited, so that signing out and the late answer overlap. Tokens that arrive now must not
  // be stored again.
  void account.clearAllTokens();
  await during(refreshing);
  expect([account.isLoggedIn, device.secureStore.has(KEY)]).toEqual([false, false]);

  await during(service.signIn(account, 'ann'));
  refreshing = refresh();
  await wait(10);
  // The answer to ann's refresh now meets bob's credentials. If accepted, it must not overwrite
  // them, and if refused, it must not delete them.
  await during(service.signIn(account, 'bob'));
  await during(refreshing);
  expect(account).toMatchObject({ isLoggedIn: true, accountId: 'bob' });
  expect(device.secureStore.get(KEY)).toContain('access:bob');
});

test('two tabs of a browser stay signed in, whichever refreshes, and sign out and in together', async () => {
  // A refresh token works until the next one has been given out.
  let newest = '';
  answer = (request) => {
    if (!request.path.endsWith('/refresh-token')) return service.answer(request);
    // While `newest` is empty, the token from the sign-in is accepted. After that only the one
    // given out last is, and any older one ends in 401.
    if (newest && request.body.refreshToken !== newest) return { status: 401 };
    const reply = service.accountReply('ann');
    newest = reply.refreshToken;
    return { status: 200, data: reply };
  };
  const first = await startSignedIn();
  const { account: second } = await device.openTab().start();
  await during(second.initializationPromise);

  await wait(HOUR);
  // Both tabs hold the same token at first. If each sent its own copy, the second request would be
  // refused and its tab would get null.
  expect(await during(Promise.all([first, second].map((tab) => tab.ensureActiveAccessToken())))).not.toContain(null);
  await during(first.fetchCommunicationPreferences());
  // An older record must not replace the one that the first tab has just stored.
  await during(second.setAndPersistCommunicationPreferences(false));
  expect(device.secureStore.get(KEY)).toContain(newest);
  // The first tab has refreshed since, so this succeeds only if the second one uses the token from
  // the shared store.
  await during(second.fetchCommunicationPreferences());
  expect([first.isLoggedIn, second.isLoggedIn]).toEqual([true, true]);

  await during(first.clearAllTokens());
  // The second tab isn't called in between; it has to notice the sign-out by itself.
  await wait(100);
  expect([second.isLoggedIn, device.secureStore.has(KEY)]).toEqual([false, false]);

  const heard: string[] = [];
  first.registerLoginListener((id) => void heard.push(id));
  await during(service.signIn(second, 'ann'));
  // One minute. The first tab takes the sign-in over and tells its own login listeners, too.
  await wait(HOUR / 60);
  expect([first.isLoggedIn, heard]).toEqual([true, ['ann']]);

  // A tab that rested meanwhile finds another account at once.
  await during(service.signIn(second, 'bob'));
  await wait(HOUR / 60);
  expect([first.accountId, heard]).toEqual(['bob', ['ann', 'bob']]);
});

test('push messages that the user turned off stay off until they are turned on, or the user signs out', async () => {
  const { account } = await device.start();
  await during(service.signIn(account, 'ann'));
  vi.spyOn(account.customerIOService, 'getPushPermissionStatus').mockResolvedValue('GRANTED');
  const isOnAfterSync = async () => {
    // Set to false first, so that a true afterwards can only come from the sync.
    account.isOptedInToPushNotifications = false;
    await during(account.syncPushPermissionFromOS());
    return account.isOptedInToPushNotifications;
  };
  expect(await isOnAfterSync()).toBe(true);
  await during(account.rememberPushOptOut(true));
  expect(await isOnAfterSync()).toBe(false);
  await during(account.rememberPushOptOut(false));
  expect(await isOnAfterSync()).toBe(true);

  await during(account.rememberPushOptOut(true));
  await during(account.clearAllTokens());
  await during(service.signIn(account, 'ann'));
  expect(await isOnAfterSync()).toBe(true);
  // Of the four syncs, three turned the messages on. The one that was held back must not reach the
  // web service.
  expect(requestsFor('/update-communication-preferences')).toBe(3);
});

test('while an e-mail change waits, a fresh token is refreshed every five minutes until the new address arrives', async () => {
  const account = await startSignedIn();
  await during(account.setPendingEmailChange('New@example.com'));
  // The token is fresh, yet this call refreshes, because the new address can only arrive with a
  // reply. The next call comes too soon after it and doesn't.
  await during(account.ensureActiveAccessToken());
  await during(account.ensureActiveAccessToken());
  expect(refreshes()).toBe(1);
  await wait(300_000);
  // The address comes back in lower case and still has to count as the one that was asked for.
  const reply = { ...service.accountReply('ann'), email: 'new@example.com' };
  answer = () => ({ status: 200, data: reply });
  await during(account.ensureActiveAccessToken());
  expect(account).toMatchObject({ email: 'new@example.com', pendingEmailChange: null });
  // Another five minutes pass, but nothing is pending any more, so the total stays at two.
  await wait(300_000);
  await during(account.ensureActiveAccessToken());
  expect(refreshes()).toBe(2);
});

test('a choice made during a refresh is newer than the answer', async () => {
  const account = await startSignedIn();
  const refresh = account.fetchCommunicationPreferences();
  // Lets the refresh get under way before the choice is made. Its answer knows nothing of the
  // choice and must not undo it.
  await wait(1);
  await during(account.setAndPersistCommunicationPreferences(false));
  await during(refresh);
  expect(account).toMatchObject({ isOptedInToEmailMarketing: false, isOptedInToPushNotifications: false });
});

test('the service is asked whether the address is verified until it is', async () => {
  const account = await startSignedIn();
  let isEmailVerified = false;
  // Builds the reply anew for each request, so the change of the variable below takes effect.
  answer = () => ({ status: 200, data: { isEmailVerified } });
  account.isEmailVerified = false;
  device.keyValue.set(account.getEmailVerificationStatusKey('ann'), 'false');
  await during(account.checkEmailVerificationStatus());
  expect(account.isEmailVerified).toBe(false);
  isEmailVerified = true;
  await during(account.checkEmailVerificationStatus());
  await during(account.checkEmailVerificationStatus());
  expect(account.isEmailVerified).toBe(true);
  // Three checks but two requests: once the answer was yes, the third has no need to ask.
  expect(requestsFor('/email-verification-status')).toBe(2);
});

test('an address that was verified while the app was closed counts at the next start', async () => {
  const { email } = await startSignedIn();
  device.kill();
  // Written while the app is closed, so the next start finds an address that is not yet verified.
  device.keyValue.set('com.fennickapp.emailVerificationStatus:ann', 'false');
  answer = (request) =>
    request.path.endsWith('/email-verification-status')
      ? { status: 200, data: { isEmailVerified: true } }
      : service.answer(request);
  const account = await start();
  // The test doesn't call the check itself. The start has to set it off, and it may end after the
  // initialization.
  await wait(1000);
  expect(account).toMatchObject({ email, isEmailVerified: true });
});

test('a clock that is months ahead signs nobody out', async () => {
  await startSignedIn();
  device.kill();
  const today = Date.now();
  // By this clock every expiration has long passed, and offline the service can't be asked. The
  // credentials must outlast that, since the date alone proves nothing.
  vi.setSystemTime(today + 100 * 24 * HOUR);
  network.isOnline = false;
  const account = await start();
  await wait(HOUR);
  expect([account.isLoggedIn, device.secureStore.has(KEY)]).toEqual([true, true]);
  vi.setSystemTime(today);
  network.isOnline = true;
  expect(await during(account.ensureActiveAccessToken())).not.toBeNull();
});

test('no log line and no report holds a token or an address', async () => {
  const told: unknown[] = [];
  for (const method of ['log', 'info', 'warn', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((...args) => void told.push(args));
  }
  for (const method of ['captureException', 'addBreadcrumb'] as const) {
    vi.spyOn(errorReporter, method).mockImplementation((...args: unknown[]) => void told.push(args));
  }
  // Not valid JSON, and it begins with a token: the message of a parse error may quote the
  // beginning of the text, so logging the error as it is would give the token away.
  device.secureStore.set(KEY, `access:x ${record()}`);
  const { account, properties } = await device.start();
  await during(service.signIn(account, 'ann'));
  answer = () => ({ status: 500 });
  // Logs the error as a caller might, so whatever hangs on it is searched, too.
  await during(properties.setProperty('k', 1)).catch(console.error);
  await during(account.fetchCommunicationPreferences());
  account.isEmailVerified = false;
  await during(account.checkEmailVerificationStatus());
  answer = () => ({ status: 401 });
  await during(account.fetchCommunicationPreferences());
  expect(account.isLoggedIn).toBe(false);
  // Without any entries the check below would pass for nothing.
  expect(told.length).toBeGreaterThan(8);
  // Goes to any depth and shows hidden properties, so that messages, stacks and causes of errors
  // are searched as well. `JSON.stringify` would leave them out.
  expect(inspect(told, { depth: null, showHidden: true })).not.toMatch(/access:|refresh:|@example/);
});
