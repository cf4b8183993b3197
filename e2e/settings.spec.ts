import type { Page } from '@playwright/test';
import { expect, test } from './journey';

const row = (page: Page, name: string) => page.getByRole('button', { name });

test('a user signs in and turns marketing mails off', async ({ page }, { project }) => {
  await page.goto('/settings');
  await row(page, 'Log In or Create Account').tap();
  const signIn = page.getByRole('dialog', { name: 'Sign in' });
  await signIn.getByRole('button', { name: 'Continue with Email' }).tap();
  await signIn.getByLabel('Email address').fill(`${project.name}-${Date.now()}@lake.example`);
  await signIn.getByLabel('Password').fill('long enough');
  await signIn.getByRole('button', { name: 'Continue' }).tap();
  await signIn.getByRole('button', { name: 'Create Account' }).tap();
  await expect(signIn).toBeHidden();
  await row(page, 'Communications').tap();
  const emails = page.getByRole('switch', { name: 'Emails' });
  await expect(emails).toBeChecked();
  const saved = page.waitForResponse(/update-communication-preferences/);
  await emails.tap();
  expect((await saved).status()).toBe(204);
});

test('what was just changed outlasts a reload, and tournament mode leaves its traces in the history', async ({
  page,
}) => {
  await page.goto('/settings');
  await row(page, 'Theme').tap();
  await page.getByRole('radio', { name: 'Dark' }).tap();
  await page.getByRole('button', { name: 'Back' }).tap();
  await expect(row(page, 'Theme')).toContainText('Dark');
  const drawingTools = page.getByRole('switch', { name: 'Drawing Tools' });
  await drawingTools.tap();
  // The browser makes a press of a tap a moment later.
  await expect(drawingTools).toBeChecked();
  await page.reload();
  await expect(row(page, 'Theme')).toContainText('Dark');
  await expect(drawingTools).toBeChecked();

  await row(page, 'Tournament Mode').tap();
  await page.getByRole('switch').tap();
  await expect(page.getByText('Mode On')).toBeVisible();
  await page.getByRole('button', { name: 'Filter' }).tap();
  const filter = page.getByRole('dialog', { name: 'Filter History' });
  await filter.getByRole('checkbox', { name: 'Mode On/Off' }).tap();
  await filter.getByRole('button', { name: 'Apply' }).tap();
  await expect(page.getByText('App Opened')).not.toHaveCount(0);
  await expect(page.getByText('Mode On')).toHaveCount(0);

  // What the mode hides is explained, also when a link to it starts the app.
  await page.goto('/map/layer/best-areas');
  await expect(page.getByRole('heading', { name: 'Tournament Mode', exact: true })).toBeVisible();
});

test('the keys scroll a page about a tool at once, and its tab leads back from there', async ({ page }) => {
  await page.goto('/settings');
  await row(page, 'About Fennick Tools').tap();
  await row(page, 'Best Areas').tap();
  const beginning = page.getByRole('heading', { name: 'Overview Video' });
  await expect(beginning).toBeInViewport();
  await page.keyboard.press('End');
  await expect(beginning).not.toBeInViewport();
  const card = page.getByRole('img', { name: 'A pattern card' });
  const roomBesideCircles = () =>
    card.evaluate((element) => {
      const lastCircle = element.querySelector(':scope > * > :last-child > :last-child')!;
      return element.getBoundingClientRect().right - lastCircle.getBoundingClientRect().right;
    });
  await expect.poll(roomBesideCircles).toBeGreaterThan(10);
  await page.getByRole('tab', { name: 'Settings' }).tap();
  await expect(row(page, 'About Fennick Tools')).toBeVisible();
});

test('the keyboard goes on in what it has opened, and comes back', async ({ page }) => {
  await page.goto('/settings');
  const opened = { 'Log In or Create Account': ['dialog', 'Sign in'], Legend: ['heading', 'Legend'] } as const;
  for (const [name, [role, title]] of Object.entries(opened)) {
    await row(page, name).press('Enter');
    await expect(page.getByRole(role, { name: title })).toBeFocused();
    await page.keyboard.press('Escape');
    await expect(row(page, name)).toBeFocused();
  }
});

test('a control below the screen gets the focus by scrolling its list, and its sheet stays where it is', async ({
  page,
}) => {
  await page.goto('/settings');
  await row(page, 'Find Waterbody On a Map').tap();
  const search = row(page, 'Search lakes');
  await search.tap({ trial: true });
  const place = await search.boundingBox();
  const lake = page.getByRole('button', { name: /, Arkansas$/ }).first();
  await lake.focus();
  await expect(lake).toBeInViewport({ ratio: 1 });
  expect(await search.boundingBox()).toEqual(place);
});
