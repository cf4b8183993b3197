/*
 * Takes a category id from the route, picks the matching help entries and lays them out as a
 * single article in one untitled card. Each entry passes through answerBlocks, which turns it into
 * a heading and its answer.
 */
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { Article } from '@/views/shared/article/Article';
import { answerBlocks } from './answerBlocks';
import { HelpCard } from './HelpCard';
import { getFAQItemsForCategory } from './helpCategories';
import { useFAQItems } from './useFAQItems';

/** Every question on one topic. */
export function FAQCategoryView({ route }: Pick<SettingsScreenProps, 'route'>) {
  // Without route params, or with a missing or empty category, the page falls back to 'general'
  // instead of looking up a topic that has no id. The hook is called as an argument but still runs
  // on every render, as hooks must.
  const items = getFAQItemsForCategory(useFAQItems(), route.params?.category || 'general');
  // flatMap joins the blocks of all entries into one flat list, since Article takes blocks and not
  // entries. An entry with two answer blocks adds three: its question and those two.
  return (
    <HelpCard>
      <Article blocks={items.flatMap((item) => answerBlocks(item))} />
    </HelpCard>
  );
}
