import type { LakeSurvey } from '@/services/LakeSurveyQueue';
import { AppMetricTypeCode } from '@/services/metrics';
import { membersOf } from './members';
import type { LakeSurveyPresentation } from './records';
import type { UIStore } from './UIStore';

export const surveyMembers = membersOf<UIStore>()({
  /** Takes what the lake survey sheet collected. A survey without answers only counts as shown. */
  async submitLakeSurvey(survey: LakeSurvey, presentation: LakeSurveyPresentation): Promise<void> {
    if (!survey.LakeId) return;
    if (presentation.answerCount > 0) await this.lakeSurveyQueue.add(survey);
    this.addLakeSurveyPresentation(presentation);
  },

  addLakeSurveyPresentation(presentation: LakeSurveyPresentation): void {
    this.addAppMetric(AppMetricTypeCode.LakeSurveyPresentation, presentation);
    this.lakeSurveyPresentations = [...this.lakeSurveyPresentations, presentation];
  },
});
