import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { MINUTE } from '@/helpers/time';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { TimelineStrip } from '@/theme/controls/TimelineStrip';
import { UITheme } from '@/theme/UITheme';
import { BackToNow } from '@/views/timeline/BackToNow';
import { NowIndicator } from '@/views/timeline/NowIndicator';
import { TimeLabel } from '@/views/timeline/TimeLabel';
import { useMomentStrip } from '@/views/timeline/useMomentStrip';
import { TimelineMarks } from './TimelineMarks';
import { TimelineVM } from './TimelineVM';

/** Nine days that the user drags under a line, and the map with them. React draws nothing while they move. */
export const TimelineComponent = observer(function TimelineComponent() {
  const stores = useStores();
  const { uiStore } = stores;
  const { colors } = uiStore;
  const [vm] = useState(() => new TimelineVM(stores));
  const { bookendWidth, clock, hasWind, moment, scale } = vm;
  const { strip, time, isNow } = useMomentStrip(moment, 10 * MINUTE);
  const height = hasWind ? 100 : 73;

  return (
    <View style={{ height }}>
      <BlurViewWrapper
        style={StyleSheet.absoluteFill}
        blurType={uiStore.uiTheme === UITheme.Light ? 'xlight' : 'dark'}
        blurAmount={10}
        androidFallbackColor={colors.overlayAlphaNinety}
      />
      <TimelineStrip {...strip} bookend={bookendWidth} aria-label="Time on the map" style={StyleSheet.absoluteFill}>
        <View style={{ height }}>
          {uiStore.selectedLake && (
            <>
              <TimelineMarks vm={vm} height={height} bubble={{ x: strip.position.x, width: BUBBLE_WIDTH }} />
              {!uiStore.isBackCastActive && <NowIndicator scale={scale} now={moment.now} isNow={isNow} />}
            </>
          )}
        </View>
      </TimelineStrip>
      <View style={styles.center}>
        <View style={[styles.bubble, { backgroundColor: colors.vibrantBlue }]}>
          <TimeLabel time={time} clock={clock} style={[styles.time, { color: colors.white }]} />
        </View>
        <View style={[styles.line, { backgroundColor: colors.vibrantBlue }]} />
        {!hasWind && <IntersectDot time={time} isNow={isNow} now={moment.now} />}
      </View>
      <BackToNow isNow={isNow} time={time} now={moment.now} onPress={moment.backToNow} />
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

const BUBBLE_WIDTH = 76;

const styles = StyleSheet.create({
  center: { ...StyleSheet.absoluteFill, alignItems: 'center', paddingTop: 5, pointerEvents: 'none' },
  bubble: { width: BUBBLE_WIDTH, height: 24, borderRadius: 5, justifyContent: 'center' },
  time: { fontSize: 14, fontWeight: '700' },
  line: { flex: 1, width: 1 },
  dot: { position: 'absolute', bottom: 13, width: 24, height: 24, borderRadius: 12, borderWidth: 2 },
});
