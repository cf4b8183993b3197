import type { FeatureInfo } from '../FeatureInfo';
import { patternCards, patternOptions, periodTimeline } from './common';

export const BestAreasFeatureInfo: FeatureInfo = {
  video: ['best-areas', '0:42'],
  summary: {
    text: 'The best areas of your lake to fish, and the patterns to try there, backed by tournament results.',
    facts: { 'Best For': 'Everyone', Coverage: '600+ top lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'Blue marks where to fish in your situation. It can be one creek arm or half the lake. Tap it to see which patterns fit, as in the picture.',
    { picture: 'mapInfoMapBestAreas', ratio: 719 / 1179 },
    ...patternOptions,
    { picture: 'mapInfoPatternOptionsBestAreas', ratio: 719 / 1179 },
    ...patternCards,
    ...periodTimeline,
  ],
  more: [
    { title: 'Benefits' },
    'You know where to make your first cast before you leave the ramp. The area fits the structure and cover of your lake, the options you set, and the weather and water of the day.',
    { title: "How It's Made" },
    'Fennick keeps the patterns behind top finishes in professional tournaments. It matches them with your lake, your options and the conditions, and marks the area where most of them work.',
    { view: 'seal' },
  ],
};
