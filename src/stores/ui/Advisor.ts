import { comparer, reaction, runInAction } from 'mobx';
import type { LakeCharacteristics } from '@/lakes/conditions';
import { strategyInputs, type Situation } from '@/patterns/situation';
import { AppMetricTypeCode } from '@/services/metrics';
import type { UIStore } from './UIStore';

interface Lists {
  strategies: 'strategies' | 'currentStrategies';
  patterns: 'tournamentPatterns' | 'currentTournamentPatterns';
}

/** Keeps the advice for one moment up to date: asks the pattern engine whenever the question changes. */
export class Advisor {
  private mayHaveFailed = false;

  constructor(
    readonly store: UIStore,
    readonly getSituation: () => Situation | null,
    readonly lists: Lists,
  ) {}

  /** `delay`: who drags through the hours gets one query, not twenty. */
  start(delay = 0) {
    const { store, getSituation, lists } = this;
    reaction(getSituation, () => (store[lists.strategies] = null));
    reaction(
      () => (store[lists.strategies]?.length === 0 ? getSituation() : null),
      (situation) => {
        if (!situation) return;
        store.addAppMetric(AppMetricTypeCode.NoStrategiesForInputs, strategyInputs(situation));
      },
    );

    const question = () => [getSituation(), store.selectedLakeCharacteristics];
    reaction(question, () => void this.findStrategies(), { delay });
    reaction(question, () => void this.findPatterns());
    // At its next tick the clock gives the databases another chance.
    reaction(
      () => store.effectiveNow,
      () => {
        if (!this.mayHaveFailed) return;
        this.mayHaveFailed = false;
        void this.findStrategies();
        void this.findPatterns();
      },
    );
  }

  private async findStrategies() {
    const { store, lists } = this;
    const found = await this.ask((...question) => store.patternEngine.strategies(...question));
    if (isNew(found, store[lists.strategies])) runInAction(() => (store[lists.strategies] = found));
  }

  private async findPatterns() {
    const { store, lists } = this;
    const found = await this.ask((...question) => store.patternEngine.tournamentPatterns(...question));
    if (isNew(found, store[lists.patterns])) runInAction(() => (store[lists.patterns] = found));
  }

  /** Undefined when there is no answer, or none that is still wanted. */
  private async ask<Answer extends unknown[]>(
    find: (situation: Situation, lake: LakeCharacteristics | null) => Promise<Answer>,
  ) {
    const situation = this.getSituation();
    if (!situation) return null;
    try {
      const found = await find(situation, this.store.selectedLakeCharacteristics);
      // A database that can't be read answers with nothing.
      if (found.length === 0) this.mayHaveFailed = true;
      // Another lake, hour or option may have been picked meanwhile.
      return situation === this.getSituation() ? found : undefined;
    } catch (error) {
      console.error('[Advisor]', error);
      this.mayHaveFailed = true;
      return undefined;
    }
  }
}

/** An equal list stays, and with it what is selected. */
const isNew = <List>(found: List | undefined, shown: List): found is List =>
  found !== undefined && !comparer.structural(found, shown);
