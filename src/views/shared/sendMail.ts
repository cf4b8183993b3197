import { Linking } from 'react-native';
import { helpEmailAddress } from '@/addresses';

/** Begins a mail to whoever can help. Without a mail program nothing happens. */
export const sendMail = () =>
  void Linking.openURL(`mailto:${helpEmailAddress}`).catch((error: unknown) =>
    console.warn('[sendMail] No mail program', error),
  );
