import { Platform, View, type ViewProps } from 'react-native';

const property = Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage';

/** `css` is a gradient as in a style sheet: "linear-gradient(170deg, #f00, #00f)". */
export function Gradient({ css, style, ...props }: ViewProps & { css: string }) {
  return <View {...props} style={[style, { [property]: css }]} />;
}
