import { use } from 'react';
import { untilLoaded } from '@/helpers/untilLoaded';

/**
 * Makes a hook that gives what `load` brings: long texts, or views that the first screen doesn't need. It loads when it
 * is first used, again and again until there is a signal. Whoever uses it waits inside a `Suspense`.
 */
export function loadedOnUse<Content>(load: () => Promise<Content>) {
  let loading: Promise<Content> | undefined;
  let content: Content | undefined;
  return function useLoaded() {
    loading ??= untilLoaded(load).then((loaded) => (content = loaded));
    // React would show, and keep for 300 ms, what stands in for something that is there.
    return content ?? use(loading);
  };
}
