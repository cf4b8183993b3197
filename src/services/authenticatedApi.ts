import type { AxiosError, AxiosInstance, InternalAxiosRequestConfig } from 'axios';
import { createClient, FENNICK_API_URL, statusOf } from './api';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Whom the request is for: by default, the account that is signed in when it begins. */
    accountId?: string | null;
    /** The access token that the web service refused. */
    refusedToken?: string;
  }
}

/** What the client needs of the account store. */
interface Account {
  readonly initializationPromise: Promise<void>;
  readonly accountId: string | null;
  ensureActiveAccessToken(): Promise<string | null>;
  replaceAccessToken(refused: string): Promise<string | null>;
}

/** None once the failure of a repeated request has been through here. */
const tokenOf = ({ headers }: Partial<InternalAxiosRequestConfig>) =>
  /^Bearer (.+)/.exec(String(headers?.get('Authorization')))?.[1];

/** A client for requests that belong to the signed-in account. Signed out, they go without a token. */
export function createAuthenticatedApi(account: Account): AxiosInstance {
  /** A refused token is replaced once. */
  async function recover(error: AxiosError) {
    const { config } = error;
    const refusedToken = config && statusOf(error) === 401 && !config.refusedToken && tokenOf(config);
    if (!refusedToken || !(await account.replaceAccessToken(refusedToken))) throw error;
    return api.request({ ...config, refusedToken });
  }

  const api = createClient({ baseURL: `${FENNICK_API_URL}/v1.0/`, finalStatuses: [400, 401, 403, 404], recover });
  api.interceptors.request.use(async (config) => {
    await account.initializationPromise;
    config.accountId ??= account.accountId;
    const token = await account.ensureActiveAccessToken();
    // Meanwhile the user may have signed out, or in to another account.
    if (config.accountId !== account.accountId) throw new Error('The request was for another account');
    if (token) config.headers.setAuthorization(`Bearer ${token}`);
    // A repeated request still carries the token of its first attempt.
    else config.headers.delete('Authorization');
    return config;
  });
  return api;
}
