import { DateTime } from 'luxon';
import type { Lake } from './Lake';
import type { LakeWeather, WeatherDay, WeatherDetail, WeatherTimeSliceResource } from './weather';
import { weatherDb } from './WeatherDatabase';
import { buildWeather } from './weatherDays';
import { toWeatherDetail } from './weatherDetails';

type Place = Pick<Lake, 'id' | 'location'>;

/**
 * The weather of lakes, live or, given the `date` of a past day as yyyy-MM-dd, that day's. Whatever arrives is kept.
 */
export class WeatherService {
  /** Null when nothing readable is kept. */
  async getCachedWeatherForLake(lakeId: number, date: string | null = null): Promise<LakeWeather | null> {
    try {
      return await (date ? weatherDb.getPastWeather(lakeId, date) : weatherDb.getWeatherForLake(lakeId));
    } catch {
      return null;
    }
  }

  /** Nobody waits for the write: the weather is on screen already. */
  private saveWeatherForLake(lake: Place, weatherDetails: WeatherDetail[], refreshedOn: DateTime, date: string | null) {
    const weather: LakeWeather = { location: lake.location, lakeId: lake.id, refreshedOn, weatherDetails };
    const write = date ? weatherDb.savePastWeather(weather, date) : weatherDb.saveWeatherForLake(weather);
    write.catch(() => undefined);
  }

  /** Takes the forecast that was just fetched. */
  setWeatherForLake(
    lake: Place,
    slices: readonly WeatherTimeSliceResource[],
    now: DateTime,
    date: string | null = null,
  ): WeatherDay[] | null {
    const refreshedOn = DateTime.now();
    const details = slices.map((slice) => toWeatherDetail(slice, lake.location, refreshedOn));
    this.saveWeatherForLake(lake, details, refreshedOn, date);
    return buildWeather(lake.location, details, now, date !== null);
  }

  /** Adds past hours to the weather that is kept. Hours that it holds already stay as they are. */
  async setHistoricalWeatherForLake(
    lake: Place,
    slices: readonly WeatherTimeSliceResource[],
    now: DateTime,
    date: string | null = null,
  ): Promise<WeatherDay[] | null> {
    const cached = await this.getCachedWeatherForLake(lake.id, date);
    if (!cached?.weatherDetails.length) return null;
    const { refreshedOn, weatherDetails } = cached;
    const known = new Set(weatherDetails.map(({ dateTime }) => dateTime.toMillis()));
    const details = slices
      .map((slice) => toWeatherDetail(slice, lake.location, refreshedOn))
      .filter(({ dateTime }) => !known.has(dateTime.toMillis()))
      .concat(weatherDetails)
      .sort((first, second) => first.dateTime.toMillis() - second.dateTime.toMillis());
    this.saveWeatherForLake(lake, details, refreshedOn, date);
    return buildWeather(lake.location, details, now, date !== null);
  }

  /** The weather that is kept, cut into days. */
  async getWeather(lake: Place, now: DateTime, date: string | null = null): Promise<WeatherDay[] | null> {
    const cached = await this.getCachedWeatherForLake(lake.id, date);
    return cached && buildWeather(lake.location, cached.weatherDetails, now, date !== null);
  }
}
