import { StyleSheet, Switch } from 'react-native';
import type { AppSwitchProps } from './AppSwitch';

/** Browsers draw it too small for a finger. Around it, the label takes touches for it. */
export const AppSwitch = ({ thumbColor = '#ffffff', disabled = false, style, ...props }: AppSwitchProps) => (
  <label style={{ display: 'flex', margin: -8, padding: 8 }}>
    <Switch
      {...props}
      {...{ activeThumbColor: thumbColor }}
      thumbColor={thumbColor}
      disabled={disabled}
      style={[styles.size, style]}
    />
  </label>
);

const styles = StyleSheet.create({ size: { height: 28 } });
