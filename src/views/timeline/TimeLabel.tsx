import type { StyleProp, TextStyle } from 'react-native';
import { useDerivedValue, type SharedValue } from 'react-native-reanimated';
import { MovingText } from '@/theme/controls/MovingText';
import { clockText, offsetOf } from './timeScale';

/** The time under the line, as on a clock in a zone with a fixed offset. */
export function TimeLabel({
  time,
  zone,
  style,
}: {
  time: SharedValue<number>;
  zone: string;
  style?: StyleProp<TextStyle>;
}) {
  const offset = offsetOf(zone);
  const text = useDerivedValue(() => clockText(time.get(), offset), [offset]);
  return <MovingText text={text} style={style} />;
}
