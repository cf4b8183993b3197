import type { LakeCharacteristics } from '@/lakes/conditions';
import { filterLegacyPatterns, filterTournamentPatterns } from './filterPatterns';
import { getLakeTypeDependingOnSpecies, strategyInputs, type Situation } from './situation';
import type { Strategy, TournamentPattern } from './strategy';
import type { StrategyDB } from './StrategyDB';
import { FishingStyle } from './vocabulary';

/** The present and the selected time often raise the same question, one a moment later. Then they share the answer. */
const MEMORY = 100;

/** Answers how to fish a lake in a situation: what the databases know, as far as it fits the lake, ranked. */
export class PatternEngine {
  private readonly recentAnswers = new Map<string, Promise<unknown>>();

  constructor(readonly db: StrategyDB) {}

  strategies(situation: Situation, characteristics: LakeCharacteristics | null): Promise<Strategy[]> {
    return this.remember(['strategies', situation, characteristics], async () => {
      const { lakeType, options } = situation;
      const inputs = strategyInputs(situation);
      const found = await this.db.strategies(options.style ?? FishingStyle.Shallow, {
        lakeType,
        season: inputs.season,
        windSpeedCategory: inputs.windSpeedCategory,
        lakeLevel: inputs.waterLevel,
        timeOfDayInput: inputs.timeOfDayInput,
        isCurrentFlowing: inputs.isCurrentFlowing,
        vegetation: inputs.isGrassPresent,
        isSunny: inputs.isSunny,
        species: options.species,
      });
      return filterLegacyPatterns(found, characteristics);
    });
  }

  tournamentPatterns(situation: Situation, characteristics: LakeCharacteristics | null): Promise<TournamentPattern[]> {
    return this.remember(['tournamentPatterns', situation, characteristics], async () => {
      const { lakeType, options } = situation;
      const type = getLakeTypeDependingOnSpecies(lakeType, options.species);
      const found = await this.db.tournamentStrategies(type, options);
      return filterTournamentPatterns(found, options, characteristics);
    });
  }

  private remember<Answer>(question: unknown[], find: () => Promise<Answer>): Promise<Answer> {
    const key = JSON.stringify(question);
    const known = this.recentAnswers.get(key);
    if (known) return known as Promise<Answer>;
    const answer = find();
    const forgetSoon = () => setTimeout(() => this.recentAnswers.delete(key), MEMORY);
    answer.then(forgetSoon, forgetSoon);
    this.recentAnswers.set(key, answer);
    return answer;
  }
}
