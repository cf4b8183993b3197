import type { ComponentType } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import Animated from 'react-native-reanimated';

/**
 * Takes new text while a finger moves, without React. React Native keeps a field's text in a property that its types
 * leave out.
 */
export const AnimatedTextInput = Animated.createAnimatedComponent(
  TextInput as ComponentType<TextInputProps & { text?: string }>,
);
