import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { TournamentSeries } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { SegmentedControl } from '@/theme/controls/SegmentedControl';
import { ImageAssets } from '@/theme/images';
import { SwitchRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';

const circuits = [
  { name: 'None', series: null },
  ...Object.entries(TournamentSeries).map(([name, series]) => ({ name, series })),
];

/** Tools over the map, and whose anglers it shows. */
export const MapToolsSection = observer(function MapToolsSection() {
  const { settingsStore, drawingStore, uiStore } = useStores();
  const { selectedTournamentSeries } = settingsStore;
  const flip = (setting: 'isAnglerLocationsEnabled' | 'isPresentationModeEnabled') =>
    runInAction(() => (settingsStore[setting] = !settingsStore[setting]));

  return (
    <Section
      title={
        selectedTournamentSeries === null
          ? 'Map Tools'
          : circuits.find(({ series }) => series === selectedTournamentSeries)?.name
      }
    >
      <SwitchRow
        text="Drawing Tools"
        icon={ImageAssets.drawFreehand}
        value={settingsStore.isDrawingToolsEnabled}
        onChange={drawingStore.toggleDrawingEnabled}
      />
      <View>
        <SwitchRow
          text="Angler Locations"
          icon={ImageAssets.person}
          value={settingsStore.isAnglerLocationsEnabled}
          onChange={() => flip('isAnglerLocationsEnabled')}
        />
        <CircuitChoice />
      </View>
      <SwitchRow
        text="Presentation Mode"
        icon={ImageAssets.presentationTitle}
        value={settingsStore.isPresentationModeEnabled}
        onChange={() => {
          flip('isPresentationModeEnabled');
          uiStore.endPresentation();
        }}
      />
    </Section>
  );
});

/** The tournament circuit whose anglers can be put on the map. */
const CircuitChoice = observer(function CircuitChoice() {
  const { settingsStore, uiStore } = useStores();
  const { colors } = uiStore;

  const choose = (index: number) => {
    const { series } = circuits[index]!;
    if (series === settingsStore.selectedTournamentSeries) return;
    runInAction(() => {
      settingsStore.selectedTournamentSeries = series;
      // They belong to the other circuit.
      uiStore.anglersOnMap = [];
    });
  };

  return (
    <View style={styles.circuits}>
      <FixedText style={{ color: colors.textSecondary }}>Tournament circuit</FixedText>
      <SegmentedControl
        segments={circuits.map(({ name }) => name)}
        currentIndex={circuits.findIndex(({ series }) => series === settingsStore.selectedTournamentSeries)}
        onChange={choose}
        availableSegmentsWrapper={{ backgroundColor: colors.segmentedControlBg }}
        tileStyle={{ backgroundColor: colors.panelHeader }}
        activeTextStyle={{ color: colors.textPrimary }}
        inactiveTextStyle={{ color: colors.textSecondary }}
      />
    </View>
  );
});

const styles = StyleSheet.create({ circuits: { gap: 8, paddingHorizontal: 14, paddingBottom: 14 } });
