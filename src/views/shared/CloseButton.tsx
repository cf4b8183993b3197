import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

interface Props {
  /** The diameter of the disc. */
  size?: number;
  /** The disc's; by default that of panels within panels. */
  color?: string;
  /** Places the area that takes touches. The disc lies in its middle. */
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

/** The cross on a disc that closes a sheet. */
export const CloseButton = observer(function CloseButton({ size = 26, color, style, onPress }: Props) {
  const { colors } = useStores().uiStore;
  const disc = { width: size, height: size, borderRadius: size / 2, backgroundColor: color ?? colors.panelSecondary };
  return (
    <TouchableScale aria-label="Close" activeScale={0.96} onPress={onPress} style={[styles.area, style]}>
      <View style={[styles.disc, disc]}>
        <Icon source={ImageAssets.close} color={colors.textPrimary} style={styles.cross} />
      </View>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  area: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  disc: { alignItems: 'center', justifyContent: 'center' },
  cross: { width: 16, height: 16, opacity: 0.5 },
});
