import type { DateTime } from 'luxon';
import { autorun, runInAction } from 'mobx';
import { defaultPatternOptions, speciesForLake, type PatternOptionSet } from '@/patterns/patternOptions';
import { seasonOn } from '@/patterns/seasonOn';
import { UniversalPatternType, type Strategy, type TournamentPattern } from '@/patterns/strategy';
import { Species } from '@/patterns/vocabulary';
import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { getSpeciesFromAnswers, isBass, restoreAnswers } from '../onboarding/questionnaire';
import { membersOf } from './members';
import type { UIStore } from './UIStore';

/** The angler's options for the pattern engine, and the pattern that is shown. */
export const patternOptionMembers = membersOf<UIStore>()({
  /** As the user left them. Who never changed any has still named a species in the questionnaire. */
  async readPatternOptions(): Promise<Partial<PatternOptionSet>> {
    const stored = await readJson(StorageKey.patternOptions, defaultPatternOptions);
    if (stored) return stored;
    const species = getSpeciesFromAnswers(restoreAnswers((await this.getUserProfileAnswers()) ?? {}));
    return species && isBass(species) ? { species } : {};
  },
  /** The options for the selected day. */
  get patternOptions(): PatternOptionSet {
    return this.patternOptionsOn(this.effectiveDay.plus({ days: this.selectedDayIndex }));
  },
  /** Until the angler has picked a season, each day has the season that is usual at the lake. */
  patternOptionsOn(day: DateTime): PatternOptionSet {
    const season = seasonOn(day, this.selectedLake?.location.latitude ?? 0);
    return { season, ...defaultPatternOptions, ...this.chosenOptions };
  },
  /** A season among them holds from now on, whatever the day. */
  updatePatternOptions(options: Partial<PatternOptionSet>): void {
    this.chosenOptions = options;
    void writeJson(StorageKey.patternOptions, options);
  },

  get speciesForSelectedLake(): Species[] {
    const { selectedLake: lake } = this;
    return lake ? speciesForLake(lake.lakeType, lake.location.latitude) : [];
  },
  setSpeciesIfSupported(species: Species): void {
    if (this.speciesForSelectedLake.includes(species)) this.chosenOptions = { ...this.chosenOptions, species };
  },
  /** On a lake without the angler's species advice is for largemouth bass. The stored options keep the species. */
  keepSpeciesSupported(): void {
    autorun(() => {
      if (!this.selectedLake || this.speciesForSelectedLake.includes(this.patternOptions.species)) return;
      runInAction(() => this.setSpeciesIfSupported(Species.LargemouthBass));
    });
  },

  selectPattern(pattern: TournamentPattern): void {
    this.selectedPattern = {
      species: pattern.species,
      waterClarity: pattern.waterClarity,
      minorSectionOfLake: pattern.minorSectionOfLake,
      style: pattern.style,
      structure: [pattern.structure],
      coverStrategies: [{ cover: pattern.primaryCover, depthOfFishMin: -1, depthOfFishMax: -1 }],
      bait: pattern.bait,
      type: UniversalPatternType.Pattern,
      effectiveness: pattern.effectiveness,
    };
    this.setFirstUseDate();
  },
  selectPatternFromStrategy(strategy: Strategy): void {
    this.selectedPattern = {
      species: strategy.species,
      waterClarity: strategy.waterClarity,
      minorSectionOfLake: strategy.sectionOfLake,
      style: strategy.fishingStyle,
      structure: strategy.structure,
      coverStrategies: strategy.coverStrategies,
      bait: strategy.bait,
      type: UniversalPatternType.Strategy,
      effectiveness: strategy.bait.effectiveness,
    };
    this.setFirstUseDate();
  },
});
