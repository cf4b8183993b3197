import { Platform, type TextProps } from 'react-native';
import { FixedText } from './FixedText';

/** A link within a text. */
export function TextLink({ onPress, ...props }: Omit<TextProps, 'onPress'> & { onPress: () => void }) {
  // In a browser text takes clicks, but no keys.
  const keys = Platform.select({
    web: { onKeyDown: ({ key }: { key: string }) => (key === 'Enter' ? onPress() : undefined) },
  });
  return <FixedText role="link" {...keys} {...props} onPress={onPress} />;
}
