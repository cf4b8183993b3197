import { loadedOnUse } from '@/views/loadedOnUse';

/** What was new in each version, newest first, for a page inside a `Suspense`. */
export const useReleaseNotes = loadedOnUse(async () => (await import('./notes')).releaseNotes);
