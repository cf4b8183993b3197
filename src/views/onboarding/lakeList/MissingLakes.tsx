import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import type { LakeCatalogue } from './LakeCatalogue';

interface Props {
  catalogue: LakeCatalogue;
  /** The search has found no lake, and the list has no row that says so. */
  isNoneFound?: boolean;
}

/** Says why there is nothing to choose from. */
export const MissingLakes = observer(function MissingLakes({ catalogue, isNoneFound = false }: Props) {
  const { colors } = useStores().uiStore;
  if (catalogue.hasLakes) {
    if (!isNoneFound) return null;
    return (
      <AppText role="status" style={[styles.reason, styles.missing, { color: colors.textPrimary }]}>
        No waterbody found. Please check the spelling, or look for it on the map.
      </AppText>
    );
  }
  if (catalogue.isLoading) return <ActivityIndicator aria-label="Loading lakes" color={colors.vibrantBlue} />;
  return (
    <View role="status" style={styles.missing}>
      <AppText style={[styles.reason, { color: colors.textPrimary }]}>
        The lakes can't be loaded. Please check your connection.
      </AppText>
      <TouchableScale
        onPress={() => void catalogue.load(true)}
        style={styles.retry}
        textStyle={[styles.retryText, { color: colors.vibrantBlueText }]}
      >
        Try again
      </TouchableScale>
    </View>
  );
});

const styles = StyleSheet.create({
  missing: { alignItems: 'center', paddingTop: 12, paddingHorizontal: 20 },
  reason: { fontSize: 16, textAlign: 'center' },
  retry: { height: 44, paddingHorizontal: 20, justifyContent: 'center' },
  retryText: { fontSize: 16, fontWeight: '600' },
});
