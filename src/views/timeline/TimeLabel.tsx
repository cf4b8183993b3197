import type { StyleProp, TextStyle } from 'react-native';
import { useDerivedValue, type SharedValue } from 'react-native-reanimated';
import { MovingText } from '@/theme/controls/MovingText';
import { clockText, type Clock } from './timeScale';

/** The time under the line, as on a clock at the lake. */
export function TimeLabel({
  time,
  clock,
  style,
}: {
  time: SharedValue<number>;
  clock: Clock;
  style?: StyleProp<TextStyle>;
}) {
  const text = useDerivedValue(() => clockText(time.get(), clock), [clock]);
  return <MovingText text={text} style={style} />;
}
