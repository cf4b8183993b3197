import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { AppMetricTypeCode } from '@/services/metrics';
import type { QuestionAnswer } from '@/stores/onboarding/question';
import { questions, version } from '@/stores/onboarding/questionnaire';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { themedPicture } from '@/theme/images/themedPicture';
import type { UITheme } from '@/theme/UITheme';
import { ComingPictures } from '@/views/shared/ComingPictures';
import { useDelay } from '@/views/shared/useDelay';
import { QAFlowView } from './questions/QAFlowView';

/** An account that has answered already is recognised meanwhile, as a rule. */
const RECOGNITION_TIME = 300;

/** What the next pages show. */
const comingPictures = (theme: UITheme) => [
  ...questions.flatMap(({ choices }) =>
    choices.flatMap(({ picture, image }) => (picture ? themedPicture(picture, theme) : (image ?? []))),
  ),
  ImageAssets.allowLocationPermissionOnboard,
  themedPicture('allowNotificationsOnboardAndroid', theme),
  ImageAssets.fennickStoreIcon,
  ImageAssets.searchCrosshair,
  ImageAssets.mapboxLogo,
  ImageAssets.mapboxInfo,
  ImageAssets.info,
  ImageAssets.location,
  ImageAssets.locationDisabled,
];

/** Asks new users about their fishing. */
export const UserProfileQuestions = observer(function UserProfileQuestions({ onClose }: { onClose: () => void }) {
  const { uiStore } = useStores();

  const onAnswer = ({ questionId, choice }: QuestionAnswer, isFirstAnswer: boolean, answers: QuestionAnswer[]) => {
    uiStore.saveSurveyAnswers(answers);
    const index = questions.findIndex(({ id }) => id === questionId);
    if (!isFirstAnswer) return;
    const details = { index: index + 1, question: questions[index]?.text, answer: choice.text, version };
    uiStore.addAppMetric(AppMetricTypeCode.OnboardQuestionAnswered, details);
  };

  if (!useDelay(RECOGNITION_TIME)) return null;
  return (
    <View style={{ flex: 1, paddingTop: uiStore.safeAreaInsets.top }}>
      <ComingPictures pictures={comingPictures(uiStore.uiTheme)} />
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
