/** The first screen, its lake and its data come first. In milliseconds. */
const DELAY = 5000;

/**
 * Lets the browser keep the app's own files, so that it opens without a signal. Browsers do that for secure addresses
 * only, and not in every private window.
 */
export async function keepAppFiles() {
  if (__DEV__ || !('serviceWorker' in navigator)) return;
  await new Promise((resolve) => setTimeout(resolve, DELAY));
  try {
    await navigator.serviceWorker.register('/serviceWorker.js');
    const { active } = await navigator.serviceWorker.ready;
    // On a first visit these came before anything could keep them.
    active?.postMessage(performance.getEntriesByType('resource').map(({ name }) => name));
  } catch (error) {
    console.warn('[keepAppFiles]', error);
  }
}
