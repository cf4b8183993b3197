import { useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { isFlorida } from '@/lakes/UserLake';
import { LakeType } from '@/lakes/vocabulary';
import { answerTo, type QuestionAnswer } from '@/stores/onboarding/question';
import { useStores } from '@/stores/StoresContext';
import { Sheet } from '@/views/shared/Sheet';
import { QAFlowView } from '../questions/QAFlowView';
import { AddLakeQuestionId, addLakeQuestions, getLakeType } from './addLakeQuestions';

/** Names a water from the map and finds out what kind of lake it is. */
export function AddLakeWizardView({ onClose }: { onClose: () => void }) {
  return (
    <Sheet label="Add your lake" snapPoints={['92%']} onClose={onClose}>
      <Questions />
    </Sheet>
  );
}

const Questions = observer(function Questions() {
  const { uiStore } = useStores();
  const { close } = useBottomSheet();
  // The end of the wizard takes the place away while the sheet still closes.
  const [{ name = '', state }] = useState(() => uiStore.onboardMapQueryResult?.placeResult ?? {});
  const isComplete = useRef(false);

  const complete = (answers: QuestionAnswer[]) => {
    // A second press reaches the sheet while it closes.
    if (isComplete.current) return;
    isComplete.current = true;
    const lakeType = getLakeType(answers, state) ?? LakeType.LowlandReservoir;
    void uiStore.addLakeWizardComplete(answerTo(answers, AddLakeQuestionId.START) ?? '', lakeType, []);
    close();
  };
  return (
    <QAFlowView
      questions={addLakeQuestions(name)}
      isBottomSheet
      // One page is enough where the state says the rest.
      isDoneEarly={(answer) => answer?.questionId === AddLakeQuestionId.START && isFlorida(state)}
      onClose={close}
      onComplete={complete}
    />
  );
});
