import { createElement, type ComponentType } from 'react';
import { mapLayers } from '@/stores/mapLayers';
import { MapType } from '@/stores/mapVocabulary';
import { ManageAccountView } from '@/views/account/ManageAccountView';
import { AboutToolScreen } from '@/views/features/AboutToolScreen';
import { UpdateDetailsView } from '@/views/updates/UpdateDetailsView';
import { UpdatesListView } from '@/views/updates/UpdatesListView';
import { TournamentModeView } from '@/views/tournament/TournamentModeView';
import { CommunicationsView } from './CommunicationsView';
import { DeveloperModeScreen } from './DeveloperModeScreen';
import { LegendView } from './LegendView';
import type { SubMenuItem } from './SubMenuItem';
import { ThemeView } from './ThemeView';

/** What a screen may be opened with. */
export type RouteParams = Partial<Record<string, string>>;

/** What every settings screen is given. Most use nothing of it. */
export interface SettingsScreenProps {
  navigation: { navigate(route: string, params?: RouteParams): void; goBack(): void };
  route: { params?: RouteParams };
  /** Opens one of the routes that are marked for it; others stay closed. */
  navigate(item: SubMenuItem, params?: RouteParams): void;
  /** Goes back one screen. */
  onClose(): void;
}

export interface SettingsRoute {
  name: string;
  title: string | ((params: RouteParams) => string);
  /** A route without a screen is left out, and with it the rows that lead there. */
  screen?: ComponentType<SettingsScreenProps>;
  /** The screen brings its own scrolling list. */
  isList?: boolean;
  /** Other settings screens can open it through `navigate`. */
  isLinked?: boolean;
}

const categoryTitles: RouteParams = {
  'subscriptions-account': 'Subscriptions & Account',
  'tournament-patterns': 'Proven Patterns',
  'wind-effects': 'Wave Impacts',
};

/** "lake-level" is titled "Lake Level". */
const categoryTitle = ({ category }: RouteParams) =>
  category
    ? (categoryTitles[category] ?? category.replaceAll('-', ' ').replace(/\b\w/g, (letter) => letter.toUpperCase()))
    : 'FAQ Category';

const tool = (name: string, topic: MapType): SettingsRoute => ({
  name: `AboutTools${name}`,
  title: mapLayers[topic].title,
  screen: () => createElement(AboutToolScreen, { topic }),
  isLinked: true,
});

/** Every screen behind the first one of the Settings tab. */
export const settingsRoutes: SettingsRoute[] = [
  { name: 'Theme', title: 'Theme', screen: ThemeView },
  { name: 'BaitLibrary', title: 'Bait Library' },
  { name: 'BaitDescription', title: ({ bait }) => bait || 'Bait Retrieve Video', isLinked: true },
  { name: 'AboutToolsList', title: 'About Fennick Tools' },
  { name: 'GetHelp', title: 'Get Help' },
  { name: 'Help', title: 'FAQ' },
  { name: 'FAQList', title: 'FAQ' },
  { name: 'FAQCategory', title: categoryTitle },
  { name: 'Updates', title: 'App Updates', screen: UpdatesListView },
  {
    name: 'UpdateDetails',
    title: ({ updateVersion }) => `Version ${updateVersion ?? ''}`,
    screen: UpdateDetailsView,
  },
  { name: 'ManageAccount', title: 'Manage Account', screen: ManageAccountView },
  { name: 'Communications', title: 'Communications', screen: CommunicationsView },
  { name: 'TournamentMode', title: 'Tournament Mode', screen: TournamentModeView, isList: true },
  { name: 'Legend', title: 'Legend', screen: LegendView },
  { name: 'About', title: 'About' },
  { name: 'DeveloperMode', title: 'Developer Mode', screen: DeveloperModeScreen },
  { name: 'WaterClarityOld', title: 'Water Clarity Map Old', isLinked: true },
  { name: 'RecentSatelliteBlurry', title: 'Recent Satellite Blurry', isLinked: true },
  { name: 'MapLayersMissing', title: 'Map Layers Missing', isLinked: true },
  { name: 'CantFindLake', title: "Can't Find My Lake", isLinked: true },
  tool('BestAreas', MapType.BestAreas),
  tool('TournamentPatterns', MapType.Patterns),
  tool('WaterClarity', MapType.WaterClarity),
  tool('WindEffects', MapType.WindEffects),
  tool('WaterInflows', MapType.AnnualAverageFlow),
  tool('Streamflow', MapType.Streamflow),
  tool('Tides', MapType.Tides),
  tool('BaitTool', MapType.TopBaits),
  tool('LakeLevel', MapType.LakeLevel),
  tool('Outflow', MapType.Outflow),
  tool('GenerationReleases', MapType.GenerationReleases),
  tool('Weather', MapType.Weather),
  tool('RecentSatellite', MapType.RecentSatellite),
  tool('TournamentMode', MapType.TournamentMode),
];

export const titleOf = ({ title }: SettingsRoute, params: RouteParams = {}) =>
  typeof title === 'string' ? title : title(params);

/** Whether a route has its screen. */
export const hasScreen = (name: string) => settingsRoutes.some((route) => route.name === name && route.screen);
