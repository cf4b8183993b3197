import { expect, test, type Locator } from '@playwright/test';

/** Whether the middle of a control lies in what shows through the veil. */
async function isFramed(outline: Locator, control: Locator) {
  const [frame, box] = await Promise.all([outline.boundingBox(), control.boundingBox()]);
  if (!frame || !box) return false;
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  return x > frame.x && x < frame.x + frame.width && y > frame.y && y < frame.y + frame.height;
}

test('a new user is shown the baits step by step, and only once', async ({ page }) => {
  await page.goto('/settings');
  await page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const opening = indexedDB.open('key-value');
        opening.onsuccess = () => {
          const change = opening.result.transaction('items', 'readwrite');
          change.objectStore('items').put('true', 'tooltipNewUserEligible');
          change.oncomplete = () => {
            opening.result.close();
            resolve();
          };
        };
      }),
  );
  await page.goto('/baits');

  const outline = page.locator('path[stroke-width="2"][fill="none"]').last();
  const steps = [
    ['1 of 3', page.getByText('Pick Your Water Clarity')],
    ['2 of 3', page.getByText('Your Conditions', { exact: true })],
    ['3 of 3', page.getByRole('button', { name: 'Choose a lake' })],
  ] as const;
  for (const [count, control] of steps) {
    const tooltip = page.getByRole('dialog').filter({ hasText: count });
    await expect(tooltip).toBeVisible();
    await expect.poll(() => isFramed(outline, control)).toBe(true);
    await tooltip.getByRole('button', { name: /^(Next|Done)$/ }).tap();
  }
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // What was seen is written a moment later.
  await page.waitForTimeout(1500);
  await page.reload();
  await expect(page.getByText('Your Conditions', { exact: true })).toBeVisible();
  await page.waitForTimeout(1500);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
