import { DateTime } from 'luxon';
import { runInAction } from 'mobx';
import type { WeatherDetail } from '@/lakes/weather';
import { buildWeather } from '@/lakes/weatherDays';
import { RootStore } from '../RootStore';
import type { UIStore } from '../ui/UIStore';
import { testLake } from './testLake';

const zone = 'UTC-5';

/** A time in October at a lake in Texas. On the 20th, its periods change at 8:36, 13:07 and 17:38. */
export const at = (time: string, day = 20) => DateTime.fromISO(`2026-10-${day}T${time}`, { zone });

const location = { longitude: -95.6, latitude: 32.9 };

/** Nine days of weather from October 18th on, by the clocks of a zone. */
export function forecast(now: DateTime, zoneName = zone) {
  const hours = Array.from({ length: 9 * 24 }, (_, hour) => {
    const dateTime = at('00:00', 18).setZone(zoneName, { keepLocalTime: true }).plus({ hours: hour });
    const sky = { skyCondition: 'Clear', windSpeed: 3 };
    return { dateTime, refreshedOn: dateTime, temperature: dateTime.hour, ...sky } as WeatherDetail;
  });
  return buildWeather(location, hours, now.setZone(zoneName), false);
}

/** The app on October 20th with nine days of weather. Needs a fake date. */
export function startWithForecast(time: string) {
  const stores = new RootStore();
  const { uiStore } = stores;
  const setClock = (now: DateTime) => {
    vi.setSystemTime(now.toMillis());
    uiStore.updateNowTime();
  };
  setClock(at(time));
  runInAction(() => {
    uiStore.selectedLake = testLake({ location });
    uiStore.weatherForDays = forecast(at(time));
  });
  return { stores, uiStore, setClock };
}

/** Day and period of the advice, and the map's moment. */
export function momentText({ selectedDayIndex, mapStore }: UIStore) {
  const moment = DateTime.fromMillis(mapStore.selectedMapTimestamp, { zone }).toFormat('d HH:mm');
  return `${selectedDayIndex} ${mapStore.selectedMapTime} ${moment}`;
}
