import { MapType } from '@/stores/mapLayers';
import type { FeatureInfo } from '../FeatureInfo';
import { patternCards, patternOptions, periodTimeline } from './common';

export const TournamentPatternsFeatureInfo: FeatureInfo = {
  summary: {
    text: 'Real patterns that earned top finishes in professional tournaments, and where to use them on your lake.',
    facts: { 'Best For': 'Everyone', Coverage: '600+ top lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'Each circle stands on a part of the lake. Its number tells how many winning patterns suit that part in your weather and water. Tap a circle to see them.',
    { picture: 'mapInfoMapTournamentPatterns', ratio: 719 / 1179 },
    { subtitle: 'Legend' },
    'Bright blue areas have the most patterns, light grey ones the fewest.',
    { legend: MapType.Patterns },
    ...patternOptions,
    { picture: 'mapInfoPatternOptionsTournamentPatterns', ratio: 719 / 1179 },
    ...patternCards,
    ...periodTimeline,
  ],
  more: [
    { title: 'Benefits' },
    'Skip the guesswork. Instead of one area you compare all of them, each with patterns that professionals have won money with in conditions like yours.',
    { title: "How It's Made" },
    'We break down top finishes into bait, retrieve, structure, cover and season. The app then picks the ones that match the characteristics of your lake, the pattern options, and the weather and water at the time you choose.',
    { view: 'seal' },
  ],
};
