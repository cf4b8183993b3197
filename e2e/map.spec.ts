import type { Page } from '@playwright/test';
import type { Map as BrowserMap } from 'maplibre-gl';
import { expect, test } from './journey';

// Without a graphics card the map is slow. Its layers don't depend on the size of the screen.
test.slow();
test.skip(({ viewport }) => viewport!.width > 500);

/** From bottom to top, without those that hang on them. */
const anchors = [
  'NHDSeparatorBase',
  'tunnel-minor-case',
  'Separator',
  'OverlayBase',
  'DrawingToolsBase',
  'separator-4',
  'UserLakeSeparator',
  'LakeSeparator',
  'AnglersBaseOuter',
  'AnglersBase',
];

/** The anchors and the given overlay's, as they lie on the map. */
const orderOf = (page: Page, overlay: string) =>
  page.evaluate(
    (wanted) => {
      const { map } = document.querySelector('.maplibregl-map') as unknown as { map: BrowserMap };
      return map.style ? map.getLayersOrder().filter((id) => wanted.includes(id)) : [];
    },
    [...anchors, overlay],
  );

async function expectOrder(page: Page, overlay: string) {
  const order = [...anchors];
  order.splice(anchors.indexOf('DrawingToolsBase'), 0, overlay);
  await expect.poll(() => orderOf(page, overlay)).toEqual(order);
}

test('layers keep their order, whichever comes later and whatever lies below', async ({ page }) => {
  await page.goto('/map');
  await expect(page.locator('.maplibregl-canvas')).toBeVisible();
  await expectOrder(page, 'WindEffectsBase');

  await page.getByLabel('Map layers').tap();
  await page.getByText('Streamflow', { exact: true }).tap();
  await expectOrder(page, 'FlowForecastBase');

  await page.getByText('Basemaps', { exact: true }).tap();
  await page.getByText('Simple', { exact: true }).tap();
  await expectOrder(page, 'FlowForecastBase');

  await page.getByText('Layers', { exact: true }).tap();
  await page.getByText('Recent Satellite', { exact: true }).tap();
  await page.getByText('Water Clarity', { exact: true }).tap();
  await expectOrder(page, 'WaterClarityBase');
});

test('where the browser draws no maps, words say so and the layers can still be picked', async ({ page }) => {
  await page.addInitScript(() => {
    const { getContext } = HTMLCanvasElement.prototype;
    HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, type: string, ...rest: unknown[]) {
      return type.startsWith('webgl') ? null : Reflect.apply(getContext, this, [type, ...rest]);
    } as typeof getContext;
  });
  await page.goto('/map');
  await expect(page.getByRole('alert').filter({ hasText: 'WebGL' })).toBeVisible();
  await page.getByLabel('Map layers').tap();
  await expect(page.getByText('Streamflow', { exact: true })).toBeVisible();
});

test('each layer brings what explains and steers it', async ({ page }) => {
  await page.goto('/map');
  await expect(page.locator('.maplibregl-canvas')).toBeVisible();
  const show = async (layer: string, tools: string[]) => {
    await page.getByRole('button', { name: /^Map layers: / }).tap();
    await page.getByRole('radio', { name: layer, exact: true }).tap();
    await page.getByRole('dialog', { name: 'Map layers' }).getByRole('button', { name: 'Close' }).tap();
    for (const tool of tools) await expect(page.getByText(tool, { exact: true }).first()).toBeVisible();
  };
  await show('Streamflow', ['Higher Flow Rate']);
  await expect(page.getByRole('slider', { name: 'Time on the map' })).toBeVisible();
  await show('Water Inflows', ['Lower Flow Rate']);
  await page.getByRole('slider', { name: 'Least inflow to show' }).fill('0.5');
  await show('Recent Satellite', ['Heavy Clouds', '30-Day History']);
  await show('Wave Impacts', ['Waves & Banks']);
  const calm = page.getByRole('checkbox', { name: 'Calm' });
  await calm.tap();
  await expect(calm).not.toBeChecked();

  await show('Water Clarity', ['Stained', '30-Day History']);
  const date = page.getByText(/ago$|^Today$/).last();
  const newest = await date.textContent();
  await page.getByRole('slider', { name: 'Date of the map' }).fill('0.2');
  await expect(date).not.toHaveText(newest!);

  await show('Proven Patterns', ['More Patterns', 'Sunset']);
  await page.getByRole('button', { name: 'Next day' }).tap();
  await expect(page.getByText(/^Tomorrow, /)).toBeVisible();
  await page.getByRole('button', { name: 'Bait filter: Any Bait' }).tap();
  const baits = page.getByRole('dialog', { name: 'Bait Filter' });
  await baits.getByRole('radio').nth(1).tap();
  await baits.getByRole('button', { name: 'Close' }).tap();
  await expect(page.getByRole('button', { name: /^Bait filter: (?!Any Bait)/ })).toBeVisible();
});
