import type { Page } from '@playwright/test';
import { expect, test } from './journey';

test('the app opens with advice, and a proven pattern opens in full', async ({ page }) => {
  const errors: string[] = [];
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
  await page.goto('/');
  const baits = page.getByRole('button', { name: /, effectiveness \d+ of 10$/ });
  await expect(baits).toHaveCount(4);
  await expect(page.getByRole('button', { name: /^Lake Level, / })).toBeVisible();

  // The last one is the pattern.
  const name = (await baits.last().getAttribute('aria-label'))!.split(',')[0]!;
  await baits.last().tap();
  const patterns = page.getByRole('dialog');
  await patterns
    .getByRole('button', { name: new RegExp(`^${name}, `) })
    .first()
    .tap();
  await expect(patterns.getByText('Retrieve').first()).toBeVisible();

  // Each error goes to the error reporter.
  errors.length = 0;
  await patterns.getByRole('button', { name: 'Close' }).last().tap();
  await expect(patterns).toBeHidden();
  expect(errors).toEqual([]);
});

async function openPatternList(page: Page) {
  await page.goto('/');
  await page
    .getByRole('button', { name: /, effectiveness \d+ of 10$/ })
    .nth(3)
    .tap();
  const list = page.getByRole('dialog', { name: 'Proven patterns' });
  // The sheet has come to rest.
  await list.getByRole('button', { name: 'Close' }).tap({ trial: true });
  return list;
}

test('the keyboard gets to the end of the pattern list without leaving the screen', async ({ page }) => {
  const list = await openPatternList(page);
  const end = list.getByRole('button', { name: 'Question, comment, or feedback?' });
  await expect(end).toBeAttached();
  await list.getByRole('button', { name: 'Close' }).focus();
  do {
    await page.keyboard.press('Tab');
    await expect(list.locator(':focus')).toBeInViewport({ ratio: 0.9 });
  } while (await end.evaluate((element) => element !== document.activeElement));
});

test('a wheel gets to the end of the pattern list', async ({ page }) => {
  const list = await openPatternList(page);
  const end = list.getByRole('button', { name: 'Question, comment, or feedback?' });
  await expect(end).toBeAttached();
  await list
    .getByRole('button', { name: /effectiveness/ })
    .first()
    .hover();
  await expect(async () => {
    await page.mouse.wheel(0, 1000);
    await expect(end).toBeInViewport({ ratio: 0.9, timeout: 500 });
  }).toPass();
});

test("in a low window the keyboard stays out of what the pattern list's backdrop covers", async ({ page }) => {
  await openPatternList(page);
  const coveredTabs = page.locator('[inert] [role=tablist]');
  await expect(coveredTabs).toHaveCount(0);
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(coveredTabs).toHaveCount(1);
});
