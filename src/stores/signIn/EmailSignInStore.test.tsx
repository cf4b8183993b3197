import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { baseApi } from '@/services/api';
import { AppMetricTypeCode } from '@/services/metrics';
import { CustomerIOService } from '@/services/CustomerIOService';
import { AccountStore } from '../AccountStore';
import { testAccount } from '../testing/testAccount';
import type { UIStore } from '../ui/UIStore';
import { EmailSignInStore } from './EmailSignInStore';

type Answer = { status: number; data: unknown } | 'offline';

const reply = testAccount();

/** Answers by the last part of the path. */
function fakeNetwork(answers: Record<string, Answer>) {
  // Filled as requests arrive, so a test may read the returned array after its operations have
  // ended.
  const requests: [path: string, body: unknown][] = [];
  // An adapter replaces the whole transport, including the check of the status, so refusals have
  // to be thrown here.
  baseApi.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    const path = config.url!.split('/').at(-1)!;
    // By now axios has turned the body into JSON text. A request without a body would fail here.
    requests.push([path, JSON.parse(config.data as string)]);
    // Paths without an answer succeed with an empty body, which has no isSuccess and so signs
    // nobody in.
    const answer = answers[path] ?? { status: 204, data: '' };
    // Without a response argument the error has no status, which is how the store tells a lost
    // connection from a refusal.
    if (answer === 'offline') throw new AxiosError('Network Error', 'ERR_NETWORK', config);
    const response: AxiosResponse = { ...answer, statusText: '', headers: {}, config };
    if (answer.status < 300) return response;
    throw new AxiosError('Refused', 'ERR_BAD_REQUEST', config, null, response);
  };
  return requests;
}

/**
 * Call fakeNetwork first: the account store's own axios instance copies the adapter that is set at
 * this moment.
 */
async function createStore() {
  const accountStore = new AccountStore(new CustomerIOService());
  accountStore.authenticatedApi.defaults.adapter = baseApi.defaults.adapter;
  await accountStore.clearAllTokens();
  const uiStore = { userGuid: 'phone', userEmail: 'old@lake.example', addUserEmail: vi.fn(), addAppMetric: vi.fn() };
  const store = new EmailSignInStore({ accountStore, uiStore: uiStore as unknown as UIStore });
  // Nobody is signed in after the tokens are cleared, so the address comes from the UI store.
  expect(store.emailAddress).toBe('old@lake.example');
  // The blanks around both texts check the trimming: later requests carry "secret", not " secret
  // ".
  store.onEmailTextChange(' ann@lake.example ');
  store.onPasswordTextChange(' secret ');
  return { accountStore, uiStore, store };
}

// The void matters: a function returned from beforeEach is run as cleanup, and the spy is a
// function.
beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue());
afterEach(() => void vi.restoreAllMocks());

const checkCredentials = 'Authentication failed. Please check your credentials.';
/**
 * Only the beginning, since the configured support address follows. Hence the test looks for a
 * part of the message.
 */
const support = 'An error occurred. Please email support at ';
// The last column tells whether the credentials count as refused, which holds for statuses from
// 400 to 499. With 401 a null body and an empty text lead to different messages, as only null
// counts as no body.
test.each([
  ['login', { status: 401, data: null }, 'Invalid email or password.', true],
  ['login', { status: 403, data: null }, 'Authentication failed. Please try again.', true],
  ['login', { status: 401, data: '' }, checkCredentials, true],
  ['login', { status: 400, data: { message: 'Locked' } }, 'Locked', true],
  ['login', { status: 503, data: null }, 'Server error. Please try again later.', false],
  ['login', 'offline', 'Network error. Please check your connection.', false],
  ['login', { status: 200, data: { isSuccess: false, message: 'Not today' } }, 'Not today', false],
  ['register', { status: 404, data: { isAccountNotFound: true } }, 'Invalid email or password.', true],
  ['forgot-password', { status: 400, data: {} }, support, true],
] satisfies [string, Answer, string, boolean][])(
  '%s answered with %j says "%s"',
  async (path, answer, message, isRefused) => {
    fakeNetwork({ [path]: answer });
    const { store } = await createStore();
    // The methods are taken off the store and called without it, which works only because they are
    // bound.
    await { login: store.login, register: store.createAccount, 'forgot-password': store.sendForgotPasswordEmail }[
      path
    ]!();
    expect(store.errorMessage).toContain(message);
    expect(store).toMatchObject({ errorMessageLevel: 'error', isLoading: false, isValid: !isRefused });
    // Typing lifts the block on refused credentials, and after the other failures there was none.
    store.onPasswordTextChange('another');
    expect(store.isValid).toBe(true);
  },
);

test('an unknown address leads to a new account, which keeps what was entered', async () => {
  const requests = fakeNetwork({
    login: { status: 404, data: { isAccountNotFound: true } },
    register: { status: 200, data: reply },
  });
  const { accountStore, uiStore, store } = await createStore();
  await store.login();
  expect(store).toMatchObject({ isCreatingAccount: true, isValid: true, errorMessageLevel: 'info' });
  // Another address may well have an account, so the offer is withdrawn and login has to be tried
  // again.
  store.onEmailTextChange('bob@lake.example');
  expect(store).toMatchObject({ isCreatingAccount: false, errorMessage: null });

  await store.login();
  await store.createAccount();
  expect(requests.find(([path]) => path === 'register')?.[1]).toEqual({
    email: 'bob@lake.example',
    password: 'secret',
    isOptedInToEmailMarketing: true,
    deviceId: 'phone',
  });
  expect(accountStore).toMatchObject({ isLoggedIn: true, email: 'ann@lake.example' });
  expect(uiStore.addUserEmail).toHaveBeenCalledExactlyOnceWith('ann@lake.example');
  // The two failed logins counted nothing.
  expect(uiStore.addAppMetric.mock.calls).toEqual([[AppMetricTypeCode.CreatedAccount, { source: 'email' }]]);
});

test.each([400, 200])(
  'an account whose registration got no answer opens, its repeat refused with %i',
  async (status) => {
    // The same refusal comes once as an error status and once as a 200 with isSuccess false. Both
    // must lead to the login attempt.
    const taken = { isSuccess: false, message: 'There is an account for this address already.' };
    fakeNetwork({ register: { status, data: taken }, login: { status: 200, data: reply } });
    const { accountStore, store } = await createStore();
    await store.createAccount();
    expect([accountStore.isLoggedIn, store.errorMessage]).toEqual([true, null]);
  },
);

test('after a login the account takes over the choice about news, if the service agrees', async () => {
  const requests = fakeNetwork({ login: { status: 200, data: { ...reply, isOptedInToEmailMarketing: true } } });
  const { accountStore, store } = await createStore();
  store.isOptedInToEmailMarketing = false;
  await store.login();
  // The reply says true and the checkbox false, so the difference is sent. The fake network
  // accepts it with its default 204.
  expect(requests).toContainEqual(['update-communication-preferences', { isOptedInToEmailMarketing: false }]);
  expect(accountStore.isOptedInToEmailMarketing).toBe(false);
});

test('a failure after the login is told, without the secrets of the request', async () => {
  fakeNetwork({ login: { status: 200, data: reply } });
  const { accountStore, uiStore, store } = await createStore();
  // The service accepts the login, and only the work that follows it on the device fails.
  accountStore.registerLoginListener(() => Promise.reject(new Error('broken')));
  await store.login();
  expect(store.errorMessage).toBe('An unexpected error occurred. Please try again.');
  expect(uiStore.addAppMetric).not.toHaveBeenCalled();
  // Exactly these two properties may reach the log, so a new one in the details fails the test.
  expect(vi.mocked(console.error).mock.calls).toEqual([
    ['[EmailSignInStore] Error during login', { message: 'broken', name: 'Error' }],
  ]);
});
