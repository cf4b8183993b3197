import { expect, test } from './journey';

test('a user picks another lake and stars it, and finds both after a reload', async ({ page }) => {
  const lakes = page.getByRole('dialog', { name: 'Lakes' });
  const openLakes = () => page.getByRole('button', { name: 'Choose a lake' }).tap();
  const header = (name: string) => page.getByRole('heading', { name, exact: true });

  await page.goto('/');
  await expect(header('Lake Tarrow')).toBeVisible();
  await openLakes();
  await lakes.getByRole('textbox').fill('eulonia alabama');
  // Until the typing pauses, the lake lies elsewhere in the list.
  await expect(lakes.getByRole('button', { name: /, Alabama$/ })).toHaveCount(1);
  await lakes.getByRole('button', { name: 'Add Lake Eulonia to favorites' }).tap();
  await expect(lakes.getByRole('button', { name: 'Remove Lake Eulonia from favorites' })).toBeVisible();
  await lakes.getByRole('button', { name: /^Lake Eulonia, / }).tap();
  await expect(lakes).toBeHidden();
  await expect(header('Lake Eulonia')).toBeVisible();

  await page.reload();
  await expect(header('Lake Eulonia')).toBeVisible();
  await openLakes();
  await expect(lakes.getByRole('heading', { name: 'Favorites' })).toBeVisible();
  await expect(lakes.getByRole('button', { name: 'Remove Lake Eulonia from favorites' }).first()).toBeVisible();
});

test('a lake that gets a star stays under the finger, though the list grows above it', async ({ page }) => {
  const lakes = page.getByRole('dialog', { name: 'Lakes' });
  const star = lakes.getByRole('button', { name: /Lake Eulonia .* favorites$/ }).last();
  await page.goto('/');
  await page.getByRole('button', { name: 'Choose a lake' }).tap();
  await star.tap({ trial: true });
  const place = await star.boundingBox();
  await star.tap();
  await expect(lakes.getByRole('heading', { name: 'Favorites' })).toBeVisible();
  expect(await star.boundingBox()).toEqual(place);
});

test('a mouse that pulls the list out of the window leaves the app in use', async ({ page }) => {
  const lakes = page.getByRole('dialog', { name: 'Lakes' });
  await page.goto('/');
  await page.getByRole('button', { name: 'Choose a lake' }).click();
  // The list has come to rest.
  await lakes.getByRole('textbox').click({ trial: true });
  const field = (await lakes.getByRole('textbox').boundingBox())!;
  const { height } = page.viewportSize()!;
  // By the handle above it.
  await page.mouse.move(field.x + field.width / 2, field.y - 10);
  await page.mouse.down();
  await page.mouse.move(field.x + field.width / 2, height + 200, { steps: 10 });
  await page.mouse.up();
  await expect(lakes).toBeHidden();
  await page.getByRole('button', { name: 'Choose a lake' }).click();
  await expect(lakes).toBeVisible();
});
