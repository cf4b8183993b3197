import { useEffect, useState } from 'react';
import { Platform, Pressable, StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { FixedText } from './FixedText';

interface SegmentedControlProps {
  /** The labels, which must differ. */
  segments: readonly string[];
  currentIndex: number;
  /** Told of every press, also on the selected and on disabled segments: the owner decides what it means. */
  onChange: (index: number) => void;
  /** A segment is disabled where this list says false. */
  segmentEnabledStyle?: readonly boolean[];
  activeTextStyle?: StyleProp<TextStyle>;
  inactiveTextStyle?: StyleProp<TextStyle>;
  availableSegmentsWrapper?: StyleProp<ViewStyle>;
  pressableWrapper?: StyleProp<ViewStyle>;
  tileStyle?: StyleProp<ViewStyle>;
}

/** Stiff and strongly damped: the tile glides to its place without overshoot. */
const SPRING = { stiffness: 1000, damping: 100, mass: 1 };
const TILE_MARGIN = 2;

/** A row of equally wide segments; a tile slides under the selected one. */
export function SegmentedControl({
  segments,
  currentIndex,
  onChange,
  segmentEnabledStyle,
  ...styling
}: SegmentedControlProps) {
  const [rowWidth, setRowWidth] = useState(0);
  const segmentWidth = rowWidth / segments.length;

  // Counted in segments, so that a new width moves the tile at once and only a new selection lets it glide.
  const tabTranslateValue = useSharedValue(currentIndex);
  useEffect(() => tabTranslateValue.set(withSpring(currentIndex, SPRING)), [currentIndex, tabTranslateValue]);
  const tilePlace = useAnimatedStyle(
    () => ({
      width: segmentWidth - 2 * TILE_MARGIN,
      transform: [{ translateX: tabTranslateValue.get() * segmentWidth }],
    }),
    [segmentWidth],
  );

  return (
    <View style={styles.row} onLayout={({ nativeEvent }) => setRowWidth(nativeEvent.layout.width)}>
      <View role="tablist" style={[styles.track, styling.availableSegmentsWrapper]}>
        {rowWidth > 0 && <Animated.View style={[styles.tile, styling.tileStyle, tilePlace]} />}
        {segments.map((segment, index) => {
          const isActive = index === currentIndex;
          const isDisabled = segmentEnabledStyle?.[index] === false;
          return (
            <Pressable
              key={segment}
              {...announced(isDisabled)}
              aria-label={segment}
              aria-selected={isActive}
              style={[styles.segment, styling.pressableWrapper]}
              onPress={() => onChange(index)}
            >
              <View style={styles.content}>
                <FixedText
                  numberOfLines={1}
                  style={[
                    styles.label,
                    isActive ? styles.activeLabel : styles.inactiveLabel,
                    isActive ? styling.activeTextStyle : styling.inactiveTextStyle,
                    isDisabled && styles.disabledLabel,
                  ]}
                >
                  {segment}
                </FixedText>
              </View>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Phones announce the segments as buttons. Browsers know selected tabs but no selected buttons, and a disabled
 * button would swallow the press.
 */
const announced = (isDisabled: boolean) =>
  Platform.OS === 'web'
    ? { role: 'tab' as const, accessibilityDisabled: isDisabled }
    : { role: 'button' as const, 'aria-disabled': isDisabled };

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', borderRadius: 10, backgroundColor: 'transparent' },
  track: { flex: 1, flexDirection: 'row', alignItems: 'center', borderRadius: 8, backgroundColor: 'transparent' },
  tile: {
    position: 'absolute',
    top: 0,
    left: 0,
    bottom: 0,
    margin: TILE_MARGIN,
    borderRadius: 6,
    backgroundColor: '#FFFFFF',
    boxShadow: '1px 1px 1px rgba(0, 0, 0, 0.025)',
  },
  segment: { flex: 1, paddingVertical: 12 },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', zIndex: 1 },
  label: { flexShrink: 1, fontSize: 15, textAlign: 'center' },
  activeLabel: { fontWeight: '600', color: '#111827' },
  inactiveLabel: { color: '#4b5563' },
  disabledLabel: { opacity: 0.2 },
});
