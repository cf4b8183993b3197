import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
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
});
