import axios, { isAxiosError, isCancel, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios';
import axiosRetry from 'axios-retry';
import { config } from '@/config';

/** The web service's address, without a trailing slash. */
export const FENNICK_API_URL = config.apiUrl;

/**
 * Makes a client send a failed request again at once, whatever its method, up to twice. A reply with one of the
 * `finalStatuses` ends the attempts: it would be the same again.
 */
export function retry(client: AxiosInstance, finalStatuses: readonly number[]): void {
  axiosRetry(client, {
    retries: 2,
    shouldResetTimeout: true,
    retryCondition: (error) => !isCancel(error) && !finalStatuses.includes(error.response?.status ?? 0),
  });
  client.interceptors.response.use(null, (error: unknown) => {
    forgetRequest(error);
    return Promise.reject(error);
  });
}

/** Failures get logged and reported, and the headers and body of a request hold tokens and passwords. */
function forgetRequest(error: unknown): void {
  if (!isAxiosError(error)) return;
  const { method, url, baseURL } = error.config ?? {};
  error.config = { method, url, baseURL } as InternalAxiosRequestConfig;
  delete error.request;
  if (error.response) {
    error.response.config = error.config;
    delete error.response.request;
  }
}

/** None: the web service gave no answer. */
export function statusOf(error: unknown): number | undefined {
  return isAxiosError(error) ? error.response?.status : undefined;
}

/** For every request that doesn't take its token from the account store. */
export const baseApi = axios.create({ timeout: 20_000 });
retry(baseApi, [400, 401, 404]);
