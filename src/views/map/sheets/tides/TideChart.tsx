/*
 * Shows the tide of the picked place as a strip that scrolls under a fixed line, with a reading of
 * the moment under that line. A view model turns the forecast into a time scale, a curve and
 * markers, and the chart is mounted when that scale has a width. While a finger drags, the strip's
 * shared time runs through one worklet into the texts, the arrow and the dot, without a render.
 * The selected time of the moment comes back through React and feeds the text for screen readers.
 * Curve, hours and water scroll together inside the strip, the reading lies still above them.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { saturate } from '@/helpers/numbers';
import { DAY, HOUR, MINUTE } from '@/helpers/time';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { MovingText } from '@/theme/controls/MovingText';
import { TimelineStrip } from '@/theme/controls/TimelineStrip';
import { Triangle } from '@/theme/controls/Triangle';
import { classifyTidePoint, TideDirection } from '@/views/map/layers/Tides';
import { areaPath, interpolateGraphSelectionY, linePath } from '@/views/charts/curves';
import { CardText } from '@/views/shared/CardText';
import { Sheet } from '@/views/shared/Sheet';
import { SheetHeader } from '@/views/shared/SheetHeader';
import { BackToNow } from '@/views/timeline/BackToNow';
import { HourLabels } from '@/views/timeline/HourLabels';
import { clockText, getScrollOffsetFromTimestamp, localTime } from '@/views/timeline/timeScale';
import { useMomentStrip } from '@/views/timeline/useMomentStrip';
import { getHeightPercentForValue, getTideColor, GRAPH_HEIGHT, waterHeightString } from './tideChart';
import { TideChartVM } from './TideChartVM';

/** When the tide turns at a place on the map. Dragging the chart moves the tides on the map above. */
export const TideChart = observer(function TideChart({ onClose }: { onClose: () => void }) {
  const stores = useStores();
  const { colors, safeAreaInsets, selectedLakeMaps } = stores.uiStore;
  // The initializer runs on the first render alone, so the selected moment survives later renders.
  const [vm] = useState(() => new TideChartVM(stores));
  // While the maps of the lake are unknown, the optional chain gives undefined, which counts as
  // having tides. An explicit false is needed to close the sheet.
  const hasTides = selectedLakeMaps?.[MapType.Tides].hasMap !== false;
  // Closing waits for an effect because it changes state outside this component, which must not
  // happen during a render.
  useEffect(() => {
    if (!hasTides) onClose();
  }, [hasTides, onClose]);

  const { isLow } = stores.deviceStore;
  // The inset counts when it is larger than the minimum: an inset of 34 gives 34, none gives 20,
  // or 5 in a low window.
  const bottom = Math.max(safeAreaInsets.bottom, isLow ? 5 : 20);
  return (
    <Sheet
      label="Tides"
      color={colors.panelSeptenary}
      // Without a backdrop the map stays in use.
      backdropComponent={undefined}
      enableContentPanningGesture={false}
      onClose={onClose}
    >
      <View style={isLow && styles.besideReading}>
        <SheetHeader topic={MapType.Tides} onClose={onClose} />
      </View>
      <TooltipAnchor of="tidesGraph" style={{ height: HEAD + GRAPH_HEIGHT + FOOT + bottom }}>
        {vm.scale.width > 0 ? (
          <Chart vm={vm} bottom={bottom} />
        ) : (
          <CardText isQuiet style={styles.noForecast}>
            There is no tide forecast for this place at the moment.
          </CardText>
        )}
      </TooltipAnchor>
    </Sheet>
  );
});

interface Props {
  /**
   * Its scale must have a width. That implies a run and a tide with levels, which the non-null
   * assertions below rely on.
   */
  vm: TideChartVM;
  /** What the screen's edge takes of the foot. */
  bottom: number;
}

const Chart = observer(function Chart({ vm, bottom }: Props) {
  const { colors } = useStores().uiStore;
  const {
    clock: lakeClock,
    colors: tideColors,
    days,
    extremes,
    hours,
    levels,
    moment,
    run,
    scale,
    tide,
    viewWidth,
  } = vm;
  const { strip, time, isNow } = useMomentStrip(moment, 5 * MINUTE);

  // What the line in the middle says. React draws nothing while the tide passes under it.
  const firstDay = localTime(days[0]!.start, lakeClock);
  // Runs in two places: on the UI thread for each new time of the strip, and during a render for
  // the selected time. What it captures must therefore be plain data or worklets, not the view
  // model itself.
  const readingAt = (now: number) => {
    'worklet';
    // The extrema count in hours from the start of the run, the levels in milliseconds, so the
    // same moment is needed in both units.
    const hour = (now - run!) / HOUR;
    const value = interpolateGraphSelectionY(levels, now, 0);
    const [direction, tidePercent] = classifyTidePoint(hour, value, tide!.extrema);
    // The day is found by whole days since the first one began: 30 hours later gives 30 / 24 =
    // 1.25, so index 1. A time outside the list reads as an empty name instead of failing.
    return {
      day: days[Math.floor((localTime(now, lakeClock) - firstDay) / DAY)]?.name ?? '',
      clock: clockText(now, lakeClock),
      level: `${waterHeightString(value)} ft`,
      isRising: direction === TideDirection.Rising,
      y: GRAPH_HEIGHT * getHeightPercentForValue(value, extremes.lowest, extremes.highest),
      color: getTideColor(tidePercent, tideColors),
    };
  };
  // The time is a shared value and is followed through its getter. The listed values come from
  // React, and the worklet has to be built anew when one of them is replaced, or it would go on
  // reading the former forecast.
  const reading = useDerivedValue(() => readingAt(time.get()), [days, levels, run, tide, tideColors]);
  // The reading is a new object each time. Splitting it gives each moving text a plain string of
  // its own, and the level is interpolated once for all of them.
  const day = useDerivedValue(() => reading.get().day);
  const clock = useDerivedValue(() => reading.get().clock);
  const level = useDerivedValue(() => reading.get().level);
  const trend = useDerivedValue<string>(() => (reading.get().isRising ? 'Rising' : 'Falling'));
  // The triangle points up, so a scale of -1 turns it over for a falling tide.
  const arrow = useAnimatedStyle(() => ({ transform: [{ scaleY: reading.get().isRising ? 1 : -1 }] }));
  // The offset counts from the top of the graph, because the style already places the centre of
  // the dot there.
  const dot = useAnimatedStyle(() => ({
    backgroundColor: reading.get().color,
    transform: [{ translateY: reading.get().y }],
  }));

  // This one follows the observable time, so the spoken value changes with a render and not with
  // each frame.
  const selected = readingAt(moment.selectedTime);
  const textColor = { color: colors.textPrimary };
  // Half a view of empty room at both ends lets the first and the last moment reach the line in
  // the middle. The reading and the trend come after the strip and so lie over it, and they let
  // touches through, or a drag that begins on them would not scroll.
  return (
    <>
      <TimelineStrip
        {...strip}
        bookend={viewWidth / 2}
        aria-label="Tides"
        aria-valuetext={`${moment.selectedText}: ${selected.level}, ${selected.isRising ? 'rising' : 'falling'}`}
        style={StyleSheet.absoluteFill}
      >
        <View aria-hidden style={styles.content}>
          <Curve vm={vm} />
          <HourLabels scale={scale} hours={hours} style={[styles.hour, textColor]} />
          <Water vm={vm} height={FOOT + bottom} />
        </View>
      </TimelineStrip>
      <View aria-hidden style={styles.reading}>
        <MovingText text={day} style={[styles.moment, textColor]} />
        <MovingText text={clock} style={[styles.moment, textColor]} />
        <View style={[styles.box, { borderColor: colors.textPrimary, backgroundColor: colors.panelSeptenary }]}>
          <MovingText text={level} style={[styles.level, textColor]} />
        </View>
        <Gradient
          css={`linear-gradient(${colors.textPrimary} 50%, ${colors.textPrimaryAlphaZero})`}
          style={styles.line}
        />
        <Animated.View style={[styles.dot, { borderColor: colors.panelPrimary }, dot]} />
      </View>
      <View aria-hidden style={[styles.trend, { bottom }]}>
        <Animated.View style={arrow}>
          <Triangle isUp width={14} height={11} color={colors.textSecondary} />
        </Animated.View>
        <MovingText text={trend} style={[styles.trendText, { color: colors.textSecondary }]} />
      </View>
      <BackToNow isNow={isNow} time={time} now={moment.now} onPress={moment.backToNow} />
    </>
  );
});

/** The water's level in the colours of the tide, with high and low water. What is over is pale. */
const Curve = observer(function Curve({ vm }: { vm: TideChartVM }) {
  const { colors } = useStores().uiStore;
  // The points and their colours come from the same forecast in the same order, so one index fits
  // both.
  const { curve, curveColors, markers, moment, scale } = vm;
  const { width } = scale;
  // The id from React can hold characters that break a url(#…) reference, so what is not a letter,
  // digit or underscore goes.
  const id = `tide${useId().replace(/\W/g, '')}`;

  // Both gradients are measured in the units of the drawing, so x / width is the true place of a
  // stop even where the path is wider than the strip. Levels from before the start have a negative
  // x, which is held at 0. The pale cover comes after the paths to lie over them, and the markers
  // come after the drawing, so they keep their full colour.
  return (
    <View style={styles.graph}>
      <Svg width={width} height={GRAPH_HEIGHT}>
        <Defs>
          <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={width} y2={0}>
            {curve.xs.map((x, index) => (
              <Stop key={x} offset={saturate(x / width)} stopColor={curveColors[index]} />
            ))}
          </LinearGradient>
          <LinearGradient id={`${id}water`} gradientUnits="userSpaceOnUse" x1={0} y1={GRAPH_HEIGHT} x2={0} y2={0}>
            <Stop offset={0} stopColor={colors.tideChartWater} stopOpacity={0.8} />
            <Stop offset={1} stopColor={colors.panelPrimary} stopOpacity={0.6} />
          </LinearGradient>
        </Defs>
        <Path d={areaPath(curve, GRAPH_HEIGHT)} fill={`url(#${id}water)`} />
        <Path d={linePath(curve)} fill="none" stroke={`url(#${id})`} strokeWidth={6} strokeLinejoin="round" />
        <Rect
          width={getScrollOffsetFromTimestamp(scale, moment.now)}
          height={GRAPH_HEIGHT}
          fill={colors.panelSeptenary}
          fillOpacity={0.6}
        />
      </Svg>
      {markers.map(({ x, y, isHigh, color, clock, level }) => (
        <View key={x} style={[styles.marker, { left: x - MARKER_SIZE / 2, top: y - MARKER_SIZE / 2 }]}>
          <FixedText style={[styles.markerText, { color: colors.textPrimary }]}>{isHigh ? clock : level}</FixedText>
          <View style={[styles.markerDot, { backgroundColor: color, borderColor: colors.panelPrimary }]} />
          <FixedText style={[styles.markerText, { color: colors.textPrimary }]}>{isHigh ? level : clock}</FixedText>
        </View>
      ))}
    </View>
  );
});

/** The deep under the curve. */
const Water = observer(function Water({ vm, height }: { vm: TideChartVM; height: number }) {
  // The cover has the width, colour and opacity of the one over the graph, so the edge of the past
  // runs straight down through both.
  const { colors } = useStores().uiStore;
  const { moment, scale } = vm;
  return (
    <Gradient css={`linear-gradient(${colors.tideChartWaterAlphaEighty}, ${colors.tideChartWater})`} style={{ height }}>
      <View
        style={{
          width: getScrollOffsetFromTimestamp(scale, moment.now),
          height,
          backgroundColor: colors.panelSeptenary,
          opacity: 0.6,
        }}
      />
    </Gradient>
  );
});

/** The room above the curve, for what the line says, and below it. */
const HEAD = 80;
/**
 * The sheet's height, the water and the trend row all count on it. The room for the screen's edge
 * is added separately.
 */
const FOOT = 60;
/**
 * Half of it is taken off both coordinates of a marker. With a line of text above and one below,
 * the small dot in the middle then lies on the curve.
 */
const MARKER_SIZE = 80;
const DOT_SIZE = 24;

/**
 * The 76 in the height of the line is what stands above it: two texts of 18, a margin of 4 and a
 * box of 36. The line therefore starts at 76, is 204 long and ends at 280, the foot of the graph.
 * A change to one of these heights has to change that number too.
 */
const styles = StyleSheet.create({
  // In a low window the title and what the line says share a row.
  besideReading: { zIndex: 1, marginBottom: -45 },
  noForecast: { padding: 20, textAlign: 'center' },

  content: { paddingTop: HEAD },
  graph: { height: GRAPH_HEIGHT },
  marker: {
    position: 'absolute',
    width: MARKER_SIZE,
    height: MARKER_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  markerText: { marginVertical: 3, fontSize: 16 },
  markerDot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1 },
  hour: { top: HEAD + GRAPH_HEIGHT - 18, fontSize: 12, opacity: 0.7 },

  reading: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  moment: { width: 200, height: 18, fontSize: 16 },
  box: { width: 110, height: 36, marginTop: 4, borderWidth: 1, borderRadius: 5, justifyContent: 'center' },
  level: { fontSize: 24, fontWeight: '800' },
  line: { width: 1, height: HEAD - 76 + GRAPH_HEIGHT },
  dot: {
    position: 'absolute',
    top: HEAD - DOT_SIZE / 2,
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderRadius: DOT_SIZE / 2,
    borderWidth: 2,
  },

  trend: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: FOOT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    pointerEvents: 'none',
  },
  trendText: { width: 66, fontSize: 16, textAlign: 'left', textTransform: 'uppercase' },
});
