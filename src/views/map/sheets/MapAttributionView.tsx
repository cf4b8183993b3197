import { BottomSheetScrollView, useBottomSheet } from '@gorhom/bottom-sheet';
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { Linking, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { AppSwitch } from '@/views/shared/AppSwitch';
import { CardSheet } from '@/views/shared/CardSheet';
import { CloseButton } from '@/views/shared/CloseButton';
import { useSheetDelay } from '@/views/shared/useDelay';

const links = {
  '© Mapbox': 'https://www.mapbox.com/about/maps/',
  '© OpenStreetMap': 'https://www.openstreetmap.org/copyright',
  'Improve this map': 'https://www.mapbox.com/map-feedback/',
  '© Maxar': 'https://www.maxar.com/',
};

/** Whose maps and pictures the app shows, and whether the map service may count how they are used. */
export const MapAttributionView = ({ onClose }: { onClose: () => void }) => (
  <CardSheet label="Mapbox Attribution" isNarrow onClose={onClose}>
    <Content />
  </CardSheet>
);

const Content = observer(function Content() {
  const { uiStore, settingsStore } = useStores();
  const { colors } = uiStore;
  const { close } = useBottomSheet();
  const shouldRender = useSheetDelay();
  const text = [styles.text, { color: colors.textPrimary }];
  return (
    <>
      <View style={styles.header}>
        <FixedText role="heading" style={[text, styles.title]}>
          Mapbox Attribution
        </FixedText>
        <CloseButton color={colors.panelQuaternary} onPress={() => close()} style={styles.close} />
      </View>
      {shouldRender && (
        <BottomSheetScrollView contentContainerStyle={styles.content}>
          {Object.entries(links).map(([label, url]) => (
            <TouchableScale
              key={url}
              role="link"
              activeScale={0.98}
              onPress={() => void Linking.openURL(url).catch(() => undefined)}
              style={styles.link}
            >
              <FixedText style={text}>{label}</FixedText>
            </TouchableScale>
          ))}
          <View style={[styles.telemetry, { borderTopColor: colors.panelTertiary }]}>
            <View style={styles.row}>
              <FixedText style={text}>Mapbox Telemetry</FixedText>
              <AppSwitch
                accessibilityLabel="Mapbox Telemetry"
                value={settingsStore.mapboxAnalyticsEnabled}
                trackColor={{ false: colors.panelTertiary, true: colors.vibrantBlue }}
                thumbColor={colors.panelPrimary}
                onValueChange={(isOn) => runInAction(() => void (settingsStore.mapboxAnalyticsEnabled = isOn))}
              />
            </View>
            <FixedText style={[text, styles.small]}>
              Help to make OpenStreetMap and Mapbox maps better by contributing anonymous usage data.
            </FixedText>
          </View>
        </BottomSheetScrollView>
      )}
      <Gradient css={`linear-gradient(${colors.panelHeaderAlphaZero}, ${colors.panelHeader})`} style={styles.fade} />
    </>
  );
});

const styles = StyleSheet.create({
  header: { height: 50, justifyContent: 'center', paddingLeft: 20 },
  title: { fontWeight: '700', textTransform: 'uppercase' },
  close: { position: 'absolute', top: -10, right: 0, width: 70, height: 70 },
  content: { paddingHorizontal: 20, paddingBottom: 40 },
  text: { fontSize: 14 },
  link: { minHeight: 44, justifyContent: 'center' },
  telemetry: { gap: 10, marginTop: 10, paddingTop: 14, borderTopWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  small: { fontSize: 12, lineHeight: 17 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 30, pointerEvents: 'none' },
});
