import { Linking } from 'react-native';
import { Alert } from '@/platform/alert';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { PushPermission } from '@/services/outside/messaging';

/**
 * Asks the system, and with it the user, whether push messages may come. After a no, `onRefused` runs once the user has
 * read how to change that.
 */
export async function askForPushPermission(
  messages: Pick<CustomerIOService, 'promptForPushPermission'>,
  onRefused: () => void,
): Promise<boolean> {
  const permission = await messages.promptForPushPermission();
  if (permission === PushPermission.Granted) return true;
  if (permission !== PushPermission.Denied) {
    onRefused();
    return false;
  }
  const openSettings = () => {
    onRefused();
    Linking.openSettings().catch((error: unknown) => console.error('[askForPushPermission]', error));
  };
  Alert.alert(
    'Enable Push Notifications',
    'To receive important updates and notifications, please enable push notifications in your device settings.',
    [
      { text: 'Cancel', style: 'cancel', onPress: onRefused },
      { text: 'Open Settings', onPress: openSettings },
    ],
    { cancelable: true },
  );
  return false;
}
