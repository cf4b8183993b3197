/*
 * Runs a Google sign-in from the button press to the accepted account. `googleSignIn` first gets
 * an id token through `askGoogle`, then `signIn` trades it at the external login endpoint and
 * hands a successful reply to `acceptAccount`. Errors split by stage: what Google throws reaches
 * `tellFailure`, while what the exchange or the acceptance throws is caught in `signIn` and shown
 * as refused. `isSigningIn` spans the whole run and keeps a second one from starting.
 */
import { makeAutoObservable, runInAction } from 'mobx';
import { Alert } from '@/platform/alert';
import type { AccountReply } from '@/services/account/accountApi';
import { getSafeAuthErrorDetails } from '@/services/account/authReports';
import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import { AppMetricTypeCode } from '@/services/metrics';
import { GoogleErrorCode } from '@/platform/googleAccounts/types';
import { googleAccounts } from '@/services/outside/googleAccounts';
import { acceptAccount, type SignInStores } from './acceptAccount';

/**
 * `satisfies` checks each pair but keeps the keys literal, so `tell` accepts just these names and
 * can spread a pair as title and message.
 */
const failures = {
  cancelled: ['Sign In Cancelled', 'Google sign-in was cancelled. Please try again or use a different sign-in method.'],
  refused: [
    'Sign In Failed',
    "We couldn't complete your sign-in with Google. Please try again or use a different sign-in method.",
  ],
  inProgress: ['Sign In In Progress', 'A Google sign-in is already in progress. Please wait a moment and try again.'],
  noPlayServices: [
    'Google Play Services Required',
    'Google Play Services is not available or needs to be updated. Please update Google Play Services and try again.',
  ],
  google: [
    'Sign In Error',
    'An error occurred while signing in with Google. Please try again or use a different sign-in method.',
  ],
  unexpected: ['Sign In Error', 'An unexpected error occurred. Please try again or use a different sign-in method.'],
} satisfies Record<string, [title: string, message: string]>;

const tell = (failure: keyof typeof failures) => Alert.alert(...failures[failure], [{ text: 'OK' }]);

/** What the first sign-in screen shows and does. Each such screen has its own. */
export class GoogleSignInStore {
  isOptedInToEmailMarketing = true;
  isSigningIn = false;

  constructor(private readonly stores: SignInStores) {
    // `autoBind` lets a view pass the methods on as bare handlers without losing `this`.
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  toggleEmailMarketing(): void {
    this.isOptedInToEmailMarketing = !this.isOptedInToEmailMarketing;
  }

  async googleSignIn(): Promise<void> {
    // The check and the assignment run before the first `await`, so two quick taps can't both get
    // through.
    if (this.isSigningIn) return;
    this.isSigningIn = true;
    try {
      const result = await this.askGoogle();
      // A result of any other type ends the run without an alert.
      if (result.type === 'success') await this.signIn(result.idToken);
      else if (result.type === 'cancelled') tell('cancelled');
    } catch (error) {
      this.tellFailure(error);
    } finally {
      // After an `await` the code is outside the MobX action that began the method, so this write
      // needs one of its own.
      runInAction(() => (this.isSigningIn = false));
    }
  }

  /** The quickest way that the user accepts: a saved account, a new one, the full dialog. */
  private async askGoogle() {
    await googleAccounts.checkPlayServices();
    let result = await googleAccounts.signIn();
    // A cancelled prompt also leads on to the next one, and just the last result counts:
    // cancelled, cancelled, success signs the user in. An exception skips the remaining prompts.
    if (result.type !== 'success') result = await googleAccounts.createAccount();
    if (result.type !== 'success') result = await googleAccounts.presentExplicitSignIn();
    return result;
  }

  private async signIn(idToken: string) {
    // Read after Google has answered, so a choice changed while its dialog was open still counts.
    const { isOptedInToEmailMarketing } = this;
    const { userGuid: deviceId } = this.stores.uiStore;
    try {
      const { data } = await baseApi.post<AccountReply>(endpoints.externalLogin, {
        provider: 'google',
        idToken,
        deviceId,
        isOptedInToEmailMarketing,
      });
      if (data.isSuccess) await acceptAccount(this.stores, data, AppMetricTypeCode.SignedIn, 'google');
    } catch (error) {
      const details = getSafeAuthErrorDetails(error);
      console.error('[Google SignIn] Error during external login', details);
      tell('refused');
    }
  }

  private tellFailure(error: unknown) {
    // Anything thrown that isn't an `Error` with a `code` gives undefined here and ends as
    // 'unexpected'. An error with some other code that isn't empty ends as 'google'.
    const code = error instanceof Error && 'code' in error ? error.code : undefined;
    if (code === GoogleErrorCode.InProgress) {
      console.warn('[Google SignIn] SignIn already in progress');
      tell('inProgress');
    } else if (code === GoogleErrorCode.NoPlayServices) {
      console.warn('[Google SignIn] Play services not available');
      tell('noPlayServices');
    } else {
      console.error('[Google SignIn]', getSafeAuthErrorDetails(error));
      tell(code ? 'google' : 'unexpected');
    }
  }
}
