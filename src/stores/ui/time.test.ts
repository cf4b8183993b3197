import { runInAction } from 'mobx';
import { at, forecast, momentText, startWithForecast } from '../testing/forecast';
import type { UIStore } from './UIStore';

beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

const pick = (time: string, day?: number) => (ui: UIStore) => ui.updateSelectedTimestamp(at(time, day).toMillis());

test.each<[string, (ui: UIStore) => void, string]>([
  ['nobody has chosen', () => {}, '0 Afternoon 20 15:00'],
  [
    'a period of today that is over by then',
    (ui) => ui.updateSelectedTimeOfDayAndTimestamp('Morning'),
    '0 Afternoon 20 10:51',
  ],
  ['a period that is still to come', (ui) => ui.updateSelectedTimeOfDayAndTimestamp('Sunset'), '0 Sunset 20 18:23'],
  ['tomorrow for the advice', (ui) => ui.selectDay(1), '1 Sunrise 20 15:00'],
  ['the same time tomorrow', (ui) => ui.selectDayAndTimestamp(1), '1 Sunrise 21 08:00'],
  ['a moment of a past day', pick('23:30', 19), '-1 Sunset 19 23:30'],
  ['a moment beyond the forecast', pick('12:00', 28), '6 Morning 28 12:00'],
  ['the present, by hand', pick('08:00'), '0 Afternoon 20 15:00'],
])('from 8:00 to 15:00: %s', (_, choose, expected) => {
  const { uiStore, setClock } = startWithForecast('08:00');
  expect(uiStore.selectedTimeOfDay).toBe('Sunrise');
  choose(uiStore);
  setClock(at('15:00'));
  expect(momentText(uiStore)).toBe(expected);
  expect(uiStore.mapStore.isTimelineScrubbing).toBe(false);
});

test('at a lake in another zone the picked moment may belong to another day, and so does the advice', () => {
  const { uiStore } = startWithForecast('08:00');
  uiStore.updateSelectedTimestamp(at('23:30').toMillis());
  expect(momentText(uiStore)).toBe('0 Sunset 20 23:30');
  runInAction(() => (uiStore.weatherForDays = forecast(at('08:00'), 'UTC-4')));
  expect(momentText(uiStore)).toBe('1 Sunrise 20 23:30');
  uiStore.selectDay(2);
  runInAction(() => (uiStore.weatherForDays = forecast(at('08:00'))));
  expect(momentText(uiStore)).toBe('2 Sunrise 20 23:30');
});
