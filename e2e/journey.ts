import { test as base } from '@playwright/test';
import { skipFirstRun } from '../tools/skipFirstRun';

export { expect } from '@playwright/test';

/**
 * A journey begins where somebody is who has been through the app's first run, unless its user is new. The runner could
 * restore a stored browser, but closes the page that writes it too early: now and then nothing was there.
 */
export const test = base.extend<{ isNewUser: boolean }>({
  isNewUser: [false, { option: true }],
  page: async ({ page, isNewUser }, use) => {
    if (!isNewUser) await skipFirstRun(page);
    await use(page);
  },
});
