import { reloadAppAsync } from 'expo';
import { keyValue } from '@/platform/keyValue';
import { otherTabs } from '@/platform/otherTabs';
import { StorageKey } from '@/platform/StorageKey';
import type { RootStore } from '@/stores/RootStore';

type Stores = Pick<RootStore, 'accountStore' | 'userLakeStore' | 'userPropertiesService'>;

/** What the device keeps of whoever used it last. */
const { lastAccountId, userEmail, userEmailUploaded, userProfileAnswers, selectedLake, recentLakeIds } = StorageKey;
const traces = [lastAccountId, userEmail, userEmailUploaded, userProfileAnswers, selectedLake, recentLakeIds];

/**
 * Leaves nothing of a deleted account on the device. What waits there for others stays, and so does the tournament
 * history, which has to prove what happened. Then the app starts anew: what it holds in memory would be stored again.
 */
export async function eraseAccount(accountId: string, stores: Stores) {
  await stores.accountStore.clearAllTokens();
  try {
    await stores.userPropertiesService.forget(accountId);
    await stores.userLakeStore.forget(accountId);
    await keyValue.remove(traces);
  } catch (error) {
    console.error('[ManageAccountView::eraseAccount]', error);
  }
  otherTabs.restart();
  await reloadAppAsync('The account was deleted');
}
