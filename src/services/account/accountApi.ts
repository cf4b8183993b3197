import { createClient } from '@/services/api';

/** Renews tokens. */
export const accountApi = createClient({ finalStatuses: [400, 401, 403, 404] });

/** The web service's answer to every way of signing in, and to a token refresh. */
export interface AccountReply {
  isSuccess: boolean;
  message?: string;
  accessToken: string;
  refreshToken: string;
  accessTokenExpiration: string;
  refreshTokenExpiration: string;
  accountId: string;
  email: string;
  isEmailVerified: boolean;
  isOptedInToEmailMarketing?: boolean | null;
  isOptedInToPushNotifications?: boolean | null;
}
