import { observer } from 'mobx-react-lite';
import {
  createContext,
  Fragment,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnimatedReaction, useDerivedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { HOUR } from '@/helpers/time';
import { TimelineStrip } from '@/theme/controls/TimelineStrip';
import { moveStrip, StripPhase, useStripPosition, type StripPosition } from '@/theme/controls/timelineStripMotion';
import { getGraphSelectionPointIndex } from '@/views/charts/curves';
import { getScrollOffsetFromTimestamp, minuteAt, timeAt, widthOf } from '@/views/timeline/timeScale';
import type { WeatherVM } from './WeatherVM';

/** What every chart shares. */
interface WeatherTimeline {
  vm: WeatherVM;
  position: StripPosition;
  /** The place and the time under the line. */
  x: SharedValue<number>;
  time: SharedValue<number>;
}

const Context = createContext<WeatherTimeline | null>(null);

export function useWeather() {
  const timeline = useContext(Context);
  if (!timeline) throw new Error('useWeather must be used within WeatherTimelineProvider');
  return timeline;
}

/** Ties the charts inside to the selected moment. React draws only what a header says while they move. */
export const WeatherTimelineProvider = observer(function WeatherTimelineProvider({
  vm,
  children,
}: {
  vm: WeatherVM;
  children: ReactNode;
}) {
  const { x, phase } = useStripPosition(vm.settledX);
  const position = useMemo(() => ({ x, phase }), [x, phase]);
  useEffect(() => vm.activate((to, isAnimated) => moveStrip(position, to, isAnimated)), [vm, position]);

  const { changes, scale, updateTimelinePreview } = vm;
  // Past days may arrive while the charts are in the user's hand. They keep their time.
  const lastScale = useRef(scale);
  useLayoutEffect(() => {
    if (phase.get() !== StripPhase.Rest) {
      x.set(getScrollOffsetFromTimestamp(scale, timeAt(lastScale.current, x.get())));
    }
    lastScale.current = scale;
  }, [phase, scale, x]);

  const time = useDerivedValue(() => minuteAt(scale, x.get()), [scale]);
  const change = useDerivedValue(() => changes[getGraphSelectionPointIndex(changes, time.get())], [changes]);
  useAnimatedReaction(
    () => change.get(),
    (current, last) => {
      if (current === undefined || current === last || phase.get() === StripPhase.Rest) return;
      scheduleOnRN(updateTimelinePreview, current);
    },
    [updateTimelinePreview],
  );

  const timeline = useMemo(() => ({ vm, position, x, time }), [vm, position, x, time]);
  return <Context value={timeline}>{children}</Context>;
});

/** Lies over the charts: a finger that moves sideways anywhere on them moves them all. */
export const WeatherTimelineScrubArea = observer(function WeatherTimelineScrubArea({
  children,
}: {
  children: ReactNode;
}) {
  const { vm, position } = useWeather();
  const [height, setHeight] = useState(0);
  const { scale } = vm;
  return (
    <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={styles.area}>
      <Fragment key={vm.surfaceKey}>{children}</Fragment>
      {!vm.isLoading && (
        <TimelineStrip
          position={position}
          contentWidth={scale.width}
          bookend={vm.plotWidth / 2}
          hourWidth={widthOf(scale, HOUR)}
          deceleration={DECELERATION}
          enabled={vm.isVisible}
          onBegin={vm.beginTimelineInteraction}
          onRest={(to) => vm.commitTimelineSelection(minuteAt(scale, to))}
          aria-label="Time of the weather"
          aria-valuenow={Math.round((vm.settledX / scale.width) * 100)}
          aria-valuetext={vm.settledText}
          style={StyleSheet.absoluteFill}
        >
          <View style={{ height }} />
        </TimelineStrip>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ area: { paddingTop: 5 } });

/** The charts stop almost where they are let go. */
const DECELERATION = 0.92;
