import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { startService, temporaryStateFile } from '../testService';
import { isOwnAddress } from './accounts';

const ann = { email: 'Ann@lake.example', password: 'crankbait', deviceId: '7e3c1c6e-8c4b-4f0e-9d6a-1f2b3c4d5e6f' };
const state = temporaryStateFile();
const lines: string[] = [];
let service: Awaited<ReturnType<typeof startService>>;

const call: (typeof service)['call'] = (...request) => service.call(...request);
const register = async (email: string) => (await call('POST /v1.0/Account/register', { body: { ...ann, email } })).body;
const refresh = (refreshToken: string) => call('POST /v1.0/Account/refresh-token', { body: { refreshToken } });
const isVerified = (token: string) => call('GET /v1.0/Account/email-verification-status', { token });
/** The path of the newest link that was "mailed". */
const mailedLink = () => new URL(/http:\S+/.exec(lines.at(-1) ?? '')?.[0] ?? '');

beforeAll(async () => {
  for (const method of ['log', 'error', 'warn'] as const) {
    vi.spyOn(console, method).mockImplementation((...line: unknown[]) => void lines.push(line.join(' ')));
  }
  service = await startService(state.file);
});

afterAll(() => service.stop());

test('the life of an account', async () => {
  const login = (password = ann.password, email = ann.email) =>
    call('POST /v1.0/Account/login', { body: { email, password, deviceId: ann.deviceId } });
  expect(await login()).toMatchObject({ status: 404, body: { isAccountNotFound: true } });

  const registered = await register(ann.email);
  expect(registered).toMatchObject({ isSuccess: true, email: ann.email, isEmailVerified: false });
  expect((await call('POST /v1.0/Account/register', { body: { ...ann, email: 'ann@LAKE.example' } })).status).toBe(400);
  expect((await login('spinnerbait')).status).toBe(401);

  const { body } = await login();
  const token = body.accessToken;
  expect((await isVerified(token)).body).toEqual({ isEmailVerified: false });
  await fetch(mailedLink());
  expect((await isVerified(token)).body).toEqual({ isEmailVerified: true });

  const preferences = { isOptedInToEmailMarketing: true };
  const update = await call('POST /v1.0/Account/update-communication-preferences', { token, body: preferences });
  expect(update.status).toBe(204);

  const newEmail = 'ann@river.example';
  expect((await call('POST /v1.0/Account/change-email', { token, body: { newEmail } })).body.isSuccess).toBe(true);
  expect((await refresh(body.refreshToken)).body).toMatchObject({ email: ann.email, ...preferences });
  await fetch(mailedLink());
  const renewed = (await refresh(body.refreshToken)).body;
  expect(renewed.email).toBe(newEmail);

  await call('POST /v1.0/Account/forgot-password', { body: { email: newEmail } });
  const older = mailedLink();
  await call('POST /v1.0/Account/forgot-password', { body: { email: newEmail } });
  const link = mailedLink();
  expect(await (await fetch(link)).text()).toContain('<form');
  const form = new URLSearchParams({ token: link.searchParams.get('token')!, password: ' swimbait ' });
  expect((await fetch(link, { method: 'POST', body: form })).status).toBe(200);
  for (const used of [link, older]) expect((await fetch(used)).status).toBe(401);
  expect((await refresh(renewed.refreshToken)).status).toBe(401);
  expect((await login(ann.password, newEmail)).status).toBe(401);

  await call('POST /v1.0/applicationUserMeta/updateEmail', { body: { userId: ann.deviceId, email: newEmail } });
  const last = (await login('swimbait', newEmail)).body.accessToken;
  expect((await call('DELETE /v1.0/Account', { token: last })).status).toBe(204);
  expect((await isVerified(last)).status).toBe(401);
  expect(readFileSync(state.file, 'utf8')).not.toContain('river.example');
  expect(lines.join()).not.toMatch(/lake\.example|river\.example|crankbait|swimbait/);
});

test("deleting an account erases what its own installations reported, and no stranger's", async () => {
  const deviceId = 'c0ffee00-8c4b-4f0e-9d6a-1f2b3c4d5e6f';
  const report = { body: { userId: deviceId, email: 'installed@lake.example' } };
  const { cookie } = await call('POST /v1.0/applicationUserMeta/updateEmail', report);
  const isKeptAfter = async (email: string, sent?: string) => {
    const account = { body: { ...ann, email, deviceId }, cookie: sent };
    const token = (await call('POST /v1.0/Account/register', account)).body.accessToken;
    await call('DELETE /v1.0/Account', { token });
    return readFileSync(state.file, 'utf8').includes('installed@lake.example');
  };
  expect(await isKeptAfter('mallory@lake.example')).toBe(true);
  expect(await isKeptAfter('owner@lake.example', cookie)).toBe(false);
});

test('a lost answer to a refresh signs nobody out, and an old token ends with the use of the new pair', async () => {
  const first = await register('lost@lake.example');
  await refresh(first.refreshToken);
  const again = await refresh(first.refreshToken);
  expect(again.status).toBe(200);
  expect((await isVerified(first.accessToken)).status).toBe(200);
  expect((await refresh(first.refreshToken)).status).toBe(200);

  const { body } = await refresh(first.refreshToken);
  expect((await isVerified(body.accessToken)).status).toBe(200);
  expect((await refresh(first.refreshToken)).status).toBe(401);
  expect((await refresh(body.refreshToken)).status).toBe(200);
});

test('tokens expire', async () => {
  const { accessToken, refreshToken, ...rest } = await register('late@lake.example');
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(rest.accessTokenExpiration) });
  expect((await isVerified(accessToken)).status).toBe(401);
  expect((await refresh(refreshToken)).status).toBe(200);
  vi.setSystemTime(rest.refreshTokenExpiration);
  expect((await refresh(refreshToken)).status).toBe(401);
  vi.useRealTimers();
});

test('wrong passwords slow the next try down, until the right one comes', async () => {
  await register('gwen@lake.example');
  const login = async (password: string) =>
    (await call('POST /v1.0/Account/login', { body: { ...ann, email: 'gwen@lake.example', password } })).status;
  vi.useFakeTimers({ toFake: ['Date'] });
  const guesses = await Promise.all(Array.from({ length: 6 }, () => login('guess')));
  expect(guesses.toSorted((first, second) => first - second)).toEqual([401, 401, 401, 401, 429, 429]);
  expect(await login(ann.password)).toBe(429);
  vi.setSystemTime(Date.now() + 1000);
  expect([await login('guess'), await login('guess')]).toEqual([401, 429]);
  vi.setSystemTime(Date.now() + 2000);
  expect([await login(ann.password), await login('guess'), await login(ann.password)]).toEqual([200, 401, 200]);
  vi.useRealTimers();
});

test('Google sign-in takes a token of this service only, and opens no account with a password', async () => {
  const signIn = async (email: string) => {
    const { body } = await call('POST /dev/google-token', { body: { email } });
    return call('POST /v1.0/Account/external-login', { body: { provider: 'google', ...body } });
  };
  const bob = await signIn('bob@lake.example');
  expect(bob.body).toMatchObject({ isSuccess: true, isEmailVerified: true });
  expect((await signIn('BOB@lake.example')).body.accountId).toBe(bob.body.accountId);

  const forged = { provider: 'google', idToken: 'eyJhbGciOiJub25lIn0.e30.' };
  expect((await call('POST /v1.0/Account/external-login', { body: forged })).status).toBe(401);
  await register('carl@lake.example');
  expect((await signIn('carl@lake.example')).status).toBe(400);

  // It gives tokens to this machine only.
  const own = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];
  expect([...own, '192.168.1.7', '::ffff:10.0.0.7', 'fe80::1', undefined].filter(isOwnAddress)).toEqual(own);
});

test('properties, lakes and votes belong to the account and survive a restart', async () => {
  const { accessToken: token, accountId } = await register('dora@lake.example');
  const { accessToken: stranger } = await register('eve@lake.example');
  const property = '/v1.0/ApplicationUserProperties/__proto__';
  expect((await call(`GET ${property}`, { token })).status).toBe(404);
  expect((await call(`PUT ${property}`, { token, body: { value: null } })).status).toBe(400);
  const stored = (await call(`PUT ${property}`, { token, body: { value: [36] } })).body;
  expect(stored).toMatchObject({ applicationUserId: Number(accountId), key: '__proto__', value: [36] });

  const lake = {
    ...{ userLakeId: 1_000_007, userId: ann.deviceId, name: 'Pond', state: 'Texas', county: 'Wood', surfaceAcres: 3 },
    ...{ latitude: 32, longitude: -95, lakeType: 8, lakeQuestions: [] },
    ...{ minLatitude: 31, maxLatitude: 33, minLongitude: -96, maxLongitude: -94 },
    ...{ isNameManuallyEntered: true, isStateManuallyEntered: false, isCountyManuallyEntered: false },
    polygonComponents: [{ source: null, polygonId: '42' }],
  };
  const added = (await call('POST /v1.0/ApplicationUserLakes', { token, body: lake })).body;
  expect(added).toMatchObject({ ...lake, status: 1, id: expect.any(Number) });
  // The app sends it again when it missed the answer.
  expect((await call('POST /v1.0/ApplicationUserLakes', { token, body: lake })).body.id).toBe(added.id);
  expect((await call(`DELETE /v1.0/ApplicationUserLakes/${added.id}`, { token: stranger })).status).toBe(404);

  const vote = { token, body: { lakeId: 13, feature: 3 } };
  expect((await call('POST /v1.0/LakeFeatureVotes', vote)).status).toBe(201);
  expect((await call('POST /v1.0/LakeFeatureVotes', vote)).status).toBe(409);

  const before = service;
  service = await startService(state.file);
  expect((await call('GET /v1.0/ApplicationUserProperties', { token })).body).toEqual([stored]);
  // Two runs may share the file.
  const { updatedAt } = (await before.call(`PUT ${property}`, { token, body: { value: [2] } })).body;
  expect((await call(`GET ${property}`, { token })).body).toEqual({ ...stored, value: [2], updatedAt });
  before.stop();
  expect((await call('GET /v1.0/ApplicationUserProperties', { token: stranger })).body).toEqual([]);
  expect((await call(`DELETE /v1.0/ApplicationUserLakes/${added.id}`, { token })).status).toBe(204);
  expect((await call('GET /v1.0/ApplicationUserLakes', { token })).body).toMatchObject([{ id: added.id, status: 3 }]);
  expect((await call(`DELETE ${property}`, { token })).status).toBe(204);
});

test('a full account takes nothing more, but what it holds can go', async () => {
  const { accessToken: token } = await register('hal@lake.example');
  const put = async (key: string, length: number) =>
    (await call(`PUT /v1.0/ApplicationUserProperties/${key}`, { token, body: { value: 'x'.repeat(length) } })).status;
  expect([await put('a', 900_000), await put('b', 200_000), await put('a', 2), await put('b', 200_000)]).toEqual([
    200, 413, 200, 200,
  ]);
});

test('a damaged state file is set aside and reported', async () => {
  const { accessToken } = await register('finn@lake.example');
  const damaged = readFileSync(state.file, 'utf8').slice(0, -20);
  writeFileSync(state.file, damaged);
  expect((await isVerified(accessToken)).status).toBe(401);
  const kept = readdirSync(state.folder).find((name) => name.includes('damaged'))!;
  expect(readFileSync(`${state.folder}/${kept}`, 'utf8')).toBe(damaged);
  expect(lines.at(-1)).toContain(kept);
  expect((await register('finn@lake.example')).isSuccess).toBe(true);
});
