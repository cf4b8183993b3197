import { autorun, makeAutoObservable, reaction, runInAction } from 'mobx';
import { createContext, useContext } from 'react';
import type { TournamentPattern } from '@/patterns/strategy';
import { WaterClarity } from '@/patterns/vocabulary';
import { AppMetricTypeCode } from '@/services/metrics';
import type { RootStore } from '@/stores/RootStore';
import { LakeFeatureType, StrategyLoadingState } from '@/stores/ui/vocabulary';
import { waterClarities } from './clarityLook';

/** The guided tooltips that explain the list. Meanwhile it holds still. */
const listTooltips = new Set<string | null>(['bestAreasList', 'tournamentPatternsList']);
/** The list is there before the first pattern is opened beside it. */
const FIRST_PATTERN_DELAY = 100;

/** What the pattern list shows: the patterns of the selected section, for one water clarity at a time. */
export class PatternListLogic {
  selectedWaterClarity: WaterClarity = WaterClarity.Clear;
  hasUserPicked = false;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'deviceStore' | 'toolTipStore'>) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** Of every clarity. */
  get patterns(): TournamentPattern[] | null {
    return this.stores.uiStore.selectedPatterns;
  }
  get loadingState(): StrategyLoadingState {
    if (!this.patterns) return StrategyLoadingState.Loading;
    return this.patterns.length ? StrategyLoadingState.Found : StrategyLoadingState.Empty;
  }
  /** Of the selected clarity, in the order of the databases. */
  get patternsOfClarity(): TournamentPattern[] {
    return this.patterns?.filter(({ waterClarity }) => waterClarity === this.selectedWaterClarity) ?? [];
  }
  get cards(): TournamentPattern[] {
    return [...this.patternsOfClarity].sort((first, second) => second.effectiveness - first.effectiveness);
  }

  get sectionOfLakeText(): string {
    const section = this.stores.uiStore.selectedLakeFeature;
    return (section?.type === LakeFeatureType.SectionOfLake && section.majorSectionOfLake) || '-';
  }
  get patternCountText(): string {
    const count = this.patterns?.length ?? 0;
    if (count === 1) return '1 Pattern';
    return `${count || 'No'} Patterns`;
  }

  get isExplained(): boolean {
    return listTooltips.has(this.stores.toolTipStore.activeTooltipId);
  }

  /** Returns what ends it. */
  activate() {
    const endings = [
      reaction(
        () => [this.selectedWaterClarity, this.patterns, this.hasUserPicked],
        this.selectNextBestWaterClarityOption,
        { fireImmediately: true },
      ),
      autorun(() => this.openFirstPattern(), { delay: FIRST_PATTERN_DELAY }),
    ];
    return () => endings.forEach((end) => end());
  }

  /**
   * Takes the clarity that Home asks for. Later, and until the angler picks one, a clarity without patterns gives way to
   * the one with most.
   */
  selectNextBestWaterClarityOption() {
    const { uiStore } = this.stores;
    if (uiStore.homeTabTopPatternWaterClarity) {
      this.selectedWaterClarity = uiStore.homeTabTopPatternWaterClarity;
      uiStore.homeTabTopPatternWaterClarity = null;
      return;
    }
    if (this.hasUserPicked || this.patternsOfClarity.length) return;
    let most = 0;
    for (const clarity of waterClarities) {
      const count = this.patterns?.filter(({ waterClarity }) => waterClarity === clarity).length ?? 0;
      if (count <= most) continue;
      most = count;
      this.selectedWaterClarity = clarity;
    }
  }

  onPressWaterClarity(waterClarity: WaterClarity) {
    if (waterClarity === this.selectedWaterClarity) return;
    this.hasUserPicked = true;
    this.selectedWaterClarity = waterClarity;
    const details = { waterClarity, patternCount: 'unknown' };
    this.stores.uiStore.addAppMetric(AppMetricTypeCode.PatternListClarityChanged, details);
  }

  /** The guided tooltips of a tablet want a pattern beside the list. */
  private openFirstPattern() {
    const { uiStore, deviceStore } = this.stores;
    const isWanted = uiStore.shouldAutoSelectFirstPattern && this.isExplained && deviceStore.hasPanes;
    const [first] = this.patternsOfClarity;
    if (!isWanted || uiStore.selectedPattern || !first) return;
    runInAction(() => {
      uiStore.selectPattern(first);
      uiStore.shouldAutoSelectFirstPattern = false;
    });
  }
}

export const PatternListContext = createContext<PatternListLogic | null>(null);

/** For the views inside the pattern list sheet. */
export function usePatternListLogic(): PatternListLogic {
  const logic = useContext(PatternListContext);
  if (!logic) throw new Error('usePatternListLogic must be used inside the pattern list sheet');
  return logic;
}
