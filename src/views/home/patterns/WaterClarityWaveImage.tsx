import { observer } from 'mobx-react-lite';
import { Image, StyleSheet } from 'react-native';
import type { WaterClarity } from '@/patterns/vocabulary';
import { useStores } from '@/stores/StoresContext';
import { clarityWave } from './clarityLook';

interface Props {
  selectedWaterClarity?: WaterClarity | null;
  /** Points below the top of the view that it lies in. */
  top: number;
}

/** Waves in the colour of the water, across the whole width and behind what follows. */
export const WaterClarityWaveImage = observer(function WaterClarityWaveImage({ selectedWaterClarity, top }: Props) {
  const wave = clarityWave(selectedWaterClarity, useStores().uiStore.uiTheme);
  return wave && <Image source={wave} resizeMode="stretch" style={[styles.wave, { top }]} />;
});

const styles = StyleSheet.create({
  wave: { position: 'absolute', left: 0, width: '100%', height: 340 },
});
