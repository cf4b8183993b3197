import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { Haptics } from '@/platform/haptics';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';

interface Props {
  /** Whether now is under the line: then there is no button, neither for a finger nor for a key. */
  isNow: SharedValue<boolean>;
  /** The time under the line, and the present: the arrow points from one to the other. */
  time: SharedValue<number>;
  now: number;
  onPress: () => void;
}

/** Leads a timeline back to the present from its lower right corner. React draws nothing when it comes or goes. */
export const BackToNow = observer(function BackToNow({ isNow, time, now, onPress }: Props) {
  const { colors } = useStores().uiStore;
  const opacity = useDerivedValue(() => withTiming(isNow.get() ? 0 : 1, { duration: 100 }));
  const look = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    display: opacity.get() > 0 ? ('flex' as const) : ('none' as const),
  }));
  const direction = useAnimatedStyle(() => ({ transform: [{ scaleX: time.get() > now ? -1 : 1 }] }), [now]);
  const goBack = () => {
    if (isNow.get()) return;
    Haptics.triggerMedium();
    onPress();
  };
  const hasGone = useRef(false);
  return (
    <Animated.View style={[styles.corner, look]}>
      <TouchableScale
        aria-label="Back to now"
        activeScale={0.8}
        hitSlop={3}
        onPressIn={() => {
          hasGone.current = true;
          goBack();
        }}
        // Screen readers report nothing but the whole press.
        onPress={() => {
          if (!hasGone.current) goBack();
          hasGone.current = false;
        }}
        style={[styles.button, { backgroundColor: colors.panelPrimary, borderColor: colors.textPrimaryAlphaTwenty }]}
      >
        <Animated.View style={direction}>
          <Icon source={ImageAssets.backToNow} color={colors.textPrimary} style={styles.picture} />
        </Animated.View>
      </TouchableScale>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  corner: { position: 'absolute', right: 10, bottom: 10 },
  button: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 0.5,
  },
  picture: { width: 24, height: 24 },
});
