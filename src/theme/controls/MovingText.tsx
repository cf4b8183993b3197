import { useState, type ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { AnimatedTextInput } from './AnimatedTextInput';

interface Props extends Pick<ComponentProps<typeof AnimatedTextInput>, 'style'> {
  text: SharedValue<string>;
}

/**
 * A line that changes while a finger moves. A text would have to be drawn anew by React; a field takes new text by
 * itself. Screen readers don't hear it: whatever the finger moves tells them.
 */
export function MovingText({ text, style }: Props) {
  const [firstText] = useState(() => text.get());
  const animatedProps = useAnimatedProps(() => ({ text: text.get() }));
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
