import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useOpeningFocus } from '@/platform/openingFocus';
import { useWayBack } from '@/platform/wayBack';
import { AppMetricTypeCode } from '@/services/metrics';
import { useStores } from '@/stores/StoresContext';
import { Sheet } from '@/views/shared/Sheet';
import { LayerOptionsContentView } from './LayerOptionsContentView';
import { CloseButton } from '@/views/shared/CloseButton';
import { useSheetDelay } from '@/views/shared/useDelay';

/** Picks the map's layer and base map: in a sheet below the map on phones, beside the map on tablets. */
export const LayerOptionsView = observer(function LayerOptionsView({ onClose }: { onClose: () => void }) {
  const { uiStore, mapStore, deviceStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  const { window, isLow, isTablet } = deviceStore;
  const shouldRender = useSheetDelay();
  const panel = useOpeningFocus(true);
  useWayBack(onClose);

  useEffect(() => uiStore.addAppMetric(AppMetricTypeCode.LayerOptionsOpened), [uiStore]);

  const closeButton = <CloseButton color={colors.panelQuaternary} onPress={onClose} style={styles.close} />;

  if (!isTablet || isLow) {
    return (
      // Without a backdrop the map stays in use.
      <Sheet label="Map layers" color={colors.panelHeader} backdropComponent={undefined} onClose={onClose}>
        {shouldRender && (
          <>
            <LayerOptionsContentView />
            {closeButton}
          </>
        )}
      </Sheet>
    );
  }
  const top = mapStore.noticesHeight + 50;
  return (
    <View
      ref={panel}
      role="dialog"
      aria-label="Map layers"
      style={[
        styles.panel,
        {
          top,
          maxHeight: window.height - top - safeAreaInsets.bottom - 55,
          backgroundColor: colors.panelHeader,
          boxShadow: `0 0 3px ${colors.dropShadowAlphaTwenty}`,
        },
      ]}
    >
      <View style={styles.panelHeader} />
      <ScrollView contentContainerStyle={{ paddingBottom: safeAreaInsets.bottom }}>
        <LayerOptionsContentView />
      </ScrollView>
      {closeButton}
    </View>
  );
});

const styles = StyleSheet.create({
  close: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 70,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
  },
  panel: { position: 'absolute', right: 10, width: 408, borderRadius: 20, overflow: 'hidden' },
  panelHeader: { height: 40 },
});
