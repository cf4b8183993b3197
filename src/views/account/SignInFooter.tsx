import { observer } from 'mobx-react-lite';
import { Linking, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Url } from '@/addresses';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { TextLink } from '@/theme/controls/TextLink';
import { CheckBox } from '@/views/shared/CheckBox';
import { useSignIn } from './SignInComponentsProvider';

function Link({ url, children }: { url: string; children: string }) {
  return (
    <TextLink style={styles.link} onPress={() => void Linking.openURL(url).catch(() => undefined)}>
      {children}
    </TextLink>
  );
}

interface Props {
  isOptedIn: boolean;
  onToggle: () => void;
}

/** What the user agrees to. In the sheet it stays at the bottom, over the content; a low window has no room for that. */
export const SignInFooter = observer(function SignInFooter({ isOptedIn, onToggle }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  const { isLow } = deviceStore;
  const { isBottomSheet } = useSignIn();
  const fade = `linear-gradient(${colors.panelPrimaryAlphaZero}, ${colors.panelPrimaryAlphaEighty})`;

  return (
    <View
      style={[
        styles.footer,
        { backgroundColor: colors.panelPrimary, paddingBottom: safeAreaInsets.bottom + 10 },
        isBottomSheet && !isLow && styles.pinned,
      ]}
    >
      {!isLow && <Gradient css={fade} pointerEvents="none" style={styles.fade} />}
      <CheckBox text="Send me news and discounts!" isChecked={isOptedIn} onPress={onToggle} />
      <FixedText style={[styles.terms, { color: colors.textTertiary }]}>
        {'By continuing to use Fennick, you agree to our '}
        <Link url={Url.Terms}>Terms of Use</Link>
        {' and '}
        <Link url={Url.Privacy}>Privacy Policy</Link>.
      </FixedText>
    </View>
  );
});

const styles = StyleSheet.create({
  footer: { alignItems: 'center', paddingHorizontal: 20 },
  pinned: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  fade: { position: 'absolute', left: 0, right: 0, top: -50, height: 50 },
  terms: { marginTop: 8, fontSize: 14, lineHeight: 22, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
});
