import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';

interface Props {
  label: string;
  icon?: ImageSourcePropType;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** A button as wide as the cards. */
export const GradientButton = observer(function GradientButton({ label, icon, style, onPress }: Props) {
  const { colors } = useStores().uiStore;
  return (
    <TouchableScale activeScale={0.95} tension={100} onPress={onPress} style={[styles.button, style]}>
      <Gradient css={`linear-gradient(170deg, ${colors.vibrantBlue}, ${colors.vibrantPurple})`} style={styles.face}>
        {icon && <Image source={icon} tintColor={colors.white} resizeMode="contain" style={styles.icon} />}
        <AppText allowFontScaling={false} style={[styles.label, { color: colors.white }]}>
          {label}
        </AppText>
      </Gradient>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  button: { marginHorizontal: 20 },
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    height: 52,
    borderRadius: 12,
  },
  icon: { width: 20, height: 20 },
  label: { fontSize: 16, fontWeight: '700' },
});
