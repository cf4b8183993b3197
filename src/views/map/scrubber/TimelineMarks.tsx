import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, type SharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { DayLabels, DayLines, type Bubble } from '@/views/timeline/Days';
import { Nights } from '@/views/timeline/Nights';
import { Past } from '@/views/timeline/Past';
import { getScrollOffsetFromTimestamp } from '@/views/timeline/timeScale';
import type { TimelineVM } from './TimelineVM';
import { MAX_BAR_HEIGHT, selectedBar, type WindBar } from './windMarks';

interface Props {
  vm: TimelineVM;
  height: number;
  /** With the selected time, in the middle of the strip. */
  bubble: Bubble;
}

/** The days, nights and wind that pass under the line. Only the bar under it changes while the strip moves. */
export const TimelineMarks = observer(function TimelineMarks({ vm, height, bubble }: Props) {
  const { colors } = useStores().uiStore;
  const { days, moment, nights, scale, windArrows, windBars } = vm;
  const { textPrimary } = colors;
  const wind = [
    { isPast: true, color: colors.windBarSustainedHistory },
    { isPast: false, color: colors.windBarSustained },
  ];
  return (
    <>
      <Past scale={scale} now={moment.now} height={height} stroke={textPrimary} strokeOpacity={0.25} />
      <Nights
        scale={scale}
        nights={nights}
        night={colors.nightBgMapTimeline}
        twilight={colors.nightBgMapTimelineAlphaThirty}
        style={styles.nights}
      />
      <DayLines scale={scale} days={days} height={height} stroke={textPrimary} strokeOpacity={0.15} />
      <DayLabels scale={scale} days={days} bubble={bubble} />
      {vm.hasWind ? (
        <>
          <Svg width={scale.width} height={MAX_BAR_HEIGHT} style={styles.bars}>
            {wind.map(({ isPast, color }) => {
              const bars = windBars.filter((bar) => bar?.isPast === isPast) as WindBar[];
              const look = { stroke: color, strokeWidth: BAR_WIDTH, strokeLinecap: 'round' } as const;
              return [
                <Path key={`gust-${isPast}`} {...look} strokeOpacity={0.35} d={barsPath(bars, 'gustHeight')} />,
                <Path key={`wind-${isPast}`} {...look} d={barsPath(bars, 'height')} />,
              ];
            })}
          </Svg>
          <HighlightedBar bars={windBars} x={bubble.x} />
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
          <View
            style={{
              width: getScrollOffsetFromTimestamp(scale, moment.now),
              height: '100%',
              backgroundColor: colors.simpleTimelineBarHistory,
            }}
          />
        </View>
      )}
    </>
  );
});

const BAR_WIDTH = 4;
/** From the lower edge of the strip to the feet of the bars. */
const BASELINE = 25;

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
  nights: { opacity: 0.4 },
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
