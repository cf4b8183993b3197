import type { Species } from '@/patterns/vocabulary';
import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { AppMetricTypeCode } from '@/services/metrics';
import { analytics } from '@/services/outside/analytics';
import { attribution } from '@/services/outside/attribution';
import { answerTo, type QuestionAnswer } from '../onboarding/question';
import {
  getSpeciesFromAnswers,
  isBass,
  OnboardingQuestionId,
  VehicleChoices,
  WaterBodyTypeChoices,
} from '../onboarding/questionnaire';
import { membersOf } from './members';
import type { UIStore } from './UIStore';

const boats: readonly (string | null)[] = [VehicleChoices.Boat, VehicleChoices.Kayak];

/** The answers' texts, by question id. */
const textsOf = (answers: readonly QuestionAnswer[]): Record<string, string> =>
  Object.fromEntries(answers.map(({ questionId, choice }) => [questionId, choice.text]));

/** What anglers tell of themselves in the questionnaire. */
export const userProfileMembers = membersOf<UIStore>()({
  /** Keeps the answers so far. */
  saveSurveyAnswers(answers: QuestionAnswer[]): void {
    this.onboardSurveyAnswers = answers;
    this.saveUserProfileAnswer(textsOf(answers));
  },

  /** Tells whoever works with the answers. */
  onUserSurveyComplete(answers: QuestionAnswer[]): void {
    this.saveSurveyAnswers(answers);
    const texts = textsOf(answers);
    const properties = Object.fromEntries(Object.entries(texts).map(([id, text]) => [`onboard_${id}`, text]));
    analytics.identify({ set: properties });
    this.userPropertiesService
      .setProperties(properties)
      .catch((error: unknown) => console.warn('[UIStore] Failed to persist onboarding answers', error));
    void this.customerIOService.updateProfileAttributes(properties);

    const isValuable =
      boats.includes(answerTo(answers, OnboardingQuestionId.VEHICLE)) &&
      answerTo(answers, OnboardingQuestionId.WATER_BODY_TYPE) === WaterBodyTypeChoices.Lake &&
      isBass(this.onboardSurveySpeciesAnswer);
    if (!isValuable) return;
    attribution.logEvent('high_intent_onboard_complete', texts);
    this.addAppMetric(AppMetricTypeCode.ValuableUserOnboardComplete, texts, null);
  },

  saveUserProfileAnswer(texts: Readonly<Record<string, string>>): void {
    void writeJson(StorageKey.userProfileAnswers, texts, '[UIStore::saveUserProfileAnswer]');
  },
  getUserProfileAnswers(): Promise<Record<string, string> | null> {
    return readJson(StorageKey.userProfileAnswers, {}, '[UIStore::getUserProfileAnswers]');
  },

  get onboardSurveySpeciesAnswer(): Species | null {
    return getSpeciesFromAnswers(this.onboardSurveyAnswers);
  },
  /** Answered in an earlier run, it is read from the account. */
  get onboardSurveyProductAnswer(): string | null {
    if (this.onboardSurveyAnswers) return answerTo(this.onboardSurveyAnswers, OnboardingQuestionId.PRODUCT);
    return this.userPropertiesService.getCachedValue(`onboard_${OnboardingQuestionId.PRODUCT}`) as string | null;
  },
});
