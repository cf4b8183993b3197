import type { DateTime } from 'luxon';
import { makeAutoObservable } from 'mobx';
import type { AppMetricsStore } from './AppMetricsStore';
import type { MapStore } from './MapStore';

/** Tournament mode, which hides what a competitor may not use, and the history that proves it. */
export class TournamentAuditStore {
  isTournamentModeEnabled = false;

  isTournamentFilterModalVisible = false;
  tournamentFilterShowAppOpens = true;
  tournamentFilterShowModeToggles = true;
  /** The first and the last calendar day shown; null leaves that end open. */
  tournamentFilterStartDate: DateTime | null = null;
  tournamentFilterEndDate: DateTime | null = null;

  initializationPromise: Promise<void> | null = null;

  constructor(
    readonly appMetricsStore: AppMetricsStore | null = null,
    readonly mapStore: MapStore | null = null,
  ) {
    makeAutoObservable(
      this,
      { initializationPromise: false, appMetricsStore: false, mapStore: false },
      { autoBind: true, deep: false },
    );
  }

  /** Restores the mode and the filter. Never rejects. */
  async init() {}
}
