import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { CardText } from '@/views/shared/CardText';
import { CalmWaterIcon, LegendBar } from '@/views/shared/LegendBar';

interface Props {
  legend: MapType;
  hasDimEnds?: boolean;
}

/** What the colours of a map layer mean, as its bar on the map tells it. */
export const Legend = observer(function Legend({ legend, hasDimEnds }: Props) {
  const { colors } = useStores().uiStore;
  const box = [styles.box, { backgroundColor: colors.panelSettings }];
  const dim = [styles.dim, { backgroundColor: colors.panelSettings }];
  return (
    <View style={styles.row}>
      {legend === MapType.WindEffects && (
        <View style={[box, styles.calm]}>
          <CardText isQuiet style={styles.label}>
            Calm
          </CardText>
          <CalmWaterIcon style={styles.calmIcon} />
        </View>
      )}
      <View style={[box, styles.bar]}>
        <LegendBar layer={legend} isQuiet>
          {hasDimEnds && (
            <>
              <View style={[dim, styles.dimLeft]} />
              <View style={[dim, styles.dimRight]} />
            </>
          )}
        </LegendBar>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  box: { padding: 10, borderRadius: 10 },
  calm: { width: 60, alignItems: 'center', gap: 2 },
  label: { fontSize: 12 },
  calmIcon: { width: 20, height: 20 },
  bar: { flex: 1, minHeight: 46 },
  dim: { position: 'absolute', top: 0, bottom: 0, opacity: 0.8 },
  dimLeft: { left: 0, width: 40 },
  dimRight: { right: 0, width: 90 },
});
