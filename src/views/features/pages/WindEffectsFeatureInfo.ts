import { MapType } from '@/stores/mapLayers';
import type { FeatureInfo } from '../FeatureInfo';
import { hourTimeline } from './common';

export const WindEffectsFeatureInfo: FeatureInfo = {
  summary: {
    text: 'Rough and calm water and banks at a glance, and how the waves change through the day.',
    facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'You can switch two layers on and off:',
    { bullets: ['Waves & Banks', 'Calm'] },
    '**Waves & Banks** draws waves on the water and dots along the banks that they hit. Both go from brown through orange to red, and red is the roughest.',
    '**Calm** marks the water that stays quiet.',
    {
      note: 'The shorelines come from the National Hydrography Dataset (NHD). When the lake is unusually high or low, waves and banks may not line up with the real shore. Which banks get hit still holds.',
    },
    { subtitle: 'Legend' },
    { legend: MapType.WindEffects },
    ...hourTimeline,
  ],
  more: [
    { title: 'Benefits' },
    'Rough water and wave-hit banks help you for the same reasons:',
    {
      bullets: [
        'Waves pile up baitfish and stir the bottom. Predators hunt there, with broken light as their cover.',
        'Waves mix oxygen into the water. In hot weather, when the rest of the lake runs low, that draws fish.',
      ],
    },
    { subtitle: 'Waves' },
    {
      bullets: [
        'Fish may be scattered, following bait that drifts with the surface current. Chop is hard to fish, but it pays where waves push food along.',
        'Look for baitfish, birds or a broken surface. Try drifting, or heavier lures that hold their line in the chop.',
      ],
    },
    { subtitle: 'Banks' },
    {
      bullets: [
        'Waves that run straight into a bank trap baitfish, muddy the edge and pile debris on the shore.',
        'Food, cover and oxygen come together here, and predators patrol the edge. It is a good place for a big one.',
        'Cast parallel to the shore, along the debris and the bait. Rocks, vegetation and drop-offs make a bank even better.',
      ],
    },
    { subtitle: 'Calm' },
    {
      bullets: [
        'Bass find prey more easily where nothing disturbs the water, and you can present a lure properly. Calm shallows also warm up first, which brings in feeding fish.',
      ],
    },
    { title: "How It's Made" },
    'Waves grow with the "fetch", the open water that the wind has to build them. Formulas combine it with the wind\'s direction and speed, for every spot within the shores of your lake.',
  ],
};
