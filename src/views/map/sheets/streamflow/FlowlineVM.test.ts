import { runInAction } from 'mobx';
import { RootStore } from '@/stores/RootStore';
import { FlowlineVM } from './FlowlineVM';

const HOUR = 3_600_000;

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-09T15:00Z'), toFake: ['Date'] });
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

function build(monthlyAverages: (number | undefined)[], hours = [-3, 0, 3]) {
  const stores = new RootStore();
  const { mapStore, uiStore } = stores;
  runInAction(() => {
    uiStore.selectedFlowline = {
      comid: 1,
      cycle: '2026030912',
      monthlyAverages,
      forecast: hours.map((hour) => ({ hour, value: 95 })),
    };
  });
  return { mapStore, vm: new FlowlineVM(stores) };
}

test('the chart shows nine days from the day before yesterday, and the flow of its run', () => {
  const { mapStore, vm } = build([1, 2, 1234]);
  expect(vm.columns.map(({ at, text }) => [(at * 9).toFixed(2), text])).toEqual([
    ['1.00', 'Mar 8'],
    ['2.00', undefined],
    ['3.00', 'Mar 10'],
    ['4.00', undefined],
    ['5.00', 'Mar 12'],
    ['6.00', undefined],
    ['7.00', 'Mar 14'],
    ['8.00', undefined],
  ]);
  expect(vm.flows.xs.map((time) => new Date(time).getUTCHours())).toEqual([9, 12, 15]);
  expect([vm.maxFlow, vm.averageText]).toEqual([100, '1.2K CFS']);

  // The sheet stays open when the app comes back to the front, and hears of a newer run.
  runInAction(() => (mapStore.latestFlowForecastMap = { cycle: '2026030918', tilePath: 'flow.pmtiles' }));
  expect(new Date(vm.flows.xs[0]!).getUTCHours()).toBe(9);
});

test('a stream without a history says so, and keys leave the map its moment', () => {
  const { mapStore, vm } = build([]);
  expect(vm.averageText).toBeNull();
  const before = mapStore.selectedMapTimestamp;
  vm.step(1);
  vm.step(1);
  expect([vm.selectedTime - before, mapStore.selectedMapTimestamp]).toEqual([6 * HOUR, before]);
  for (let press = 0; press < 100; press++) vm.step(1);
  expect(vm.selectedTime).toBe(vm.scale.max);
  vm.release();
  expect(vm.selectedTime).toBe(before);
});
