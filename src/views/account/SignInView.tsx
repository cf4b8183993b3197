import { DefaultTheme, NavigationContainer, NavigationIndependentTree } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { EmailSignInScreen } from './EmailSignInScreen';
import { ForgotPasswordScreen } from './ForgotPasswordScreen';
import { MainSignInScreen } from './MainSignInScreen';
import { SignInComponentsProvider } from './SignInComponentsProvider';
import { SignInHeader } from './SignInHeader';
import type { SignInRoutes } from './SignInRoutes';

const Stack = createNativeStackNavigator<SignInRoutes>();

interface Props {
  isBottomSheet: boolean;
  isClosable: boolean;
  onClose: () => void;
}

/** The screens for signing in. They close as soon as somebody is signed in. */
export const SignInView = observer(function SignInView({ isBottomSheet, isClosable, onClose }: Props) {
  const { accountStore, uiStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;

  useEffect(
    () =>
      reaction(
        () => accountStore.isLoaded && accountStore.isLoggedIn,
        (isSignedIn) => {
          if (isSignedIn) onClose();
        },
        { fireImmediately: true },
      ),
    [accountStore, onClose],
  );

  if (!accountStore.isLoaded) {
    return <ActivityIndicator size="large" color={colors.vibrantBlue} style={styles.fill} />;
  }
  const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.panelPrimary } };
  return (
    <SignInComponentsProvider isBottomSheet={isBottomSheet} onClose={onClose}>
      <View style={[styles.fill, !isBottomSheet && { paddingTop: safeAreaInsets.top }]}>
        <NavigationIndependentTree>
          <NavigationContainer theme={theme} documentTitle={{ enabled: false }}>
            <Stack.Navigator
              initialRouteName="Main"
              screenOptions={{
                headerTransparent: true,
                header: ({ navigation, back }) => (
                  <SignInHeader onBack={back && navigation.goBack} isClosable={isClosable} />
                ),
              }}
            >
              <Stack.Screen name="Main" component={MainSignInScreen} />
              <Stack.Screen name="EmailSignIn" component={EmailSignInScreen} />
              <Stack.Screen name="ForgotPassword" component={ForgotPasswordScreen} />
            </Stack.Navigator>
          </NavigationContainer>
        </NavigationIndependentTree>
      </View>
    </SignInComponentsProvider>
  );
});

const styles = StyleSheet.create({ fill: { flex: 1 } });
