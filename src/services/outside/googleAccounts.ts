import { config } from '@/config';
import { Alert } from '@/platform/alert';
import { googleAccounts as realAccounts } from '@/platform/googleAccounts';
import type { GoogleAccounts, GoogleResult } from '@/platform/googleAccounts/types';
import { serviceOrigin } from '@/platform/serviceOrigin';
import { baseApi } from '../api';

async function takeToken(email: string): Promise<GoogleResult> {
  const { data } = await baseApi.post<{ idToken: string }>(`${config.apiUrl}/dev/google-token`, { email });
  return { type: 'success', idToken: data.idToken };
}

/** Google without Google: the local service gives tokens that only it accepts. */
const localAccounts: GoogleAccounts = {
  isAvailable: true,
  checkPlayServices: async () => undefined,
  signIn: async () => ({ type: 'noSavedCredentialFound' }),
  createAccount: async () => ({ type: 'noSavedCredentialFound' }),
  presentExplicitSignIn: () =>
    new Promise((resolve, reject) => {
      const choices = ['angler@gmail.example', 'guide@gmail.example'].map((email) => ({
        text: email,
        onPress: () => void takeToken(email).then(resolve, reject),
      }));
      const cancel = { text: 'Cancel', style: 'cancel' as const, onPress: () => resolve({ type: 'cancelled' }) };
      Alert.alert('Google', 'Accounts that the local service stands in for:', [...choices, cancel]);
    }),
};

/** A build for a real service asks the real Google. */
export const googleAccounts = config.apiUrl === serviceOrigin ? localAccounts : realAccounts;
