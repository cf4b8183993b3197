import { observer } from 'mobx-react-lite';
import { useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { PageButtons } from '../PageButtons';

interface Props {
  title: string;
  body: string;
  /** The picture. */
  children: ReactNode;
  /** Asks the system. */
  onNext: () => Promise<void>;
  onClose: () => void;
}

/** Says what a permission is good for, before the system asks for it. */
export const PermissionPrompt = observer(function PermissionPrompt({ title, body, children, onNext, onClose }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  const { isTablet, window } = deviceStore;
  const isAsking = useRef(false);

  const ask = () => {
    // The system's question leaves the button within reach.
    if (isAsking.current) return;
    isAsking.current = true;
    onNext()
      .catch((error: unknown) => {
        console.error('[PermissionPrompt]', error);
        onClose();
      })
      .finally(() => (isAsking.current = false));
  };

  return (
    <View style={[styles.page, { paddingTop: safeAreaInsets.top + 50 }]}>
      <View style={{ paddingHorizontal: isTablet ? 0.3 * window.width : 30 }}>
        <FixedText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
          {title}
        </FixedText>
        <FixedText style={[styles.body, { color: colors.textSecondary }]}>{body}</FixedText>
      </View>
      <View style={styles.picture}>{children}</View>
      <View>
        <Gradient
          css={`linear-gradient(${colors.panelPrimaryAlphaZero}, ${colors.panelPrimary})`}
          pointerEvents="none"
          style={styles.fade}
        />
        <PageButtons quiet={{ label: 'MAYBE LATER', onPress: onClose }} main={{ label: 'Next', onPress: ask }} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  title: { fontSize: 30, lineHeight: 36, fontWeight: '800', textAlign: 'center' },
  body: { marginTop: 16, fontSize: 17, lineHeight: 24, textAlign: 'center' },
  picture: {
    flex: 1,
    minHeight: 0,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: 20,
    paddingVertical: 30,
  },
  fade: { position: 'absolute', left: 0, right: 0, top: -50, height: 50 },
});
