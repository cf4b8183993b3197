import { config } from '@/config';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import { AppMetricTypeCode } from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { Panels } from '../panels';

const normalized = (email: string | null) => email?.trim().toLowerCase() ?? '';
/** Apple hides the user's own address behind such a one. */
const isApplePrivateRelayEmail = (email: string) => email.endsWith(`@${config.privateRelayDomain}`);

/** Who the user is: the e-mail address, the identity at the analytics service, the way to the sign-in sheet. */
export const identityMembers = membersOf<UIStore>()({
  /** Names the account, or without one the installation. */
  updateAmplitudeUserId(): void {
    const { accountId, isLoggedIn } = this.accountStore;
    const account = isLoggedIn ? accountId : null;
    const userId = account ?? this.userGuid;
    if (userId) analytics.setUserId(userId);
    analytics.identify({
      setOnce: this.userGuid ? { device_id: this.userGuid } : {},
      ...(account ? { set: { auth_account_id: account } } : { unset: ['auth_account_id'] }),
    });
  },

  /** Opens the sign-in sheet for a user who has to sign in. `triggerSource` tells the usage record where from. */
  initUserLogin(triggerSource: string): void {
    const { isLoaded, isLoggedIn, needsReLogin } = this.accountStore;
    if (!isLoaded || isLoggedIn || !needsReLogin) return;
    this.addAppMetric(AppMetricTypeCode.SignInViewed, { triggerSource });
    this.openPanel(Panels.LOGIN);
  },

  /** Takes the address and tells the web service. */
  addUserEmail(email: string): void {
    this.updateUserEmail(email, { persist: true, uploadAfterPersist: true });
  },

  /** A relay's address never replaces a real one. */
  updateUserEmail(email: string, { persist = false, uploadAfterPersist = false } = {}): void {
    const address = normalized(email);
    const current = normalized(this.userEmail);
    if (!address || (current && !isApplePrivateRelayEmail(current) && isApplePrivateRelayEmail(address))) return;
    this.userEmail = address;
    analytics.identify({ setOnce: { user_email: address } });
    const stored = persist ? keyValue.set(StorageKey.userEmail, address).catch(() => undefined) : Promise.resolve();
    if (uploadAfterPersist) void stored.then(() => this.uploadUserEmail(address));
  },

  async uploadUserEmail(email: string): Promise<void> {
    if (!this.userGuid) return;
    try {
      await baseApi.post(endpoints.updateEmail, { userId: this.userGuid, email: normalized(email) });
      await keyValue.set(StorageKey.userEmailUploaded, 'true');
    } catch {
      // The next start tries again, even if an earlier address has arrived.
      await keyValue.remove([StorageKey.userEmailUploaded]).catch(() => undefined);
    }
  },

  /** Sends the address that no earlier run could send. */
  async tryUploadUserEmail(): Promise<void> {
    const isUploaded = await keyValue.get(StorageKey.userEmailUploaded).catch(() => null);
    if (this.userEmail && !isUploaded) await this.uploadUserEmail(this.userEmail);
  },
});
