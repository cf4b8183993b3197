import type { Block } from '@/views/shared/article/blocks';
import type { FAQItem } from './faqItems';

/** Says of a tip what it is, which its box alone doesn't. */
const named = (block: Block): Block =>
  typeof block === 'object' && 'note' in block ? { ...block, note: `**TIP:** ${block.note}` } : block;

/** An entry as blocks of a page: its question, then the answer. */
export const answerBlocks = ({ question, answer }: Omit<FAQItem, 'id'>): Block[] => [
  { title: question },
  ...answer.map(named),
];
