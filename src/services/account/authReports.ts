import { isAxiosError } from 'axios';
import { CrashlyticsService } from '@/services/CrashlyticsService';
import { errorReporter } from '@/services/outside/errorReporter';

type Details = Record<string, unknown>;
type Level = 'info' | 'warning' | 'error';

export function addAuthBreadcrumb(message: string, data?: Details, level: Level = 'info'): void {
  errorReporter.addBreadcrumb({ category: 'auth', message, level, data });
}

/** What may be logged of a failure. The headers and bodies of requests hold tokens and passwords. */
export function getSafeAuthErrorDetails(error: unknown): Details {
  if (isAxiosError(error)) {
    const { message, name, code, response, config } = error;
    const { method, url, baseURL } = config ?? {};
    return { message, name, code, status: response?.status, method, url, baseURL };
  }
  return error instanceof Error ? { message: error.message, name: error.name } : { message: String(error) };
}

/** Tells the log, the crash collection and the error reporter that the stored credentials couldn't be handled. */
export function reportCredentialsFailure(text: string, operation: string, error: unknown, extra?: Details): void {
  console.error(`[AccountStore] ${text}`, error);
  const failure = error instanceof Error ? error : new Error(String(error));
  void CrashlyticsService.getInstance().recordError(failure, `AccountStore: ${operation}`);
  errorReporter.captureException(failure, { tags: { operation }, extra });
}
