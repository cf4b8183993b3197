import { use } from 'react';

/** React draws a view twice before it gives up on it. Only then may a failed load be forgotten. */
const FORGET_DELAY = 1000;

/**
 * Makes a hook that gives long texts, which load when the first page asks for them. The page waits inside a `Suspense`.
 * Without a signal it fails; trying it again loads them again.
 */
export function laterTexts<Texts>(load: () => Promise<Texts>) {
  let texts: Promise<Texts> | undefined;
  return function useTexts() {
    if (!texts) {
      texts = load();
      texts.catch(() => setTimeout(() => (texts = undefined), FORGET_DELAY));
    }
    return use(texts);
  };
}
