import { MapType } from '@/stores/mapLayers';
import { clarityTip } from '@/views/help/clarityTip';
import type { FeatureInfo } from '../FeatureInfo';

export const WaterClarityFeatureInfo: FeatureInfo = {
  video: ['water-clarity', '0:33'],
  summary: {
    text: 'See how clear the water is, and where, before you launch.',
    facts: { 'Best For': 'More advanced angler', Coverage: '170+ top lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'The water is colored from blue through green to brown. Blue is the clearest, green is stained, brown is the dirtiest.',
    { subtitle: 'Legend' },
    { legend: MapType.WaterClarity },
    'Often only part of the bar is lit. That part is what your lake has right now: the lake below has no very clear and no really dirty water.',
    { legend: MapType.WaterClarity, hasDimEnds: true },
    { subtitle: 'Depth Ranges' },
    'How far down you can see decides what a clarity is called:',
    {
      terms: {
        Clear: 'Greater than 4 ft visibility',
        Stained: '2-4 ft visibility',
        Dirty: 'Less than 2 ft visibility',
      },
    },
    { subtitle: 'Modes' },
    'Switch between two ways to read the map:',
    {
      terms: {
        Overview: 'All the water of the lake at a glance.',
        Filter: 'One clarity at a time. Slide to the one you want, and every place that has it lights up.',
      },
    },
    { subtitle: '30-Day History Timeline' },
    'The slider at the bottom goes back through the maps of the last 30 days. Watch how fast mud clears after rain, and you can tell what tomorrow looks like. A day has a map only if the satellite got a clear look at the lake.',
    { subtitle: 'Tips' },
    clarityTip,
    'In clear water, throw natural, realistic lures. In murky water, choose ones that rattle, vibrate or push water.',
    'Fish often hold deeper where the water is clear, and closer to the surface where it is not.',
    'Clear water lets you spot rocks, logs and plants. In murky water you need sonar, or someone who knows the lake.',
    'What you can see can see you. Mind your shadow, your movements and your line in clear water.',
    'Finesse with light line suits clear water. Murky water forgives heavier tackle and a more aggressive approach.',
  ],
  more: [
    { title: 'Benefits' },
    'You find the water you like to fish without burning gas to look at every creek.',
    'Once you know the clarity, the choice of lure, color and depth gets easier, and so does catching fish.',
    { title: "How It's Made" },
    'The map is worked out from daily satellite images. Clouds decide how often that is possible, so the newest one can be a few days old.',
  ],
};
