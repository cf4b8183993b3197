import type { ComponentType } from 'react';
import { Article } from '@/views/shared/article/Article';
import { answerBlocks } from './answerBlocks';
import type { FAQItem } from './faqItems';
import { HelpCard } from './HelpCard';
import { useFAQItems } from './useFAQItems';

/** One question with its answer. */
const answer = (id: string, adapt = (item: FAQItem) => item) =>
  function Answer() {
    const item = useFAQItems().find((each) => each.id === id);
    return item && <Article blocks={answerBlocks(adapt(item))} />;
  };

/** Who came for this very question gets the way out of it as a tip. */
const withTip = ({ answer, ...item }: FAQItem): FAQItem => ({
  ...item,
  answer: answer.map((block, index) => (index > 0 && typeof block === 'string' ? { note: block, kind: 'tip' } : block)),
});

/** The same as a page of its own. */
const page = (Answer: ComponentType) =>
  function HelpPage() {
    return (
      <HelpCard>
        <Answer />
      </HelpCard>
    );
  };

export const WaterClarityOldView = answer('water-clarity-map-old');
export const CantFindLakeView = answer('cant-find-lake');

// What the Get Help screen leads to
export const WaterClarityOldContent = page(WaterClarityOldView);
export const RecentSatelliteBlurryContent = page(answer('recent-satellite-blurry'));
export const MapLayersMissingContent = page(answer('lake-product-layers-missing', withTip));
export const CantFindLakeContent = page(CantFindLakeView);
