import { MapType } from '@/stores/mapLayers';
import type { FeatureInfo } from '../FeatureInfo';
import { hourTimeline, inflowBenefits, inflowTips } from './common';

export const StreamflowFeatureInfo: FeatureInfo = {
  video: ['streamflow', '0:36'],
  summary: {
    text: 'How strongly the rivers and streams around your lake will flow, and where they run into it.',
    facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'Streams run from grey for little water to orange for a lot. Tap one and a graph shows its flow hour by hour and over the week, next to what is normal for the time of year.',
    { subtitle: 'Legend' },
    { legend: MapType.Streamflow },
    ...hourTimeline,
    ...inflowTips,
  ],
  more: [
    { title: 'Benefits' },
    'You see a pulse of fresh water coming before it reaches the lake, and can be at the right creek when it does.',
    ...inflowBenefits,
    { title: "How It's Made" },
    'The forecast comes from the National Water Model of NOAA. It covers mainly the larger rivers and streams; the Water Inflows layer also shows small creeks.',
  ],
};
