import { loadedOnUse } from '@/views/loadedOnUse';

/** All help entries, for a page inside a `Suspense`. */
export const useFAQItems = loadedOnUse(async () => (await import('./faqItems')).faqItems);
