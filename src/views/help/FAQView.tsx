/*
 * Builds one long page from a fixed choice of topics, with a titled card for each. The entries are
 * fetched once, sorted into pairs of title and entries, and each pair is then rendered as an
 * article made by answerBlocks. One entry is cut short on the way, because its second paragraph
 * belongs on another page. The order of the cards is set here, while the order within a card comes
 * from the entry list.
 */
import { Article } from '@/views/shared/article/Article';
import { answerBlocks } from './answerBlocks';
import type { FAQItem } from './faqItems';
import { HelpCard } from './HelpCard';
import { categoryTitle, getFAQItemsForCategory } from './helpCategories';
import { useFAQItems } from './useFAQItems';

/** The most common questions on one page. */
export function FAQView() {
  // Read once at the top and shared by all topics below, so that the hook isn't called from inside
  // the helper.
  const faqItems = useFAQItems();
  // Title and entries are both looked up by the same id, so a card can't carry the heading of one
  // category and the entries of another.
  const topic = (id: string): Topic => [categoryTitle(id), getFAQItemsForCategory(faqItems, id)];
  // The cards appear in this order. The streamflow card is the exception among them: it has a
  // title of its own and picks a single entry by its id instead of taking a whole category. If
  // that id changes in the entry list, the filter finds nothing and the card stays there with a
  // title and no text, without a type error, since ids are plain strings.
  const topics: Topic[] = [
    topic('general'),
    topic('lakes'),
    topic('water-clarity'),
    ['Streamflow & Water Inflows', faqItems.filter(({ id }) => id === 'streamflow-vs-water-inflows')],
    topic('tides'),
    topic('tournament-patterns'),
    topic('generation-releases'),
    topic('other'),
  ];
  // The title is the React key, so two topics must not share one. Shortening comes before
  // answerBlocks, so it counts answer blocks alone and can't cut off the question:
  // 'lake-product-layers-missing' has two paragraphs, slice(0, 1) keeps the first, and the card
  // gets two blocks for it instead of three. The spread and the slice make copies, which leaves
  // the shared entry whole for other pages. `shortened` is defined further down, which works
  // because it is first called on rendering, after the module has loaded.
  return topics.map(([title, items]) => (
    <HelpCard key={title} title={title}>
      <Article blocks={items.flatMap((item) => answerBlocks(shortened(item)))} />
    </HelpCard>
  ));
}

/** How to vote for a layer is told where its absence is the topic. */
const shortened = (item: FAQItem): FAQItem =>
  item.id === 'lake-product-layers-missing' ? { ...item, answer: item.answer.slice(0, 1) } : item;

/**
 * The labels in the tuple are for the reader; what counts is the position, title first and entries
 * second, as the destructuring in FAQView expects. Without the annotation, an array literal of
 * this kind would be inferred as a plain array of mixed values.
 */
type Topic = [title: string, items: FAQItem[]];
