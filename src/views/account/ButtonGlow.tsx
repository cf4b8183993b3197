import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Gradient } from '@/theme/controls/Gradient';

const BAND =
  'linear-gradient(100deg, transparent 0%, rgba(255,255,255,0.06) 20%, rgba(255,255,255,0.15) 50%, ' +
  'rgba(255,255,255,0.06) 80%, transparent 100%)';

/** After `delay` the band crosses the button once and is back at its start. */
const sweep = (delay: number) =>
  withSequence(
    withDelay(delay, withTiming(-1, { duration: 500, easing: Easing.inOut(Easing.ease) })),
    withTiming(1, { duration: 0 }),
  );

/** A light that crosses a button from time to time. */
export function ButtonGlow() {
  const position = useSharedValue(1);
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: 250 * position.get() }] }));

  useEffect(() => {
    position.set(withSequence(sweep(1000), withRepeat(sweep(6000), -1)));
  }, [position]);

  return (
    <Animated.View pointerEvents="none" style={[styles.band, slide]}>
      <Gradient css={BAND} style={styles.fill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, bottom: 0, width: 160 },
  fill: { flex: 1 },
});
