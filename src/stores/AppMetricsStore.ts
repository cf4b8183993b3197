import type { Lake } from '@/lakes/Lake';
import type { CustomerIOService } from '@/services/CustomerIOService';
import type { AppMetric } from '@/services/metrics';

/** Takes every usage event: passes it to the outside services, keeps it and uploads it. */
export class AppMetricsStore {
  initializationPromise: Promise<void> | null = null;

  constructor(readonly customerIOService: CustomerIOService) {}

  /** Opens the database of events. */
  async init() {}

  /** `propertyKeys` names the details that the outside services get too. Never rejects. */
  async add(_metric: AppMetric, _propertyKeys?: string[], _lake?: Lake | null) {}
}
