import { laterTexts } from '@/views/shared/laterTexts';

/** All help entries, for a page inside a `Suspense`. */
export const useFAQItems = laterTexts(async () => (await import('./faqItems')).faqItems);
