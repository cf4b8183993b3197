import axios from 'axios';
import { FENNICK_API_URL, retry } from '@/services/api';

/** For the account store's own requests, which set their token themselves. */
export const accountApi = axios.create({ baseURL: FENNICK_API_URL, timeout: 20_000 });
retry(accountApi, [400, 401, 403, 404]);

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
