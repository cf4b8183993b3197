import { test } from '@playwright/test';
import { regularUser } from '../playwright.config';
import { skipFirstRun } from '../tools/skipFirstRun';

test('the first run is over', async ({ page, context }) => {
  await skipFirstRun(page);
  await context.storageState({ path: regularUser, indexedDB: true });
});
