import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useStores } from '@/stores/StoresContext';

export interface CursorPlace {
  /** Shares of the plot, from its left edge and from its top. */
  x: number;
  y: number;
  color: string;
}

/** The line at the selected moment and the dot on the curve. React draws nothing while they move. */
export const ChartCursor = observer(function ChartCursor({ place }: { place: SharedValue<CursorPlace | null> }) {
  const { colors } = useStores().uiStore;
  const across = useAnimatedStyle(() => ({
    opacity: place.get() ? 1 : 0,
    transform: [{ translateX: `${(place.get()?.x ?? 0) * 100}%` }],
  }));
  const down = useAnimatedStyle(() => ({ transform: [{ translateY: `${(place.get()?.y ?? 0) * 100}%` }] }));
  const fill = useAnimatedStyle(() => ({ backgroundColor: place.get()?.color }));
  return (
    <Animated.View style={[styles.plot, across]}>
      <Animated.View style={[styles.line, { backgroundColor: colors.textPrimary }]} />
      <Animated.View style={[styles.plot, down]}>
        <Animated.View style={[styles.dot, { borderColor: colors.panelPrimary }, fill]} />
      </Animated.View>
    </Animated.View>
  );
});

const SIZE = 24;

const styles = StyleSheet.create({
  // As large as the plot, so that it moves by shares of it.
  plot: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  line: { position: 'absolute', top: 0, bottom: 0, left: -0.5, width: 1 },
  dot: {
    position: 'absolute',
    top: -SIZE / 2,
    left: -SIZE / 2,
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 2,
  },
});
