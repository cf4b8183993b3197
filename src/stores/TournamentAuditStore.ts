import type { DateTime } from 'luxon';
import { makeAutoObservable } from 'mobx';
import { Platform } from 'react-native';
import { keyValue } from '@/platform/keyValue';
import { LegacyKey, tournamentKeys } from '@/platform/StorageKey';
import { AppEnvironment, AppMetricTypeCode } from '@/services/metrics';
import { tournamentAuditDb, TournamentEventType, type TournamentEvent } from '@/services/TournamentAuditDatabase';
import { getAppVersion } from '@/appVersion';
import type { AppMetricsStore } from './AppMetricsStore';
import { mapLayers, MapType } from './mapLayers';
import type { MapStore } from './MapStore';
import { savedFields } from './savedFields';

const { AppOpened, AppBackgrounded, ModeEnabled, ModeDisabled } = TournamentEventType;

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
    readonly appMetricsStore: Pick<AppMetricsStore, 'add'>,
    readonly mapStore: Pick<MapStore, 'selectedMapLayer'>,
  ) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** Restores the mode and the filter. Never rejects. */
  async init() {
    await savedFields(this, tournamentKeys, { loadComplaint: '[TournamentAuditStore] Failed to load settings:' });
    // The app may have started on a layer that the mode hides.
    this.setTournamentModeEnabled(this.isTournamentModeEnabled);
    // Older versions kept the dates, too.
    const { tournamentFilterStartDate, tournamentFilterEndDate } = LegacyKey;
    keyValue.remove([tournamentFilterStartDate, tournamentFilterEndDate]).catch(() => undefined);
  }

  /** Switching it on leaves a map layer that the mode hides. The caller writes the history. */
  setTournamentModeEnabled(isEnabled: boolean) {
    this.isTournamentModeEnabled = isEnabled;
    const { mapStore } = this;
    if (isEnabled && mapLayers[mapStore.selectedMapLayer].isAdvice) mapStore.selectedMapLayer = MapType.WindEffects;
  }

  openTournamentFilterModal() {
    this.isTournamentFilterModalVisible = true;
  }

  closeTournamentFilterModal() {
    this.isTournamentFilterModalVisible = false;
  }

  setTournamentFilterShowAppOpens(isShown: boolean) {
    this.tournamentFilterShowAppOpens = isShown;
  }

  setTournamentFilterShowModeToggles(isShown: boolean) {
    this.tournamentFilterShowModeToggles = isShown;
  }

  setTournamentFilterStartDate(date: DateTime | null) {
    this.tournamentFilterStartDate = date;
  }

  setTournamentFilterEndDate(date: DateTime | null) {
    this.tournamentFilterEndDate = date;
  }

  logAppOpened() {
    return this.logEvent(AppOpened);
  }

  logAppBackgrounded() {
    return this.logEvent(AppBackgrounded);
  }

  async logModeEnabled() {
    await this.logEvent(ModeEnabled);
    this.logToAppMetrics(AppMetricTypeCode.TournamentModeEnabled);
  }

  async logModeDisabled() {
    await this.logEvent(ModeDisabled);
    this.logToAppMetrics(AppMetricTypeCode.TournamentModeDisabled);
  }

  /** A page of the history as the filter wants it, the newest first. Empty when it can't be read. */
  async getHistoryPaginated(limit: number, offset: number): Promise<TournamentEvent[]> {
    try {
      return await tournamentAuditDb.getEventsFilteredPaginated(limit, offset, {
        kinds: [
          ...(this.tournamentFilterShowAppOpens ? [AppOpened, AppBackgrounded] : []),
          ...(this.tournamentFilterShowModeToggles ? [ModeEnabled, ModeDisabled] : []),
        ],
        from: this.tournamentFilterStartDate?.startOf('day').toMillis() ?? null,
        to: this.tournamentFilterEndDate?.endOf('day').toMillis() ?? null,
      });
    } catch (error) {
      console.error('[TournamentAudit] Failed to get paginated history:', error);
      return [];
    }
  }

  /** Never rejects. */
  private async logEvent(kind: TournamentEventType) {
    try {
      await tournamentAuditDb.insertEvent(kind);
    } catch (error) {
      console.error('[TournamentAudit] Failed to log event to local database:', error);
    }
  }

  /** Unlike other usage events these name neither user nor session. */
  private logToAppMetrics(userInteractionType: AppMetricTypeCode) {
    void this.appMetricsStore.add({
      userInteractionType,
      interactionDateTime: new Date(),
      isOrvelUser: true,
      secondsSinceAppOpened: 0,
      platform: Platform.OS,
      appVersion: getAppVersion(),
      environment: AppEnvironment.Production,
    });
  }
}
