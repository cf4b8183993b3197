import type { BaitEntry } from './BaitEntry';
import { getBaitEntries } from './baitEntries';
import type { DatabaseWrapper } from './DatabaseWrapper';
import type { PatternOptionSet } from './patternOptions';
import { strategies, type FishingConditions } from './strategies';
import type { Strategy, TournamentPattern } from './strategy';
import { tournamentStrategies } from './tournamentStrategies';
import type { LakeType } from '@/lakes/vocabulary';
import type { FishingStyle } from './vocabulary';

/** The engine's questions to the fishing databases. */
export class StrategyDB {
  constructor(readonly db: DatabaseWrapper) {}

  /** Fails only for a species without a database. */
  strategies(style: FishingStyle, conditions: FishingConditions): Promise<Strategy[]> {
    return strategies(this.db, style, conditions);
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
