import type { ValueOf } from '@/types';

export type GoogleResult =
  | { type: 'success'; idToken: string }
  | { type: 'noSavedCredentialFound' }
  | { type: 'cancelled' };

export const GoogleErrorCode = { InProgress: 'IN_PROGRESS', NoPlayServices: 'PLAY_SERVICES_NOT_AVAILABLE' } as const;
export type GoogleErrorCode = ValueOf<typeof GoogleErrorCode>;

/** Google's word for who the user is. Failures of Google's own carry a `code`. */
export interface GoogleAccounts {
  /** Whether this build can ask at all. */
  isAvailable: boolean;
  /** Android can't ask Google without them. */
  checkPlayServices(): Promise<void>;
  /** Offers the accounts that the device knows. */
  signIn(): Promise<GoogleResult>;
  /** Offers to add one. */
  createAccount(): Promise<GoogleResult>;
  presentExplicitSignIn(): Promise<GoogleResult>;
}
