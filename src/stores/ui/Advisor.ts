import { comparer, reaction, runInAction } from 'mobx';
import type { LakeCharacteristics } from '@/lakes/conditions';
import { strategyInputs, type Situation } from '@/patterns/situation';
import { AppMetricTypeCode } from '@/services/metrics';
import type { UIStore } from './UIStore';

export type AdviceList = Lists[keyof Lists];

interface Lists {
  strategies: 'strategies' | 'currentStrategies';
  patterns: 'tournamentPatterns' | 'currentTournamentPatterns';
}

/** Keeps the advice for one moment up to date: asks the pattern engine whenever the question changes. */
export class Advisor {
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
      () => store.nowTime,
      () => {
        if (store.failedAdvice.has(lists.strategies)) void this.findStrategies();
        if (store.failedAdvice.has(lists.patterns)) void this.findPatterns();
      },
    );
  }

  private findStrategies() {
    return this.fill(this.lists.strategies, (...question) => this.store.patternEngine.strategies(...question));
  }
  private findPatterns() {
    return this.fill(this.lists.patterns, (...question) => this.store.patternEngine.tournamentPatterns(...question));
  }

  /** Without a situation there is nothing to ask about. */
  private async fill<List extends AdviceList>(
    list: List,
    find: (situation: Situation, lake: LakeCharacteristics | null) => Promise<UIStore[List]>,
  ) {
    const { store } = this;
    const situation = this.getSituation();
    let found: UIStore[List] | null = null;
    let hasFailed = false;
    try {
      if (situation) found = await find(situation, store.selectedLakeCharacteristics);
    } catch (error) {
      console.error('[Advisor]', error);
      hasFailed = true;
    }
    // Another lake, hour or option may have been picked meanwhile.
    if (situation !== this.getSituation()) return;
    runInAction(() => {
      if (hasFailed) store.failedAdvice.add(list);
      else store.failedAdvice.delete(list);
      // An equal list stays, and with it what is selected.
      if (!comparer.structural(found, store[list])) store[list] = found as UIStore[List];
    });
  }
}
