import { comparer, onBecomeObserved, reaction, runInAction, when } from 'mobx';
import type { TimeOfDay } from '@/lakes/timeOfDay';
import { findBestArea, isInSection } from '@/patterns/bestArea';
import { filterLegacyPatterns, filterTournamentPatterns } from '@/patterns/filterPatterns';
import {
  getLakeTypeDependingOnSpecies,
  situationOf,
  strategyInputs,
  strategyWeatherOf,
  type Situation,
  type StrategyWeather,
} from '@/patterns/situation';
import type { BestAreaResult, Strategy, TournamentPattern } from '@/patterns/strategy';
import { FishingStyle } from '@/patterns/vocabulary';
import { AppMetricTypeCode } from '@/services/metrics';
import { MapType } from '../mapVocabulary';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { LakeFeatureType } from './vocabulary';

/** Who drags through the hours gets one query, not twenty. */
const SELECTED_TIME_DELAY = 50;

function situationAt(store: UIStore, weather: StrategyWeather | null, period: TimeOfDay | null): Situation | null {
  const { selectedLake, patternOptions, isCurrentFlowing, isDeveloperModeEnabled } = store;
  if (!selectedLake || !weather) return null;
  return situationOf(selectedLake, weather, period, patternOptions, isCurrentFlowing, isDeveloperModeEnabled);
}

/**
 * The pattern engine: asks the fishing databases whenever lake, weather, time or options change. There are two lists of
 * each kind, one for the selected time and one for the present.
 */
export const adviceMembers = membersOf<UIStore>()({
  /** Null while there is nothing to ask about. Stays the same object until something in it changes. */
  get selectedSituation(): Situation | null {
    return situationAt(this, this.strategyWeather, this.mapStore.selectedMapTime);
  },
  get currentSituation(): Situation | null {
    const weather = this.currentStrategyWeather;
    return situationAt(this, weather && strategyWeatherOf(weather), this.currentTimeOfDay);
  },

  startAdvice(): void {
    const lists = [
      ['selectedSituation', 'strategies'],
      ['currentSituation', 'currentStrategies'],
    ] as const;
    for (const [time, field] of lists) {
      reaction(
        () => this[time],
        () => (this[field] = null),
      );
      reaction(
        () => (this[field]?.length === 0 ? this[time] : null),
        (situation) => {
          if (!situation) return;
          this.addAppMetric(AppMetricTypeCode.NoStrategiesForInputs, JSON.stringify(strategyInputs(situation)));
        },
      );
    }
    // Refreshed weather comes with refreshed characteristics of the lake. At each tick of the clock the databases get
    // another chance, should they have failed.
    const selected = () => [this.selectedSituation, this.weatherForDays];
    const current = () => [this.currentSituation, this.weatherForDays, this.effectiveNow];
    reaction(selected, this.updateStrategiesForSelectedTime, { delay: SELECTED_TIME_DELAY });
    reaction(current, this.updateCurrentStrategies);
    reaction(selected, this.updateTournamentPatternsForSelectedTime);
    reaction(current, this.updateCurrentTournamentPatterns);
  },

  updateStrategiesForSelectedTime(): void {
    void this.answer('selectedSituation', 'strategies', 'findStrategies');
  },
  updateCurrentStrategies(): void {
    void this.answer('currentSituation', 'currentStrategies', 'findStrategies');
  },
  updateTournamentPatternsForSelectedTime(): void {
    void this.answer('selectedSituation', 'tournamentPatterns', 'findTournamentPatterns');
  },
  updateCurrentTournamentPatterns(): void {
    void this.answer('currentSituation', 'currentTournamentPatterns', 'findTournamentPatterns');
  },

  async answer(
    time: 'selectedSituation' | 'currentSituation',
    field: 'strategies' | 'currentStrategies' | 'tournamentPatterns' | 'currentTournamentPatterns',
    find: 'findStrategies' | 'findTournamentPatterns',
  ): Promise<void> {
    const situation = this[time];
    try {
      const found = situation && (await this.ask(find, situation));
      // Another lake, hour or option may have been picked meanwhile. An equal list stays, and with it what is selected.
      if (situation !== this[time] || comparer.structural(found, this[field])) return;
      runInAction(() => Object.assign(this, { [field]: found }));
    } catch (error) {
      console.error(`[UIStore::answer] ${field}`, error);
    }
  },

  /** The present and the selected time often raise the same question, one a moment later. Then they share the answer. */
  async ask(find: 'findStrategies' | 'findTournamentPatterns', situation: Situation): Promise<unknown> {
    const question = JSON.stringify([find, situation, this.selectedLakeCharacteristics]);
    const known = this.recentAnswers.get(question);
    if (known) return known;
    const answer = this[find](situation);
    const forgetSoon = () => setTimeout(() => this.recentAnswers.delete(question), 2 * SELECTED_TIME_DELAY);
    answer.then(forgetSoon, forgetSoon);
    this.recentAnswers.set(question, answer);
    return answer;
  },

  /** The strategies that fit the lake, ranked. */
  async findStrategies(situation: Situation): Promise<Strategy[] | null> {
    const { style, species } = situation.options;
    const inputs = strategyInputs(situation);
    const found = await this.db.strategies(
      inputs.lakeType,
      inputs.season,
      style ?? FishingStyle.Shallow,
      inputs.windSpeedCategory,
      inputs.waterLevel,
      inputs.timeOfDayInput,
      inputs.isCurrentFlowing,
      inputs.isGrassPresent,
      inputs.isSunny,
      species,
    );
    return filterLegacyPatterns(found, this.selectedLakeCharacteristics);
  },

  /** The tournament patterns that fit the lake, ranked by section. */
  async findTournamentPatterns({ lakeType, options }: Situation): Promise<TournamentPattern[]> {
    const found = await this.db.tournamentStrategies(getLakeTypeDependingOnSpecies(lakeType, options.species), options);
    return filterTournamentPatterns(
      found,
      options.lakeLevel,
      options.isLakeCharacteristicsFilterActive,
      this.selectedLakeCharacteristics,
      options.isDynamicFilterActive,
      options.minEffectiveness,
    );
  },

  /** The bait library can wait for the first advice, unless somebody opens it before. */
  async loadBaitEntries(): Promise<void> {
    await Promise.race([
      when(() => this.strategies !== null),
      new Promise<void>((resolve) => onBecomeObserved(this, 'baitEntries', resolve)),
    ]);
    const entries = await this.db.getBaitEntries();
    runInAction(() => (this.baitEntries = entries));
  },

  get bestAreaResults(): BestAreaResult | null {
    return this.bestAreaOf(this.tournamentPatterns);
  },
  get bestCurrentAreaResults(): BestAreaResult | null {
    return this.bestAreaOf(this.currentTournamentPatterns);
  },
  /** Until the present patterns have come nobody knows whether there is a best area. */
  get isLoadingBestCurrentAreaResults(): boolean {
    return this.currentSituation !== null && this.currentTournamentPatterns === null;
  },
  /** None on a lake that isn't divided into sections. */
  bestAreaOf(patterns: TournamentPattern[] | null): BestAreaResult | null {
    if (this.selectedLakeMaps?.[MapType.Patterns].hasMap === false) return null;
    return findBestArea(patterns, this.selectedLakeSectionOfLakeBounds);
  },

  /** The tournament patterns of the section that is selected on the map. */
  get selectedPatterns(): TournamentPattern[] | null {
    const { selectedLakeFeature: section, tournamentPatterns } = this;
    if (!tournamentPatterns || section?.type !== LakeFeatureType.SectionOfLake) return null;
    if (this.mapStore.selectedMapLayer === MapType.BestAreas && this.selectedBait) {
      return this.bestAreaResults?.patterns ?? null;
    }
    return tournamentPatterns.filter((each) =>
      isInSection(each, section.majorSectionOfLake, section.minorSectionOfLake),
    );
  },
});
