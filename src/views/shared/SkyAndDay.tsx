import {
  Image,
  StyleSheet,
  View,
  type ImageSourcePropType,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';

interface Props {
  sky: { image: ImageSourcePropType; name: string } | null;
  day: string | null;
  date: string | null;
  textStyle: StyleProp<TextStyle>;
  /** Of what keeps the place of a sky that isn't known yet. */
  blankStyle?: StyleProp<ViewStyle>;
  /** Opens the weather. */
  onPress?: () => void;
}

/** The sky and the day that a screen is about. */
export function SkyAndDay({ sky, day, date, textStyle, blankStyle, onPress }: Props) {
  const texts = (
    <View style={styles.day}>
      {[day, date].map((text, index) => (
        <FixedText key={index} style={[styles.text, textStyle]}>
          {text}
        </FixedText>
      ))}
    </View>
  );
  if (!sky) {
    return (
      <View style={styles.row}>
        <View style={[styles.sky, styles.blank, blankStyle]} />
        {texts}
      </View>
    );
  }
  return (
    <TouchableScale
      aria-label={[`Weather: ${sky.name}`, day, date].filter(Boolean).join(', ')}
      activeScale={0.99}
      hitSlop={2}
      disabled={!onPress}
      onPress={onPress}
      style={styles.row}
    >
      <Image source={sky.image} style={styles.sky} />
      {texts}
    </TouchableScale>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  sky: { width: 40, height: 40 },
  blank: { borderRadius: 10 },
  day: { minWidth: 48, height: 40, justifyContent: 'center' },
  text: { height: 18, fontSize: 14, fontWeight: '700', lineHeight: 18 },
});
