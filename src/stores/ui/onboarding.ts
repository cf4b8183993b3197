import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { writeJson } from '@/platform/stored';
import { AppMetricTypeCode } from '@/services/metrics';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { type OnboardPanel, onboardSteps } from './vocabulary';

/** How the app greets its user: onboarding, and what is shown once. */
export const onboardingMembers = membersOf<UIStore>()({
  /** Opens onboarding, at its first page unless told otherwise. */
  startOnboard(step: OnboardPanel | undefined = onboardSteps[0]): void {
    this.addAppMetric(AppMetricTypeCode.OnboardStart);
    this.activeOnboardPanel = step ?? null;
  },
  /** Covers the app with the lake-picking map. */
  updateShowSelectLakeMap(isShown: boolean): void {
    this.mapStore.showSelectLakeMap = isShown;
  },

  /** The version whose release notes were shown. */
  setLastVersionUsed(version: string): void {
    keyValue.set(StorageKey.lastVersionUsed, version).catch(() => undefined);
  },
  setHasSeenSurvey(hasSeen: boolean, surveyId: string): void {
    void writeJson(StorageKey.hasSeenSurvey + surveyId, hasSeen);
  },
});
