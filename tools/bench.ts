// Measures what a visitor waits for: the script that the first screen needs, the time until the tabs react, until the
// last lake's advice stands there, from a changed option to other baits and from a tap to the weather, how smoothly both
// move, and whether the app grows while it is used.
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { site } from '../server/site';
import { findStores } from './appStores';
import { findChromium } from './chromium';
import { skipFirstRun } from './skipFirstRun';

const runs = 15;
const viewport = { width: 390, height: 844 };
const median = (times: number[]) => Math.round([...times].sort((a, b) => a - b)[times.length >> 1]!);

/** Looks at every frame until the last tab is drawn and would receive a touch. */
async function firstScreen(page: Page) {
  const result = await page.waitForFunction(() => {
    const tab = [...document.querySelectorAll('[role=tab]')].at(-1);
    const { x = 0, y = 0, width = 0, height = 0 } = tab?.getBoundingClientRect() ?? {};
    if (!tab?.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return null;
    // The databases load beside it, in a script of their own.
    const scripts = (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter(
      ({ initiatorType }) => initiatorType === 'script',
    );
    return { time: performance.now(), bytes: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) };
  });
  return (await result.jsonValue())!;
}

/** From the address to the last lake's advice. */
async function firstAdvice(page: Page, address: string) {
  await page.goto(`${address}/baits`, { waitUntil: 'commit' });
  const card = await page.waitForFunction(() => {
    const isThere = document.querySelector<HTMLElement>('[aria-label*="effectiveness"]')?.offsetParent;
    return isThere && performance.now();
  });
  return Number(await card.jsonValue());
}

/**
 * What the page holds in memory, in bytes, after three changes of lake, tab and sheet and after many more. Both times each
 * tab has just drawn the same lake.
 */
async function useForLong(page: Page, changes: number) {
  const stores = await findStores(page);
  await page.waitForFunction(({ uiStore }) => uiStore.lakes?.length, stores);
  const client = await page.context().newCDPSession(page);
  const names = ['Home', 'Map', 'Baits', 'Weather', 'Settings'];
  const tabs = names.map((name) => page.getByRole('tab', { name, exact: true }));
  const drawTabs = async () => {
    for (const tab of tabs) {
      await tab.click();
      await page.waitForTimeout(2000);
    }
  };
  await drawTabs();
  const sizes = [];
  for (let i = 1; i <= 3 + changes; i++) {
    await stores.evaluate(({ uiStore }, index) => {
      uiStore.setSelectedLake(uiStore.lakes![index]!, false);
      uiStore.openPanel('patternOptions');
    }, i % changes);
    await page.waitForTimeout(700);
    await stores.evaluate(({ uiStore }) => uiStore.closePanel());
    await tabs[i % tabs.length]!.click();
    await page.waitForTimeout(700);
    if (i !== 3 && i !== 3 + changes) continue;
    await drawTabs();
    await client.send('HeapProfiler.collectGarbage');
    sizes.push((await client.send('Runtime.getHeapUsage')).usedSize);
  }
  return sizes;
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

/** From a tap on the Weather tab until its charts are on the screen. */
const openWeather = (page: Page) =>
  page.evaluate(async () => {
    const tab = [...document.querySelectorAll<HTMLElement>('[role=tab]')].find(
      (each) => each.textContent === 'Weather',
    )!;
    const tapped = performance.now();
    tab.click();
    while (
      ![...document.querySelectorAll<HTMLElement>('[aria-label="Time of the weather"]')].some(
        (strip) => strip.offsetParent,
      )
    )
      await new Promise(requestAnimationFrame);
    // The frame that shows them.
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    return performance.now() - tapped;
  });

/** React tells each of its updates to whoever stands where its developer tools would. */
function countUpdates() {
  const count = { updates: 0 };
  Reflect.set(window, 'react', count);
  Reflect.set(window, '__REACT_DEVTOOLS_GLOBAL_HOOK__', {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: () => count.updates++,
    onCommitFiberUnmount: () => undefined,
  });
}

/** Drags the charts over a day. */
async function dragWeather(page: Page) {
  const updates = () => page.evaluate(() => (Reflect.get(window, 'react') as { updates: number }).updates);
  const frames = page.evaluate(async () => {
    const times: number[] = [];
    for (let last = performance.now(), end = last + 1500; last < end; last = times.at(-1)!) {
      times.push(await new Promise(requestAnimationFrame));
    }
    return times.slice(1).map((time, index) => time - times[index]!);
  });
  await page.mouse.move(380, 500);
  await page.mouse.down();
  const before = await updates();
  for (let x = 372; x > 20; x -= 4) await page.mouse.move(x, 500);
  const drawn = (await updates()) - before;
  await page.mouse.up();
  return { drawn, frames: await frames };
}

async function bench() {
  const server = createServer(site(resolve('dist'))).listen(0, '127.0.0.1');
  // Only a browser with a profile keeps what it downloaded and compiled, as everyone's does.
  const browser = await chromium.launchPersistentContext('', {
    executablePath: findChromium(),
    viewport,
  });
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  // A tab without maps: here they are drawn without a graphics card, which takes longer than anything else.
  const quietAddress = `${address}/baits`;
  await skipFirstRun(await browser.newPage(), address);
  const visits = [];
  for (let i = 0; i <= runs; i++) {
    const page = await browser.newPage();
    await page.goto(address, { waitUntil: 'commit' });
    visits.push(await firstScreen(page));
    await page.close();
  }
  const adviceTimes = [];
  for (let i = 0; i < 5; i++) {
    const visit = await browser.newPage();
    adviceTimes.push(await firstAdvice(visit, address));
    await visit.close();
  }
  const page = await browser.newPage();
  // This script's compiler names functions through a helper, which the page needs too.
  await page.addInitScript('globalThis.__name = (named) => named');
  await page.goto(quietAddress);
  const { changes, queries, longTasks, frames } = await pickBaits(page);
  await page.close();

  const weatherTimes = [];
  let drag: Awaited<ReturnType<typeof dragWeather>> | undefined;
  for (let i = 0; i < 5; i++) {
    const visit = await browser.newPage();
    await visit.addInitScript('globalThis.__name = (named) => named');
    await visit.addInitScript(countUpdates);
    await visit.goto(quietAddress);
    await visit
      .getByRole('button', { name: /, effectiveness / })
      .first()
      .waitFor();
    await visit.waitForTimeout(2000);
    weatherTimes.push(await openWeather(visit));
    await visit.waitForTimeout(2000);
    drag = await dragWeather(visit);
    await visit.close();
  }
  await browser.close();

  // At first, code that runs often is compiled anew, and takes memory that no user's action adds to later.
  const flags = '--js-flags=--no-opt --no-maglev --no-sparkplug --no-lazy-feedback-allocation';
  const still = await chromium.launch({ executablePath: findChromium(), args: [flags] });
  const used = await still.newPage({ viewport });
  await used.addInitScript('globalThis.__name = (named) => named');
  await skipFirstRun(used, address);
  await used.goto(address);
  const [early = 1, late = 1] = await useForLong(used, 30);
  await still.close();
  server.close();

  const [first, ...later] = visits;
  console.log(`Script of the first screen: ${Math.round(first!.bytes / 1000)} kB compressed (limit 350)`);
  console.log(
    `Until the tabs react: ${median(later.map(({ time }) => time))} ms, median of ${runs} visits (limit 400)`,
  );
  console.log(`Until the last lake's advice stands there: ${median(adviceTimes)} ms (limit 1000)`);
  console.log(`The very first visit, with nothing in the cache: ${Math.round(first!.time)} ms`);
  console.log(
    `From a tap on an option to the new baits: ${median(changes)} ms (limit 200), ${median(queries)} ms of it queries`,
  );
  console.log(
    `The longest that this held up the page: ${Math.round(Math.max(0, ...longTasks)) || 'under 50'} ms (limit 50)`,
  );
  console.log(`Between two frames while the baits scroll: ${median(frames)} ms (limit 17)`);
  console.log(`From a tap to the weather: ${median(weatherTimes)} ms (limit 200)`);
  console.log(`Between two frames while a finger moves it by a day: ${median(drag!.frames)} ms (limit 17)`);
  console.log(`Meanwhile React draws ${drag!.drawn} times (limit 60): the headers' values and pictures, hour by hour`);
  console.log(
    `Memory after 30 changes of lake, tab and sheet: ${Math.round(late / 1e6)} MB, ${(late / early).toFixed(2)} times that after three (limit 1.1)`,
  );
}

void bench();
