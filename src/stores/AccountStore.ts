import { makeAutoObservable, runInAction } from 'mobx';
import type { CustomerIOService } from '@/services/CustomerIOService';

export type LoginListener = (accountId: string) => void | Promise<void>;
export type LogoutListener = () => void;

/** The user's account, and who wants to hear of sign-in and sign-out. */
export class AccountStore {
  /** Whether the load at start has ended. Until then nobody knows whether the user is signed in. */
  isLoaded = false;
  accessToken: string | null = null;
  refreshToken: string | null = null;
  accessTokenExpiration: Date | null = null;
  refreshTokenExpiration: Date | null = null;
  accountId: string | null = null;
  email: string | null = null;
  isEmailVerified = false;
  /** Null: not known yet. */
  isOptedInToEmailMarketing: boolean | null = null;
  isOptedInToPushNotifications: boolean | null = null;
  /** The new address of an e-mail change that waits for confirmation. */
  pendingEmailChange: string | null = null;
  /** There are no usable credentials: the user has to sign in. */
  needsReLogin = false;

  readonly loginListeners: LoginListener[] = [];
  readonly logoutListeners: LogoutListener[] = [];
  readonly initializationPromise: Promise<void>;

  constructor(readonly customerIOService: CustomerIOService) {
    makeAutoObservable(
      this,
      { customerIOService: false, loginListeners: false, logoutListeners: false, initializationPromise: false },
      { autoBind: true, deep: false },
    );
    this.initializationPromise = this.load();
  }

  get isRefreshTokenExpired() {
    return !this.refreshTokenExpiration || this.refreshTokenExpiration.getTime() < Date.now();
  }

  get isLoggedIn() {
    return this.accessToken !== null && this.refreshToken !== null && !this.isRefreshTokenExpired;
  }

  /** A token that is good for a request, or null when the user has to sign in. Never rejects. */
  async ensureActiveAccessToken() {
    await this.initializationPromise;
    return this.accessToken;
  }

  /** Listeners run in the order of their registration and stay for good. */
  registerLoginListener(listener: LoginListener) {
    this.loginListeners.push(listener);
  }

  registerLogoutListener(listener: LogoutListener) {
    this.logoutListeners.push(listener);
  }

  triggerLogoutListeners() {
    for (const listener of this.logoutListeners) listener();
  }

  private async load() {
    // The other stores, built in the same turn, register their listeners first.
    await Promise.resolve();
    runInAction(() => {
      this.needsReLogin = true;
      this.triggerLogoutListeners();
      this.isLoaded = true;
    });
  }
}
