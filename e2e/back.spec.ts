import { expect, test } from './journey';

test('Back takes away what is in front, one by one, and leaves the page only then', async ({ page }) => {
  await page.goto('/home');
  await page.getByRole('tab', { name: 'Baits' }).tap();
  const conditions = page.getByRole('dialog', { name: 'Your Conditions' });
  const help = page.getByRole('dialog', { name: 'Season' });
  await page.getByRole('button', { name: 'Your Conditions' }).tap();
  await conditions.getByRole('button', { name: 'About Season' }).tap();
  await expect(help).toBeVisible();
  await page.goBack();
  await expect(help).toBeHidden();
  await expect(conditions).toBeVisible();
  await page.goBack();
  await expect(conditions).toBeHidden();
  await expect(page).toHaveURL(/baits$/);

  // What closes in another way leaves nothing to take back.
  await page.getByRole('button', { name: 'Your Conditions' }).tap();
  await expect(conditions).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(conditions).toBeHidden();
  await page.goBack();
  await expect(page).toHaveURL(/home$/);
});

test('Forward leads forward, also past a page on which a sheet was open', async ({ page }) => {
  await page.goto('/settings');
  await page.getByRole('tab', { name: 'Baits' }).tap();
  const conditions = page.getByRole('dialog', { name: 'Your Conditions' });
  await page.getByRole('button', { name: 'Your Conditions' }).tap();
  await conditions.getByRole('button', { name: 'Close' }).tap();
  await expect(conditions).toBeHidden();
  await page.getByRole('tab', { name: 'Weather' }).tap();
  await expect(page).toHaveURL(/weather$/);

  for (const [step, tab] of [
    ['goBack', 'Baits'],
    ['goBack', 'Settings'],
    ['goForward', 'Baits'],
    ['goForward', 'Weather'],
  ] as const) {
    await page[step]();
    await expect(page.getByRole('tab', { name: tab })).toHaveAttribute('aria-selected', 'true');
  }
});
