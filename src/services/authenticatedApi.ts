import axios, { type AxiosInstance } from 'axios';
import type { ValueOf } from '@/types';
import { FENNICK_API_URL, retry, statusOf } from './api';
import { authenticatedEndpoints } from './endpoints';

/** A client for requests that belong to the signed-in account. Signed out, they go without a token. */
export function createAuthenticatedApi(account: { ensureActiveAccessToken(): Promise<string | null> }): AxiosInstance {
  const api = axios.create({ baseURL: `${FENNICK_API_URL}/v1.0/`, timeout: 20_000 });
  api.interceptors.request.use(async (config) => {
    const token = await account.ensureActiveAccessToken();
    if (token) config.headers.setAuthorization(`Bearer ${token}`);
    // A repeated request still carries the token of its first attempt.
    else config.headers.delete('Authorization');
    return config;
  });
  retry(api, [400, 401, 403, 404]);
  return api;
}

export const LakeFeatureVoteTypeCodes = { BestAreas: 1, TournamentPatterns: 2, WaterClarity: 3 } as const;
export type LakeFeatureVoteTypeCodes = ValueOf<typeof LakeFeatureVoteTypeCodes>;

/** A wish that a lake should get a feature it lacks. */
export interface LakeFeatureVote {
  lakeId: number;
  feature: LakeFeatureVoteTypeCodes;
}

export const LakeFeatureVotes = {
  async addVote(api: AxiosInstance, vote: LakeFeatureVote): Promise<unknown> {
    return (await api.post<unknown>(authenticatedEndpoints.lakeFeatureVotes, vote)).data;
  },
  /** The account has voted for this feature on this lake before. */
  isAlreadyVotedError: (error: unknown) => statusOf(error) === 409,
};
