import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { cancelAnimation, useAnimatedStyle, withDecay } from 'react-native-reanimated';
import { clamp } from '@/helpers/numbers';
import { scrollerAround } from '@/platform/scrollerAround';
import {
  DECELERATION,
  keyHours,
  speedAfter,
  StripPhase,
  wheelShift,
  type StripPosition,
  type TimelineStripProps,
} from './timelineStripMotion';

/** In points per second; anything slower stops where it is let go. */
const MIN_GLIDE_SPEED = 50;
/** Wheels and keys don't tell when the user has done with them. */
const QUIET_TIME = 150;

type Settings = Pick<TimelineStripProps, 'contentWidth' | 'deceleration' | 'onBegin' | 'onRest'>;

/** What fingers, wheels and keys do to a strip. */
class StripHand {
  private settings: Settings | null = null;
  private speed = 0;
  private movedAt = 0;
  private quiet: ReturnType<typeof setTimeout> | undefined;

  constructor(readonly position: StripPosition) {}

  use(settings: Settings) {
    this.settings = settings;
  }

  /** Whoever catches a gliding strip goes on with the same move. */
  hold() {
    const { x, phase } = this.position;
    const wasAtRest = phase.get() === StripPhase.Rest;
    phase.set(StripPhase.Drag);
    cancelAnimation(x);
    clearTimeout(this.quiet);
    this.speed = 0;
    if (wasAtRest) this.settings?.onBegin?.();
  }

  catch() {
    if (this.position.phase.get() === StripPhase.Glide) this.hold();
  }

  moveBy(shift: number) {
    const { x, phase } = this.position;
    // The app may have taken the strip out of the hand, which then moves on in vain.
    if (phase.get() !== StripPhase.Drag) return;
    x.set(clamp(x.get() + shift, 0, this.settings?.contentWidth ?? 0));
    this.measure(shift);
  }

  private measure(shift: number) {
    // A busy page handles the moves late, but the events know when they happened.
    const now = window.event?.timeStamp ?? performance.now();
    this.speed = speedAfter(this.speed, shift, now - this.movedAt);
    this.movedAt = now;
  }

  letGo() {
    const { x, phase } = this.position;
    if (!this.settings || phase.get() !== StripPhase.Drag) return;
    const { contentWidth, deceleration } = this.settings;
    this.measure(0);
    if (Math.abs(this.speed) < MIN_GLIDE_SPEED) return this.rest();
    phase.set(StripPhase.Glide);
    // Animation callbacks are copied without their `this`.
    const rest = () => this.rest();
    x.set(
      withDecay({ velocity: this.speed, deceleration, clamp: [0, contentWidth] }, () => {
        if (phase.get() === StripPhase.Glide) rest();
      }),
    );
  }

  /** One turn of a wheel or one press of a key, of which more may follow. */
  nudge(event: Event, shift: number) {
    if (!shift) return;
    event.preventDefault();
    if (this.position.phase.get() !== StripPhase.Drag) this.hold();
    this.moveBy(shift);
    clearTimeout(this.quiet);
    this.quiet = setTimeout(() => {
      if (this.position.phase.get() === StripPhase.Drag) this.rest();
    }, QUIET_TIME);
  }

  private rest() {
    const { x, phase } = this.position;
    phase.set(StripPhase.Rest);
    this.settings?.onRest?.(x.get());
  }
}

/**
 * Scrolls under a fixed line: by finger and mouse, with momentum, by wheel and by keyboard. Browsers report no more of
 * their own scrolling than that it happens, so this is none.
 */
export function TimelineStrip({
  position,
  contentWidth,
  bookend,
  hourWidth,
  enabled = true,
  deceleration = DECELERATION,
  style,
  children,
  onBegin,
  onRest,
  ...aria
}: TimelineStripProps) {
  const view = useRef<View>(null);
  const [hand] = useState(() => new StripHand(position));
  useLayoutEffect(() => hand.use({ contentWidth, deceleration, onBegin, onRest }));

  const pan = useMemo(
    () =>
      Gesture.Pan()
        .runOnJS(true)
        .enabled(enabled)
        .activeOffsetX([-6, 6])
        .failOffsetY([-12, 12])
        .onBegin(() => hand.catch())
        .onStart(() => hand.hold())
        .onChange(({ changeX }) => hand.moveBy(-changeX))
        .onFinalize(() => hand.letGo()),
    [enabled, hand],
  );

  useEffect(() => {
    const element = view.current as unknown as HTMLElement;
    if (!enabled) return;
    const onWheel = (event: WheelEvent) => hand.nudge(event, wheelShift(event, scrollerAround(element) !== null));
    const onKeyDown = (event: KeyboardEvent) => hand.nudge(event, keyHours(event.key) * hourWidth);
    // Not as properties: the browser would scroll its page as well.
    element.addEventListener('wheel', onWheel, { passive: false });
    element.addEventListener('keydown', onKeyDown);
    return () => {
      element.removeEventListener('wheel', onWheel);
      element.removeEventListener('keydown', onKeyDown);
    };
  }, [enabled, hand, hourWidth]);

  const { x } = position;
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: bookend - x.get() }] }), [bookend]);

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View
        ref={view}
        {...aria}
        role="slider"
        aria-disabled={!enabled}
        tabIndex={enabled ? 0 : -1}
        style={[styles.window, style]}
      >
        <Animated.View style={[styles.content, { width: contentWidth }, place]}>{children}</Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  // The focus ring lies inside the edge and over the content.
  window: { overflow: 'hidden', outlineOffset: -2, cursor: 'grab' as 'pointer' },
  content: { zIndex: -1 },
});
