import { Platform } from 'react-native';
import { config } from '@/config';
import { GoogleErrorCode, type GoogleAccounts } from './types';

const { googleWebClientId: webClientId, googleIosClientId: iosClientId } = config;

/** Asks Google, and gives its errors our codes. The package looks for its native part as soon as it loads. */
async function ask<Answer>(
  question: (google: typeof import('@react-native-google-signin/google-signin')) => Promise<Answer>,
) {
  const google = await import('@react-native-google-signin/google-signin');
  try {
    google.GoogleSignin.configure({ webClientId, ...(iosClientId && { iosClientId }) });
    return await question(google);
  } catch (error) {
    if (!google.isErrorWithCode(error)) throw error;
    const { IN_PROGRESS, PLAY_SERVICES_NOT_AVAILABLE } = google.statusCodes;
    const codes = {
      [IN_PROGRESS]: GoogleErrorCode.InProgress,
      [PLAY_SERVICES_NOT_AVAILABLE]: GoogleErrorCode.NoPlayServices,
    };
    throw Object.assign(new Error(error.message), { code: codes[error.code] ?? error.code });
  }
}

export const googleAccounts: GoogleAccounts = {
  isAvailable: Boolean(webClientId && (iosClientId || Platform.OS !== 'ios')),
  checkPlayServices: async () => {
    await ask(({ GoogleSignin }) => GoogleSignin.hasPlayServices());
  },
  // The package's free edition knows the full dialog only.
  signIn: async () => ({ type: 'noSavedCredentialFound' }),
  createAccount: async () => ({ type: 'noSavedCredentialFound' }),
  presentExplicitSignIn: () =>
    ask(async ({ GoogleSignin }) => {
      // Otherwise the dialog takes the last account without asking.
      await GoogleSignin.signOut();
      const { type, data } = await GoogleSignin.signIn();
      if (type === 'cancelled') return { type };
      if (!data.idToken) throw new Error('Google gave no identity token');
      return { type, idToken: data.idToken };
    }),
};
