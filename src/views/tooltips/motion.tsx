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

const shows = { '0%': { opacity: 0 }, '35%': { opacity: 0 }, '40%': { opacity: 1 } };
const tap = { ...shows, '65%': { opacity: 1 }, '72%': { opacity: 0 }, '100%': { opacity: 0 } };
const ring = {
  '0%': { opacity: 0, transform: [{ scale: 0.3 }] },
  '40%': { opacity: 0, transform: [{ scale: 0.3 }] },
  '42%': { opacity: 1, transform: [{ scale: 0.3 }] },
  '62%': { opacity: 0, transform: [{ scale: 1.5 }] },
  '100%': { opacity: 0, transform: [{ scale: 1.5 }] },
};
/** A stroke of 100 points. */
const swipe = (from: 50 | -50) => ({
  '0%': { opacity: 0, transform: [{ translateX: from }] },
  '38%': { opacity: 0, transform: [{ translateX: from }] },
  '44%': { opacity: 1, transform: [{ translateX: from }] },
  '62%': { opacity: 1, transform: [{ translateX: -from }] },
  '68%': { opacity: 0, transform: [{ translateX: -from }] },
  '100%': { opacity: 0, transform: [{ translateX: -from }] },
});

const motions = {
  tap: endless(tap, 2900),
  swipeLeft: endless(swipe(50), 2500),
  swipeRight: endless(swipe(-50), 2500),
};
const rings = endless(ring, 2900);

interface FingerProps {
  gesture: NonNullable<TooltipStep['gesture']>;
  /** Where its tip touches the screen. */
  at: { x: number; y: number };
  color: string;
}

/** Shows the gesture to try, again and again. */
export const Finger = ({ gesture, at, color }: FingerProps) => (
  <View aria-hidden style={[styles.finger, { left: at.x, top: at.y }]}>
    {gesture === 'tap' && <Animated.View style={[styles.ring, { borderColor: color }, rings]} />}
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
