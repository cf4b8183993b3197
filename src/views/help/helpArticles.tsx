import type { ComponentType } from 'react';
import { Article } from '@/views/shared/article/Article';
import { answerBlocks } from './answerBlocks';
import { HelpCard } from './HelpCard';
import { useFAQItems } from './useFAQItems';

/** One question with its answer. */
const answer = (id: string, tip?: number) =>
  function Answer() {
    const item = useFAQItems().find((each) => each.id === id);
    return item && <Article blocks={answerBlocks(item, tip)} />;
  };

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
export const MapLayersMissingContent = page(answer('lake-product-layers-missing', 2));
export const CantFindLakeContent = page(CantFindLakeView);
