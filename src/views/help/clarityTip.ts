import type { Block } from '@/views/shared/article/blocks';

/** What to do about an old Water Clarity map. Its own page says so, too. */
export const clarityTip: Block = {
  note: 'Switch to the Recent Satellite layer. Even with clouds over part of the lake, you can see where the water is turning muddy or clearing up.',
  kind: 'tip',
};
