import type { Block } from '@/views/shared/article/blocks';
import type { ToolPage } from '@/views/shared/article/FeatureInfo';

const howItsMade: Block[] = [
  { title: "How It's Made" },
  'Hour by hour, we follow the gauges of several government agencies.',
];

export const LakeLevelFeatureInfo: ToolPage = {
  route: 'AboutToolsLakeLevel',
  summary: {
    isFramed: true,
    text: 'A graph of the water level of your lake by the hour, day or week.',
    facts: { 'Best For': 'Everyone', Coverage: '500+ top lakes' },
  },
  howToUse: [
    'The Home tab always shows a preview of the last week. Tap the lake level there to open the graph itself.',
    'It begins with the week up to the latest reading. Choose **Day** for the last 24 hours.',
    'Three values stand above the graph:',
    {
      bullets: [
        'How far the lake is above or below full pool, in feet',
        'The level above mean sea level, in feet',
        'The day and time that you are looking at',
      ],
    },
    'Press, hold and slide your finger left or right on the graph to move through time.',
    'Below it you see at a glance whether the lake is rising or falling, and by how much.',
  ],
  more: [
    { title: 'Benefits' },
    'A changing level changes the mood of bass and where they sit.',
    'When the water comes up, they move shallower, into cover that was dry yesterday. When it drops, they pull back to deeper water.',
    ...howItsMade,
  ],
};

export const OutflowFeatureInfo: ToolPage = {
  route: 'AboutToolsOutflow',
  summary: {
    isFramed: true,
    text: 'A graph of how much water has left your lake by the hour, day or week.',
    facts: { 'Best For': 'Everyone', Coverage: '300+ top lakes' },
  },
  howToUse: [
    'Look for the outflow on the Home tab, where its last week is always in view. A tap enlarges it.',
    'The large graph holds the same week, and **Day** narrows it to the last 24 hours.',
    'Above it you read two values:',
    { bullets: ['The outflow in cubic feet per second', 'The day and time under your finger'] },
    'Hold the graph and slide to read any hour.',
  ],
  more: [
    { title: 'Benefits' },
    'Bass feed more while there is current. The graph tells you when it runs and how strong it is.',
    'Many dams generate on a steady daily schedule, so yesterday often tells you when to be there today. After rain, a rise in outflow marks a good time to fish.',
    ...howItsMade,
  ],
};
