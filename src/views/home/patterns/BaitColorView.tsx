import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import type { BaitColor } from '@/patterns/vocabulary';
import { useStores } from '@/stores/StoresContext';
import { Gradient } from '@/theme/controls/Gradient';
import { colorTypeForBaitColor } from './baitSwatches';

/** A bait's colour as a bar, as wide as its container. Its name stands beside it, so screen readers skip the bar. */
export const BaitColorView = observer(function BaitColorView({ baitColor }: { baitColor?: BaitColor | null }) {
  const { colors } = useStores().uiStore;
  const swatch = colorTypeForBaitColor(baitColor, colors);
  if (!swatch) return null;
  // White needs an edge on a light panel.
  const filled = (color: string) => ({
    backgroundColor: color,
    borderColor: color === colors.white ? colors.black : colors.transparent,
  });

  if ('path' in swatch) {
    return (
      <View style={styles.bar}>
        <Image source={swatch.path} resizeMode="cover" style={styles.picture} />
      </View>
    );
  }
  if ('stops' in swatch) {
    const stops = swatch.colors.map((color, index) => `${color} ${swatch.stops[index]! * 100}%`);
    return <Gradient css={`linear-gradient(180deg, ${stops.join(', ')})`} style={styles.bar} />;
  }
  if ('topColor' in swatch) {
    return (
      <View style={styles.stack}>
        <View style={[styles.half, filled(swatch.topColor)]} />
        <View style={[styles.half, filled(swatch.bottomColor)]} />
      </View>
    );
  }
  return <View style={[styles.bar, styles.edged, filled(swatch.color)]} />;
});

const styles = StyleSheet.create({
  bar: { height: 20, marginTop: 5, borderRadius: 10, overflow: 'hidden' },
  edged: { borderWidth: 1 },
  picture: { width: '100%', height: 20 },
  stack: { marginTop: 5, gap: 2 },
  half: { height: 10, borderRadius: 5, borderWidth: 1 },
});
