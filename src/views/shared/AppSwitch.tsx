import { Switch, type SwitchProps } from 'react-native';

export type AppSwitchProps = Pick<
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
export const AppSwitch = ({ thumbColor = '#ffffff', disabled = false, ...props }: AppSwitchProps) => (
  <Switch {...props} thumbColor={thumbColor} disabled={disabled} />
);
