import { onBecomeObserved, reaction, runInAction, when } from 'mobx';
import type { TimeOfDay } from '@/lakes/timeOfDay';
import { findBestArea, isInSection } from '@/patterns/bestArea';
import type { PatternOptionSet } from '@/patterns/patternOptions';
import {
  inAnyWeather,
  situationOf,
  strategyInputs,
  strategyWeatherOf,
  type Situation,
  type StrategyWeather,
} from '@/patterns/situation';
import type { BestAreaResult, TournamentPattern } from '@/patterns/strategy';
import { AppMetricTypeCode } from '@/services/metrics';
import { MapType } from '../mapLayers';
import { MapSubPanel } from '../panels';
import { Advisor, type AdviceList } from './Advisor';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { LakeFeatureType } from './vocabulary';

type StrategyList = Extract<AdviceList, `${string}trategies`>;
type PatternList = Exclude<AdviceList, StrategyList>;

/** Who drags through the hours gets one query, not twenty. */
const SELECTED_TIME_DELAY = 50;

function situationAt(
  store: UIStore,
  weather: StrategyWeather | null,
  period: TimeOfDay | null,
  options: PatternOptionSet,
): Situation | null {
  const { selectedLake, isCurrentFlowing, isDeveloperModeEnabled } = store;
  if (!selectedLake || !weather) return null;
  return situationOf(selectedLake, weather, period, options, isCurrentFlowing, isDeveloperModeEnabled);
}

/**
 * The pattern engine: asks the fishing databases whenever lake, weather, time or options change. There are two lists of
 * each kind, one for the selected time and one for the present, and one of the whole season's patterns.
 */
export const adviceMembers = membersOf<UIStore>()({
  /** Null while there is nothing to ask about. Stays the same object until something in it changes. */
  get selectedSituation(): Situation | null {
    return situationAt(this, this.strategyWeather, this.mapStore.selectedMapTime, this.patternOptions);
  },
  get currentSituation(): Situation | null {
    const weather = this.currentStrategyWeather;
    const options = this.patternOptionsOn(this.effectiveDay);
    return situationAt(this, weather && strategyWeatherOf(weather), this.currentTimeOfDay, options);
  },

  /** The season in any weather, while the bait filter shows it. */
  get seasonSituation(): Situation | null {
    const isShown = this.activeMapSubPanel === MapSubPanel.BaitFilter;
    return isShown && this.selectedSituation ? inAnyWeather(this.selectedSituation) : null;
  },

  startAdvice(): void {
    const selected = () => this.selectedSituation;
    const current = () => this.currentSituation;
    this.keepStrategies('strategies', selected, SELECTED_TIME_DELAY);
    this.keepStrategies('currentStrategies', current);
    this.keepPatterns('tournamentPatterns', selected);
    this.keepPatterns('currentTournamentPatterns', current);
    this.keepPatterns('seasonPatterns', () => this.seasonSituation);
  },
  keepPatterns(list: PatternList, getSituation: () => Situation | null): void {
    new Advisor(this, list, getSituation, (...question) => this.patternEngine.tournamentPatterns(...question)).start();
  },
  keepStrategies(list: StrategyList, getSituation: () => Situation | null, delay?: number): void {
    reaction(getSituation, () => (this[list] = null));
    reaction(
      () => (this[list]?.length === 0 ? getSituation() : null),
      (situation) => {
        if (situation) this.addAppMetric(AppMetricTypeCode.NoStrategiesForInputs, strategyInputs(situation));
      },
    );
    new Advisor(this, list, getSituation, (...question) => this.patternEngine.strategies(...question)).start(delay);
  },

  /** What to say in place of advice that the databases failed to give. */
  adviceFailure(list: AdviceList | 'baitEntries'): string | null {
    return this.failedAdvice.has(list) ? "The fishing advice can't be read. Fennick tries again every minute." : null;
  },

  /** The bait library can wait for the first advice, unless somebody opens it before. */
  async loadBaitEntries(): Promise<void> {
    await Promise.race([
      when(() => this.strategies !== null),
      new Promise<void>((resolve) => onBecomeObserved(this, 'baitEntries', resolve)),
    ]);
    while (!this.baitEntries) {
      const { nowTime } = this;
      try {
        const entries = await this.db.getBaitEntries();
        runInAction(() => {
          this.baitEntries = entries;
          this.failedAdvice.delete('baitEntries');
        });
      } catch (error) {
        console.error('[UIStore::loadBaitEntries]', error);
        runInAction(() => this.failedAdvice.add('baitEntries'));
        await when(() => this.nowTime !== nowTime);
      }
    }
  },

  get bestAreaResults(): BestAreaResult | null {
    return this.bestAreaOf(this.patternsOnMap);
  },
  get bestCurrentAreaResults(): BestAreaResult | null {
    return this.bestAreaOf(this.currentTournamentPatterns);
  },
  /** Until the present patterns have come nobody knows whether there is a best area. */
  get isLoadingBestCurrentAreaResults(): boolean {
    return this.currentTournamentPatterns === null;
  },
  /** None on a lake that isn't divided into sections. */
  bestAreaOf(patterns: TournamentPattern[] | null): BestAreaResult | null {
    if (this.selectedLakeMaps?.[MapType.Patterns].hasMap === false) return null;
    return findBestArea(patterns, this.selectedLakeSectionOfLakeBounds);
  },

  /** The tournament patterns of the section that is selected on the map. */
  get selectedPatterns(): TournamentPattern[] | null {
    const { patternsOnMap, selectedLakeFeature: section } = this;
    if (!patternsOnMap || section?.type !== LakeFeatureType.SectionOfLake) return null;
    if (this.mapStore.selectedMapLayer === MapType.BestAreas && this.selectedBait) {
      return this.bestAreaResults?.patterns ?? null;
    }
    return patternsOnMap.filter((each) => isInSection(each, section.majorSectionOfLake, section.minorSectionOfLake));
  },
});
