import type { BaitEntry } from './BaitEntry';
import { getBaitEntries } from './baitEntries';
import type { DatabaseWrapper } from './DatabaseWrapper';
import type { PatternOptionSet } from './patternOptions';
import { strategies, type FishingConditions } from './strategies';
import type { Strategy, TournamentPattern } from './strategy';
import { tournamentStrategies } from './tournamentStrategies';
import type { LakeType } from '@/lakes/vocabulary';
import type { FishingStyle } from './vocabulary';

/** The engine's questions to the fishing databases. All of them reject when a database can't be read. */
export class StrategyDB {
  constructor(readonly db: DatabaseWrapper) {}

  strategies(style: FishingStyle, conditions: FishingConditions): Promise<Strategy[]> {
    return strategies(this.db, style, conditions);
  }

  tournamentStrategies(lakeType: LakeType, options: PatternOptionSet): Promise<TournamentPattern[]> {
    return tournamentStrategies(this.db, lakeType, options);
  }

  /** The bait library. */
  getBaitEntries(): Promise<BaitEntry[]> {
    return getBaitEntries(this.db);
  }
}
