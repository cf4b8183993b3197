import { runInAction } from 'mobx';
import { findFirstValidScheduleIndex, willScheduleRenderTimeline } from '@/lakes/generationSchedule';
import { hasLayer, mapLayers, MapType, pickableLayers, type PickableLayer } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';
import type { FeatureName } from '@/stores/tooltipFeatures';
import type { UIStore } from '@/stores/ui/UIStore';
import { MapSubPanel, Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';

/** A tab or sheet needs so long to settle before tooltips can point at its parts. */
const SETTLING_TIME = 200;

/** The tooltips that begin once the user is there. */
interface Start {
  feature: FeatureName;
  options?: { skipResetBounds?: boolean; isModal?: boolean };
  isDelayed?: boolean;
}

/** How the reader of a page about a tool gets to the tool and its guided tooltips. */
interface Guide {
  /** Whether the tooltips would have anything to point at. */
  isOffered(stores: RootStore): boolean;
  /** Leads to the tool from anywhere. */
  lead(stores: RootStore): Start;
  /** For a reader who is there already; null for any other. */
  stay(stores: RootStore): Start | null;
}

const hasLake = ({ uiStore }: RootStore) => uiStore.selectedLake !== null;

/** What a layer's tooltips need beyond a lake with its map. */
interface MapGuide {
  isOffered?: Guide['isOffered'];
  /** Frames what the tooltips point at; without it the map frames the lake. */
  frame?: (uiStore: UIStore) => void;
  /** Lies over the layer. Its tooltips need the map as it is at first, so nobody stays. */
  chart?: MapSubPanel;
  isAlwaysLed?: boolean;
}

const showLakeToday = (uiStore: UIStore) => uiStore.resetMapView();

const mapGuides: { [Layer in PickableLayer]?: MapGuide } = {
  [MapType.BestAreas]: {
    isOffered: ({ uiStore }) => uiStore.bestAreaResults !== null,
    frame: (uiStore) => uiStore.resetBestAreasMapView(),
  },
  [MapType.Patterns]: {
    isOffered: ({ uiStore }) => Boolean(uiStore.tournamentPatterns?.length),
    frame: showLakeToday,
    isAlwaysLed: true,
  },
  [MapType.RecentSatellite]: { frame: showLakeToday },
  [MapType.Streamflow]: {
    frame: showLakeToday,
    chart: MapSubPanel.Flowline,
    isAlwaysLed: true,
  },
  [MapType.Tides]: {
    frame: showLakeToday,
    chart: MapSubPanel.TideChart,
    isAlwaysLed: true,
  },
};

const onMap = (
  layer: MapType,
  feature: FeatureName,
  { isOffered, frame, chart, isAlwaysLed }: MapGuide = {},
): Guide => ({
  isOffered: (stores) =>
    hasLake(stores) &&
    hasLayer(stores.uiStore.selectedLakeMaps, layer) === true &&
    !(mapLayers[layer].isAdvice && stores.tournamentAuditStore.isTournamentModeEnabled) &&
    isOffered?.(stores) !== false,
  lead({ mapStore, uiStore }) {
    if (chart !== undefined && uiStore.activeMapSubPanel === chart) uiStore.closeMapSubPanel(chart);
    uiStore.leaveBareImagery();
    mapStore.selectedMapLayer = layer;
    if (frame) frame(uiStore);
    else uiStore.frame(uiStore.selectedLake?.bounds ?? null);
    uiStore.tabNavigation?.navigate(Route.Map);
    return { feature, options: { skipResetBounds: true }, isDelayed: true };
  },
  stay({ mapStore, uiStore }) {
    const isThere = uiStore.activeTab === Route.Map && mapStore.selectedMapLayer === layer;
    return isThere && !isAlwaysLed ? { feature } : null;
  },
});

const onTab = (route: Route, feature: FeatureName, isOffered = hasLake): Guide => ({
  isOffered,
  lead({ uiStore }) {
    uiStore.tabNavigation?.navigate(route);
    return { feature, isDelayed: true };
  },
  stay: ({ uiStore }) => (uiStore.activeTab === route ? { feature } : null),
});

const inChart = (panel: Panels, isOffered: Guide['isOffered']): Guide => ({
  isOffered,
  lead({ uiStore }) {
    uiStore.openPanel(panel);
    return { feature: 'chartModal', isDelayed: true };
  },
  stay: ({ uiStore }) => (uiStore.activePanel === panel ? { feature: 'chartModal' } : null),
});

const guides: Partial<Record<MapType, Guide>> = {
  ...Object.fromEntries(
    pickableLayers.map((layer) => {
      const { tooltips } = mapLayers[layer];
      return [layer, tooltips && onMap(layer, tooltips, mapGuides[layer])];
    }),
  ),
  [MapType.LakeLevel]: inChart(Panels.LAKE_LEVEL_CHART, ({ uiStore }) => uiStore.mostRecentLakeLevel !== null),
  [MapType.Outflow]: inChart(Panels.CURRENT_FLOW_CHART, ({ uiStore }) => uiStore.mostRecentLakeDischarge !== null),
  [MapType.TopBaits]: onTab(
    Route.Baits,
    'baitTool',
    (stores) => hasLake(stores) && !stores.tournamentAuditStore.isTournamentModeEnabled,
  ),
  [MapType.Weather]: {
    ...onTab(Route.Weather, 'weather'),
    stay({ uiStore }) {
      if (uiStore.activePanel === Panels.WEATHER_MODAL) {
        return { feature: 'weatherModal', options: { isModal: true }, isDelayed: true };
      }
      return uiStore.activeTab === Route.Weather ? { feature: 'weather', isDelayed: true } : null;
    },
  },
  [MapType.GenerationReleases]: {
    ...onTab(
      Route.Home,
      'generationReleases',
      ({ uiStore }) =>
        uiStore.selectedLakeMaps?.[MapType.GenerationReleases]?.hasMap === true &&
        (findFirstValidScheduleIndex(uiStore.inflowGenerationSchedules) !== null ||
          willScheduleRenderTimeline(uiStore.outflowGenerationSchedule)),
    ),
    stay({ uiStore }) {
      if (uiStore.activePanel === Panels.GENERATION_RELEASES) {
        return { feature: 'generationReleasesModal', options: { isModal: true } };
      }
      return uiStore.activeTab === Route.Home ? { feature: 'generationReleases', options: { isModal: false } } : null;
    },
  },
};

/** Whether a page can offer the tooltips of its topic now. */
export const hasTooltips = (stores: RootStore, topic: MapType) => guides[topic]?.isOffered(stores) === true;

/**
 * What "Open Tooltips" does on the page about a topic; nothing for a topic without tooltips. The page may lie over the
 * tool itself (`isSheet`): then it closes, and a reader who is at the tool stays there.
 */
export function tooltipRequestForMapType(stores: RootStore, topic: MapType, isSheet = false) {
  const guide = guides[topic];
  if (!guide) return undefined;
  return () =>
    runInAction(() => {
      // The steps lead to the best area for any bait. The map's filter could leave an empty list there.
      if (mapLayers[topic].isAdvice) stores.uiStore.selectedBait = null;
      const stay = isSheet ? guide.stay(stores) : null;
      if (isSheet) stores.uiStore.closeMapInfoPanel();
      const { feature, options, isDelayed } = stay ?? guide.lead(stores);
      const start = () => stores.toolTipStore.startFeatureSequence(feature, options);
      if (isDelayed) setTimeout(start, SETTLING_TIME);
      else start();
    });
}
