import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import Svg, { Path, type PathProps } from 'react-native-svg';
import { lerp } from '@/helpers/numbers';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { xOf, type DayMark, type TimeScale } from './timeScale';

interface Props {
  scale: TimeScale;
  days: readonly DayMark[];
}

/** A dashed line at each midnight but the first. */
export const DayLines = ({ scale, days, height, ...look }: Props & Omit<PathProps, 'scale'> & { height: number }) => (
  <Svg width={scale.width} height={height} style={styles.lines}>
    <Path
      strokeDasharray="3 3"
      {...look}
      d={days
        .slice(1)
        .map(({ start }) => `M${Math.round(xOf(scale, start)) + 0.5} 0V${height}`)
        .join('')}
    />
  </Svg>
);

/** Something in the middle of the strip that would hide the labels behind it. */
export interface Bubble {
  /** The place under it. */
  x: SharedValue<number>;
  width: number;
}

/** Date and weekday at the start of each day. */
export const DayLabels = ({ scale, days, bubble }: Props & { bubble?: Bubble }) =>
  days.map((day) => {
    const left = xOf(scale, day.start);
    return bubble ? (
      <DodgingLabel key={day.start} day={day} left={left} bubble={bubble} />
    ) : (
      <View key={day.start} style={[styles.day, { left }]}>
        <Names day={day} />
      </View>
    );
  });

/** Steps aside: the day under the bubble has its name at the left of it, the next one at the right. */
function DodgingLabel({ day, left, bubble }: { day: DayMark; left: number; bubble: Bubble }) {
  const { x } = bubble;
  const half = bubble.width / 2;
  const width = useSharedValue(0);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => width.set(nativeEvent.layout.width);

  const isUnder = useDerivedValue(() => withTiming(x.get() < left ? 0 : 1, { duration: 150 }), [left]);
  const place = useAnimatedStyle(() => {
    const toRight = Math.max(0, x.get() + half - left);
    const toLeft = Math.min(0, x.get() - half - width.get() - left);
    return { transform: [{ translateX: lerp(toRight, toLeft, isUnder.get()) }] };
  }, [left, half]);
  return (
    <Animated.View onLayout={onLayout} style={[styles.day, { left }, place]}>
      <Names day={day} />
    </Animated.View>
  );
}

const Names = observer(function Names({ day }: { day: DayMark }) {
  const { textPrimary: color } = useStores().uiStore.colors;
  return (
    <>
      <FixedText style={[styles.date, { color }]}>{day.date}</FixedText>
      <FixedText style={[styles.weekday, { color }]}>{day.weekday}</FixedText>
    </>
  );
});

const styles = StyleSheet.create({
  lines: { position: 'absolute', top: 0, left: 0 },
  day: { position: 'absolute', top: 0, paddingVertical: 3, paddingHorizontal: 6 },
  date: { fontSize: 12, fontWeight: '700' },
  weekday: { fontSize: 10 },
});
