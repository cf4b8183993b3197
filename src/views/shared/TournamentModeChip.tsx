import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { CardText } from './CardText';

/** Says why advice is hidden. */
export const TournamentModeChip = observer(function TournamentModeChip() {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.chip, { backgroundColor: colors.panelPrimary }]}>
      <Icon source={ImageAssets.tournamentCup} color={colors.textPrimary} style={styles.cup} />
      <CardText isQuiet style={[styles.chipText, { color: colors.textPrimary }]}>
        Tournament Mode
      </CardText>
    </View>
  );
});

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 5,
  },
  cup: { width: 15, height: 15 },
  chipText: { fontSize: 12, fontWeight: '600' },
});
