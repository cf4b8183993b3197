/*
 * Shows one radio button for each known clarity, with the number of patterns that have it. The
 * choice belongs to the parent: a press only reports the clarity, and the mark moves when the
 * parent passes a new selection. The counts are taken from the list on each render, so that list
 * has to hold the patterns of all clarities, not those already narrowed to the selected one. The
 * one state kept here is whether the row is narrow, which moves the counts.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WaterClarity } from '@/patterns/vocabulary';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { clarityColor, waterClarities } from './clarityLook';
import { CardText } from '@/views/shared/CardText';

/** In less room the counts go to the corners of their buttons. */
const ROOMY = 320;

interface Props {
  /** What the list holds for water of every clarity. None while it loads. */
  patterns: readonly { waterClarity: WaterClarity }[] | null;
  selectedWaterClarity: WaterClarity;
  /**
   * Called on a press of the button that is already selected as well.
   */
  onPressWaterClarity: (clarity: WaterClarity) => void;
}

/** Narrows a list to the water that the angler finds, and tells how much there is for each. */
export const WaterClarityPicker = observer(function WaterClarityPicker(props: Props) {
  const { patterns, selectedWaterClarity, onPressWaterClarity } = props;
  const { colors } = useStores().uiStore;
  // The width is unknown until the first layout, so the row starts in its roomy form. At 319
  // points the counts then move to the corners; at 320 they stay beside the words.
  const [isNarrow, setIsNarrow] = useState(false);
  return (
    <View onLayout={({ nativeEvent }) => setIsNarrow(nativeEvent.layout.width < ROOMY)}>
      <CardText role="heading" aria-level={2} style={styles.title}>
        Pick Your Water Clarity
      </CardText>
      <View role="radiogroup" aria-label="Water clarity" style={styles.buttons}>
        {waterClarities.map((clarity) => {
          const isSelected = clarity === selectedWaterClarity;
          // While the list is null the whole chain gives undefined: the badge shows a dash and the
          // label is the name alone. An empty list gives 0, which is shown and read out as a
          // count.
          const count = patterns?.filter((pattern) => pattern.waterClarity === clarity).length;
          // A selected button takes this for its border too. The border keeps its width either
          // way, so selecting moves nothing.
          const fill = clarityColor(colors, 'waterClarityButtonBg', clarity);
          return (
            <TouchableScale
              key={clarity}
              accessibilityRole="radio"
              aria-checked={isSelected}
              aria-label={count === undefined ? clarity : `${clarity}, ${count}`}
              activeScale={0.98}
              hitSlop={{ top: 8, bottom: 8 }}
              style={[
                styles.button,
                isSelected ? { backgroundColor: fill, borderColor: fill } : { borderColor: colors.textSecondary },
              ]}
              onPress={() => onPressWaterClarity(clarity)}
            >
              <CardText
                numberOfLines={1}
                style={[
                  styles.name,
                  { color: isSelected ? clarityColor(colors, 'waterClarityNumber', clarity) : colors.textPrimary },
                ]}
              >
                {clarity}
              </CardText>
              <View
                style={[
                  styles.badge,
                  isNarrow && styles.cornerBadge,
                  {
                    backgroundColor: isSelected
                      ? clarityColor(colors, 'waterClarityNumberBg', clarity)
                      : colors.panelNonary,
                  },
                ]}
              >
                <CardText style={[styles.count, { color: colors.white }]}>{count ?? '–'}</CardText>
              </View>
            </TouchableScale>
          );
        })}
      </View>
    </View>
  );
});

/**
 * A button is 30 high and its hitSlop adds 8 above and below, which makes 46 points to press. The
 * corner badge must come after the plain one in the style array, as it overrides its height and
 * least width.
 */
const styles = StyleSheet.create({
  title: { fontSize: 12, fontWeight: '600', letterSpacing: 0.5, textTransform: 'uppercase', textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 10 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: 30,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 10,
  },
  name: { flexShrink: 1, fontSize: 14, fontWeight: 'bold' },
  badge: {
    minWidth: 22,
    height: 22,
    paddingHorizontal: 4,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Clear of the word.
  cornerBadge: { position: 'absolute', top: -12, right: -8, minWidth: 20, height: 20 },
  count: { fontSize: 11, fontWeight: '600' },
});
