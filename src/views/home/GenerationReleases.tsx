import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { MapType } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { Gradient } from '@/theme/controls/Gradient';
import { GenerationRelease } from '@/views/map/sheets/generation/GenerationRelease';
import {
  GenerationReleasesProvider,
  useTimelineContext,
} from '@/views/map/sheets/generation/GenerationReleasesProvider';
import { getGeneratorColor } from '@/views/map/sheets/generation/generationTimeline';
import { CardText } from '@/views/shared/CardText';
import type { HomeVM } from './HomeVM';
import { InfoButton } from '@/views/shared/InfoButton';

/** When the dams above and below the lake release water. */
export const GenerationReleases = observer(function GenerationReleases({ vm }: { vm: HomeVM }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.card, { backgroundColor: colors.panelPrimary }]}>
      <GenerationReleasesProvider>
        <Releases onPressLake={vm.onPressScheduleLake} />
      </GenerationReleasesProvider>
      <InfoButton title="Generation Releases" onPress={() => vm.openMapInfo(MapType.GenerationReleases)} />
      <Legend />
    </View>
  );
});

const Releases = observer(function Releases({ onPressLake }: { onPressLake(lakeId: number): void }) {
  return useTimelineContext().vm.releases.map((release) => (
    <GenerationRelease key={release.inflowIndex} release={release} onPressLake={onPressLake} />
  ));
});

/** Where the colour of each number of generators begins and ends, in percent. */
const bands = [
  [0, 19.75],
  [20.25, 40],
  [40.5, 60.25],
  [60.75, 80.5],
  [81, 100],
] as const;

const Legend = observer(function Legend() {
  const { colors, mapColors } = useStores().uiStore;
  const stops = bands.map(([from, to], generators) => {
    const color = getGeneratorColor(generators, mapColors);
    return `transparent ${from}%, ${color} ${from}%, ${color} ${to}%, transparent ${to}%`;
  });
  return (
    <View style={[styles.legend, { borderTopColor: colors.textPrimaryAlphaTen }]}>
      <View style={styles.labels}>
        <CardText isQuiet style={styles.label}>
          Fewer Generators
        </CardText>
        <CardText isQuiet style={styles.label}>
          More Generators
        </CardText>
      </View>
      <Gradient aria-hidden css={`linear-gradient(90deg, ${stops.join(', ')})`} style={styles.bar} />
    </View>
  );
});

const styles = StyleSheet.create({
  card: { marginBottom: 15, paddingTop: 5, borderRadius: 15, overflow: 'hidden' },
  legend: { marginHorizontal: 15, paddingTop: 12, paddingBottom: 15, borderTopWidth: 1 },
  labels: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 6 },
  label: { fontSize: 12 },
  bar: { height: 3, borderRadius: 1.5, overflow: 'hidden' },
});
