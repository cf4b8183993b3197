import { observer } from 'mobx-react-lite';
import type { StyleProp, ViewStyle } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { GradientButton } from './GradientButton';

interface Props {
  /** Where it stands; recorded when it is pressed. */
  triggerSource: string;
  style?: StyleProp<ViewStyle>;
}

/** Nobody who is signed in sees it. */
export const SignInButton = observer(function SignInButton({ triggerSource, style }: Props) {
  const { accountStore, uiStore } = useStores();
  if (!accountStore.isLoaded || !accountStore.needsReLogin) return null;
  return (
    <GradientButton
      label="Log In or Create Account"
      icon={ImageAssets.person}
      style={style}
      onPress={() => uiStore.initUserLogin(triggerSource)}
    />
  );
});
