import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { LakeNameHeader } from '@/views/shared/LakeNameHeader';
import type { Tab } from './tabs';

/** A tab that has nothing to show yet but the lake. */
export const EmptyTab = observer(function EmptyTab({ tab }: { tab: Tab }) {
  const { isBackCastActive, safeAreaInsets } = useStores().uiStore;
  return (
    <View style={[styles.fill, { paddingTop: isBackCastActive ? 10 : safeAreaInsets.top + 10 }]}>
      <LakeNameHeader />
      <ComingHere icon={tab.icon} title={tab.route} purpose={tab.purpose} />
    </View>
  );
});

/** Stands in for the map on which a user finds a waterbody. */
export const EmptyLakeMap = observer(function EmptyLakeMap({ onClose }: { onClose: () => void }) {
  const { colors } = useStores().uiStore;
  return (
    <View role="dialog" aria-modal aria-label="Map" style={[styles.fill, { backgroundColor: colors.panelPrimary }]}>
      <ComingHere icon={ImageAssets.searchCrosshair} title="Map" purpose="every waterbody, to find yours or add it." />
      <TouchableScale
        onPress={onClose}
        style={styles.close}
        textStyle={[styles.closeText, { color: colors.vibrantBlueText }]}
      >
        Close
      </TouchableScale>
    </View>
  );
});

interface ComingHereProps {
  icon: ImageSourcePropType;
  title: string;
  purpose: string;
}

const ComingHere = observer(function ComingHere({ icon, title, purpose }: ComingHereProps) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.comingHere}>
      <Image source={icon} tintColor={colors.textTertiary} style={styles.icon} />
      <AppText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
        {title}
      </AppText>
      <AppText style={[styles.purpose, { color: colors.textSecondary }]}>Coming here: {purpose}</AppText>
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  comingHere: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 8 },
  icon: { width: 44, height: 44, marginBottom: 8 },
  title: { fontSize: 22, fontWeight: '700' },
  purpose: { fontSize: 16, textAlign: 'center', maxWidth: 320 },
  close: { height: 120, alignItems: 'center', paddingTop: 12 },
  closeText: { fontSize: 16, fontWeight: '600' },
});
