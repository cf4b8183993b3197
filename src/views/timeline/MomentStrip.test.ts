import { DateTime } from 'luxon';
import { autorun, comparer, computed, runInAction } from 'mobx';
import { DAY, HOUR } from '@/helpers/time';
import type { WeatherDay } from '@/lakes/weather';
import { RootStore } from '@/stores/RootStore';
import { Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { MomentStrip } from './MomentStrip';
import type { TimeScale } from './timeScale';

const at = (text: string) => DateTime.fromISO(text, { zone: 'UTC-5' }).toMillis();

const weatherDay = (dayIndex: number, localZoneName: string) => {
  const start = DateTime.fromISO('2026-10-20', { zone: localZoneName }).plus({ days: dayIndex });
  const hourlyBlocks = Array.from({ length: 24 }, (_, hour) => ({
    timestamp: start.toMillis() + hour * HOUR,
    timeOfDay: hour < 12 ? 'Morning' : 'Sunset',
    weather: null,
  }));
  return { dayIndex, localZoneName, hourlyBlocks, weatherBlocks: [] } as unknown as WeatherDay;
};

// The weather opens at the present.
beforeEach(() => vi.useFakeTimers({ now: at('2026-10-20T09:20'), toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

function start(zoneOf: (day: number) => string = () => 'UTC-5') {
  const stores = new RootStore();
  const { uiStore, mapStore } = stores;
  runInAction(() => {
    uiStore.activeTab = Route.Map;
    uiStore.weatherForDays = [-2, -1, 0, 1, 2, 3, 4, 5, 6].map((day) => weatherDay(day, zoneOf(day)));
    uiStore.updateSelectedTimestamp(at('2026-10-20T09:20'));
  });
  const scale = computed(
    (): TimeScale => ({ min: vm.today - 2 * DAY, max: vm.today + 7 * DAY, zone: vm.zone, width: 9 * 175 }),
    { equals: comparer.structural },
  );
  const vm: MomentStrip = new MomentStrip(stores, () => scale.get());
  const moves: [x: number, isAnimated: boolean][] = [];
  const stop = vm.activate((x, isAnimated) => moves.push([Math.round(x), isAnimated]));
  const selected: unknown[] = [];
  autorun(() => selected.push(mapStore.selectedMapTimestamp));
  selected.length = 0;
  return { uiStore, mapStore, vm, moves, selected, stop };
}

test('the map shows where the strip passes, and the time where it rests is selected once', () => {
  const { uiStore, mapStore, vm, moves, selected } = start();
  vm.begin();
  for (const time of ['2026-10-20T03:00', '2026-10-19T20:00']) {
    vm.preview(at(time));
    expect([mapStore.timelinePreviewTimestamp, mapStore.isTimelineScrubbing]).toEqual([at(time), true]);
  }
  expect(selected).toEqual([]);
  vm.commit(at('2026-10-19T23:30'));
  vm.commit(at('2026-10-19T23:31'));
  expect(selected).toEqual([at('2026-10-19T23:30')]);
  expect([uiStore.selectedDayIndex, mapStore.selectedMapTime]).toEqual([-1, 'Sunset']);
  expect([mapStore.timelinePreviewTimestamp, mapStore.isTimelineScrubbing]).toEqual([selected[0], false]);
  expect(moves).toEqual([]);

  // Back on the same minute nothing is new, but the map has to return.
  vm.begin();
  vm.preview(at('2026-10-20T03:00'));
  vm.commit(at('2026-10-19T23:30'));
  expect(mapStore.timelinePreviewTimestamp).toBe(at('2026-10-19T23:30'));
});

test.each([
  ['the weather opens', ({ uiStore }: ReturnType<typeof start>) => uiStore.openPanel(Panels.WEATHER_MODAL)],
  ['the strip goes away', ({ stop }: ReturnType<typeof start>) => stop()],
])('a time is selected although the strip still glides when %s', (_, interrupt) => {
  const app = start();
  app.vm.begin();
  app.vm.preview(at('2026-10-22T06:00'));
  interrupt(app);
  app.vm.preview(at('2026-10-22T08:00'));
  app.vm.commit(at('2026-10-22T08:00'));
  expect(app.selected).toEqual([at('2026-10-22T06:00')]);
  expect([app.uiStore.selectedDayIndex, app.mapStore.isTimelineScrubbing]).toEqual([2, false]);
  expect(app.mapStore.timelinePreviewTimestamp).toBe(at('2026-10-22T06:00'));
});

test('the strip follows what others select, but not by a minute, and not under the weather', () => {
  const { uiStore, vm, moves } = start();
  const before = vm.selectedOffset;
  runInAction(() => uiStore.updateSelectedTimestamp(at('2026-10-20T09:21')));
  runInAction(() => uiStore.updateSelectedTimestamp(at('2026-10-21T09:20')));
  expect(moves).toEqual([[Math.round(before + 175), true]]);

  uiStore.openPanel(Panels.WEATHER_MODAL);
  runInAction(() => uiStore.updateSelectedTimestamp(at('2026-10-22T09:20')));
  expect(moves).toHaveLength(1);
  uiStore.closePanel();
  expect(moves.at(-1)).toEqual([Math.round(before + 350), false]);

  vm.backToNow();
  expect([uiStore.selectedDayIndex, uiStore.mapStore.selectedMapTimestamp]).toEqual([0, at('2026-10-20T09:20')]);
  expect(moves.at(-1)).toEqual([Math.round(before), false]);
});

test('where clocks change, today and its hours stay where they are on every selected day', () => {
  const { uiStore, vm } = start((day) => (day > 0 ? 'UTC-6' : 'UTC-5'));
  runInAction(() => (uiStore.nowTime = DateTime.fromISO('2026-10-31T12:00Z')));
  for (const day of [0, 2]) {
    uiStore.selectDay(day);
    const [today, noon] = [vm.today, Date.parse('2026-11-02T18:00Z')].map((time) =>
      DateTime.fromMillis(time, { zone: vm.zone }),
    );
    expect([today!.toISO(), noon!.hour]).toEqual(['2026-10-31T00:00:00.000-05:00', 12]);
  }
});
