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

test('beside an open sheet the map pans and takes a tap', async ({ page }) => {
  await page.goto('/map');
  const map = page.locator('.maplibregl-map');
  const longitude = () => map.evaluate((element) => (element as unknown as { map: BrowserMap }).map.getCenter().lng);
  await page.getByRole('button', { name: /^Map layers: / }).tap();
  await page.getByRole('radio', { name: 'Proven Patterns', exact: true }).tap();
  await page.getByRole('dialog', { name: 'Map layers' }).getByRole('button', { name: 'Close' }).tap();
  await page.getByRole('button', { name: /^Pattern options: / }).tap();
  const sheet = page.getByRole('dialog', { name: 'Pattern Options' });
  // The sheet has come to rest, and the map has made room for it.
  await sheet.getByRole('button', { name: 'Close' }).tap({ trial: true });
  await expect
    .poll(() => map.evaluate((element) => (element as unknown as { map: BrowserMap }).map.isMoving()))
    .toBe(false);

  const before = await longitude();
  await page.mouse.move(370, 200);
  await page.mouse.down();
  await page.mouse.move(20, 200, { steps: 5 });
  await page.mouse.up();
  await expect.poll(longitude).toBeGreaterThan(before);
  await expect(sheet).toBeVisible();
  // There is only land now, and a tap on it closes the sheet.
  await page.touchscreen.tap(370, 200);
  await expect(sheet).toBeHidden();
});

test("shortly before noon the labels of the timeline's days keep apart", async ({ page }) => {
  // A Monday: two days on lies the day with the longest name. Without weather the zone is always the same.
  await page.clock.install({ time: '2026-10-19T11:50-06:00' });
  await page.route('**/Conditions/**', (route) => route.abort());
  await page.goto('/map');
  const timeline = page.getByRole('slider', { name: 'Time on the map' });
  await timeline.hover();
  await page.mouse.wheel(350, 0);
  await expect(timeline).toHaveAttribute('aria-valuetext', /^Wednesday, .* 11:\d+\sAM$/);
  const boxOf = async (name: string) => (await timeline.getByText(name).last().boundingBox())!;
  await expect(async () => {
    const [wednesday, thursday] = [await boxOf('Wednesday'), await boxOf('Thursday')];
    expect(thursday.x - (wednesday.x + wednesday.width)).toBeGreaterThan(10);
  }).toPass({ timeout: 30_000 });
});

test('with the pen left on, text can be selected on the other tabs', async ({ page }) => {
  await page.goto('/settings');
  await page.getByRole('switch', { name: 'Drawing Tools' }).tap();
  await page.getByRole('tab', { name: 'Map' }).tap();
  await page.getByRole('button', { name: 'Draw', exact: true }).tap();
  await expect(page.locator('body')).toHaveCSS('user-select', 'none');
  await page.getByRole('tab', { name: 'Settings' }).tap();
  await expect(page.locator('body')).not.toHaveCSS('user-select', 'none');
  await page.getByRole('tab', { name: 'Map' }).tap();
  await expect(page.locator('body')).toHaveCSS('user-select', 'none');
});
