/*
 * Holds passages of help text as lists of blocks, for pages to put among their own: a plain string
 * is a piece of text, an object a subtitle or a view. The constants are single arrays that their
 * users share, so copy their entries into a page instead of changing them in place.
 */
import type { Block } from '@/views/shared/article/blocks';

// What several pages say.

export const patternOptions: Block[] = [
  { subtitle: 'Pattern Options' },
  'The button at the top right of the map that names the season opens the pattern options. Season, fishing style, aquatic vegetation, species and a few more decide which patterns count, so set them to what you find on the water. Fennick supports black bass species only.',
];

export const patternCards: Block[] = [
  { subtitle: 'Pattern Cards' },
  'The patterns open as a list of cards, sorted by water clarity: clear, stained and dirty. If yours has no results, use the closest one. Each card names the bait, the structure and the cover to look for, and its bar rates how effective the pattern is. Tap a card for how to fish it.',
  { view: 'patternCard' },
];

export const periodTimeline: Block[] = [
  { subtitle: 'Timeline' },
  'Bass move as the day goes on. Pick sunrise, morning, afternoon or sunset at the bottom of the map to see what works then. The arrows beside the day change it.',
];

/**
 * A function, since the span of hours can differ; each call makes a new list. Both phrases land
 * inside a sentence that already has "from", "to" and the full stop, so pass them bare, like "two
 * days back".
 */
export const hourTimeline = (from = 'two days back', to = 'six days ahead'): Block[] => [
  { subtitle: 'Timeline' },
  `Drag the timeline at the bottom of the map to any hour, from ${from} to ${to}. The button at its right end brings you back to now.`,
];

export const inflowTips: Block[] = [
  { subtitle: 'Tips' },
  'After a dry spell, fish the areas that collect the most runoff. Even a little rain gets the water moving there.',
  'In a flood, the biggest inflows can be too muddy to fish. Look for much smaller ones: they still wash in nutrients, and that is where the baitfish go.',
];

export const inflowBenefits: Block[] = [
  'River mouths and creek channels bring current, food, cover, oxygen and a change of temperature. They also make eddies and slack water where fish rest.',
  'Moving water funnels baitfish into a small space. Bigger fish wait there for an easy meal.',
];
