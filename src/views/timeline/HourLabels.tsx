import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import { FixedText } from '@/theme/controls/FixedText';
import { xOf, type HourMark, type TimeScale } from './timeScale';

interface Props {
  scale: TimeScale;
  hours: readonly HourMark[];
  style: StyleProp<TextStyle>;
}

/** Each in the middle of its own moment. */
export const HourLabels = ({ scale, hours, style }: Props) =>
  hours.map(({ time, text }) => (
    <FixedText key={time} style={[styles.hour, style, { left: xOf(scale, time) - HOUR_LABEL_WIDTH / 2 }]}>
      {text}
    </FixedText>
  ));

export const HOUR_LABEL_WIDTH = 40;

const styles = StyleSheet.create({ hour: { position: 'absolute', width: HOUR_LABEL_WIDTH, textAlign: 'center' } });
