import { observer } from 'mobx-react-lite';
import { Image, Linking, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Url } from '@/theme/constants';
import { AppText } from '@/theme/controls/AppText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { Gradient } from '@/theme/controls/Gradient';
import { useSignIn } from './SignInComponentsProvider';

function Link({ url, children }: { url: string; children: string }) {
  return (
    <AppText
      role="link"
      allowFontScaling={false}
      style={styles.link}
      onPress={() => void Linking.openURL(url).catch(() => undefined)}
    >
      {children}
    </AppText>
  );
}

interface Props {
  isOptedIn: boolean;
  onToggle: () => void;
}

/** What the user agrees to. In the sheet it stays at the bottom, over the content. */
export const SignInFooter = observer(function SignInFooter({ isOptedIn, onToggle }: Props) {
  const { colors, safeAreaInsets } = useStores().uiStore;
  const { isBottomSheet } = useSignIn();
  const fade = `linear-gradient(${colors.panelPrimaryAlphaZero}, ${colors.panelPrimaryAlphaEighty})`;
  const ticked = { backgroundColor: colors.vibrantBlue, borderColor: colors.vibrantBlue };

  return (
    <View
      style={[
        styles.footer,
        { backgroundColor: colors.panelPrimary, paddingBottom: safeAreaInsets.bottom + 10 },
        isBottomSheet && styles.pinned,
      ]}
    >
      <Gradient css={fade} pointerEvents="none" style={styles.fade} />
      <TouchableScale role="checkbox" aria-checked={isOptedIn} tension={100} onPress={onToggle} style={styles.choice}>
        <View style={[styles.box, isOptedIn ? ticked : { borderColor: colors.textTertiary }]}>
          {isOptedIn && <Image source={ImageAssets.checkmark} tintColor={colors.white} style={styles.checkmark} />}
        </View>
        <AppText allowFontScaling={false} style={[styles.label, { color: colors.textPrimary }]}>
          Send me news and discounts!
        </AppText>
      </TouchableScale>
      <AppText allowFontScaling={false} style={[styles.terms, { color: colors.textTertiary }]}>
        {'By continuing to use Fennick, you agree to our '}
        <Link url={Url.Terms}>Terms of Use</Link>
        {' and '}
        <Link url={Url.Privacy}>Privacy Policy</Link>.
      </AppText>
    </View>
  );
});

const styles = StyleSheet.create({
  footer: { alignItems: 'center', paddingHorizontal: 20 },
  pinned: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  fade: { position: 'absolute', left: 0, right: 0, top: -50, height: 50 },
  choice: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingHorizontal: 10, gap: 10 },
  box: { width: 26, height: 26, borderRadius: 6, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  checkmark: { width: 16, height: 16 },
  label: { fontSize: 16 },
  terms: { marginTop: 8, fontSize: 14, lineHeight: 22, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
});
