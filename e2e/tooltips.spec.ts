import type { Locator, Page } from '@playwright/test';
import { expect, test } from './journey';

/** Whether the middle of a control lies in what shows through the veil. */
async function isFramed(outline: Locator, control: Locator) {
  const [frame, box] = await Promise.all([outline.boundingBox(), control.boundingBox()]);
  if (!frame || !box) return false;
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  return x > frame.x && x < frame.x + frame.width && y > frame.y && y < frame.y + frame.height;
}

/** What the device keeps under a key, once it has been told the given text. */
const stored = (page: Page, key: string, text?: string) =>
  page.evaluate(
    ([name, value]) =>
      new Promise<unknown>((resolve) => {
        const opening = indexedDB.open('key-value');
        opening.onsuccess = () => {
          const change = opening.result.transaction('items', 'readwrite');
          const items = change.objectStore('items');
          if (value !== undefined) items.put(value, name);
          const reading = items.get(name!);
          change.oncomplete = () => {
            opening.result.close();
            resolve(reading.result);
          };
        };
      }),
    [key, text],
  );

test('a new user is shown the baits step by step, and only once', async ({ page }) => {
  await page.goto('/settings');
  await stored(page, 'tooltipNewUserEligible', 'true');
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

  await expect.poll(() => stored(page, 'tooltipCoreSetSeen')).toContain('"baitTool":true');
  await page.clock.install();
  await page.reload();
  await expect(page.getByRole('button', { name: /effectiveness/ }).first()).toBeVisible();
  // Tooltips come a moment after their tab.
  await page.clock.runFor(2000);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
