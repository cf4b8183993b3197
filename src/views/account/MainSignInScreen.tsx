import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { googleAccounts } from '@/services/outside/googleAccounts';
import { GoogleSignInStore } from '@/stores/signIn/GoogleSignInStore';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { ProviderButton } from './ProviderButton';
import { SignInFooter } from './SignInFooter';
import { useSignIn } from './SignInComponentsProvider';
import type { SignInRoutes } from './SignInRoutes';
import { useContentWidth } from './useContentWidth';

/** The first sign-in screen: with Google, where it can be asked, or by e-mail? */
export const MainSignInScreen = observer(function MainSignInScreen({
  navigation,
}: NativeStackScreenProps<SignInRoutes, 'Main'>) {
  const stores = useStores();
  const { colors, uiTheme } = stores.uiStore;
  const { isLow } = stores.deviceStore;
  const { ScrollComponent, isBottomSheet } = useSignIn();
  const width = useContentWidth(40);
  const [store] = useState(() => new GoogleSignInStore(stores));
  const { isSigningIn, isOptedInToEmailMarketing } = store;
  const footer = <SignInFooter isOptedIn={isOptedInToEmailMarketing} onToggle={store.toggleEmailMarketing} />;
  const line = <View style={[styles.line, { backgroundColor: colors.textPrimary }]} />;

  return (
    <View style={styles.screen}>
      <ScrollComponent contentContainerStyle={[styles.content, isBottomSheet && !isLow && styles.aboveFooter]}>
        <View role="img" aria-label="Fennick">
          <Icon
            source={uiTheme === UITheme.Dark ? ImageAssets.fennickLogoDarkMode : ImageAssets.fennickLogoLightMode}
            color={colors.vibrantBlue}
            style={styles.logo}
          />
        </View>
        <FixedText role="heading" style={[styles.headline, { color: colors.textPrimary }]}>
          {'Sign up or log in and\nstart fishing!'}
        </FixedText>
        {googleAccounts.isAvailable && (
          <>
            <ProviderButton
              label="Continue with Google"
              icon={ImageAssets.google}
              width={width}
              isBusy={isSigningIn}
              disabled={isSigningIn}
              onPress={store.googleSignIn}
            />
            <View style={[styles.separator, { width }]}>
              {line}
              <FixedText style={{ color: colors.textSecondary }}>or</FixedText>
              {line}
            </View>
          </>
        )}
        <ProviderButton
          label="Continue with Email"
          width={width}
          disabled={isSigningIn}
          style={isSigningIn && styles.dimmed}
          onPress={() => navigation.navigate('EmailSignIn', { isOptedInToEmailMarketing })}
        />
        {isLow && footer}
      </ScrollComponent>
      {!isLow && footer}
    </View>
  );
});

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { alignItems: 'center', paddingTop: 60, paddingBottom: 20 },
  /** In the sheet the footer lies over the content. */
  aboveFooter: { paddingBottom: 190 },
  logo: { width: 150, height: 47 },
  headline: { marginVertical: 30, fontSize: 24, fontWeight: '700', textAlign: 'center' },
  separator: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 20 },
  line: { flex: 1, height: 1, opacity: 0.2 },
  dimmed: { opacity: 0.5 },
});
