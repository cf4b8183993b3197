import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { TimelineStrip } from '@/theme/controls/TimelineStrip';
import { moveStrip, StripPhase, useStripPosition } from '@/theme/controls/timelineStripMotion';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { NowIndicator, useAwayFromNowStyle } from './NowIndicator';
import { getTimestampFromScrollOffset, isNearNow, isPreviewDue } from './timeline';
import { TimelineMarks } from './TimelineMarks';
import { TimelineVM } from './TimelineVM';
import { TimeLabel } from './TimeLabel';

/** Nine days that the user drags under a line, and the map with them. React draws nothing while they move. */
export const TimelineComponent = observer(function TimelineComponent() {
  const stores = useStores();
  const { uiStore } = stores;
  const { colors } = uiStore;
  const [vm] = useState(() => new TimelineVM(stores));
  const position = useStripPosition(vm.selectedOffset);
  useEffect(
    () => vm.activate((to, isAnimated) => moveStrip(position, to, isAnimated)),
    // oxlint-disable-next-line react/exhaustive-deps -- the position holds the same two values for good
    [vm],
  );

  const { bookendWidth, hasWind, now, nowX, preview, timeline, zoneOffset } = vm;
  const { contentWidth, daySize, min } = timeline;
  const { x, phase } = position;
  const height = hasWind ? 100 : 73;

  const selectedTimeSV = useDerivedValue(() => getTimestampFromScrollOffset(x.get(), min, daySize), [min, daySize]);
  const isNow = useDerivedValue(() => isNearNow(selectedTimeSV.get(), now), [now]);
  const away = useAwayFromNowStyle(isNow);

  const lastSentXSV = useSharedValue(0);
  const lastSentTimeSV = useSharedValue(0);
  useAnimatedReaction(
    () => selectedTimeSV.get(),
    (time) => {
      if (phase.get() === StripPhase.Rest) return;
      const clock = Date.now();
      if (!isPreviewDue(x.get() - lastSentXSV.get(), clock - lastSentTimeSV.get())) return;
      lastSentXSV.set(x.get());
      lastSentTimeSV.set(clock);
      scheduleOnRN(preview, time);
    },
    [preview],
  );

  return (
    <View style={{ height }}>
      <BlurViewWrapper
        style={StyleSheet.absoluteFill}
        blurType={uiStore.uiTheme === UITheme.Light ? 'xlight' : 'dark'}
        blurAmount={10}
        androidFallbackColor={colors.overlayAlphaNinety}
      />
      <TimelineStrip
        position={position}
        contentWidth={contentWidth}
        bookend={bookendWidth}
        hourWidth={daySize / 24}
        enabled={!vm.isPassive}
        onBegin={vm.beginScrub}
        onRest={(offset) => vm.commit(getTimestampFromScrollOffset(offset, min, daySize))}
        aria-label="Time on the map"
        aria-valuenow={Math.round((vm.selectedOffset / contentWidth) * 100)}
        aria-valuetext={vm.selectedText}
        style={StyleSheet.absoluteFill}
      >
        <View style={{ height }}>
          <TimelineMarks vm={vm} height={height} x={x} />
          {uiStore.selectedLake && !uiStore.isBackCastActive && <NowIndicator x={nowX} isNow={isNow} />}
        </View>
      </TimelineStrip>
      <View style={styles.center}>
        <View style={[styles.bubble, { backgroundColor: colors.vibrantBlue }]}>
          <TimeLabel time={selectedTimeSV} zoneOffset={zoneOffset} style={[styles.time, { color: colors.white }]} />
        </View>
        <View style={[styles.line, { backgroundColor: colors.vibrantBlue }]} />
        {!hasWind && <IntersectDot time={selectedTimeSV} isNow={isNow} now={now} />}
      </View>
      <Animated.View style={[styles.backToNow, away]}>
        <TouchableScale
          aria-label="Back to now"
          activeScale={0.8}
          tension={100}
          onPressIn={() => vm.scrollToNowWithHaptics(selectedTimeSV.get())}
          style={[
            styles.backToNowButton,
            { backgroundColor: colors.panelPrimary, borderColor: colors.textPrimaryAlphaTwenty },
          ]}
        >
          <Image source={ImageAssets.backToNow} tintColor={colors.textPrimary} style={styles.backToNowPicture} />
        </TouchableScale>
      </Animated.View>
    </View>
  );
});

/** Where the line crosses the bar of past and future, in the colour of that place. */
const IntersectDot = observer(function IntersectDot({
  time,
  isNow,
  now,
}: {
  time: SharedValue<number>;
  isNow: SharedValue<boolean>;
  now: number;
}) {
  const { colors } = useStores().uiStore;
  const { panelPrimary, simpleTimelineBarFuture: future, simpleTimelineBarHistory: past, vibrantBlue } = colors;
  const fill = useAnimatedStyle(
    () => ({ backgroundColor: isNow.get() ? vibrantBlue : time.get() < now ? past : future }),
    [future, now, past, vibrantBlue],
  );
  return <Animated.View style={[styles.dot, { borderColor: panelPrimary }, fill]} />;
});

const styles = StyleSheet.create({
  center: { ...StyleSheet.absoluteFill, alignItems: 'center', paddingTop: 5, pointerEvents: 'none' },
  bubble: { width: 76, height: 24, borderRadius: 5, justifyContent: 'center' },
  time: { fontSize: 14, fontWeight: '700' },
  line: { flex: 1, width: 1 },
  dot: { position: 'absolute', bottom: 13, width: 24, height: 24, borderRadius: 12, borderWidth: 2 },
  backToNow: { position: 'absolute', right: 10, bottom: 10 },
  backToNowButton: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 0.5,
  },
  backToNowPicture: { width: 24, height: 24 },
});
