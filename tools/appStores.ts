import type { Frame, Page } from '@playwright/test';
import type { RootStore } from '@/stores/RootStore';

/** The stores of a running app. React leads to them, so the app needs no door for this. */
export async function findStores(page: Page | Frame) {
  await page.waitForFunction(() => document.getElementById('root')?.firstElementChild);
  return page.evaluateHandle(() => {
    const root = document.getElementById('root')!;
    let fiber = Reflect.get(
      root,
      Object.keys(root).find((key) => key.startsWith('__reactContainer'))!,
    );
    while (!fiber.memoizedProps?.value?.uiStore) fiber = fiber.child;
    return fiber.memoizedProps.value as RootStore;
  });
}
