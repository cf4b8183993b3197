import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { EmailSignInStore } from '@/stores/signIn/EmailSignInStore';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { SendButton } from './SendButton';
import { MessageBox } from '@/views/shared/MessageBox';
import { EmailField } from './SignInField';
import { SignInForm } from './SignInForm';

/** Asks for a mail with a link to set a new password. */
export const ForgotPasswordScreen = observer(function ForgotPasswordScreen() {
  const stores = useStores();
  const { colors } = stores.uiStore;
  const [store] = useState(() => new EmailSignInStore(stores));
  const isEnabled = store.isEmailValid && !store.hasCompletedAction && !store.isLoading;
  const submit = () => {
    if (isEnabled) void store.sendForgotPasswordEmail();
  };

  return (
    <SignInForm>
      <FixedText style={[styles.instructions, { color: colors.textTertiary }]}>
        Enter the email associated with your account and we'll send a reset link there.
      </FixedText>
      <EmailField
        store={store}
        placeholder="Your email address"
        returnKeyType="done"
        onSubmitEditing={Platform.OS === 'web' ? submit : undefined}
      />
      {!store.isEnteringEmail && store.emailAddress && !store.isEmailValid && (
        <MessageBox look="warning" color={colors.textPrimary}>
          Please check that you entered your email address correctly and try again
        </MessageBox>
      )}
      {store.errorMessage && <MessageBox look={store.errorMessageLevel}>{store.errorMessage}</MessageBox>}
      <SendButton label="Send" store={store} isEnabled={isEnabled} onPress={submit} />
    </SignInForm>
  );
});

const styles = StyleSheet.create({ instructions: { fontSize: 16, textAlign: 'center' } });
