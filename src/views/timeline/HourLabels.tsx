import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import { FixedText } from '@/theme/controls/FixedText';
import { xOf, type HourMark, type TimeScale } from './timeScale';

interface Props {
  scale: TimeScale;
  hours: readonly HourMark[];
  /** Where "NOW" stands among them: what it would cover isn't drawn. */
  now?: number;
  style: StyleProp<TextStyle>;
}

/** Each in the middle of its own moment. */
export const HourLabels = ({ scale, hours, now = -Infinity, style }: Props) =>
  hours.map(
    ({ time, text }) =>
      Math.abs(xOf(scale, time) - xOf(scale, now)) > NOW_REACH && (
        <FixedText key={time} style={[styles.hour, style, { left: xOf(scale, time) - WIDTH / 2 }]}>
          {text}
        </FixedText>
      ),
  );

const WIDTH = 40;
/** From the middle of "NOW" to that of a label beside it. */
const NOW_REACH = 36;

const styles = StyleSheet.create({ hour: { position: 'absolute', width: WIDTH, textAlign: 'center' } });
