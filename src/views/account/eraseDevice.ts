import { reloadAppAsync } from 'expo';
import { keyValue } from '@/platform/keyValue';
import { otherTabs } from '@/platform/otherTabs';
import { emptyLocalDatabases } from '@/services/localDatabase';
import type { RootStore } from '@/stores/RootStore';

/** Leaves nothing of the user on the device, and starts the app anew: what it holds in memory would be stored again. */
export async function eraseDevice({ accountStore }: Pick<RootStore, 'accountStore'>) {
  await accountStore.clearAllTokens();
  try {
    await emptyLocalDatabases();
    // Some stores react to the sign-out by writing.
    do await keyValue.clear();
    while ((await keyValue.keys()).length > 0);
  } catch (error) {
    console.error('[ManageAccountView::eraseDevice]', error);
  }
  otherTabs.restart();
  await reloadAppAsync('The account was deleted');
}
