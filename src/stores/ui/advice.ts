import { onBecomeObserved, runInAction, when } from 'mobx';
import type { TimeOfDay } from '@/lakes/timeOfDay';
import { findBestArea, isInSection } from '@/patterns/bestArea';
import type { PatternOptionSet } from '@/patterns/patternOptions';
import { situationOf, strategyWeatherOf, type Situation, type StrategyWeather } from '@/patterns/situation';
import type { BestAreaResult, TournamentPattern } from '@/patterns/strategy';
import { MapType } from '../mapLayers';
import { Advisor, type AdviceList } from './Advisor';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { LakeFeatureType } from './vocabulary';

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
 * each kind, one for the selected time and one for the present.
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

  startAdvice(): void {
    const selected = { strategies: 'strategies', patterns: 'tournamentPatterns' } as const;
    const current = { strategies: 'currentStrategies', patterns: 'currentTournamentPatterns' } as const;
    new Advisor(this, () => this.selectedSituation, selected).start(SELECTED_TIME_DELAY);
    new Advisor(this, () => this.currentSituation, current).start();
  },

  /** What to say in place of advice that the databases failed to give. */
  adviceFailure(list: AdviceList): string | null {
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
        runInAction(() => (this.baitEntries = entries));
      } catch (error) {
        console.error('[UIStore::loadBaitEntries]', error);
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
