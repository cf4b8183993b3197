import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { AppMetricTypeCode } from '@/services/metrics';
import type { QuestionAnswer } from '@/stores/onboarding/question';
import { questions, version } from '@/stores/onboarding/questionnaire';
import { useStores } from '@/stores/StoresContext';
import { QAFlowView } from './questions/QAFlowView';

/** Asks new users about their fishing. */
export const UserProfileQuestions = observer(function UserProfileQuestions({ onClose }: { onClose: () => void }) {
  const { uiStore } = useStores();

  const onAnswer = ({ questionId, choice }: QuestionAnswer, isFirstAnswer: boolean, answers: QuestionAnswer[]) => {
    uiStore.saveSurveyAnswers(answers);
    const index = questions.findIndex(({ id }) => id === questionId);
    if (!isFirstAnswer) return;
    const details = { index: index + 1, question: questions[index]?.text, answer: choice.text, version };
    uiStore.addAppMetric(AppMetricTypeCode.OnboardQuestionAnswered, JSON.stringify(details), Object.keys(details));
  };

  return (
    <View style={{ flex: 1, paddingTop: uiStore.safeAreaInsets.top }}>
      <QAFlowView
        questions={questions}
        answers={uiStore.onboardSurveyAnswers}
        isBottomSheet={false}
        onAnswer={onAnswer}
        onComplete={(answers) => {
          uiStore.onUserSurveyComplete(answers);
          onClose();
        }}
      />
    </View>
  );
});
