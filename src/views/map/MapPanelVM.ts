import { computed, makeAutoObservable, reaction, runInAction } from 'mobx';
import type { ImageSourcePropType } from 'react-native';
import { windTexts } from '@/lakes/wind';
import type { Position } from '@/platform/geolocation';
import { Haptics } from '@/platform/haptics';
import { locationService } from '@/services/LocationService';
import { AppMetricTypeCode } from '@/services/metrics';
import { hasLayer, mapLayers, MapType } from '@/stores/mapLayers';
import { Basemap, MapActionType, MapTool, type WaveImpactsLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { MapSubPanel, Panels } from '@/stores/panels';
import { LakeFeatureType } from '@/stores/ui/vocabulary';
import { ImageAssets } from '@/theme/images';
import type { UITheme } from '@/theme/UITheme';
import { imageForWeatherCondition } from '@/views/baits/reference/imageForWeatherCondition';
import { seasonText } from '@/views/baits/reference/seasonText';
import { dateText, dayName } from '@/views/shared/DayAndPeriodVM';
import { FLAT_PITCH } from './mapFraming';

const TILTED_PITCH = 60;
const CALM_WIND = 1.5;
/** So soon after the map went to the user, another press means that they don't want to be shown. In milliseconds. */
const SECOND_PRESS = 1000;

/** How far the controls reach into the map: the buttons at each side, and the header's. */
const SIDE = 55;
const HEADER_SIDE = 170;
/** Below it, the shade behind the header hardly dims the lake. */
const SHADE = 40;
/** Room around the lake. */
const GAP = 10;
/** As a share of the window's height. */
const MOST_COVERED = 0.6;

interface QuickButton {
  label: string;
  icon: ImageSourcePropType | undefined;
  onPress(): void;
}

/** What the controls over the Map tab's map show and do. */
export class MapPanelVM {
  selectedWaterClarityTool: MapTool = MapTool.Overview;
  readonly mapToolOptions = [MapTool.Overview, MapTool.Filter];

  private hasRecentlyJumpedToLocation = false;
  private jumpToLocationTimer: ReturnType<typeof setTimeout> | undefined;
  /** Usage records tell of the first move of each slider only. */
  private readonly movedSliders = new Set<AppMetricTypeCode>();

  constructor(readonly stores: RootStore) {
    // What a moving timeline seldom changes is seldom drawn.
    const seldom = { weatherHeader: computed.struct, windEffectsText: computed.struct };
    makeAutoObservable(this, seldom, { autoBind: true, deep: false });
  }

  private get ui() {
    return this.stores.uiStore;
  }
  private get layer() {
    return this.stores.mapStore.selectedMapLayer;
  }

  /** Starts the reactions; returns what stops them. */
  activate() {
    this.leaveMissingLayer();
    const stops = [
      reaction(() => this.ui.selectedLakeMaps, this.leaveMissingLayer),
      reaction(() => this.explainedClarityTool, this.takeExplainedClarityTool, { fireImmediately: true }),
    ];
    this.ui.addAppMetric(AppMetricTypeCode.MapOpened, { mapType: this.layer });
    return () => {
      for (const stop of stops) stop();
      clearTimeout(this.jumpToLocationTimer);
    };
  }

  /** Another lake may lack what the layer shows. */
  private leaveMissingLayer() {
    if (hasLayer(this.ui.selectedLakeMaps, this.layer) === false) {
      this.stores.mapStore.selectedMapLayer = MapType.WindEffects;
    }
  }

  /** The tool that the tooltips are about to explain. */
  private get explainedClarityTool(): MapTool | null {
    const { shouldSwitchToWaterClarityFilter, shouldSwitchToWaterClarityOverview } = this.stores.toolTipStore;
    if (this.layer !== MapType.WaterClarity) return null;
    if (shouldSwitchToWaterClarityFilter) return MapTool.Filter;
    return shouldSwitchToWaterClarityOverview ? MapTool.Overview : null;
  }
  private takeExplainedClarityTool(tool: MapTool | null) {
    if (!tool) return;
    this.onChangeWaterClarityTool(this.mapToolOptions.indexOf(tool));
    this.stores.toolTipStore.clearShouldSwitchToWaterClarityFilter();
    this.stores.toolTipStore.clearShouldSwitchToWaterClarityOverview();
  }

  // What the controls cover

  private readonly covered = { notices: 0, header: 0, message: 0, bars: 0 };

  /** Tells how high a part of the controls is, so that the lake lies in the middle of what they leave free. */
  cover(heights: Partial<MapPanelVM['covered']>) {
    const { notices, header, message, bars } = Object.assign(this.covered, heights);
    const { window, isLow, isTablet, mapSheetWidth } = this.stores.deviceStore;
    let [left, right, top, bottom] = [SIDE, SIDE, notices + header, message + bars];
    if (isLow) {
      // All bars stand at the left.
      [left, right, top, bottom] = [mapSheetWidth + SIDE, HEADER_SIDE, notices, 0];
    } else if (isTablet && window.width > window.height) {
      // The lake has room between what stands at the sides.
      [left, right, top] = [HEADER_SIDE, HEADER_SIDE, notices + SHADE];
    }
    // Together they may leave it none.
    const scale = Math.min(1, (MOST_COVERED * window.height) / (top + bottom));
    this.stores.mapStore.noticesHeight = notices;
    this.stores.mapStore.setPanelPadding({
      paddingLeft: left,
      paddingRight: right,
      paddingTop: Math.round(top * scale) + GAP,
      paddingBottom: Math.round(bottom * scale) + GAP,
    });
  }

  // What shows

  get isOverImagery() {
    return this.ui.isMapOverImagery;
  }
  /** Pictures alone show no layer, and nothing that belongs to one. */
  get shownLayer(): MapType | null {
    return this.ui.selectedBasemap === Basemap.SatelliteOnly ? null : this.layer;
  }
  /** The layer whose tools show. A banner says when the lake has no map of its clarity. */
  get steeredLayer(): MapType | null {
    const { shownLayer: layer } = this;
    return layer === MapType.WaterClarity && !hasLayer(this.ui.selectedLakeMaps, layer) ? null : layer;
  }
  /** Sheets need the room, but on tablets the choice of layers lies beside the map. */
  get showOverlay() {
    const { activeMapSubPanel: sheet } = this.ui;
    if (this.selectedNHDPolygon) return false;
    const { isLow, isTablet } = this.stores.deviceStore;
    return sheet === null || (isTablet && !isLow && sheet === MapSubPanel.LayerOptions);
  }
  /** Behind the header. */
  get gradientColors(): [string, string] {
    const { colors } = this.ui;
    return this.isOverImagery ? ['rgba(0,0,0,0.4)', 'rgba(0,0,0,0)'] : [colors.land, colors.landAlphaZero];
  }

  get bannerText(): string | null {
    const { layer, ui } = this;
    if (ui.hasNoConditions && ui.haveConditionsFailed) return "Conditions didn't load. Check your signal.";
    const hasMap = hasLayer(ui.selectedLakeMaps, layer);
    if (layer === MapType.WaterClarity && hasMap === false) {
      return 'This lake does not have a water clarity map. Select another layer or another lake.';
    }
    if (!mapLayers[layer].isAdvice || hasMap === null) return null;
    if (!hasMap) {
      const map = layer === MapType.BestAreas ? 'best areas' : 'a Proven Patterns';
      return `This lake does not have ${map} map. Select the Baits tab to find strategies for this lake.`;
    }
    const failure = ui.adviceFailure('tournamentPatterns');
    if (failure) return failure;
    // Until the patterns have come nobody knows.
    if (!ui.patternsOnMap && !ui.hasNoConditions) return null;
    const isEmpty = layer === MapType.BestAreas ? ui.bestAreaResults === null : ui.patternsOnMap?.length === 0;
    if (!isEmpty) return null;
    const filter = ui.selectedBait ? ` The bait filter lets only ${ui.selectedBait} through.` : '';
    return `No pattern results. Try changing Pattern Options or selecting a different time.${filter}`;
  }

  // The day, its sky and its wind

  /** The day that the map shows. Advice is for today and later. */
  private get shownDay() {
    return mapLayers[this.layer].isTimed ? this.ui.timelineDay : this.ui.selectedDayWeather;
  }
  get dayHeaderText(): string | null {
    const { shownDay: day } = this;
    const isWeekday = this.ui.isNoNavModeEnabled || this.ui.isBackCastActive;
    return day && dayName(day.dayIndex, day.date, isWeekday);
  }
  get dateHeaderText(): string | null {
    return this.shownDay && dateText(this.shownDay.date);
  }
  get weatherHeader() {
    const { mapTheme, uiTheme, timelineWeather, weatherForHeader } = this.ui;
    const weather = (mapLayers[this.layer].isTimed && timelineWeather) || weatherForHeader;
    if (!weather) return null;
    const inTheme = (theme: UITheme) => imageForWeatherCondition(weather.skyCondition, theme, weather.isNight);
    const image = inTheme(mapTheme);
    // A button brings its own ground.
    return image ? { image, buttonImage: inTheme(uiTheme), name: weather.skyCondition } : null;
  }
  /** Of the wind from which the map is drawn. */
  get windEffectsText() {
    return windTexts(this.ui.ownWind ?? this.ui.windEffects, CALM_WIND);
  }

  // What the buttons open

  get visibleButtons(): QuickButton[] {
    const { hasGenerationSchedules, mostRecentLakeDischarge, mostRecentLakeLevel, selectedLake } = this.ui;
    const buttons: (QuickButton & { isShown: boolean })[] = [
      {
        isShown: this.weatherHeader !== null,
        label: 'Weather',
        icon: this.weatherHeader?.buttonImage,
        onPress: this.openWeatherPanel,
      },
      {
        isShown: hasGenerationSchedules,
        label: 'Generation releases',
        icon: ImageAssets.weatherIconGenerator,
        onPress: this.openGenerationReleases,
      },
      {
        isShown: mostRecentLakeLevel !== null && Boolean(selectedLake?.fullPool),
        label: 'Lake level',
        icon: ImageAssets.weatherIconLakeLevel,
        onPress: this.openLakeLevelChart,
      },
      {
        isShown: mostRecentLakeDischarge !== null,
        label: 'Outflow history',
        icon: ImageAssets.outflow,
        onPress: this.openOutflowChart,
      },
    ];
    return buttons.filter(({ isShown }) => isShown);
  }

  private openQuickly(panel: Panels) {
    this.ui.openPanel(panel);
    this.stores.toolTipStore.hideTooltip('quickAccessButtons');
  }
  openWeatherPanel() {
    this.openQuickly(Panels.WEATHER_MODAL);
  }
  openGenerationReleases() {
    this.openQuickly(Panels.GENERATION_RELEASES);
    this.ui.addAppMetric(AppMetricTypeCode.GenerationReleasesLayerSelected, { triggerSource: 'Map' });
    this.ui.setFirstUseDate();
  }
  openLakeLevelChart() {
    this.openQuickly(Panels.LAKE_LEVEL_CHART);
    this.ui.addAppMetric(AppMetricTypeCode.LakeLevelChartOpened);
    this.ui.setFirstUseDate();
  }
  openOutflowChart() {
    this.openQuickly(Panels.CURRENT_FLOW_CHART);
    this.ui.addAppMetric(AppMetricTypeCode.CurrentFlowChartOpened);
    this.ui.setFirstUseDate();
  }

  openLayerOptions() {
    this.ui.activeMapSubPanel = MapSubPanel.LayerOptions;
    this.stores.toolTipStore.hideTooltip('mapLayers');
  }
  openPatternOptions() {
    this.ui.activeMapSubPanel = MapSubPanel.PatternOptions;
    this.stores.toolTipStore.hideTooltip('patternOptions');
  }
  openBaitFilter() {
    this.ui.activeMapSubPanel = MapSubPanel.BaitFilter;
  }
  openBestAreasOptions() {
    this.ui.activeMapSubPanel = MapSubPanel.BestAreasOptions;
  }
  openMapInfo() {
    this.ui.openMapInfoPanel(this.layer);
    this.ui.addAppMetric(AppMetricTypeCode.MapHelpOpened, { mapLayer: this.layer, triggerSource: 'Map' });
  }
  openAttributionPanel() {
    this.ui.openPanel(Panels.MAP_ATTRIBUTION);
    this.ui.addAppMetric(AppMetricTypeCode.MapAttributionOpened);
  }
  onPressBestAreaDetails() {
    const { bestAreaResults: area } = this.ui;
    if (!area) return;
    const { major, minor, patternCount } = area;
    this.ui.selectedLakeFeature = {
      type: LakeFeatureType.SectionOfLake,
      majorSectionOfLake: major,
      minorSectionOfLake: minor,
    };
    this.ui.activeMapSubPanel = MapSubPanel.PatternList;
    this.ui.selectedPattern = null;
    this.ui.addAppMetric(AppMetricTypeCode.BestAreaSelected, {
      minorSection: minor,
      majorSection: major,
      patternCount,
      triggerSource: 'MapButton',
    });
  }

  /** As "Pre Spawn", without the dash. */
  get seasonText() {
    return seasonText(this.ui.patternOptions.season)?.replace('-', ' ') ?? '';
  }

  // The camera

  toggle3D() {
    const { mapStore } = this.stores;
    mapStore.mapAction = { type: MapActionType.Tilt, pitch: mapStore.isCamera3D ? FLAT_PITCH : TILTED_PITCH };
    this.ui.addAppMetric(AppMetricTypeCode.MapCameraButtonPressed, { button: '3d' });
  }

  get locationButtonImage() {
    return locationService.currentLocation ? ImageAssets.location : ImageAssets.locationDisabled;
  }
  /** Shows the user on the map, then leads back to them; pressed twice in a row it stops showing them. */
  toggleLocation() {
    const { currentLocation, locationSubscription } = locationService;
    if (!locationSubscription || !currentLocation) {
      void locationService.watchLocation((location, previous) => {
        if (!previous) this.jumpToCurrentLocation(location);
      });
    } else if (this.hasRecentlyJumpedToLocation) {
      locationService.clearWatch();
    } else {
      this.jumpToCurrentLocation(currentLocation);
    }
    this.ui.addAppMetric(AppMetricTypeCode.MapCameraButtonPressed, { button: 'location' });
  }
  jumpToCurrentLocation([longitude, latitude]: Position) {
    this.stores.mapStore.mapAction = { type: MapActionType.MoveToLocation, location: [longitude, latitude] };
    clearTimeout(this.jumpToLocationTimer);
    this.hasRecentlyJumpedToLocation = true;
    this.jumpToLocationTimer = setTimeout(
      () => runInAction(() => (this.hasRecentlyJumpedToLocation = false)),
      SECOND_PRESS,
    );
  }

  // Water that isn't mapped yet

  get selectedNHDPolygon() {
    return this.ui.onboardMapQueryResult?.nhdPolygon ?? null;
  }
  get selectedPlace() {
    return this.ui.onboardMapQueryResult?.placeResult ?? null;
  }
  get nhdLakePlaceIsLoading() {
    return this.selectedNHDPolygon !== null && this.selectedPlace === null;
  }
  onPressAddLake() {
    this.ui.openPanel(Panels.ADD_LAKE_WIZARD);
    this.ui.addLakeWizardCloseCallback = this.onPressCloseLakeNamePopup;
  }
  onPressCloseLakeNamePopup() {
    this.ui.onboardMapQueryResult = null;
  }

  // Notices

  onRefresh() {
    void this.ui.refreshConditions();
  }
  switchToRecentSatelliteFromGrowl() {
    this.ui.leaveBareImagery();
    this.stores.mapStore.selectedMapLayer = MapType.RecentSatellite;
    this.ui.addAppMetric(AppMetricTypeCode.RecentSatelliteLayerSelected, { triggerSource: 'Growl' });
    this.ui.setFirstUseDate();
  }

  // Modes

  toggleAnglerVisibility() {
    const { settingsStore } = this.stores;
    settingsStore.showAnglerLocations = !settingsStore.showAnglerLocations;
  }
  /** The two can differ: the developer screen sets each on its own. */
  togglePresentation() {
    this.ui.toggleNoNavModeEnabled();
    this.ui.toggleFancyTitleModeEnabled();
  }

  // Tools of the layers

  get selectedWaterClarityToolIndex() {
    return this.mapToolOptions.indexOf(this.selectedWaterClarityTool);
  }
  onChangeWaterClarityTool(index: number) {
    const tool = this.mapToolOptions[index];
    if (!tool || tool === this.selectedWaterClarityTool) return;
    this.selectedWaterClarityTool = tool;
    this.ui.addAppMetric(AppMetricTypeCode.WaterClarityMapToolSelected, { tool });
    if (tool === MapTool.Filter) this.stores.toolTipStore.hideTooltip('waterClarityFilterButton');
  }
  setWaterClarityFilterValue(value: number) {
    this.ui.waterClarityFilterValue = value;
    this.recordFirstMove(AppMetricTypeCode.WaterClarityMapToolFilterSliderChanged);
  }
  setFlowFilterValue(value: number) {
    this.ui.flowFilterValue = value;
    this.recordFirstMove(AppMetricTypeCode.WaterInflowPointsToolFilterSliderChanged);
  }
  private recordFirstMove(slider: AppMetricTypeCode) {
    if (this.movedSliders.has(slider)) return;
    this.movedSliders.add(slider);
    this.ui.addAppMetric(slider);
  }

  toggleWindLayers(layers: WaveImpactsLayer[]) {
    Haptics.triggerMedium();
    const options = this.ui.bestAreasOptions;
    const flipped = layers.map((layer) => [layer, !options.layer[layer]]);
    this.ui.bestAreasOptions = { ...options, layer: { ...options.layer, ...Object.fromEntries(flipped) } };
  }
}
