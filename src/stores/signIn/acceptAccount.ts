import type { AppMetricTypeCode } from '@/services/metrics';
import type { RootStore } from '../RootStore';

/** What signing in needs of the app. */
export type SignInStores = Pick<RootStore, 'accountStore' | 'uiStore'>;

/** The web service's answer to every way of signing in. */
export interface AccountReply {
  isSuccess: boolean;
  message?: string;
  accessToken: string;
  refreshToken: string;
  accessTokenExpiration: string;
  refreshTokenExpiration: string;
  accountId: string;
  email: string;
  isEmailVerified: boolean;
  isOptedInToEmailMarketing?: boolean;
  isOptedInToPushNotifications?: boolean;
}

/** Signs the user in with the account of a successful answer. Views that wait for it close while this still runs. */
export async function acceptAccount(
  { accountStore, uiStore }: SignInStores,
  reply: AccountReply,
  metric: AppMetricTypeCode,
  source: 'email' | 'google',
  afterLogin?: () => Promise<void>,
): Promise<void> {
  await accountStore.login(
    reply.accessToken,
    reply.refreshToken,
    reply.accessTokenExpiration,
    reply.refreshTokenExpiration,
    reply.accountId,
    reply.email,
    reply.isEmailVerified,
    reply.isOptedInToEmailMarketing,
    reply.isOptedInToPushNotifications,
  );
  await afterLogin?.();
  uiStore.addUserEmail(reply.email);
  uiStore.addAppMetric(metric, JSON.stringify({ source }), ['source']);
}
