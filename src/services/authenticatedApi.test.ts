import { AxiosError, type AxiosAdapter } from 'axios';
import { FENNICK_API_URL } from './api';
import { createAuthenticatedApi } from './authenticatedApi';
import { LakeFeatureVotes, LakeFeatureVoteTypeCodes } from './LakeFeatureVotes';

/** A client whose web service answers each attempt with the next status, and what reached that service. */
function clientWith({ tokens, statuses }: { tokens: (string | null)[]; statuses: number[] }) {
  const account = {
    initializationPromise: Promise.resolve(),
    accountId: '7',
    ensureActiveAccessToken: async () => tokens.shift() ?? null,
    replaceAccessToken: async () => tokens.shift() ?? null,
  };
  const api = createAuthenticatedApi(account);
  const requests: { url: string; authorization: unknown; body: unknown }[] = [];
  const adapter: AxiosAdapter = async (config) => {
    requests.push({ url: api.getUri(config), authorization: config.headers.get('Authorization'), body: config.data });
    const response = { status: statuses.shift() ?? 200, statusText: '', data: null, headers: {}, config };
    if (response.status < 300) return response;
    throw new AxiosError('refused', undefined, config, null, response);
  };
  api.defaults.adapter = adapter;
  return { api, requests, account };
}

test.each(['ApplicationUserLakes', '/ApplicationUserLakes'])('%s lies under the versioned path', async (path) => {
  const { api, requests } = clientWith({ tokens: [], statuses: [] });
  await api.get(path);
  expect(requests).toMatchObject([{ url: `${FENNICK_API_URL}/v1.0/ApplicationUserLakes` }]);
});

test('every attempt asks for the token, and goes without one after a sign-out', async () => {
  const { api, requests } = clientWith({ tokens: ['old', 'new', null], statuses: [503, 503, 200] });
  await api.get('ApplicationUserLakes');
  expect(requests.map((request) => request.authorization)).toEqual(['Bearer old', 'Bearer new', undefined]);
});

test('a request that began for one account never leaves with the token of the next', async () => {
  const { api, requests, account } = clientWith({ tokens: [], statuses: [] });
  account.ensureActiveAccessToken = async () => {
    account.accountId = '8';
    return 'of the next';
  };
  await expect(api.post('ApplicationUserLakes', {})).rejects.toThrow('another account');
  expect(requests).toEqual([]);
});

test('a refused token is replaced once', async () => {
  const { api, requests } = clientWith({ tokens: ['old', 'new', 'new'], statuses: [401, 200, 401, 401, 200] });
  await api.get('ApplicationUserLakes');
  expect(requests.map((request) => request.authorization)).toEqual(['Bearer old', 'Bearer new']);
});

test('a repeated request that is refused fails with the refusal', async () => {
  const { api } = clientWith({ tokens: ['old', 'old'], statuses: [503, 401] });
  await expect(api.get('ApplicationUserLakes')).rejects.toMatchObject({ response: { status: 401 } });
});

test.each([
  [400, 1],
  [401, 1],
  [403, 1],
  [404, 1],
  [409, 3],
  [503, 3],
])('status %i fails after %i attempts', async (status, attempts) => {
  const { api, requests } = clientWith({ tokens: [], statuses: [status, status, status, status] });
  await expect(api.post('ApplicationUserLakes', {})).rejects.toMatchObject({ response: { status } });
  expect(requests).toHaveLength(attempts);
});

test('a vote that the account cast before is told from other failures', async () => {
  const { api, requests } = clientWith({ tokens: [], statuses: [409, 409, 409, 400] });
  const vote = { lakeId: 123, feature: LakeFeatureVoteTypeCodes.WaterClarity };
  const failure = () => LakeFeatureVotes.addVote(api, vote).catch((error: unknown) => error);
  expect(LakeFeatureVotes.isAlreadyVotedError(await failure())).toBe(true);
  expect(LakeFeatureVotes.isAlreadyVotedError(await failure())).toBe(false);
  expect(LakeFeatureVotes.isAlreadyVotedError(new AxiosError('offline'))).toBe(false);
  expect(requests[0]).toMatchObject({
    url: `${FENNICK_API_URL}/v1.0/LakeFeatureVotes`,
    body: '{"lakeId":123,"feature":3}',
  });
});
