import { expect, test } from './journey';

const tabs = ['Home', 'Map', 'Baits', 'Weather', 'Settings'];

test('each tab opens, and its address leads back to it', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(message.text());
  });

  await page.goto('/');
  await expect(page.getByRole('tab')).toHaveText(tabs);
  for (const name of tabs) {
    const tab = page.getByRole('tab', { name });
    await tab.tap();
    await expect(tab).toHaveAttribute('aria-selected', 'true');
    await page.reload();
    await expect(tab).toHaveAttribute('aria-selected', 'true');
  }
  expect(errors).toEqual([]);
});
