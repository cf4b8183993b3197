import { runInAction } from 'mobx';
import { at, momentText, startWithForecast } from '@/stores/testing/forecast';
import { DayAndPeriodVM } from './DayAndPeriodVM';

beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

const [SUNRISE, MORNING, , SUNSET] = [0, 1, 2, 3];
const now = '0 Afternoon 20 15:00';
const past = '-2 Afternoon 18 10:00';

// At three in the afternoon. On the map another day moves the map's moment too; the list of baits leaves it alone.
test.each<[string, [day: number, time: string], (vm: DayAndPeriodVM) => void, onMap: string, onBaits?: string]>([
  ['the next day', [20, '15:00'], (vm) => vm.selectNextDay(1), '1 Afternoon 21 15:00', '1 Afternoon 20 15:00'],
  ['a day before today', [20, '15:00'], (vm) => vm.selectNextDay(-1), now],
  ['from a past day on', [18, '10:00'], (vm) => vm.selectNextDay(1), '1 Morning 21 10:00', '1 Afternoon 18 10:00'],
  ['from a past day back', [18, '10:00'], (vm) => vm.selectNextDay(-1), past],
  ['back to today', [21, '15:00'], (vm) => vm.selectNextDay(-1), now, '0 Afternoon 21 15:00'],
  ['beyond the last day', [26, '10:00'], (vm) => vm.selectNextDay(1), '6 Morning 26 10:00'],
  ['a period', [22, '10:00'], (vm) => vm.onChangeTime(SUNRISE!), '2 Sunrise 22 07:52'],
  ['a period that is over', [20, '15:00'], (vm) => vm.onChangeTime(MORNING!), now],
  ['a period, from a past day', [18, '10:00'], (vm) => vm.onChangeTime(SUNSET!), '0 Sunset 20 18:23'],
  ['a period that is over, from a past day', [18, '10:00'], (vm) => vm.onChangeTime(MORNING!), past],
  ['back to now', [18, '10:00'], (vm) => vm.reset(), now],
])('%s', (_, [day, time], act, onMap, onBaits = onMap) => {
  for (const [movesMap, expected] of [
    [true, onMap],
    [false, onBaits],
  ] as const) {
    const { uiStore } = startWithForecast('15:00');
    uiStore.updateSelectedTimestamp(at(time, day).toMillis());
    act(new DayAndPeriodVM(uiStore, movesMap));
    expect(momentText(uiStore)).toBe(expected);
  }
});

test('on a past day, back to now is the start of that day', () => {
  const { uiStore } = startWithForecast('15:00');
  runInAction(() => (uiStore.backCastDate = at('00:00').toUTC()));
  const vm = new DayAndPeriodVM(uiStore, true);
  uiStore.selectToday();
  expect(momentText(uiStore)).toBe('0 Sunrise 20 07:00');
  vm.onChangeTime(MORNING!);
  expect(vm.isAtResetState).toBe(false);
  vm.reset();
  expect([momentText(uiStore), vm.isAtResetState]).toEqual(['0 Sunrise 20 00:00', true]);
});

test('what can be chosen, in the evening and on the last day', () => {
  const { uiStore, setClock } = startWithForecast('15:00');
  const vm = new DayAndPeriodVM(uiStore);
  expect(vm.weatherForDay).toEqual({ dayText: 'Today', segmentEnabled: [false, false, true, true] });
  setClock(at('21:00'));
  expect(vm).toMatchObject({ selectedTimeIndex: SUNSET, isAfterSunsetToday: true, isAtResetState: true });
  expect(vm.weatherForDay!.segmentEnabled).toEqual([false, false, false, true]);
  uiStore.selectDay(6);
  expect(vm).toMatchObject({ isAfterSunsetToday: false, isAtResetState: false });
  expect(vm.dayButtonsEnabled).toEqual({ previous: true, next: false });
  expect(vm.weatherForDay).toEqual({ dayText: 'Mon, Oct 26', segmentEnabled: [true, true, true, true] });
});
