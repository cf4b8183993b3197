import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { CardSheet } from '@/views/shared/CardSheet';
import { CardText } from '@/views/shared/CardText';
import { LegendBar } from '@/views/shared/LegendBar';
import { SheetHeader } from '@/views/shared/SheetHeader';
import { GenerationRelease } from './GenerationRelease';
import { GenerationReleasesProvider, useTimelineContext } from './GenerationReleasesProvider';

/** When the dams above and below the lake release water, up close. */
export const GenerationReleasesModalView = observer(function GenerationReleasesModalView({
  onClose,
}: {
  onClose: () => void;
}) {
  const { uiStore, deviceStore } = useStores();
  const { colors, hasGenerationSchedules } = uiStore;
  return (
    <CardSheet label="Generation Releases" onClose={onClose}>
      <SheetHeader topic={MapType.GenerationReleases} title={'Generation\nReleases'} onClose={onClose} />
      <View style={{ height: 1, backgroundColor: colors.panelTertiary }} />
      <BottomSheetScrollView
        style={{ backgroundColor: colors.panelPrimary }}
        contentContainerStyle={styles.content}
        nestedScrollEnabled
      >
        {hasGenerationSchedules ? (
          <>
            <GenerationReleasesProvider>
              <Dams />
            </GenerationReleasesProvider>
            <View
              style={[styles.legend, deviceStore.isTablet && styles.half, { backgroundColor: colors.panelSecondary }]}
            >
              <LegendBar layer={MapType.GenerationReleases} isQuiet />
            </View>
          </>
        ) : (
          <CardText isQuiet style={styles.noData}>
            No generation release data available for this lake.
          </CardText>
        )}
      </BottomSheetScrollView>
    </CardSheet>
  );
});

const Dams = observer(function Dams() {
  const { colors } = useStores().uiStore;
  return useTimelineContext().vm.releases.map((release, index) => (
    <View
      key={release.inflowIndex}
      style={[styles.dam, index > 0 && [styles.next, { borderTopColor: colors.textPrimaryAlphaTen }]]}
    >
      <GenerationRelease release={release} />
    </View>
  ));
});

const styles = StyleSheet.create({
  content: { paddingTop: 10, paddingBottom: 40 },
  dam: { paddingBottom: 10 },
  next: { paddingTop: 10, borderTopWidth: 1 },
  legend: { height: 58, marginTop: 10, marginHorizontal: 10, padding: 15, borderRadius: 15 },
  half: { alignSelf: 'center', width: '50%' },
  noData: { padding: 20, textAlign: 'center' },
});
