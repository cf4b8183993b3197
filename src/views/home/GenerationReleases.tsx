import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { GenerationRelease } from '@/views/map/sheets/generation/GenerationRelease';
import {
  GenerationReleasesProvider,
  useTimelineContext,
} from '@/views/map/sheets/generation/GenerationReleasesProvider';
import type { HomeVM } from './HomeVM';
import { InfoButton } from '@/views/shared/InfoButton';
import { LegendBar } from '@/views/shared/LegendBar';

/** When the dams above and below the lake release water. */
export const GenerationReleases = observer(function GenerationReleases({ vm }: { vm: HomeVM }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.card, { backgroundColor: colors.panelPrimary }]}>
      <GenerationReleasesProvider>
        <Releases onPressLake={vm.onPressScheduleLake} />
      </GenerationReleasesProvider>
      <InfoButton title="Generation Releases" onPress={() => vm.openMapInfo(MapType.GenerationReleases)} />
      <View style={[styles.legend, { borderTopColor: colors.textPrimaryAlphaTen }]}>
        <LegendBar layer={MapType.GenerationReleases} isQuiet />
      </View>
    </View>
  );
});

const Releases = observer(function Releases({ onPressLake }: { onPressLake(lakeId: number): void }) {
  return useTimelineContext().vm.releases.map((release) => (
    <GenerationRelease key={release.inflowIndex} release={release} onPressLake={onPressLake} />
  ));
});

const styles = StyleSheet.create({
  card: { marginBottom: 15, paddingTop: 5, borderRadius: 15, overflow: 'hidden' },
  legend: { height: 56, marginHorizontal: 15, paddingTop: 12, paddingBottom: 15, borderTopWidth: 1 },
});
