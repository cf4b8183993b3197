import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { type CSSAnimationKeyframes } from 'react-native-reanimated';
import { ImageAssets } from '@/theme/images';
import type { TooltipStep } from './steps';

const endless = (keyframes: CSSAnimationKeyframes, milliseconds: number) => ({
  animationName: keyframes,
  animationDuration: `${milliseconds}ms` as const,
  animationIterationCount: 'infinite' as const,
});

/** After a second of nothing the finger comes, and goes again. */
const tap = {
  '0%': { opacity: 0 },
  '34%': { opacity: 0 },
  '40%': { opacity: 1 },
  '67%': { opacity: 1 },
  '72%': { opacity: 0 },
  '100%': { opacity: 0 },
};
/** Spreads from under its tip. */
const ring = {
  '0%': { opacity: 0, transform: [{ scale: 0.3 }] },
  '40%': { opacity: 0, transform: [{ scale: 0.3 }] },
  '41%': { opacity: 1, transform: [{ scale: 0.3 }] },
  '48%': { opacity: 0.7, transform: [{ scale: 1.5 }] },
  '62%': { opacity: 0, transform: [{ scale: 1.5 }] },
  '100%': { opacity: 0, transform: [{ scale: 1.5 }] },
};
/** Half a stroke: the finger comes on one side of its place and goes on the other. */
const REACH = 50;
const swipe = (from: number) => ({
  '0%': { opacity: 0, transform: [{ translateX: from }] },
  '40%': { opacity: 0, transform: [{ translateX: from }] },
  '46%': { opacity: 1, transform: [{ translateX: from }] },
  '62%': { opacity: 1, transform: [{ translateX: -from }] },
  '68%': { opacity: 0, transform: [{ translateX: -from }] },
  '100%': { opacity: 0, transform: [{ translateX: -from }] },
});
/** Holds still for a while, as long as it takes to press, and only then moves. */
const pressAndSwipe = {
  '0%': { opacity: 0, transform: [{ translateX: -REACH }] },
  '25%': { opacity: 0, transform: [{ translateX: -REACH }] },
  '29%': { opacity: 1, transform: [{ translateX: -REACH }] },
  '66%': { opacity: 1, transform: [{ translateX: -REACH }] },
  '76%': { opacity: 1, transform: [{ translateX: REACH }] },
  '80%': { opacity: 0, transform: [{ translateX: REACH }] },
  '100%': { opacity: 0, transform: [{ translateX: REACH }] },
};
const pressRing = {
  '0%': { opacity: 0, transform: [{ scale: 0.3 }] },
  '29%': { opacity: 0, transform: [{ scale: 0.3 }] },
  '30%': { opacity: 1, transform: [{ scale: 0.3 }] },
  '35%': { opacity: 1, transform: [{ scale: 1.5 }] },
  '66%': { opacity: 1, transform: [{ scale: 1.5 }] },
  '67%': { opacity: 0, transform: [{ scale: 1.5 }] },
  '100%': { opacity: 0, transform: [{ scale: 1.5 }] },
};

type Gesture = NonNullable<TooltipStep['gesture']>;
const motions: Record<Gesture, ReturnType<typeof endless>> = {
  tap: endless(tap, 2900),
  swipeLeft: endless(swipe(REACH), 2500),
  swipeRight: endless(swipe(-REACH), 2500),
  pressAndSwipe: endless(pressAndSwipe, 4000),
};
/** The gestures that press, and where. */
const rings: Partial<Record<Gesture, object>> = {
  tap: endless(ring, 2900),
  pressAndSwipe: { ...endless(pressRing, 4000), marginLeft: -REACH },
};

interface FingerProps {
  gesture: Gesture;
  /** Where its tip touches the screen. */
  at: { x: number; y: number };
  color: string;
}

/** Shows the gesture to try, again and again. */
export const Finger = ({ gesture, at, color }: FingerProps) => (
  <View aria-hidden style={[styles.finger, { left: at.x, top: at.y }]}>
    {rings[gesture] && <Animated.View style={[styles.ring, { borderColor: color }, rings[gesture]]} />}
    <Animated.View style={motions[gesture]}>
      <Image source={ImageAssets.finger} resizeMode="contain" style={styles.picture} />
    </Animated.View>
  </View>
);

const pulse = endless(
  {
    '0%': { transform: [{ scale: 1 }] },
    '20%': { transform: [{ scale: 1 }] },
    '40%': { transform: [{ scale: 1.15 }] },
    '60%': { transform: [{ scale: 1 }] },
    '100%': { transform: [{ scale: 1 }] },
  },
  2000,
);

/** Calls for a press, as soon as there is nothing else to try. */
export const Pulsing = ({ isActive, children }: { isActive: boolean; children: ReactNode }) => (
  <Animated.View style={isActive && pulse}>{children}</Animated.View>
);

const styles = StyleSheet.create({
  finger: { position: 'absolute', zIndex: 1000, width: 0, height: 0, pointerEvents: 'none' },
  // The fingertip of the picture lies there.
  picture: { position: 'absolute', left: -20, top: -5, width: 40, height: 40 },
  ring: { position: 'absolute', left: -25, top: -25, width: 50, height: 50, borderWidth: 2, borderRadius: 25 },
});
