// Measures what a visitor waits for: the script that the first screen needs, the time until the tabs react, the time from
// a changed option to other baits, and how smoothly these scroll.
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { site } from '../server/site';
import { findStores } from './appStores';
import { findChromium } from './chromium';
import { skipFirstRun } from './skipFirstRun';

const runs = 15;
const median = (times: number[]) => Math.round([...times].sort((a, b) => a - b)[times.length >> 1]!);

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

/** Taps one season and then another, and scrolls through the baits that follow. */
async function pickBaits(page: Page) {
  const stores = await findStores(page);
  await page.waitForFunction(({ uiStore }) => uiStore.strategies && uiStore.baitEntries, stores);
  await stores.evaluate(({ uiStore }) => uiStore.openPanel('patternOptions'));
  await page.getByRole('radio', { name: 'Summer' }).waitFor();
  return stores.evaluate(async ({ uiStore }, count) => {
    const result = {
      changes: [] as number[],
      queries: [] as number[],
      longTasks: [] as number[],
      frames: [] as number[],
    };
    const nextFrame = () => new Promise<number>(requestAnimationFrame);
    const pause = () => new Promise((resolve) => setTimeout(resolve, 300));
    const card = () => document.querySelector<HTMLElement>('[aria-label*="effectiveness"]');
    new PerformanceObserver((list) =>
      result.longTasks.push(...list.getEntries().map(({ duration }) => duration)),
    ).observe({ type: 'longtask' });

    for (let i = 0; i < count; i++) {
      const season = [...document.querySelectorAll<HTMLElement>('[role=radio]')].find(({ textContent }) =>
        textContent.startsWith(i % 2 ? 'Fall' : 'Summer'),
      )!;
      const tapped = performance.now();
      season.click();
      do await nextFrame();
      while (!uiStore.strategies || !card());
      result.changes.push(performance.now() - tapped);
      // What was asked a moment ago would be answered from memory.
      await pause();
      const asked = performance.now();
      await uiStore.patternEngine.strategies(uiStore.selectedSituation!, null);
      result.queries.push(performance.now() - asked);
    }

    uiStore.closePanel();
    await pause();
    let list = card()!;
    while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY === 'visible') {
      list = list.parentElement!;
    }
    for (let i = 0, last = await nextFrame(); i < 120; i++) {
      list.scrollTop += 25;
      const now = await nextFrame();
      result.frames.push(now - last);
      last = now;
    }
    return result;
  }, runs);
}

async function bench() {
  const server = createServer(site(resolve('dist'))).listen(0, '127.0.0.1');
  // Only a browser with a profile keeps what it downloaded and compiled, as everyone's does.
  const browser = await chromium.launchPersistentContext('', {
    executablePath: findChromium(),
    viewport: { width: 390, height: 844 },
  });
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  await skipFirstRun(await browser.newPage(), address);
  const visits = [];
  for (let i = 0; i <= runs; i++) {
    const page = await browser.newPage();
    await page.goto(address, { waitUntil: 'commit' });
    visits.push(await firstScreen(page));
    await page.close();
  }
  // A tab without maps: here they are drawn without a graphics card, which takes longer than anything else.
  const page = await browser.newPage();
  // This script's compiler names functions through a helper, which the page needs too.
  await page.addInitScript('globalThis.__name = (named) => named');
  await page.goto(`${address}/baits`);
  const { changes, queries, longTasks, frames } = await pickBaits(page);
  await browser.close();
  server.close();

  const [first, ...later] = visits;
  console.log(`Script of the first screen: ${Math.round(first!.bytes / 1000)} kB compressed (limit 450)`);
  console.log(
    `Until the tabs react: ${median(later.map(({ time }) => time))} ms, median of ${runs} visits (limit 400)`,
  );
  console.log(`The very first visit, with nothing in the cache: ${Math.round(first!.time)} ms`);
  console.log(
    `From a tap on an option to the new baits: ${median(changes)} ms (limit 200), ${median(queries)} ms of it queries`,
  );
  console.log(
    `The longest that this held up the page: ${Math.round(Math.max(0, ...longTasks)) || 'under 50'} ms (limit 50)`,
  );
  console.log(`Between two frames while the baits scroll: ${median(frames)} ms (limit 17)`);
}

void bench();
