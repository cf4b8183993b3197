import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, type SharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { ImageAssets } from '@/theme/images';
import { MAX_BAR_HEIGHT, nightGradient, selectedBar, type WindBar } from './timelineMarks';
import type { TimelineVM } from './TimelineVM';

interface Props {
  vm: TimelineVM;
  height: number;
  /** The place under the line. */
  x: SharedValue<number>;
}

/** The days, nights and wind that pass under the line. Only the bar under it changes while the strip moves. */
export const TimelineMarks = observer(function TimelineMarks({ vm, height, x }: Props) {
  const { colors } = useStores().uiStore;
  const { days, nights, nowX, timeline, windArrows, windBars } = vm;
  const { contentWidth, daySize } = timeline;
  if (!days) return null;

  const separators = days.slice(1).map(({ startX }) => `M${startX + 0.5} 0V${height}`);
  const wind = [
    { isPast: true, color: colors.windBarSustainedHistory },
    { isPast: false, color: colors.windBarSustained },
  ];
  return (
    <>
      <Svg width={nowX} height={height} style={styles.layer}>
        <Path d={hatching(nowX, height)} stroke={colors.textPrimary} strokeOpacity={0.25} />
      </Svg>
      {nights.map((night) => (
        <Gradient
          key={night.start}
          css={nightGradient(night, daySize, colors.nightBgMapTimeline, colors.nightBgMapTimelineAlphaThirty)}
          style={[styles.night, { left: night.start, width: night.width }]}
        />
      ))}
      <Svg width={contentWidth} height={height} style={styles.layer}>
        <Path d={separators.join('')} stroke={colors.textPrimary} strokeOpacity={0.15} strokeDasharray="3 3" />
      </Svg>
      {days.map(({ startX, date, weekday }) => (
        <View key={startX} style={[styles.day, { left: startX }]}>
          <FixedText style={[styles.date, { color: colors.textPrimary }]}>{date}</FixedText>
          <FixedText style={[styles.weekday, { color: colors.textPrimary }]}>{weekday}</FixedText>
        </View>
      ))}
      {vm.hasWind ? (
        <>
          <Svg width={contentWidth} height={MAX_BAR_HEIGHT} style={styles.bars}>
            {wind.map(({ isPast, color }) => {
              const bars = windBars.filter((bar) => bar?.isPast === isPast) as WindBar[];
              const look = { stroke: color, strokeWidth: BAR_WIDTH, strokeLinecap: 'round' } as const;
              return [
                <Path key={`gust-${isPast}`} {...look} strokeOpacity={0.35} d={barsPath(bars, 'gustHeight')} />,
                <Path key={`wind-${isPast}`} {...look} d={barsPath(bars, 'height')} />,
              ];
            })}
          </Svg>
          <HighlightedBar bars={windBars} x={x} />
          {windArrows.map((arrow) => (
            <View key={arrow.x} style={[styles.arrow, { left: arrow.x, opacity: arrow.isPast ? 0.4 : 1 }]}>
              <Image
                source={ImageAssets.windArrowFill}
                tintColor={colors.textPrimary}
                style={{ width: 14, height: 14, transform: [{ rotate: `${arrow.rotation}deg` }] }}
              />
            </View>
          ))}
        </>
      ) : (
        <View style={[styles.progress, { backgroundColor: colors.simpleTimelineBarFuture }]}>
          <View style={{ width: nowX, height: '100%', backgroundColor: colors.simpleTimelineBarHistory }} />
        </View>
      )}
    </>
  );
});

const BAR_WIDTH = 4;
/** From the lower edge of the strip to the feet of the bars. */
const BASELINE = 25;

/** Slanted lines, one every four points. */
function hatching(width: number, height: number) {
  let path = '';
  for (let x = 0; x < width + height; x += 4) path += `M${x} 0l${-height} ${height}`;
  return path;
}

/** The round feet of the bars lie below the picture. */
const barsPath = (bars: readonly WindBar[], height: 'height' | 'gustHeight') =>
  bars
    .map(
      (bar) =>
        `M${bar.x + BAR_WIDTH / 2} ${MAX_BAR_HEIGHT + BAR_WIDTH}V${(MAX_BAR_HEIGHT - bar[height] + BAR_WIDTH / 2).toFixed(1)}`,
    )
    .join('');

/** The wind at the selected time, in front of its pale bar. */
function HighlightedBar({ bars, x }: { bars: readonly (WindBar | null)[]; x: SharedValue<number> }) {
  const { colors } = useStores().uiStore;
  const bar = useDerivedValue(() => selectedBar(bars, x.get()), [bars]);
  const place = useAnimatedStyle(() => ({
    opacity: bar.get() ? 1 : 0,
    transform: [{ translateX: bar.get()?.x ?? 0 }],
  }));
  // Moving a bar up and down behind the edge of its window costs no layout.
  const gust = useAnimatedStyle(() => ({ transform: [{ translateY: -(bar.get()?.gustHeight ?? 0) }] }));
  const outline = useAnimatedStyle(() => ({ transform: [{ translateY: -(bar.get()?.height ?? 0) - 1 }] }));
  const sustained = useAnimatedStyle(() => ({ transform: [{ translateY: -(bar.get()?.height ?? 0) }] }));
  return (
    <Animated.View style={[styles.highlight, place]}>
      <Animated.View style={[styles.bar, { backgroundColor: colors.windBarGustSelected }, gust]} />
      <Animated.View style={[styles.bar, { backgroundColor: colors.panelPrimary }, outline]} />
      <Animated.View style={[styles.bar, { backgroundColor: colors.windBarSustainedSelected }, sustained]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0 },
  night: { position: 'absolute', top: 0, bottom: 0, opacity: 0.4 },
  day: { position: 'absolute', top: 0, paddingVertical: 3, paddingHorizontal: 6 },
  date: { fontSize: 12, fontWeight: '700' },
  weekday: { fontSize: 10 },
  bars: { position: 'absolute', left: 0, bottom: BASELINE },
  highlight: {
    position: 'absolute',
    left: 0,
    bottom: BASELINE,
    width: BAR_WIDTH,
    height: MAX_BAR_HEIGHT + 1,
    overflow: 'hidden',
  },
  bar: {
    position: 'absolute',
    top: '100%',
    width: BAR_WIDTH,
    height: MAX_BAR_HEIGHT + 1,
    borderTopLeftRadius: BAR_WIDTH / 2,
    borderTopRightRadius: BAR_WIDTH / 2,
  },
  arrow: { position: 'absolute', bottom: 0, width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  progress: { position: 'absolute', left: 0, right: 0, bottom: 24, height: 4 },
});
