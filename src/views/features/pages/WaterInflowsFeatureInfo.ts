import { MapType } from '@/stores/mapLayers';
import type { FeatureInfo } from '../FeatureInfo';
import { inflowBenefits, inflowTips } from './common';

export const WaterInflowsFeatureInfo: FeatureInfo = {
  video: ['water-inflows', '0:34'],
  summary: {
    text: 'Every place where water enters your lake, and how much flows in during an average year.',
    facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'Each dot is a creek or river that runs into the lake. The bigger the dot, the more water it brings. Colors go from blue for a trickle to pink for the strongest. Zoom in and the smallest ones appear.',
    { subtitle: 'Legend' },
    { legend: MapType.AnnualAverageFlow },
    ...inflowTips,
  ],
  more: [
    { title: 'Benefits' },
    'Knowing where water comes in, and how strongly, gives you a list of spots to try on a lake that you have never fished.',
    ...inflowBenefits,
    { title: "How It's Made" },
    'The points come from the National Hydrography Dataset of the USGS, which lists even small creeks. We turn it into dots that read well on a phone.',
  ],
};
