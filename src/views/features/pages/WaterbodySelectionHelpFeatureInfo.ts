import type { FeatureInfo } from '@/views/shared/article/FeatureInfo';

export const WaterbodySelectionHelpFeatureInfo: FeatureInfo = {
  more: [
    { title: 'Why is my waterbody not highlighting?' },
    'It is probably a river or salt water. Fennick covers mainly fresh lakes, ponds and reservoirs.',
    { title: "The county or state looks incorrect. What's going on?" },
    'Many waterbodies lie in more than one county or state, and we show only one. If yours lies somewhere else altogether, [please email us].',
    { title: "Why can't I add my waterbody?" },
    'You can add any waterbody that lights up on the map. They all come from survey data of the USGS. One that was dug or flooded after the survey is missing, and many features need that data to work.',
  ],
};
