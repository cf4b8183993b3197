import type { AppStore } from './appStore';

/** A page comes from no store: each reload brings its newest version. */
export const appStore: AppStore = {
  lookUpVersion: async () => null,
  canRequestReview: async () => false,
  requestReview: async () => undefined,
};
