import type { Lake } from '@/lakes/Lake';
import { TimeOfDay } from '@/lakes/timeOfDay';
import type { WeatherDetail } from '@/lakes/weather';
import {
  isDynamicFilterActive,
  isLakeCharacteristicsFilterActive,
  minEffectiveness,
  type PatternOptionSet,
} from './patternOptions';
import { LakeType } from '@/lakes/vocabulary';
import { Species, TimeOfDayInput, WaterLevelCategory, WindSpeedCategory } from './vocabulary';

/** The weather as far as fish care. */
export interface StrategyWeather {
  wind: WindSpeedCategory;
  sunny: boolean;
}

/** What the databases are asked about: a lake at a moment, with the angler's options. */
export interface Situation {
  lakeId: number;
  lakeType: LakeType;
  isCurrentFlowing: boolean;
  options: PatternOptionSet & StrategyWeather & { timeOfDay: TimeOfDayInput };
}

export const strategyWeatherOf = ({
  windSpeed = NaN,
  isCloudy,
  cloudPercent = 100,
}: WeatherDetail): StrategyWeather => ({
  wind: WindSpeedCategory.fromSpeed(windSpeed),
  sunny: isCloudy === undefined ? cloudPercent < 80 : !isCloudy,
});

const inputs: Record<TimeOfDay, TimeOfDayInput> = {
  [TimeOfDay.Sunrise]: TimeOfDayInput.SunriseOrSunset,
  [TimeOfDay.Morning]: TimeOfDayInput.MidMorning,
  [TimeOfDay.Afternoon]: TimeOfDayInput.Afternoon,
  [TimeOfDay.Sunset]: TimeOfDayInput.SunriseOrSunset,
};

export const timeOfDayInputFromTimeOfDay = (period: TimeOfDay | null): TimeOfDayInput =>
  period === null ? TimeOfDayInput.SunriseOrSunset : inputs[period];

/** Only developers may replace the forecast and the engine's own settings; everyone may fish out of the wind. */
export function situationOf(
  { id, lakeType }: Lake,
  weather: StrategyWeather,
  period: TimeOfDay | null,
  options: PatternOptionSet,
  isCurrentFlowing: boolean,
  isDeveloper: boolean,
): Situation {
  const wind = isDeveloper ? (options.wind ?? weather.wind) : weather.wind;
  return {
    lakeId: id,
    lakeType,
    isCurrentFlowing,
    options: {
      ...options,
      ...(!isDeveloper && { minEffectiveness, isDynamicFilterActive, isLakeCharacteristicsFilterActive }),
      sunny: isDeveloper ? (options.sunny ?? weather.sunny) : weather.sunny,
      wind: options.windProtected ? WindSpeedCategory.Low : wind,
      timeOfDay: timeOfDayInputFromTimeOfDay(period),
    },
  };
}

/** Asks for the patterns of the season whatever the weather: every bait is thrown in a medium wind. */
export const inAnyWeather = ({ options, ...situation }: Situation): Situation => ({
  ...situation,
  options: {
    ...options,
    sunny: true,
    wind: WindSpeedCategory.Medium,
    timeOfDay: TimeOfDayInput.Afternoon,
    minEffectiveness: 0,
    isDynamicFilterActive: false,
  },
});

/** What the strategy query goes by, under the names that usage records have for it. */
export const strategyInputs = ({ lakeType, isCurrentFlowing, options }: Situation) => ({
  lakeType,
  season: options.season,
  windSpeedCategory: options.wind,
  waterLevel: options.lakeLevel ?? WaterLevelCategory.Normal,
  timeOfDayInput: options.timeOfDay,
  isCurrentFlowing,
  isGrassPresent: options.vegetation ?? false,
  isSunny: options.sunny,
});

/** Tournament anglers fish lowland reservoirs for these two species as they fish highland ones. */
export const getLakeTypeDependingOnSpecies = (lakeType: LakeType, species: Species): LakeType =>
  lakeType === LakeType.LowlandReservoir && (species === Species.SpottedBass || species === Species.SmallmouthBass)
    ? LakeType.HighlandReservoir
    : lakeType;
