import { createElement, type ComponentType } from 'react';
import { mapLayers } from '@/stores/mapLayers';
import { ManageAccountView } from '@/views/account/ManageAccountView';
import { BaitDescriptionScreen } from '@/views/baits/library/BaitDescriptionScreen';
import { BaitLibraryScreen } from '@/views/baits/library/BaitLibraryScreen';
import { AboutToolScreen } from '@/views/features/AboutToolScreen';
import { UpdateDetailsView } from '@/views/updates/UpdateDetailsView';
import { UpdatesListView } from '@/views/updates/UpdatesListView';
import { AboutToolsListScreen } from '@/views/features/AboutToolsListScreen';
import { layerPages, toolPages } from '@/views/features/pages';
import { AboutScreen } from '@/views/help/AboutScreen';
import { FAQCategoryListView } from '@/views/help/FAQCategoryListView';
import { FAQCategoryView } from '@/views/help/FAQCategoryView';
import { FAQView } from '@/views/help/FAQView';
import { GetHelpScreen } from '@/views/help/GetHelpScreen';
import {
  CantFindLakeContent,
  MapLayersMissingContent,
  RecentSatelliteBlurryContent,
  WaterClarityOldContent,
} from '@/views/help/helpArticles';
import { categoryTitle } from '@/views/help/helpCategories';
import { TournamentModeView } from '@/views/tournament/TournamentModeView';
import { CommunicationsView } from './CommunicationsView';
import { DeveloperModeScreen } from './DeveloperModeScreen';
import { LegendView } from './LegendView';
import type { RouteParams, SettingsScreenProps } from './SettingsScreenProps';
import { ThemeView } from './ThemeView';

export interface SettingsRoute {
  name: string;
  title: string | ((params: RouteParams) => string);
  screen: ComponentType<SettingsScreenProps>;
  /** The screen brings its own scrolling list. */
  isList?: boolean;
  /** Other settings screens can open it through `navigate`. */
  isLinked?: boolean;
}

const toolRoutes = [...layerPages, ...toolPages].map(({ topic, route }): SettingsRoute => ({
  name: route,
  title: mapLayers[topic].title,
  screen: () => createElement(AboutToolScreen, { topic }),
  isLinked: true,
}));

/** Every screen behind the first one of the Settings tab. */
export const settingsRoutes: SettingsRoute[] = [
  { name: 'Theme', title: 'Theme', screen: ThemeView },
  { name: 'BaitLibrary', title: 'Bait Library', screen: BaitLibraryScreen, isList: true },
  {
    name: 'BaitDescription',
    title: ({ bait }) => bait || 'Bait Retrieve Video',
    screen: BaitDescriptionScreen,
    isLinked: true,
  },
  { name: 'AboutToolsList', title: 'About Fennick Tools', screen: AboutToolsListScreen },
  { name: 'GetHelp', title: 'Get Help', screen: GetHelpScreen },
  { name: 'Help', title: 'FAQ', screen: FAQView },
  { name: 'FAQList', title: 'FAQ', screen: FAQCategoryListView },
  {
    name: 'FAQCategory',
    title: ({ category }) => (category ? categoryTitle(category) : 'FAQ Category'),
    screen: FAQCategoryView,
  },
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
  { name: 'About', title: 'About', screen: AboutScreen },
  { name: 'DeveloperMode', title: 'Developer Mode', screen: DeveloperModeScreen },
  { name: 'WaterClarityOld', title: 'Water Clarity Map Old', screen: WaterClarityOldContent, isLinked: true },
  {
    name: 'RecentSatelliteBlurry',
    title: 'Recent Satellite Blurry',
    screen: RecentSatelliteBlurryContent,
    isLinked: true,
  },
  { name: 'MapLayersMissing', title: 'Map Layers Missing', screen: MapLayersMissingContent, isLinked: true },
  { name: 'CantFindLake', title: "Can't Find My Lake", screen: CantFindLakeContent, isLinked: true },
  ...toolRoutes,
];

export const titleOf = ({ title }: SettingsRoute, params: RouteParams = {}) =>
  typeof title === 'string' ? title : title(params);
