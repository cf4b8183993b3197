import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import type { Tab } from './tabs';

/** A tab that has nothing to show yet. */
export const EmptyTab = observer(function EmptyTab({ tab }: { tab: Tab }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.fill}>
      <Image source={tab.icon} tintColor={colors.textTertiary} style={styles.icon} />
      <AppText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
        {tab.route}
      </AppText>
      <AppText style={[styles.purpose, { color: colors.textSecondary }]}>Coming here: {tab.purpose}</AppText>
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 8 },
  icon: { width: 44, height: 44, marginBottom: 8 },
  title: { fontSize: 22, fontWeight: '700' },
  purpose: { fontSize: 16, textAlign: 'center', maxWidth: 320 },
});
