import type { TextProps } from 'react-native';
import { AppText } from './AppText';

/** Keeps its size whatever the reader's text size, where the layout has no room for more. */
export const FixedText = (props: TextProps) => <AppText {...props} allowFontScaling={false} />;
