import { useRef, type ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const STEP = { duration: 100 };

interface Props extends Omit<PressableProps, 'children' | 'disabled' | 'onPress' | 'style'> {
  onPress?: () => void;
  onFlickerComplete?: () => void;
  enabled?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Blinks twice when it is pressed, so that the user sees what was taken before the page changes. */
export function FlickerButton({ onPress, onFlickerComplete, enabled = true, style, children, ...props }: Props) {
  const opacity = useSharedValue(1);
  const flicker = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const isFlickering = useRef(false);

  const end = () => {
    isFlickering.current = false;
    onFlickerComplete?.();
  };
  const press = () => {
    // The keyboard reaches a button that takes no touches.
    if (isFlickering.current || !enabled) return;
    isFlickering.current = true;
    opacity.set(
      withSequence(
        withTiming(0.1, STEP),
        withTiming(1, STEP),
        withTiming(0.1, STEP),
        withTiming(1, STEP, (isFinished) => {
          if (isFinished) scheduleOnRN(end);
        }),
      ),
    );
    onPress?.();
  };

  return (
    <Pressable
      {...props}
      onPress={press}
      style={({ pressed }) => [style, { opacity: pressed ? 0.6 : 1, pointerEvents: enabled ? 'auto' : 'none' }]}
    >
      <Animated.View style={flicker}>{children}</Animated.View>
    </Pressable>
  );
}
