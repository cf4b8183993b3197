import type { AccountReply } from '@/services/account/accountApi';
import type { AppMetricTypeCode } from '@/services/metrics';
import type { RootStore } from '../RootStore';

/** What signing in needs of the app. */
export type SignInStores = Pick<RootStore, 'accountStore' | 'uiStore'>;

/** Signs the user in with the account of a successful answer. Views that wait for it close while this still runs. */
export async function acceptAccount(
  { accountStore, uiStore }: SignInStores,
  reply: AccountReply,
  metric: AppMetricTypeCode,
  source: 'email' | 'google',
  afterLogin?: () => Promise<void>,
): Promise<void> {
  await accountStore.login(reply);
  await afterLogin?.();
  uiStore.addUserEmail(reply.email);
  uiStore.addAppMetric(metric, { source });
}
