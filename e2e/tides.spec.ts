import type { Page } from '@playwright/test';
import type { Map as BrowserMap } from 'maplibre-gl';
import { expect, test } from './journey';

// Without a graphics card the map is slow.
test.slow();
test.skip(({ viewport }) => viewport!.width > 500);

/** A point of the screen on tidal water near the middle of the map; null until the tides are drawn. */
const findWater = (page: Page) =>
  page.evaluate(() => {
    const maps = document.querySelectorAll<HTMLElement & { map: BrowserMap }>('.maplibregl-map');
    // Those on Home are small.
    const element = [...maps].find(({ clientHeight }) => clientHeight > 400);
    if (!element?.map.style || !element.map.getLayer('TideDots')) return null;
    const { clientWidth: width, clientHeight: height, map } = element;
    const [water] = map
      .queryRenderedFeatures({ layers: ['TideDots'] })
      .map(({ geometry }) => map.project((geometry as GeoJSON.Point).coordinates as [number, number]))
      .sort((a, b) => Math.hypot(a.x - width / 2, a.y - height / 2) - Math.hypot(b.x - width / 2, b.y - height / 2));
    return water ? { x: water.x, y: water.y } : null;
  });

test('the map keeps the time at which the tides were closed, even while they glide', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Choose a lake' }).tap();
  await page.getByRole('dialog', { name: 'Lakes' }).getByRole('textbox').fill('pamunsett');
  await page.getByRole('button', { name: /^Pamunsett Reach, / }).tap();
  await page.getByRole('button', { name: 'Open Tides' }).tap();

  const mapTime = page.getByRole('slider', { name: 'Time on the map' });
  const before = await mapTime.getAttribute('aria-valuetext');
  await expect.poll(() => findWater(page)).not.toBeNull();
  const water = (await findWater(page))!;
  await page.touchscreen.tap(water.x, water.y);

  const sheet = page.getByRole('dialog', { name: 'Tides' });
  const slider = sheet.getByRole('slider', { name: 'Tides' });
  // The sheet has come to rest.
  await slider.tap({ trial: true });
  const chart = (await slider.boundingBox())!;
  const [right, y] = [chart.x + chart.width - 20, chart.y + chart.height / 2];
  await page.mouse.move(right, y);
  await page.mouse.down();
  await page.mouse.move(right - 250, y, { steps: 10 });
  await page.mouse.up();
  await sheet.getByRole('button', { name: 'Close' }).click();

  await expect(sheet).toBeHidden();
  const after = await mapTime.getAttribute('aria-valuetext');
  expect(after).not.toBe(before);
  // Nothing glides on, and the strip still moves.
  await mapTime.press('ArrowLeft');
  await expect(mapTime).not.toHaveAttribute('aria-valuetext', after!);
});
