import { isAxiosError } from 'axios';

/** The codes of requests that left the device and found no answer. */
const unanswered = ['ERR_NETWORK', 'ECONNABORTED', 'ETIMEDOUT'];

/** What the user reads of a failed request about the account. A refusal has its own words, or else those of `refused`. */
export function explainFailure(error: unknown, refused: (status: number, body: unknown) => string): string | null {
  const { response, code = '' } = isAxiosError<{ message?: unknown } | null>(error) ? error : {};
  if (!response) {
    return unanswered.includes(code)
      ? 'Network error. Please check your connection.'
      : 'An unexpected error occurred. Please try again.';
  }
  const { status, data } = response;
  if (status >= 500) return 'Server error. Please try again later.';
  if (status < 400) return null;
  const message = data?.message;
  return typeof message === 'string' && message ? message : refused(status, data);
}
