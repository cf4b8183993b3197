import { makeAutoObservable, runInAction } from 'mobx';
import { hasPassed } from '@/helpers/hasPassed';
import { takeTurns } from '@/helpers/takeTurns';
import { keyValue } from '@/platform/keyValue';
import { LegacyKey, StorageKey } from '@/platform/StorageKey';
import { oneAtATime } from '@/platform/oneAtATime';
import { otherTabs } from '@/platform/otherTabs';
import { accountApi, type AccountReply } from '@/services/account/accountApi';
import { addAuthBreadcrumb, getSafeAuthErrorDetails } from '@/services/account/authReports';
import { credentials, type StoredAuthData } from '@/services/account/credentials';
import { serviceNow, statusOf } from '@/services/api';
import { createAuthenticatedApi } from '@/services/authenticatedApi';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { authenticatedEndpoints, endpoints } from '@/services/endpoints';
import { PushPermission } from '@/services/outside/messaging';
import { savedFields } from './savedFields';

export type LoginListener = (accountId: string) => void | Promise<void>;
export type LogoutListener = () => void;

/** How often a token is refreshed early, to learn whether an e-mail change was confirmed. */
const PENDING_EMAIL_REFRESH_MS = 300_000;

/** An access token is renewed so long before its end. */
const EXPIRY_MARGIN_MS = 60_000;

/** The user's account: its credentials, who wants to hear of sign-in and sign-out, and what the service knows of it. */
export class AccountStore {
  /** Whether the load at start has ended. Until then nobody knows whether the user is signed in. */
  isLoaded = false;
  accessToken: string | null = null;
  refreshToken: string | null = null;
  accountId: string | null = null;
  /** Who was signed in last. What that account showed goes on showing after a sign-out. */
  lastAccountId: string | null = null;
  accessTokenExpiration: Date | null = null;
  refreshTokenExpiration: Date | null = null;
  email: string | null = null;
  isEmailVerified = false;
  /** Null: not known yet. */
  isOptedInToEmailMarketing: boolean | null = null;
  isOptedInToPushNotifications: boolean | null = null;
  /** The new address of an e-mail change that waits for confirmation. */
  pendingEmailChange: string | null = null;
  /** There are no usable credentials: the user has to sign in. */
  needsReLogin = false;
  /** The refresh in flight. */
  tokenRefreshPromise: Promise<string | null> | null = null;
  /** When a token was last refreshed only for a pending e-mail change. */
  lastPendingEmailRefreshAtMs: number | null = null;

  readonly loginListeners: LoginListener[] = [];
  readonly logoutListeners: LogoutListener[] = [];
  readonly initializationPromise: Promise<void>;

  /** For every request that belongs to the account. */
  readonly authenticatedApi = createAuthenticatedApi(this);

  /** Changes of the stored credentials take turns, so that what is stored and what is held agree at the end. */
  private readonly inTurn = takeTurns();

  constructor(readonly customerIOService: CustomerIOService) {
    makeAutoObservable<AccountStore, 'inTurn'>(
      this,
      { authenticatedApi: false, inTurn: false },
      { autoBind: true, deep: false },
    );
    this.initializationPromise = this.inTurn(this._initializeStoreFromKeychain);
    otherTabs.onNotified(() => void this.inTurn(this.followOtherTabs));
  }

  /** Until the web service refuses the credentials: by this device's clock they may have ended long ago. */
  get isLoggedIn(): boolean {
    return this.accessToken !== null && this.refreshToken !== null;
  }

  get isAccessTokenNearExpiry(): boolean {
    const { accessTokenExpiration } = this;
    return !accessTokenExpiration || accessTokenExpiration.getTime() - EXPIRY_MARGIN_MS < serviceNow();
  }

  // Signing in and out

  /** Rejects when a listener does; the credentials stay stored. */
  async login(account: AccountReply): Promise<void> {
    await this.updateTokens(account);
    await this.tellOfLogin(account.accountId);
  }
  private async tellOfLogin(accountId: string) {
    for (const listener of this.loginListeners) {
      // A listener may take long enough for the user to sign out.
      if (this.accountId !== accountId) return;
      await listener(accountId);
    }
    if (this.accountId === accountId) this.identifyUser(accountId);
  }

  async updateTokens(account: AccountReply): Promise<void> {
    await this.inTurn(() => this.storeCredentials(account));
  }

  /** Signs out and forgets everything stored for the account. */
  async clearAllTokens(): Promise<void> {
    await this.inTurn(this.removeCredentials);
  }

  /** Listeners run in the order of their registration, each after the one before, and stay for good. */
  registerLoginListener(listener: LoginListener): void {
    this.loginListeners.push(listener);
  }

  registerLogoutListener(listener: LogoutListener): void {
    this.logoutListeners.push(listener);
  }

  triggerLogoutListeners(): void {
    for (const listener of this.logoutListeners) listener();
  }

  /** An absent flag keeps its value. The web service isn't told. */
  async setAndPersistCommunicationPreferences(
    isOptedInToEmailMarketing?: boolean | null,
    isOptedInToPushNotifications?: boolean | null,
  ): Promise<void> {
    if (typeof isOptedInToEmailMarketing === 'boolean') this.isOptedInToEmailMarketing = isOptedInToEmailMarketing;
    if (typeof isOptedInToPushNotifications === 'boolean') {
      this.isOptedInToPushNotifications = isOptedInToPushNotifications;
    }
    await this.inTurn(async () => {
      await this.followOtherTabs();
      const { accessToken, refreshToken, accessTokenExpiration, refreshTokenExpiration, accountId, email } = this;
      if (!accessToken || !refreshToken || !accessTokenExpiration || !refreshTokenExpiration || !accountId || !email) {
        console.warn('[AccountStore] setAndPersistCommunicationPreferences: auth data missing; skipping persistence');
        return;
      }
      const record = {
        accessToken,
        refreshToken,
        accessTokenExpirationISO: accessTokenExpiration.toISOString(),
        refreshTokenExpirationISO: refreshTokenExpiration.toISOString(),
        accountId,
        email,
        isOptedInToEmailMarketing: this.isOptedInToEmailMarketing ?? undefined,
        isOptedInToPushNotifications: this.isOptedInToPushNotifications ?? undefined,
      };
      await credentials.save(record, 'secure_store_persist_preferences');
    });
  }

  async setPendingEmailChange(newEmail: string): Promise<void> {
    try {
      await keyValue.set(StorageKey.pendingEmailChange, newEmail);
    } catch (error) {
      console.error('[AccountStore] Failed to save pending email change:', error);
    }
    runInAction(() => (this.pendingEmailChange = newEmail));
    this.lastPendingEmailRefreshAtMs = null;
  }

  async clearPendingEmailChange(): Promise<void> {
    try {
      await keyValue.remove([StorageKey.pendingEmailChange]);
      runInAction(() => (this.pendingEmailChange = null));
      this.lastPendingEmailRefreshAtMs = null;
    } catch (error) {
      console.error('[AccountStore] Failed to clear pending email change:', error);
    }
  }

  // Tokens

  /** A token that is good for a request, or null when there is none to be had. Never rejects. */
  async ensureActiveAccessToken(): Promise<string | null> {
    await this.initializationPromise;
    if (this.needsReLogin) {
      console.warn('[AccountStore] Re-login is flagged. Cannot ensure active access token.');
      return null;
    }
    if (this.tokenRefreshPromise) return this.tokenRefreshPromise;
    const isForced = this.isPendingEmailRefreshDue();
    if (this.accessToken && !this.isAccessTokenNearExpiry && !isForced) return this.accessToken;
    if (!this.refreshToken) {
      console.warn('[AccountStore] Access token expired/missing, but no refresh token available. Re-login required.');
      this._clearLocalAuthData('ensureActiveAccessToken: missing refresh token');
      return null;
    }
    if (isForced) this.lastPendingEmailRefreshAtMs = Date.now();
    return this.refreshTokensSingleFlight();
  }

  /** Everyone who asks while one refresh is in flight gets its outcome: the new access token, or null. */
  refreshTokensSingleFlight(): Promise<string | null> {
    if (this.tokenRefreshPromise) return this.tokenRefreshPromise;
    const refresh = this._refreshTokensInternal().finally(() =>
      runInAction(() => {
        // A sign-in in the meantime may have started its own.
        if (this.tokenRefreshPromise === refresh) this.tokenRefreshPromise = null;
      }),
    );
    this.tokenRefreshPromise = refresh;
    return refresh;
  }

  /** Another access token in place of one that the web service refused, or null. */
  async replaceAccessToken(refused: string): Promise<string | null> {
    return this.accessToken === refused ? this.refreshTokensSingleFlight() : this.accessToken;
  }

  // What the service and the system know of the account

  async checkEmailVerificationStatus(): Promise<void> {
    const isChangeOpen = this.isEmailChangeOpen();
    if (this.isEmailVerified && !isChangeOpen) return;
    const { accountId } = this;
    try {
      if (accountId && !isChangeOpen) {
        const stored = await keyValue.get(this.getEmailVerificationStatusKey(accountId));
        if (this.accountId !== accountId) return;
        if (stored && JSON.parse(stored)) {
          runInAction(() => (this.isEmailVerified = true));
          return;
        }
      }
      if (!this.isLoggedIn) return;
      const { data } = await this.authenticatedApi.get<{ isEmailVerified?: boolean }>(
        authenticatedEndpoints.emailVerificationStatus,
      );
      if (this.accountId !== accountId) return;
      const isEmailVerified = Boolean(data.isEmailVerified);
      runInAction(() => (this.isEmailVerified = isEmailVerified));
      if (accountId) await keyValue.set(this.getEmailVerificationStatusKey(accountId), JSON.stringify(isEmailVerified));
    } catch (error) {
      console.error('[AccountStore] Error checking email verification status:', getSafeAuthErrorDetails(error));
    }
  }

  /**
   * Tells the web service what the user wants to hear of, and whether it agreed; what is absent stays as it is there.
   * The caller keeps the choice. Never rejects: `caller` and `failure` are for the log.
   */
  async updateCommunicationPreferences(
    preferences: Pick<AccountReply, 'isOptedInToEmailMarketing' | 'isOptedInToPushNotifications'>,
    caller: string,
    failure = 'Error updating communication preferences:',
  ): Promise<boolean> {
    try {
      const { status, data } = await this.authenticatedApi.post<{ isSuccess?: boolean } | null>(
        authenticatedEndpoints.updateCommunicationPreferences,
        preferences,
      );
      if (status === 204 || (status === 200 && data?.isSuccess === true)) return true;
      console.error(`[${caller}] Backend rejected preference update. Status:`, status);
      console.error(`[${caller}] Response:`, JSON.stringify(data, null, 2));
    } catch (error) {
      console.error(`[${caller}] ${failure}`, getSafeAuthErrorDetails(error));
    }
    return false;
  }

  /** The user's own "off" outlasts the system's permission, until the user turns them on or signs out. */
  async rememberPushOptOut(hasOptedOut: boolean): Promise<void> {
    try {
      if (hasOptedOut) await keyValue.set(StorageKey.pushOptOut, 'true');
      else await keyValue.remove([StorageKey.pushOptOut]);
    } catch (error) {
      console.error('[AccountStore::rememberPushOptOut]', error);
    }
  }

  /** Opts the account in to push messages when the system allows them and the user hasn't turned them off. */
  async syncPushPermissionFromOS(): Promise<void> {
    if (!this.isLoggedIn) return;
    const { accountId } = this;
    try {
      const permission = await this.customerIOService.getPushPermissionStatus();
      if (permission !== PushPermission.Granted || (await keyValue.get(StorageKey.pushOptOut))) return;
      if (this.isOptedInToPushNotifications || this.accountId !== accountId) return;
      await this.setAndPersistCommunicationPreferences(undefined, true);
      const optIn = { isOptedInToPushNotifications: true };
      if (!(await this.updateCommunicationPreferences(optIn, 'AccountStore', 'syncPushPermissionFromOS: error')))
        return;
      void this.customerIOService.checkAndRegisterDeviceToken();
    } catch (error) {
      console.error('[AccountStore] syncPushPermissionFromOS: error', getSafeAuthErrorDetails(error));
    }
  }

  /** The answer to a refresh carries what the account's owner chose on any device. */
  async fetchCommunicationPreferences(): Promise<void> {
    await this.initializationPromise;
    if (!this.isLoggedIn) return;
    try {
      if (await this.refreshTokensSingleFlight()) return;
      console.warn('[AccountStore] fetchCommunicationPreferences: token refresh did not return an access token');
    } catch (error) {
      console.error('[AccountStore] fetchCommunicationPreferences: error', getSafeAuthErrorDetails(error));
    }
  }

  getEmailVerificationStatusKey(accountId: string): string {
    return `com.fennickapp.emailVerificationStatus:${accountId}`;
  }

  private async _initializeStoreFromKeychain(): Promise<void> {
    await savedFields(this, { lastAccountId: StorageKey.lastAccountId });
    try {
      const pendingEmailChange = await keyValue.get(StorageKey.pendingEmailChange);
      if (pendingEmailChange) runInAction(() => (this.pendingEmailChange = pendingEmailChange));
    } catch (error) {
      console.error('[AccountStore] Failed to load pending email change:', error);
    }
    try {
      const record = await credentials.load();
      if (record) await this.restore(record);
      else this._clearLocalAuthData('initializeStore: no valid auth data');
    } catch (error) {
      console.error('[AccountStore] The load at start failed:', error);
    }
    runInAction(() => (this.isLoaded = true));
  }

  private async restore(record: StoredAuthData): Promise<void> {
    const { accountId } = record;
    runInAction(() => {
      this._setAuthData(record);
      this.isOptedInToEmailMarketing = record.isOptedInToEmailMarketing ?? null;
      this.isOptedInToPushNotifications = record.isOptedInToPushNotifications ?? null;
    });
    this.identifyUser(accountId);
    void this.ensureActiveAccessToken(); // waits for the end of this load

    try {
      const key = this.getEmailVerificationStatusKey(accountId);
      let stored = await keyValue.get(key);
      if (!stored) {
        stored = await keyValue.get(LegacyKey.emailVerificationStatus);
        if (stored) {
          await keyValue.set(key, stored);
          await keyValue.remove([LegacyKey.emailVerificationStatus]);
        }
      }
      if (stored && JSON.parse(stored)) {
        runInAction(() => (this.isEmailVerified = true));
        return;
      }
    } catch (error) {
      console.error('[AccountStore] Failed to load the email verification status:', error);
    }
    void this.checkEmailVerificationStatus();
  }

  private async storeCredentials(account: AccountReply): Promise<void> {
    const { accountId, email, isEmailVerified, isOptedInToEmailMarketing, isOptedInToPushNotifications } = account;
    const record = {
      accessToken: account.accessToken,
      refreshToken: account.refreshToken,
      accessTokenExpirationISO: new Date(account.accessTokenExpiration).toISOString(),
      refreshTokenExpirationISO: new Date(account.refreshTokenExpiration).toISOString(),
      accountId,
      email,
      isOptedInToEmailMarketing: isOptedInToEmailMarketing ?? this.isOptedInToEmailMarketing ?? undefined,
      isOptedInToPushNotifications: isOptedInToPushNotifications ?? this.isOptedInToPushNotifications ?? undefined,
    };
    await credentials.save(record, 'secure_store_persist');
    runInAction(() => {
      this.isEmailVerified = isEmailVerified;
      if (isOptedInToEmailMarketing !== undefined) this.isOptedInToEmailMarketing = isOptedInToEmailMarketing;
      if (isOptedInToPushNotifications !== undefined) this.isOptedInToPushNotifications = isOptedInToPushNotifications;
    });
    try {
      await keyValue.set(this.getEmailVerificationStatusKey(accountId), JSON.stringify(isEmailVerified));
    } catch {
      console.warn('[AccountStore] Failed persisting namespaced emailVerificationStatus.');
    }
    if (this.isPendingEmail(email)) await this.clearPendingEmailChange();
    runInAction(() => {
      this._setAuthData(record);
      this.tokenRefreshPromise = null;
    });
  }

  private async removeCredentials(): Promise<void> {
    await credentials.remove();
    if (this.accountId) {
      await keyValue.remove([this.getEmailVerificationStatusKey(this.accountId)]).catch(() => {
        console.warn('[AccountStore] Failed to clear namespaced emailVerificationStatus key.');
      });
    }
    await keyValue.remove([LegacyKey.emailVerificationStatus]).catch(() => {
      console.warn('[AccountStore] Failed to clear legacy emailVerificationStatus key.');
    });
    await this.clearPendingEmailChange();
    await this.rememberPushOptOut(false);
    this._clearLocalAuthData('clearAllTokens');
  }

  /** Another tab of the browser may have renewed the tokens, which makes those of this one worthless, or signed in or out. */
  private async followOtherTabs(): Promise<void> {
    const record = await credentials.loadChange();
    if (record === undefined) return;
    const isSameAccount = record?.accountId === this.accountId;
    if (this.accountId !== null && !isSameAccount) {
      this._clearLocalAuthData('followOtherTabs: signed out in another tab');
    }
    if (!record) return;
    this._setAuthData(record);
    if (isSameAccount) return;
    this.tellOfLogin(record.accountId).catch((error: unknown) => console.error('[AccountStore] Login', error));
  }

  private _setAuthData(record: StoredAuthData): void {
    this.accessToken = record.accessToken;
    this.refreshToken = record.refreshToken;
    this.accessTokenExpiration = new Date(record.accessTokenExpirationISO);
    this.refreshTokenExpiration = new Date(record.refreshTokenExpirationISO);
    this.accountId = record.accountId;
    this.lastAccountId = record.accountId;
    this.email = record.email;
    this.needsReLogin = !(record.accessToken && record.refreshToken);
  }

  private _clearLocalAuthData(reason = 'unspecified'): void {
    addAuthBreadcrumb(
      'Clearing local auth data',
      {
        reason,
        hadAccessToken: this.accessToken !== null,
        hadRefreshToken: this.refreshToken !== null,
        accountId: this.accountId,
      },
      'warning',
    );
    this.accessToken = null;
    this.refreshToken = null;
    this.accessTokenExpiration = null;
    this.refreshTokenExpiration = null;
    this.accountId = null;
    this.email = null;
    this.needsReLogin = true;
    this.tokenRefreshPromise = null;
    this.triggerLogoutListeners();
    void this.customerIOService.clearIdentity();
  }

  /** Tabs take turns: a refresh token works once. */
  private _refreshTokensInternal(): Promise<string | null> {
    return oneAtATime('token-refresh', async () => {
      await this.inTurn(this.followOtherTabs);
      return this.refreshToken && this.renew(this.refreshToken);
    });
  }

  private async renew(refreshToken: string): Promise<string | null> {
    const { isOptedInToEmailMarketing, isOptedInToPushNotifications } = this;
    /** An answer for credentials that are gone neither stores new ones nor signs anyone out. */
    const ifStillWanted = (work: () => Promise<void>) =>
      this.inTurn(async () => {
        await this.followOtherTabs();
        if (refreshToken === this.refreshToken) await work();
      });
    try {
      const { data } = await accountApi.post<AccountReply>(endpoints.refreshToken, { refreshToken });
      if (data.isSuccess !== true) {
        const { message } = data;
        await ifStillWanted(async () => {
          console.warn(`[AccountStore] Token refresh failed as per API response: ${message}. Clearing tokens.`);
          addAuthBreadcrumb('Refresh endpoint returned isSuccess=false', { message }, 'warning');
          await this.removeCredentials();
        });
        return null;
      }
      let accessToken: string | null = null;
      await ifStillWanted(async () => {
        await this.storeCredentials({
          ...data,
          // What the user chose while the request was on its way is newer than its answer.
          ...(isOptedInToEmailMarketing !== this.isOptedInToEmailMarketing && { isOptedInToEmailMarketing: undefined }),
          ...(isOptedInToPushNotifications !== this.isOptedInToPushNotifications && {
            isOptedInToPushNotifications: undefined,
          }),
        });
        accessToken = data.accessToken;
      });
      return accessToken;
    } catch (error) {
      console.error('[AccountStore] Error during token refresh API call:', getSafeAuthErrorDetails(error));
      const status = statusOf(error);
      if (!status) {
        addAuthBreadcrumb('Refresh token request failed with network/non-HTTP error', undefined, 'warning');
        console.warn('[AccountStore] Network or other unexpected error during token refresh. Tokens not cleared.');
      } else if (status === 401 || status === 403) {
        await ifStillWanted(async () => {
          addAuthBreadcrumb('Refresh token rejected by server', { status }, 'warning');
          console.warn('[AccountStore] Refresh token rejected by server (401/403). Clearing all tokens.');
          await this.removeCredentials();
        });
      } else {
        addAuthBreadcrumb('Refresh token request failed with server error', { status }, 'warning');
        console.warn(`[AccountStore] Token refresh API failed with status: ${status}.`);
      }
      return null;
    }
  }

  /** An e-mail change waits for its confirmation. */
  private isEmailChangeOpen(): boolean {
    return !!this.pendingEmailChange && !this.isPendingEmail(this.email);
  }

  /** The web service may write an address in small letters that was typed with capitals. */
  private isPendingEmail(email: string | null): boolean {
    return this.pendingEmailChange?.toLowerCase() === email?.toLowerCase();
  }

  private isPendingEmailRefreshDue(): boolean {
    const last = this.lastPendingEmailRefreshAtMs;
    return this.isEmailChangeOpen() && (last === null || hasPassed(PENDING_EMAIL_REFRESH_MS, last));
  }

  private identifyUser(accountId: string): void {
    this.customerIOService.identifyUser(accountId).catch((error: unknown) => {
      console.warn(`[AccountStore] Failed to identify user to Customer.io: ${String(error)}`);
    });
  }
}
