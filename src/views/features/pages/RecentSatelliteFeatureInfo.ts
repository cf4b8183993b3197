import type { FeatureInfo } from '../FeatureInfo';

export const RecentSatelliteFeatureInfo: FeatureInfo = {
  summary: {
    text: 'The latest satellite pass over your water, for its current state, color and vegetation.',
    facts: { 'Best For': 'More advanced angler', Coverage: 'All lakes' },
  },
  howToUse: [
    { subtitle: 'Map' },
    'You look at the lake as it was a few days ago at most, not years ago. Zoomed in, the picture is softer than an ordinary satellite map.',
    { subtitle: '30-Day History Timeline' },
    'The slider at the bottom goes through the passes of the last 30 days, older ones to the left. Every pass that was received is there, even if clouds cover the lake.',
    { subtitle: 'Tips' },
    'Read the color of the water. Bright green can be algae, brown streaks are muddy inflows, and dark green along the banks is often vegetation.',
    'This is the newest view, not the sharpest. For docks and laydowns use the Satellite Only basemap, which is crisper but often much older.',
    'Compare it with the Water Clarity layer. One shows what changed, the other how clear the water is.',
  ],
  more: [
    { title: 'Benefits' },
    'After a storm you see which creeks run muddy and where clean water is left.',
    'You can follow grass as it grows through the season, and find the mats before you launch.',
    'And when the lake is low, bars and flats that other maps hide come into view.',
    { title: "How It's Made" },
    'Our imagery provider sends a new pass every few days.',
    'Its satellites trade detail for frequent visits. Older base maps are put together from the sharpest images of several years.',
  ],
};
