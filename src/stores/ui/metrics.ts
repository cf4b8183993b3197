import { randomUUID } from '@/platform/randomUUID';
import { Platform } from 'react-native';
import type { Lake } from '@/lakes/Lake';
import { AppMetricTypeCode, type UsageDetails } from '@/services/metrics';
import { getAppVersion } from '@/appVersion';
import { membersOf } from './members';
import type { UIStore } from './UIStore';

/** Events that show that the user really does something with a lake, and not only looks at the first one. */
const realInteractions: ReadonlySet<AppMetricTypeCode> = new Set([
  AppMetricTypeCode.SelectLake,
  AppMetricTypeCode.SelectWaterClarity,
  AppMetricTypeCode.SelectFishingStyle,
  AppMetricTypeCode.SelectSpecies,
  AppMetricTypeCode.StrategyOpened,
  AppMetricTypeCode.PatternOptionsOpened,
  AppMetricTypeCode.PatternOptionsClosed,
  AppMetricTypeCode.PatternOptionsSeasonChanged,
  AppMetricTypeCode.PatternListOpened,
  AppMetricTypeCode.PatternListClarityChanged,
  AppMetricTypeCode.PatternOpened,
  AppMetricTypeCode.WaterClarityMapToolSelected,
  AppMetricTypeCode.WaterClarityMapToolFilterSliderChanged,
  AppMetricTypeCode.WaterInflowPointsToolSelected,
  AppMetricTypeCode.WaterInflowPointsToolFilterSliderChanged,
  AppMetricTypeCode.BestAreaSelected,
  AppMetricTypeCode.StrategyListOpened,
  AppMetricTypeCode.WaterClarityLayerSelected,
  AppMetricTypeCode.WaterInflowPointsLayerSelected,
  AppMetricTypeCode.BestAreasLayerSelected,
  AppMetricTypeCode.TournamentPatternsLayerSelected,
  AppMetricTypeCode.PatternsLayerSelected,
  AppMetricTypeCode.LakeLevelChartOpened,
  AppMetricTypeCode.CurrentFlowChartOpened,
]);

/** Usage records and the sessions that they belong to. */
export const metricMembers = membersOf<UIStore>()({
  /** Records a usage event. It belongs to the given lake, to none when that is null, or else to the selected lake. */
  addAppMetric(type: AppMetricTypeCode, details?: UsageDetails, lake?: Lake | null): void {
    this.setHasUserSelectedAnyLake(type);
    const now = new Date();
    const subject = lake === undefined && this.hasUserSelectedAnyLake ? this.selectedLake : lake;
    void this.appMetricsStore.add(
      {
        userId: this.userGuid ?? undefined,
        userInteractionType: type,
        details,
        lakeId: subject?.id,
        interactionDateTime: now,
        isOrvelUser: true,
        secondsSinceAppOpened: Math.round((now.getTime() - this.appOpenedTime) / 1000),
        platform: Platform.OS,
        appVersion: getAppVersion(),
        environment: this.appEnvironment,
        sessionId: this.sessionId ?? undefined,
      },
      subject,
    );
  },

  /** Without a kind of event the interaction is a real one. */
  setHasUserSelectedAnyLake(type?: AppMetricTypeCode): void {
    if (type === undefined || realInteractions.has(type)) this.hasUserSelectedAnyLake = true;
  },

  /** A session lasts while the app is in front. */
  startSession(): void {
    this.appOpenedTime = Date.now();
    this.sessionId = randomUUID().slice(0, 8);
    this.addAppMetric(AppMetricTypeCode.SessionStart);
  },

  stopSession(): void {
    if (this.sessionId === null) return;
    this.addAppMetric(AppMetricTypeCode.SessionEnd);
    this.sessionId = null;
  },
});
