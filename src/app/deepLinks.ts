import { when } from 'mobx';
import { mapLayers, type MapType, pickableLayers } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';
import { Route } from '@/stores/ui/vocabulary';
import { showLayer } from '@/views/map/showLayer';
import { findWaterbodyOnMap } from '@/views/settings/findWaterbodyOnMap';

/** What a link from outside can ask of the app. */
export type DeepLinkAction =
  | { type: 'tab'; route: Route }
  | { type: 'lakeList' }
  | { type: 'selectLakeOnMap' }
  | { type: 'mapLayer'; layer: MapType };

// Maps, not objects: a link may ask for "constructor".
const layers = new Map(pickableLayers.flatMap((layer) => mapLayers[layer].links?.map((link) => [link, layer]) ?? []));

const places = new Map<string, DeepLinkAction>([
  ['home', { type: 'tab', route: Route.Home }],
  ['map', { type: 'tab', route: Route.Map }],
  ['baits', { type: 'tab', route: Route.Baits }],
  ['weather', { type: 'tab', route: Route.Weather }],
  ['lakes', { type: 'lakeList' }],
]);

const LAYER_PATH = 'map/layer/';
const SELECT_LAKE = 'select_lake_on_map';
const selectLakePaths = ['select-lake', 'map/select-lake', SELECT_LAKE];

const normalized = (text: unknown) => (typeof text === 'string' ? text.trim().toLowerCase() : '');

export const mapLayerFromKey = (key: unknown): MapType | null =>
  layers.get(normalized(key).replace(/[-_\s]+/g, '')) ?? null;

function layerAction(key: unknown): DeepLinkAction | null {
  const layer = mapLayerFromKey(key);
  return layer && { type: 'mapLayer', layer };
}

function pathAction(words: string): DeepLinkAction | null {
  const path = normalized(words).replace(/^\/*(app\/)?|\/+$/g, '');
  if (selectLakePaths.includes(path)) return { type: 'selectLakeOnMap' };
  return places.get(path) ?? (path.startsWith(LAYER_PATH) ? layerAction(path.slice(LAYER_PATH.length)) : null);
}

function parsedUrl(url: string) {
  try {
    return new URL(url);
  } catch {
    return null;
  }
}

/** Reads a link that the system hands to the app. Null for a link that asks for nothing the app knows. */
export function parseUrlToAction(url: string | null): DeepLinkAction | null {
  const link = url ? parsedUrl(url) : null;
  if (!link) return null;
  const { pathname, host, searchParams } = link;
  const feature = normalized(searchParams.get('feature'));
  return (
    // "fennick://map/layer/tides" has its first word in the place of the host.
    pathAction(pathname) ??
    pathAction(host + pathname) ??
    layerAction(feature) ??
    (feature === SELECT_LAKE ? { type: 'selectLakeOnMap' } : null) ??
    (feature === 'lakes' ? { type: 'lakeList' } : null)
  );
}

/** Reads the values that the attribution service found for a link. */
export function parseAppsFlyerDeepLink(
  result: { data?: Readonly<Record<string, unknown>> } | null,
): DeepLinkAction | null {
  const { deep_link_value, deepLinkValue, deep_link_sub1, deepLinkSub1 } = result?.data ?? {};
  const value = normalized(deep_link_value) || normalized(deepLinkValue);
  if (value === SELECT_LAKE) return { type: 'selectLakeOnMap' };
  return places.get(value) ?? layerAction(value) ?? layerAction(normalized(deep_link_sub1) || deepLinkSub1);
}

/** Does what a link asks for. */
export function handleDeepLinkAction(action: DeepLinkAction | null, stores: RootStore) {
  if (!action) return;
  const { uiStore, navigationStore, settingsStore, tournamentAuditStore } = stores;
  const openTab = (route: Route) => uiStore.tabNavigation?.navigate(route);
  switch (action.type) {
    case 'tab':
      openTab(action.route);
      break;
    case 'lakeList':
      uiStore.openLakeBottomSheetPanel();
      break;
    case 'selectLakeOnMap':
      findWaterbodyOnMap(uiStore, () => undefined);
      openTab(Route.Map);
      break;
    case 'mapLayer': {
      const { layer } = action;
      if (tournamentAuditStore.isTournamentModeEnabled && mapLayers[layer].isAdvice) {
        navigationStore.navigateToSettingsScreen('TournamentMode');
        break;
      }
      showLayer(stores, layer);
      // A link that starts the app comes before the base map is restored.
      when(() => settingsStore.isLoaded, uiStore.leaveBareImagery);
      openTab(Route.Map);
      break;
    }
  }
}
