import { observer } from 'mobx-react-lite';
import type { Ref } from 'react';
import { StyleSheet, type TextInput, type TextInputProps } from 'react-native';
import type { EmailSignInStore } from '@/stores/signIn/EmailSignInStore';
import { useStores } from '@/stores/StoresContext';
import { useSignIn } from './SignInComponentsProvider';

interface Props extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** An input of the sign-in forms, named by its placeholder. */
export const SignInField = observer(function SignInField({ placeholder, ...props }: Props) {
  const { colors } = useStores().uiStore;
  const { TextInputComponent } = useSignIn();
  return (
    <TextInputComponent
      {...props}
      placeholder={placeholder}
      aria-label={placeholder}
      placeholderTextColor={colors.textSecondary}
      autoCapitalize="none"
      autoCorrect={false}
      importantForAutofill="yes"
      maxFontSizeMultiplier={1.2}
      style={[styles.field, { color: colors.textPrimary, backgroundColor: colors.panelSecondary }]}
    />
  );
});

export function EmailField({ store, ...props }: Props & { store: EmailSignInStore }) {
  return (
    <SignInField
      {...props}
      defaultValue={store.emailAddress ?? ''}
      keyboardType="email-address"
      textContentType="emailAddress"
      autoComplete="email"
      onChangeText={store.onEmailTextChange}
      onFocus={() => store.setEnteringEmail(true)}
      onBlur={() => store.setEnteringEmail(false)}
    />
  );
}

const styles = StyleSheet.create({
  field: { height: 60, borderRadius: 10, paddingHorizontal: 20, fontSize: 18 },
});
