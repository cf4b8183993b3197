import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import type { EmailSignInStore } from '@/stores/signIn/EmailSignInStore';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Gradient } from '@/theme/controls/Gradient';

interface Props {
  label: string;
  store: EmailSignInStore;
  isEnabled: boolean;
  onPress: () => void;
  /** Drawn over the face. */
  children?: ReactNode;
}

/** Sends a sign-in form. */
export const ActionButton = observer(function ActionButton({ label, store, isEnabled, onPress, children }: Props) {
  const { colors } = useStores().uiStore;
  return (
    <TouchableScale
      aria-label={label}
      aria-busy={store.isLoading}
      activeScale={0.95}
      tension={100}
      hitSlop={5}
      disabled={!isEnabled}
      onPress={onPress}
      style={{ opacity: isEnabled ? 1 : 0.3 }}
    >
      <Gradient
        css={`linear-gradient(170deg, ${colors.vibrantBlue}, ${colors.vibrantPurple})`}
        style={[styles.face, !store.emailAddress && styles.unused]}
      >
        {store.isLoading ? (
          <ActivityIndicator size="small" color={colors.white} />
        ) : (
          <AppText allowFontScaling={false} style={[styles.label, { color: colors.white }]}>
            {label}
          </AppText>
        )}
        {children}
      </Gradient>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  face: { height: 60, borderRadius: 10, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  unused: { opacity: 0.1 },
  label: { fontSize: 18, fontWeight: '700' },
});
