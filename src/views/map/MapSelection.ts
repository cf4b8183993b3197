/*
 * Finds out what a press on the map means and puts the outcome into uiStore. A press asks the map
 * for the features under the finger; a lake label or water may select a lake, and otherwise the
 * active layer's selector opens its panel or the selection is cleared. Guided tours reach the same
 * open methods by another way: activate watches their flags in uiStore, and a due flag starts
 * timed looks, which onIdle repeats as the map draws. The function that activate returns must be
 * called to end its reactions and timers.
 */
import { reaction, runInAction } from 'mobx';
import { boxOf, type Lake } from '@/lakes/Lake';
import { isInSection } from '@/patterns/bestArea';
import type { Feature, LngLat } from '@/platform/mapView/types';
import { AppMetricTypeCode } from '@/services/metrics';
import { MapType } from '@/stores/mapLayers';
import { MapLayer } from '@/stores/mapVocabulary';
import type { TooltipId } from '@/stores/tooltipFeatures';
import type { SelectedFlowline, SelectedTideForecast } from '@/stores/ui/records';
import type { UIStore } from '@/stores/ui/UIStore';
import { MapSubPanel } from '@/stores/panels';
import { SelectedLakeSource } from '@/stores/ui/vocabulary';
import { Haptics } from '@/platform/haptics';
import { getLakeScreenMetrics, isLakeInFocus, measureScreen, type MapScreenMetrics } from './lakeScreenMetrics';
import {
  around,
  findLiveliestReach,
  readFlowline,
  readSection,
  readTide,
  type Properties,
  type SectionFeature,
} from './mapFeatures';
import type { MapViewModel } from './MapViewModel';

/** How far a finger may miss, in points. */
const touchReach = 4;
/** How far around the middle of the map a guided tour looks for something to select. */
const tourReach = 100;
/** A guided tour gives the map so long to draw what it opened, in milliseconds. */
const tourDelay = 500;
/** With a weak signal the features come late, but the tour doesn't wait for ever. */
const tourPatience = 4000;

/**
 * The line layer is only for the tour's search; a press goes by the outline and the arrow.
 */
const flowLayers = [MapLayer.FlowForecastOutline, MapLayer.FlowForecastLine, MapLayer.FlowForecastArrow];
const tideLayers = [MapLayer.TideFill, MapLayer.TideDots];
const touchableLayers = [
  'sectionOfLakeSymbol',
  'sectionOfLakeFill',
  'bestAreaFill',
  MapLayer.LakeLabel,
  MapLayer.UserLakeLabel,
  // Of the base map, if it has one.
  'lake_fill',
  MapLayer.NHDWaterbodyFill,
  MapLayer.NHDAreaFill,
  MapLayer.FlowForecastOutline,
  MapLayer.FlowForecastArrow,
  ...tideLayers,
];

/**
 * Resets the kinds of selection together, so none is left beside the next one. Call it before
 * setting a new selection, since it also nulls the panel.
 */
const clearMapSelection = (uiStore: UIStore) =>
  runInAction(() => {
    uiStore.selectedLakeFeature = null;
    uiStore.activeMapSubPanel = null;
    uiStore.selectedPattern = null;
    uiStore.onboardMapQueryResult = null;
    uiStore.selectedFlowline = null;
    uiStore.selectedTideForecast = null;
  });

const middleOf = (box: Lake['bounds']): LngLat | null =>
  box && [(box.min.longitude + box.max.longitude) / 2, (box.min.latitude + box.max.latitude) / 2];

/** Turns taps on a map into selections, and selects by itself when a guided tour asks for it. */
export class MapSelection {
  /** What a guided tour looks for until it is found. */
  private readonly looks = new Set<() => void>();

  constructor(readonly view: MapViewModel) {}

  /** The map has drawn what it was waiting for. */
  onIdle() {
    // A look only queues its work on a promise, so the set doesn't change during this loop.
    for (const look of this.looks) look();
  }

  activate() {
    const { view } = this;
    const { uiStore, mapStore, toolTipStore } = view.stores;
    const shows = (layer: MapType) => mapStore.selectedMapLayer === layer;
    // What the user has opened meanwhile stays in front.
    const showsOnly = (layer: MapType) => shows(layer) && !uiStore.isTabCovered;
    // Streamflow passes false because it searches the whole window, so a moving camera needn't
    // restart its wait. The other two search around the middle, which the camera decides.
    const stops = [
      this.search(
        () => uiStore.shouldAutoSelectStreamflowSegment && showsOnly(MapType.Streamflow),
        (isLastLook) => this.autoSelectStreamflow(isLastLook),
        false,
      ),
      this.search(
        () => uiStore.shouldAutoSelectTidePoint && showsOnly(MapType.Tides),
        (isLastLook) => this.autoSelectTide(isLastLook),
      ),
      this.search(
        () => uiStore.shouldAutoSelectBestArea && shows(MapType.BestAreas),
        () => this.autoSelectBestArea(),
      ),
      // However a tour has come to go on without its chart: that would open over the next step.
      reaction(
        () => toolTipStore.activeTooltipId,
        (_, last) => {
          // `last` is the step just left. Clearing the flag stops the search, and a query still
          // running finds the flag gone when it returns.
          if (last === 'streamflowGraph') uiStore.shouldAutoSelectStreamflowSegment = false;
          if (last === 'tidesGraph') uiStore.shouldAutoSelectTidePoint = false;
        },
      ),
      // Not on the lake itself: fresh conditions may bring a new record of it.
      reaction(
        () => uiStore.selectedLake?.id,
        () => uiStore.closeMapSubPanel(MapSubPanel.PatternList),
      ),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }

  /** Selects what a guided tour wants to show as soon as the map has drawn it. Returns the way to stop. */
  private search(isDue: () => boolean, select: (isLastLook: boolean) => Promise<void>, waitsForCamera = true) {
    const { view } = this;
    let timers: ReturnType<typeof setTimeout>[] = [];
    // One after the other: what the first has found is looked for no longer.
    let lastLook = Promise.resolve();
    // isDue is asked when the look's turn comes, not when it is queued, so a second look after a
    // hit does nothing. `select` has to handle its own errors: a rejected promise would make the
    // later looks skip.
    const look = (isLast = false) => {
      lastLook = lastLook.then(() => (isDue() ? select(isLast) : undefined));
    };
    const begin = () => {
      this.looks.add(look);
      look();
    };
    // A look already queued still runs, but does nothing once isDue is false.
    const end = () => {
      timers.forEach(clearTimeout);
      this.looks.delete(look);
    };
    // The array is new at each evaluation, so MobX sees a change whenever something read here
    // changes. With waitsForCamera, a camera that keeps moving thus starts both timers again, and
    // the first look comes 500 ms after it rests.
    const stop = reaction(
      () => [isDue() && view.isActive && view.isMapReady, waitsForCamera && view.cameraCenter] as const,
      ([isWanted]) => {
        end();
        // With the map ready at 0, the looks begin at 500 and repeat on idle; the one at 4000 is
        // told that it is the last and may give up.
        if (isWanted) timers = [setTimeout(begin, tourDelay), setTimeout(() => look(true), tourPatience)];
      },
      { fireImmediately: true },
    );
    return () => {
      stop();
      end();
    };
  }

  async onPress(at: LngLat) {
    const { map, isMapReady, tooltipRunBlocksMap } = this.view;
    if (!map || !isMapReady || tooltipRunBlocksMap) return;
    try {
      const point = await map.toPoint(at);
      // The screen is measured before anything is selected, so that frame judges the view the user
      // pressed on.
      const [hits, screen] = await Promise.all([
        map.findFeatures(touchableLayers, around(point, touchReach)),
        measureScreen(map, this.view.stores.deviceStore.window),
      ]);
      // Set only during the synchronous select and cleared in the finally block, even if that
      // throws.
      this.view.touched = at;
      runInAction(() => this.select(at, hits, screen));
    } catch (error) {
      console.error('[MapView] A tap failed', error);
    } finally {
      this.view.touched = null;
    }
  }

  onLongPress(at: LngLat) {
    const { isMapReady, stores } = this.view;
    if (!isMapReady) return;
    runInAction(() => {
      // Kept even when angler locations are off; the current selection is then left alone.
      stores.uiStore.longPressLocation = at;
      if (!stores.settingsStore.isAnglerLocationsEnabled) return;
      Haptics.triggerMedium();
      // The list may take the place of a chart.
      clearMapSelection(stores.uiStore);
      stores.uiStore.activeMapSubPanel = MapSubPanel.AnglersList;
    });
  }

  /** `hits` are what lies under the finger, the topmost first. */
  private select(at: LngLat, hits: Feature[], screen: MapScreenMetrics) {
    const { uiStore } = this.view.stores;
    if (hits.length === 0) {
      clearMapSelection(uiStore);
      return;
    }
    if (!hits[0]!.properties) return;
    const found = hits.flatMap(({ properties }) => properties ?? []);
    const isWater = (properties: Properties) => properties.permanent_identifier !== undefined;
    const ofOverlay = found.find((properties) => properties.lake_id === undefined && !isWater(properties));
    const label = found.find(({ lake_id }) => lake_id !== undefined);
    const hasFlowOrTide = found.some(({ f000 }) => f000 !== undefined);

    const labelled = (!ofOverlay || hasFlowOrTide) && uiStore.combinedLakes.find(({ id }) => id === label?.lake_id);
    if (labelled) {
      this.selectLake(labelled);
      this.frame(labelled, screen);
      return;
    }
    const lake = ofOverlay ? null : this.findLakeByWater(found.filter(isWater), at);
    if (lake) {
      this.selectLake(lake);
      return;
    }
    const drawn = hits.filter(({ properties }) => properties && !isWater(properties));
    const topmost = drawn[0]?.properties;
    // Only water without a known lake is left; the selection stays as it was.
    if (!topmost) return;
    const { mapType } = this.view.inputs;
    // The selection is cleared when there is no map type, no selector for it, or the selector
    // answers false.
    if (!(mapType && this.selectors[mapType]?.(topmost, drawn, at))) clearMapSelection(uiStore);
  }

  private findLakeByWater(waters: Properties[], at: LngLat) {
    const { uiStore, userLakeStore } = this.view.stores;
    const polygonIds: string[] = waters.map(({ permanent_identifier }) => permanent_identifier);
    // The catalogue is asked only about the topmost polygon, with the place to choose between
    // lakes that share it. A user's lake may match by any of the polygons hit.
    const lakeId = polygonIds[0] ? uiStore.getClosestLakeIdWithPolygonId(polygonIds[0], at) : null;
    return (
      uiStore.lakes?.find(({ id }) => id === lakeId) ??
      userLakeStore.userLakes.find((lake) => lake.polygonIds?.some((id) => polygonIds.includes(id)))
    );
  }

  private selectLake(lake: Lake) {
    const { uiStore } = this.view.stores;
    clearMapSelection(uiStore);
    uiStore.setSelectedLake(lake, false, false, SelectedLakeSource.Map);
    this.view.stayAt(lake);
    Haptics.triggerMedium();
  }

  /** Unless it fills the screen already. */
  private frame({ bounds }: Lake, screen: MapScreenMetrics) {
    const { uiStore, mapStore } = this.view.stores;
    const metrics = bounds && getLakeScreenMetrics(boxOf(bounds), screen);
    const isInFocus = metrics && isLakeInFocus(metrics.screenPercent, metrics.distanceFromCenter);
    // Without bounds isInFocus is not false but empty, so the map isn't moved; a false also proves
    // that bounds exist.
    if (isInFocus === false) mapStore.fitMapToBounds(bounds!);
    uiStore.selectedLakeInFocus = isInFocus;
  }

  /** By layer: selects what lies there, or answers false when there is nothing to select. */
  private readonly selectors: Partial<Record<MapType, (topmost: Properties, hits: Feature[], at: LngLat) => boolean>> =
    {
      [MapType.Patterns]: (topmost) => {
        const { uiStore } = this.view.stores;
        const section = readSection(topmost);
        const { minorSectionOfLake: minor, majorSectionOfLake: major } = section;
        const patterns = uiStore.patternsOnMap?.filter((each) => isInSection(each, major, minor));
        if (!patterns?.length) return false;
        const { species, style, season } = uiStore.patternOptions;
        this.openPatternList(section);
        this.record(AppMetricTypeCode.PatternListOpened, {
          minorSection: minor,
          majorSection: major,
          patternCount: patterns.length,
          species,
          style,
          season,
          triggerSource: 'Map',
        });
        // openPatternList doesn't touch it, so a pattern chosen in another section would stay
        // selected.
        uiStore.selectedPattern = null;
        return true;
      },
      [MapType.BestAreas]: (topmost) => {
        const section = readSection(topmost);
        if (!this.isBestArea(section)) return false;
        this.openBestArea(section, 'Map');
        this.view.stores.uiStore.selectedPattern = null;
        return true;
      },
      [MapType.Tides]: (_, hits, at) => {
        // Takes the hits as a whole, since the levels may lie in a dot below the topmost area.
        const tide = this.hasTides ? readTide(hits, at, this.tidalAreaMap) : null;
        // The pressed place replaces any position that readTide gives.
        if (tide) this.openTideChart({ ...tide, position: at });
        return tide !== null;
      },
      [MapType.Streamflow]: (topmost, _, at) => {
        // Only a missing f000 refuses the reach; a flow of 0 is still selected.
        if (topmost.f000 === undefined) return false;
        this.openFlowline(readFlowline(topmost, this.flowCycle), { coordinate: at });
        return true;
      },
    };

  private get tidalAreaMap() {
    return this.view.stores.mapStore.lakeMaps?.tidalAreaMap ?? null;
  }

  private get flowCycle() {
    return this.view.stores.mapStore.latestFlowForecastMap?.cycle;
  }

  private get hasTides() {
    return this.view.stores.uiStore.selectedLakeMaps?.[MapType.Tides].hasMap === true;
  }

  /**
   * Compares the other way round from the patterns: the section is checked against the one best
   * area, and nothing matches while there is no result.
   */
  private isBestArea(section: SectionFeature) {
    const best = this.view.stores.uiStore.bestAreaResults;
    return best !== null && isInSection(section, best.major, best.minor);
  }

  /**
   * Needs to run in an action, as its callers do, so that the panel doesn't show with the previous
   * section.
   */
  private openPatternList(section: SectionFeature) {
    const { uiStore } = this.view.stores;
    uiStore.selectedLakeFeature = section;
    uiStore.activeMapSubPanel = MapSubPanel.PatternList;
    Haptics.triggerMedium();
  }

  private openBestArea(section: SectionFeature, triggerSource: 'Map' | 'Tooltip') {
    this.openPatternList(section);
    this.record(AppMetricTypeCode.BestAreaSelected, {
      minorSection: section.minorSectionOfLake,
      majorSection: section.majorSectionOfLake,
      patternCount: this.view.stores.uiStore.bestAreaResults?.patternCount,
      triggerSource,
    });
  }

  /**
   * Serves presses and tours alike. Clearing the flag ends the tour's search, also when the user
   * pressed a reach first. A tour passes an empty `where`, so its metric has no coordinate.
   */
  private openFlowline(flowline: SelectedFlowline, where: { coordinate?: LngLat }) {
    const { uiStore, settingsStore } = this.view.stores;
    uiStore.selectedFlowline = flowline;
    uiStore.activeMapSubPanel = MapSubPanel.Flowline;
    uiStore.shouldAutoSelectStreamflowSegment = false;
    settingsStore.didInteractWithStreamflow = true;
    Haptics.triggerMedium();
    this.record(AppMetricTypeCode.StreamflowLineSelected, { comid: flowline.comid, ...where });
  }

  private openTideChart(tide: SelectedTideForecast) {
    const { uiStore, settingsStore } = this.view.stores;
    uiStore.activeMapSubPanel = MapSubPanel.TideChart;
    uiStore.selectedTideForecast = tide;
    uiStore.shouldAutoSelectTidePoint = false;
    settingsStore.didInteractWithTides = true;
    Haptics.triggerMedium();
    const map = this.tidalAreaMap;
    this.record(AppMetricTypeCode.TidePointSelected, {
      coordinate: tide.position,
      tidalAreaKey: uiStore.selectedLake?.tidalAreaKey,
      tidalAreaMapId: map?.id,
      tidalAreaMapCycle: map?.cycle,
      tidalAreaMapPath: map?.tilePath,
    });
  }

  private record(type: AppMetricTypeCode, details: Record<string, unknown>) {
    this.view.stores.uiStore.addAppMetric(type, details);
  }

  // Selections that a guided tour asks for. Each clears its flag in the end, whatever comes of it. The tour doesn't wait
  // for a chart that can't open, and a chart doesn't open once its flag is gone.

  private passOver(chart: TooltipId) {
    const { toolTipStore } = this.view.stores;
    // The chart's step may not be the one showing; then the tour is left as it is.
    if (toolTipStore.activeTooltipId === chart) toolTipStore.hideTooltip(chart);
  }

  async autoSelectStreamflow(isLastLook: boolean) {
    const { uiStore, deviceStore } = this.view.stores;
    const { width: right, height: bottom } = deviceStore.window;
    let reach: SelectedFlowline | null = null;
    try {
      const hits = (await this.view.map?.findFeatures(flowLayers, { left: 0, top: 0, right, bottom })) ?? [];
      reach = findLiveliestReach(hits, this.flowCycle);
    } catch (error) {
      console.error('[MapView] Failed to auto-select streamflow segment:', error);
    }
    runInAction(() => {
      // Time has passed since the query began: the user or the tour may have cleared the flag, and
      // then nothing may open.
      if (!uiStore.shouldAutoSelectStreamflowSegment) return;
      // A reach without a forecast counts as not found. Before the last look the flag stays set,
      // so the next idle tries again.
      if (reach && reach.forecast.length > 0) this.openFlowline(reach, {});
      else if (isLastLook) {
        uiStore.shouldAutoSelectStreamflowSegment = false;
        this.passOver('streamflowGraph');
      }
    });
  }

  async autoSelectTide(isLastLook: boolean) {
    const { uiStore } = this.view.stores;
    let tide: SelectedTideForecast | null = null;
    try {
      const { hits, middle } = await this.findInMiddle(tideLayers);
      tide = middle && this.hasTides ? readTide(hits, middle, this.tidalAreaMap) : null;
    } catch (error) {
      console.error('[MapView] Failed to auto-select tide point:', error);
    }
    runInAction(() => {
      if (!uiStore.shouldAutoSelectTidePoint) return;
      if (tide) this.openTideChart(tide);
      else if (isLastLook) {
        uiStore.shouldAutoSelectTidePoint = false;
        this.passOver('tidesGraph');
      }
    });
  }

  async autoSelectBestArea() {
    const { uiStore } = this.view.stores;
    let section: SectionFeature | undefined;
    try {
      const { hits } = await this.findInMiddle(['bestAreaFill']);
      const sections = hits.flatMap(({ properties }) => (properties ? readSection(properties) : []));
      section = sections.find((found) => this.isBestArea(found));
    } catch (error) {
      console.error('[MapView] Failed to auto-select best area:', error);
    }
    runInAction(() => {
      // Cleared after this one look, found or not, so unlike the charts this search isn't repeated
      // on idle.
      uiStore.shouldAutoSelectBestArea = false;
      if (section) this.openBestArea(section, 'Tooltip');
    });
  }

  private async findInMiddle(layerIds: string[]) {
    const { map, cameraCenter, stores } = this.view;
    const { mapBounds, selectedLake } = stores.uiStore;
    // The camera's centre comes first; while it is unknown, the middle of the map's bounds serves,
    // then that of the selected lake. Without any of them the hits are empty.
    const middle = cameraCenter ?? middleOf(mapBounds) ?? middleOf(selectedLake?.bounds ?? null);
    const hits = map && middle ? await map.findFeatures(layerIds, around(await map.toPoint(middle), tourReach)) : [];
    return { hits, middle };
  }
}
