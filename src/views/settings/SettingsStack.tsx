import {
  DefaultTheme,
  NavigationContainer,
  NavigationIndependentTree,
  StackActions,
  useNavigation,
  useNavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect } from 'react';
import { useStores } from '@/stores/StoresContext';
import { createScreenWrapper } from './createScreenWrapper';
import { settingsRoutes, titleOf } from './routes';
import type { RouteParams } from './SettingsScreenProps';
import { SettingsHeader } from './SettingsHeader';
import { SettingsMainScreen } from './SettingsMainScreen';

const Stack = createNativeStackNavigator<Record<string, RouteParams | undefined>>();

const screens = settingsRoutes.map((route) => ({
  ...route,
  component: createScreenWrapper(route.screen, route.isList),
}));

/** The Settings tab. Its screens have a stack of their own, which other tabs reach through the navigation store. */
export const SettingsStack = observer(function SettingsStack() {
  const { navigationStore, uiStore } = useStores();
  const { colors } = uiStore;
  const navigation = useNavigationContainerRef<Record<string, RouteParams | undefined>>();

  const announce = () => navigationStore.setSettingsNavigation(navigation);
  // A layout effect runs again when the tab wakes up.
  useLayoutEffect(announce);

  // Who presses the tab once more wants its first page.
  const tab = useNavigation<BottomTabNavigationProp<ParamListBase>>();
  useEffect(
    () =>
      tab.addListener('tabPress', () => {
        if (tab.isFocused() && navigation.canGoBack()) navigation.dispatch(StackActions.popToTop());
      }),
    [navigation, tab],
  );

  const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.panelSettings } };
  return (
    <NavigationIndependentTree>
      <NavigationContainer ref={navigation} theme={theme} documentTitle={{ enabled: false }} onReady={announce}>
        <Stack.Navigator initialRouteName="Main">
          <Stack.Screen name="Main" component={SettingsMainScreen} options={{ headerShown: false }} />
          {screens.map((screen) => (
            <Stack.Screen
              key={screen.name}
              name={screen.name}
              component={screen.component}
              options={({ route }) => ({
                title: titleOf(screen, route.params),
                header: ({ navigation: stack, options, back }) => (
                  <SettingsHeader title={options.title ?? ''} onBack={back && stack.goBack} />
                ),
              })}
            />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </NavigationIndependentTree>
  );
});
