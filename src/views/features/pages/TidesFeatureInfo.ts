import { MapType } from '@/stores/mapLayers';
import type { FeatureInfo } from '../FeatureInfo';
import { hourTimeline } from './common';

export const TidesFeatureInfo: FeatureInfo = {
  summary: {
    text: 'Follow the tide across the whole fishery, with exact times and heights for any point on the water.',
    facts: { 'Best For': 'Everyone', 'Fisheries Available': 'Select tidal fisheries' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'Red water is at low tide, blue water at high tide. Tap anywhere on the water for a graph of the next highs and lows, and of how far the level moves from normal.',
    { subtitle: 'Legend' },
    { legend: MapType.Tides },
    ...hourTimeline,
    { subtitle: 'Tips' },
    {
      bullets: [
        'Be on the water around mid-tide, rising or falling. That is when it moves most and fish feed best.',
        'At high tide, bass spread out over flooded grass flats and into mangroves.',
        'At low tide, they drop into deeper pockets, channels and structure, and wait for prey to be swept past.',
        '**Incoming Tide (Flood Tide):** Bass follow the rising water into the shallows to hunt. Try marsh edges, grass beds and oyster bars.',
        '**Outgoing Tide (Ebb Tide):** Draining water funnels baitfish out of creeks, backwaters and estuaries. Bass wait at choke points such as inlets, river mouths and bridge pilings.',
      ],
    },
  ],
  more: [
    { title: 'Benefits' },
    'Bass eat when the water moves, because it stirs up baitfish and crabs. Time your trip by the tide and you fish the best hours instead of waiting for them.',
    { title: "How It's Made" },
    "The map is built from the Operational Forecast System (OFS) of NOAA's National Ocean Service.",
  ],
};
