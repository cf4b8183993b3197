/*
 * Runs the chart's view model on real stores with an artificial tide and a clock that stands at
 * noon on March 10 at the lake. The tests then read its scale, markers and day names.
 */
import { runInAction } from 'mobx';
import { RootStore } from '@/stores/RootStore';
import { computeTideForecast } from '@/views/map/layers/Tides';
import { TideChartVM } from './TideChartVM';

// Faking Date alone leaves timers and promises running as usual.
beforeEach(() => {
  // Without weather the lake lies six hours behind UTC.
  vi.useFakeTimers({ now: Date.parse('2026-03-10T12:00-06:00'), toFake: ['Date'] });
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

/** High water comes half an hour after the start of the run, and every twelve hours. */
function build(cycle: string, from: number) {
  // The hours run from the given one through 48, both included, and the forecast is asked for with
  // ten steps an hour: from -24 on that is 720.
  const stores = new RootStore();
  const { deviceStore, uiStore } = stores;
  const waterLevels = Array.from({ length: 48 - from + 1 }, (_, index) => ({
    hour: from + index,
    value: 2 * Math.cos(((from + index - 0.51) * Math.PI) / 6),
  }));
  const { waterLevels: forecast, extrema } = computeTideForecast(waterLevels, (48 - from) * 10)!;
  runInAction(() => {
    deviceStore.window = { width: 384, height: 800 };
    uiStore.selectedTideForecast = { position: [0, 0], cycle, waterLevels, forecast, extrema };
  });
  return new TideChartVM(stores);
}
/**
 * Shifts by six hours and reads the result as UTC, which gives the month, day and time at the
 * lake.
 */
const clock = (time: number) => new Date(time - 6 * 3_600_000).toISOString().slice(5, 16);

// The first run starts at 6:00 on March 9 at the lake. 72 hours earlier lies before March 8, so
// midnight wins; 24 hours earlier is 6:00 on March 8, so the data wins.
test.each([
  ['two days before today', '20260309_12', -72, '03-08T00:00', '03-11T06:00'],
  ['the first hour of a later forecast', '20260309_12', -24, '03-08T06:00', '03-11T06:00'],
  ['nowhere when the forecast is over', '20260301_12', -24, '03-08T00:00', '03-08T00:00'],
])('the chart begins at %s', (_, cycle, from, min, max) => {
  const { scale } = build(cycle, from);
  expect([clock(scale.min), clock(scale.max), scale.width > 0]).toEqual([min, max, min !== max]);
});

// The forecast ends just as March 12 begins, and that day still gets a name.
test('high and low water have their time and level, days their names', () => {
  const vm = build('20260310_06', -24);
  expect(vm.markers.map(({ clock: time, level }) => `${time} ${level}`).slice(1, 4)).toEqual([
    '6:30 AM -2.0 ft',
    '12:30 PM 2.0 ft',
    '6:30 PM -2.0 ft',
  ]);
  expect(vm.days.map(({ name }) => name)).toEqual(['Yesterday', 'Today', 'Tomorrow', 'Mar 12']);
});
