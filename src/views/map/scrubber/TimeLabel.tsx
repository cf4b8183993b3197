import { useState, type ComponentType } from 'react';
import { StyleSheet, TextInput, type StyleProp, type TextInputProps, type TextStyle } from 'react-native';
import Animated, { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { clockText } from './timeline';

/** React Native keeps a field's text in a property that its types leave out. */
const AnimatedTextInput = Animated.createAnimatedComponent(
  TextInput as ComponentType<TextInputProps & { text?: string }>,
);

/** Shows a time that moves with the finger. A text would have to be drawn anew by React; a field takes new text by itself. */
export function TimeLabel({
  time,
  zoneOffset,
  style,
}: {
  time: SharedValue<number>;
  /** In milliseconds. */
  zoneOffset: number;
  style?: StyleProp<TextStyle>;
}) {
  const [firstText] = useState(() => clockText(time.get(), zoneOffset));
  const animatedProps = useAnimatedProps(() => ({ text: clockText(time.get(), zoneOffset) }), [zoneOffset]);
  return (
    <AnimatedTextInput
      aria-hidden
      tabIndex={-1}
      editable={false}
      allowFontScaling={false}
      underlineColorAndroid="transparent"
      defaultValue={firstText}
      animatedProps={animatedProps}
      style={[styles.field, style]}
    />
  );
}

const styles = StyleSheet.create({ field: { padding: 0, textAlign: 'center', pointerEvents: 'none' } });
