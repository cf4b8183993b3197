import type { GoogleAccounts } from './types';

const fail = () => Promise.reject(new Error('Google sign-in works on phones only'));

export const googleAccounts: GoogleAccounts = {
  isAvailable: false,
  checkPlayServices: fail,
  signIn: fail,
  createAccount: fail,
  presentExplicitSignIn: fail,
};
