import type { SettingsScreen } from '@/stores/NavigationStore';
import type { JSHandle } from '@playwright/test';
import type { Species } from '@/patterns/vocabulary';
import type { MapType } from '@/stores/mapLayers';
import type { Basemap } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import type { MapSubPanel, Panels } from '@/stores/panels';
import type { Route } from '@/stores/ui/vocabulary';

/** What the app shows, told by the state that it follows. Whatever is left out is as on a first start. */
export interface Scene {
  tab: Route;
  /** By default the lake that everyone begins with. */
  lakeId?: number;
  /** Lakes that the user has looked at before. */
  pastLakeIds?: readonly number[];
  layer?: MapType;
  basemap?: Basemap;
  /** The route of a settings screen. */
  settings?: string;
  panel?: Panels;
  subPanel?: MapSubPanel;
  species?: Species;
  isTournament?: boolean;
  /** Goes back so many days. */
  backCast?: number;
  /** What is pressed to get there, by its name. */
  taps?: readonly string[];
  /** Opens the sheet of whatever lies on the map. */
  tapsMap?: boolean;
}

/** Pressed, it also writes the history below it, which `isTournament` doesn't. */
export const tournamentSwitch = 'Hide Best Areas';

/** Brings the app there, whatever it shows. */
export const show = (stores: JSHandle<RootStore>, scene: Scene) =>
  stores.evaluate(async ({ uiStore, mapStore, ...stores }, scene) => {
    const {
      tab,
      lakeId = 36,
      pastLakeIds = [],
      layer,
      basemap = 'Simple',
      settings,
      panel,
      subPanel,
      species = 'Largemouth Bass',
      isTournament,
      backCast,
      tapsMap,
    } = scene;
    // Neither notices nor guided tooltips belong into a picture.
    uiStore.dismissGrowl('create_account');
    uiStore.dismissGrowl('water_clarity_recent_satellite_tip');
    Object.assign(stores.toolTipStore, { skipAllTooltipsForApp: true, activeTooltipId: null });
    uiStore.closeMapInfoPanel();
    uiStore.closeMapSubPanel();
    uiStore.closePanel();
    if (uiStore.isBackCastActive) await uiStore.deactivateBackCast();
    uiStore.followClock();
    uiStore.selectedLakeFeature = null;
    uiStore.chosenOptions = {};

    for (const lakeToShow of [...pastLakeIds, lakeId]) {
      const lake = uiStore.lakes?.find(({ id }) => id === lakeToShow);
      if (lake) uiStore.setSelectedLake(lake, false);
    }
    uiStore.setSpeciesIfSupported(species);
    const { bestAreasOptions } = uiStore;
    uiStore.bestAreasOptions = { ...bestAreasOptions, layer: { Banks: true, Waves: true, Calm: true, Eddies: false } };
    stores.settingsStore.selectedBasemap = basemap;
    stores.tournamentAuditStore.setTournamentModeEnabled(isTournament === true);
    if (layer) mapStore.selectedMapLayer = layer;
    if (backCast) await uiStore.activateBackCast(uiStore.timelineReferenceNow.minus({ days: backCast }));

    if (settings) stores.navigationStore.navigateToSettingsScreen(settings as SettingsScreen);
    else uiStore.tabNavigation?.navigate(tab);
    // A tab that comes to the front closes what lies over it, and frames what it finds interesting.
    await new Promise((resolve) => setTimeout(resolve, 800));
    if (layer) uiStore.resetMapView();
    // Streams are thin: the map itself finds one better.
    if (tapsMap && layer === 'Streamflow') uiStore.shouldAutoSelectStreamflowSegment = true;
    if (panel) uiStore.openPanel(panel);
    if (subPanel) uiStore.activeMapSubPanel = subPanel;
  }, scene);
