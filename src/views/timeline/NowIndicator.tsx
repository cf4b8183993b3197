import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming, type SharedValue } from 'react-native-reanimated';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { xOf, type TimeScale } from './timeScale';

interface Props {
  scale: TimeScale;
  now: number;
  /** Whether now is under the line. The mark then fades, for it would lie on what the line shows. */
  isNow?: SharedValue<boolean>;
}

/** Points at the present moment. */
export const NowIndicator = observer(function NowIndicator({ scale, now, isNow }: Props) {
  const { colors } = useStores().uiStore;
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(isNow?.get() ? 0 : 1, { duration: 100 }) }), [isNow]);
  if (now < scale.min || now > scale.max) return null;
  return (
    <Animated.View style={[styles.column, { left: xOf(scale, now) - WIDTH / 2 }, fade]}>
      <View style={[styles.triangle, { borderBottomColor: colors.textPrimary }]} />
      <FixedText style={[styles.text, { color: colors.panelPrimary, backgroundColor: colors.textPrimary }]}>
        NOW
      </FixedText>
    </Animated.View>
  );
});

const WIDTH = 50;

const styles = StyleSheet.create({
  column: { position: 'absolute', top: 0, bottom: 4, width: WIDTH, alignItems: 'center', justifyContent: 'flex-end' },
  triangle: {
    marginBottom: -1,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderBottomWidth: 5,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  text: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 3,
    overflow: 'hidden',
    fontSize: 10,
    fontWeight: '700',
  },
});
