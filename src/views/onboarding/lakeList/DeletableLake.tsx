import { observer } from 'mobx-react-lite';
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import type { Lake } from '@/lakes/Lake';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Haptics } from '@/platform/haptics';

const ACTION_WIDTH = 70;

/** How far a finger moves up or down before it drags the sheet around the rows. By default Android's would take a swipe. */
export const SHEET_DRAG: [number, number] = [-10, 10];

/** The row of a lake that the user added: swiped to the left, it can be deleted. */
export function DeletableLake({ lake, children }: { lake: Lake; children: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Swipeable
      onSwipeableWillOpen={() => setIsOpen(true)}
      onSwipeableClose={() => setIsOpen(false)}
      renderRightActions={(_progress, offset, row) => <RightAction lake={lake} offset={offset} row={row} />}
    >
      {/* A tap on an open row only closes it. */}
      <View style={{ pointerEvents: isOpen ? 'none' : 'auto' }}>{children}</View>
    </Swipeable>
  );
}

interface RightActionProps {
  lake: Lake;
  /** How far the row has been dragged; to the left it is negative. */
  offset: SharedValue<number>;
  row: SwipeableMethods;
}

/** Follows the row's right edge into view. */
const RightAction = observer(function RightAction({ lake, offset, row }: RightActionProps) {
  const { colors, deleteUserLake } = useStores().uiStore;
  const position = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() + ACTION_WIDTH }] }));
  return (
    <Animated.View style={[styles.panel, { backgroundColor: colors.burntRed }, position]}>
      <Pressable
        role="button"
        aria-label={`Delete ${lake.name}`}
        // The Tab key leads here as well.
        onFocus={row.openRight}
        onBlur={row.close}
        onPress={() => {
          void deleteUserLake(lake);
          Haptics.triggerMedium();
        }}
        style={styles.button}
      >
        <FixedText style={[styles.text, { color: colors.white }]}>Delete</FixedText>
      </Pressable>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  panel: { width: ACTION_WIDTH },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 15, fontWeight: '600' },
});
