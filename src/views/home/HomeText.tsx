import { observer } from 'mobx-react-lite';
import type { TextProps } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';

/** Keeps its size whatever the reader's text size: the cards have no room for more. */
export const HomeText = observer(function HomeText({ style, ...props }: TextProps) {
  const { colors } = useStores().uiStore;
  return <AppText {...props} allowFontScaling={false} style={[{ fontSize: 14, color: colors.textSecondary }, style]} />;
});
