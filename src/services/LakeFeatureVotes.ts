import type { AxiosInstance } from 'axios';
import type { ValueOf } from '@/types';
import { statusOf } from './api';
import { authenticatedEndpoints } from './endpoints';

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
