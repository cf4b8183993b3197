import { getAppVersion } from '@/appVersion';
import type { Block } from '@/views/shared/article/blocks';
import type { FAQItem } from './faqItems';

const letters = ['A', 'B', 'C', 'D', 'E', 'F', 'G'] as const;

function bulletsOf(item: FAQItem, part: 1 | 2 | 3 | 4) {
  const bullets = letters.map((letter) => item[`answerPart${part}${letter}`]);
  return bullets.filter((bullet) => bullet !== undefined);
}

/** Puts in what only the app knows. */
const renderFAQAnswer = (text: string) =>
  text === 'DYNAMIC_VERSION' ? getAppVersion() : text.replace('EMAIL_LINK', '[Drop us a note]');

/** An entry as blocks of a page: its question, then each part of the answer with its bullets. `tip` gets a box. */
export function answerBlocks(item: FAQItem, tip = item.id === 'water-clarity-map-old' ? 3 : undefined): Block[] {
  const blocks: Block[] = [{ title: item.question }];
  for (const part of [1, 2, 3, 4] as const) {
    const text = renderFAQAnswer(item[`answerPart${part}`] ?? '');
    if (text) blocks.push(part === tip ? { note: `**TIP:** ${text}`, kind: 'tip' } : text);
    const bullets = bulletsOf(item, part);
    if (bullets.length > 0) blocks.push({ bullets });
  }
  return blocks;
}
