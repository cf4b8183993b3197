import * as ExpoHaptics from 'expo-haptics';
import { Platform } from 'react-native';

/** Returns at once; nobody waits for a vibration, or learns that it failed. Browsers stay still. */
function trigger(feedback: () => Promise<void>) {
  if (Platform.OS === 'web') return;
  feedback().catch((error) => console.error('[Haptics]', error));
}

export const Haptics = {
  /** For taps that select or change something. */
  triggerMedium: () => trigger(() => ExpoHaptics.impactAsync(ExpoHaptics.ImpactFeedbackStyle.Medium)),
  triggerSuccess: () => trigger(() => ExpoHaptics.notificationAsync(ExpoHaptics.NotificationFeedbackType.Success)),
};
