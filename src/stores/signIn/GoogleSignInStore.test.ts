/*
 * Checks which alert ends a Google sign-in that doesn't succeed, and that the store is then ready
 * for another try. Each row replaces single steps of the Google library's wrapper, and the web
 * service refuses every request.
 */
import { Alert } from '@/platform/alert';
import { GoogleErrorCode } from '@/platform/googleAccounts/types';
import { baseApi } from '@/services/api';
import { googleAccounts } from '@/services/outside/googleAccounts';
import type { SignInStores } from './acceptAccount';
import { GoogleSignInStore } from './GoogleSignInStore';

/**
 * Without a code the error gets no such property, as Object.assign skips undefined.
 */
const failure = (code?: string) => Object.assign(new Error('no'), code && { code });

// A row maps a step to its outcome. An undefined title means that no alert may appear.
test.each([
  [{ checkPlayServices: failure(GoogleErrorCode.NoPlayServices) }, 'Google Play Services Required'],
  [{ signIn: failure(GoogleErrorCode.InProgress) }, 'Sign In In Progress'],
  [{ presentExplicitSignIn: failure('10') }, 'Sign In Error'],
  [{ presentExplicitSignIn: failure() }, 'Sign In Error'],
  [{ presentExplicitSignIn: { type: 'cancelled' } }, 'Sign In Cancelled'],
  [{ presentExplicitSignIn: { type: 'noSavedCredentialFound' } }, undefined],
  // the web service refuses the token
  [{ createAccount: { type: 'success', idToken: 'token' } }, 'Sign In Failed'],
])('%j ends with the alert "%s"', async (outcomes, title) => {
  for (const method of ['error', 'warn'] as const) vi.spyOn(console, method).mockReturnValue();
  const alert = vi.spyOn(Alert, 'alert').mockReturnValue();
  vi.spyOn(baseApi, 'post').mockRejectedValue(failure());
  // A default for rows that don't set this step. It has to come before the loop, which may
  // override it.
  vi.spyOn(googleAccounts, 'presentExplicitSignIn').mockResolvedValue({ type: 'cancelled' });
  for (const [step, outcome] of Object.entries(outcomes)) {
    // Errors become rejections, anything else the step's result.
    const answer = () => (outcome instanceof Error ? Promise.reject(outcome) : Promise.resolve(outcome as never));
    vi.spyOn(googleAccounts, step as 'signIn').mockImplementation(answer);
  }
  const store = new GoogleSignInStore({ uiStore: { userGuid: 'phone' } } as SignInStores);
  await store.googleSignIn();
  expect(alert.mock.calls.map(([text]) => text)).toEqual(title ? [title] : []);
  expect(store.isSigningIn).toBe(false);
  vi.restoreAllMocks();
});
