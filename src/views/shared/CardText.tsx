import { observer } from 'mobx-react-lite';
import type { TextProps } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';

interface Props extends TextProps {
  /** For what explains, not for what is said. */
  isQuiet?: boolean;
}

/** The text of cards and details. Their layouts leave it no room to follow the reader's text size. */
export const CardText = observer(function CardText({ isQuiet, style, ...props }: Props) {
  const { colors } = useStores().uiStore;
  return <FixedText {...props} style={[{ color: isQuiet ? colors.textSecondary : colors.textPrimary }, style]} />;
});
