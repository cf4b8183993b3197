import type { Lake } from '@/lakes/Lake';
import type { AppMetricTypeCode } from '@/services/metrics';
import { membersOf } from './members';
import type { UIStore } from './UIStore';

/** Usage records. */
export const metricMembers = membersOf<UIStore>()({
  /** Records a usage event. `propertyKeys` names the details that the analytics services get too. */
  addAppMetric(_type: AppMetricTypeCode, _details?: string, _propertyKeys?: string[], _lake?: Lake | null): void {},
});
