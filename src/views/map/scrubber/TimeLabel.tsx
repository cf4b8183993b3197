import { useState } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { AnimatedTextInput } from '@/theme/controls/AnimatedTextInput';
import { clockText } from './timeline';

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
