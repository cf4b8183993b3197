import type { ValueOf } from '@/types';
import type { ToolRoute } from '@/views/shared/article/FeatureInfo';

/** The names by which a settings screen asks for another one. */
export const SubMenuItem = {
  Theme: 'Theme',
  Communications: 'Communications',
  Help: 'Help',
  YourInfo: 'YourInfo',
  AboutMaps: 'AboutMaps',
  GetHelp: 'GetHelp',
  Updates: 'Updates',
  ManageAccount: 'ManageAccount',
  Legend: 'Legend',
  About: 'About',
  DeveloperMode: 'DeveloperMode',
  WaterClarityOld: 'WaterClarityOld',
  RecentSatelliteBlurry: 'RecentSatelliteBlurry',
  MapLayersMissing: 'MapLayersMissing',
  CantFindLake: 'CantFindLake',
  BaitLibrary: 'BaitLibrary',
  BaitDescription: 'BaitDescription',
  AboutToolsList: 'AboutToolsList',
} as const;
export type SubMenuItem = ValueOf<typeof SubMenuItem> | ToolRoute;
