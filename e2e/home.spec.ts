import { expect, test } from './journey';

test('the app opens with advice, and a proven pattern opens in full', async ({ page }) => {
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
});
