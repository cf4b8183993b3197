import type { AccountReply } from '@/services/account/accountApi';

/** What signing in answers. */
export const testAccount = (changes: Partial<AccountReply> = {}): AccountReply => ({
  isSuccess: true,
  accessToken: 'access',
  refreshToken: 'refresh',
  accessTokenExpiration: '2099-01-01T00:00:00Z',
  refreshTokenExpiration: '2099-01-01T00:00:00Z',
  accountId: '7',
  email: 'ann@lake.example',
  isEmailVerified: true,
  ...changes,
});
