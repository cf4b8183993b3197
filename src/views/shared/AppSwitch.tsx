import { Platform, StyleSheet, Switch, type SwitchProps } from 'react-native';

type Props = Pick<
  SwitchProps,
  | 'value'
  | 'onValueChange'
  | 'trackColor'
  | 'thumbColor'
  | 'ios_backgroundColor'
  | 'disabled'
  | 'style'
  | 'accessibilityLabel'
  | 'testID'
>;

/** The app's on/off switch. It shows `value`, whatever the user did to it. */
export function AppSwitch({ thumbColor = '#ffffff', disabled = false, style, ...props }: Props) {
  return (
    <Switch
      {...props}
      {...(Platform.OS === 'web' && { activeThumbColor: thumbColor })}
      thumbColor={thumbColor}
      disabled={disabled}
      style={[styles.size, style]}
    />
  );
}

// Browsers draw it too small for a finger.
const styles = StyleSheet.create({ size: Platform.select({ web: { height: 28 }, default: {} }) });
