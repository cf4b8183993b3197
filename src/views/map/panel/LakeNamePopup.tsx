import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { regionOf } from '@/lakes/Lake';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { CloseButton } from '@/views/shared/CloseButton';
import type { MapPanelVM } from '../MapPanelVM';

/** Names water that isn't mapped yet, and offers to add it. */
export const LakeNamePopup = observer(function LakeNamePopup({ vm }: { vm: MapPanelVM }) {
  const { colors, onboardMapQueryResult } = useStores().uiStore;
  const { nhdLakePlaceIsLoading, selectedPlace: place } = vm;
  if (!onboardMapQueryResult) return null;
  const region = regionOf(place ?? {});
  return (
    <View role="dialog" aria-label="Unmapped water" style={[styles.popup, { backgroundColor: colors.panelPrimary }]}>
      {place && (
        <View style={styles.names}>
          <FixedText role="heading" style={[styles.name, { color: colors.textPrimary }]}>
            {place.name ?? 'Unknown'}
          </FixedText>
          {region !== '' && <FixedText style={{ color: colors.textPrimary }}>{region}</FixedText>}
        </View>
      )}
      <TouchableScale
        activeScale={0.98}
        onPress={vm.onPressAddLake}
        style={[styles.go, { backgroundColor: colors.vibrantBlue }]}
      >
        <FixedText style={[styles.goText, { color: colors.white }]}>Go</FixedText>
      </TouchableScale>
      {nhdLakePlaceIsLoading && (
        <View style={[styles.cover, { backgroundColor: colors.panelPrimary }]}>
          <ActivityIndicator size="large" color={colors.textQuaternary} />
        </View>
      )}
      {/* Over the cover: whoever waits in vain can leave. */}
      <CloseButton onPress={vm.onPressCloseLakeNamePopup} style={styles.close} />
    </View>
  );
});

const styles = StyleSheet.create({
  popup: { margin: 10, padding: 20, borderRadius: 15 },
  names: { marginBottom: 15, paddingRight: 35 },
  name: { fontSize: 18, fontWeight: '700' },
  go: { height: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  goText: { fontSize: 18, fontWeight: '700', textTransform: 'uppercase' },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', borderRadius: 15 },
  close: { position: 'absolute', top: 0, right: 0, width: 65, height: 65 },
});
