import { observer } from 'mobx-react-lite';
import type { ComponentType } from 'react';
import { Image, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { QuestionType, type QuestionChoice } from '@/stores/onboarding/question';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { themedPicture } from '@/theme/images/themedPicture';
import { brandMarks } from './brandMarks';

interface ChoiceProps {
  choice: QuestionChoice;
  isHighlighted: boolean;
}

const RadioCircle = observer(function RadioCircle({ isFilled, color }: { isFilled: boolean; color: string }) {
  return (
    <View style={[styles.circle, { borderColor: color }]}>
      {isFilled && <View style={[styles.dot, { backgroundColor: color }]} />}
    </View>
  );
});

const RadioRow = observer(function RadioRow({ choice, isHighlighted }: ChoiceProps) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.row}>
      <RadioCircle isFilled={isHighlighted} color={isHighlighted ? colors.vibrantBlue : colors.textQuaternary} />
      <FixedText style={[styles.text, { color: colors.textPrimary }]}>{choice.text}</FixedText>
    </View>
  );
});

/** The colours of an outlined button that is filled when it is chosen. */
function useButtonColors(isHighlighted: boolean) {
  const { colors } = useStores().uiStore;
  return isHighlighted
    ? { color: colors.white, face: { backgroundColor: colors.vibrantBlue, borderColor: colors.vibrantBlue } }
    : { color: colors.textPrimary, face: { borderColor: colors.textPrimaryAlphaTwenty } };
}

const RadioButton = observer(function RadioButton({ choice, isHighlighted }: ChoiceProps) {
  const { color, face } = useButtonColors(isHighlighted);
  return (
    <View style={[styles.button, styles.row, face]}>
      <RadioCircle isFilled={isHighlighted} color={color} />
      <FixedText style={[styles.text, { color }]}>{choice.text}</FixedText>
    </View>
  );
});

const PictureCell = observer(function PictureCell({ choice, isHighlighted }: ChoiceProps) {
  const { colors, uiTheme } = useStores().uiStore;
  const accent = isHighlighted ? colors.vibrantBlue : undefined;
  return (
    <View style={styles.cell}>
      <View style={[styles.frame, { borderColor: accent ?? colors.transparent }]}>
        <Image
          source={choice.picture && themedPicture(choice.picture, uiTheme)}
          style={[styles.picture, { backgroundColor: colors.panelSecondary }]}
        />
      </View>
      <FixedText style={[styles.caption, { color: accent ?? colors.textPrimary }]}>{choice.text}</FixedText>
    </View>
  );
});

const MarkedButton = observer(function MarkedButton({ choice, isHighlighted }: ChoiceProps) {
  const { color, face } = useButtonColors(isHighlighted);
  return (
    <View style={[styles.button, styles.chip, face]}>
      {choice.iconName ? (
        <Svg width={20} height={20} viewBox="0 0 24 24">
          <Path d={brandMarks[choice.iconName]} fill={color} />
        </Svg>
      ) : (
        <Icon source={choice.image} color={color} style={styles.mark} />
      )}
      <FixedText style={[styles.chipText, { color }]}>{choice.text}</FixedText>
    </View>
  );
});

interface ChoiceLayout {
  Choice: ComponentType<ChoiceProps>;
  list: StyleProp<ViewStyle>;
  item?: StyleProp<ViewStyle>;
}

/** How the choices of a question are drawn, by its type. */
export function choiceLayoutOf(type: Exclude<QuestionType, 'TextField'>, isTablet: boolean): ChoiceLayout {
  switch (type) {
    case QuestionType.MultipleChoiceRadio:
      return { Choice: RadioRow, list: styles.column };
    case QuestionType.MultipleChoiceButton:
      return { Choice: RadioButton, list: styles.column };
    case QuestionType.MultipleChoiceFlexWrapWithImages:
      return { Choice: PictureCell, list: styles.grid, item: styles.half };
    case QuestionType.MultipleChoiceButtonsWithImages:
      return { Choice: MarkedButton, list: [styles.wrap, { justifyContent: isTablet ? 'flex-start' : 'center' }] };
  }
}

const styles = StyleSheet.create({
  column: { gap: 10 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  half: { width: '50%' },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },

  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 56, paddingHorizontal: 16 },
  text: { flex: 1, fontSize: 17, fontWeight: '600' },
  circle: { width: 22, height: 22, borderRadius: 11, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 12, height: 12, borderRadius: 6 },
  button: { borderWidth: 1, borderRadius: 12 },

  cell: { paddingHorizontal: 7, paddingBottom: 14 },
  frame: { borderWidth: 3, borderRadius: 13 },
  picture: { width: '100%', height: 70, borderRadius: 10 },
  caption: { marginTop: 4, fontSize: 14, lineHeight: 18, fontWeight: '600', textAlign: 'center' },

  chip: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 46, paddingHorizontal: 14 },
  chipText: { fontSize: 16, fontWeight: '600' },
  mark: { width: 20, height: 20 },
});
