/** A signal may come back at any moment, in milliseconds. */
const RETRY_DELAY = 3000;

/**
 * Browsers fetch parts of the app when they are first needed: this tries again and again until there is a signal, and calls
 * `onFail` each time in vain.
 */
export async function untilLoaded<Content>(load: () => Promise<Content>, onFail?: () => void): Promise<Content> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      console.warn('[untilLoaded]', error);
      onFail?.();
      await new Promise((resolve) => setTimeout(resolve, RETRY_DELAY));
    }
  }
}
