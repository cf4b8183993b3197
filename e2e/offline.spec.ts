import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import express from 'express';
import { addServiceWorker } from '../tools/serviceWorker';
import { expect, test } from './journey';

test.use({ serviceWorkers: 'allow' });

/** Waits until the browser has kept that many versions of the app and uses the last one. */
const untilKept = (page: Page, versions = 1) =>
  expect
    .poll(() =>
      page.evaluate(async () => {
        const { installing, waiting } = await navigator.serviceWorker.ready;
        return installing || waiting ? 0 : (await caches.keys()).length;
      }),
    )
    .toBe(versions);

test('without a signal the app opens with the advice for the last lake', async ({ page, context }) => {
  const advice = page.getByRole('button', { name: /, effectiveness \d+ of 10$/ }).first();
  await page.goto('/baits');
  await expect(advice).toBeVisible();
  const bait = (await advice.getAttribute('aria-label'))!;
  await untilKept(page);

  await context.setOffline(true);
  await page.reload();
  await expect(advice).toHaveAttribute('aria-label', bait);
  await page.getByRole('tab', { name: 'Weather' }).tap();
  await expect(page.getByLabel('Time of the weather').first()).toBeVisible();
});

test('a new version comes at the next visit, and whole', async ({ page }) => {
  const root = mkdtempSync(join(tmpdir(), 'versions-'));
  const release = async (version: number) => {
    rmSync(root, { recursive: true });
    mkdirSync(join(root, '_expo'), { recursive: true });
    writeFileSync(join(root, 'index.html'), `<title>none</title><script src="/_expo/${version}.js" defer></script>`);
    writeFileSync(join(root, `_expo/${version}.js`), `document.title = 'version ${version}'`);
    writeFileSync(join(root, `_expo/later-${version}.js`), '');
    await addServiceWorker(root);
  };
  let isWeak = false;
  const server = express()
    // The page still comes with its script, but not what that loads later.
    .use('/_expo', ({ path }, _response, next) => {
      if (!isWeak || !path.startsWith('/later')) next();
    })
    .use('/_expo', express.static(join(root, '_expo'), { immutable: true, maxAge: '1y' }))
    .use(express.static(root))
    .listen(0, '127.0.0.1');
  await once(server, 'listening');

  await release(1);
  await page.goto(`http://localhost:${(server.address() as AddressInfo).port}`);
  await page.evaluate(() => void navigator.serviceWorker.register('/serviceWorker.js'));
  await untilKept(page);
  await release(2);
  await page.reload();
  await expect(page).toHaveTitle('version 2');
  await untilKept(page, 2);
  isWeak = true;
  await release(3);
  await page.reload();
  await expect(page).toHaveTitle('version 2');

  server.closeAllConnections();
  server.close();
  rmSync(root, { recursive: true });
});
