import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useWayBack } from '@/platform/wayBack';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { useSignIn } from './SignInComponentsProvider';
import { CloseButton } from '@/views/shared/CloseButton';

interface Props {
  onBack?: () => void;
  isClosable: boolean;
}

/** The way back and out, over the top corners of a sign-in screen. */
export const SignInHeader = observer(function SignInHeader({ onBack, isClosable }: Props) {
  const { onClose } = useSignIn();
  const { colors } = useStores().uiStore;
  useWayBack(onBack);
  return (
    <View pointerEvents="box-none" style={styles.header}>
      {onBack && (
        <TouchableScale aria-label="Back" onPress={onBack} style={[styles.control, styles.left]}>
          <Icon source={ImageAssets.arrow} color={colors.textSecondary} style={styles.arrow} />
        </TouchableScale>
      )}
      {isClosable && <CloseButton onPress={onClose} style={[styles.control, styles.right]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  header: { height: 70 },
  control: { position: 'absolute', top: 0, width: 75, height: 70, alignItems: 'center', justifyContent: 'center' },
  left: { left: 0 },
  right: { right: 0 },
  arrow: { width: 18, height: 18, opacity: 0.4 },
});
