import type { BaitEntry } from './BaitEntry';
import { getBaitEntries } from './baitEntries';
import type { DatabaseWrapper } from './DatabaseWrapper';
import type { PatternOptionSet } from './patternOptions';
import { strategies } from './strategies';
import type { Strategy, TournamentPattern } from './strategy';
import { tournamentStrategies } from './tournamentStrategies';
import type { LakeType } from '@/lakes/vocabulary';
import type {
  FishingStyle,
  Season,
  Species,
  TimeOfDayInput,
  WaterLevelCategory,
  WindSpeedCategory,
} from './vocabulary';

/** The engine's questions to the fishing databases. */
export class StrategyDB {
  constructor(readonly db: DatabaseWrapper) {}

  /** Fails only for a species without a database. */
  strategies(
    lakeType: LakeType,
    season: Season,
    style: FishingStyle,
    windSpeedCategory: WindSpeedCategory,
    lakeLevel: WaterLevelCategory,
    timeOfDayInput: TimeOfDayInput,
    isCurrentFlowing: boolean,
    vegetation: boolean,
    isSunny: boolean,
    species: Species,
  ): Promise<Strategy[]> {
    return strategies(this.db, style, {
      lakeType,
      season,
      windSpeedCategory,
      lakeLevel,
      timeOfDayInput,
      isCurrentFlowing,
      vegetation,
      isSunny,
      species,
    });
  }

  /** Never fails. */
  tournamentStrategies(lakeType: LakeType, options: PatternOptionSet): Promise<TournamentPattern[]> {
    return tournamentStrategies(this.db, lakeType, options);
  }

  /** The bait library. Never fails. */
  getBaitEntries(): Promise<BaitEntry[]> {
    return getBaitEntries(this.db);
  }
}
