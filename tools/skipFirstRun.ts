import type { Page } from '@playwright/test';

/** Lets the page's browser know the app, so that nothing greets its user. The address has to be that of a local service. */
export async function skipFirstRun(page: Page, address = '') {
  await page.goto(`${address}/dev/skip-first-run?to=/health`);
  await page.waitForURL(({ pathname }) => pathname === '/health');
}
