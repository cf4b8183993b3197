import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewProps } from 'react-native';
import { useWayBack } from '@/platform/wayBack';
import { QuestionType } from '@/stores/onboarding/question';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { SheetTextInput } from '@/theme/controls/SheetTextInput';
import { CloseButton } from '@/views/shared/CloseButton';
import { useColumnInset } from '@/views/shared/useColumnInset';
import { useSheetDelay } from '@/views/shared/useDelay';
import { PageButtons } from '../PageButtons';
import { choiceLayoutOf } from './choices';
import { FlickerButton } from './FlickerButton';
import { QAFlowModel, type QAFlowHost } from './QAFlowModel';

interface Props extends QAFlowHost {
  isBottomSheet: boolean;
  /** Without it the flow can't be closed. */
  onClose?: () => void;
}

/** A table of questions, one on each page. What it is given counts when it opens. */
export const QAFlowView = observer(function QAFlowView({ isBottomSheet, onClose, ...host }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { colors } = uiStore;
  const { isLow } = deviceStore;
  const [model] = useState(() => new QAFlowModel(host));
  const isSheetOpen = useSheetDelay();
  const inset = useColumnInset();
  const { currentAnswer, currentQuestion, doneEnabled } = model;
  useWayBack(model.backEnabled ? model.back : undefined);

  return (
    <View style={styles.fill}>
      <View
        role="progressbar"
        aria-label="Progress"
        aria-valuenow={Math.round(parseFloat(model.progress))}
        style={[styles.track, { backgroundColor: colors.textPrimaryAlphaTen }]}
      >
        <View style={[styles.bar, { width: model.progress, backgroundColor: colors.vibrantBlue }]} />
      </View>
      <View style={styles.fill}>
        {(isSheetOpen || !isBottomSheet) && (
          <BottomSheetConditionalScrollView
            key={currentQuestion.id}
            isBottomSheet={isBottomSheet}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[
              styles.content,
              // In one object: the sheet's list takes no third.
              { paddingTop: isLow ? 10 : 24, paddingHorizontal: 20 + (isBottomSheet ? 0 : inset) },
            ]}
          >
            <Question model={model} />
          </BottomSheetConditionalScrollView>
        )}
        <Gradient
          css={`linear-gradient(${colors.panelPrimaryAlphaZero}, ${colors.panelPrimary})`}
          pointerEvents="none"
          style={styles.fade}
        />
      </View>
      <PageButtons
        isInSheet={isBottomSheet}
        quiet={model.backEnabled && { label: 'BACK', onPress: model.back }}
        main={
          doneEnabled
            ? { label: 'Done', onPress: model.onDone }
            : currentAnswer && { label: 'Next', onPress: () => model.next(currentAnswer.choice) }
        }
      />
      {onClose && <CloseButton onPress={onClose} style={styles.close} />}
    </View>
  );
});

interface ScrollProps extends ScrollViewProps {
  isBottomSheet: boolean;
  children: ReactNode;
}

/** Inside a sheet the scrolling has to get on with the sheet's own gestures. */
const BottomSheetConditionalScrollView = ({ isBottomSheet, ...props }: ScrollProps) =>
  isBottomSheet ? <BottomSheetScrollView {...props} /> : <ScrollView {...props} />;

const Question = observer(function Question({ model }: { model: QAFlowModel }) {
  const { uiStore, deviceStore } = useStores();
  const { colors } = uiStore;
  const { isLow, isTablet } = deviceStore;
  const { type, text, note, choices } = model.currentQuestion;
  const title = (
    <FixedText role="heading" style={[styles.title, isLow && styles.low, { color: colors.textPrimary }]}>
      {text}
    </FixedText>
  );
  if (type === QuestionType.TextField) {
    return (
      <>
        {note && (
          <View style={[styles.note, isLow && styles.low, { backgroundColor: colors.vibrantBlueAlphaTen }]}>
            <FixedText style={[styles.noteText, { color: colors.textPrimary }]}>{note}</FixedText>
          </View>
        )}
        {title}
        <SheetTextInput
          value={model.textInput}
          onChangeText={model.onChangeTextInput}
          placeholder="Waterbody name"
          aria-label={text}
          placeholderTextColor={colors.textSecondary}
          clearButtonMode="always"
          returnKeyType="next"
          autoCorrect={false}
          maxFontSizeMultiplier={1.2}
          style={[styles.field, { color: colors.textPrimary, backgroundColor: colors.panelSecondary }]}
        />
      </>
    );
  }
  const { Choice, list, item } = choiceLayoutOf(type, isTablet);
  return (
    <>
      {title}
      <View role="radiogroup" aria-label={text} style={list}>
        {choices.map((choice) => {
          const isHighlighted = choice.text === model.highlightedText;
          return (
            <FlickerButton
              key={choice.text}
              role="radio"
              aria-checked={isHighlighted}
              aria-label={choice.text}
              enabled={!model.animatingAnswer}
              onPress={() => model.startAnimatingAnswer(choice)}
              onFlickerComplete={model.endAnimatingAnswer}
              style={item}
            >
              <Choice choice={choice} isHighlighted={isHighlighted} />
            </FlickerButton>
          );
        })}
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  track: { alignSelf: 'center', width: '40%', height: 4, marginTop: 20, borderRadius: 2, overflow: 'hidden' },
  bar: { height: 4, borderRadius: 2 },
  content: { flexGrow: 1, justifyContent: 'center', paddingBottom: 40 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 40 },
  close: { position: 'absolute', top: 0, right: 0, width: 65, height: 65 },
  title: { marginBottom: 24, fontSize: 26, lineHeight: 32, fontWeight: '800', textAlign: 'center' },
  note: { marginBottom: 30, padding: 16, borderRadius: 12 },
  // All of the page is in sight.
  low: { marginBottom: 10 },
  noteText: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  field: { height: 56, borderRadius: 12, paddingHorizontal: 18, fontSize: 18 },
});
