import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { useTooltipAnchor } from '@/views/shared/TooltipAnchor';
import { PatternCardList } from './PatternCardList';
import { PatternDetailView } from './PatternDetailView';
import { usePatternListLogic } from './PatternListLogic';
import { PatternSheetHeader } from './PatternSheetHeader';
import { CardText } from '@/views/shared/CardText';
import { WaterClarityPicker } from './WaterClarityPicker';
import { WaterClarityWaveImage } from './WaterClarityWaveImage';

/** The patterns of a section of the lake; on tablets the selected one beside them. */
export const PatternListMainView = observer(function PatternListMainView({ onClose }: { onClose: () => void }) {
  const { deviceStore } = useStores();
  const { patternCountText, sectionOfLakeText } = usePatternListLogic();
  return (
    <View ref={useTooltipAnchor('bestAreasList', 'tournamentPatternsList')} collapsable={false} style={styles.fill}>
      {!deviceStore.hasPanes && <Wave top={85} />}
      <PatternSheetHeader title={patternCountText} lines={[sectionOfLakeText]} onClose={onClose} />
      {deviceStore.hasPanes ? <PatternResultsTabletView /> : <PatternListBody />}
    </View>
  );
});

const Wave = observer(function Wave({ top }: { top: number }) {
  return <WaterClarityWaveImage selectedWaterClarity={usePatternListLogic().selectedWaterClarity} top={top} />;
});

const Picker = observer(function Picker() {
  const { patterns, selectedWaterClarity, onPressWaterClarity } = usePatternListLogic();
  return (
    <WaterClarityPicker
      patterns={patterns}
      selectedWaterClarity={selectedWaterClarity}
      onPressWaterClarity={onPressWaterClarity}
    />
  );
});

const PatternListBody = observer(function PatternListBody() {
  const { safeAreaInsets } = useStores().uiStore;
  return (
    <>
      <View style={styles.picker}>
        <Picker />
      </View>
      <PatternCardList contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: safeAreaInsets.bottom + 20 }} />
    </>
  );
});

const PatternResultsTabletView = observer(function PatternResultsTabletView() {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.panes, { backgroundColor: colors.panelPrimary }]}>
      <View style={[styles.list, { backgroundColor: colors.panelQuaternary, borderColor: colors.panelTertiary }]}>
        <Wave top={35} />
        <View style={styles.tabletPicker}>
          <Picker />
        </View>
        <PatternCardList contentContainerStyle={styles.cards} feedbackStyle={styles.feedback} />
      </View>
      <PatternDetailTabletPane />
    </View>
  );
});

const PatternDetailTabletPane = observer(function PatternDetailTabletPane() {
  const { colors, selectedPattern } = useStores().uiStore;
  return (
    <View style={styles.detail}>
      {selectedPattern ? (
        <PatternDetailView pattern={selectedPattern} />
      ) : (
        <CardText style={[styles.hint, { color: colors.textSecondary }]}>
          Select a pattern on the left to view details.
        </CardText>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  picker: { paddingTop: 15, paddingHorizontal: 20, paddingBottom: 30 },

  panes: { flex: 1, flexDirection: 'row', margin: 20, marginTop: 0, borderRadius: 15, overflow: 'hidden' },
  list: { flex: 2, borderRightWidth: 1 },
  tabletPicker: { paddingTop: 15, paddingHorizontal: 15, paddingBottom: 30 },
  cards: { flexGrow: 1 },
  feedback: { marginHorizontal: 8, marginBottom: 20 },
  detail: { flex: 3, paddingTop: 20, paddingHorizontal: 20 },
  hint: { marginTop: 80, fontSize: 16, textAlign: 'center' },
});
