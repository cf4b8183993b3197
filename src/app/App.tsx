// The pictures come first: stores and views take theirs while they load.
import '@/theme/images';
import { observer } from 'mobx-react-lite';
import { Suspense, useEffect, useState } from 'react';
import { LogBox, Platform, StatusBar, StyleSheet, View } from 'react-native';
import { SafeAreaListener } from 'react-native-safe-area-context';
import { AlertHost } from '@/platform/alert';
import { onBackButton } from '@/platform/backButton';
import { CoverableView } from '@/platform/CoverableView';
import { GestureRoot } from '@/platform/GestureRoot';
import { goBack } from '@/platform/wayBack';
import { installErrorReporting } from '@/services/errorReporting';
import { logQuietServices } from '@/services/outside/quietServices';
import { rootStore } from '@/stores';
import { StoresContext, useStores } from '@/stores/StoresContext';
import { areTabsCovered } from '@/stores/panels';
import { BackCastBanner } from '@/views/backCast/BackCastBanner';
import { PassingNotice } from '@/views/shared/PassingNotice';
import { laterView } from '@/views/laterView';
import { AppVM } from './AppVM';
import { ErrorBoundary } from './ErrorBoundary';
import { PanelHost } from './PanelHost';
import { TabView } from './TabView';

// What fails without being a fault: a map without signal, a request that was refused.
LogBox.ignoreLogs(['Cannot update during an existing state transition', 'Map load failed:', '403']);
installErrorReporting();
logQuietServices();
onBackButton(goBack);

const TooltipHost = laterView('TooltipHost');

export function App() {
  return (
    <StoresContext value={rootStore}>
      <ErrorBoundary>
        <RootView />
      </ErrorBoundary>
    </StoresContext>
  );
}

/** The tabs, and over them whatever the stores say is open. */
const RootView = observer(function RootView() {
  const stores = useStores();
  const { uiStore } = stores;
  const [vm] = useState(() => new AppVM(stores));
  const { styles } = vm;

  useEffect(() => vm.activate(), [vm]);

  return (
    <SafeAreaListener style={StyleSheet.absoluteFill} onChange={({ insets }) => uiStore.updateSafeAreaInsets(insets)}>
      <StatusBar barStyle={vm.barStyle} hidden={uiStore.isNoNavModeEnabled} />
      <GestureRoot
        onStartShouldSetResponderCapture={vm.noteTouch}
        style={[
          styles.root,
          Platform.OS === 'web' && vm.browserStyle,
          uiStore.isSixteenByNineModeEnabled && styles.sixteenByNine,
        ]}
      >
        <CoverableView isCovered={areTabsCovered(stores)} style={styles.tabs}>
          <BackCastBanner />
          <TabView />
        </CoverableView>
        {uiStore.isFindingUser && <View style={styles.page} />}
        <PanelHost styles={styles} />
        {stores.toolTipStore.hasWork && (
          <Suspense>
            <TooltipHost />
          </Suspense>
        )}
        <PassingNotice />
        <AlertHost colors={uiStore.colors} />
      </GestureRoot>
    </SafeAreaListener>
  );
});
