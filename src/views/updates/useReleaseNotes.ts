import { laterTexts } from '@/views/shared/laterTexts';

/** What was new in each version, newest first, for a page inside a `Suspense`. */
export const useReleaseNotes = laterTexts(async () => (await import('./notes')).releaseNotes);
