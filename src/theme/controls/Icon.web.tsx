import { StyleSheet, View, type ImageURISource, type ViewStyle } from 'react-native';
import type { IconProps } from './Icon';

/**
 * The colour, cut to the picture's shape. The toolkit's coloured pictures take eight elements each and are drawn again
 * when they have loaded: with a dozen on the screen that shows.
 */
export const Icon = ({ source, color, style }: IconProps) => (
  <View
    style={[
      styles.icon,
      { backgroundColor: color, maskImage: source && `url("${(source as ImageURISource).uri}")` } as ViewStyle,
      style as ViewStyle,
    ]}
  />
);

const styles = StyleSheet.create({
  icon: { maskPosition: 'center', maskRepeat: 'no-repeat', maskSize: 'contain' } as ViewStyle,
});
