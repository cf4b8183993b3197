import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSignIn } from './SignInComponentsProvider';
import { useContentWidth } from './useContentWidth';

/** The frame of the e-mail screens. Password managers look for a form. */
export const SignInForm = observer(function SignInForm({ children }: { children: ReactNode }) {
  const { ScrollComponent } = useSignIn();
  const width = useContentWidth(80);
  return (
    <ScrollComponent keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <View role="form" style={[styles.form, { width }]}>
        {children}
      </View>
    </ScrollComponent>
  );
});

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 80, paddingBottom: 40 },
  form: { gap: 15 },
});
