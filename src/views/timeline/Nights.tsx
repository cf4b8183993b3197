import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { HOUR } from '@/helpers/time';
import { Gradient } from '@/theme/controls/Gradient';
import { xOf, type Night, type TimeScale } from './timeScale';

interface Props {
  scale: TimeScale;
  nights: readonly Night[];
  /** The colours of the night, and of dusk and dawn. */
  night: string;
  twilight: string;
  style?: StyleProp<ViewStyle>;
}

/** Night falls within an hour from dusk on, and lifts within the hour before dawn. */
export const Nights = ({ scale, nights, night, twilight, style }: Props) => (
  <View style={[styles.nights, style]}>
    {nights.map(({ dusk, dawn }) => {
      const left = xOf(scale, dusk);
      const share = Math.min((HOUR / (dawn - dusk)) * 100, 50);
      return (
        <Gradient
          key={dusk}
          css={`linear-gradient(90deg, ${twilight}, ${night} ${share}%, ${night} ${100 - share}%, ${twilight})`}
          style={[styles.night, { left, width: xOf(scale, dawn) - left }]}
        />
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  // The first and the last night may reach beyond the ends.
  nights: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  night: { position: 'absolute', top: 0, bottom: 0 },
});
