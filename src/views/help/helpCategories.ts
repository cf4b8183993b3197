import type { ImageSourcePropType } from 'react-native';
import { ImageAssets } from '@/theme/images';
import type { FAQItem } from './faqItems';

interface HelpCategory {
  id: string;
  icon: ImageSourcePropType;
  description: string;
  /** The ids of its entries, or how they begin. By default they begin as its own. */
  entries?: readonly string[];
}

/** The pages of the FAQ, in the order of its list. */
export const helpCategories: readonly HelpCategory[] = [
  {
    id: 'general',
    icon: ImageAssets.paper,
    description: 'Species support and season settings',
    entries: ['supported-fish-species', 'change-water-temperature-season', 'lake-product-layers-missing'],
  },
  {
    id: 'lakes',
    icon: ImageAssets.list,
    description: 'Lake availability, adding lakes, and lake-specific questions',
    entries: ['lake-tools-availability', 'cant-find-lake', 'delete-added-lake', 'added-lake-visibility'],
  },
  {
    id: 'best-areas',
    icon: ImageAssets.mapPin,
    description: 'Tournament-backed fishing areas and patterns',
  },
  {
    id: 'tournament-patterns',
    icon: ImageAssets.strategiesIcon,
    description: 'Real pro patterns filtered by conditions',
  },
  {
    id: 'recent-satellite',
    icon: ImageAssets.weatherIconRecentSatellite,
    description: 'Satellite imagery updates, resolution, and usage tips',
  },
  {
    id: 'water-clarity',
    icon: ImageAssets.weatherIconWaterClarity,
    description: 'Water clarity data sources, updates, and map information',
  },
  {
    id: 'wind-effects',
    icon: ImageAssets.weatherIconWaveImpacts,
    description: 'Wave layers, data sources, and fishing benefits',
    entries: ['wave-impacts'],
  },
  {
    id: 'streamflow',
    icon: ImageAssets.streamflow,
    description: 'Flow rate forecasts and current data',
    entries: ['streamflow-what-is', 'streamflow-data-source', 'streamflow-vs-water-inflows'],
  },
  {
    id: 'tides',
    icon: ImageAssets.tides,
    description: 'Tide graph interpretation and data',
    entries: ['tide-graph-smoothness'],
  },
  {
    id: 'water-inflows',
    icon: ImageAssets.weatherIconWaterInflow,
    description: 'Historical water inflow data and streams',
    entries: ['water-inflows-what-is', 'water-inflows-data-source', 'streamflow-vs-water-inflows'],
  },
  {
    id: 'bait-tool',
    icon: ImageAssets.bait,
    description: 'Top baits for your fishing conditions',
  },
  {
    id: 'lake-level',
    icon: ImageAssets.weatherIconLakeLevel,
    description: 'Tracking water level graphs and trends',
  },
  {
    id: 'outflow-history',
    icon: ImageAssets.outflow,
    description: 'Using historical outflow data and current patterns',
  },
  {
    id: 'generation-releases',
    icon: ImageAssets.weatherIconGenerator,
    description: 'Data sources, functionality, and availability',
  },
  {
    id: 'weather',
    icon: ImageAssets.weatherIconSunnyLightMode,
    description: 'Weather forecasts and fishing conditions',
  },
  {
    id: 'back-cast',
    icon: ImageAssets.clockRewind,
    description: 'Historical lake conditions and past trip analysis',
  },
  {
    id: 'tournament-mode',
    icon: ImageAssets.tournamentCup,
    description: 'Compliance mode for tournaments and blocked features',
  },
  {
    id: 'other',
    icon: ImageAssets.dots,
    description: 'App version, future features, and miscellaneous questions',
    entries: ['app-version', 'future-features'],
  },
];

const titles: Partial<Record<string, string>> = {
  'subscriptions-account': 'Subscriptions & Account',
  'tournament-patterns': 'Proven Patterns',
  'wind-effects': 'Wave Impacts',
};

/** "lake-level" is titled "Lake Level". */
export const categoryTitle = (id: string) =>
  titles[id] ?? id.replaceAll('-', ' ').replace(/\b\w/g, (letter) => letter.toUpperCase());

/** What a page answers, in the order of all entries. */
export function getFAQItemsForCategory(faqItems: readonly FAQItem[], id: string) {
  const category = helpCategories.find((each) => each.id === id);
  if (!category) return [];
  const { entries = [id] } = category;
  return faqItems.filter((item) => entries.some((entry) => item.id.startsWith(entry)));
}
