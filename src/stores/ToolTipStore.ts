import { makeAutoObservable, observable, runInAction } from 'mobx';
import { Alert } from '@/platform/alert';
import { isPhysicalTablet } from '@/platform/device';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { AppMetricTypeCode } from '@/services/metrics';
import { savedFields } from './savedFields';
import {
  FEATURE_DEFINITIONS,
  getCoreSeenFeature,
  getFeatureForTooltip,
  getTooltipIndexInSequence,
  getVisibleCoreCount,
  INITIAL_CORE_SET_SEEN,
  INITIAL_NON_CORE_SEEN,
  isNonCoreTooltip,
  needsWindLayer,
  NON_CORE_TOOLTIP_IDS,
  type FeatureName,
  type NonCoreTooltipId,
  type TooltipContext,
  type TooltipId,
  type TooltipPosition,
} from './tooltipFeatures';
import type { UIStore } from './ui/UIStore';
import { MapSubPanel, Panels } from './panels';
import { Route } from './ui/vocabulary';

/** Panels that are none of a tooltip's business. */
const blockingPanels: ReadonlySet<Panels> = new Set([
  Panels.GET_TO_KNOW_ORVEL,
  Panels.UPDATE,
  Panels.SURVEY,
  Panels.REQUEST_LAKE_INFO,
  Panels.REVIEW,
  Panels.GENERATION_RELEASES,
  Panels.LAKE_BOTTOM_SHEET,
  Panels.PATTERN_BOTTOM_SHEET,
  Panels.ABOUT,
]);
const chartPanels: ReadonlySet<Panels> = new Set([Panels.LAKE_LEVEL_CHART, Panels.CURRENT_FLOW_CHART]);
/** The features whose tooltips lie on a sheet, and the panels that hold it. */
const sheets: Partial<Record<FeatureName, ReadonlySet<Panels>>> = {
  chartModal: chartPanels,
  weatherModal: new Set([Panels.WEATHER_MODAL]),
  generationReleasesModal: new Set([Panels.GENERATION_RELEASES]),
};

/** Whoever skips twice within this time is asked whether to skip them all. */
const SKIPPING_TIME = 60 * 60_000;

interface SequenceOptions {
  /** The map is where it should be. */
  skipResetBounds?: boolean;
  /** On the sheet instead of the tab. */
  isModal?: boolean;
}

interface StepInfo {
  current: number;
  total: number;
}
const onlyStep: StepInfo = { current: 1, total: 1 };

/** Two features end with a further step for who asks for their tooltips. */
const endsWithOptions = (feature: FeatureName | null) => feature === 'bestAreas' || feature === 'tournamentPatterns';

/**
 * The guided tooltips: which one shows, and which the user has seen. A sequence explains a feature step by step. The app
 * starts each once by itself, for users who have just come; then it goes on with the shared controls that nobody has
 * explained yet.
 */
export class ToolTipStore {
  activeTooltipId: TooltipId | null = null;
  /** Where the sequence began. On another tab it rests, and makes way for others. */
  tab: Route | null = null;
  /** Of a sequence whose controls were all missing nobody has seen anything. */
  private hasShownStep = false;
  /** Where the controls are that tooltips point at. */
  readonly tooltipPositions = observable.map<TooltipId, TooltipPosition | null>([], { deep: false });
  /** What takes touches while a tooltip asks to try something. */
  opening: TooltipPosition | null = null;
  /** The steps whose control the user has operated. */
  readonly tooltipInteractions = observable.map<TooltipId, boolean>();
  selectWindLayerVisible = true;

  // Wishes that the map's panel fulfils and clears
  shouldSwitchToWaterClarityFilter = false;
  shouldSwitchToWaterClarityOverview = false;

  // What the user has seen: replaced on every change, never changed in place
  coreSetSeen = INITIAL_CORE_SET_SEEN;
  nonCoreTooltipsSeen = INITIAL_NON_CORE_SEEN;
  isLoaded = false;
  /** The app explains itself only to who came with it. */
  isTooltipEligibleNewUser = false;
  skipAllTooltipsForApp = false;

  // The sequence that the app has started by itself
  isAutoInvokedSequence = false;
  currentAutoInvokedFeature: FeatureName | null = null;
  /** In the feature's `nonCoreSequence`. */
  currentAutoInvokedTooltipIndex = 0;
  autoInvokedSequenceTotal = 0;
  autoInvokedUnseenNonCoreTooltips: readonly NonCoreTooltipId[] = [];
  /** Of a sequence that the user has asked for, if it ends with the pattern options. */
  currentManualFeature: FeatureName | null = null;

  /** The two stores need each other; this one is built first. */
  uiStore: UIStore | null = null;
  initializationPromise: Promise<void> | null = null;
  skipAllSessionStartTime = Date.now();
  skipAllCountInSession = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  setUIStore(uiStore: UIStore): void {
    this.uiStore = uiStore;
  }
  getContext(): TooltipContext {
    if (!this.uiStore?.mapStore) {
      throw new Error('[ToolTipStore] getContext called before setUIStore - check initialization order');
    }
    return { uiStore: this.uiStore, mapStore: this.uiStore.mapStore };
  }

  /** Restores what the user has seen. Never rejects. */
  async init(): Promise<void> {
    await savedFields(
      this,
      {
        coreSetSeen: StorageKey.tooltipCoreSetSeen,
        nonCoreTooltipsSeen: StorageKey.tooltipNonCoreTooltipsSeen,
        isTooltipEligibleNewUser: StorageKey.tooltipNewUserEligible,
      },
      { loadComplaint: '[ToolTipStore] Failed to load tooltip state:' },
    );
    runInAction(() => (this.isLoaded = true));
  }

  // What shows

  isTooltipVisible(id: TooltipId): boolean {
    const { activeOnboardPanel = null, activeHelpPanel = null, activePanel = null } = this.uiStore ?? {};
    // The end of onboarding may leave a notice, and the first tooltip comes after it.
    if (activeOnboardPanel !== null || activeHelpPanel !== null) return false;
    if (this.isBlocked(activePanel, getFeatureForTooltip(id))) return false;
    if (id !== 'selectWindLayer') return id === this.activeTooltipId && !this.isResting;
    return this.selectWindLayerVisible && this.getTooltipPosition(id) !== null && needsWindLayer(this.getContext());
  }
  private isBlocked(panel: Panels | null, feature: FeatureName | null) {
    const isItsSheet = panel === Panels.GENERATION_RELEASES && feature === 'generationReleasesModal';
    return panel !== null && blockingPanels.has(panel) && !isItsSheet;
  }
  private get isResting() {
    return this.tab !== null && this.tab !== this.uiStore?.activeTab;
  }
  get isAnyTooltipShowing(): boolean {
    const isGuiding = this.activeTooltipId !== null && !this.isResting;
    return isGuiding || (this.uiStore !== null && this.isTooltipVisible('selectWindLayer'));
  }
  /** Whether anything may have to be drawn. While not, tooltips cost nothing. */
  get hasWork(): boolean {
    const isHintDue = this.selectWindLayerVisible && this.uiStore !== null && needsWindLayer(this.getContext());
    return this.activeTooltipId !== null || isHintDue;
  }

  getTooltipPosition(key: TooltipId): TooltipPosition | null {
    return this.tooltipPositions.get(key) ?? null;
  }
  setTooltipPosition(key: TooltipId, position: TooltipPosition | null): void {
    this.tooltipPositions.set(key, position);
  }
  setOpening(opening: TooltipPosition | null): void {
    this.opening = opening;
  }
  /** The app tells of every touch. One on what the active tooltip is about shows that the user has found it. */
  noteTouch(x: number, y: number): void {
    const { activeTooltipId: id, opening } = this;
    if (!id || !opening) return;
    const isInside = (at: number, start: number, size: number) => at >= start && at <= start + size;
    if (isInside(x, opening.x, opening.width) && isInside(y, opening.y, opening.height)) {
      this.setTooltipInteracted(id, true);
    }
  }
  hasTooltipInteracted(id: TooltipId): boolean {
    return this.tooltipInteractions.get(id) ?? false;
  }
  setTooltipInteracted(id: TooltipId, hasInteracted: boolean): void {
    this.tooltipInteractions.set(id, hasInteracted);
  }
  clearShouldSwitchToWaterClarityFilter(): void {
    this.shouldSwitchToWaterClarityFilter = false;
  }
  clearShouldSwitchToWaterClarityOverview(): void {
    this.shouldSwitchToWaterClarityOverview = false;
  }

  // "2 of 6"

  getTooltipStepInfo(id: TooltipId): StepInfo {
    if (isNonCoreTooltip(id)) {
      if (this.isAutoInvokedSequence) return this.getNonCoreStepInfo(id);
      const feature = id === 'patternOptions' && this.activeTooltipId === id ? this.currentManualFeature : null;
      return feature
        ? { current: this.getManualTotalSteps(feature), total: this.getManualTotalSteps(feature) }
        : onlyStep;
    }
    const feature = getFeatureForTooltip(id);
    if (!feature) return onlyStep;
    const isOwn = this.isAutoInvokedSequence && this.currentAutoInvokedFeature === feature;
    const total = isOwn ? this.autoInvokedSequenceTotal : this.getManualTotalSteps(feature);
    return { current: getTooltipIndexInSequence(id, feature) + 1, total };
  }
  getNonCoreStepInfo(id: NonCoreTooltipId): StepInfo {
    const { currentAutoInvokedFeature: feature, autoInvokedSequenceTotal: total } = this;
    const place = this.autoInvokedUnseenNonCoreTooltips.indexOf(id) + 1;
    return feature && place > 0 ? { current: getVisibleCoreCount(feature) + place, total } : onlyStep;
  }
  getManualTotalSteps(feature: FeatureName): number {
    return getVisibleCoreCount(feature) + Number(endsWithOptions(feature));
  }
  hasNextTooltip(id: TooltipId): boolean {
    const { current, total } = this.getTooltipStepInfo(id);
    return current < total;
  }

  // Sequences

  startFeatureSequence(feature: FeatureName, options: SequenceOptions = {}): void {
    const { onSequenceStart } = FEATURE_DEFINITIONS[feature];
    this.tab = this.uiStore?.activeTab ?? null;
    this.hasShownStep = false;
    this.closeTabletLayersPanelIfNeeded();
    if (!this.isAutoInvokedSequence || this.currentAutoInvokedFeature !== feature) {
      this.clearRun();
      this.currentManualFeature = endsWithOptions(feature) ? feature : null;
    }
    onSequenceStart?.(this.getContext(), options.skipResetBounds ?? false);
    if (feature === 'waterClarity') this.shouldSwitchToWaterClarityOverview = true;
    this.showCoreStep(feature, 0);
    FEATURE_DEFINITIONS[feature].coreSequence[0]?.onShow?.(this.getContext());
  }
  /** On a tablet the layers lie beside the map, over what the tooltips point at. */
  closeTabletLayersPanelIfNeeded(): void {
    const { uiStore } = this;
    const isOpen = uiStore?.activeTab === Route.Map && uiStore.activeMapSubPanel === MapSubPanel.LayerOptions;
    if (isPhysicalTablet && isOpen) uiStore.closeMapSubPanel(MapSubPanel.LayerOptions);
  }
  private showCoreStep(feature: FeatureName, index: number): boolean {
    const step = FEATURE_DEFINITIONS[feature].coreSequence[index];
    if (!step) return false;
    this.activeTooltipId = step.id;
    if (step.hasInteractionTracking) this.tooltipInteractions.set(step.id, false);
    this.recordView(feature, step.analyticsName, step.id);
    return true;
  }

  /** The user is done with a tooltip. A late second press finds another one, and does nothing. */
  hideTooltip(id: TooltipId, wishes: { switchToFilter?: boolean; switchToOverview?: boolean } = {}): void {
    if (id === 'selectWindLayer') this.selectWindLayerVisible = false;
    if (id !== this.activeTooltipId) return;
    const feature = getFeatureForTooltip(id);
    const step = feature && FEATURE_DEFINITIONS[feature].coreSequence.find((each) => each.id === id);
    step?.onHide?.(this.getContext());
    if (wishes.switchToFilter) this.shouldSwitchToWaterClarityFilter = true;
    if (wishes.switchToOverview) this.shouldSwitchToWaterClarityOverview = true;
    this.hasShownStep = true;
    if (isNonCoreTooltip(id)) this.markNonCoreTooltipSeen(id);
    this.leaveStep(id);
  }
  /** The control that a tooltip points at isn't there: without it there is nothing to explain. */
  passOver(id: TooltipId): void {
    if (id === this.activeTooltipId) this.leaveStep(id);
  }
  private leaveStep(id: TooltipId) {
    const feature = getFeatureForTooltip(id);
    if (feature) this.advanceCoreSequence(id, feature);
    else if (isNonCoreTooltip(id)) this.handleNonCoreTooltipHide(id);
  }

  advanceCoreSequence(id: TooltipId, feature: FeatureName): void {
    if (this.showCoreStep(feature, getTooltipIndexInSequence(id, feature) + 1)) return;
    this.activeTooltipId = null;
    if (this.hasShownStep) this.markCoreSetSeen(getCoreSeenFeature(feature));
    if (this.isAutoInvokedSequence && this.currentAutoInvokedFeature === feature) {
      const { activePanel = null } = this.uiStore ?? {};
      const isOnChart = feature === 'chartModal' && activePanel !== null && chartPanels.has(activePanel);
      // What is left to explain lies beneath the panel. It follows when that has closed.
      const isCovered = (isOnChart || activePanel === Panels.PATTERN_OPTIONS) && !this.nonCoreTooltipsSeen.lakeSearch;
      if (!isCovered) this.showNextTooltipInAutoSequence(feature, 0);
      else if (isOnChart) this.uiStore?.closePanel();
    } else if (this.currentManualFeature === feature) this.activeTooltipId = 'patternOptions';
  }

  handleNonCoreTooltipHide(id: NonCoreTooltipId): void {
    this.activeTooltipId = null;
    if (!this.isAutoInvokedSequence) {
      if (id === 'patternOptions') this.currentManualFeature = null;
      return;
    }
    const areOptionsOpen = this.uiStore?.activeMapSubPanel === MapSubPanel.PatternOptions;
    if (this.currentAutoInvokedFeature && !(id === 'patternOptions' && areOptionsOpen)) {
      this.showNextTooltipInAutoSequence(this.currentAutoInvokedFeature, this.currentAutoInvokedTooltipIndex + 1);
    }
  }

  /** Goes on with the first shared control from `from` on that the user hasn't been shown. */
  showNextTooltipInAutoSequence(feature: FeatureName, from: number): void {
    this.currentAutoInvokedFeature = feature;
    const { nonCoreSequence } = FEATURE_DEFINITIONS[feature];
    const index = nonCoreSequence.findIndex((id, place) => place >= from && !this.nonCoreTooltipsSeen[id]);
    const id = nonCoreSequence[index];
    if (id) {
      this.currentAutoInvokedTooltipIndex = index;
      this.activeTooltipId = id;
      this.recordView(feature, id, id);
      return;
    }
    this.record(AppMetricTypeCode.TooltipSequenceCompleted, {
      feature,
      totalSteps: this.autoInvokedSequenceTotal,
      isAutoInvoked: true,
    });
    this.clearRun();
  }

  private clearRun() {
    this.isAutoInvokedSequence = false;
    this.currentAutoInvokedFeature = null;
    this.currentAutoInvokedTooltipIndex = 0;
    this.autoInvokedSequenceTotal = 0;
    this.autoInvokedUnseenNonCoreTooltips = [];
  }

  // Started by the app

  /** Whether the app explains a feature as soon as the user comes to it. */
  willExplain(feature: FeatureName): boolean {
    return this.isTooltipEligibleNewUser && !this.coreSetSeen[feature] && !this.skipAllTooltipsForApp;
  }
  /** Starts a feature's tooltips if nothing speaks against it. `seen`: the feature under which they count as seen. */
  tryAutoInvokeFeature(
    seen: FeatureName,
    feature = seen,
    { skipResetBounds = true, isModal }: SequenceOptions = {},
  ): void {
    const { activeOnboardPanel = null, activePanel = null, mapStore } = this.uiStore ?? {};
    const isBusy =
      activeOnboardPanel !== null ||
      this.isBlocked(activePanel, isModal ? feature : null) ||
      Boolean(mapStore?.selectedMapInfoLayerType) ||
      this.isAnyTooltipShowing;
    if (isBusy || !this.willExplain(seen)) return;
    this.currentManualFeature = null;
    this.isAutoInvokedSequence = true;
    this.currentAutoInvokedFeature = feature;
    this.currentAutoInvokedTooltipIndex = 0;
    this.autoInvokedUnseenNonCoreTooltips = FEATURE_DEFINITIONS[feature].nonCoreSequence.filter(
      (id) => !this.nonCoreTooltipsSeen[id],
    );
    this.autoInvokedSequenceTotal = getVisibleCoreCount(feature) + this.autoInvokedUnseenNonCoreTooltips.length;
    this.record(AppMetricTypeCode.TooltipSequenceStarted, {
      feature: seen,
      totalSteps: this.autoInvokedSequenceTotal,
      isAutoInvoked: true,
    });
    this.startFeatureSequence(feature, { skipResetBounds, isModal });
  }
  tryAutoInvokeBaitTool(): void {
    this.tryAutoInvokeFeature('baitTool');
  }
  tryAutoInvokeChartModal(): void {
    this.tryAutoInvokeFeature('chartModal');
  }
  tryAutoInvokeWeather(isModal: boolean): void {
    this.tryAutoInvokeFeature('weather', isModal ? 'weatherModal' : 'weather', { isModal });
  }
  tryAutoInvokeGenerationReleases(isModal: boolean): void {
    const { activePanel, activeTab, hasGenerationSchedules } = this.uiStore ?? {};
    const isThere = isModal
      ? activePanel === Panels.GENERATION_RELEASES
      : activeTab === Route.Home && activePanel === null && hasGenerationSchedules;
    const feature = isModal ? 'generationReleasesModal' : 'generationReleases';
    if (isThere) this.tryAutoInvokeFeature('generationReleases', feature, { isModal });
  }

  // Left early

  /** Also when a layer without tooltips shows. */
  hideAllVisibleTooltips(): void {
    this.activeTooltipId = null;
    this.selectWindLayerVisible = false;
  }
  /** A sheet brings its own tooltips: those that the app has started on the tabs make room, and come again. */
  clearNonModalTooltipsForModal(feature: FeatureName): void {
    const { activeTooltipId, currentAutoInvokedFeature: running } = this;
    if (activeTooltipId && running && running !== feature && !sheets[running]) this.clearActiveRun();
  }
  /** Whoever leaves a sheet leaves its tooltips, too, however that came about. */
  clearTooltipsOfClosedSheet(): void {
    const feature = this.activeTooltipId && getFeatureForTooltip(this.activeTooltipId);
    const panels = feature && sheets[feature];
    const { activePanel = null } = this.uiStore ?? {};
    if (panels && !(activePanel && panels.has(activePanel))) this.clearActiveRun();
  }
  private clearActiveRun() {
    this.activeTooltipId = null;
    this.clearRun();
  }

  getCurrentFeature(): FeatureName | null {
    const { activeTooltipId, currentAutoInvokedFeature, currentManualFeature } = this;
    return (
      currentAutoInvokedFeature ?? currentManualFeature ?? (activeTooltipId && getFeatureForTooltip(activeTooltipId))
    );
  }
  skipAllTooltipsInSeries(): void {
    const feature = this.getCurrentFeature();
    const wasAutoInvoked = this.isAutoInvokedSequence;
    if (wasAutoInvoked) {
      const total = this.autoInvokedSequenceTotal;
      this.record(AppMetricTypeCode.TooltipSkipped, {
        feature: feature ?? 'unknown',
        tooltipName: this.activeTooltipId ?? 'unknown',
        stepsRemaining: total && total - this.currentAutoInvokedTooltipIndex,
        isAutoInvoked: true,
      });
      if (feature) FEATURE_DEFINITIONS[feature].nonCoreSequence.forEach(this.markNonCoreTooltipSeen);
    }
    this.hideAllVisibleTooltips();
    if (feature) this.markCoreSetSeen(getCoreSeenFeature(feature));
    this.clearRun();
    this.currentManualFeature = null;
    if (wasAutoInvoked) this.answerSkip(feature);
  }
  private answerSkip(feature: FeatureName | null) {
    if (Date.now() - this.skipAllSessionStartTime >= SKIPPING_TIME) this.resetSkipAllSession();
    this.skipAllCountInSession++;
    if (this.skipAllCountInSession === 1) {
      Alert.alert('Tooltips Skipped', 'You can always see these tooltips again by tapping the "i" button.', [
        { text: 'OK' },
      ]);
    } else if (this.skipAllCountInSession === 2) {
      Alert.alert('Skip All Tooltips?', 'Do you want to skip all tooltips for the app?', [
        {
          text: 'No',
          onPress: () => {
            this.skipAllCountInSession = 1;
          },
        },
        { text: 'Yes', onPress: () => this.skipAllForApp(feature) },
      ]);
    }
  }
  private skipAllForApp(feature: FeatureName | null) {
    this.skipAllTooltipsForApp = true;
    this.markAllTooltipsAsSeen();
    this.record(AppMetricTypeCode.TooltipSkipAllForApp, { feature: feature ?? 'unknown' });
  }
  private resetSkipAllSession() {
    this.skipAllSessionStartTime = Date.now();
    this.skipAllCountInSession = 0;
  }

  // What the user has seen

  markAsTooltipEligibleNewUser(): void {
    this.isTooltipEligibleNewUser = true;
  }
  markCoreSetSeen(feature: FeatureName): void {
    this.coreSetSeen = { ...this.coreSetSeen, [feature]: true };
  }
  markNonCoreTooltipSeen(id: NonCoreTooltipId): void {
    this.nonCoreTooltipsSeen = { ...this.nonCoreTooltipsSeen, [id]: true };
  }
  markAllTooltipsAsSeen(): void {
    (Object.keys(this.coreSetSeen) as FeatureName[]).forEach(this.markCoreSetSeen);
    NON_CORE_TOOLTIP_IDS.forEach(this.markNonCoreTooltipSeen);
  }
  /** Lets the app explain itself once more. Rejects when the device can't forget. */
  async resetAllTooltipData(): Promise<void> {
    await keyValue.remove([StorageKey.tooltipCoreSetSeen, StorageKey.tooltipNonCoreTooltipsSeen]);
    runInAction(() => {
      this.clearActiveRun();
      this.currentManualFeature = null;
      this.selectWindLayerVisible = true;
      this.skipAllTooltipsForApp = false;
      this.coreSetSeen = INITIAL_CORE_SET_SEEN;
      this.nonCoreTooltipsSeen = INITIAL_NON_CORE_SEEN;
      this.resetSkipAllSession();
      this.isTooltipEligibleNewUser = true;
    });
  }

  // Usage records

  private record(type: AppMetricTypeCode, details: Record<string, string | number | boolean>) {
    this.uiStore?.addAppMetric(type, details);
  }
  private recordView(feature: FeatureName, tooltipName: string, id: TooltipId) {
    const { current, total } = this.getTooltipStepInfo(id);
    this.record(AppMetricTypeCode.TooltipViewed, {
      feature,
      tooltipName,
      stepNumber: current,
      totalSteps: total,
      isAutoInvoked: this.isAutoInvokedSequence,
    });
  }
}
