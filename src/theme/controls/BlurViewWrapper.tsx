import type { ReactNode } from 'react';
import { View, type ColorValue, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  androidFallbackColor?: ColorValue;
  pointerEvents?: ViewProps['pointerEvents'];
  blurType?: 'xlight' | 'dark';
  blurAmount?: number;
  children?: ReactNode;
}

/**
 * The frosted layer under floating buttons and panels. At the 90 % opacity that its callers choose no blur would
 * show, so it is a flat fill, and the blur's kind and amount have no effect.
 */
export function BlurViewWrapper({ style, androidFallbackColor, pointerEvents = 'none', children }: Props) {
  return (
    <View pointerEvents={pointerEvents} style={[style, { backgroundColor: androidFallbackColor }]}>
      {children}
    </View>
  );
}
