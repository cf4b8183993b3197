import type { ValueOf } from '@/types';

/** The fishing knowledge that ships with the app, read only. */
export const DatabaseType = { Largemouth: 1, Smallmouth: 2, Tournament: 3 } as const;
export type DatabaseType = ValueOf<typeof DatabaseType>;
