import { runInAction } from 'mobx';
import { Linking, Platform } from 'react-native';
import { Alert } from '@/platform/alert';
import { getSafeAuthErrorDetails } from '@/services/account/authReports';
import { baseApi, FENNICK_API_URL } from '@/services/api';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { endpoints } from '@/services/endpoints';
import { PushPermission } from '@/services/outside/messaging';
import type { AccountStore } from '@/stores/AccountStore';

type OptIns = Pick<AccountStore, 'isOptedInToEmailMarketing' | 'isOptedInToPushNotifications'>;

const SAVE_DELAY = 2000;

const optInsOf = ({ isOptedInToEmailMarketing, isOptedInToPushNotifications }: OptIns): OptIns => ({
  isOptedInToEmailMarketing,
  isOptedInToPushNotifications,
});

/**
 * What the user wants to be told. The opt-ins live in the account store and change at once; the web service gets them
 * when the user has finished flipping, and a failure takes them back.
 */
export class CommunicationsModel {
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** What was flipped since the last save began. */
  private changes: Partial<OptIns> = {};
  /** What the web service has, while something is on its way there. */
  private accepted: OptIns | null = null;
  private lastSave: Promise<void> = Promise.resolve();

  constructor(
    private readonly account: AccountStore,
    private readonly messages: Pick<CustomerIOService, 'promptForPushPermission'>,
  ) {}

  /** Fetches what was chosen on any device; returns what sends a change that still waits. */
  activate = () => {
    void this.account.fetchCommunicationPreferences();
    return () => {
      if (this.timer !== undefined) this.save({ canTakeBack: false });
    };
  };

  changeEmails = (isOptedIn: boolean) => this.change({ isOptedInToEmailMarketing: isOptedIn });

  changeNotifications = async (isOptedIn: boolean) => {
    if (isOptedIn && !(await this.isPushAllowed())) return;
    void this.account.rememberPushOptOut(!isOptedIn);
    this.change({ isOptedInToPushNotifications: isOptedIn });
  };

  /** Asks the system, and with it the user. */
  private async isPushAllowed() {
    const permission = await this.messages.promptForPushPermission();
    if (permission === PushPermission.Granted) return true;
    const stayOff = () => this.show({ isOptedInToPushNotifications: false });
    if (permission !== PushPermission.Denied) {
      stayOff();
      return false;
    }
    const openSettings = () => {
      stayOff();
      Linking.openSettings().catch((error: unknown) => console.error('[CommunicationsView::openSettings]', error));
    };
    Alert.alert(
      'Enable Push Notifications',
      'To receive important updates and notifications, please enable push notifications in your device settings.',
      [
        { text: 'Cancel', style: 'cancel', onPress: stayOff },
        // Pages can't open a browser's settings.
        ...(Platform.OS === 'web' ? [] : [{ text: 'Open Settings', onPress: openSettings }]),
      ],
      { cancelable: true },
    );
    return false;
  }

  private show(optIns: Partial<OptIns>) {
    runInAction(() => Object.assign(this.account, optIns));
  }

  private change(optIns: Partial<OptIns>) {
    this.accepted ??= optInsOf(this.account);
    Object.assign(this.changes, optIns);
    this.show(optIns);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.save({ canTakeBack: true }), SAVE_DELAY);
  }

  /** One save at a time, so that the last one wins at the web service, too. */
  private save({ canTakeBack }: { canTakeBack: boolean }) {
    clearTimeout(this.timer);
    this.timer = undefined;
    // A token refresh may just have brought back what the web service still has.
    const optIns = { ...optInsOf(this.account), ...this.changes };
    this.changes = {};
    const save = this.lastSave.then(async () => {
      const isSaved = await saveCommunicationPreferences(this.account, optIns);
      if (isSaved) this.accepted = optIns;
      // The user goes on flipping: the next save decides.
      if (this.timer !== undefined || save !== this.lastSave) return;
      if (isSaved) {
        const { isOptedInToEmailMarketing, isOptedInToPushNotifications } = optIns;
        void this.account.setAndPersistCommunicationPreferences(
          isOptedInToEmailMarketing,
          isOptedInToPushNotifications,
        );
      } else if (canTakeBack && this.accepted) {
        const isPushBack = this.accepted.isOptedInToPushNotifications !== optIns.isOptedInToPushNotifications;
        if (isPushBack) void this.account.rememberPushOptOut(false);
        this.show(this.accepted);
      }
      this.accepted = null;
    });
    this.lastSave = save;
  }
}

/** Tells whether the web service has taken them. One that isn't known is left as it is there. Never rejects. */
async function saveCommunicationPreferences(account: AccountStore, optIns: OptIns): Promise<boolean> {
  const { isOptedInToEmailMarketing: email, isOptedInToPushNotifications: push } = optIns;
  try {
    await account.ensureActiveAccessToken();
    const { status, data } = await baseApi.post<{ isSuccess?: boolean } | null>(
      FENNICK_API_URL + endpoints.updateCommunicationPreferences,
      { isOptedInToEmailMarketing: email ?? undefined, isOptedInToPushNotifications: push ?? undefined },
      { headers: { Authorization: `Bearer ${account.accessToken}` } },
    );
    if (status === 204 || (status === 200 && data?.isSuccess === true)) return true;
    console.error('[CommunicationsView] Backend rejected preference update. Status:', status);
    console.error('[CommunicationsView] Response:', JSON.stringify(data, null, 2));
    return false;
  } catch (error) {
    console.error('[CommunicationsView] Error updating communication preferences:', getSafeAuthErrorDetails(error));
    return false;
  }
}
