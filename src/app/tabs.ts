import { createElement, type ComponentType } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { AppMetricTypeCode } from '@/services/metrics';
import type { UIStore } from '@/stores/ui/UIStore';
import { Route } from '@/stores/ui/vocabulary';
import { ImageAssets } from '@/theme/images';
import { laterView } from '@/views/laterView';
import { loadedOnUse } from '@/views/loadedOnUse';

export interface Tab {
  route: Route;
  icon: ImageSourcePropType;
  screen: ComponentType;
  /** Goes on drawing while another tab is in front. */
  isAlwaysLive?: boolean;
  recordFocus?: (uiStore: UIStore) => void;
}

const useHome = loadedOnUse(() => import('@/views/home/HomeView'));

export const tabs: Tab[] = [
  {
    route: Route.Home,
    icon: ImageAssets.tabView.homeIcon,
    screen: () => createElement(useHome().HomeView),
    recordFocus: (uiStore) =>
      uiStore.addAppMetric(AppMetricTypeCode.HomeTabFocus, { lakeId: uiStore.selectedLake?.id }),
  },
  {
    route: Route.Map,
    icon: ImageAssets.tabView.mapIcon,
    screen: laterView('MapPanel'),
    isAlwaysLive: true,
    recordFocus: (uiStore) => uiStore.addAppMetric(AppMetricTypeCode.MapTabFocus),
  },
  {
    route: Route.Baits,
    icon: ImageAssets.tabView.baitsIcon,
    screen: laterView('BaitsView'),
    recordFocus: (uiStore) => uiStore.addAppMetric(AppMetricTypeCode.BaitsTabFocus),
  },
  {
    route: Route.Weather,
    icon: ImageAssets.weatherIconSunnyLightMode,
    screen: laterView('WeatherView'),
    recordFocus: (uiStore) => uiStore.addAppMetric(AppMetricTypeCode.WeatherTabFocus),
  },
  {
    route: Route.Settings,
    icon: ImageAssets.tabView.settingsIcon,
    screen: laterView('SettingsStack'),
  },
];
