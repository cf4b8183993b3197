import { comparer, reaction, runInAction } from 'mobx';
import type { LakeCharacteristics } from '@/lakes/conditions';
import type { Situation } from '@/patterns/situation';
import type { UIStore } from './UIStore';

export type AdviceList =
  | 'strategies'
  | 'currentStrategies'
  | 'tournamentPatterns'
  | 'currentTournamentPatterns'
  | 'seasonPatterns';

/** Keeps one list of advice up to date: asks the pattern engine whenever the question changes. */
export class Advisor<List extends AdviceList> {
  constructor(
    readonly store: UIStore,
    readonly list: List,
    /** Null while there is nothing to ask about. */
    readonly getSituation: () => Situation | null,
    readonly find: (situation: Situation, lake: LakeCharacteristics | null) => Promise<UIStore[List]>,
  ) {}

  /** `delay`: who drags through the hours gets one query, not twenty. */
  start(delay = 0) {
    const { store, list, getSituation } = this;
    reaction(
      () => [getSituation(), store.selectedLakeCharacteristics],
      () => void this.fill(),
      { delay },
    );
    // At its next tick the clock gives the databases another chance.
    reaction(
      () => store.nowTime,
      () => {
        if (store.failedAdvice.has(list)) void this.fill();
      },
    );
  }

  private async fill() {
    const { store, list } = this;
    const situation = this.getSituation();
    let found: UIStore[List] | null = null;
    let hasFailed = false;
    try {
      if (situation) found = await this.find(situation, store.selectedLakeCharacteristics);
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
      if (!comparer.structural(found, store[list])) store[list] = found;
    });
  }
}
