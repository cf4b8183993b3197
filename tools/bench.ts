// Measures what a visitor waits for: the script that the first screen needs, and the time until the tabs react.
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { site } from '../server/site';
import { findChromium } from './chromium';

const runs = 15;

/** Looks at every frame until the last tab is drawn and would receive a touch. */
async function firstScreen(page: Page) {
  const result = await page.waitForFunction(() => {
    const tab = [...document.querySelectorAll('[role=tab]')].at(-1);
    const { x = 0, y = 0, width = 0, height = 0 } = tab?.getBoundingClientRect() ?? {};
    if (!tab?.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return null;
    const scripts = (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter(({ name }) =>
      name.endsWith('.js'),
    );
    return { time: performance.now(), bytes: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) };
  });
  return (await result.jsonValue())!;
}

async function bench() {
  const server = createServer(site(resolve('dist'))).listen(0, '127.0.0.1');
  // Only a browser with a profile keeps what it downloaded and compiled, as everyone's does.
  const browser = await chromium.launchPersistentContext('', {
    executablePath: findChromium(),
    viewport: { width: 390, height: 844 },
  });
  const visits = [];
  for (let i = 0; i <= runs; i++) {
    const page = await browser.newPage();
    await page.goto(`http://localhost:${(server.address() as AddressInfo).port}`, { waitUntil: 'commit' });
    visits.push(await firstScreen(page));
    await page.close();
  }
  await browser.close();
  server.close();

  const [first, ...later] = visits;
  const median = later.map(({ time }) => time).sort((a, b) => a - b)[runs >> 1]!;
  console.log(`Script of the first screen: ${Math.round(first!.bytes / 1000)} kB compressed (limit 450)`);
  console.log(`Until the tabs react: ${Math.round(median)} ms, median of ${runs} visits (limit 400)`);
  console.log(`The very first visit, with nothing in the cache: ${Math.round(first!.time)} ms`);
}

void bench();
