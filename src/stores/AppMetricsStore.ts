/*
 * Sends each usage event two ways: straight to the outside services, and into a local database
 * that an upload queue empties in batches. `add` does both in that order, then starts an upload
 * once enough rows wait or one is overdue. `init` feeds the same database with events kept under
 * an older storage key, so they go out by the same path.
 */
import type { Lake } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { LegacyKey } from '@/platform/StorageKey';
import { appMetricsDb, storedToAppMetric } from '@/services/AppMetricsDatabase';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { endpoints } from '@/services/endpoints';
import {
  type AppMetric,
  detailsText,
  mapFennickEventIdToAmplitudeEventId,
  mapFennickEventIdToFirebaseEventId,
  sharedDetailsOf,
  type UsageRecord,
} from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { errorReporter } from '@/services/outside/errorReporter';
import { eventLogger } from '@/services/outside/eventLogger';
import { UploadQueue } from '@/services/UploadQueue';

/**
 * Both the number of waiting rows that starts an upload and the most rows one batch holds.
 */
const BATCH_SIZE = 10;

/** Takes every usage event: passes it to the outside services, keeps it and uploads it. */
export class AppMetricsStore {
  initializationPromise: Promise<void> | null = null;
  private readonly uploads = new UploadQueue({
    path: endpoints.userInteractions,
    // Yields a list of batches: one with up to ten rows, or an empty list when nothing waits, so
    // that no empty batch is handed on.
    next: async () => {
      const rows = await appMetricsDb.getMetricsBatch(BATCH_SIZE);
      return rows.length ? [rows] : [];
    },
    bodyOf: (rows) => rows.map(storedToAppMetric),
    // Deletes by id just the rows of the batch, so events recorded during the upload stay: of 11
    // rows, ten go and one remains.
    remove: (rows) => appMetricsDb.deleteMetricsByIds(rows.map(({ id }) => id)),
    count: appMetricsDb.getQueueCount,
    clear: appMetricsDb.clearAllMetrics,
  });

  constructor(readonly customerIOService: CustomerIOService) {}

  /** Takes over the events of an older version. */
  async init() {
    try {
      const text = await keyValue.get(LegacyKey.usageRecords);
      if (!text) return;
      const queue = JSON.parse(text) as AppMetric[];
      if (!queue.length) return;
      // JSON has turned the dates into text, so they become `Date` objects again before the
      // insert.
      await appMetricsDb.insertMetricsBatch(
        queue.map((metric) => ({ ...metric, interactionDateTime: new Date(metric.interactionDateTime) })),
      );
    } catch (error) {
      // Returning here leaves the old key in place, so the events can be read again at the next
      // start.
      console.error('[AppMetricsStore] Migration failed, will retry on next launch:', error);
      return;
    }
    // Removal comes after the insert and has its own `try`: a failure in between can repeat events
    // but not lose them.
    try {
      await keyValue.remove([LegacyKey.usageRecords]);
    } catch (error) {
      console.warn('[AppMetricsStore] Failed to remove legacy data, may cause duplicates on next launch:', error);
    }
  }

  /** Never rejects. */
  async add(record: UsageRecord, lake?: Lake | null) {
    // Comes before the insert, so a failing database doesn't keep the event from the outside
    // services.
    this.tellOutsideServices(record, lake);
    try {
      await appMetricsDb.insertMetric({ ...record, value: detailsText(record) });
      // The new row is already stored and counts itself, so the tenth event starts the upload.
      // When one is overdue, the count isn't queried.
      if (this.uploads.isOverdue || (await appMetricsDb.getQueueCount()) >= BATCH_SIZE) await this.uploads.flush();
    } catch {
      // The database has logged it, and no usage event is worth troubling the user.
    }
  }

  private tellOutsideServices(record: UsageRecord, lake?: Lake | null) {
    const analyticsName = mapFennickEventIdToAmplitudeEventId(record.userInteractionType);
    const loggerName = mapFennickEventIdToFirebaseEventId(record.userInteractionType);
    // Either name may be absent. An event with neither is still stored by `add`, but told to
    // nobody outside.
    const name = analyticsName ?? loggerName;
    if (!name) return;

    const properties = eventProperties(record, lake);
    if (analyticsName) {
      // Each receiver gets its own shallow copy, so none can change the properties the next one
      // sees.
      analytics.track(analyticsName, { ...properties });
      void this.customerIOService.trackEvent(analyticsName, { ...properties });
    }
    if (loggerName) eventLogger.logEvent(loggerName, { ...properties }).catch(() => undefined);
    errorReporter.addBreadcrumb({ category: 'user_action', message: name, data: properties, level: 'info' });
  }
}

/** What the outside services learn of an event. Details that are empty, false or 0 are left out. */
function eventProperties(record: UsageRecord, lake?: Lake | null): Record<string, unknown> {
  const properties = [
    ['lakeId', record.lakeId],
    ['lakeName', lake?.name],
    ['lakeState', lake?.state],
    ['lakeType', lake?.lakeType],
    ['lakeHasSectionOfLakeMap', lake?.hasSectionOfLakeMap],
    ['lakeHasWaterClarityMap', lake?.hasTurbidityMap],
    ...sharedDetailsOf(record),
  ] as const;
  // A false flag therefore looks the same as an unknown lake: `hasTurbidityMap: false` sends no
  // `lakeHasWaterClarityMap` at all.
  return Object.fromEntries(properties.filter(([, value]) => value));
}
