import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { WaterClarity } from '@/patterns/vocabulary';
import { useStores } from '@/stores/StoresContext';
import { clarityColor } from './clarityLook';

const blocks = Array.from({ length: 10 }, (_, index) => index + 1);

interface Props {
  /** From 0 to 10. */
  effectiveness: number;
  waterClarity: WaterClarity;
}

/** One block for each point of effectiveness, in the colour of the water. Whoever shows it says the number. */
export const EffectivenessBar = observer(function EffectivenessBar({ effectiveness, waterClarity }: Props) {
  const { colors } = useStores().uiStore;
  const backgroundColor = clarityColor(colors, 'waterClarityBlock', waterClarity);
  return (
    <View aria-hidden style={[styles.strip, { backgroundColor: colors.patternEffectivenessBg }]}>
      {blocks.map((block) => (
        <View key={block} style={[styles.block, { backgroundColor, opacity: effectiveness >= block ? 1 : 0.3 }]} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignSelf: 'flex-start', padding: 1, borderRadius: 10 },
  block: { width: 10, height: 5, marginRight: 1, borderRadius: 2 },
});
