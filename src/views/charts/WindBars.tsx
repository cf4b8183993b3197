import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, type SharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { observer } from 'mobx-react-lite';
import { clamp } from '@/helpers/numbers';
import { useStores } from '@/stores/StoresContext';

export interface WindBar {
  x: number;
  height: number;
  gustHeight: number;
  isPast: boolean;
}

/** The bar under the line. */
export function selectedBar(bars: readonly (WindBar | null)[], width: number, x: number) {
  'worklet';
  return bars[clamp(Math.floor((x / width) * bars.length), 0, bars.length - 1)] ?? null;
}

interface Props {
  /** One for each slot of the timeline, or null where the wind isn't known. */
  bars: readonly (WindBar | null)[];
  /** Of a bar; its slot may be wider. */
  barWidth: number;
  /** Of the whole timeline. */
  width: number;
  height: number;
  gustColors: { past: string; future: string };
  /** Parts the wind from its gusts. */
  edgeColor?: string;
  /** The place under the line. */
  x: SharedValue<number>;
}

/** Wind in front of its gusts. Only the bar under the line changes while the timeline moves. */
export const WindBars = observer(function WindBars({ bars, barWidth, width, height, gustColors, edgeColor, x }: Props) {
  const { colors } = useStores().uiStore;
  const looks = [
    { isPast: true, color: colors.windBarSustainedHistory, gustColor: gustColors.past },
    { isPast: false, color: colors.windBarSustained, gustColor: gustColors.future },
  ];
  // The round feet of the bars lie below the picture.
  const pathOf = (isPast: boolean, heightOf: (bar: WindBar) => number) =>
    bars
      .map((bar) =>
        bar?.isPast === isPast
          ? `M${(bar.x + barWidth / 2).toFixed(1)} ${height + barWidth}V${(height - heightOf(bar) + barWidth / 2).toFixed(1)}`
          : '',
      )
      .join('');
  const line = { strokeWidth: barWidth, strokeLinecap: 'round' } as const;
  return (
    <>
      <Svg width={width} height={height} style={styles.bars}>
        {looks.map(({ isPast, color, gustColor }) => [
          <Path key={`gust-${isPast}`} {...line} stroke={gustColor} d={pathOf(isPast, (bar) => bar.gustHeight)} />,
          edgeColor && (
            <Path key={`edge-${isPast}`} {...line} stroke={edgeColor} d={pathOf(isPast, (bar) => bar.height + 1)} />
          ),
          <Path key={`wind-${isPast}`} {...line} stroke={color} d={pathOf(isPast, (bar) => bar.height)} />,
        ])}
      </Svg>
      <SelectedBar bars={bars} barWidth={barWidth} width={width} height={height} x={x} />
    </>
  );
});

/** The wind at the selected time, in front of its pale bar. */
const SelectedBar = observer(function SelectedBar({ bars, barWidth, width, height, x }: Omit<Props, 'gustColors'>) {
  const { colors } = useStores().uiStore;
  const bar = useDerivedValue(() => selectedBar(bars, width, x.get()), [bars, width]);
  const place = useAnimatedStyle(() => ({
    opacity: bar.get() ? 1 : 0,
    transform: [{ translateX: bar.get()?.x ?? 0 }],
  }));
  // Moving a bar up and down behind the edge of its window costs no layout.
  const gust = useAnimatedStyle(() => ({ transform: [{ translateY: -(bar.get()?.gustHeight ?? 0) }] }));
  const edge = useAnimatedStyle(() => ({ transform: [{ translateY: -(bar.get()?.height ?? 0) - 1 }] }));
  const sustained = useAnimatedStyle(() => ({ transform: [{ translateY: -(bar.get()?.height ?? 0) }] }));
  const size = { width: barWidth, height: height + 1 };
  const shape = [
    styles.bar,
    size,
    { top: height + 1, borderTopLeftRadius: barWidth / 2, borderTopRightRadius: barWidth / 2 },
  ];
  return (
    <Animated.View style={[styles.window, size, place]}>
      <Animated.View style={[shape, { backgroundColor: colors.windBarGustSelected }, gust]} />
      <Animated.View style={[shape, { backgroundColor: colors.panelPrimary }, edge]} />
      <Animated.View style={[shape, { backgroundColor: colors.windBarSustainedSelected }, sustained]} />
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  bars: { position: 'absolute', left: 0, bottom: 0 },
  window: { position: 'absolute', left: 0, bottom: 0, overflow: 'hidden' },
  bar: { position: 'absolute' },
});
