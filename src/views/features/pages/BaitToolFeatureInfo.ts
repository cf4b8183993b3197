import type { ToolPage } from '@/views/shared/article/FeatureInfo';

export const BaitToolFeatureInfo: ToolPage = {
  route: 'AboutToolsBaitTool',
  video: ['bait-tool', '0:38'],
  summary: {
    text: 'The quickest way to know which bait to throw in your conditions.',
    facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
  },
  howToUse: [
    {
      onPhone: 'At the bottom above the timeline',
      onTablet: 'At the top left of the screen',
      then: ', **Your Conditions** opens what drives the results: season, fishing style, vegetation and, above all, the species that you are after. The baits are for black bass only.',
    },
    'Then pick your water clarity above the list. Each choice shows how many baits it has.',
    'The weather at the top right belongs to the time that you have selected. It is the only thing that the app fills in for you.',
    'On the timeline at the bottom, choose the time of day. Its arrows change the day.',
  ],
  more: [
    { title: 'Benefits' },
    'The top baits for your lake at a glance, and you stay in control: when the water turns out different from what you expected, change it and the list follows.',
    { title: 'How It Works' },
    'Your inputs and the weather of the selected day and time go into our top-bait engine, which ranks every bait that it knows.',
    { view: 'seal' },
  ],
};
