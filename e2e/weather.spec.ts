import type { Page } from '@playwright/test';
import { expect, test } from './journey';

const charts = (page: Page) => page.getByRole('slider', { name: 'Time of the weather' });
const timeOf = (page: Page) => charts(page).getAttribute('aria-valuetext');

/** Drags by mouse from the middle of a chart, and waits until all of them rest. */
async function drag(page: Page, title: string, by: number) {
  const { x, width } = (await charts(page).boundingBox())!;
  const { y } = (await page.getByText(title, { exact: true }).boundingBox())!;
  const from = { x: x + (width - by) / 2, y: y + 120 };
  const before = await timeOf(page);
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(from.x + by, from.y, { steps: 10 });
  await page.mouse.up();
  await expect.poll(() => timeOf(page)).not.toBe(before);
}

test('a drag on any chart selects the hour for the whole app', async ({ page }) => {
  await page.goto('/weather');
  await expect(charts(page)).toBeVisible();
  const now = await timeOf(page);
  await drag(page, 'Temperature', -250);
  const selected = (await timeOf(page))!.split(':', 2).join(':');

  await page.getByRole('tab', { name: 'Map' }).tap();
  await expect(page.getByRole('slider', { name: 'Time on the map' })).toHaveAttribute('aria-valuetext', selected);
  await page.getByRole('tab', { name: 'Weather' }).tap();
  await page.getByRole('button', { name: 'Back to now' }).tap();
  await expect.poll(async () => (await timeOf(page))!.split(',')[0]).toBe(now!.split(',')[0]);
  await expect(page.getByRole('button', { name: 'Back to now' })).toBeHidden();
});
