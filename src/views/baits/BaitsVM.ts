import { makeAutoObservable, reaction } from 'mobx';
import { DAY } from '@/helpers/time';
import { UniversalPatternType, type Strategy } from '@/patterns/strategy';
import { WaterClarity } from '@/patterns/vocabulary';
import { AppMetricTypeCode } from '@/services/metrics';
import { MapType } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';
import { Panels } from '@/stores/panels';
import { Route, StrategyLoadingState } from '@/stores/ui/vocabulary';
import { dateText, DayAndPeriodVM, dayName } from '@/views/shared/DayAndPeriodVM';
import { skyOf } from './reference/imageForWeatherCondition';
import { seasonText } from './reference/seasonText';

/** The tooltip that explains the way to the conditions. */
const CONDITIONS_TIP = 'baitToolYourConditions';
/** Who hasn't looked at the conditions for so long is reminded. */
const REMINDER_AGE = 14 * DAY;

/** Before the page explains itself, in milliseconds. */
const SETTLING_TIME = 500;

/** The ranked baits of the selected day and period, for water of one clarity at a time. */
export class BaitsVM {
  readonly dayAndPeriod: DayAndPeriodVM;

  constructor(readonly stores: RootStore) {
    this.dayAndPeriod = new DayAndPeriodVM(stores.uiStore);
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  private get ui() {
    return this.stores.uiStore;
  }

  // The list

  /** Of water of every clarity, the most effective first. */
  get strategies(): Strategy[] | null {
    const { strategies } = this.ui;
    return strategies && [...strategies].sort((first, second) => second.bait.effectiveness - first.bait.effectiveness);
  }
  get selectedWaterClarity(): WaterClarity {
    return this.ui.selectedWaterClarityForBaitTab ?? WaterClarity.Dirty;
  }
  get filteredStrategies(): Strategy[] | null {
    return this.strategies?.filter(({ waterClarity }) => waterClarity === this.selectedWaterClarity) ?? null;
  }
  get loadingState(): StrategyLoadingState {
    if (!this.ui.strategies) return StrategyLoadingState.Loading;
    return this.ui.strategies.length ? StrategyLoadingState.Found : StrategyLoadingState.Empty;
  }
  /** The forecast doesn't reach the selected period. */
  get isBeyondForecast(): boolean {
    return this.ui.selectedLake !== null && this.ui.weatherForDays !== null && this.ui.selectedSituation === null;
  }

  onPressWaterClarity(clarity: WaterClarity) {
    this.ui.selectedWaterClarityForBaitTab = clarity;
  }

  onPressBait(strategy: Strategy) {
    this.ui.addAppMetric(AppMetricTypeCode.StrategyOpened, {
      bait: strategy.bait.style,
      waterClarity: strategy.waterClarity,
      season: this.ui.patternOptions.season,
      species: strategy.species,
      style: strategy.fishingStyle,
    });
    this.ui.selectPatternFromStrategy(strategy);
    // Tablets show it beside the list.
    if (!this.stores.deviceStore.hasPanes) this.ui.openPanel(Panels.PATTERN_BOTTOM_SHEET);
  }

  // What the list is for

  private get day() {
    return this.ui.selectedDayWeather;
  }
  get dayHeaderText(): string | null {
    return this.day && dayName(this.day.dayIndex, this.day.date, this.ui.isBackCastActive);
  }
  get dateHeaderText(): string | null {
    return this.day && dateText(this.day.date);
  }
  get weatherHeader() {
    return skyOf(this.ui.weatherForHeader, this.ui.uiTheme);
  }
  get subjectText(): string {
    const { season, species } = this.ui.patternOptions;
    const time = this.dayHeaderText ? [`${this.dayHeaderText}, ${this.ui.selectedTimeOfDay}`] : [];
    return [species, seasonText(season), ...time].join(' · ');
  }

  // The angler's conditions

  get showPatternOptionsNotificationDot(): boolean {
    const { didInteractWithBaitConditions, lastInteractionWithBaitConditions } = this.stores.settingsStore;
    const age = this.ui.nowTime.toMillis() - lastInteractionWithBaitConditions;
    return didInteractWithBaitConditions && age > REMINDER_AGE;
  }
  onPressConditions() {
    const { settingsStore, toolTipStore } = this.stores;
    this.ui.openPanel(Panels.PATTERN_OPTIONS);
    settingsStore.didInteractWithBaitConditions = true;
    settingsStore.lastInteractionWithBaitConditions = this.ui.nowTime.toMillis();
    if (!toolTipStore.isTooltipVisible(CONDITIONS_TIP)) return;
    toolTipStore.setTooltipInteracted(CONDITIONS_TIP, true);
    toolTipStore.hideTooltip(CONDITIONS_TIP);
  }

  // Elsewhere

  get isListExplained(): boolean {
    return this.stores.toolTipStore.isTooltipVisible('baitToolList');
  }
  get isExplained(): boolean {
    return this.isListExplained || this.stores.toolTipStore.isTooltipVisible(CONDITIONS_TIP);
  }
  openMapInfo() {
    this.ui.openMapInfoPanel(MapType.TopBaits);
    this.ui.addAppMetric(AppMetricTypeCode.MapHelpOpened, { mapLayer: MapType.TopBaits, triggerSource: 'Home' });
  }
  get isRefreshing(): boolean {
    return this.ui.isRefreshingCurrentConditions && this.ui.activeTab === Route.Baits;
  }
  onRefresh() {
    void this.ui.refreshConditions();
  }
  onPressWeatherIcon() {
    this.ui.openPanel(Panels.WEATHER_MODAL);
  }
  openTournamentMode() {
    this.stores.navigationStore.navigateToSettingsScreen('TournamentMode');
  }

  /** Starts the reactions; returns what ends them. */
  activate() {
    const stops = [
      reaction(() => [this.ui.strategies, this.ui.selectedWaterClarityForBaitTab], this.chooseClarity, {
        fireImmediately: true,
      }),
      // Another lake has other conditions.
      reaction(
        () => this.ui.selectedLake,
        () => (this.stores.settingsStore.lastInteractionWithBaitConditions = 0),
      ),
      reaction(() => this.ui.strategies, this.renewDetail),
      reaction(() => this.canBeExplained, this.explain, { fireImmediately: true, delay: SETTLING_TIME }),
    ];
    return () => stops.forEach((stop) => stop());
  }

  /** The tooltips need something to point at, in sight. */
  private get canBeExplained(): boolean {
    const { toolTipStore, tournamentAuditStore } = this.stores;
    const isInSight = this.ui.activeTab === Route.Baits && !this.ui.isTabCovered;
    const hasBaits = Boolean(this.filteredStrategies?.length) && !tournamentAuditStore.isTournamentModeEnabled;
    return isInSight && hasBaits && toolTipStore.isLoaded;
  }
  private explain(canBeExplained: boolean) {
    if (canBeExplained) this.stores.toolTipStore.tryAutoInvokeBaitTool();
  }

  /** Until the user picks a clarity it is the one with the most baits. */
  private chooseClarity() {
    const { selectedWaterClarityForBaitTab: chosen, strategies } = this.ui;
    if (!strategies || chosen) return;
    const countOf = (clarity: WaterClarity) => strategies.filter(({ waterClarity }) => waterClarity === clarity).length;
    const most = Object.values(WaterClarity).reduce((best, each) => (countOf(each) > countOf(best) ? each : best));
    this.ui.selectedWaterClarityForBaitTab = most;
  }
  /** What stands beside the list on tablets is the chosen bait as the new list has it. */
  private renewDetail(strategies: Strategy[] | null) {
    const { selectedPattern: shown } = this.ui;
    if (!strategies || shown?.type !== UniversalPatternType.Strategy || !this.stores.deviceStore.hasPanes) return;
    const renewed = strategies.find(
      ({ bait, waterClarity }) => bait.style === shown.bait.style && waterClarity === shown.waterClarity,
    );
    if (renewed) {
      this.ui.selectPatternFromStrategy(renewed);
      this.ui.selectedPattern = { ...this.ui.selectedPattern!, isRenewed: true };
    } else this.ui.selectedPattern = null;
  }
}
