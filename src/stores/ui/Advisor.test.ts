import { observable, runInAction } from 'mobx';
import type { Situation } from '@/patterns/situation';
import type { Strategy } from '@/patterns/strategy';
import { Species } from '@/patterns/vocabulary';
import { Advisor } from './Advisor';
import type { UIStore } from './UIStore';

test('late advice for the previous lake is dropped', async () => {
  const store = { strategies: null, failedAdvice: new Set() } as UIStore;
  const situation = observable.box<Situation | null>(null, { deep: false });
  const answers: ((found: Strategy[]) => void)[] = [];
  const find = () => new Promise<Strategy[]>((resolve) => answers.push(resolve));
  new Advisor(store, 'strategies', () => situation.get(), find).start();
  for (const lakeType of ['TVA', 'Natural Lake']) runInAction(() => situation.set({ lakeType } as Situation));

  answers[1]!([{ species: Species.SmallmouthBass } as Strategy]);
  answers[0]!([{ species: Species.LargemouthBass } as Strategy]);
  await new Promise((resolve) => setTimeout(resolve));
  expect(store.strategies).toEqual([{ species: Species.SmallmouthBass }]);
});
