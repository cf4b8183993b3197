import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { EmailSignInStore } from '@/stores/signIn/EmailSignInStore';
import { GradientButton } from '@/views/shared/GradientButton';

interface Props {
  label: string;
  store: EmailSignInStore;
  isEnabled: boolean;
  onPress: () => void;
  /** Drawn over the face. */
  children?: ReactNode;
}

/** Sends a sign-in form. */
export const SendButton = observer(function SendButton({ store, isEnabled, ...props }: Props) {
  return (
    <GradientButton
      {...props}
      isDisabled={!isEnabled}
      isBusy={store.isLoading}
      fillOpacity={store.emailAddress ? undefined : 0.1}
      faceStyle={styles.face}
    />
  );
});

const styles = StyleSheet.create({ face: { height: 60, borderRadius: 10 } });
