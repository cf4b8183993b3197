import type { Lake } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { LegacyKey } from '@/platform/StorageKey';
import { appMetricsDb, storedToAppMetric } from '@/services/AppMetricsDatabase';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { endpoints } from '@/services/endpoints';
import {
  type AppMetric,
  mapFennickEventIdToAmplitudeEventId,
  mapFennickEventIdToFirebaseEventId,
} from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { errorReporter } from '@/services/outside/errorReporter';
import { eventLogger } from '@/services/outside/eventLogger';
import { UploadQueue } from '@/services/UploadQueue';

const BATCH_SIZE = 10;

/** Takes every usage event: passes it to the outside services, keeps it and uploads it. */
export class AppMetricsStore {
  initializationPromise: Promise<void> | null = null;
  private readonly uploads = new UploadQueue({
    path: endpoints.userInteractions,
    next: async () => {
      const rows = await appMetricsDb.getMetricsBatch(BATCH_SIZE);
      return rows.length ? [rows] : [];
    },
    bodyOf: (rows) => rows.map(storedToAppMetric),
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
      await appMetricsDb.insertMetricsBatch(
        queue.map((metric) => ({ ...metric, interactionDateTime: new Date(metric.interactionDateTime) })),
      );
    } catch (error) {
      console.error('[AppMetricsStore] Migration failed, will retry on next launch:', error);
      return;
    }
    try {
      await keyValue.remove([LegacyKey.usageRecords]);
    } catch (error) {
      console.warn('[AppMetricsStore] Failed to remove legacy data, may cause duplicates on next launch:', error);
    }
  }

  /** `propertyKeys` names the details that the outside services get too. Never rejects. */
  async add(metric: AppMetric, propertyKeys: readonly string[] = [], lake?: Lake | null) {
    this.tellOutsideServices(metric, propertyKeys, lake);
    try {
      await appMetricsDb.insertMetric(metric);
      if (this.uploads.isOverdue || (await appMetricsDb.getQueueCount()) >= BATCH_SIZE) await this.uploads.flush();
    } catch {
      // The database has logged it, and no usage event is worth troubling the user.
    }
  }

  private tellOutsideServices(metric: AppMetric, propertyKeys: readonly string[], lake?: Lake | null) {
    const analyticsName = mapFennickEventIdToAmplitudeEventId(metric.userInteractionType);
    const loggerName = mapFennickEventIdToFirebaseEventId(metric.userInteractionType);
    const name = analyticsName ?? loggerName;
    if (!name) return;

    const properties = eventProperties(metric, propertyKeys, lake);
    if (analyticsName) {
      analytics.track(analyticsName, { ...properties });
      void this.customerIOService.trackEvent(analyticsName, { ...properties });
    }
    if (loggerName) eventLogger.logEvent(loggerName, { ...properties }).catch(() => undefined);
    errorReporter.addBreadcrumb({ category: 'user_action', message: name, data: properties, level: 'info' });
  }
}

/** What the outside services learn of an event. Details that are empty, false or 0 are left out. */
function eventProperties(metric: AppMetric, propertyKeys: readonly string[], lake?: Lake | null) {
  const details = detailsOf(metric.value);
  const properties: Record<string, unknown> = {
    lakeId: metric.lakeId,
    lakeName: lake?.name,
    lakeState: lake?.state,
    lakeType: lake?.lakeType,
    lakeHasSectionOfLakeMap: lake?.hasSectionOfLakeMap,
    lakeHasWaterClarityMap: lake?.hasTurbidityMap,
  };
  for (const key of ['value', ...propertyKeys]) properties[key] = details[key] || properties[key];
  return Object.fromEntries(Object.entries(properties).filter(([, value]) => value));
}

/** The details of an event as an object; a single value stands under "value". */
function detailsOf(text: string | undefined): Record<string, unknown> {
  if (!text) return {};
  let value: unknown = text;
  try {
    value = JSON.parse(text);
  } catch {
    // Plain text: the value itself.
  }
  return typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : { value };
}
