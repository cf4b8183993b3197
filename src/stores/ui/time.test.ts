import { DateTime } from 'luxon';
import { runInAction } from 'mobx';
import type { WeatherDetail } from '@/lakes/weather';
import { buildWeather } from '@/lakes/weatherDays';
import { RootStore } from '../RootStore';
import { testLake } from '../testing/testLake';
import type { UIStore } from './UIStore';

const zone = 'UTC-5';
/** A day at a lake in Texas: sunrise until 8:23, noon at 13:20, sunset from 17:40 on. */
const at = (time: string, day = 20) => DateTime.fromISO(`2026-10-${day}T${time}`, { zone });

beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));

function start(time: string) {
  const { uiStore } = new RootStore();
  const hours = Array.from({ length: 9 * 24 }, (_, hour) => {
    const dateTime = at('00:00', 18).plus({ hours: hour });
    return { dateTime, refreshedOn: dateTime, temperature: dateTime.hour, windSpeed: 3 } as WeatherDetail;
  });
  const location = { longitude: -95.6, latitude: 32.9 };
  const setClock = (now: DateTime) => {
    vi.setSystemTime(now.toMillis());
    uiStore.updateNowTime();
  };
  setClock(at(time));
  runInAction(() => {
    uiStore.selectedLake = testLake({ location });
    uiStore.weatherForDays = buildWeather(location, hours, at(time), false);
  });
  return { uiStore, setClock };
}

const pick = (time: string, day?: number) => (ui: UIStore) => ui.updateSelectedTimestamp(at(time, day).toMillis());

test.each<[string, (ui: UIStore) => void, string]>([
  ['nobody has chosen', () => {}, '0 Afternoon 20 15:00'],
  [
    'a period of today that is over by then',
    (ui) => ui.updateSelectedTimeOfDayAndTimestamp('Morning'),
    '0 Afternoon 20 10:52',
  ],
  ['a period that is still to come', (ui) => ui.updateSelectedTimeOfDayAndTimestamp('Sunset'), '0 Sunset 20 18:25'],
  ['tomorrow for the advice', (ui) => ui.selectDay(1), '1 Sunrise 20 15:00'],
  ['the same time tomorrow', (ui) => ui.selectDayAndTimestamp(1), '1 Sunrise 21 08:00'],
  ['a moment of a past day', pick('23:30', 19), '-1 Sunset 19 23:30'],
  ['a moment beyond the forecast', pick('12:00', 28), '6 Sunrise 28 12:00'],
  ['the present, by hand', pick('08:00'), '0 Afternoon 20 15:00'],
  [
    'a moment under a finger that was taken back',
    (ui) => [ui.previewTimestamp(0), ui.cancelPreview()],
    '0 Afternoon 20 15:00',
  ],
])('from 8:00 to 15:00: %s', (_, choose, expected) => {
  const { uiStore, setClock } = start('08:00');
  expect(uiStore.selectedTimeOfDay).toBe('Sunrise');
  choose(uiStore);
  setClock(at('15:00'));
  const { selectedMapTime, selectedMapTimestamp, isTimelineScrubbing } = uiStore.mapStore;
  const moment = DateTime.fromMillis(selectedMapTimestamp, { zone }).toFormat('d HH:mm');
  expect(`${uiStore.selectedDayIndex} ${selectedMapTime} ${moment}`).toBe(expected);
  expect(isTimelineScrubbing).toBe(false);
});
