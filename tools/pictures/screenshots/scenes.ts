import type { JSHandle } from '@playwright/test';
import type { Basemap, MapType } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import type { MapSubPanel, Panels, Route } from '@/stores/ui/vocabulary';

/** What the app shows, told by the state that it follows. Whatever is left out is as on a first start. */
export interface Scene {
  tab: Route;
  /** By default the lake that everyone begins with. */
  lakeId?: number;
  layer?: MapType;
  basemap?: Basemap;
  /** The route of a settings screen. */
  settings?: string;
  panel?: Panels;
  subPanel?: MapSubPanel;
  isTournament?: boolean;
  /** Goes back so many days. */
  backCast?: number;
  /** What is pressed to get there: a text, or a point of the screen. */
  taps?: readonly (string | readonly [x: number, y: number])[];
}

/** Brings the app there, whatever it shows. */
export const show = (stores: JSHandle<RootStore>, scene: Scene) =>
  stores.evaluate(async ({ uiStore, mapStore, ...stores }, scene) => {
    const { tab, lakeId = 36, layer, basemap = 'Simple', settings, panel, subPanel, isTournament, backCast } = scene;
    // Nobody reads guided tooltips in a picture.
    Object.assign(stores.toolTipStore, { skipAllTooltipsForApp: true, activeTooltipId: null });
    uiStore.closeMapInfoPanel();
    uiStore.closeMapSubPanel();
    uiStore.closePanel();
    if (uiStore.isBackCastActive) await uiStore.deactivateBackCast();

    const lake = uiStore.lakes?.find(({ id }) => id === lakeId);
    if (lake) uiStore.setSelectedLake(lake, false);
    stores.settingsStore.selectedBasemap = basemap;
    stores.tournamentAuditStore.setTournamentModeEnabled(isTournament === true);
    if (layer) mapStore.selectedMapLayer = layer;
    if (backCast) await uiStore.activateBackCast(uiStore.timelineReferenceNow.minus({ days: backCast }));

    if (settings) stores.navigationStore.navigateToSettingsScreen(settings);
    else uiStore.tabNavigation?.navigate(tab);
    if (panel) uiStore.openPanel(panel);
    if (subPanel) uiStore.activeMapSubPanel = subPanel;
  }, scene);
