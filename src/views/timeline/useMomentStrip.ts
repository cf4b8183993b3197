import { useEffect } from 'react';
import { useAnimatedReaction, useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { HOUR } from '@/helpers/time';
import { moveStrip, StripPhase, useStripPosition } from '@/theme/controls/timelineStripMotion';
import type { MomentStrip } from './MomentStrip';
import { minuteAt, widthOf } from './timeScale';

/** The map follows the finger only as fast as it can draw. */
const MIN_DELTA_PX = 8;
const MIN_INTERVAL_MS = 50;

/** Whether the map is to hear of a move, so far and so long after the last one that it heard of. */
export function isPreviewDue(distance: number, interval: number) {
  'worklet';
  return Math.abs(distance) > MIN_DELTA_PX && interval > MIN_INTERVAL_MS;
}

/**
 * The strip of a `MomentStrip`: what it needs to know, the time under its line, and whether that is now. React draws
 * nothing while it moves. Call it in an observer. `nearNow`: so many milliseconds away, a time still counts as now.
 */
export function useMomentStrip(moment: MomentStrip, nearNow: number) {
  const position = useStripPosition(moment.selectedOffset);
  useEffect(
    () => moment.activate((to, isAnimated) => moveStrip(position, to, isAnimated)),
    // oxlint-disable-next-line react/exhaustive-deps -- the position holds the same two values for good
    [moment],
  );

  const { now, preview, scale } = moment;
  const { x, phase } = position;
  const time = useDerivedValue(() => minuteAt(scale, x.get()), [scale]);
  const isNow = useDerivedValue(() => Math.abs(time.get() - now) < nearNow, [now]);

  const lastSentXSV = useSharedValue(0);
  const lastSentTimeSV = useSharedValue(0);
  useAnimatedReaction(
    () => time.get(),
    (current) => {
      if (phase.get() === StripPhase.Rest) return;
      const clock = Date.now();
      if (!isPreviewDue(x.get() - lastSentXSV.get(), clock - lastSentTimeSV.get())) return;
      lastSentXSV.set(x.get());
      lastSentTimeSV.set(clock);
      scheduleOnRN(preview, current);
    },
    [preview],
  );

  const strip = {
    position,
    contentWidth: scale.width,
    hourWidth: widthOf(scale, HOUR),
    enabled: !moment.isPassive,
    onBegin: moment.begin,
    onRest: (to: number) => moment.commit(minuteAt(scale, to)),
    'aria-valuenow': Math.round((moment.selectedOffset / scale.width) * 100),
    'aria-valuetext': moment.selectedText,
  };
  return { strip, time, isNow };
}
