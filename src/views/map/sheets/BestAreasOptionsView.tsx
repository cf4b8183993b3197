import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { degreesToCardinalDirection } from '@/helpers/geo';
import { WaveImpactsLayer } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Slider } from '@/theme/controls/Slider';
import { AppSwitch } from '@/views/shared/AppSwitch';
import { Sheet } from '@/views/shared/Sheet';
import { BestAreasOptionsVM, type EddyLevel } from './BestAreasOptionsVM';

const MAX_SPEED = 20;
const MAX_EDDY_LEVEL = 750;
const eddyLevels: Record<EddyLevel, string> = { low: 'Low', medium: 'Medium', high: 'High' };

/** Draws the wave impacts of another wind, and only what the user wants to see of them. The map stays in use above. */
export const BestAreasOptionsView = observer(function BestAreasOptionsView({ onClose }: { onClose: () => void }) {
  const { uiStore } = useStores();
  const [vm] = useState(() => new BestAreasOptionsVM(uiStore));
  const { layer, windEnabled, bankWavesEnabled, eddyLevelsEnabled } = vm.switches;
  return (
    <Sheet
      label="Your Conditions"
      color={uiStore.colors.panelHeader}
      snapPoints={['40%']}
      backdropComponent={undefined}
      onClose={onClose}
    >
      <BottomSheetScrollView contentContainerStyle={{ paddingBottom: uiStore.safeAreaInsets.bottom + 20 }}>
        {Object.values(WaveImpactsLayer).map((each) => (
          <Option key={each} text={each} isOn={layer[each]} onChange={() => vm.toggleLayer(each)} />
        ))}
        <Option text="Wind Speed & Direction" isOn={windEnabled} onChange={vm.toggleWind} />
        <View style={!windEnabled && styles.idle}>
          <Level
            name="Speed"
            read={() => vm.options.wind.speed}
            textOf={(speed) => `${Math.round(speed)}`}
            max={MAX_SPEED}
            onChange={vm.setBestAreasWindSpeed}
          />
          <Level
            name="Direction"
            read={() => vm.options.wind.direction}
            textOf={(direction) => `${degreesToCardinalDirection(direction)} - ${Math.round(direction)}`}
            max={360}
            onChange={vm.setBestAreasWindDirection}
          />
        </View>
        <Option text="Bank Waves" isOn={bankWavesEnabled} onChange={vm.toggleBankWaves} />
        <Option text="Eddy Levels" isOn={eddyLevelsEnabled} onChange={vm.toggleEddyLevels} />
        <View style={!eddyLevelsEnabled && styles.idle}>
          {Object.entries(eddyLevels).map(([level, name]) => (
            <Level
              key={level}
              name={name}
              read={() => vm.options.eddyLevels[level as EddyLevel]}
              textOf={(value) => `${Math.round(value)}`}
              max={MAX_EDDY_LEVEL}
              onChange={(value) => vm.setEddyLevel(level as EddyLevel, value)}
            />
          ))}
        </View>
      </BottomSheetScrollView>
    </Sheet>
  );
});

const Option = observer(function Option({ text, isOn, onChange }: { text: string; isOn: boolean; onChange(): void }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.option}>
      <FixedText style={[styles.title, { color: colors.textPrimary }]}>{text}</FixedText>
      <AppSwitch
        accessibilityLabel={text}
        value={isOn}
        trackColor={{ false: colors.panelTertiary, true: colors.vibrantBlue }}
        thumbColor={colors.panelPrimary}
        onValueChange={onChange}
      />
    </View>
  );
});

interface LevelProps {
  name: string;
  read(): number;
  textOf(value: number): string;
  max: number;
  onChange(value: number): void;
}

const Level = observer(function Level({ name, textOf, ...slider }: LevelProps) {
  const { colors } = useStores().uiStore;
  // All levels lie in one object: only a new text of its own draws this one anew.
  const [text] = useState(() => computed(() => `${name}: ${textOf(slider.read())}`));
  return (
    <View style={styles.level}>
      <FixedText style={[styles.value, { color: colors.textSecondary }]}>{text.get()}</FixedText>
      <Slider aria-label={name} {...slider} thumbColor={colors.textPrimary} style={styles.slider}>
        {() => <View style={[styles.line, { backgroundColor: colors.panelTertiary }]} />}
      </Slider>
    </View>
  );
});

const styles = StyleSheet.create({
  option: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
  },
  title: { fontSize: 14, fontWeight: '700', textTransform: 'uppercase' },
  idle: { opacity: 0.3 },
  level: { height: 44, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  value: { width: 130, fontSize: 14 },
  slider: { flex: 1, height: 44 },
  line: { height: 3, borderRadius: 1.5 },
});
