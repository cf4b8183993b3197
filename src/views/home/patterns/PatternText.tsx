import { observer } from 'mobx-react-lite';
import type { TextProps } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';

/** The text of cards and details. Their layouts leave it no room to follow the reader's text size. */
export const PatternText = observer(function PatternText({ style, ...props }: TextProps) {
  const { colors } = useStores().uiStore;
  return <AppText {...props} allowFontScaling={false} style={[{ color: colors.textPrimary }, style]} />;
});
